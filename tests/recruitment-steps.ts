// Steps to apply for a job.
import type { Page } from 'playwright-core';
import { dummyFile, pick, picture } from './file-steps';
import { button, expectAlert } from './steps';

/**
 * A path without the host. Put the address of the application in front when calling goto directly.
 */
export const poster = '/preonboarding/DEMO/2101';

/**
 * The two halves are also exported, so that a test can interrupt the login between contact and
 * code.
 */
export async function verifyContact(page: Page, contact: string): Promise<void> {
  await enterContact(page, contact);
  await enterCode(page);
}

export async function enterContact(page: Page, contact: string): Promise<void> {
  await button(page, 'Apply').click();
  await typeContact(page, contact);
}

/**
 * Separate from enterContact, because the form is already open when an applicant has to log in
 * again, and there is no Apply to press.
 */
export async function typeContact(page: Page, contact: string): Promise<void> {
  const isMail = contact.includes('@');
  if (!isMail) await page.getByLabel('Country Code').fill('91');
  const field = page.getByLabel(isMail ? 'Email' : 'Mobile Number');
  await field.fill(contact);
  await field.press('Enter');
  // enterCode needs this field, so the step ends only when it is there.
  await page.locator('.read_otp_val_h').waitFor();
}

/**
 * Does not wait for the result, so callers can also try a wrong code or interrupt the
 * verification.
 */
export async function enterCode(page: Page, code = '12345'): Promise<void> {
  await page.locator('.read_otp_val_h').fill(code);
  await page.locator('.read_otp_val_h').press('Enter');
}

export async function chooseAttributes(page: Page): Promise<void> {
  await page.getByLabel('Where would you like to work?').selectOption('Kochi');
  await button(page, 'Save and Go next').click();
}

export async function typeDetails(page: Page): Promise<void> {
  await page.getByLabel('Title').selectOption('Ms.');
  await page.getByLabel('First Name').fill('मीरा');
  await page.getByLabel('Last Name').fill('الهاشمي');
  await page.getByLabel('कुलनाम').fill('हाशमी');
  await page.getByLabel('Crew').selectOption('Deck');
  const birth = page.getByLabel('Date of Birth');
  // The day comes first: 5/3/1995 is the 5th of March, the same date as 1995-03-05 in the popup.
  if (await birth.isEditable()) await birth.fill('5/3/1995');
  else {
    // On phones, dates are selected in a popup.
    await birth.click();
    await page.locator('.phone-sheet input[type=date]').fill('1995-03-05');
    await button(page, 'Set').click();
  }
  const email = page.getByLabel('Email');
  // The contact used for the login is locked, so the other one is filled in. The steps work for
  // both kinds of login.
  if (await email.isEditable()) await email.fill('meera@mail.example');
  else await page.getByLabel('Mobile Number').fill('+91 98765 43210');
}

export async function saveDetails(page: Page): Promise<void> {
  await button(page, 'Save And Go Next').click();
  // Waiting for the confirmation keeps the next step from starting before the details are stored.
  await expectAlert(page, 'Information saved successfully');
}

export async function fillResume(page: Page): Promise<void> {
  if (page.url().includes('android')) {
    await button(page, 'Add a photo').click();
    await button(page, 'Take Photo').click();
  } else await pick(page, 'Add a photo', picture('me.svg', 600, 600));
  await pick(page, 'Document', dummyFile('resume.pdf'));
  await button(page, 'Save & Go Next').click();
}

export async function fillDocuments(page: Page): Promise<void> {
  await pick(page, 'Add files: Proof of identity', dummyFile('identity.pdf'));
  await button(page, 'Save & Go Next').click();
}

export async function submitApplication(page: Page): Promise<void> {
  await page.getByLabel('I Agree').check();
  // Ends with the click, since some tests expect a refusal or a lost reply here. Use acknowledge
  // where the application should succeed.
  await button(page, 'Submit basic information & proceed').click();
}

export async function acknowledge(page: Page): Promise<void> {
  await submitApplication(page);
  await expectAlert(page, 'Larkfield Ferries has received your application');
}
