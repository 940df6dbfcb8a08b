// The checks of what a user types. None of them shows a message: that is the caller's part.
// Most answer "is it acceptable?"; textValidation and textValidationForFileUpload answer
// "does it hold a forbidden character?".

type Check = (text: string) => boolean;

const matches =
  (pattern: RegExp): Check =>
  (text) =>
    pattern.test(text);

export const emailValidation = matches(
  /^[A-Za-z0-9.!#$%&*+/=?^_{|}~`\u2019-]+@(?:[A-Za-z0-9-]+\.)+[A-Za-z]{2,10}$/,
);
/** True when the text is not acceptable; digits and spaces are not. */
export const textValidation = matches(/[^A-Za-z\n"$?.;/:|!=&%,'_*+-]/);
/** Latin letters, with what stands between them: D'Souza, Anne-Marie, K. R. */
export const nameValidation = matches(/^[A-Za-z .'\u2019-]*$/);
export const numberValidation = matches(/^[0-9]+$/);
export const passportNoValidation = matches(/^(?!0+$)[A-Za-z0-9]{3,20}$/);
/** Only the last eleven characters count. */
export const ifscValidation = matches(/[A-Za-z]{4}0[A-Za-z0-9]{6}$/);
export const accountNumbValidation = matches(/^[0-9]{9,18}$/);
export const panCardValidation = matches(/[A-Za-z]{3}[Pp][A-Za-z][0-9]{4}[A-Za-z]/);
export const aadhaarValidation = matches(/^[0-9]{12}$/);
export const specialCharValidation = matches(/^[A-Za-z0-9\s?=.*!@#$%^&_/-]+$/);
/** True when the text is not acceptable as a file name. */
export const textValidationForFileUpload = matches(/[^A-Za-z0-9_-]/);
export const passportValidation = matches(/[A-Za-z]{2}[0-9]{7}/);
export const linkedInIdValidation = matches(/^https:\/\/[a-z]{2,3}\.linkedin\.com\/.*$/);
export const facebookIdValidation = matches(/https?:\/\/(?:www\.)?facebook\.com\/[A-Za-z0-9.]+/);
export const twitterIdValidation = matches(/https?:\/\/(?:www\.)?twitter\.com\/[A-Za-z0-9_]+/);

const user = '[A-Za-z0-9_;:&=+$,-]+@';
const host = '[A-Za-z0-9.-]+';
/** An address with a scheme, with "www" or with user information. */
export const webValidation = matches(
  new RegExp(`[A-Za-z]{3,9}:(?://)?(?:${user})?${host}|(?:www.|${user})${host}`),
);

/** The form only: check digits are not computed. */
export function iBanNoValidation(text: string): boolean {
  const compact = text.replace(/[^A-Za-z0-9]/g, '').toUpperCase();
  return /^[A-Z]{2}[0-9]{2}[A-Z0-9]{9,30}$/.test(compact);
}

/** True when the 18th birthday is still to come, or the date cannot be read. */
export function validateAgeis18Years(date: Date | number | string): boolean {
  const birth = new Date(date);
  const birthday = new Date(birth.getFullYear() + 18, birth.getMonth(), birth.getDate());
  return !(birthday.getTime() <= Date.now());
}

/** What the text-only rule reads of an input element. */
export interface FormField {
  id: string;
  value: string;
  dataset: { type?: string; name?: string };
}

/** Text fields that may begin with a number. */
const exemptIds = new Set([
  'AadharId',
  'ReferralCode',
  'VisaNumber',
  'Number',
  'RegistrationNo',
  'CSINo',
  'OldEmployeeCode',
  'MedicalInsurance',
  'MedicalMembership',
  'ReportingManager',
  'MedicalPolicy',
  'ReportingManagerCode',
  'SubCode',
  'PersonalEmail',
  'AlternateEmail',
  'LinkedIn',
  'Facebook',
  'Twitter',
  'IBANNumberMulti',
  'IBANNumber',
  'NationalID',
  'NationalIDMulti',
  'IFSCCode',
  'PassportNumber',
  'PassportNumberMulti',
]);

// "0x" is a number only with a hexadecimal digit behind it.
const beginsWithNumber = /^\s*[+-]?(?!0x(?![0-9a-f]))[0-9]/i;

function breaksTextOnly({ id, value, dataset }: FormField): boolean {
  return dataset.type === 'txt' && beginsWithNumber.test(value) && !exemptIds.has(id);
}

/** True when a text field of the list begins with a number. */
export function textOnly(fields?: Iterable<FormField> | null): boolean {
  return [...(fields ?? [])].some(breaksTextOnly);
}

/** The display name of the last text field that begins with a number. */
export function textOnlyValidation(fields?: Iterable<FormField> | null): { name: string } | false {
  const named = [...(fields ?? [])].filter((field) => field.dataset.name && breaksTextOnly(field));
  const name = named.at(-1)?.dataset.name;
  return name ? { name } : false;
}
