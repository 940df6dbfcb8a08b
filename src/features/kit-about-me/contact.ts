// Phone numbers and email addresses.
import type { ContactDetails, ContactUpdate } from '../../contracts/kit-about-me';
import { employeeCode } from '../../kit/author';
import { lettersFirst, rule } from '../../kit/checks';
import { contactNumber, ownMobile, phone } from '../../kit/controls/phone-fields';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { emailValidation } from '../../lib/validators';
import { classic } from '../../service/wire/frames';
import { validEmail } from './rules';
import { loadStage } from './stages';

/**
 * The contact form is written here as data: a table of fields, and a `Kind` that ties the table to
 * its checks, its load stage and its save call. Rows that have a `value` and no label supply
 * constants, so the request carries entries such as SalutationID beside what the user typed. Modes
 * adjust single rows as well as the whole kind: UpdatedBy is 'SiteAdmin' except in `fixedForHr`,
 * where the function `employeeCode` is given uncalled, so that the code is not read while the
 * module loads.
 */
const mandatory = true;

// biome-ignore format: a table, one row a field
const fields: Fields<ContactUpdate, ContactDetails> = [
  { send: 'SalutationID', value: '1' },
  { send: 'OfficialEmail', value: '' },
  { send: 'PersonalEmail', hook: 'personal_email_h', label: 'Personal Email', limit: 100, content: 'email' },
  { send: 'AlternateEmail', hook: 'alternate_email_h', label: 'Alternate Email', limit: 100, content: 'otherEmail' },
  { send: 'OfficeLandlineNumber', value: '' },
  { send: 'OfficeLandlineNumberExtension', value: '' },
  { send: 'ResidentialLandlineNo', hook: 'resdential_landline_h', label: 'Residential (Landline No.)', kind: 'number', limit: 16, content: contactNumber, hint: 'With the area code' },
  { send: 'MobileNo', read: 'Mobile', id: 'Mobile', hook: 'mobileno_h', label: 'Mobile No.', kind: 'number', content: ownMobile, hint: 'In India: 10 digits', mandatory },
  { send: 'AlternateMobileNo', hook: 'alternate_mobileno_h', label: 'Alternate Mobile No.', kind: 'number', limit: 16, content: phone('InvalidMobileNo') },
  { send: 'UpdatedBy', value: 'SiteAdmin', modes: { fixedForHr: { value: employeeCode } } },
];

/**
 * The check list of a mode is complete in itself, which is why `configured` names both email
 * checks again after `lettersFirst`. A check meant for several modes has to be added to each of
 * their lists.
 */
export const contact: Kind<ContactUpdate, ContactDetails> = {
  code: 'ContactDetails',
  name: 'contact details',
  flag: 'IsPersonalContactDetails',
  hooks: { save: 'save_contact_info_h', cancel: 'cancel_h' },
  fields,
  checks: [validEmail('InvalidEmail', 'PersonalEmail'), validEmail('InvalidEmail', 'AlternateEmail')],
  load: loadStage('CONTACT'),
  // The update goes out as it was built, because this kind has no `amend` step to add or change
  // values.
  save: (update, call) => classic('UpdateCandidateContactInfo', update, call),
  rejection: 'failedSaveInformation',
  modes: {
    configured: {
      hooks: { save: 'save_personal_info_h' },
      checks: [
        lettersFirst,
        validEmail('InvalidEmail', 'PersonalEmail'),
        validEmail('InvalidEmail', 'AlternateEmail'),
      ],
    },
    // HR may enter an address that the candidate has not confirmed yet, so only the alternate one is checked.
    fixedForHr: {
      checks: [
        rule(
          'InvalidAlternativeEmail',
          'AlternateEmail',
          ({ PersonalEmail, AlternateEmail }) =>
            !!PersonalEmail && !!AlternateEmail && !emailValidation(AlternateEmail),
        ),
      ],
    },
  },
};
