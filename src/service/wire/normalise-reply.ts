// Puts in order what the service's servers answer, as it comes in. Some write null or an empty text for nothing, flags
// and numbers as texts, texts of digits as numbers, or a field under another name: past this nobody has to know.
import { fieldKind } from '../../contracts/reply-fields';
import { isNo, isYes } from '../../lib/flags';

export function normaliseReply<Reply>(reply: Reply, aliases: Readonly<Record<string, string>> = {}): Reply {
  const names = Object.entries(aliases);
  const read = (value: unknown, field: string): unknown => {
    if (value === null) return undefined;
    if (typeof value !== 'object') return readers[fieldKind(field)](value);
    if (Array.isArray(value)) return value.filter((row) => row !== null).map((row) => read(row, field));
    const row = value as Record<string, unknown>;
    for (const name of Object.keys(row)) row[name] = read(row[name], name);
    for (const [other, own] of names) if (other in row) row[own] ||= row[other];
    return row;
  };
  return read(reply, '') as Reply;
}

const readers = {
  /** What is neither yes nor no is a word, and the field no flag in this reply. */
  flag: (value: unknown) => isYes(value) || (isNo(value) ? false : value || undefined),
  number(value: unknown) {
    if (value === '') return undefined;
    const number = Number(isYes(value) || (!isNo(value) && value));
    return Number.isNaN(number) ? value : number;
  },
  id: (value: unknown) => value,
  text(value: unknown) {
    if (value === '') return undefined;
    return typeof value === 'number' ? String(value) : value;
  },
  /** A message in place of the data says that there is none. */
  record: () => undefined,
  rows: (value: unknown) => (value === '' ? [] : undefined),
};
