/*
 * Checks three parts of the salary paper: the question HR confirms before a salary is saved, the
 * reading of a yearly total from a list of amounts, and the loading of the offer on file. The
 * first two are table tests on plain values. The last runs loadOffer against a fake service that
 * refuses part of its requests.
 */
import { expect, test } from 'vitest';
import { sessionVars } from '../../app/session';
import { chooseRole } from '../../service/session/identity';
import { alertShown, json, startService } from '../../service/wire/fixture';
import { loadOffer, yearlyTotal } from './offer-on-file';
import { salaryQuestion } from './salary';

const accepted = 'you change the salary that Maya has accepted:';

test.each([
  ['a stage before the offer', { stage: 60 }, 'you save this salary for Maya:', ''],
  ['no known stage', { stage: Number.NaN }, 'you save this salary for Maya:', ''],
  ['a first salary', { stage: 70 }, 'this offer goes to Maya now:', ''],
  [
    'an offer that is out',
    { stage: 100, salary: 800_000 },
    'the offer to Maya will have this salary:',
    '8,00,000',
  ],
  [
    'the accepted salary',
    { stage: 110, answer: 'Accepted', salary: 900_001 },
    'the offer to Maya will have this salary:',
    '',
  ],
  ['another one', { stage: 110, answer: 'Accepted', salary: 90_000 }, accepted, '90,000'],
  [
    'a rejected offer',
    { stage: 109, answer: 'Rejected', salary: 90_000 },
    'Maya has rejected the offer.',
    '90,000',
  ],
])('with %s, HR reads what the salary means', (_, offer, effect, until) => {
  sessionVars.CandidateName = 'Maya';
  // The spread comes last, so a case without an answer keeps the empty one. At 9,00,000, a stored
  // 9,00,001 differs by 1 and leaves the third fact empty, while 90,000 shows up there.
  const { message, facts } = salaryQuestion(900_000, { status: {}, answer: '', ...offer });
  expect(message).toContain(effect);
  expect(facts).toEqual([
    ['Per month', '75,000'],
    ['Per year', '9,00,000'],
    ['Until now, per year', until],
  ]);
});

test.each([
  ['a total', ['3,60,000', '1,80,000', '1,20,000', '0.00', '6,60,000'], 660_000],
  ['subtotals', [100, 50, 150, 30, 20, 200], 200],
  ['components only', ['1000', '500', 250], 1750],
  ['nothing', [], undefined],
])('finds the yearly salary in a list with %s', (_, amounts, total) => {
  // In the first case 3,60,000 + 1,80,000 + 1,20,000 is already the last amount, 6,60,000, so
  // adding up the whole list would double the salary.
  expect(yearlyTotal(amounts.map((Amount) => ({ Name: '', Amount })))).toBe(total);
});

test('a service that does not show HR the offer neither ends the session nor keeps HR from working', async () => {
  const { sent } = startService(({ url }) =>
    json(url.includes('Status') ? { DataList: [{ ApplicationStageID: 70 }] } : { Message: 'Invalid Token' }),
  );
  chooseRole('employer');
  // The stage survives from the one reply that succeeds; the refused ones leave an empty answer
  // and no salary.
  expect(await loadOffer({})).toMatchObject({ stage: 70, answer: '', salary: undefined });
  expect([sent.length, alertShown()]).toEqual([3, undefined]);
});
