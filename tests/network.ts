// Simulates network problems and other replies.
import type { Page } from 'playwright-core';

/** The server processes the request, but the page receives no reply. */
export async function loseReplies(page: Page, operation: string, times?: number): Promise<void> {
  await page.route(`**/${operation}`, (route) => route.fetch().then(() => route.abort()), { times });
}

/** The next request does not reach the server. Call this after `loseReplies` to lose the replies to later ones. */
export async function loseRequest(page: Page, operation: string): Promise<void> {
  await page.route(`**/${operation}`, (route) => route.abort(), { times: 1 });
}

/** Delays requests until the returned function is called. */
export async function delayRequests(
  page: Page,
  requests: string | RegExp,
  times?: number,
): Promise<() => void> {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(requests, (route) => released.then(() => route.continue()), { times });
  return release;
}

/**
 * If a connection breaks before the reply, Chromium sends the request again by itself, and the page only gets the second
 * reply.
 */
export async function repeatRequest(page: Page, operation: string): Promise<void> {
  await page.route(`**/${operation}`, (route) => route.fetch().then(() => route.continue()), { times: 1 });
}

export async function changeReplies<Reply>(
  page: Page,
  requests: string,
  change: (reply: Reply) => void,
): Promise<void> {
  await page.route(requests, async (route) => {
    const response = await route.fetch().catch(() => undefined);
    // The page was closed meanwhile.
    if (!response) return;
    const reply = (await response.json()) as Reply;
    change(reply);
    await route.fulfill({ response, json: reply });
  });
}
