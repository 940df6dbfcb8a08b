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
const candidate = (ApplicantId: string): Login => [
  'candidate',
  { SubscriptionName: 'DEMO', ApplicantId, AuthToken: 'token' },
];
const employee = (employeeCode: string): Login => [
  'employer',
  { companyCode: 'DEMO', employeeCode, AuthToken: 'token' },
];

test.each<[string, () => void, Login]>([
  ['the session expires', expire, candidate('1002')],
  ['the login page is opened', endPreviousSession, employee('1001')],
])('if %s, unsent work is kept, but not after the login of somebody else', (_, leave, somebodyElse) => {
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
