// Steps to set a quick PIN on a phone, and to log in with it.
import type { Page } from 'playwright-core';
import { button, expectAlert } from './steps';

/** Taps keys of the PIN pad: digits, or "back_space". */
export function tap(page: Page, keys: Iterable<string>): Promise<void> {
  return page.locator('.pin_pad').evaluate(
    (pad, values) => {
      for (const value of values) pad.querySelector<HTMLElement>(`[value="${value}"]`)?.click();
    },
    [...keys],
  );
}

export async function logInWithPin(page: Page, pin: string): Promise<void> {
  await page.getByLabel('Subscription ID').fill('DEMO');
  await tap(page, pin);
  await button(page, 'Login').click();
}

export const pinIsSet = (page: Page) => expectAlert(page, 'Quick pin has been set successfully');

/** Enters a one-time password and types the new PIN twice. */
export async function typeNewPin(page: Page, link: string, pin: string, applicant = '1001'): Promise<void> {
  await page.getByLabel('Subscription ID').fill('DEMO');
  await button(page, link).click();
  await page.getByLabel('Applicant ID').fill(applicant);
  await page.getByLabel('Applicant ID').press('Enter');
  await page.getByPlaceholder('OTP').fill('12345');
  await page.getByPlaceholder('OTP').press('Enter');
  await page.getByText('Set your quick pin').waitFor();
  await tap(page, pin + pin);
}

export async function choosePin(page: Page, link: string, pin: string, applicant?: string): Promise<void> {
  await typeNewPin(page, link, pin, applicant);
  await pinIsSet(page);
}
