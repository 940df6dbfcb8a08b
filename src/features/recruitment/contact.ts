// The contact that an applicant proves: a mobile number with its country code, or an e-mail address.
import { messages } from '../../config/messages';
import type { Contact } from '../../contracts/recruitment';
import { plainDigits } from '../../lib/texts';
import { emailValidation } from '../../lib/validators';

export type Entry = Pick<Contact, 'mobileNumber' | 'emailId' | 'countryCode'>;

const digits = 10;

/** The codes of one and two digits; all others have three. */
const shortCodes = /^(?:[17]|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58])/;

const numberOf = (text: string): string => plainDigits(text).replace(/\D/g, '');

/** What browsers and people put in whole: +91 90000 10010, or with the zero that is dialled at home. */
export function splitNumber({ mobileNumber, countryCode, emailId }: Entry): Entry {
  const number = numberOf(mobileNumber);
  if (!/^\s*(\+|00)/.test(plainDigits(mobileNumber)) || number.length <= digits) {
    const atHome = number.length === digits + 1 ? number.replace(/^0/, '') : number;
    return { emailId, mobileNumber: atHome, countryCode: numberOf(countryCode) };
  }
  const whole = number.replace(/^00/, '');
  const code = shortCodes.exec(whole)?.[0] ?? whole.slice(0, 3);
  return { emailId, mobileNumber: whole.slice(code.length), countryCode: code };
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
