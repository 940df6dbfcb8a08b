// Reads what people type and paste: numbers and codes come with spaces, hyphens, invisible characters and the digits of
// other scripts. The field keeps the text as typed. What is invalid or too long is refused, never cut off. Numbers are
// read as text, which keeps leading zeros and masks.
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { normaliseCode, trimCopied } from '../../lib/texts';
import { lengthError } from '../../shell/field-error';
import type { FieldSpec, Format } from './spec';

type Typed = Pick<FieldSpec, 'kind' | 'integer' | 'limit' | 'inputHints'>;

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

export const digitsOnly = { pattern: /^\d+$/, message: 'Please enter digits only' };

const formats = {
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
  aadhaar: { read: serial, pattern: /^\d{12}$/, message: messages.subject.ValidAadharCard },
} satisfies Record<string, Format>;

function formatOf({ kind, integer, inputHints: { format } }: Typed): Format {
  if (typeof format === 'object') return format;
  return formats[format ?? (kind !== 'number' ? 'text' : integer ? 'digits' : 'amount')];
}

/** `country` is the name or code of the country that a phone number belongs to. */
export const parseInput = (text: string, spec: Typed, country?: string): string =>
  formatOf(spec).read(text, country);

export function inputFault(text: string, spec: Typed, country?: string): string | undefined {
  const { read, pattern, message = '', findFault } = formatOf(spec);
  if (!text.trim()) return undefined;
  const answer = read(text, country);
  if (pattern && !pattern.test(answer)) return translateText(message);
  return findFault?.(text, country) ?? lengthError(answer, spec.limit);
}

export const hasNote = (spec: Typed): boolean => !!formatOf(spec).note;

export const noteOn = (text: string, spec: Typed, country?: string): string =>
  text.trim() && !inputFault(text, spec, country) ? (formatOf(spec).note?.(text, country) ?? '') : '';
