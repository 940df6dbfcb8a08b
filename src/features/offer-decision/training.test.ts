/*
 * Checks what the training form sends, what it tells the candidate afterwards, and which days it
 * accepts. The calls to the service are replaced by fakes, so the tests can read the arguments of
 * the last call or prepare the next reply. The candidate and the clock are shared state: a test
 * that depends on them sets them itself.
 */
import { expect, it, vi } from 'vitest';
import { newUser } from '../../app/user';
import { formatDate } from '../../kit/dates';
import { addDays } from '../../lib/dates';
import { classic } from '../../service/wire/frames';
import { dayFault, today } from './date-field';
import { getTrainingDatesForLocation } from './training-dates';
import { trainingResult } from './training-result';
import { trainingRequest } from './training-save';

// Vitest moves this above the imports, so the modules under test receive the fakes as well. The
// rest of the real module is kept, and by default both calls answer with an empty reply.
vi.mock('../../service/wire/frames', async (load) => ({
  ...(await load<object>()),
  classic: vi.fn(async () => ({})),
  micro: vi.fn(async () => ({ data: {} })),
}));

const batch = {
  TrainingDate: '01 Mar 2027',
  TrainingAddress: 'Kochi',
  TrainingProgrammeName: '',
  CourseID: '3',
  CalendarID: '71',
};
/**
 * Months count from zero, so this is 1 March, the day of the batch above.
 */
const joining = new Date(2027, 2, 1);

// Each row has the variant, the answers, and the expected dates and flags. Dates are sent with the
// month first: 29 January becomes '01/29/2027'. A missing date is sent as an empty text, but a
// missing or empty ID as '0'.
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
  // The answers come last, so they add to the common values. `toMatchObject` ignores further
  // fields of the request.
  const request = trainingRequest({ variant, isUpdate: false, remarks: 'Soon', notice: '', ...answers });
  expect(request).toMatchObject({ ...dates, ...flags, RemarkText: 'Soon' });
});

const saved = { Status: 'UPDATEACCEPT' };
const seat = { RegistrationStatus: 'Confirmed', ProgramName: '<b>Deck</b> & more', StartDate: '01 Mar 2027' };

// The first row of the reply confirms the acceptance, and those after it tell about the booking. A
// second seat row turns the message into one about a waiting list.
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

// With six days, the fifth day from today is refused, and the sixth and seventh are accepted. With
// zero, yesterday is refused. The last number moves the start of the search: joining on 1 March
// with five days of preparation asks for batches from 6 March.
it.each([
  ['before the offer can join in six days, and be trained at once', true, 6, 0],
  ['after the offer can join today, and be trained five days later', false, 0, 5],
])('candidates who submit their documents %s', async (_, isStagingFlag, joinsIn, preparation) => {
  newUser().set({ isTraining: true, isStagingFlag });
  const isRefused = (days: number) =>
    !!dayFault('not_working_tentative_joining_date_h', formatDate(addDays(today(), days)));
  expect([joinsIn - 1, joinsIn, joinsIn + 1].map(isRefused)).toEqual([true, false, false]);
  await getTrainingDatesForLocation(joining, {});
  const FromDate = addDays(joining, preparation).toISOString();
  expect(vi.mocked(classic).mock.lastCall?.[1]).toMatchObject({ FromDate });
});

it('accepts a resignation five months back, even if that month is shorter', () => {
  // The clock stands at 31 July. Five months earlier would be 31 February, so the limit is the
  // last day of that month, the 28th. At the other end, today is accepted and tomorrow is not.
  vi.useFakeTimers({ now: new Date(2026, 6, 31, 12) });
  const faults = ['27/02/2026', '28/02/2026', '31/07/2026', '01/08/2026'].map(
    (day) => !!dayFault('resignation_period_h', day),
  );
  // Comes before the expectation, so that a failure there does not leave the later tests with the
  // fake clock.
  vi.useRealTimers();
  expect(faults).toEqual([true, false, false, true]);
});

// Only the first message means that there are no dates, which gives an empty list. Another message
// gives `undefined`, so callers can tell the two apart.
it.each([
  ['No Record Found', []],
  ['The calendar is not available yet', undefined],
])('the message "%s" in place of the training dates resolves to %j', async (Message, dates) => {
  // Holds for one call only, after which the fake gives its empty reply again.
  vi.mocked(classic).mockResolvedValueOnce({ Message });
  expect(await getTrainingDatesForLocation(joining, {})).toEqual(dates);
});
