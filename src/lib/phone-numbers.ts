// Phone numbers as people write and copy them: +91 98450 12121, 91-98450-12121, 098450 12121, whatever the digits.
import { plainCode, plainDigits } from './texts';

interface PhoneNumber {
  /** Empty for a number as it is dialled at home. */
  country: string;
  number: string;
}

const india = '91';
/** Of a mobile number in India. */
const length = 10;

/** The codes of one and two digits; all others have three. */
const shortCodes = /^(?:[17]|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58])/;

/** Nothing for what is no number. The code of the country `home` may stand there without a plus. */
export function splitPhoneNumber(text: string, home = india): PhoneNumber | undefined {
  const solid = plainDigits(text).replace(/[\s\p{Cf}\p{Pd}.]/gu, '');
  // +44 (0)20: only who calls from there dials the zero.
  const bare = solid.replace(/(.)\(0\)/, '$1').replace(/[()]/g, '');
  const [, abroad, digits = ''] = /^(\+|00)?(\d+)$/.exec(bare) ?? [];
  const isWhole = abroad || (digits.length === home.length + length && digits.startsWith(home));
  const country = isWhole ? (shortCodes.exec(digits)?.[0] ?? digits.slice(0, 3)) : '';
  const number = digits.slice(country.length);
  return number ? { country, number } : undefined;
}

/** As it is dialled in India; what is no number stays as it is. */
export function phoneNumber(text: string): string {
  const { country = '', number = text.trim() } = splitPhoneNumber(text) ?? {};
  return country && country !== india ? `00${country}${number}` : number;
}

export const withoutZero = (number: string): string => number.replace(/^0([1-9]\d{9})$/, '$1');

/** The ten digits of a mobile number in India; others have more, or fewer. */
export const mobileNumber = (text: string): string => withoutZero(phoneNumber(text));

export const countryCode = (text: string): string => plainCode(text).replace(/^\(?(?:\+|00)|[()]/g, '');
