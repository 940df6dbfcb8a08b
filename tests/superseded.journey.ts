// The screens in `src/superseded/`: no step of a user leads there, so each is opened by its name.
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, desk, logInCandidate, phone, serveApplication } from './harness';

let application: Application;
beforeAll(async () => {
  application = await serveApplication();
});
beforeEach(() => application.server('reset'));
afterAll(() => application.close());

interface Opened {
  App: { controller: Record<'loadPage' | 'showPopup', (name: string, ...rest: unknown[]) => void> };
}

const loadPage = (page: Page, name: string) =>
  page.evaluate((screen) => (window as never as Opened).App.controller.loadPage(screen), name);

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const file = (name: string, size = 2000) => ({ name, mimeType: '', buffer: Buffer.alloc(size, 7) });

async function pick(page: Page, control: string, picked: ReturnType<typeof file>): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await button(page, control).click();
  await (await chooser).setFiles([picked]);
}

test('the earlier documents record a file at once, and look at it in their own way', async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await page.locator('.my_profile_btn_h').waitFor();
  await loadPage(page, 'earlier/documentUpload');
  await pick(page, 'Add files: Bank account proof', file('statement.pdf'));
  const opening = page.waitForEvent('popup');
  await button(page, 'View: Bank account proof').click();
  await expect.poll(async () => (await opening).url()).toMatch(/\/documents\/.+\/statement\.pdf$/);
  const { length } = (await application.server<{ operation: string }[]>('calls')).filter(
    ({ operation }) => operation === 'PreviewChecklistDocumentDetails',
  );
  expect(length).toBe(1);
  expect(errors).toEqual([]);
});

test('a candidate logs in with the code of the Aadhaar service and a pin code', async () => {
  const { page, errors } = await application.visit('/', phone);
  await logInCandidate(page, '1002');
  await page.locator('.my_profile_btn_h').waitFor();
  await loadPage(page, 'earlier/userLogin');
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  await button(page, 'OTP').click();
  await page.locator('.read_otp_val_h').fill('54321');
  await page.getByLabel('Pin Code').fill('682 0011');
  expect(await page.getByLabel('Pin Code').inputValue()).toBe('682001');
  await button(page, 'Accept').click();
  await page.getByText('Entered OTP is invalid').waitFor();
  await button(page, 'Okay').click();
  await page.locator('.read_otp_val_h').fill('12345');
  await button(page, 'Accept').click();
  await page.waitForURL(/#home/);
  await button(page, 'Menu').click();
  await page.getByText('Aadhaar verified').waitFor();
  expect(errors).toEqual([]);
});

test('on a phone they ask for a file or a photograph', async () => {
  const { page, errors } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1005');
  await page.locator('.checklist').waitFor();
  await loadPage(page, 'older/documentUpload');
  await button(page, 'Add files: Bank account proof').click();
  await pick(page, 'Files', file('statement.pdf', 2 * 2 ** 20));
  await page.getByText('statement.pdf: Document size should be less than 2 MB').waitFor();
  await button(page, 'Okay').click();
  await button(page, 'Add files: Bank account proof').click();
  await button(page, 'Take Photo').click();
  await button(page, 'View: Bank account proof').waitFor();

  // Before that, a photograph went with a remark, or at least with the tap on "Submit" under it.
  await loadPage(page, 'earlier/documentUpload');
  await button(page, 'Add files: Degree certificate').click();
  await button(page, 'Take Photo').click();
  await page.locator('.docRemarks:visible .submit_upload_h').click();
  await button(page, 'View: Degree certificate').waitFor();
  expect(errors).toEqual([]);
});
