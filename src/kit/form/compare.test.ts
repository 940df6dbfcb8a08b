/*
 * Runs a table of situations through `compare` and checks what the next save would do. Each case
 * gives what the user saw, typed and sent, and the rows on file now; `outcome` builds a draft from
 * these and reduces the comparison to a small value that can be matched. The last test calls
 * `settle` directly, because it is about which object comes back.
 */
import { expect, test } from 'vitest';
import type { AnyRecord } from '../field';
import type { KindInMode } from '../kind';
import { compare, settle } from './compare';
import type { Answers } from './open-form';

/**
 * `HasPhone` is `formOnly`, so it is never compared with a row, yet a deleted record still brings
 * it back among the answers.
 */
const people = {
  id: { send: 'ID' },
  fields: [
    { send: 'Name' },
    { send: 'Phone' },
    { send: 'Salary', kind: 'amount' },
    { send: 'Pan', locked: 'ifConfigured' },
    { send: 'HasPhone', kind: 'tick', formOnly: true },
  ],
  list: {},
  hooks: { add: 'add_h' },
} as AnyRecord as KindInMode;

const maya = { ID: 7, Name: 'Maya', Phone: '111', HasPhone: true };
/**
 * Values become strings without a `text`, so an answer can match a row only by its value.
 */
const answers = (row: AnyRecord = {}): Answers =>
  new Map(Object.entries(row).map(([name, value]) => [name, { value: String(value) }]));

interface Case {
  /** Left out for a new record. */
  seen?: AnyRecord;
  typed?: AnyRecord;
  /**
   * If left out, it stays undefined rather than an empty map, and `settle` returns the draft
   * untouched.
   */
  sent?: AnyRecord;
  now: AnyRecord[];
}

/** What the next save does: "saved" if there is nothing left to send. */
function outcome({ seen, typed, sent, now }: Case): unknown {
  // Only 7 is known, so a row with ID 8 counts as added since the form was opened and may be the
  // user's own save, while Maya's row never is.
  const draft = { seen: seen ?? {}, known: ['7'], typed: answers(typed), sent: sent && answers(sent) };
  const { draft: next, isSaved, isDeleted, isNewer, conflicts } = compare(people, draft, now);
  // Comes first because a saved draft can still hold typed answers, as when a new record has
  // arrived reworded.
  if (isSaved) return 'saved';
  // Read from the returned draft, not from the input: with "Mia" sent and nothing typed, `settle`
  // puts back "Maya" from the record seen.
  const sends = Object.fromEntries([...next.typed].map(([name, { value }]) => [name, value]));
  if (isDeleted) return { deleted: sends };
  return conflicts?.length ? { asks: conflicts } : { to: next.seen?.ID ?? 'new', sends, isNewer: !!isNewer };
}

// biome-ignore format: a table
test.each<[string, Case, unknown]>([
  ['nobody else', { seen: maya, typed: { Name: 'Mia' }, now: [maya] }, { to: 7, sends: { Name: 'Mia' }, isNewer: false }],
  ['another field was changed', { seen: maya, typed: { Name: 'Mia' }, now: [{ ...maya, Phone: '222' }] }, { to: 7, sends: { Name: 'Mia' }, isNewer: true }],
  ['the same field was changed', { seen: maya, typed: { Phone: '333' }, now: [{ ...maya, Phone: '222' }] }, { asks: ['Phone'] }],
  ['it was changed in the same way', { seen: maya, typed: { Phone: '222' }, now: [{ ...maya, Phone: '222' }] }, { to: 7, sends: { Phone: '222' }, isNewer: true }],
  ['the record was deleted', { seen: maya, typed: { Name: 'Mia' }, now: [] }, { deleted: { Name: 'Mia', Phone: '111', Salary: '', Pan: '', HasPhone: true } }],
  ['the record with a masked number was deleted', { seen: { ...maya, Pan: 'XXXX34' }, typed: { Name: 'Mia' }, now: [] }, { deleted: { Name: 'Mia', Phone: '111', Salary: '', HasPhone: true } }],
  ['the same number was entered elsewhere, and is masked now', { seen: maya, typed: { Pan: 'ab 1234' }, now: [{ ...maya, Pan: 'XXXX34' }] }, { to: 7, sends: { Pan: 'ab 1234' }, isNewer: true }],
  ['somebody else was added', { typed: { Name: 'Tara' }, now: [maya, { ID: 8, Name: 'Ravi' }] }, { to: 'new', sends: { Name: 'Tara' }, isNewer: false }],
  ['a name was added that differs in its vowels', { typed: { Name: 'कमल' }, now: [maya, { ID: 8, Name: 'कमला' }] }, { to: 'new', sends: { Name: 'कमल' }, isNewer: false }],
  ['an older record is the same', { typed: { Name: 'Maya' }, now: [maya] }, { to: 'new', sends: { Name: 'Maya' }, isNewer: false }],
  ['the new record has arrived, reworded and masked', { typed: { Name: 'Tara Rao', Phone: '98450 12121', Salary: '10.50' }, now: [maya, { ID: 8, Name: 'TARA RAO.', Phone: 'xxxxxx2121', Salary: '10.5' }] }, 'saved'],
  ['an earlier save has arrived', { seen: maya, typed: { Name: 'Mia' }, sent: { Name: 'Mia' }, now: [{ ...maya, Name: 'Mia', Phone: '222' }] }, 'saved'],
  ['it has not arrived', { seen: maya, typed: { Name: 'MAYA' }, sent: { Name: 'MAYA' }, now: [maya] }, { to: 7, sends: { Name: 'MAYA' }, isNewer: false }],
  ['it has arrived, and the user has typed on', { typed: { Name: 'Tara', Phone: '5' }, sent: { Name: 'Tara' }, now: [maya, { ID: 8, Name: 'Tara' }] }, { to: 8, sends: { Phone: '5' }, isNewer: true }],
  ['it has arrived, and the user has changed it back', { seen: maya, typed: {}, sent: { Name: 'Mia' }, now: [{ ...maya, Name: 'Mia' }] }, { to: 7, sends: { Name: 'Maya' }, isNewer: true }],
])('a save when %s', (_, state, expected) => expect(outcome(state)).toEqual(expected));

test('a save that may still arrive stays in the draft', () => {
  const draft = { seen: maya, known: ['7'], typed: answers({ Name: 'Mia' }), sent: answers({ Name: 'Mia' }) };
  // Identity matters: `compare` takes any other object as a sign that the save has arrived, so an
  // equal copy would make the record look newer.
  expect(settle(people, draft, [maya])).toBe(draft);
});
