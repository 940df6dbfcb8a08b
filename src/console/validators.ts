import { type FormField, matches, textOnly } from '../lib/validators';

export const numberValidation = matches(/^[0-9]+$/);
export const aadhaarValidation = matches(/^[0-9]{12}$/);
export const specialCharValidation = matches(/^[A-Za-z0-9\s?=.*!@#$%^&_/-]+$/);
/** True if the text is not a valid file name. */
export const textValidationForFileUpload = matches(/[^A-Za-z0-9_-]/);
export const passportValidation = matches(/[A-Za-z]{2}[0-9]{7}/);
export const linkedInIdValidation = matches(/^https:\/\/[a-z]{2,3}\.linkedin\.com\/.*$/);
export const facebookIdValidation = matches(/https?:\/\/(?:www\.)?facebook\.com\/[A-Za-z0-9.]+/);
export const twitterIdValidation = matches(/https?:\/\/(?:www\.)?twitter\.com\/[A-Za-z0-9_]+/);

/** Returns the display name of the last text field that starts with a number. */
export function textOnlyValidation(fields?: Iterable<FormField> | null): { name: string } | false {
  const named = [...(fields ?? [])].filter((field) => field.dataset.name && textOnly([field]));
  const name = named.at(-1)?.dataset.name;
  return name ? { name } : false;
}
