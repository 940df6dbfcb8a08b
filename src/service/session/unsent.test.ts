/*
 * Logs several users in and out on one page and checks whose unsent work each of them finds. The
 * two stores are created once for all tests, so their memory passes from one test to the next,
 * while `beforeEach` clears only localStorage. Fake timers drive both the delay before texts are
 * saved and the age at which they are deleted.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { resetSession } from '../../app/person';
import { settings } from '../../config/settings';
import { sha1Hex } from '../../lib/ciphers';
import { json, startService } from '../wire/fixture';
import { endPreviousSession, openSession } from './changeover';
import { adoptEarlierTexts } from './earlier-texts';
import { ownerKey } from './identity';
import { closeSession } from './logout';
import { readSaved } from './saved-texts';
import { seal } from './storage';
import { logoutWarning, unsentStore } from './unsent';

vi.useFakeTimers();

type Login = Parameters<typeof openSession>;
const candidate = (ApplicantId: string, SubscriptionName = 'DEMO'): Login => [
  'candidate',
  { SubscriptionName, ApplicantId, AuthToken: 'token' },
];
const employee = (employeeCode: string): Login => [
  'employer',
  { companyCode: 'DEMO', employeeCode, AuthToken: 'token' },
];

/**
 * Without `savedAs`, accounts stay in memory only, while letters also go to the device.
 */
const accounts = unsentStore<string>();
const letters = unsentStore<{ text: string }>({ savedAs: 'letters' });
const found = () => [...accounts().values(), ...[...letters().values()].map(({ text }) => text)];

function write(account: string, text: string): void {
  accounts().set('1', account);
  letters().set('1', { text });
}

beforeEach(() => {
  localStorage.clear();
  startService(() => json({}));
});

test.each<[string, Login, () => unknown]>([
  ['another candidate', candidate('1002'), () => closeSession('expired')],
  ['the same number at another company', candidate('1001', 'FIXED'), () => closeSession('expired')],
  ['an employee', employee('1001'), endPreviousSession],
])('%s who logs in finds only their own unsent work, and leaves that of others alone', (_, other, leave) => {
  openSession(...candidate('1001'));
  write('12345678', 'Dear Lee');
  leave();
  openSession(...other);
  // `found()` adds nothing here, so the one empty string is the warning: a logout would delete
  // nothing of this user's.
  expect([...found(), logoutWarning()]).toEqual(['']);
  write('87654321', 'Dear Mia');
  leave();
  openSession(...candidate('1001'));
  expect(found()).toEqual(['12345678', 'Dear Lee']);
  // Unlike `leave`, a logout that the user has asked for deletes the work of 1001. That of the
  // other user must outlast it, which the second login of `other` shows.
  void closeSession('requested');
  openSession(...candidate('1001'));
  expect(found()).toEqual([]);
  leave();
  openSession(...other);
  expect(found()).toEqual(['87654321', 'Dear Mia']);
  // The stores outlive this row, and a later test logs in 1002 again, so this work has to go too.
  void closeSession('requested');
});

test('values are stored in the next pause, until they are sent', () => {
  openSession(...candidate('1001'));
  const letter = { text: 'Dear' };
  const type = (text: string) => {
    letter.text = text;
    // The letter changes in place without a call to `letters()`, so only this event tells the
    // store that somebody is typing.
    dispatchEvent(new Event('input'));
    vi.advanceTimersByTime(300);
  };
  letters().set('Leena', letter);
  // The keys come at 0, 300 and 600 ms. The timer fires at 500 and 800, finds 300 ms left each
  // time, and saves at 1100: nothing is there at 900, the whole text at 1200.
  for (const text of ['Dear L', 'Dear Le', 'Dear Lee']) type(text);
  expect(readSaved('letters')).toBe('');
  vi.advanceTimersByTime(300);
  expect(readSaved('letters')).toContain('Dear Lee');
  letters().delete('Leena');
  vi.advanceTimersByTime(600);
  expect(readSaved('letters')).toBe('');
});

test('texts are deleted a week after the last visit of their owner', () => {
  const visit = (login: Login, days: number) => {
    vi.advanceTimersByTime(days * 24 * 3_600_000);
    openSession(...login);
    const texts = found();
    resetSession();
    return texts;
  };
  openSession(...candidate('1001'));
  letters().set('1', { text: 'Dear Lee' });
  resetSession();
  const names = () => Object.keys(localStorage).filter((key) => key.startsWith('kept/'));
  // The second visit is 12 days after the text was written but only 6 after the first, so a visit
  // starts the week anew.
  for (const days of [6, 6]) expect(visit(candidate('1001'), days)).toEqual(['Dear Lee']);
  visit(candidate('1002'), 6);
  expect(names()).toHaveLength(1);
  // Now 1001 has been away for 6 + 2 = 8 days, and the login of somebody else is enough to delete
  // the text.
  visit(candidate('1002'), 2);
  expect(names()).toEqual([]);
});

test.each([
  ['a phone', false],
  ['a browser', true],
])('on %s, the texts of the last release are still there after an update', (_, webApp) => {
  settings.webApp = webApp;
  // Lower case, although the login says DEMO: the text is sealed with this key, so `ownerKey()`
  // has to give the same.
  const owner = 'demo/1001';
  const storage = webApp ? sessionStorage : localStorage;
  storage.setItem('asideOf', sha1Hex(owner));
  storage.setItem(
    'aside/letters',
    `kept ${seal('{"mapOf":[]}'.replace('[]', '[["1",{"text":"Dear Lee"}]]'), owner)}`,
  );
  adoptEarlierTexts();
  openSession(...candidate('1002'));
  expect(found()).toEqual([]);
  resetSession();
  openSession(...candidate('1001'));
  expect(ownerKey()).toBe(owner);
  expect(found()).toEqual(['Dear Lee']);
  resetSession();
});
