// Steps for chats between a candidate and HR.
import type { Page } from 'playwright-core';
import { type Application, desk, logInCandidate, logInEmployer } from './harness';
import { button } from './steps';

export const box = (page: Page) => page.getByLabel('Your message');
/**
 * Waits for the connection itself. An open chat with its box does not prove that there is one.
 */
export const isConnected = (page: Page) => page.waitForFunction(() => window.App.chat?.isConnected);

export async function candidateWithHr(
  page: Page,
  applicant = '1002',
  name = 'Leena Kuriakose',
): Promise<void> {
  await logInCandidate(page, applicant);
  await button(page, 'Connect with your team').click();
  await button(page, `Chat ${name}`).click();
  // The box shows that the chat is open, not that messages can be sent already.
  await box(page).waitFor();
}

export async function hrWith(page: Page, name: string): Promise<void> {
  await logInEmployer(page);
  await page.locator('.recent_chats_h').click();
  await page.locator('.people.chats button', { hasText: name }).click();
  await box(page).waitFor();
}

/** Opening the recent chats connects at once. */
export async function connectColleague(page: Page): Promise<void> {
  await logInEmployer(page, 'E101');
  await page.locator('.recent_chats_h').click();
  await isConnected(page);
}

export async function say(page: Page, text: string): Promise<void> {
  // `fill` replaces a draft that is in the box. The step ends with the key press, so whoever needs
  // the delivery has to wait for it.
  await box(page).fill(text);
  await box(page).press('Enter');
}

/** Opens the chat on both sides. `prepare` runs before the login. */
export async function openChat(application: Application, prepare?: (page: Page) => Promise<void>) {
  const [joiner, hr] = [await application.visit(), await application.visit('/', desk)];
  // Whatever `prepare` sets up, such as a route for the connection or a simulated clock, has to be
  // in place before the login connects the chat.
  for (const { page } of [joiner, hr]) await prepare?.(page);
  await Promise.all([candidateWithHr(joiner.page), hrWith(hr.page, 'Arjun')]);
  // This line is part of the history. Once both sides show it, new messages can be told apart from
  // the old ones.
  for (const { page } of [joiner, hr]) await page.getByText('See you soon, Arjun.').waitFor();
  return { joiner: joiner.page, hr: hr.page, errors: [joiner.errors, hr.errors] };
}
