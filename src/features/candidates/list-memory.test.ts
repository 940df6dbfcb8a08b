/*
 * Checks filterEntries against a small list that entriesOf has prepared. Each case gives a search
 * text, an optional requisition id and the number of rows that must remain, so a change to how
 * names, numbers or addresses are normalised shows up as a different count.
 */
import { expect, test } from 'vitest';
import type { CandidateListRow } from '../../contracts/candidates';
import { entriesOf, filterEntries } from './list-memory';

const candidate = (CandidateName: string, RequisitionID: string | number, more = {}) =>
  ({
    CandidateName,
    RequisitionID,
    ApplicantID: '',
    EmailID: '',
    Mobile: '',
    RequisitionTitle: '',
    ...more,
  }) as CandidateListRow;

/**
 * The last row has only an ApplicantID: entriesOf must cope with missing fields, and turns the
 * missing name into "-".
 */
const entries = await entriesOf([
  candidate('Zoë Nair', 7, { Mobile: '9000010010' }),
  candidate('आरव शर्मा', '8', { EmailID: 'aarav@mail.example' }),
  candidate('Maya Nair', '8', { RequisitionTitle: 'Baker' }),
  candidate('K. R. Narayanan', '9'),
  candidate('Uma Yadav', '9', { EmailID: 'Uma.Yadav@mail.example' }),
  { ApplicantID: 'A77' } as CandidateListRow,
]);

test.each([
  ['', undefined, 6],
  ['  ', undefined, 6],
  ['a77', undefined, 1],
  ['NAIR', undefined, 2],
  ['nair zoe', undefined, 1],
  ['٩٠٠٠٠١', undefined, 1],
  ['+ 91 9000010010', undefined, 1],
  ['+919000010010', undefined, 1],
  ['090000 10010', undefined, 1],
  ['Nair, Zoë', undefined, 1],
  ['शर्मा', undefined, 1],
  ['baker maya', undefined, 1],
  ['nair', '7', 1],
  ['', '8', 2],
  ['KR Narayanan', undefined, 1],
  ['K. R. Narayanan', undefined, 1],
  ['maya', undefined, 1],
  ['uma.yadav@mail', undefined, 1],
  ['nobody', undefined, 0],
])('"%s" in requisition %s finds %i', (text, id, count) => {
  // filterEntries compares only the id, so the title can stay empty. The first row's id is the
  // number 7 and the case gives "7", which must still match.
  const requisition = id ? { RequisitionID: id, RequisitionTitle: '' } : undefined;
  expect(filterEntries(entries, { text, requisition })).toHaveLength(count);
});
