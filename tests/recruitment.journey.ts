// Applying for a job: from its poster to "Applied", and what becomes of it when somebody is interrupted on the way.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { serveAfresh } from './afresh';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { loseAnswers } from './network';
import {
  acknowledge,
  chooseAttributes,
  enterCode,
  fillDocuments,
  fillResume,
  giveContact,
  poster,
  proveContact,
  saveDetails,
  typeDetails,
} from './recruitment-steps';
import { button, hash, openTile, told } from './steps';

const application = await serveAfresh('loose');

const mobile = '9876543210';
/** From the details to "Applied". */
async function finish(page: Page): Promise<void> {
  await fillResume(page);
  await fillDocuments(page);
  await acknowledge(page);
  await page.getByText('Applied', { exact: true }).waitFor();
}
const openJob = (page: Page) => page.getByRole('link', { name: 'View job and apply' }).click();

test.each([
  ['a phone', phone],
  ['a desk', desk],
])('from the poster to "Applied", in a browser on %s', async (_, size) => {
  const { page, errors } = await application.visit(poster, size);
  await openJob(page);
  await proveContact(page, mobile);
  await chooseAttributes(page);
  await page.getByLabel('First Name').fill('  ');
  // On a phone, the alert's "Okay" comes under the thumb that taps twice.
  await button(page, 'Save And Go Next').dblclick({ delay: 50 });
  await told(page, 'First Name is mandatory');
  await typeDetails(page);
  expect(await page.getByLabel('Gender').inputValue()).toBe('1');
  expect(await page.getByLabel('Mobile Number').isDisabled()).toBe(true);
  await page.reload();
  await saveDetails(page);

  // Something comes to mind later.
  await page.getByRole('tab', { name: 'Basic Details' }).click();
  await page.locator('[lang=hi]').getByLabel('पहला नाम').fill('मीरा');
  await saveDetails(page);
  await finish(page);
  await page.reload();
  await page.getByText('Applied', { exact: true }).waitFor();
  expect(await page.getByText('मीरा الهاشمي').isVisible()).toBe(true);
  await button(page, 'Okay').click();
  await page.getByLabel('Subscription ID').waitFor();
  expect(errors).toEqual([]);

  // HR finds the applicant, and the applicant the application.
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  await page.getByText('मीरा الهاشمي').first().waitFor();
  const { page: later } = await application.visit('/', size);
  await logInCandidate(later, '4002');
  await later.getByText('Applied', { exact: true }).waitFor();
});

test('a scanned code leads the same way on a phone', async () => {
  const { page, errors } = await application.visit('/android.html');
  await button(page, 'Click here to scan QR code').waitFor();
  await page.evaluate((code) => window.simulatedPhone?.setNextScan(code), application.address + poster);
  await button(page, 'Click here to scan QR code').click();
  await giveContact(page, mobile);

  // Android ends the page while the messages are in front.
  await page.goto(`${application.address}/android.html`);
  await enterCode(page);
  await chooseAttributes(page);
  await typeDetails(page);

  // And again.
  await page.goto(`${application.address}/android.html`);
  await page.getByLabel('First Name').waitFor();
  expect(await page.getByLabel('First Name').inputValue()).toBe('मीरा');
  await saveDetails(page);
  await page.reload();
  await finish(page);
  await page.goto(`${application.address}/android.html`);
  await page.getByText('Applied', { exact: true }).waitFor();
  expect(errors).toEqual([]);
});

test('whoever comes back another day goes on where they were; nobody else sees any of it', async () => {
  const { page } = await application.visit(poster);
  await openJob(page);
  await proveContact(page, mobile);
  await chooseAttributes(page);
  await typeDetails(page);
  const jobAddress = `${application.address}/#user_login/qrcoderequisition/DEMO/2101`;
  const comeBack = async (number: string) => {
    await page.evaluate(() => sessionStorage.clear());
    await page.goto('about:blank');
    await page.goto(jobAddress);
    await proveContact(page, number);
  };
  await comeBack('9000000001');
  await page.getByLabel('Where would you like to work?').waitFor();
  expect(await page.getByLabel('Where would you like to work?').inputValue()).toBe('0');

  await comeBack(mobile);
  await page.getByLabel('First Name').waitFor();
  expect(await page.getByLabel('कुलनाम').inputValue()).toBe('हाशमी');
  await saveDetails(page);
  await button(page, 'Add a photo').waitFor();

  await application.server('clock', { ahead: 24 * 3_600_000 });
  await comeBack(mobile);
  await saveDetails(page);
  await finish(page);
  const login = page.locator('.own-login');
  expect((await login.innerText()).split(/\s*\n\s*/)).toEqual([
    'Subscription ID',
    'DEMO',
    'Applicant ID',
    '4002',
  ]);

  await application.server('clock', { ahead: 8 * 24 * 3_600_000 });
  await comeBack(mobile);
  await page.getByRole('heading', { name: 'You have applied' }).waitFor();
  await button(page, 'Application Status').click();
  await button(page, 'OTP').click();
  await enterCode(page);
  await page.getByText('Applied', { exact: true }).waitFor();

  // By a link that was kept.
  await page.goto('about:blank');
  await page.goto(`${application.address}/#candidateStageStatus`);
  await told(page, 'Please log in to see the status of your application');
  await logInCandidate(page, '4002');
  await page.getByText('Applied', { exact: true }).waitFor();
});

test('a save whose answer is lost makes one application', async () => {
  const { page } = await application.visit(poster);
  await openJob(page);
  await proveContact(page, 'meera@mail.example');
  await chooseAttributes(page);
  await typeDetails(page);
  await page.getByLabel('Mobile Number').blur();
  expect(await page.getByLabel('Country Code').inputValue()).toBe('91');
  await loseAnswers(page, 'SaveCandidatePersonalInfo', 1);
  await saveDetails(page);
  // The list tells that it was saved; the session that the answer had comes with another save.
  await told(page, 'Information saved successfully');
  await finish(page);
  await button(page, 'Okay').click();
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  await page.getByText('मीरा الهاشمي').first().waitFor();
  expect(await page.getByText('मीरा الهاشمي').count()).toBe(1);
});

test('a session that ends on the way costs another one-time password, and nothing that was typed', async () => {
  const { page } = await application.visit(poster);
  await openJob(page);
  await proveContact(page, mobile);
  await chooseAttributes(page);
  await typeDetails(page);
  await application.server('clock', { ahead: 13 * 3_600_000 });
  await button(page, 'Save And Go Next').click();
  await button(page, 'Okay').click();
  await page.getByText('Enter the same contact to continue where you left off.').waitFor();
  await page.getByLabel('Mobile Number').fill(`+91 ${mobile}`);
  await button(page, 'Submit').click();
  await enterCode(page, '11111');
  await page.getByText('Invalid OTP, Please try again!').waitFor();
  await application.server('fault', {
    operation: 'GenerateOTP',
    reply: { code: 0, message: 'Too many codes' },
  });
  await button(page, 'resend OTP').click();
  await page.getByText('Too many codes').waitFor();
  await page.getByText('secs remaining to regenerate OTP').waitFor();
  await enterCode(page);
  await page.getByLabel('First Name').waitFor();
  expect(await page.getByLabel('First Name').inputValue()).toBe('मीरा');
  await saveDetails(page);
  await button(page, 'Add a photo').waitFor();
  expect(hash(page)).toBe('#candidateApplication');
  expect(await application.calls('VerifyOTP')).toHaveLength(3);
});
