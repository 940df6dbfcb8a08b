/*
 * Describes to the kit how a candidate's qualifications are listed, edited, checked and stored.
 * The fields and the card's lines come from the code shared with certificates, here with an empty
 * prefix, so the names carry no "Train". The rules for dates read the form's values by those same
 * names. Loading, saving and deleting are one service call each.
 */
import type { Qualification, QualificationUpdate } from '../../contracts/kit-skills';
import { deletedBy } from '../../kit/author';
import { lettersFirst } from '../../kit/checks';
import type { Kind } from '../../kit/kind';
import { classic } from '../../service/wire/frames';
import { monthsInOrder, yearsInOrder } from './period';
import { loadStage } from './records';
import { cardLines, qualificationFields, timesOf } from './study';

const { from, to } = timesOf('');
/**
 * Kept as one list because it is used twice: as the usual checks, and after `lettersFirst` in the
 * `configured` mode. The rules complement each other: different years are judged by the first,
 * equal years by the second.
 */
const inOrder = [yearsInOrder(from, to), monthsInOrder(from, to)];

export const qualification: Kind<QualificationUpdate, Qualification> = {
  code: 'Qualification',
  name: 'qualification',
  flag: 'IsCandidateQualificationDetails',
  title: 'Qualifications:',
  id: { send: 'QualificationDetailID' },
  hooks: {
    list: 'qualification_listing_h',
    form: 'qualification_form_data_h',
    add: 'add_qualifications_h',
    edit: 'edit_qualifications_h',
    save: 'save_qualification_candidate_h',
    cancel: 'cancel_h',
  },
  fields: [
    { send: 'CandidateQualificationCount', value: '' },
    ...qualificationFields,
    { send: 'Grade', only: ['configured'] },
    { send: 'UploadedDocument', value: '' },
  ],
  list: {
    emptyText: 'No qualifications yet. Add the highest one first.',
    heading: (row) => row.QualificationDesc,
    lines: (row) => cardLines('', row),
    opensFormWhenEmpty: true,
  },
  checks: inOrder,

  load: loadStage('QUALIFICATION'),
  save: (update, call) => classic('AddEditCandidateQualification', update, call),
  remove: (QualificationDetailID, call) =>
    classic('DeleteCandidateQualification', { QualificationDetailID, DeletedBy: deletedBy() }, call),

  modes: {
    configured: { checks: [lettersFirst, ...inOrder] },
    fixedForHr: { hooks: { remove: 'delete_qualifications_h' } },
  },
};
