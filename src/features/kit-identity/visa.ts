/*
 * Describes visas to the kit: the form, the card of a stored visa, the checks, and the calls that
 * load, save and delete one. The table of fields ties each control to the name that is sent and,
 * where they differ, to the names that are read. Rows come from the reply shared by all identity
 * proofs, while saving and deleting have their own operations. Configured forms take their visa
 * types from the service and have their own list of checks.
 */
import type { Visa, VisaUpdate } from '../../contracts/kit-identity';
import { deletedBy } from '../../kit/author';
import { inOrder, lettersFirst } from '../../kit/checks';
import { storedDate } from '../../kit/dates';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { commonMaster, countries } from '../../kit/masters';
import { listIn } from '../../kit/replies';
import { classic } from '../../service/wire/frames';
import { visaNumber } from './number-checks';
import { loadProofs } from './proofs';

/**
 * Lets a row of the table say `mandatory` without a value.
 */
const mandatory = true;

/** Configured forms load the types from the service. */
const types = ['Work Permit', 'Residential Visit', 'Employment', 'Bussiness'].map((text, index) => ({
  value: String(index + 1),
  text,
}));

// biome-ignore format: a table, one row a field
const fields: Fields<VisaUpdate, Visa> = [
  { send: 'AddressCountryID', hook: 'visa_country_selection_h', label: 'Country', choices: countries, mandatory },
  { send: 'VisaTypeId', read: 'VisaType', text: 'VisaTypeDesc', id: 'VisaType', hook: 'visa_type_selection_h', label: 'Visa Type', choices: types, mandatory, modes: { configured: { choices: commonMaster('Visa', 'VisaID', 'VisaType') } } },
  { send: 'VisaNumber', hook: 'visa_number_h', label: 'Visa Number', content: 'serial', hint: 'Eight letters and digits', mandatory, missingMessage: 'visaNumberError' },
  { send: 'Profession', hook: 'profession_h', label: 'Profession', content: 'position' },
  { send: 'SponsorName', hook: 'sponsor_h', label: 'Sponsor', content: 'otherName', hint: 'The employer or person who sponsors the visa' },
  { send: 'DateofIssue', hook: 'date_of_issue_h', kind: 'date', label: 'Date of Issue', years: [100, 0], mandatory },
  { send: 'DateofExpiry', hook: 'date_of_expiry_h', kind: 'date', label: 'Date of Expiry', years: [100, 30] },
  { send: 'UploadedDocument', value: '' },
  { send: 'UpdatedBy', value: 'SiteAdmin' },
];

/**
 * Both modes test the visa number and the order of the dates, but with a different message for the
 * dates. Configured forms have to repeat `visaNumber`, because their checks replace the shared
 * ones.
 */
export const visa: Kind<VisaUpdate, Visa> = {
  code: 'VisaDetails',
  name: 'VisaDetails',
  title: 'Visa:',
  id: { send: 'VisaID' },
  hooks: {
    list: 'visa_listing_h',
    form: 'visa_form_data_h',
    add: 'add_visa_h',
    edit: 'edit_visa_h',
    remove: 'delete_visa_h',
    save: 'visa_save_candidate_h',
    cancel: 'visa_cancel_h',
  },
  fields,
  list: {
    emptyText: 'No visa on file yet.',
    // The number is the heading, so the lines below leave it out.
    heading: (row) => row.VisaNumber,
    // Shows the description of the visa type, as the record's VisaType is the value behind the
    // choice.
    lines: (row) => [
      ['Type:', row.VisaTypeDesc],
      ['Profession:', row.Profession],
      ['Date of Issue:', storedDate(row.DateofIssue)],
      ['Date of Expiry:', storedDate(row.DateofExpiry)],
      ['Sponser Name:', row.SponsorName],
    ],
    opensFormWhenEmpty: true,
  },
  checks: [visaNumber, inOrder('IssueDatevalidation', 'DateofIssue', 'DateofExpiry')],
  load: listIn(loadProofs, 'VISA'),
  // The update also carries the constants UploadedDocument and UpdatedBy from the table of fields.
  save: (update, call) => classic('AddUpdateCandidateVisaDetails', update, call),
  // `deletedBy` is called at the time of the deletion, not when the module loads.
  remove: (VisaID, call) => classic('DeleteCandidateVisaDetails', { VisaID, DeletedBy: deletedBy() }, call),
  modes: {
    configured: {
      checks: [lettersFirst, visaNumber, inOrder('dtIsGtDtExpValid', 'DateofIssue', 'DateofExpiry', true)],
    },
  },
};
