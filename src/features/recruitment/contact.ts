// The contact that an applicant proves: a mobile number with its country code, or an e-mail address.
import { messages } from '../../config/messages';
import type { Contact } from '../../contracts/recruitment';
import { emailValidation } from '../../lib/validators';

export type Entry = Pick<Contact, 'mobileNumber' | 'emailId' | 'countryCode'>;

const digits = 10;

/** What browsers and people put in whole: +91 90000 10010. */
export function splitNumber({ mobileNumber, countryCode, emailId }: Entry): Entry {
  const number = mobileNumber.replace(/\D/g, '');
  const isWhole = /^\s*(\+|00)/.test(mobileNumber) && number.length > digits;
  return {
    emailId,
    mobileNumber: isWhole ? number.slice(-digits) : number,
    countryCode: isWhole ? number.slice(0, -digits).replace(/^0+/, '') : countryCode.replace(/\D/g, ''),
  };
}

/** The first thing that is wrong, and the field where it is. */
export function contactFault(entry: Entry): { says: string; field: keyof Entry } | undefined {
  const { mobileNumber, emailId, countryCode } = entry;
  const { InvalidEmail, validMobileNumb } = messages.subject;
  if (!mobileNumber && !emailId)
    return { says: 'Please enter any of the details to proceed.', field: 'mobileNumber' };
  if (emailId && !emailValidation(emailId)) return { says: InvalidEmail, field: 'emailId' };
  if (mobileNumber && mobileNumber.length !== digits) return { says: validMobileNumb, field: 'mobileNumber' };
  if (mobileNumber && !countryCode) return { says: 'Please enter the country code.', field: 'countryCode' };
  return undefined;
}

export const contactOf = ({ mobileNumber, emailId, countryCode }: Entry): Contact => ({
  mobileNumber,
  emailId,
  countryCode: mobileNumber && countryCode,
  isMobile: !!mobileNumber,
});
