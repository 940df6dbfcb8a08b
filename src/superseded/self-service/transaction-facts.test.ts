import { expect, test } from 'vitest';
import { getOnlyDate, getOnlyTime, leaveFacts, outdoorFacts } from './transaction-facts';

test.each([
  ['', '00:00'],
  ['9:05', '09:05'],
  ['25/12/2020 14:05:00', '14:05'],
  ['25/12/2020 2:05:00 PM', '14:05'],
  ['12:30 AM', '00:30'],
  ['later', 'later'],
])('getOnlyTime reads "%s" as %s', (text, time) => {
  expect(getOnlyTime(text)).toBe(time);
});

test.each([
  ['5/3/2021 00:00:00', '05/03/2021'],
  ['soon', ''],
])('getOnlyDate reads "%s" as "%s"', (text, date) => {
  expect(getOnlyDate(text)).toBe(date);
});

const told = (facts: ReturnType<typeof outdoorFacts>) =>
  Object.fromEntries(facts.map(([hook, , value]) => [hook, value]));

test.each([
  ['09:00', '17:30', 8.5],
  ['22:00', '06:00', 8],
  ['09:00', undefined, ''],
])('outdoor duty from %s to %s takes %s hours', (InTime, OutTime, hours) => {
  const facts = outdoorFacts({ FromDate: '04/01/2027', ToDate: '5 Jan, 2027', InTime, OutTime });
  expect(told(facts)).toMatchObject({ working_hours_h: hours, leave_number_days_h: 2 });
});

test('leave details include the reason, and whole or half days', () => {
  const reasons = [
    { ReasonID: 4, ReasonDescription: 'Travel' },
    { ReasonID: 5, ReasonDescription: 'Family' },
  ];
  const facts = leaveFacts(
    { FromDate: '4 Jan', FromDayPart: 'Half Day', ToDate: '5 Jan', ReasonID: '4' },
    reasons,
  );
  expect(told(facts)).toMatchObject({
    tr_reason_h: 'Travel',
    start_date_h: '4 Jan HD',
    end_date_h: '5 Jan FD',
  });
});
