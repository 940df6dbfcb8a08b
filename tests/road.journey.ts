// A candidate's first road: log in with a one-time password, see the offer. And every refusal on the way.
import { expect, test } from 'vitest';
import { serveAfresh } from './afresh';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { loseAnswers } from './network';
import { button, hash, told } from './steps';

/**
 * The tests below share this instance. Besides opening pages, it can make an operation fail on
 * request, list the calls that were received and return the logged events.
 */
const application = await serveAfresh();

test.each([
  ['a phone', phone],
  ['a desk', desk],
])('on %s, 1001 is greeted by name and sees the offer', async (_, size) => {
  const { page, errors } = await application.visit('/', size);
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  expect(hash(page)).toBe('#home');
  expect(await page.locator('#name').innerText()).not.toBe('');
  expect(await button(page, 'Accept').isVisible()).toBe(true);
  expect(await button(page, 'Reject').isVisible()).toBe(true);
  expect(errors).toEqual([]);
});

test('1004, whose offer was rejected, stays on the login screen', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1004');
  await page.locator('.subject_h').waitFor();
  // The message has to be closed first. Behind it the login form must still be there, so that
  // another applicant can log in.
  await button(page, 'Okay').click();
  expect(await page.getByLabel('Subscription ID').isVisible()).toBe(true);
});

test('a wrong code is refused beside its entry, and a second try works', async () => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  // "Enter" in the last field asks for the code, just as the "OTP" button does in other tests.
  await page.getByLabel('Applicant ID').press('Enter');
  const entry = page.locator('.read_otp_val_h');
  await entry.fill('54321');
  await button(page, 'Accept').click();
  await page.getByText('Invalid OTP, Please try again!').waitFor();
  expect(await entry.inputValue()).toBe('');
  // Typing alone must remove the message, before anything is sent. isVisible() does not wait, so
  // the message has to be gone as soon as fill() returns.
  await entry.fill('12345');
  expect(await page.getByText('Invalid OTP').isVisible()).toBe(false);
  await entry.press('Enter');
  await page.getByText('Congratulations!').waitFor();
});

test('whoever copies blanks and a whole message gets in, also after an answer was lost', async () => {
  const { page } = await application.visit();
  // The blanks at the end must not count as special characters, unlike the hyphen in "DE-MO"
  // below.
  await page.getByLabel('Subscription ID').fill('DEMO ');
  await page.getByLabel('Applicant ID').fill('1001 ');
  await application.server('fault', { operation: 'generate_OTP', status: 500 });
  await page.getByLabel('Applicant ID').press('Enter');
  // The alert links to the support's address as well.
  await page.getByRole('alertdialog').getByRole('link').waitFor();
  // "Enter" has to close the alert although there is a link in it. The check after it makes sure
  // that a failure of the server is not blamed on what was typed.
  await page.keyboard.press('Enter');
  expect(await page.locator('.login [aria-invalid=true]').count()).toBe(0);
  await button(page, 'OTP').click();

  const entry = page.locator('.read_otp_val_h');
  // The reply to the verification gets lost, so the page cannot know whether the code has been
  // used up. It therefore asks for a new one instead of calling the code wrong.
  await loseAnswers(page, 'VerifyOTP', 1);
  // The code is picked out of the pasted message. "G-12345" further down must also come out as
  // 12345.
  await entry.fill('Your VelkHR code is 12345');
  await button(page, 'Accept').click();
  await page.getByText('There was no reply, and your code may no longer be valid.').waitFor();
  await button(page, 'resend OTP').click();
  // The old message has to disappear before the next entry, otherwise the test could go on before
  // the new code was requested.
  await page.getByText('There was no reply').waitFor({ state: 'detached' });
  await entry.fill('G-12345');
  await button(page, 'Accept').click();
  await page.getByText('Congratulations!').waitFor();
});

test('a code stays good when no other can be sent', async () => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  await button(page, 'OTP').click();
  const entry = page.locator('.read_otp_val_h');
  // One wrong attempt comes first, then the request for another code fails. The first code, 12345,
  // must survive both.
  await entry.fill('11111');
  await button(page, 'Accept').click();
  await application.server('fault', { operation: 'generate_OTP', status: 500 });
  await button(page, 'resend OTP').click();
  await button(page, 'Okay').click();
  await entry.fill('12345');
  await button(page, 'Accept').click();
  await page.getByText('Congratulations!').waitFor();
});

// The values fill the title and the two fields, and the third is the message that must appear.
// "DE-MO" is refused for its hyphen, while "NOBODY" is well-formed and gets the advice to check
// the ID. Whatever the reason, both entries must stay as they were typed.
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
  await told(page, message);
  expect(await page.getByLabel('Subscription ID').inputValue()).toBe(company);
  expect(await page.getByLabel('Applicant ID').inputValue()).toBe(applicant);
});

test('a login whose last answer fails goes on with "Yes", and ends with "No"', async () => {
  const { page } = await application.visit();
  // Two failures, one for each login below. The first is answered with "No". The second uses up
  // the last failure, so the details can be loaded when "Yes" tries again.
  await application.server('fault', { operation: 'GetApplicantInfoMser', status: 503, times: 2 });
  await logInCandidate(page, '1001');
  await page.getByText('Your details could not be loaded.').waitFor();
  await button(page, 'No').click();
  await page.locator('#popupRegionSecond').waitFor({ state: 'hidden' });
  // "No" must also end the session at the service, so the logout has to be the last call. The
  // popup is awaited first because the call is made on the way out.
  expect((await application.calls()).at(-1)?.operation).toBe('LogOutFromOnBoarding');

  await logInCandidate(page, '1001');
  await button(page, 'Yes').click();
  await page.getByText('Congratulations!').waitFor();
});

test('a server that is down and a device that is offline say so, and what was typed stays', async () => {
  const { page } = await application.visit();
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  const request = () => button(page, 'OTP').click();

  await application.server('fault', { operation: 'generate_OTP', status: 503, times: 1 });
  await request();
  await told(page, 'Request failed. Please try again or contact');

  // The message must come and go with the connection itself, without a request being made.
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
  // If this were inserted as markup, the image would fail to load and its handler would set a
  // property on the window. The test expects the literal text in the popup and no such property.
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
  // The failure makes sure that something is logged. Without the check for "GET API FAIL", an
  // empty log would pass the two checks after it.
  await application.server('fault', { operation: 'GetApplicantInfoMser', status: 500, times: 1 });
  await logInCandidate(page, '1001');
  await page.locator('.subject_h').waitFor();
  // The login itself has succeeded and only the details are missing, so there is a token in the
  // page that could leak into the log.
  const token = await page.evaluate(() => window.App.sessionVars.AuthToken);
  const log = JSON.stringify(await application.server('events'));
  expect(log).toContain('GET API FAIL');
  expect(log).not.toContain(token);
  expect(log).not.toContain('12345');
});
