// Reads phone numbers as people of each country type or copy them, with digits of any script: +91 98450 12121,
// 0091-98450-12121, 06 12 34 56 78.
import parse, { getCountries, getCountryCallingCode } from 'libphonenumber-js/min';
import { toAsciiDigits } from './texts';

interface PhoneNumber {
  /** The country code; empty if none was typed. */
  code: string;
  /** Without a leading zero and the like, which are only dialled within the country. */
  number: string;
  /** All digits as typed. */
  digits: string;
  /** Whether the country has numbers of this length. */
  isPossible: boolean;
  isMobile: boolean;
}

export const india = '91';

const names = new Intl.DisplayNames('en', { type: 'region' });
const codesByName = new Map<string | undefined, string>([
  ...getCountries().map(
    (country) => [names.of(country)?.toLowerCase(), getCountryCallingCode(country)] as const,
  ),
  // Newer browsers have another name for Turkey.
  ['turkey', '90'],
  ['uae', '971'],
  ['uk', '44'],
  ['usa', '1'],
]);
const countryCodes = new Set(codesByName.values());

/** With a plus if there is a country code. */
const toDialled = (text: string): string =>
  toAsciiDigits(text.normalize('NFKC'))
    .replace(/[\s\p{Cf}\p{Pd}.]/gu, '')
    // In +44 (0)20 the zero is only dialled within the country.
    .replace(/(\d)\(0\)/, '$1')
    .replace(/[()]/g, '')
    .replace(/^00/, '+');

/** An Indian number with the 0 or 91 that many people type first. */
const indianMobile = /^(0|91)+[6-9]\d{9}$/;

function parseIn(home: string, dialled: string) {
  if (!home) return parse(dialled);
  // Many people type the country code without a plus. For some countries, the library takes it for part of the number.
  // Mobile numbers in Brazil have eleven digits and may begin with 55, which is also its country code.
  const isLong = dialled.length > (home === '55' ? 11 : 10);
  const international = isLong && dialled.startsWith(home) ? parse(`+${dialled}`) : undefined;
  return international?.isValid() ? international : parse(dialled, { defaultCallingCode: home });
}

/**
 * Undefined if the text is not a phone number. `home` is the country code of numbers that are typed without one; empty
 * if it is unknown.
 */
export function readPhoneNumber(text: string, home = india): PhoneNumber | undefined {
  const dialled = toDialled(text);
  if (!/^\+?\d+$/.test(dialled)) return undefined;
  const digits = dialled.replace('+', '');
  const country = countryCodes.has(home) ? home : indianMobile.test(dialled) ? india : '';
  const parsed = parseIn(country, dialled);
  if (!parsed) {
    const isPossible = !country && /^\d{6,12}$/.test(dialled);
    return { code: '', number: digits, digits, isPossible, isMobile: isPossible };
  }
  const { countryCallingCode, nationalNumber: number } = parsed;
  const hasCode = dialled !== digits || digits.slice(0, -number.length).startsWith(countryCallingCode);
  const isIndian = countryCallingCode === india;
  // Only service numbers in India are shorter or longer.
  const isPossible = isIndian ? number.length === 10 : parsed.isPossible();
  // 0171 1234567 is an Indian landline number, or more likely a German mobile number.
  const hasAreaCode = isIndian && digits.endsWith(`0${number}`) && !/^[6-9]/.test(number);
  return {
    code: hasCode ? countryCallingCode : '',
    number,
    digits,
    isPossible,
    isMobile: isPossible && !hasAreaCode,
  };
}

/** Whether only an Indian mobile number is dialled like this, with a zero, even if its owner lives elsewhere. */
export function isIndianMobile(text: string, home: string): boolean {
  const dialled = toDialled(text);
  return /^0[6-9]\d{9}$/.test(dialled) && !parseIn(home, dialled)?.isValid();
}

/**
 * Whether this may be a landline number without its area code. If one more digit would complete it, a digit is missing.
 */
export function isLocalNumber(text: string, home: string): boolean {
  const dialled = toDialled(text);
  return /^[1-9]\d{5,7}$/.test(dialled) && !parseIn(home, `${dialled}0`)?.isValid();
}

/** The number as dialled from India. Text that is not a phone number is returned unchanged. */
export function phoneNumber(text: string, home = india): string {
  const { code = '', number = text.trim() } = readPhoneNumber(text, home) ?? {};
  return code && code !== india ? `00${code}${number}` : number;
}

/** As it is dialled from everywhere: +91 98450 12121. Without any country code, it stays as it is. */
export function dialledNumber(text: string, home = india): string {
  const { code = '', number = text } = readPhoneNumber(text, home) ?? {};
  const international = code || home ? `+${code || home}${number}` : text;
  return parse(international)?.formatInternational() ?? international;
}

/** `text` is a code in any form, such as "UK (+44)", or a country's English name. Empty if it is neither. */
export const countryCode = (text: string): string =>
  toAsciiDigits(text).replace(/\D/g, '').replace(/^0+/, '') ||
  (codesByName.get(text.trim().toLowerCase()) ?? '');
