// Parses phone numbers as people type or copy them, with digits of any script: +91 98450 12121,
// 91-98450-12121.
import { normaliseCode, toAsciiDigits } from './texts';

interface PhoneNumber {
  /** Country code, empty for a domestic number. */
  country: string;
  number: string;
}

const india = '91';
const mobileLength = 10;

/** Country codes with one or two digits. All others have three. */
const shortCodes = /^(?:[17]|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58])/;

/** Undefined if the text is not a phone number. The country code of `home` is recognised without a plus. */
export function splitPhoneNumber(text: string, home = india): PhoneNumber | undefined {
  const compact = toAsciiDigits(text).replace(/[\s\p{Cf}\p{Pd}.]/gu, '');
  // In +44 (0)20 the zero is only dialled within the country.
  const dialled = compact.replace(/(.)\(0\)/, '$1').replace(/[()]/g, '');
  const [, prefix, digits = ''] = /^(\+|00)?(\d+)$/.exec(dialled) ?? [];
  const hasCountryCode = prefix || (digits.length === home.length + mobileLength && digits.startsWith(home));
  const country = hasCountryCode ? (shortCodes.exec(digits)?.[0] ?? digits.slice(0, 3)) : '';
  const number = digits.slice(country.length);
  return number ? { country, number } : undefined;
}

/** The number as dialled from India. Text that is not a phone number is returned unchanged. */
export function phoneNumber(text: string): string {
  const { country = '', number = text.trim() } = splitPhoneNumber(text) ?? {};
  return country && country !== india ? `00${country}${number}` : number;
}

export const withoutLeadingZero = (number: string): string => number.replace(/^0([1-9]\d{9})$/, '$1');

/** An Indian mobile number has ten digits. Any other number has a different length. */
export const mobileNumber = (text: string): string => withoutLeadingZero(phoneNumber(text));

export const countryCode = (text: string): string => normaliseCode(text).replace(/^\(?(?:\+|00)|[()]/g, '');
