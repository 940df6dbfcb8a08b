import { expect, test } from 'vitest';
import { vent } from '../../app/events';
import { resetSession } from '../../app/person';
import { json, startService } from '../wire/fixture';
import { endPreviousSession, openSession } from './changeover';
import { unsentStore } from './unsent';

function expire(): void {
  vent.trigger('session:expired');
  resetSession();
}

type Login = Parameters<typeof openSession>;
const candidate = (ApplicantId: string, SubscriptionName = 'DEMO'): Login => [
  'candidate',
  { SubscriptionName, ApplicantId, AuthToken: 'token' },
];
const employee = (employeeCode: string): Login => [
  'employer',
  { companyCode: 'DEMO', employeeCode, AuthToken: 'token' },
];

test.each<[string, string, () => void, Login]>([
  ['the session expires', 'another candidate', expire, candidate('1002')],
  ['the session expires', 'the same number at another company', expire, candidate('1001', 'FIXED')],
  ['the login page is opened', 'an employee', endPreviousSession, employee('1001')],
])('if %s, unsent work is kept, but not after the login of %s', (_when, _who, leave, somebodyElse) => {
  startService(() => json({}));
  const store = unsentStore<string>();
  openSession(...candidate('1001'));
  const values = store().set('account', '12345678');
  leave();
  openSession(...candidate('1001'));
  expect([...values.values()]).toEqual(['12345678']);
  leave();
  openSession(...somebodyElse);
  expect(values.size).toBe(0);
});
