// Validation of user input. The caller shows the message. Most functions return true if the text is valid,
// but textValidation returns true if it contains a forbidden character.

type Check = (text: string) => boolean;

export const matches =
  (pattern: RegExp): Check =>
  (text) =>
    pattern.test(text);

export const emailValidation = matches(
  /^[A-Za-z0-9.!#$%&*+/=?^_{|}~`\u2019-]+@(?:[A-Za-z0-9-]+\.)+[A-Za-z]{2,10}$/,
);
/** True if the text is invalid. Digits and spaces are not allowed. */
export const textValidation = matches(/[^A-Za-z\n"$?.;/:|!=&%,'_*+-]/);
/** Latin letters and the punctuation in names: D'Souza, Anne-Marie, K. R. */
export const nameValidation = matches(/^[A-Za-z .'\u2019-]*$/);
export const passportNoValidation = matches(/^(?!0+$)[A-Za-z0-9]{3,20}$/);
/** Checks only the last eleven characters. */
export const ifscValidation = matches(/[A-Za-z]{4}0[A-Za-z0-9]{6}$/);
export const accountNumbValidation = matches(/^[0-9]{9,18}$/);
export const panCardValidation = matches(/[A-Za-z]{3}[Pp][A-Za-z][0-9]{4}[A-Za-z]/);

const user = '[A-Za-z0-9_;:&=+$,-]+@';
const host = '[A-Za-z0-9.-]+';
/** Requires a scheme, "www" or user information. */
export const webValidation = matches(
  new RegExp(`[A-Za-z]{3,9}:(?://)?(?:${user})?${host}|(?:www.|${user})${host}`),
);

/** Checks the format, not the check digits. */
export function iBanNoValidation(text: string): boolean {
  const compact = text.replace(/[^A-Za-z0-9]/g, '').toUpperCase();
  return /^[A-Z]{2}[0-9]{2}[A-Z0-9]{9,30}$/.test(compact);
}

/** True if the person is under 18 or the date is invalid. */
export function validateAgeis18Years(date: Date | number | string, now: number): boolean {
  const birth = new Date(date);
  const birthday = new Date(birth.getFullYear() + 18, birth.getMonth(), birth.getDate());
  return !(birthday.getTime() <= now);
}

/** The properties of an input element that `textOnly` needs. */
export interface FormField {
  id: string;
  value: string;
  dataset: { type?: string; name?: string };
}

/** Fields that may start with a number. */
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

// "0x" only counts as a number if a hexadecimal digit follows.
const beginsWithNumber = /^\s*[+-]?(?!0x(?![0-9a-f]))[0-9]/i;

function breaksTextOnly({ id, value, dataset }: FormField): boolean {
  return dataset.type === 'txt' && beginsWithNumber.test(value) && !exemptIds.has(id);
}

/** True if any text field starts with a number. */
export function textOnly(fields?: Iterable<FormField> | null): boolean {
  return [...(fields ?? [])].some(breaksTextOnly);
}
