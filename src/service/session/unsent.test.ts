import { expect, test } from 'vitest';
import { vent } from '../../app/events';
import { resetSession } from '../../app/person';
import { openSession } from './changeover';
import { unsentStore } from './unsent';

test('unsent work survives an expired session, but not the login of somebody else', () => {
  const logIn = (ApplicantId: string) =>
    openSession('candidate', { SubscriptionName: 'DEMO', ApplicantId, AuthToken: 'token' });
  const expire = () => {
    vent.trigger('session:expired');
    resetSession();
  };
  const store = unsentStore<string>();
  logIn('1001');
  const values = store().set('account', '12345678');
  expire();
  logIn('1001');
  expect([...values.values()]).toEqual(['12345678']);
  expire();
  logIn('1002');
  expect(values.size).toBe(0);
});
