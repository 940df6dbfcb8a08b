// The login by one-time password, and its errors.
import { expect, test } from 'vitest';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { loseReplies } from './network';
import { startApplication } from './start-application';
import { button, expectAlert, hash, untilRead } from './steps';

/**
 * The server is shared by the tests below, but each of them opens its own page and sets up the
 * faults it needs.
 */
const application = await startApplication();

// The first entry of each row only completes the title, so the test ignores it and uses the size.
test.each([
  ['a phone', phone],
  ['a desk', desk],
])('on %s, 1001 logs in and sees the offer', async (_, size) => {
  const { page, errors } = await application.visit('/', size);
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  expect(hash(page)).toBe('#home');
  expect(await page.locator('#name').innerText()).not.toBe('');
  expect(await button(page, 'Accept').isVisible()).toBe(true);
  expect(await button(page, 'Reject').isVisible()).toBe(true);
  expect(errors).toEqual([]);
});

test('1004 cannot log in after rejecting the offer', async () => {
  const { page } = await application.visit();
  // The login ends in a message instead of the offer, and closing it must leave the candidate at
  // the login form.
  await logInCandidate(page, '1004');
  await page.locator('.subject_h').waitFor();
  await button(page, 'Okay').click();
  expect(await page.getByLabel('Subscription ID').isVisible()).toBe(true);
});

test('a wrong code shows an error, and the next attempt works', async () => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  await page.getByLabel('Applicant ID').press('Enter');
  const entry = page.locator('.read_otp_val_h');
  await entry.fill('54321');
  await button(page, 'Accept').click();
  await page.getByText('Invalid OTP, Please try again!').waitFor();
  // The wrong code is cleared away, so that the next one can be typed without deleting anything.
  expect(await entry.inputValue()).toBe('');
  await entry.fill('12345');
  // This check does not wait, so the error has to be gone as soon as something new has been
  // entered, before it is sent.
  expect(await page.getByText('Invalid OTP').isVisible()).toBe(false);
  await entry.press('Enter');
  await page.getByText('Congratulations!').waitFor();
});

test('pasted spaces and whole messages are accepted, and a lost reply can be followed by a new code', async () => {
  const { page } = await application.visit();
  // The trailing spaces come from copying. They have to be removed before the check for special
  // characters and the search for the applicant.
  await page.getByLabel('Subscription ID').fill('DEMO ');
  await page.getByLabel('Applicant ID').fill('1001 ');
  await application.server('fault', { operation: 'generate_OTP', status: 500 });
  await page.getByLabel('Applicant ID').press('Enter');
  // The alert contains a link to the support.
  await page.getByRole('alertdialog').getByRole('link').waitFor();
  // A popup ignores keys in the moment in which it appears, so Enter may only be pressed after
  // that.
  await untilRead(page);
  await page.keyboard.press('Enter');
  // A failure of the server is not a mistake in the input, so no field may be marked as wrong.
  expect(await page.locator('.login [aria-invalid=true]').count()).toBe(0);
  await button(page, 'OTP').click();

  const entry = page.locator('.read_otp_val_h');
  // The server receives the code but the page never hears the result. The code may have been used
  // up by then, which is why the hint advises requesting a new one.
  await loseReplies(page, 'VerifyOTP', 1);
  await entry.fill('Your VelkHR code is 12345');
  await button(page, 'Accept').click();
  const hint = page.getByText('your code may no longer be valid. Please request a new one.');
  await hint.waitFor();
  // Trying the same code again must leave the hint in place. It only goes away once a new code has
  // been requested.
  await entry.fill('12345');
  await button(page, 'Accept').click();
  await hint.waitFor();
  await button(page, 'resend OTP').click();
  await hint.waitFor({ state: 'detached' });
  // Like the whole message above, this has more in it than the code, and only the digits 12345 may
  // be sent.
  await entry.fill('G-12345');
  await button(page, 'Accept').click();
  await page.getByText('Congratulations!').waitFor();
});

test('a code remains valid if no new one can be sent', async () => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  await button(page, 'OTP').click();
  const entry = page.locator('.read_otp_val_h');
  // A wrong attempt comes first, so that the candidate has a reason to ask for another code. As
  // that request fails, the code already sent must go on working.
  await entry.fill('11111');
  await button(page, 'Accept').click();
  await application.server('fault', { operation: 'generate_OTP', status: 500 });
  await button(page, 'resend OTP').click();
  await button(page, 'Okay').click();
  await entry.fill('12345');
  await button(page, 'Accept').click();
  await page.getByText('Congratulations!').waitFor();
});

// The rows hold the company, the applicant and the expected message: two with a field left empty,
// one with a forbidden hyphen, one unknown applicant and one unknown company.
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
  await button(page, 'OTP').click();
  await expectAlert(page, message);
  // Both fields must hold exactly what was typed, so that the user corrects one of them and need
  // not start over.
  expect(await page.getByLabel('Subscription ID').inputValue()).toBe(company);
  expect(await page.getByLabel('Applicant ID').inputValue()).toBe(applicant);
});

test('if the details fail to load, the login can be continued or cancelled', async () => {
  const { page } = await application.visit();
  // Each of the two logins below uses up one of the failures. The first is answered with No, and
  // after the second Yes loads the details a third time, now with success.
  await application.server('fault', { operation: 'GetApplicantInfoMser', status: 503, times: 2 });
  await logInCandidate(page, '1001');
  await page.getByText('Your details could not be loaded.').waitFor();
  await button(page, 'No').click();
  await page.locator('#popupRegionSecond').waitFor({ state: 'hidden' });
  // Declining has to end the login on the server too, not just close the question. Waiting for the
  // popup to go first gives that request time to be made.
  expect((await application.calls()).at(-1)?.operation).toBe('LogOutFromOnBoarding');

  await logInCandidate(page, '1001');
  await button(page, 'Yes').click();
  await page.getByText('Congratulations!').waitFor();
});

test('server and connection errors are shown, and the input is kept', async () => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  const request = () => button(page, 'OTP').click();

  await application.server('fault', { operation: 'generate_OTP', status: 503, times: 1 });
  await request();
  await expectAlert(page, 'Request failed. Please try again or contact');

  // Going offline shows the message without any request, and it has to vanish by itself once the
  // connection is back.
  await page.context().setOffline(true);
  await page.getByText('Please check your internet connection!').waitFor();
  await page.context().setOffline(false);
  await page.getByText('Please check your internet connection!').waitFor({ state: 'detached' });

  expect(await page.getByLabel('Applicant ID').inputValue()).toBe('1001');
  await request();
  await page.locator('.read_otp_val_h').waitFor();
});

test('HTML in error messages of the service is shown as text', async () => {
  const { page } = await application.visit();
  // Inserted as HTML, the image would fail to load and run its handler. The full tag can only be
  // found as text if it was not interpreted.
  const message = '<img src=x onerror="window.harmed = true">';
  await application.server('fault', {
    operation: 'EmployerLogin',
    reply: { Code: 0, Message: message },
    times: 1,
  });
  await logInEmployer(page);
  await page.locator('.subject_h', { hasText: message }).waitFor();
  expect(await page.evaluate(() => 'harmed' in window)).toBe(false);
});

test('no token, code or password reaches the analytics or the event log', async () => {
  const { page } = await application.visit();
  // The failed request makes sure that there is something to log, at the point where the page
  // already has a token.
  await application.server('fault', { operation: 'GetApplicantInfoMser', status: 500, times: 1 });
  await logInCandidate(page, '1001');
  await page.locator('.subject_h').waitFor();
  const token = await page.evaluate(() => window.App.sessionVars.AuthToken);
  const log = JSON.stringify(await application.server('events'));
  // This guards the two checks after it, which would also pass with an empty log.
  expect(log).toContain('GET API FAIL');
  expect(log).not.toContain(token);
  // 12345 is the one-time password with which these tests log in.
  expect(log).not.toContain('12345');
});
