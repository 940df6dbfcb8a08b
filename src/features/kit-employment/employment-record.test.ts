/*
 * Tests the rules, the amended update and the card lines of a past employment without opening a
 * form. The rules get updates that are empty except for the fields under test. The clock stands
 * still during each test, so that "today" has a known answer.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PastEmployment, PastEmploymentUpdate } from '../../contracts/kit';
import { cardLines, configuredEmployment, fixedEmployment } from './employment-record';

const update = (change: Partial<PastEmploymentUpdate> = {}) =>
  ({ FromDate: '', ToDate: '', WebLink: '', IsTillDateValue: false, ...change }) as PastEmploymentUpdate;

/**
 * Returns the message of the first broken rule, or undefined if the update passes.
 */
const refusal = ({ checks }: typeof configuredEmployment, change: Partial<PastEmploymentUpdate>) =>
  checks.find(({ broken }) => broken(update(change), []))?.says;

test.each([
  [{ FromDate: '2020-04-10', ToDate: '2020-03-05' }, 'frmToDtValid'],
  [{ FromDate: '2020-03-05', ToDate: '2020-03-05' }, undefined],
  [{ FromDate: '2020-03-05' }, undefined],
  [{ WebLink: '   ' }, undefined],
  [{ WebLink: 'paperboat' }, 'validWebLink'],
  [{ WebLink: 'www.paperboat.example' }, undefined],
])('%o: %s', (change, says) => expect(refusal(configuredEmployment, change)).toBe(says));

// Compared as plain texts, "13/01/2020" comes before "25/12/2019" and would pass. The dates have
// to be turned year first to be refused.
test('fixed forms compare the dates as they are shown', () => {
  expect(refusal(fixedEmployment, { FromDate: '13/01/2020', ToDate: '25/12/2019' })).toBe(
    'ToDateLessThanFromDate',
  );
  expect(refusal(fixedEmployment, { FromDate: '25/12/2019', ToDate: '13/01/2020' })).toBeUndefined();
});

// Half past eleven at night in UTC is already the next day further east, so a date taken from
// local time there would fail the test.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-05T23:30:00Z') });
});
afterEach(() => vi.useRealTimers());

test('who still works there has worked until today', () => {
  const sent = configuredEmployment.amend?.(update({ ToDate: '2019-01-01', IsTillDateValue: true }));
  expect(sent?.ToDate).toBe('2026-03-05');
});

// The service's flag may be a text, a number or a boolean. An empty one gives no answer rather
// than "No".
test.each([
  ['1', 'Yes'],
  [true, 'Yes'],
  [0, 'No'],
  ['', undefined],
])('a row that says %s is the current company: %s', (IsTilldateCHecked, text) => {
  const lines = Object.fromEntries(cardLines({ IsTilldateCHecked } as PastEmployment));
  expect(lines['Current Company:']).toBe(text);
  expect(lines['Date:']).toBe('na - ');
});
