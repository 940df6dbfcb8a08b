/*
 * Describes training certificates to the kit, with their form, card, checks and service calls. The
 * fields and most card lines come from the code for studies, and the expiry date is added to both
 * here. The same time values feed the checks of both modes: fixed forms compare start and end, and
 * configured forms also compare the pass and expiry dates with the period.
 */
import { translateText } from '../../app/translation';
import type { Certificate, CertificateUpdate } from '../../contracts/kit-skills';
import { deletedBy } from '../../kit/author';
import { lettersFirst } from '../../kit/checks';
import { storedDate } from '../../kit/dates';
import type { Kind } from '../../kit/kind';
import { classic } from '../../service/wire/frames';
import { monthsInOrder, notBefore, type Time, yearsInOrder } from './period';
import { loadStage } from './records';
import { cardLines, certificateFields, timesOf } from './study';

const { from, to, pass } = timesOf('Train');
/**
 * A single field name, because the expiry is one whole date and not a month and a year.
 */
const expiry: Time = ['TrainExpiryDate'];
/**
 * Handed to each `notBefore`, which compares nothing unless these times have their months. For
 * 5/2019 to 9/2019, a pass in 4/2019 is refused, but a pass in 2018 without a month is not.
 */
const period = [from, to, pass];

/**
 * `optional` lets a configured form accept 3/2019 to 2019, where the end has no month. Deleting is
 * defined for the kind as a whole, but the hook for it is added in `fixedForHr` alone.
 */
export const certificate: Kind<CertificateUpdate, Certificate> = {
  code: 'TrainingnCertification',
  name: 'certificate',
  flag: 'IsCandidateTrainingCertificateDetails',
  title: 'Certificates:',
  id: { send: 'TrainingCertificateDetailID' },
  hooks: {
    list: 'certificates_listing_h',
    form: 'certificates_form_data_h',
    add: 'add_certificate_h',
    edit: 'edit_certificate_h',
    save: 'save_training_candidate_h',
    cancel: 'training_cancel_h',
  },
  fields: [
    ...certificateFields,
    { send: 'TrainUploadedDocument', value: '' },
    { send: 'TrainExpiryDate', hook: 'expiry_date_h', kind: 'date', label: 'Expiry Date', years: [100, 30] },
    { send: 'UpdatedBy', value: 'SiteAdmin' },
  ],
  list: {
    emptyText: 'No certificates yet.',
    // `||` also skips empty strings, so a blank qualification falls back to the institute and then
    // to the general word.
    heading: (row) => row.TrainQualificationDesc || row.TrainInstituteName || translateText('Certificate'),
    lines: (row) => [...cardLines('Train', row), ['Expiry Date:', storedDate(row.TrainExpiryDate)]],
    opensFormWhenEmpty: true,
  },
  checks: [yearsInOrder(from, to), monthsInOrder(from, to)],

  load: loadStage('TRAINING'),
  save: (update, call) => classic('AddUpdateTrainingAndCertificationDetails', update, call),
  // TrainQualificationID is 0 in each request; the record is identified by its detail ID.
  remove: (TrainingCertificateDetailID, call) =>
    classic(
      'DeleteTrainingAndCertificationDetails',
      { TrainingCertificateDetailID, TrainQualificationID: 0, DeletedBy: deletedBy() },
      call,
    ),

  modes: {
    configured: {
      checks: [
        lettersFirst,
        yearsInOrder(from, to),
        monthsInOrder(from, to, { optional: true }),
        notBefore('passTimelessThanFromTime', pass, from, period),
        notBefore('passTimelessThanToTime', pass, to, period),
        notBefore('expDtFrmDt', expiry, from, period),
        notBefore('expDtToDt', expiry, to, period),
        notBefore('expDtPassDt', expiry, pass, period),
      ],
    },
    fixedForHr: { hooks: { remove: 'delete_certificate_h' } },
  },
};
