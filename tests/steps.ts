// What people do on every screen.
import type { Page } from 'playwright-core';

/** By its whole name, or by an expression that finds it. */
export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** The part of the address that names the screen. */
export const hash = (page: Page) => new URL(page.url()).hash;

export async function typeAddress(page: Page, fragment: string): Promise<void> {
  await page.evaluate((typed) => {
    location.hash = typed;
  }, fragment);
}

/** An alert says so, and is closed. */
export async function told(page: Page, text: string): Promise<void> {
  await page.locator('.subject_h', { hasText: text }).waitFor();
  await button(page, 'Okay').click();
}

/** What stands in the paper that a press opens: its window is there before its address. */
export async function paperBehind(page: Page, press: () => Promise<void>): Promise<string> {
  const opening = page.waitForEvent('popup');
  await press();
  const paper = await opening;
  await paper.waitForURL(({ pathname }) => !pathname.endsWith('/form.html'), { waitUntil: 'commit' });
  return (await fetch(paper.url())).text();
}

/** One of the ways on HR's dashboard. */
export async function openTile(page: Page, name: string): Promise<void> {
  await page.locator('.employer_tiles').getByRole('button', { name }).click();
}

export async function logOut(page: Page): Promise<void> {
  // A phone has its menu behind a button.
  const menu = button(page, 'Menu');
  if (await menu.isVisible()) await menu.click();
  await button(page, 'Log Out').click();
  await button(page, 'Yes').click();
}
