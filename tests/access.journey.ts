// Accessibility of all screens, with a keyboard and a screen reader.
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import type { AxeResults, RunOptions } from 'axe-core';
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { routes } from '../src/shell/pages';
import { desk, logInCandidate, phone } from './harness';
import { openKitAsHr } from './kit-steps';
import { startApplication } from './start-application';
import { button, untilRead } from './steps';

const application = await startApplication();
/**
 * An ES module has no `require.resolve` of its own, so one is created to find the file inside the
 * package. The script is read once, as text, and evaluated in the page of each test.
 */
const axe = await readFile(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

interface WithAxe {
  axe: { run(options: RunOptions): Promise<AxeResults> };
}

/** The content security policy blocks external scripts, so axe is evaluated instead. */
async function openWithAxe(size: typeof phone): Promise<Page> {
  const { page } = await application.visit('/', size);
  await page.emulateMedia({ reducedMotion: 'reduce' });
  // As a script, the text leaves `axe` on `window`. It lasts as long as the document, so a full
  // page load after this would lose it.
  await page.evaluate(axe);
  // The login screen is part of the page, and shows before the scripts have run.
  await page.waitForFunction(() => !!window.App?.routers.mainRouter);
  return page;
}

/**
 * Returns one line for each finding, and an empty list if there are none. The check runs inside
 * the page, where the constants of this module do not exist: `axe` is the object on `window`
 * there, not the source text.
 */
async function findViolations(page: Page): Promise<string[]> {
  return page.evaluate(async () => {
    const { axe } = window as never as WithAxe;
    // axe leaves this rule out unless it is enabled by name.
    const rules = { 'target-size': { enabled: true } };
    const { violations } = await axe.run({ resultTypes: ['violations'], rules });
    // A rule that three elements break gives three lines, each with the HTML of its element.
    const found = violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
    // `scrollWidth` is a number from this moment, while `style` stays connected to the element and
    // can be used to change it.
    const { scrollWidth, style } = document.documentElement;
    if (scrollWidth > innerWidth) found.push('wider than its window');
    // The smallest screens have no room for twice the text.
    style.fontSize = innerWidth < 390 ? '160%' : '200%';
    // The width has to be read again here, because the number from above was measured with text of
    // normal size.
    if (document.documentElement.scrollWidth > innerWidth)
      found.push('wider than its window with large text');
    // All screens share one document, so the large text would otherwise remain for the next
    // screen.
    style.fontSize = '';
    if (!document.title.includes(' - ')) found.push('no name for the tab of the browser');
    return found.map((text) => `${window.App.sessionVars.currentPage}: ${text}`);
  });
}

/** Returns false if the address redirects to another screen. */
async function open(page: Page, name: string, pattern: string): Promise<boolean> {
  // Cuts off everything from the first bracket, then fills in one parameter: `offer/:id(/:tab)`
  // would become `offer/90`. Patterns can therefore have one required parameter at most.
  const fragment = pattern.replace(/\(.*/, '').replace(/:\w+/, '90');
  await page.evaluate((address) => {
    window.App.routers.mainRouter?.navigate(address, { trigger: true });
  }, fragment);
  // Polls until the result is truthy. Any of the three words ends the wait, while `false` means
  // that the screen is not ready yet.
  const answer = await page.waitForFunction(
    ([wanted, address]) => {
      // Asked first, because a popup may show before its page is complete. It counts as opened, so
      // it is examined as well.
      if (document.querySelector('.popup_outer')) return 'popup';
      const { sessionVars, routers } = window.App;
      if (routers.mainRouter?.fragment !== address) return 'elsewhere';
      // Loading screens have a status message.
      const said = [...document.querySelectorAll<HTMLElement>('main [role="status"]')];
      // Either the loader of the second popup region or a visible status message with an ellipsis.
      // Hidden messages may stay in the document and do not count.
      const isBusy =
        document.querySelector('#popupRegionSecond .loader_con_h') ||
        said.some((text) => (text.textContent ?? '').includes('…') && text.checkVisibility());
      return sessionVars.currentPage === wanted && !isBusy && 'page';
    },
    [name, fragment],
  );
  return (await answer.jsonValue()) !== 'elsewhere';
}

/** The narrowest supported window. */
const small = { width: 320, height: 640 };

// The first column has to match the values of `reader` below, or the row would examine no screens
// and still pass.
test.each([
  ['nobody', small, async () => {}],
  ['candidates', small, (page: Page) => logInCandidate(page, '1002')],
  ['candidates', phone, (page: Page) => logInCandidate(page, '2001', 'FIXED')],
  ['HR', small, (page: Page) => openKitAsHr(page, ['E200', 'FIXED'], 'Anjali Pillai')],
  ['HR', desk, (page: Page) => openKitAsHr(page, ['E100', 'DEMO'], 'Arjun Nair')],
])('all screens for %s are accessible in %o', async (who, size, logIn) => {
  const page = await openWithAxe(size);
  await logIn(page);
  if (who !== 'nobody') await page.locator('#headerRegion').waitFor();
  const found: string[] = [];
  for (const { page: name = '', pattern, open: isOpen, only } of routes) {
    // Assigns each route to one kind of reader. An open route belongs to 'nobody' even if it also
    // has `only`, so it is not examined again for those who have logged in.
    const reader = isOpen ? 'nobody' : only === 'employer' ? 'HR' : 'candidates';
    if (!name || reader !== who) continue;
    // A screen that redirects this person is left out. What is found on the others is collected,
    // so that one failure lists the problems of all screens.
    if (await open(page, name, pattern)) found.push(...(await findViolations(page)));
  }
  expect(found).toEqual([]);
});

/**
 * The accessible label comes first, then the text. If nothing has the focus, the active element is
 * the body, and the result is the text of the whole page.
 */
const focused = (page: Page) =>
  page.evaluate(
    () => document.activeElement?.getAttribute('aria-label') ?? document.activeElement?.textContent?.trim(),
  );

test('popups trap the focus, and restore it when they close', async () => {
  const page = await openWithAxe(desk);
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  for (const opener of ['Connect', 'Log Out', 'Reject']) {
    // Focus and Enter instead of a click, so that the opener has the focus which the popup must
    // give back.
    await button(page, opener).focus();
    await page.keyboard.press('Enter');
    const popup = page.locator('.popup_outer');
    await popup.waitFor();
    expect(await findViolations(page)).toEqual([]);
    // The page behind the popup cannot be focused.
    for (let step = 0; step < 8; step++) {
      // The first of the eight rounds checks where the focus is when the popup opens, the others
      // where the Tab key has moved it.
      expect(
        await page.evaluate(() => !document.activeElement?.closest('#bodyHeightRegion, #menuRegion')),
      ).toBe(true);
      await page.keyboard.press('Tab');
    }
    await untilRead(page);
    await page.keyboard.press('Escape');
    await popup.waitFor({ state: 'detached' });
    expect(await focused(page)).toBe(opener);
  }
});

test('going back returns the focus to the card that led to the page', async () => {
  const page = await openWithAxe(desk);
  await openKitAsHr(page, ['E100', 'DEMO'], 'Arjun Nair');
  const card = (name: RegExp) => page.locator('main').getByRole('button', { name });
  const openAndReturn = async (name: RegExp) => {
    await card(name).press('Enter');
    // The card disappears with its page. Without this wait, Back could be pressed too early.
    await card(name).waitFor({ state: 'detached' });
    await button(page, 'Back').press('Enter');
    // Both locators must match the same element: the focused card has to be the one that was
    // opened.
    await page.locator('[data-card]:focus').and(card(name)).waitFor();
  };
  await openAndReturn(/^Family/);
  await button(page, 'Statistics').press('Enter');
  // These cards are drawn after the numbers have loaded.
  await openAndReturn(/Job Offer Accepted/);
});

test('the menu on phones can be used by keyboard', async () => {
  const page = await openWithAxe(phone);
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  const menu = button(page, 'Menu');
  await menu.focus();
  await page.keyboard.press('Enter');
  await button(page, 'offer details').waitFor();
  await page.keyboard.press('Tab');
  expect(await focused(page)).toBe('offer details');
  expect(await findViolations(page)).toEqual([]);
  await page.keyboard.press('Escape');
  expect(await focused(page)).toBe('Menu');
  // Opens the menu again, so that the change of size below meets an open menu.
  await page.keyboard.press('Enter');
  // In landscape, the menu is always visible next to the page.
  await page.setViewportSize({ width: phone.height, height: phone.width });
  // A trial waits until the button could be clicked, but does not click it.
  await button(page, 'Application status').click({ trial: true });
  await page.setViewportSize(phone);
  // The change of size closes the menu a frame later.
  await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done, 50))));
  // Small phones in landscape have no room for it, nor for a bar at the bottom.
  await page.setViewportSize({ width: 667, height: 375 });
  const bottom = (place: Locator) => place.evaluate((it) => it.getBoundingClientRect().bottom);
  // The button ends above the lower edge of the header, so it is not in a bar at the bottom.
  expect(await bottom(menu)).toBeLessThan(await bottom(page.locator('#headerRegion')));
  await menu.press('Enter');
  await button(page, 'Company Info').press('Enter');
  await expect.poll(() => focused(page)).toBe('Company Info');
  // The menu entry has the same text as the heading, so the text alone does not prove that the
  // focus has moved to the new page.
  expect(
    await page.getByRole('heading', { name: 'Company Info' }).evaluate((it) => it === document.activeElement),
  ).toBe(true);
});
