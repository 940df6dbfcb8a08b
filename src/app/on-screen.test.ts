/*
 * Checks date, status and day formatting against a three-entry Arabic dictionary, which is put
 * into the session and local storage before each test and removed after it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { dayText, statusText, translateDate } from './on-screen';
import { session } from './session';

beforeEach(() => {
  localStorage.setItem('app-lang', 'arabic');
  session.languageText = { Mar: 'مارس', May: 'مايو', 'Confirm Later': 'تأكيد لاحق' };
});
afterEach(() => {
  delete session.languageText;
  localStorage.clear();
});

// Jun is not in the dictionary, so it stays as written while its comma still goes. The T of a
// timestamp is a single letter, too short to be looked up.
test.each([
  ['5 Mar, 2021', '5 مارس 2021'],
  ['Mar ,2018 - May, 2022', 'مارس 2018 - مايو 2022'],
  ['05/03/2021', '05/03/2021'],
  ['2021-03-05T10:00:00', '2021-03-05T10:00:00'],
  ['5 Jun, 2021', '5 Jun 2021'],
  [undefined, ''],
])('translates the date %s as far as month names are known', (written, shown) => {
  expect(translateDate(written)).toBe(shown);
});

test('splits one-word statuses of the service, in English too', () => {
  expect(statusText('ConfirmLater')).toBe('تأكيد لاحق');
  delete session.languageText;
  localStorage.setItem('app-lang', 'english');
  expect([statusText('ConfirmLater'), dayText('2021-03-05')]).toEqual(['Confirm Later', '5 Mar, 2021']);
});
