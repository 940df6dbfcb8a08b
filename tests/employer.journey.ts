// HR's day: what the role allows, and how many candidates are where.
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, desk, logInEmployer, serveApplication } from './harness';

let application: Application;
beforeAll(async () => {
  application = await serveApplication();
});
beforeEach(() => application.server('reset'));
afterAll(() => application.close());

const tile = (page: Page, name: string) =>
  page.locator('.employer_tiles').getByRole('button', { name, exact: false });

test('who does not onboard has no way to the candidates, who does has every one', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page, 'E102');
  await page.locator('.statistics_h.card:disabled').waitFor();
  expect(await page.locator('.employer_tiles button:enabled strong').allInnerTexts()).toEqual([
    'Recent Chats',
  ]);
  for (const item of ['Add new candidate', 'Statistics', 'Candidate Upload'])
    expect(await page.getByRole('navigation', { name: 'Menu' }).getByText(item).isEnabled()).toBe(false);

  // The servers do not rely on that.
  await page.evaluate(() => {
    location.hash = 'addtoCandidateList';
  });
  await page.getByText('Your candidates could not be loaded.').waitFor();

  await page.getByRole('button', { name: 'Log Out' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await logInEmployer(page);
  await tile(page, 'Statistics').click();
  await page.locator('.statistics_click_h').first().waitFor();
});
