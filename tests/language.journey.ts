// The application in another language: chosen at the login, kept over a restart, lost by no failure.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { serveAfresh } from './afresh';
import { desk, phone } from './harness';
import { button } from './steps';

const application = await serveAfresh();

const multilingual = { isMultilingual: true, enableQuickPin: false };
const choose = (page: Page, language: string) => page.locator('#SlLang').selectOption({ label: language });
const direction = (page: Page) => page.evaluate(() => getComputedStyle(document.body).direction);
const heading = (page: Page, text: string) =>
  page.getByRole('heading', { name: text, exact: true }).waitFor();

async function logIn(page: Page, applicant: string): Promise<void> {
  await page.getByLabel('رمز الاشتراك').fill('DEMO');
  await page.getByLabel('رقم المتقدم').fill(applicant);
  await button(page, 'رمز التحقق').click();
  await page.locator('.read_otp_val_h').fill('12345');
  await button(page, 'قبول').click();
}

test('as shipped there is nothing to choose', async () => {
  const { page } = await application.visit();
  await heading(page, 'Login');
  expect(await page.locator('#SlLang').count()).toBe(0);
});

test.each([
  ['a browser', '/', desk, '1001', 'تهانينا!'],
  ['a phone', '/android.html', phone, '1002', 'أيام للانضمام'],
])('in %s Arabic shows at once, runs right to left, and is there after a restart', async (_, ...visit) => {
  const [path, size, applicant, greeting] = visit;
  const { page, errors } = await application.visit(path, size, multilingual);
  await page.getByLabel('Subscription ID').fill('DEMO');
  await choose(page, 'العربية');
  await heading(page, 'تسجيل الدخول');
  expect(await direction(page)).toBe('rtl');
  expect(await page.getByLabel('رمز الاشتراك').inputValue()).toBe('DEMO');

  await page.reload();
  await heading(page, 'تسجيل الدخول');
  expect(await page.locator('#SlLang').inputValue()).toBe('arabic');
  await logIn(page, applicant);
  await page.getByText(greeting).waitFor();
  expect(await page.evaluate(() => window.App.session.languageTranslationNotFoundObject)).toBeUndefined();
  expect(errors).toEqual([]);
});

test('the way back to English', async () => {
  const { page } = await application.visit('/', phone, multilingual);
  await choose(page, 'العربية');
  await heading(page, 'تسجيل الدخول');
  await choose(page, 'English');
  await heading(page, 'Login');
  expect(await direction(page)).toBe('ltr');
});

test('a language that cannot be fetched leaves everything as it was', async () => {
  const { page } = await application.visit('/', phone, multilingual);
  await page.route('**/languages/arabic.json', (route) => route.fulfill({ status: 503 }));
  await choose(page, 'العربية');
  await expect.poll(() => page.locator('#SlLang').inputValue()).toBe('english');
  await page.reload();
  await heading(page, 'Login');
  expect(await page.locator('#SlLang').inputValue()).toBe('english');
  expect(await direction(page)).toBe('ltr');
});
