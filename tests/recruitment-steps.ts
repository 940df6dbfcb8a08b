// The steps of an application for a job, as an applicant takes them.
import type { Page } from 'playwright-core';
import { paper, pick, picture } from './file-steps';
import { button, told } from './steps';

export const poster = '/preonboarding/DEMO/2101';

/** From the job's description to the application. */
export async function proveContact(page: Page, contact: string): Promise<void> {
  await giveContact(page, contact);
  await enterCode(page);
}

export async function giveContact(page: Page, contact: string): Promise<void> {
  await button(page, 'Apply').click();
  const isMail = contact.includes('@');
  if (!isMail) await page.getByLabel('Country Code').fill('91');
  const field = page.getByLabel(isMail ? 'Email' : 'Mobile Number');
  await field.fill(contact);
  await field.press('Enter');
  await page.locator('.read_otp_val_h').waitFor();
}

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
  const birth = page.getByLabel('Date of Birth');
  if (await birth.isEditable()) await birth.fill('5/3/1995');
  else {
    // A phone has its own picker.
    await birth.click();
    await page.locator('.phone-sheet input[type=date]').fill('1995-03-05');
    await button(page, 'Set').click();
  }
  const email = page.getByLabel('Email');
  if (await email.isEditable()) await email.fill('meera@mail.example');
  else await page.getByLabel('Mobile Number').fill('+91 98765 43210');
}

export async function saveDetails(page: Page): Promise<void> {
  await button(page, 'Save And Go Next').click();
  await told(page, 'Information saved successfully');
}

export async function fillResume(page: Page): Promise<void> {
  // A phone has a camera, the simulated one too.
  if (page.url().includes('android')) {
    await button(page, 'Add a photo').click();
    await button(page, 'Take Photo').click();
  } else await pick(page, 'Add a photo', picture('me.svg', 600, 600));
  await pick(page, 'Document', paper('resume.pdf'));
  await button(page, 'Save & Go Next').click();
}

export async function fillDocuments(page: Page): Promise<void> {
  await pick(page, 'Add files: Proof of identity', paper('identity.pdf'));
  await button(page, 'Save & Go Next').click();
}

export async function acknowledge(page: Page): Promise<void> {
  await page.getByLabel('I Agree').check();
  await button(page, 'Submit basic information & proceed').click();
  await told(page, 'Larkfield Ferries has received your application');
}
