// A candidate's first road: log in with a one-time password, see the offer. And every refusal on the way.
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, desk, logInCandidate, phone, serveApplication } from './harness';

let application: Application;
beforeAll(async () => {
  application = await serveApplication();
});
beforeEach(() => application.server('reset'));
afterAll(() => application.close());

test.each([
  ['a phone', phone],
  ['a desk', desk],
])('on %s, 1001 is greeted by name and sees the offer', async (_, size) => {
  const { page, errors } = await application.visit('/', size);
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  expect(new URL(page.url()).hash).toBe('#home');
  expect(await page.locator('#name').innerText()).not.toBe('');
  expect(await page.getByRole('button', { name: 'Accept', exact: true }).isVisible()).toBe(true);
  expect(await page.getByRole('button', { name: 'Reject', exact: true }).isVisible()).toBe(true);
  expect(errors).toEqual([]);
});

test('1004, whose offer was rejected, stays on the login screen', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1004');
  await page.locator('.subject_h').waitFor();
  await page.getByRole('button', { name: 'Okay' }).click();
  expect(await page.getByLabel('Subscription ID').isVisible()).toBe(true);
});

test('a wrong code is refused beside its entry, and a second try works', async () => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  await page.getByLabel('Applicant ID').press('Enter');
  const entry = page.locator('.read_otp_val_h');
  await entry.fill('54321');
  await page.getByRole('button', { name: 'Accept' }).click();
  await page.getByText('Invalid OTP, Please try again!').waitFor();
  expect(await entry.inputValue()).toBe('');
  await entry.fill('12345');
  await entry.press('Enter');
  await page.getByText('Congratulations!').waitFor();
});

test('a code stays good when no other can be sent', async () => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  await page.getByRole('button', { name: 'OTP', exact: true }).click();
  const entry = page.locator('.read_otp_val_h');
  await entry.fill('11111');
  await page.getByRole('button', { name: 'Accept' }).click();
  await application.server('fault', { operation: 'generate_OTP', status: 500 });
  await page.getByRole('button', { name: 'resend OTP' }).click();
  await page.getByRole('button', { name: 'Okay' }).click();
  await entry.fill('12345');
  await page.getByRole('button', { name: 'Accept' }).click();
  await page.getByText('Congratulations!').waitFor();
});

test.each([
  ['', '1001', 'Please enter the credentials completely'],
  ['DEMO', '', 'Please enter the credentials completely'],
  ['DE-MO', '1001', 'Special characters not allowed!'],
  ['DEMO', '99', 'Please check the Applicant ID and make sure that your mobile number is registered'],
  ['NOBODY', '1001', 'Please check the Subscription ID'],
])('"%s" and "%s": %s', async (company, applicant, message) => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill(company);
  await page.getByLabel('Applicant ID').fill(applicant);
  await page.getByRole('button', { name: 'OTP', exact: true }).click();
  await page.locator('.subject_h', { hasText: message }).waitFor();
  await page.getByRole('button', { name: 'Okay' }).click();
  expect(await page.getByLabel('Subscription ID').inputValue()).toBe(company);
  expect(await page.getByLabel('Applicant ID').inputValue()).toBe(applicant);
});

test('a login whose last answer fails goes on with "Yes", and ends with "No"', async () => {
  const { page } = await application.visit();
  await application.server('fault', { operation: 'GetApplicantInfoMser', status: 503, times: 2 });
  await logInCandidate(page, '1001');
  await page.getByText('Your details could not be loaded.').waitFor();
  await page.getByRole('button', { name: 'No', exact: true }).click();
  await page.locator('#popupRegionSecond').waitFor({ state: 'hidden' });
  const calls = await application.server<{ operation: string }[]>('calls');
  expect(calls.at(-1)?.operation).toBe('LogOutFromOnBoarding');

  await logInCandidate(page, '1001');
  await page.getByRole('button', { name: 'Yes', exact: true }).click();
  await page.getByText('Congratulations!').waitFor();
});

test('a server that is down and a device that is offline say so, and what was typed stays', async () => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  const request = () => page.getByRole('button', { name: 'OTP', exact: true }).click();

  await application.server('fault', { operation: 'generate_OTP', status: 503, times: 1 });
  await request();
  await page.getByText('Request failed. Please try again or contact').waitFor();
  await page.getByRole('button', { name: 'Okay' }).click();

  await page.context().setOffline(true);
  await page.getByText('Please check your internet connection!').waitFor();
  await page.context().setOffline(false);
  await page.getByText('Please check your internet connection!').waitFor({ state: 'detached' });

  expect(await page.getByLabel('Applicant ID').inputValue()).toBe('1001');
  await request();
  await page.locator('.read_otp_val_h').waitFor();
});

test('markup in what the service sends is shown as text', async () => {
  const { page } = await application.visit();
  const message = '<img src=x onerror="window.harmed = true">';
  await application.server('fault', {
    operation: 'EmployerLogin',
    reply: { Code: 0, Message: message },
    times: 1,
  });
  await page.getByRole('tab', { name: 'Employer' }).click();
  await page.getByLabel('Company Code').fill('DEMO');
  await page.getByLabel('Employee Code').fill('E100');
  await page.getByLabel('Password', { exact: true }).fill('demo1234');
  await page.getByRole('button', { name: 'Login', exact: true }).click();
  await page.locator('.subject_h', { hasText: message }).waitFor();
  expect(await page.evaluate(() => 'harmed' in window)).toBe(false);
});

test('no token, code or password reaches the analytics or the event log', async () => {
  const { page } = await application.visit();
  await application.server('fault', { operation: 'GetApplicantInfoMser', status: 500, times: 1 });
  await logInCandidate(page, '1001');
  await page.locator('.subject_h').waitFor();
  const token = await page.evaluate(
    () => (window as never as { App: { sessionVars: { AuthToken: string } } }).App.sessionVars.AuthToken,
  );
  const log = JSON.stringify(await application.server('events'));
  expect(log).toContain('GET API FAIL');
  expect(log).not.toContain(token);
  expect(log).not.toContain('12345');
});
