import { expect, it, vi } from 'vitest';
import { dayFault } from './date-field';
import { trainingResult } from './training-result';
import { trainingRequest } from './training-save';

const batch = {
  TrainingDate: '01 Mar 2027',
  TrainingAddress: 'Kochi',
  TrainingProgrammeName: '',
  CourseID: '3',
  CalendarID: '71',
};
const joining = new Date(2027, 2, 1);

it.each([
  [
    'resigned',
    { resignation: new Date(2027, 0, 29), joining, batch },
    { ResignationDate: '01/29/2027', JoiningDate: '03/01/2027', TrainingCalendarID: '71', CourseID: '3' },
    { IsWorking: true, IsResigned: true, IsConfirmLater: 0 },
  ],
  [
    'later',
    {},
    { ResignationDate: '', JoiningDate: '', TrainingCalendarID: '0', CourseID: '0' },
    { IsWorking: true, IsResigned: false, IsConfirmLater: 1 },
  ],
  [
    'not working',
    { joining, batch: { ...batch, CourseID: '', CalendarID: '' } },
    { ResignationDate: '', JoiningDate: '03/01/2027', TrainingCalendarID: '0', CourseID: '0' },
    { IsWorking: false, IsResigned: false, IsConfirmLater: 0 },
  ],
] as const)('%s: the request contains the chosen values', (variant, answers, dates, flags) => {
  const request = trainingRequest({ variant, isUpdate: false, remarks: '', notice: '', ...answers });
  expect(request).toMatchObject({ ...dates, ...flags });
});

const saved = { Status: 'UPDATEACCEPT' };
const seat = { RegistrationStatus: 'Confirmed', ProgramName: '<b>Deck</b> & more', StartDate: '01 Mar 2027' };

it.each([
  ['no batch yet', [saved], 'Joining Details', 'Please update tentative joining date to proceed.'],
  [
    'a new joining date without a batch',
    [saved, { TrainingStatus: 'INSERTEDNONRBB' }],
    'Offer Updation',
    'successfully updated',
  ],
  ['a seat', [saved, seat], 'Joining Details', '<strong>&#60;b&#62;Deck&#60;/b&#62; &#38; more</strong>'],
  ['a seat and a place on a waiting list', [saved, seat, seat], 'Joining Details', 'the waitlisted booking'],
])('%s: builds the message and escapes the values from the service', (_, rows, title, part) => {
  const result = trainingResult(rows, 'resigned');
  expect(result.title).toBe(title);
  expect(result.markup).toContain(part);
});

it('accepts a resignation five months back, even if that month is shorter', () => {
  vi.useFakeTimers({ now: new Date(2026, 6, 31, 12) });
  const faults = ['27/02/2026', '28/02/2026', '31/07/2026', '01/08/2026'].map(
    (day) => !!dayFault('resignation_period_h', day),
  );
  vi.useRealTimers();
  expect(faults).toEqual([true, false, false, true]);
});
