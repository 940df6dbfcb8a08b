// The contact that an applicant proves: a mobile number with its country code, or an e-mail address.
import { messages } from '../../config/messages';
import type { Contact } from '../../contracts/recruitment';
import { countryCode, splitPhoneNumber, withoutZero } from '../../lib/phone-numbers';
import { emailValidation } from '../../lib/validators';

export type Entry = Pick<Contact, 'mobileNumber' | 'emailId' | 'countryCode'>;

/** The code that a whole number begins with counts, whatever stands beside it. */
export function readEntry(typed: Entry): Entry {
  const code = countryCode(typed.countryCode);
  const { country = '', number = typed.mobileNumber.trim() } =
    splitPhoneNumber(typed.mobileNumber, code || undefined) ?? {};
  return {
    emailId: typed.emailId.trim(),
    mobileNumber: country ? number : withoutZero(number),
    countryCode: country || code,
  };
}

/** The first thing that is wrong, and the field where it is. */
export function contactFault(entry: Entry): { says: string; field: keyof Entry } | undefined {
  const { mobileNumber, emailId, countryCode } = entry;
  const { InvalidEmail, mobileNoLength } = messages.subject;
  if (!mobileNumber && !emailId)
    return { says: 'Please enter any of the details to proceed.', field: 'mobileNumber' };
  if (emailId && !emailValidation(emailId)) return { says: InvalidEmail, field: 'emailId' };
  if (mobileNumber && !/^\d{10}$/.test(mobileNumber)) return { says: mobileNoLength, field: 'mobileNumber' };
  if (mobileNumber && !/^\d{1,4}$/.test(countryCode))
    return { says: 'Please enter the country code.', field: 'countryCode' };
  return undefined;
}

export const contactOf = ({ mobileNumber, emailId, countryCode }: Entry): Contact => ({
  mobileNumber,
  emailId,
  countryCode: mobileNumber && countryCode,
  isMobile: !!mobileNumber,
});
