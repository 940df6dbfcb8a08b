/*
 * Plays a candidate who logs in, looks at an offer and answers it while HR changes it in between.
 * The fake service answers from two variables, so a test changes the offer by assigning to them.
 * What was shown is remembered as hashes per person, and logging in again adds to them without
 * replacing any. The tests therefore depend on the order of login, `loadSalary()` and answer.
 */
import { beforeEach, expect, expectTypeOf, test } from 'vitest';
import type { Acceptance, OfferDecision, TrainingDecision } from '../../contracts/offer';
import type { Request } from '../../contracts/operations';
import { beginSession } from '../session/changeover';
import { alertShown, json, startService } from '../wire/fixture';
import { learn } from './record';
import { decideAsShown, loadSalary, noteFirstSight } from './shown-offer';

const offer = {
  offerStatus: '',
  designation: 'Purser',
  dateOfJoining: '02/12/2027',
  location: 'Kochi',
  isSalaryBreakupVisible: true,
  isOfferExtensionEnabled: true,
  stageId: 100,
};
let record: Partial<typeof offer> & { offerExtensionStatus?: string };
let salary: { Name: string; Amount: number | string }[];

/**
 * `decideAsShown()` resolves to undefined when it refuses, so true means that the decision has
 * really run.
 */
const isAccepted = async (): Promise<boolean> => !!(await decideAsShown(async () => true));

/**
 * The session comes first, because the hashes are saved under its key, and the record second,
 * because `noteFirstSight()` takes the details from `candidate()`.
 */
function logIn(ApplicantId: string): void {
  beginSession('candidate', { SubscriptionName: 'DEMO', ApplicantId, AuthToken: 'secret-session' });
  learn({ record: { ...record, mServiceJWT: 'bearer' } });
  noteFirstSight();
}

// Logging in notes the details but no salary. Until a test calls `loadSalary()`, there is no
// salary to compare.
beforeEach(() => {
  record = offer;
  salary = [{ Name: 'Basic', Amount: 900_000 }];
  startService(({ method }) => json(method === 'GET' ? { code: 1, data: record } : { DataList: salary }));
  logIn('1001');
});

// These expectations do nothing at run time; they fail in a type check. The `SeenOffer` that
// completes a request is handed out by `decideAsShown()` and `replaceDate()`.
test('the compiler refuses an answer without the comparison', () => {
  expectTypeOf<Acceptance>().not.toExtend<Request<'SaveOfferedDetails'>>();
  expectTypeOf<OfferDecision & { IsReject: 1 }>().not.toExtend<Request<'SaveOfferedDetails'>>();
  expectTypeOf<TrainingDecision>().not.toExtend<Request<'SaveOfferedWithTrainingDetails'>>();
  expectTypeOf<TrainingDecision>().not.toExtend<Request<'SaveOfferedWithTrainingDetailsNew'>>();
});

test('candidates see what has changed before they accept, also since an earlier login, and only once', async () => {
  await loadSalary({});
  expect(await isAccepted()).toBe(true);
  record = { ...offer, dateOfJoining: '04/26/2027' };
  // The second login keeps the hash of 12 February, so 26 April still counts as a change. The
  // alert then notes the new date, and the next attempt passes.
  logIn('1001');
  expect(await isAccepted()).toBe(false);
  expect(alertShown()?.message).toContain('changed since you first saw it:');
  expect(alertShown()?.facts).toEqual([['Joining date', '26 Apr, 2027']]);
  alertShown()?.okay();
  expect(await isAccepted()).toBe(true);

  // Unlike a changed date, a changed salary is not noted by the alert. It counts as seen after
  // `loadSalary()` has fetched it for the page.
  salary = [{ Name: 'Basic', Amount: 800_000 }];
  logIn('1001');
  expect(await isAccepted()).toBe(false);
  expect(alertShown()?.message).toMatch(/^The salary of your offer has changed/);
  alertShown()?.okay();
  await loadSalary({});
  expect(await isAccepted()).toBe(true);

  // HR has hidden the salary, so the service may refuse to send it.
  record = { ...record, isSalaryBreakupVisible: false };
  // An empty list would differ from the noted salary, but a hidden salary is neither requested nor
  // compared.
  salary = [];
  expect(await isAccepted()).toBe(true);
});

test('another format or order is no change, but a value that was missing is', async () => {
  record = { ...offer, dateOfJoining: '12/25/2027', location: '' };
  salary = [
    { Name: 'Basic', Amount: '9,00,000' },
    { Name: 'Travel', Amount: '50,000' },
  ];
  logIn('1003');
  await loadSalary({});
  record = { ...record, dateOfJoining: '25/12/2027' };
  salary = [
    { Name: 'Travel', Amount: '50000.00' },
    { Name: 'Basic', Amount: 900_000 },
  ];
  // Both lists become "Basic,900000" and "Travel,50000" once commas are removed and the rows
  // sorted. The date is compared by its parsed day, not by its text.
  expect(await isAccepted()).toBe(true);
  record = { ...record, location: 'Goa' };
  expect(await isAccepted()).toBe(false);
  expect(alertShown()?.facts).toEqual([['Place of work', 'Goa']]);
});

test('nothing of one offer is compared with that of the next person, or can be read in the storage', async () => {
  await loadSalary({});
  expect(JSON.stringify(Object.values(localStorage))).not.toMatch(/Purser|900000/);
  record = { ...offer, designation: 'Cook' };
  salary = [{ Name: 'Basic', Amount: 700_000 }];
  logIn('1002');
  expect(await isAccepted()).toBe(true);
});

// "Discussed" still counts as undecided, so it can be accepted. A passed deadline stops an
// acceptance but not a rejection.
test('an offer that has expired or been decided elsewhere is not accepted', async () => {
  record = { ...offer, offerStatus: 'Discussed' };
  expect(await isAccepted()).toBe(true);
  record = { ...offer, offerExtensionStatus: 'OfferLetterExpired' };
  expect(await isAccepted()).toBe(false);
  expect(alertShown()?.message).toContain('its deadline has passed');
  expect(await decideAsShown(async () => 'rejected', { isRejection: true })).toBe('rejected');
  // The phone has learned about the answer while the form was open.
  record = { ...offer, offerStatus: 'ConfirmLater' };
  logIn('1001');
  // `status` is what the form began with. Without it, the known "ConfirmLater" would be compared
  // with itself and the rejection would go through.
  expect(await decideAsShown(async () => 'rejected', { isRejection: true, status: '' })).toBeUndefined();
  expect(alertShown()?.message).toBe('This offer has already been accepted.');
});
