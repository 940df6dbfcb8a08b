// The contact that an applicant verifies: a mobile number with its country code, or an e-mail address.
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import type { Contact } from '../../contracts/recruitment';
import { countryCode, india, readPhoneNumber } from '../../lib/phone-numbers';
import { trimCopied } from '../../lib/texts';
import { emailValidation } from '../../lib/validators';
import { lengthError } from '../../shell/field-error';

export type Entry = Pick<Contact, 'mobileNumber' | 'emailId' | 'countryCode'>;

/** The country code of an international number takes precedence over the one in the separate field. */
export function readEntry(typed: Entry): Entry {
  const home = countryCode(typed.countryCode);
  const phone = readPhoneNumber(typed.mobileNumber, home);
  const code = phone?.code || home;
  return {
    emailId: trimCopied(typed.emailId),
    // Only the country decides whether a leading zero belongs to the number. If the country has no such numbers, its code
    // may be the mistake, so the number stays as typed.
    mobileNumber: phone?.isMobile ? phone[code ? 'number' : 'digits'] : typed.mobileNumber.trim(),
    countryCode: code || typed.countryCode.trim(),
  };
}

/** `country` is a code; empty if it is unknown. */
export function mobileFault(number: string, country: string): SubjectKey | undefined {
  const phone = readPhoneNumber(number, country);
  if (phone?.isMobile && !phone.code) return undefined;
  return country === india ? 'mobileNoLength' : 'validMobileNumb';
}

const fault = (field: keyof Entry, text: string) => ({ field, text: translateText(text) });

/** The first error and its field. */
export function contactFault(entry: Entry): { field: keyof Entry; text: string } | undefined {
  const { mobileNumber, emailId, countryCode } = entry;
  const { InvalidEmail } = messages.subject;
  if (emailId) {
    const tooLong = lengthError(emailId, 50);
    if (tooLong) return { field: 'emailId', text: tooLong };
    return emailValidation(emailId) ? undefined : fault('emailId', InvalidEmail);
  }
  if (!mobileNumber) return fault('mobileNumber', 'Please enter any of the details to proceed.');
  const wrong = mobileFault(mobileNumber, countryCode);
  if (wrong) return fault('mobileNumber', messages.subject[wrong]);
  if (!/^\d{1,4}$/.test(countryCode)) return fault('countryCode', 'Please enter the country code.');
  return undefined;
}

export const contactOf = ({ mobileNumber, emailId, countryCode }: Entry): Contact => ({
  mobileNumber,
  emailId,
  countryCode: mobileNumber && countryCode,
  isMobile: !!mobileNumber,
});
