import { beforeEach, expect, test } from 'vitest';
import { beginSession } from '../session/changeover';
import { alertShown, json, startService } from '../wire/fixture';
import { learn } from './record';
import { isOfferAsShown, loadSalary, noteFirstSight } from './shown-offer';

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

function logIn(ApplicantId: string): void {
  beginSession('candidate', { SubscriptionName: 'DEMO', ApplicantId, AuthToken: 'secret-session' });
  learn({ record: { ...record, mServiceJWT: 'bearer' } });
  noteFirstSight();
}

beforeEach(() => {
  record = offer;
  salary = [{ Name: 'Basic', Amount: 900_000 }];
  startService(({ method }) => json(method === 'GET' ? { code: 1, data: record } : { DataList: salary }));
  logIn('1001');
});

test('candidates see what has changed before they accept, also since an earlier login, and only once', async () => {
  await loadSalary({});
  expect(await isOfferAsShown()).toBe(true);
  record = { ...offer, dateOfJoining: '04/26/2027' };
  logIn('1001');
  expect(await isOfferAsShown()).toBe(false);
  expect(alertShown()?.message).toMatch(/changed since you first saw it:\nJoining date: 26 Apr, 2027$/);
  alertShown()?.okay();
  expect(await isOfferAsShown()).toBe(true);

  salary = [{ Name: 'Basic', Amount: 800_000 }];
  logIn('1001');
  expect(await isOfferAsShown()).toBe(false);
  expect(alertShown()?.message).toMatch(/^The salary of your offer has changed/);
  alertShown()?.okay();
  await loadSalary({});
  expect(await isOfferAsShown()).toBe(true);

  // HR has hidden the salary, so the service may refuse to send it.
  record = { ...record, isSalaryBreakupVisible: false };
  salary = [];
  expect(await isOfferAsShown()).toBe(true);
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
  expect(await isOfferAsShown()).toBe(true);
  record = { ...record, location: 'Goa' };
  expect(await isOfferAsShown()).toBe(false);
  expect(alertShown()?.message).toMatch(/:\nPlace of work: Goa$/);
});

test('nothing of one offer is compared with that of the next person, or can be read in the storage', async () => {
  await loadSalary({});
  expect(JSON.stringify(Object.values(localStorage))).not.toMatch(/Purser|900000/);
  record = { ...offer, designation: 'Cook' };
  salary = [{ Name: 'Basic', Amount: 700_000 }];
  logIn('1002');
  expect(await isOfferAsShown()).toBe(true);
});

test('an offer that has expired or been decided elsewhere is not accepted', async () => {
  record = { ...offer, offerStatus: 'Discussed' };
  expect(await isOfferAsShown()).toBe(true);
  record = { ...offer, offerExtensionStatus: 'OfferLetterExpired' };
  expect(await isOfferAsShown()).toBe(false);
  expect(alertShown()?.message).toContain('its deadline has passed');
  record = { ...offer, offerStatus: 'Accepted' };
  logIn('1001');
  learn({ offerStatus: '' });
  expect(await isOfferAsShown()).toBe(false);
});
