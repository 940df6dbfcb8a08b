// Lazy loading: at first only the login is loaded, then the screens for the user's role, and the rest on demand.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, logInCandidate, logInEmployer } from './harness';
import { startApplication } from './start-application';
import { button, hash } from './steps';

const application = await startApplication();

/** The names of the screen files that the page has loaded. */
const screens = (page: Page) =>
  page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .flatMap(({ name }) => /assets\/(?!main)([\w-]+)-[\w-]{8}\.js/.exec(name)?.[1] ?? []),
  );

// The last two columns are names as returned by screens: 'assets/home-Ab12Cd34.js' gives 'home',
// and files whose names begin with main are skipped.
test.each([
  ['a candidate', (page: Page) => logInCandidate(page, '1001'), 'home', 'employer-dashboard'],
  ['HR', (page: Page) => logInEmployer(page), 'employer-dashboard', 'home'],
])('%s loads only the screens for their role', async (_, logIn, own, other) => {
  const { page } = await application.visit();
  // The list of loaded files is a snapshot, so the network must be idle before it is read, or a
  // late file would be missed.
  await page.waitForLoadState('networkidle');
  expect(await screens(page)).toEqual([]);
  await logIn(page);
  await page.locator('#headerRegion').waitFor();
  await page.waitForLoadState('networkidle');
  const fetched = await screens(page);
  expect(fetched).toContain(own);
  // Besides the other role's screen, these are screens that neither role may load in advance.
  for (const name of [other, 'my-profile', 'job-description', 'phones']) expect(fetched).not.toContain(name);
});

test('a file that failed to load is requested again when it is needed', async () => {
  const { page } = await application.visit('/', desk);
  // The first three matching requests fail and later ones pass. The name must directly follow
  // 'assets/', so employer-dashboard is not affected.
  await page.route(/assets\/(controller|dashboard)-/, (route) => route.abort(), { times: 3 });
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  await page.locator('.user_profile_h').first().click();
  await page.getByText('Bank Details').waitFor();
});

test('the page ignores keys and clicks while the loader is shown', async () => {
  const { page } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  const download = button(page, 'Download');
  await download.waitFor();
  // The reply never comes, so the loader stays for the rest of the test.
  await application.server('fault', { operation: 'GetOfferLetter', hang: true });
  await download.focus();
  for (let press = 0; press < 3; press++) await page.keyboard.press('Enter');
  await page.locator('.loader_con_h').waitFor();
  // A locator's click would wait until the button can receive it, which the loader prevents.
  // Clicking at coordinates hits whatever is on top, as a user's click does.
  const { x = 0, y = 0 } = (await button(page, 'Company Info').boundingBox()) ?? {};
  await page.mouse.click(x + 5, y + 5);
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  expect(hash(page)).toBe('#dashboard');
  // Three presses of Enter, and the one after Tab, must result in a single request.
  expect(await application.calls('GetOfferLetter')).toHaveLength(1);
});

test.each(['/', '/android.html', '/ios.html'])('%s blocks scripts in event attributes', async (page) => {
  const visit = await application.visit(page);
  const blocked = await visit.page.evaluate(
    () =>
      new Promise((resolve) => {
        // The listener has to exist before the image is inserted. If the handler were allowed to
        // run, it would remove the body, the promise would stay open and the test would time out.
        document.addEventListener('securitypolicyviolation', (event) => resolve(event.violatedDirective));
        document.body.insertAdjacentHTML('beforeend', '<img src="data:," onerror="document.body.remove()">');
      }),
  );
  // The browser reports the directive in its most specific form, even if the policy only sets
  // script-src.
  expect(blocked).toBe('script-src-attr');
});
