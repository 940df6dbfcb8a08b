// What arrives when: the login alone at first, then the screens of whoever logs in, everything else when it is used.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { serveAfresh } from './afresh';
import { desk, logInCandidate, logInEmployer } from './harness';
import { button, hash } from './steps';

const application = await serveAfresh();

/** The screens' files that the page has fetched, by their names. */
const screens = (page: Page) =>
  page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .flatMap(({ name }) => /assets\/(?!main)([\w-]+)-[\w-]{8}\.js/.exec(name)?.[1] ?? []),
  );

test.each([
  ['a candidate', (page: Page) => logInCandidate(page, '1001'), 'home', 'employer-dashboard'],
  ['HR', (page: Page) => logInEmployer(page), 'employer-dashboard', 'home'],
])('%s waits for no screen but their own', async (_, logIn, own, other) => {
  const { page } = await application.visit();
  await page.waitForLoadState('networkidle');
  expect(await screens(page)).toEqual([]);
  await logIn(page);
  await page.locator('#headerRegion').waitFor();
  await page.waitForLoadState('networkidle');
  const fetched = await screens(page);
  expect(fetched).toContain(own);
  for (const name of [other, 'my-profile', 'job-description']) expect(fetched).not.toContain(name);
});

test('what did not arrive with the login is fetched again when it is needed', async () => {
  const { page } = await application.visit('/', desk);
  await page.route(/assets\/(controller|dashboard)-.*\.js/, (route) => route.abort(), { times: 2 });
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  await page.locator('.user_profile_h').first().click();
  await page.getByText('Bank Details').waitFor();
});

test('under the loader neither keys nor taps reach the page', async () => {
  const { page } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  const download = button(page, 'Download');
  await download.waitFor();
  await application.server('fault', { operation: 'GetOfferLetter', hang: true });
  await download.focus();
  for (let press = 0; press < 3; press++) await page.keyboard.press('Enter');
  await page.locator('.loader_con_h').waitFor();
  const { x = 0, y = 0 } = (await button(page, 'Company Info').boundingBox()) ?? {};
  await page.mouse.click(x + 5, y + 5);
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  expect(hash(page)).toBe('#dashboard');
  expect(await application.calls('GetOfferLetter')).toHaveLength(1);
});

test.each(['/', '/android.html', '/ios.html'])('%s runs no script that stands in markup', async (page) => {
  const visit = await application.visit(page);
  const blocked = await visit.page.evaluate(
    () =>
      new Promise((resolve) => {
        document.addEventListener('securitypolicyviolation', (event) => resolve(event.violatedDirective));
        document.body.insertAdjacentHTML('beforeend', '<img src="data:," onerror="document.body.remove()">');
      }),
  );
  expect(blocked).toBe('script-src-attr');
});
