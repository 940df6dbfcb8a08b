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

test.each([
  ['the session expires', expire],
  ['the login page is opened', endPreviousSession],
])('if %s, unsent work is kept, but not after the login of somebody else', (_, leave) => {
  startService(() => json({}));
  const logIn = (ApplicantId: string) =>
    openSession('candidate', { SubscriptionName: 'DEMO', ApplicantId, AuthToken: 'token' });
  const store = unsentStore<string>();
  logIn('1001');
  const values = store().set('account', '12345678');
  leave();
  logIn('1001');
  expect([...values.values()]).toEqual(['12345678']);
  leave();
  logIn('1002');
  expect(values.size).toBe(0);
});
