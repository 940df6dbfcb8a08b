/*
 * Tests the parts of HR's login that need no screen: encrypting the password, forgetting it with
 * the session, checking the input and wording a refusal. The clock is fake in all of them, because
 * the encryption depends on the date.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { hrPassword, keepHrPassword } from '../../app/hr-credentials';
import { resetSession } from '../../app/person';
import { decryptRequestText, requestKeyAlphabet } from '../../lib/ciphers';
import { requestIv } from '../../service/wire/envelope';
import { encryptPassword } from '../../service/wire/password';
import { findInputFault, loginFault } from './employer';

// The time stands still, so the `requestIv()` with which a test decrypts is the one that was used
// to encrypt.
beforeEach(() => vi.useFakeTimers({ now: Date.UTC(2026, 0, 31, 12) }));

test('the password is encrypted with a new key each time, which is sent along', () => {
  const [first, second] = [encryptPassword('pass wörd'), encryptPassword('pass wörd')];
  expect(decryptRequestText(first.password, first.syncValue, requestIv())).toBe('pass wörd');
  expect(first.syncValue).not.toBe(second.syncValue);
  expect(first.syncValue).toHaveLength(16);
  // Lists the symbols outside the alphabet instead of testing for true, so a failure shows which
  // ones they are.
  expect([...first.syncValue].filter((symbol) => !requestKeyAlphabet.includes(symbol))).toEqual([]);
});

test('resetting the session deletes the HR password', () => {
  keepHrPassword('demo1234');
  resetSession();
  expect(hrPassword()).toBe('');
});

/**
 * Passes all the checks, so each row below names only the values it changes.
 */
const good = { company: 'DEMO', employee: 'E100', password: 'demo1234' };

// The rows with several empty values fix the order of the checks: company, then employee, then
// password. The long values test both sides of each limit: 30 and 31 characters for password and
// company, 25 and 26 for the employee.
test.each([
  [{}, undefined],
  [{ company: '', employee: '', password: '' }, 'companyCodeBlank'],
  [{ employee: '', password: '' }, 'employeeCodeBlank'],
  [{ password: '   ' }, 'passwordBlank'],
  [{ password: 'x'.repeat(30), company: 'x'.repeat(30), employee: 'x'.repeat(25) }, undefined],
  [{ password: 'x'.repeat(31) }, { text: 'Password should be less then 30 characters.' }],
  [{ company: 'x'.repeat(31) }, { text: 'Company code should be less then 30 characters.' }],
  [{ employee: 'x'.repeat(26) }, { text: 'Employee Code should be less then 25 characters.' }],
])('the input %o gives the alert %o', (input, alert) => {
  expect(findInputFault({ ...good, ...input })).toEqual(alert);
});

// The first reason must contain the advice letter for letter, including the space at its end. The
// second shows the text used when no reason is given.
test.each([
  ['Wrong password, Please Click On Forgot Password If You Have Forgotten Your Password ', 'Wrong password'],
  ['', 'Please check your login details and try again.'],
])('the refusal "%s" is shown as "%s"', (reason, text) => expect(loginFault(reason)).toBe(text));
