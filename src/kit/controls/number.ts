// Numbers are text that is read as one: they keep leading zeros and masks, and no wheel turns them.
import { translateText } from '../../app/translation';
import { plainDigits } from '../../lib/texts';
import type { FieldSpec } from './spec';

/** 1,234,567 and 12,34,567, with or without a fraction. */
const grouped = /^[+-]?\d{1,3}(,\d{2,3})*,\d{3}(\.\d*)?$/;
const numeric = /^[+-]?(\d+\.?\d*|\.\d+)$/;

/** The number behind what people type: with blanks between its digits, commas in an amount, digits of other scripts. */
export function tidyNumber(text: string): string {
  const plain = plainDigits(text).replace(/\s/g, '');
  return grouped.test(plain) ? plain.replaceAll(',', '') : plain;
}

export function numberFault(text: string, { whole }: Pick<FieldSpec, 'whole'>): string | undefined {
  const number = tidyNumber(text);
  if (!number || (whole ? /^\d+$/ : numeric).test(number)) return undefined;
  return translateText(whole ? 'Please enter digits only' : 'Please enter a number');
}

/** The limit counts digits: a browser's own would cut a number that was pasted with blanks in it. */
export function typeNumber(input: HTMLInputElement, limit = Number.POSITIVE_INFINITY): void {
  const number = tidyNumber(input.value);
  if (number.length > limit) input.value = number.slice(0, limit);
}
