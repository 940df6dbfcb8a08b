// Steps that most journeys need.
import type { Locator, Page } from 'playwright-core';

export const button = (page: Page | Locator, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

export const hash = (page: Page) => new URL(page.url()).hash;

export async function typeAddress(page: Page, fragment: string): Promise<void> {
  await page.evaluate((typed) => {
    location.hash = typed;
  }, fragment);
}

/** dd/mm/yyyy */
export const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toLocaleDateString('en-GB');

/** The number at the start of a text, such as "5,218 candidates". */
export const leadingNumber = (text: string) => Number.parseInt(text.replace(',', ''), 10);

/** The application refreshes its data when the page becomes visible again. */
export const comeBack = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

/**
 * Stops the timers of a page whose clock is simulated, so that a busy machine has time for everything else. The clock
 * has to jump ahead a little, because it cannot go back.
 */
export const stopClock = async (page: Page) =>
  page.clock.pauseAt(await page.evaluate(() => Date.now() + 30_000));

/** Popups ignore taps and keys at first. `click` waits for that by itself, but keys and "back" do not. */
export const untilRead = (page: Page) => page.locator('.unread').waitFor({ state: 'detached' });

/** Waits for an alert that contains the text, and closes it. */
export async function expectAlert(page: Page, text: string): Promise<void> {
  const alerts = page.locator('.subject_h');
  await alerts
    .filter({ hasText: text })
    .waitFor()
    .catch(async () => {
      throw new Error(`Expected the alert "${text}", but there is "${await alerts.allInnerTexts()}"`);
    });
  await button(page, 'Okay').click();
}

/** The address of a document that opens in a new window. Some browsers download PDFs, so the window has none. */
export async function addressOpenedBy(page: Page, press: () => Promise<void>): Promise<string> {
  const request = page
    .context()
    .waitForEvent('request', (sent) => sent.isNavigationRequest() && !sent.url().endsWith('/form.html'));
  await press();
  return (await request).url();
}

export async function documentOpenedBy(page: Page, press: () => Promise<void>): Promise<string> {
  return (await fetch(await addressOpenedBy(page, press))).text();
}

/** A tile on HR's dashboard. */
export async function openTile(page: Page, name: string): Promise<void> {
  await page.locator('.employer_tiles').getByRole('button', { name }).click();
}

export async function logOut(page: Page): Promise<void> {
  // On phones, the menu is closed at first.
  const menu = button(page, 'Menu');
  if (await menu.isVisible()) await menu.click();
  await button(page, 'Log Out').click();
  await button(page, 'Yes').click();
}
