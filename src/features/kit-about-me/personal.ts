// Personal details: names, birth, marital status, and the photo.
import { serverTime } from '../../app/session';
import { translateText } from '../../app/translation';
import type { PersonalDetails, PersonalUpdate } from '../../contracts/kit-about-me';
import { employeeCode } from '../../kit/author';
import { inOrder, latinMessages, latinNames, lettersFirst, rule, valid } from '../../kit/checks';
import { forLogin, mobileCode, ownMobile } from '../../kit/controls/phone-fields';
import type { Fields } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';
import type { Kind } from '../../kit/kind';
import { commonMaster, countries } from '../../kit/masters';
import { cities, states } from '../../kit/places';
import { getAgeFromDOB } from '../../lib/dates';
import { iBanNoValidation, passportNoValidation } from '../../lib/validators';
import { classic } from '../../service/wire/frames';
import {
  compareWithStored,
  discardPhoto,
  forgetSavedPhotos,
  personalFormName,
  photo,
  waitForPhoto,
} from './photo';
import { isOfAge, isOfAgeOn, validEmail } from './rules';
import { loadStage } from './stages';

/**
 * Defines the personal details form and links it to the photo, which is uploaded separately from
 * the form. Loading first reconciles the uploaded photos with the stored record, saving waits for
 * a running upload, and a successful save lets go of the photos it covers. The marital status
 * controls the marriage date: `arrange` decides whether the date is visible, and `changed` decides
 * whether its value is cleared or restored. Age is not typed in; each `amend` derives it from the
 * actual date of birth just before the update is sent.
 */
const [mandatory, locked] = [true, true];
/**
 * Lets three rows write `{ label }` for HR's form. The key is then present with the value
 * undefined, which is not the same as leaving it out.
 */
const label = undefined;
const past = [100, 0] as const;
const ahead = [100, 20] as const;
/**
 * Shared by the rows that exist only in configured forms. DateOfMarriage spells out its own list
 * because HR's form has it too.
 */
const only = ['configured'] as const;

// biome-ignore format: a table, one row a field
const fields: Fields<PersonalUpdate, PersonalDetails> = [
  { send: 'SalutationID', hook: 'salutation_selection_h', label: 'Salutation', choices: commonMaster('Salutation', 'SalutationID', 'SalutationName'), mandatory, missingMessage: 'salutValid', modes: { fixedForHr: { missingMessage: 'selectSalutationBlank' } } },
  { send: 'CandidateFirstName', hook: 'fname_h', label: 'First Name', content: 'firstName', mandatory, modes: { fixedForHr: { missingMessage: 'firstNameMandatory' } } },
  { send: 'CandidateMiddleName', hook: 'mname_h', label: 'Middle Name', content: 'middleName' },
  { send: 'CandidateLastName', hook: 'lname_h', label: 'Last Name', content: 'lastName', mandatory, modes: { fixedForHr: { missingMessage: 'lastNameMandatory' } } },
  { send: 'CandidateFatherName', hook: 'father_name_h', label: 'Father Name', content: 'otherName' },
  { send: 'MaidenName', hook: 'maiden_name_h', label: 'Maiden Name', content: 'otherName', hint: 'The last name before marriage' },
  { send: 'ReligionID', hook: 'religion_selection_h', label: 'Religion', choices: commonMaster('Religion', 'ReligionID', 'ReligionName'), modes: { fixedForHr: { label } } },
  { send: 'CategoryID', hook: 'category_selection_h', label: 'Category', choices: commonMaster('Category', 'CategoryID', 'CategoryName'), modes: { fixedForHr: { label } } },
  { send: 'ActualDateofBirth', hook: 'dob_actual_h', label: 'Date of Birth (Actual)', kind: 'date', years: past, opensIn: 1990, mandatory, modes: { fixedForHr: { missingMessage: 'dobMandatory' } } },
  { send: 'Age', value: '' },
  { send: 'RecordDateofBirth', hook: 'dob_recorded_h', label: 'Date of Birth (recorded)', kind: 'date', years: past, opensIn: 1990, hint: 'As on the certificates, if that date differs', modes: { fixedForHr: { label } } },
  { send: 'PlaceofBirth', text: 'PlaceofBirthName', hook: 'city_selection_h', label: 'Place of birth', choices: cities('CountryofBirth', 'StateofBirth'), after: 'StateofBirth' },
  { send: 'CountryofBirth', hook: 'country_selection_h', label: 'Country of Birth', choices: countries },
  { send: 'StateofBirth', text: 'StateofBirthName', hook: 'state_selection_h', label: 'State of Birth', choices: states('CountryofBirth') },
  { send: 'Nationality', hook: 'nationality_selection_h', label: 'Nationality', choices: commonMaster('Nationality', 'NationalityID', 'NationalityName') },
  { send: 'IdentificationMarks', hook: 'identification_mark_h', label: 'Identification Marks', limit: 80, hint: 'For example, a visible scar or mole' },
  { send: 'Gender', hook: 'gender_selection_h', label: 'Gender', choices: commonMaster('Gender', 'GenderId', 'GenderName'), mandatory, missingMessage: 'genderValid' },
  { send: 'MaritalStatusID', text: 'MaritalStatusName', hook: 'maritalstatus_selection_h', label: 'Marital Status', choices: commonMaster('MaritalStatus', 'MaritalStatusID', 'MaritalStatusName'), mandatory, missingMessage: 'maritalStatValid' },
  { send: 'ApplicantPhoto', text: 'ApplicantPhotoPath', label: 'Photo', kind: 'custom', extra: photo, after: '', modes: { configured: { missingMessage: 'proPicMand' } } },
  { send: 'UploadResume', value: '' },
  { send: 'UpdatedBy', value: 'SiteAdmin', modes: { fixedForHr: { value: employeeCode } } },
  { send: 'IBANNumber', content: 'serial', only },
  { send: 'NationalID', only },
  { send: 'NationalAddress', only },
  { send: 'NationalIDExpiryDate', kind: 'date', years: ahead, only },
  { send: 'STDCode', kind: 'number', content: mobileCode, limit: 5, locked, only },
  { send: 'Mobile', kind: 'number', content: forLogin(ownMobile), country: (form) => String(form.get('STDCode')), locked, only },
  { send: 'AadharId', kind: 'number', content: 'aadhaar', locked, only },
  { send: 'EmailId', limit: 100, content: 'email', locked, only },
  { send: 'DateOfMarriage', read: 'DateofMarriage', id: 'DateofMarriage', hook: 'date_of_marriage_h', label: 'Date of Marriage', kind: 'date', years: past, isDemanded: (form) => isMarried(chosenStatus(form)), only: ['configured', 'fixedForHr'] },
  { send: 'FamilyIncome', kind: 'amount', emptyValue: '0', only },
  { send: 'Weight', kind: 'amount', emptyValue: '0', only },
  { send: 'Height', kind: 'amount', emptyValue: '0', only },
  { send: 'Caste', only },
  { send: 'MedicalCheckupDate', kind: 'date', years: ahead, only },
  { send: 'PassportNumber', content: 'serial', only },
  { send: 'PassportDateofExpiry', kind: 'date', years: ahead, only },
];

type Form = OpenForm<PersonalUpdate, PersonalDetails>;

/** Every company has its own ids, so this goes by the text. */
const isMarried = (status = '') => /^married$/i.test(status.trim());
/**
 * Matches anywhere in the text, so "Never Married" and "Unmarried" both count. "Married",
 * "Widowed" and "Divorced" do not match, and neither does a missing status, which becomes an empty
 * text.
 */
const wasNeverMarried = (status = '') => /single|never|unmarried|bachelor/i.test(status);

/**
 * The `instanceof` test narrows the type, so callers can read the options. They must handle
 * undefined, which stands for a missing control or one of another type.
 */
const statusSelect = (form: Form): HTMLSelectElement | undefined => {
  const control = form.control('MaritalStatusID');
  return control instanceof HTMLSelectElement ? control : undefined;
};

/**
 * Gives the visible text, not the id, since the two status tests work on words. The result is
 * undefined if there is no select or nothing is selected.
 */
const chosenStatus = (form: Form): string | undefined => statusSelect(form)?.selectedOptions[0]?.text;

/** Hidden for people who are not married, unless the company's list does not say who is. */
function showMarriageDate(form: Form, { MaritalStatusName }: Partial<PersonalDetails>): void {
  // If the form has a select, its current choice counts, even when the stored row says something
  // else. The stored name is used only without a select.
  const select = statusSelect(form);
  const status = select ? chosenStatus(form) : MaritalStatusName;
  // With a select, the question is whether any option reads "Married"; without one, whether a
  // stored name exists. For the options Single and Married with Single chosen, the status is known
  // and the date is hidden. If no option reads "Married", nobody can be recognised as married, so
  // the date stays visible.
  const isKnown = select ? [...select.options].some(({ text }) => isMarried(text)) : !!status;
  form.show('DateOfMarriage', isMarried(status) || !isKnown);
}

/**
 * The function given to `rule` returns true when the message is due, hence the negation. `isOfAge`
 * accepts a blank date, so this check does not report a missing one; the row's `mandatory` setting
 * covers that.
 */
const ofAge = rule<PersonalUpdate>(
  'ageValidation',
  'ActualDateofBirth',
  (update) => !isOfAge(update.ActualDateofBirth),
);
/**
 * Used by the base list and by HR's. The `configured` list has `lettersFirst` in its place.
 */
const inLatin = latinNames<PersonalUpdate>(
  'CandidateFirstName',
  'CandidateMiddleName',
  'CandidateLastName',
  'CandidateFatherName',
  'MaidenName',
);
/**
 * Compares two dates from the form, not a date with today. Somebody born on 01/01/2000 and married
 * on 01/01/2010 was 10, which is below 18, so the message is due. If either date is missing, the
 * check passes. Only HR's form uses it; `configured` just compares the order of the two dates.
 */
const marriedOfAge = rule<PersonalUpdate>(
  'dobAndDomValid',
  'DateOfMarriage',
  (update) => !isOfAgeOn(update.ActualDateofBirth, update.DateOfMarriage ?? ''),
  ['ActualDateofBirth', 'DateOfMarriage'],
);

const loadPersonal = loadStage('personal');

export const personal: Kind<PersonalUpdate, PersonalDetails> = {
  code: 'PersonalDetails',
  name: personalFormName,
  flag: 'IsPersonalDetails',
  hooks: { save: 'save_personal_info_h', cancel: 'cancel_h' },
  fields,
  checks: [
    ...inLatin,
    ofAge,
    rule('recDobValid', 'RecordDateofBirth', (update) => !isOfAge(update.RecordDateofBirth)),
  ],

  // The comparison must finish before the reply is returned, because it may take a photo out of
  // the draft that is no longer on this device. It may also drop uploaded photos that the stored
  // record already covers. The reply itself is passed on unchanged.
  async load(call) {
    const reply = await loadPersonal(call);
    await compareWithStored(reply?.DataList?.[0]?.ApplicantPhoto);
    return reply;
  },
  async save(update, call) {
    const reply = await classic('UpdateCandidatePersonalInfo', update, call);
    // Without a reply the photos are kept, so the save can be tried again. After a success, the
    // saved photo and older ones go, but newer ones stay: with a, b and c uploaded and b saved,
    // only c is left.
    if (reply) forgetSavedPhotos(update.ApplicantPhoto);
    return reply;
  },
  beforeSave: waitForPhoto,
  rejection: 'failedSaveInformation',
  discarded: discardPhoto,

  // Replaces the constant Age from the table with a text, counted up to the server's time instead
  // of the device's clock.
  amend: (update) => ({ ...update, Age: String(getAgeFromDOB(update.ActualDateofBirth, serverTime())) }),

  arrange: showMarriageDate,
  // Widowed and divorced people keep their date, although the form hides it.
  changed(field, form, row) {
    // Other fields must not get past this point, or any edit could bring back a marriage date that
    // the user has just emptied.
    if (field !== 'MaritalStatusID') return;
    const isCleared = wasNeverMarried(chosenStatus(form));
    // Changing from Married to Single empties the date. Changing back finds it empty and restores
    // the stored one, whose key in the row is spelled DateofMarriage. A date that is already in
    // the form is left alone.
    if (isCleared) form.set('DateOfMarriage', '');
    else if (!form.get('DateOfMarriage')) form.set('DateOfMarriage', row.DateofMarriage ?? '');
  },

  modes: {
    fixed: { messages: latinMessages },
    configured: {
      messages: { validIban: () => translateText('Please enter a valid IBAN number.') },
      checks: [
        lettersFirst,
        validEmail('InvalidEmail', 'EmailId'),
        valid('ValidPassportNumber', 'PassportNumber', passportNoValidation),
        valid('validIban', 'IBANNumber', iBanNoValidation),
        ofAge,
        rule('ageValidation', 'RecordDateofBirth', (update) => !isOfAge(update.RecordDateofBirth)),
        inOrder('dobAndDomValid', 'ActualDateofBirth', 'DateOfMarriage'),
      ],
      // Here Age is sent as a number, and as 0 when there is no date of birth, so the age
      // calculation never gets an empty date.
      amend: (update) => ({
        ...update,
        Age: update.ActualDateofBirth ? getAgeFromDOB(update.ActualDateofBirth, serverTime()) : 0,
      }),
    },
    fixedForHr: { checks: [...inLatin, ofAge, marriedOfAge] },
  },
};
