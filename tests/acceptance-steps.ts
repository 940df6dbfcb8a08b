// Steps to sign an offer and record the acceptance video.
import type { Page } from 'playwright-core';
import { button } from './steps';

/** Draws a wave. */
export async function sign(page: Page): Promise<void> {
  const sheet = page.getByRole('img', { name: 'Sign here' });
  await sheet.scrollIntoViewIfNeeded();
  const { x = 0, y = 0, width = 0 } = (await sheet.boundingBox()) ?? {};
  const at = (share: number) => [x + width * (0.1 + share * 0.8), y + 90 + 50 * Math.sin(share * 9)] as const;
  await page.mouse.move(...at(0));
  await page.mouse.down();
  for (let step = 1; step <= 50; step++) await page.mouse.move(...at(step / 50));
  await page.mouse.up();
}

export async function recordAnswers(page: Page): Promise<void> {
  await page.getByText('Please say your full name').waitFor();
  await page.getByText(/^Timer 0 : \d\d$/).waitFor();
  // The second tap of a double tap must not press "Finish", which appears below the finger.
  await button(page, 'Next').dblclick({ position: { x: 20, y: 40 } });
  await page.getByText('Please read these digits aloud.').waitFor();
}
