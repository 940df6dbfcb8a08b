// Steps that most journeys need.
import type { Page } from 'playwright-core';

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

export const hash = (page: Page) => new URL(page.url()).hash;

export async function typeAddress(page: Page, fragment: string): Promise<void> {
  await page.evaluate((typed) => {
    location.hash = typed;
  }, fragment);
}

/** The application refreshes its data when the page becomes visible again. */
export const comeBack = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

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

/** The content of a document that opens in a new window. The window is empty at first. */
export async function documentOpenedBy(page: Page, press: () => Promise<void>): Promise<string> {
  const opening = page.waitForEvent('popup');
  await press();
  const paper = await opening;
  await paper.waitForURL(({ pathname }) => !pathname.endsWith('/form.html'), { waitUntil: 'commit' });
  return (await fetch(paper.url())).text();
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
