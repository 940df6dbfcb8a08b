// The "Identity Proofs" section of the joining kit: documents, visas and locked numbers.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, logInCandidate, logInEmployer } from './harness';
import { cards, save, tab } from './kit-steps';
import { changeReplies, loseReplies } from './network';
import { startApplication } from './start-application';
import { button, expectAlert, typeAddress } from './steps';

/**
 * The top-level await keeps the tests from being registered before the application has started.
 * They share it, but each visit() has a browser profile of its own, so logins and drafts do not
 * pass from one test to the next through the browser.
 */
const application = await startApplication();

/**
 * Goes from the login page to the section. The button is matched by the start of its name because
 * its progress follows, as in "Identity Proofs Done".
 */
async function openProofs(page: Page, applicant = '1002', company = 'DEMO'): Promise<void> {
  await logInCandidate(page, applicant, company);
  await page.locator('.my_profile_btn_h').click();
  await button(page, /^Identity Proofs/).click();
  // Some tests look at the status of a document straight away, so the first mark has to be there
  // before they go on.
  await page.locator('.filled-mark').first().waitFor();
}

/** Waits until the application knows which type of forms the company uses. */
async function logInHr(page: Page, code: string, company: string, kitMode: string): Promise<void> {
  // This has to be registered before the login, because waitForResponse does not see a response
  // that arrived earlier.
  const settled = page.waitForResponse('**/GetSystemConfig');
  await logInEmployer(page, code, company);
  await settled;
  await page.waitForURL(/employerDashboard/);
  // Neither the response nor the new address proves that the application has stored the type of
  // forms. The mode is passed as an argument because the function runs in the page, where the
  // test's variables do not exist.
  await page.waitForFunction((mode) => window.App.kitMode === mode, kitMode);
}

/** Skips the list of candidates. */
async function openAsHr(page: Page, ApplicantId: string, screen: string): Promise<void> {
  // The candidate has to be set before the address changes, because the screen opens for the one
  // in the session. Object.assign leaves the other session variables as they are.
  await page.evaluate((id) => Object.assign(window.App.sessionVars, { ApplicantId: id }), ApplicantId);
  await typeAddress(page, screen);
}

test('a candidate enters identity documents, and the tabs show which ones are saved', async () => {
  const { page, errors } = await application.visit();
  await openProofs(page);
  // The status is part of the tab's name, so this click also checks that no driving license is
  // saved yet.
  await tab(page, 'Driving Not on file');
  await page.getByLabel('Driving License Number').fill('MH1220210004417');
  // Typed without separators, these digits mean 05/03/2021. The expiry date below is the same day
  // and is refused, while 04/03/2031 is accepted.
  await page.getByLabel('Date of Issue').fill('05032021');
  await page.getByLabel('Date of Expiry').fill('05/03/2021');
  await button(page, 'Save').click();
  await expectAlert(page, 'Date of issue cannot be same or greater than or equals to date of expiry');
  await page.getByLabel('Date of Expiry').fill('04/03/2031');
  await save(page);
  await page.getByText('Driving License Number: MH1220210004417').waitFor();
  await page.getByRole('tab', { name: 'Driving On file' }).waitFor();

  await tab(page, 'Aadhaar Not on file');
  // This number has 11 digits and is refused. With the 9 at the end it has 12, and the card later
  // shows it without spaces as 100482617359.
  await page.getByLabel('Aadhaar Number').fill('1004 8261 735');
  await page.getByLabel('Name on Aadhaar Card').fill('Arjun Nair');
  await button(page, 'Save').click();
  await expectAlert(page, 'Please Enter a valid Aadhaar Number');
  await page.getByLabel('Aadhaar Number').fill('1004 8261 7359');
  // Only the record tells whether the number has been saved.
  const operation = 'AddUpdateCandidateOtherIndentityDetails';
  // This reply and the one below both consist of a message without a status. Here the number is
  // missing from the record, so the message is shown as a refusal. Below, the number is on record,
  // so "Stored" has to count as success.
  await application.server('fault', { operation, reply: { DataList: [{ Msg: 'Known number' }] } });
  await button(page, 'Save').click();
  await expectAlert(page, 'Known number');
  await changeReplies<{ DataList: object[] }>(page, `**/${operation}`, (reply) => {
    reply.DataList = [{ Msg: 'Stored' }];
  });
  await save(page);
  await button(page, 'Edit Aadhaar Number: 100482617359').click();
  await page.getByText('The Aadhaar number is on file and cannot be changed here.').waitFor();
  expect(await button(page, 'Save').isDisabled()).toBe(true);
  await page.goBack();
  await button(page, 'Identity Proofs Done').waitFor();
  expect(errors).toEqual([]);
});

test('a locked number is only revealed to users who enter it, and is not stored in the browser', async () => {
  const { page, errors } = await application.visit();
  await openProofs(page);
  const number = page.getByLabel('Passport Number');
  // Expects the dialog for the number to be open. It does not open it, so several guesses can
  // follow one another in the same dialog.
  const unlock = async (guess: string) => {
    await page.getByLabel('Enter PASSPORT details to unlock the field.').fill(guess);
    await button(page, 'OK').click();
  };
  await button(page, /^Edit Passport/).click();
  await button(page, 'Show the full number').click();
  // An empty entry has a message of its own, different from the one for a wrong number.
  await button(page, 'OK').click();
  await expectAlert(page, 'Please enter the Number value');
  // The first number belongs to another record of the same candidate.
  const reply = { Code: 1, Value: 'T4186094' };
  await application.server('fault', { operation: 'GetLockedFieldValue', reply });
  // None of these is the number behind XXXX6093: the first ends in 6094, the second is the mask
  // itself and the third has just the visible digits. The first is refused even though the reply
  // above confirms it. After each guess the field must still show the mask.
  for (const guess of ['T4186094', 'XXXX6093', '6093']) {
    await unlock(guess);
    await expectAlert(page, 'Entered information is invalid, please enter correct value and try again');
    expect(await number.inputValue()).toBe('XXXX6093');
  }
  await application.server('fault', { operation: 'GetLockedFieldValue', reply: { Code: 0 } });
  // Lower case and a hyphen are accepted. The last request has to carry the cleaned form T4186093,
  // whatever was sent before it.
  await unlock('t418-6093');
  await expect.poll(() => number.inputValue()).toBe('T4186093');
  const guesses = await application.calls('GetLockedFieldValue');
  expect(guesses.at(-1)?.fields?.InputValue).toBe('T4186093');
  await page.getByLabel('Place of Issue').fill('Mumbai');

  // Changing tabs closes the form with a draft in it. On return the place of issue is still there,
  // but the number is masked again, so it has to be unlocked a second time before saving.
  await tab(page, 'PAN');
  await tab(page, 'Passport');
  await page.getByText('You have unsaved changes.').waitFor();
  expect(await number.inputValue()).toBe('XXXX6093');
  expect(await page.getByLabel('Place of Issue').inputValue()).toBe('Mumbai');
  const remembered = await page.evaluate(() => {
    return JSON.stringify([window.App.sessionVars, { ...localStorage }, { ...sessionStorage }]);
  });
  // The search leaves out the leading T to find the digits in any notation. The mask XXXX6093 does
  // not contain them, so it may be stored.
  expect(remembered).not.toContain('4186093');

  await button(page, 'Show the full number').click();
  await unlock('T4186093');
  await expect.poll(() => number.inputValue()).toBe('T4186093');
  // Without a reply, the application has to find out in another way that the record was saved. The
  // request must contain the full number, while the card goes back to the mask.
  await loseReplies(page, 'AddUpdateCandidateOtherIndentityDetails');
  await save(page);
  await page.getByText('Mumbai').waitFor();
  expect(await cards(page)).toEqual(['Passport Number: XXXX6093']);
  const [saved] = await application.calls('AddUpdateCandidateOtherIndentityDetails');
  expect(saved?.fields?.Number).toBe('T4186093');
  expect(errors).toEqual([]);
});

test('to correct the name on a PAN card, a candidate has to unlock its masked number', async () => {
  const { page, errors } = await application.visit();
  await openProofs(page);
  await tab(page, 'PAN');
  await button(page, 'Edit PAN Number: XXXXXX468K').click();
  await page.getByLabel('Name on PAN Card').fill('Arjun K Nair');
  await button(page, 'Save').click();
  await expectAlert(page, 'press the lock beside it');
  // The refusal has to come before anything is sent, or the mask XXXXXX468K could replace the real
  // number.
  expect(await application.calls('AddUpdateCandidateOtherIndentityDetails')).toEqual([]);
  // The lock has the focus.
  await page.keyboard.press('Enter');
  // The number fits the mask, as both end in 468K. Enter first opened the dialog from the lock and
  // now confirms it, so this path works without a mouse.
  await page.getByLabel('Enter PANCARD details to unlock the field.').fill('ARNPN0468K');
  await page.keyboard.press('Enter');
  await expect.poll(() => page.getByLabel('PAN Number').inputValue()).toBe('ARNPN0468K');
  expect(await page.getByText('press the lock beside it').count()).toBe(0);
  await save(page);
  await page.getByText('Arjun K Nair').waitFor();
  const [saved] = await application.calls('AddUpdateCandidateOtherIndentityDetails');
  expect(saved?.fields).toMatchObject({ Number: 'ARNPN0468K', CoverName: 'Arjun K Nair' });
  expect(errors).toEqual([]);
});

test('visas are added, changed and deleted, and a lost reply creates no duplicate', async () => {
  const { page, errors } = await application.visit();
  await openProofs(page);
  await tab(page, 'Visa');
  await button(page, 'Add').click();
  await page.getByLabel('Country').selectOption('Portugal');
  await page.getByLabel('Visa Type').selectOption('Work Permit');
  // PT20718 has seven characters and is refused, PT207184 has eight.
  await page.getByLabel('Visa Number').fill('PT20718');
  await page.getByLabel('Date of Issue').fill('05/03/2024');
  await button(page, 'Save').click();
  await expectAlert(page, 'Please Enter 8 digit valid visa number');
  await page.getByLabel('Visa Number').fill('PT207184');
  await loseReplies(page, 'AddUpdateCandidateVisaDetails', 1);
  await save(page);
  // The new visa must appear exactly once next to the existing one, although the reply to its save
  // was lost.
  await expect.poll(() => cards(page)).toEqual(['20718345', 'PT207184']);

  await button(page, 'Edit PT207184').click();
  await page.getByLabel('Sponsor').fill('Porto Pilots');
  await save(page);
  await page.getByText('Porto Pilots').waitFor();
  await button(page, 'Delete 20718345').click();
  await button(page, 'Yes').click();
  await expect.poll(() => cards(page)).toEqual(['PT207184']);
  expect(errors).toEqual([]);
});

test('fixed forms show eight types of documents in panels, for candidates and HR', async () => {
  const { page, errors } = await application.visit();
  await openProofs(page, '2001', 'FIXED');
  // These forms have a button for each panel instead of a tab, so tab() would not find them.
  await button(page, 'UAN Not on file').click();
  await page.getByLabel('Number').fill('100938274615');
  await page.getByLabel('Name as per UAN').fill('Anjali Pillai');
  await save(page);
  await button(page, 'UAN On file').waitFor();
  await button(page, 'Passport On file').click();
  await button(page, /^Edit Passport/).click();
  // This date is before the issue date already on record. The same day in 2030 is after it and can
  // be saved.
  await page.getByLabel('Date of Expiry').fill('08/11/2010');
  await button(page, 'Save').click();
  await expectAlert(page, 'Expiry Date Date cannot be less than Issue Date');
  await page.getByLabel('Date of Expiry').fill('08/11/2030');
  await save(page);
  await page.getByText('08/11/2030').waitFor();
  expect(errors).toEqual([]);

  // HR gets a separate browser profile, so this login does not replace the candidate's session.
  const hr = await application.visit('/', desk);
  await logInHr(hr.page, 'E200', 'FIXED', 'fixedForHr');
  await openAsHr(hr.page, '2001', 'cp_identityProofs');
  await tab(hr.page, 'Other');
  await button(hr.page, 'Delete First aid certificate').click();
  await button(hr.page, 'Yes').click();
  // The certificate was the last document under "Other", so the status of the tab has to change
  // with the deletion.
  await hr.page.getByRole('tab', { name: 'Other Not on file' }).waitFor();
  expect(hr.errors).toEqual([]);
});

test('HR sees only the documents of the open candidate', async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInHr(page, 'E100', 'DEMO', 'configured');
  await openAsHr(page, '1002', 'identityProofs');
  await button(page, 'Edit Passport Number: XXXX6093').click();
  await button(page, 'Show the full number').click();
  await page.getByLabel('Enter PASSPORT details to unlock the field.').fill('T4186093');
  await button(page, 'OK').click();
  await expect.poll(() => page.getByLabel('Passport Number').inputValue()).toBe('T4186093');
  // This stays unsaved on purpose. Together with the unlocked number it is what must not turn up
  // for the next candidate.
  await page.getByLabel('Place of Issue').fill('Mumbai');
  await openAsHr(page, '1016', 'employerDashboard');
  // The form of 1002 has to be gone before the section opens again. Otherwise the next steps could
  // still find the old page.
  await page.locator('.kit-page').waitFor({ state: 'detached' });
  await openAsHr(page, '1016', 'identityProofs');
  await button(page, 'Edit Passport Number: XXXX2518').click();
  // "Kochi" comes from the record of 1016. "Mumbai" here would mean that the draft of 1002 had
  // been carried over.
  expect(await page.getByLabel('Place of Issue').inputValue()).toBe('Kochi');
  expect(errors).toEqual([]);
});
