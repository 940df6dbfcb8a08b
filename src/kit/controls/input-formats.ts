// Reads what people type and paste: numbers and codes come with spaces, hyphens, invisible characters and the digits of
// other scripts. The field keeps the text as typed. What is invalid or too long is refused, never cut off. Numbers are
// read as text, which keeps leading zeros and masks.
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { countryCode, isIndia, localMobileNumber, mobileNumber, phoneNumber } from '../../lib/phone-numbers';
import { normaliseCode, trimCopied } from '../../lib/texts';
import { lengthError } from '../../shell/field-error';
import type { FieldSpec } from './spec';

type Typed = Pick<FieldSpec, 'kind' | 'integer' | 'limit' | 'inputHints'>;

interface Format {
  read(text: string): string;
  pattern?: RegExp;
  /** Shown if the answer does not match `pattern`. */
  message?: string;
  help?: string;
  limit?: number;
}

/** 1,234,567 or 12,34,567, with or without decimals. */
const grouped = /^[+-]?\d{1,3}(,\d{2,3})*,\d{3}(\.\d*)?$/;

/** Removes the hyphens between groups of digits or letters. */
const serial = (text: string): string =>
  normaliseCode(text).replace(/([\p{L}\d])\p{Pd}(?=[\p{L}\d])/gu, '$1');

/** Accepts ₹ 5,40,000/- as on pay slips, a percent sign, and the separators of Arabic keyboards. */
function amount(text: string): string {
  const solid = normaliseCode(text)
    .replace(/^(₹|Rs\.?|INR)|(\/-|%)$/gi, '')
    .replace(/[،٬]/g, ',')
    .replace('٫', '.');
  return grouped.test(solid) ? solid.replaceAll(',', '') : solid;
}

const digitsOnly = { pattern: /^\d+$/, message: 'Please enter digits only' };

export const helpFromAbroad = 'From abroad: with the country code';

const tenDigits = { pattern: /^\d{10}$/, message: messages.subject.mobileNoLength };

/** Only Indian mobile numbers always have ten digits. The service stores no more. */
const mobileFormat = (country?: string): Format =>
  isIndia(country)
    ? { read: mobileNumber, ...tenDigits }
    : {
        read: (text) => localMobileNumber(text, country),
        // If a leading zero makes the number too long, the country code has to replace it.
        pattern: /^(0\d{5,9}|[1-9]\d{5,})$/,
        message: messages.subject.validMobileNumb,
        help: helpFromAbroad,
        limit: 10,
      };

type FormatName = 'text' | 'amount' | 'digits' | Exclude<Typed['inputHints']['format'], 'mobile' | undefined>;

const formats: Record<FormatName, Format> = {
  text: { read: (text) => text.trim() },
  // Documents print their letters as capitals.
  serial: { read: (text) => serial(text).toUpperCase() },
  email: {
    read: trimCopied,
    pattern: /^([^\s@]+|".+")@\S+$/,
    message: messages.subject.InvalidEmail,
  },
  amount: { read: amount, pattern: /^[+-]?(\d+\.?\d*|\.\d+)$/, message: 'Please enter a number' },
  digits: { read: serial, ...digitsOnly },
  phone: { read: phoneNumber, ...digitsOnly },
  mobileWithCode: { read: mobileNumber, ...tenDigits, pattern: /^(\d{10}|00\d{8,})$/, help: helpFromAbroad },
  nationalMobile: { read: mobileNumber, ...digitsOnly },
  countryCode: { read: countryCode, ...digitsOnly },
  aadhaar: { read: serial, pattern: /^\d{12}$/, message: messages.subject.ValidAadharCard },
};

function formatOf({ kind, integer, inputHints: { format } }: Typed, country?: string): Format {
  if (format === 'mobile') return mobileFormat(country);
  return formats[format ?? (kind !== 'number' ? 'text' : integer ? 'digits' : 'amount')];
}

/** `country` is the name of the country whose rules apply to a mobile number. */
export const parseInput = (text: string, spec: Typed, country?: string): string =>
  formatOf(spec, country).read(text);

export function inputFault(text: string, spec: Typed, country?: string): string | undefined {
  const { read, pattern, message = '', help, limit = spec.limit } = formatOf(spec, country);
  if (!text.trim()) return undefined;
  const answer = read(text);
  if (pattern && !pattern.test(answer)) return withHelp(message, help);
  return lengthError(answer, limit);
}

export const withHelp = (message: string, help?: string): string =>
  [message, ...(help ? [help] : [])].map((text) => translateText(text)).join('. ');
