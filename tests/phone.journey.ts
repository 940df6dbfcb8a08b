// Differences on phones: app updates, the offer letter and the back button.
import { readFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, logInCandidate, phone } from './harness';
import { delayRequests } from './network';
import { startApplication } from './start-application';
import { addressOpenedBy, button, untilRead } from './steps';

const application = await startApplication();

/**
 * Builds the reply about the published version. The entry is spread last and replaces the
 * defaults, so { appVersion: '3.4.9' } changes the version and leaves isMessage false.
 */
const published = (entry: object) => ({
  code: 1,
  data: { os: [{ env: [{ envName: 'Live', appVersion: '3.4.8', isMessage: false, ...entry }] }] },
});
/**
 * The version stays at 3.4.8 in this case, so what appears is the message and not an update.
 */
const notice = { isMessage: true, message: 'We are back at six' };

// A higher last number, 3.4.9, may be put off, while a higher middle one, 3.5.0, may not. A forced
// message has no button at all.
test.each([
  ['an optional update', { appVersion: '3.4.9' }, 'App Update', ['Upgrade Later', 'Upgrade Now']],
  ['a mandatory update', { appVersion: '3.5.0' }, 'Mandatory Update', ['Upgrade Now']],
  ['a message', { ...notice, forcedOrInfo: 'info' }, 'Alert', ['Okay']],
  ['a message that blocks the app', { ...notice, forcedOrInfo: 'forced' }, 'Alert', []],
])('%s', async (_, entry, title, buttons) => {
  // The fault must be in place before the visit, because the app asks for the version as it
  // starts.
  await application.server('fault', { operation: 'AppVersion', reply: published(entry) });
  const { page } = await application.visit('/android.html');
  const prompt = page.getByRole('alertdialog', { name: title });
  await prompt.waitFor();
  // The whole list is compared, so an additional way out of a mandatory update would fail the
  // test.
  expect(await prompt.getByRole('button').allInnerTexts()).toEqual(buttons);
  await untilRead(page);
  await page.evaluate(() => window.simulatedPhone?.pressBack());
  // The first button decides what is expected next. Without buttons it is an empty string, which
  // matches neither Later nor Okay, so the blocking message only has to remain visible.
  const [way = ''] = buttons;
  // The back button closes a message, but not an update.
  if (way !== 'Okay') expect(await prompt.isVisible()).toBe(true);
  if (way === 'Upgrade Later') await prompt.getByRole('button', { name: way }).click();
  if (/Later|Okay/.test(way)) await prompt.waitFor({ state: 'detached' });
});

test('an update that is published while somebody enters a one-time password does not interrupt them', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  // The answer about the version is held back until part of the code has been typed, which is the
  // moment in which a popup would disturb most.
  const release = await delayRequests(page, '**/AppVersion/**');
  const reply = published({ appVersion: '3.4.9' });
  await application.server('fault', { operation: 'AppVersion', reply });
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  await button(page, 'OTP').click();
  await page.locator('.read_otp_val_h').fill('123');
  release();
  // Polling makes sure that the released request has reached the server before the rest of the
  // code is entered.
  await expect.poll(() => application.calls('AppVersion')).toHaveLength(1);
  await page.locator('.read_otp_val_h').fill('12345');
  await button(page, 'Accept').click();
  // The update is not forgotten, only put off: it is offered after the code has been sent, and the
  // login then goes on.
  await button(page, 'Upgrade Later').click();
  await page.getByText('Congratulations!').waitFor();
});

/**
 * Only logs in and clicks, without waiting for a result. Callers have to start listening for the
 * download or the opened address beforehand.
 */
async function askForLetter(page: Page): Promise<void> {
  await logInCandidate(page, '1002');
  await button(page, 'Download').click();
}

test('a browser downloads the offer letter', async () => {
  const { page } = await application.visit('/', desk);
  // Listening starts before the click, otherwise a quick download could be missed.
  const download = page.waitForEvent('download');
  await askForLetter(page);
  const letter = await download;
  expect(letter.suggestedFilename()).toMatch(/^Offer letter .+\.pdf$/);
  // Every PDF begins with these five bytes, so an error page saved under the right name would not
  // pass.
  expect((await readFile(await letter.path())).subarray(0, 5).toString()).toBe('%PDF-');
});

test('an Android phone opens the offer letter in the browser', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  expect(await addressOpenedBy(page, () => askForLetter(page))).toMatch(/\/documents\/.+\.pdf$/);
});

test('on iPhones, the back button on the first screen offers to log out', async () => {
  const { page } = await application.visit('/ios.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1005');
  await page.getByRole('heading', { name: 'Your documents' }).waitFor();
  // The documents are the first screen for 1005, so there is nothing to go back to and the app
  // asks before ending the login.
  await button(page, 'Back').click();
  await page.getByText('Are you sure you want to logout?').waitFor();
});
