// Parses phone numbers as people type or copy them, with digits of any script: +91 98450 12121,
// 91-98450-12121.
import { normaliseCode, toAsciiDigits } from './texts';

interface PhoneNumber {
  /** Country code, empty for a domestic number. */
  country: string;
  number: string;
}

export const india = '91';

/** How many digits mobile numbers have after the country code, for countries where that never varies. */
const mobileLengths: Record<string, number> = {
  1: 10,
  44: 10,
  61: 9,
  65: 8,
  86: 11,
  [india]: 10,
  92: 10,
  94: 9,
  880: 10,
  965: 8,
  966: 9,
  968: 8,
  971: 9,
  973: 8,
  974: 8,
  977: 10,
};

/** Country codes with one or two digits. All others have three. */
const shortCodes = /^(?:[17]|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58])/;

/** Undefined if the text is not a phone number. The country code of `home` is recognised without a plus. */
export function splitPhoneNumber(text: string, home = india): PhoneNumber | undefined {
  const compact = toAsciiDigits(text).replace(/[\s\p{Cf}\p{Pd}.]/gu, '');
  // In +44 (0)20 the zero is only dialled within the country.
  const dialled = compact.replace(/(.)\(0\)/, '$1').replace(/[()]/g, '');
  const [, prefix, digits = ''] = /^(\+|00)?(\d+)$/.exec(dialled) ?? [];
  const homeLength = home.length + (mobileLengths[home] ?? 10);
  const hasCountryCode = prefix || (digits.length === homeLength && digits.startsWith(home));
  const country = hasCountryCode ? (shortCodes.exec(digits)?.[0] ?? digits.slice(0, 3)) : '';
  const rest = digits.slice(country.length);
  // Some people also type the zero after the country code.
  const number = country ? withoutLeadingZero(rest, country) : rest;
  return number ? { country, number } : undefined;
}

/** The number as dialled from India. Text that is not a phone number is returned unchanged. */
export function phoneNumber(text: string): string {
  const { country = '', number = text.trim() } = splitPhoneNumber(text) ?? {};
  return country && country !== india ? `00${country}${number}` : number;
}

export const isIndianMobile = (number: string): boolean => /^[6-9]\d{9}$/.test(number);

/** Removes the zero that is only dialled within the country. */
export function withoutLeadingZero(number: string, country = india): string {
  const rest = number.slice(1);
  const isMobile = country === india ? isIndianMobile(rest) : rest.length === mobileLengths[country];
  return /^0\d+$/.test(number) && isMobile ? rest : number;
}

export function isMobileNumber(number: string, country = india): boolean {
  const length = mobileLengths[country];
  return length ? /^\d+$/.test(number) && number.length === length : /^\d{6,12}$/.test(number);
}

/** An Indian mobile number has ten digits. Any other number has a different length. */
export const mobileNumber = (text: string): string => withoutLeadingZero(phoneNumber(text));

export const isIndia = (country?: string): boolean => country?.trim().toLowerCase() === 'india';

/**
 * A mobile number for a field without room for the country code. `country` is the name of the country in the address, if
 * known. A leading zero is only removed if the country is certain.
 */
export function localMobileNumber(text: string, country?: string): string {
  const typed = splitPhoneNumber(text);
  // Without its code, a foreign number would be taken for an Indian one.
  if (!typed || isIndia(country)) return mobileNumber(text);
  return typed.country || country ? typed.number : withoutLeadingZero(typed.number);
}

export const countryCode = (text: string): string => normaliseCode(text).replace(/^\(?(?:\+|00)|[()]/g, '');
