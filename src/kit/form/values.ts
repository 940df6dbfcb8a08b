// How a record's values become answers on the screen, and what the request has in place of no answer.
import { isYes } from '../../lib/flags';
import { sameId } from '../../lib/ids';
import { storedDate } from '../dates';
import { type AnyRecord, type Field, kindOf } from '../field';
import type { Value } from './open-form';

const emptyValues = { choice: '0', tick: false } as Partial<Record<string, Value>>;

export const isMissing = (value: unknown): boolean => value === undefined || value === null || value === '';

/** What the request has if there is no answer. */
export const emptyValueOf = (field: Field): Value => field.emptyValue ?? emptyValues[kindOf(field)] ?? '';

/** A stored value as its control shows it. Some records have -1 for a choice that was never made. */
export function shownValue(field: Field, row: AnyRecord = {}): Value {
  const kind = kindOf(field);
  const value = row[field.read ?? field.send];
  if (kind === 'tick') return isYes(value);
  if (kind === 'date') return storedDate(value);
  const isEmpty = isMissing(value) || sameId(value, emptyValueOf(field)) || (kind === 'choice' && value < 0);
  return isEmpty ? '' : String(value);
}
