// What happens between the page and its servers.
import type { Page } from 'playwright-core';

/** The servers do their work, and the answer is lost on its way. */
export async function loseAnswers(page: Page, operation: string, times?: number): Promise<void> {
  await page.route(`**/${operation}`, (route) => route.fetch().then(() => route.abort()), { times });
}

/** Requests wait on their way until the function that comes back is called. */
export async function holdBack(page: Page, requests: string, times?: number): Promise<() => void> {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(requests, (route) => released.then(() => route.continue()), { times });
  return release;
}

/** Other servers would answer otherwise. */
export async function changeReplies<Reply>(
  page: Page,
  requests: string,
  change: (reply: Reply) => void,
): Promise<void> {
  await page.route(requests, async (route) => {
    const response = await route.fetch();
    const reply = (await response.json()) as Reply;
    change(reply);
    await route.fulfill({ response, json: reply });
  });
}
