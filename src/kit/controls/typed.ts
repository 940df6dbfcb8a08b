// What people type and paste, as it is read: numbers and codes come with blanks, hyphens, invisible marks and the
// digits of other scripts. It stands in the field as it was typed. Numbers are text too: they keep leading zeros and
// masks, and no wheel turns them.
import { translateText } from '../../app/translation';
import { plainDigits } from '../../lib/texts';
import type { FieldSpec } from './spec';

type Reading = Pick<FieldSpec, 'kind' | 'whole' | 'limit' | 'help'>;

/** 1,234,567 and 12,34,567, with or without a fraction. */
const grouped = /^[+-]?\d{1,3}(,\d{2,3})*,\d{3}(\.\d*)?$/;
const numeric = /^[+-]?(\d+\.?\d*|\.\d+)$/;

/** A country's code is written with a plus; before a whole phone number it tells that there is one. */
const marks = /(?<=\d)-(?=\d)|[()]/g;
const marksAndPlus = /^\+|(?<=\d)-(?=\d)|[()]/g;

export const isCounted = ({ kind, help }: Reading): boolean => kind === 'number' || !!help.solid;

export function readTyped(text: string, spec: Reading): string {
  if (!isCounted(spec)) return text;
  const solid = plainDigits(text).replace(/[\s\p{Cf}]/gu, '');
  if (spec.kind !== 'number') return solid;
  const plain = spec.whole ? solid.replace(isPhone(spec) ? marks : marksAndPlus, '') : solid;
  return grouped.test(plain) ? plain.replaceAll(',', '') : plain;
}

const isPhone = ({ help }: Reading): boolean => help.inputmode === 'tel';
const countryCode = /^(\+|00)/;

export function numberFault(text: string, spec: Reading): string | undefined {
  const { whole, limit = Number.POSITIVE_INFINITY } = spec;
  const number = readTyped(text, spec);
  if (!number) return undefined;
  if (isPhone(spec) && countryCode.test(number) && number.length > limit)
    return translateText('Please leave out the country code');
  if ((whole ? /^\d+$/ : numeric).test(number)) return undefined;
  return translateText(whole ? 'Please enter digits only' : 'Please enter a number');
}

/**
 * The limit counts what is read: a browser's own would cut the end off a number that was pasted with blanks in it. Of
 * a phone number too much stands at the beginning.
 */
export function keepToLimit(input: HTMLInputElement, spec: Reading): void {
  const { limit = Number.POSITIVE_INFINITY } = spec;
  const text = readTyped(input.value, spec);
  if (text.length <= limit || (isPhone(spec) && countryCode.test(text))) return;
  const begin = isPhone(spec) && text.startsWith('0') ? 1 : 0;
  input.value = text.slice(begin, begin + limit);
}
