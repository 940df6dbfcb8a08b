import { expect, test, vi } from 'vitest';
import { vent } from '../../app/events';
import { resetSession } from '../../app/person';
import { settings } from '../../config/settings';
import { sha1Hex } from '../../lib/ciphers';
import { json, startService } from '../wire/fixture';
import { endPreviousSession, openSession } from './changeover';
import { ownerKey } from './identity';
import { readSaved } from './saved-texts';
import { storeNow } from './store-in-pause';
import { unsentStore } from './unsent';

vi.useFakeTimers();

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

test('values are stored in the next pause, until they are sent', () => {
  openSession(...candidate('1001'));
  const store = unsentStore<{ text: string }>({ reloadKey: 'letters' });
  const letter = { text: 'Dear' };
  const type = (text: string) => {
    letter.text = text;
    dispatchEvent(new Event('input'));
    vi.advanceTimersByTime(300);
  };
  store().set('Leena', letter);
  for (const text of ['Dear L', 'Dear Le', 'Dear Lee']) type(text);
  expect(readSaved('letters')).toBe('');
  vi.advanceTimersByTime(300);
  expect(readSaved('letters')).toContain('Dear Lee');
  store().delete('Leena');
  vi.advanceTimersByTime(600);
  expect(readSaved('letters')).toBe('');
});

test("a login deletes the last user's texts from this tab, even if it is not the first one in this browser", () => {
  settings.webApp = true;
  openSession(...candidate('1001'));
  unsentStore<string>({ reloadKey: 'remarks' })().set('1', 'Photographed again');
  storeNow();
  const owner = ownerKey();
  expect(readSaved('remarks', owner)).toContain('Photographed again');
  localStorage.setItem('asideOf', sha1Hex('demo/1002'));
  openSession(...candidate('1002'));
  expect(readSaved('remarks', owner)).toBe('');
});
