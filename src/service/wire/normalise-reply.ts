// Normalises the replies of the service's servers. Some return null or an empty text for missing values, flags and
// numbers as text, digits as numbers, or fields under other names. Callers need not know.
import type { ReplyFormat } from '../../contracts/operation';
import { fieldKind } from '../../contracts/reply-fields';
import { isNo, isYes } from '../../lib/flags';

export function normaliseReply<Reply>(
  reply: Reply,
  { aliases = {}, hasOwnColumns }: ReplyFormat = {},
): Reply {
  const names = Object.entries(aliases);
  const read = (value: unknown, field: string, isOwn?: boolean): unknown => {
    if (value === null) return undefined;
    if (typeof value !== 'object') return isOwn ? value : readers[fieldKind(field)](value);
    if (Array.isArray(value))
      return value.filter((row) => row !== null).map((row) => read(row, field, hasOwnColumns));
    const row = value as Record<string, unknown>;
    for (const name of Object.keys(row)) row[name] = read(row[name], name, isOwn);
    for (const [alias, name] of names) if (alias in row) row[name] ||= row[alias];
    return row;
  };
  return read(reply, '') as Reply;
}

/** Some services send the first day of their calendar for a missing date. */
const noDate = /^(0?1\/0?1\/0001|0001-01-01)/;

const readers = {
  /** What a company shows or demands: only if the value says so. */
  setting: (value: unknown) => (value === '' ? undefined : isYes(value)),
  /** Other values are kept: some replies use the same field name for a text. */
  flag: (value: unknown) => isYes(value) || (isNo(value) ? false : value || undefined),
  number(value: unknown) {
    if (value === '') return undefined;
    // A code.
    if (/^0\d/.test(String(value))) return value;
    const number = Number(isYes(value) || (!isNo(value) && value));
    return Number.isNaN(number) ? value : number;
  },
  asSent: (value: unknown) => value,
  text(value: unknown) {
    if (value === '' || noDate.test(String(value))) return undefined;
    return typeof value === 'number' ? String(value) : value;
  },
  /** A text in place of a record is a message that there is no data. */
  record: () => undefined,
  rows: (value: unknown) => (value === '' ? [] : undefined),
};
