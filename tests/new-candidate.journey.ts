// HR adds somebody new, who then stands on the roster, once.
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, desk, logInEmployer, phone, serveApplication } from './harness';

let application: Application;
beforeAll(async () => {
  application = await serveApplication();
});
beforeEach(() => application.server('reset'));
afterAll(() => application.close());

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const message = (page: Page, text: string) => page.locator('.subject_h', { hasText: text }).waitFor();
const topRow = (page: Page) => page.locator('.candidate-row').first();

async function openForm(page: Page): Promise<void> {
  await page.locator('.employer_tiles').getByRole('button', { name: 'Add new candidate' }).click();
  await button(page, 'Manual').click();
  await page.getByLabel('First Name').waitFor();
}

async function fillIn(page: Page, requisition = 'Host on board', mobile = '98450 12345'): Promise<void> {
  await page.getByLabel('Requisition').selectOption({ label: requisition });
  await page.getByLabel('Salutation').selectOption({ label: 'Ms.' });
  await page.getByLabel('First Name').fill('Zoë Maria');
  await page.getByLabel('Last Name').fill('Berg');
  await page.getByLabel('Mobile').fill(mobile);
  await page.getByLabel('Date of birth').fill('05/04/1995');
}

async function choosePhoto(page: Page): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add a photo').click();
  await (await chooser).setFiles('docs/phone.png');
  await button(page, 'Change photo').waitFor();
}

const calls = async (name: string) =>
  (await application.server<{ operation: string }[]>('calls')).filter(({ operation }) => operation === name);

test('a candidate typed by hand is on the roster with the photo, and leaves nothing in the form', async () => {
  const { page, errors } = await application.visit('/', phone);
  await logInEmployer(page);
  await openForm(page);
  await button(page, 'Save').click();
  await message(page, "Requisition can't be blank");
  await button(page, 'Okay').click();
  await fillIn(page, 'Deck Officer');
  await choosePhoto(page);
  await button(page, 'Save').click();
  await message(page, 'Everybody for this position has been found.');
  await button(page, 'Okay').click();

  // What was typed waits for HR to come back.
  await button(page, 'Back').click();
  await button(page, 'Manual').click();
  await page.getByLabel('Requisition').selectOption({ label: 'Host on board' });
  await button(page, 'Save').dblclick();
  await message(page, 'Zoë Maria Berg has been added');
  await button(page, 'Okay').click();
  await topRow(page).filter({ hasText: 'Zoë Maria Berg' }).waitFor();
  expect(await topRow(page).locator('img').getAttribute('src')).toContain('.jpg');
  expect(await calls('ImportCandidateData')).toHaveLength(2);

  await button(page, 'Back').click();
  await openForm(page);
  const values = await page
    .locator('.kit-form input, .kit-form textarea')
    .evaluateAll((controls) => controls.map((control) => (control as HTMLInputElement).value));
  expect(values.join('')).toBe('');
  await button(page, 'Add a photo').waitFor();
  await fillIn(page);
  await button(page, 'Save').click();
  await message(page, 'is on your list of candidates already');
  expect(errors).toEqual([]);
});

test('a lost answer makes no second candidate, and a photo that did not get through is sent again', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await openForm(page);
  await fillIn(page);
  await choosePhoto(page);
  await page.route('**/ImportCandidateData', (route) => route.fetch().then(() => route.abort()));
  await application.server('fault', { operation: 'GetSearchAllCandidateDetails', status: 500 });
  await application.server('fault', { operation: 'CandidateFileHandler', status: 500 });
  await button(page, 'Save').click();
  await message(page, 'Something went wrong');
  await button(page, 'Okay').click();
  // Now the roster can be asked whether the candidate has arrived.
  await button(page, 'Save').click();
  await page.getByText('the photo could not be sent').waitFor();
  await button(page, 'Yes').click();
  await message(page, 'The candidate has been added.');
  // The roster opens by itself.
  await topRow(page).filter({ hasText: 'Zoë Maria Berg' }).waitFor();
  expect(await topRow(page).locator('img').getAttribute('src')).toContain('.jpg');
  expect(await page.locator('.candidate-row', { hasText: 'Zoë Maria Berg' }).count()).toBe(1);
  expect(await calls('ImportCandidateData')).toHaveLength(1);
});

test('a video e-KYC fills the form for its own person only', async () => {
  const { page, errors } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInEmployer(page);
  await page.locator('.employer_tiles').getByRole('button', { name: 'Add new candidate' }).click();
  const verify = async (person: string) => {
    await button(page, 'Aadhaar video eKYC').click();
    await page.getByLabel('Who is in front of the camera').selectOption(person);
    await button(page, 'Verify').click();
  };
  await application.server('fault', { operation: 'FetchKycInfo', status: 500 });
  await verify('joseph');
  await message(page, 'Failed to collect data.');
  await button(page, 'Okay').click();

  await verify('joseph');
  await page.getByLabel('PAN').waitFor();
  expect(await page.getByLabel('PAN').isDisabled()).toBe(true);
  await page.getByLabel('Mobile').fill('9845012345');
  await page.locator('.header').getByRole('button', { name: 'Back' }).click();
  await message(page, 'You have unsaved changes');
  await button(page, 'Yes').click();

  await verify('ishita');
  await page.getByLabel('Aadhaar Number').waitFor();
  expect(await page.getByLabel('Mobile').inputValue()).toBe('');
  await page.getByLabel('Requisition').selectOption({ label: 'Ferry Captain' });
  await page.getByLabel('Mobile').fill('9845012346');
  await button(page, 'Save').click();
  await message(page, 'Ishita Sen has been added');
  await topRow(page).filter({ hasText: 'Ishita Devi Sen' }).waitFor();
  expect(await topRow(page).locator('img').getAttribute('src')).toContain('.jpg');
  expect(errors).toEqual([]);
});

const openAadhaar = (page: Page) =>
  page.evaluate(() => {
    location.hash = 'candidateUpload';
  });

test('Aadhaar tells who somebody is after the right one-time password, also on a phone', async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInEmployer(page);
  await page.locator('.employer_tiles').waitFor();
  await openAadhaar(page);
  const ask = async () => {
    const opened = page.waitForEvent('popup');
    await button(page, 'Generate OTP').click();
    return opened;
  };
  await page.getByLabel('Aadhaar ID').fill('1234 5678 9012');
  await (await ask()).getByRole('link', { name: 'Cancel' }).click();
  const gateway = await ask();
  await gateway.getByLabel('One-time password').fill('54321');
  await gateway.getByRole('button', { name: 'Continue' }).click();
  await gateway.getByText('This password is not right.').waitFor();
  await gateway.getByLabel('One-time password').fill('12345');
  await gateway.getByRole('button', { name: 'Continue' }).click();
  await page.getByLabel('First Name').waitFor();
  expect(gateway.isClosed()).toBe(true);
  expect(await page.getByLabel('First Name').inputValue()).toBe('Ishita');
  expect(await page.getByLabel('Date of birth').inputValue()).toBe('14/08/1996');
  expect(errors).toEqual([]);

  const { page: mobile } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInEmployer(mobile);
  await mobile.locator('.employer_tiles').waitFor();
  await openAadhaar(mobile);
  await mobile.getByLabel('Aadhaar ID').fill('123456789020');
  await button(mobile, 'Generate OTP').click();
  await mobile.frameLocator('iframe').getByLabel('One-time password').fill('12345');
  await mobile.frameLocator('iframe').getByRole('button', { name: 'Continue' }).click();
  await mobile.getByLabel('First Name').waitFor();
  expect(await mobile.getByLabel('First Name').inputValue()).toBe('Joseph');
});

/** The camera sees the letter of somebody whom Aadhaar knows. */
async function holdLetter(letter: string): Promise<void> {
  const picture = new Image(600, 600);
  picture.src = `data:image/svg+xml,${encodeURIComponent(letter.replace('<svg ', '<svg width="600" height="600" '))}`;
  await picture.decode();
  const canvas = Object.assign(document.createElement('canvas'), { width: 1280, height: 720 });
  const draw = () => {
    const pen = canvas.getContext('2d');
    if (!pen) return;
    pen.fillStyle = '#ddd';
    pen.fillRect(0, 0, 1280, 720);
    pen.drawImage(picture, 340, 60, 600, 600);
  };
  setInterval(draw, 100);
  navigator.mediaDevices.getUserMedia = async () => canvas.captureStream(10);
}

test('the code on an Aadhaar letter is read from what the camera sees', async () => {
  const letters = await (await fetch(`${application.address}/aadhaar-letters`)).text();
  const { page, errors } = await application.visit('/', phone);
  await logInEmployer(page);
  await page.locator('.employer_tiles').waitFor();
  await openAadhaar(page);
  await page.getByRole('tab', { name: 'Scan QR' }).click();
  await page.evaluate(holdLetter, /<svg.*?<\/svg>/s.exec(letters)?.[0] ?? '');
  await button(page, 'Scan Aadhaar').click();
  await page.getByLabel('First Name').waitFor();
  expect(await page.getByLabel('Aadhaar Number').inputValue()).toBe('123456789012');
  expect(errors).toEqual([]);
});
