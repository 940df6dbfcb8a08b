// Run it manually after a build: `node --import tsx scripts/benchmark.ts`. Measures how soon the login form
// appears on a slow phone and network, compared with a page that has only one input field. To compare builds,
// pass their folders.
import { createServer as createPlainServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import type { FastifyInstance } from 'fastify';
import { type Browser, chromium } from 'playwright-core';
import { createServer } from '../server/app';
import { findChromium, root } from './tools.mjs';

const rounds = 15;

/** Runs in the page and records when the first visible input field has been painted. */
const watchForInput = `
  const look = () => document.querySelector('input')?.offsetParent
    ? requestAnimationFrame(() => setTimeout(() => { window.shown = performance.now(); }))
    : requestAnimationFrame(look);
  requestAnimationFrame(look);
`;

const plainPage = '<!doctype html><meta name="viewport" content="width=device-width"><input>';

const plain = createPlainServer((_, response) => {
  response.setHeader('content-type', 'text/html').end(plainPage);
});
await new Promise<void>((ready) => plain.listen(0, '127.0.0.1', ready));
const builds = process.argv.slice(2);
const applications = new Map<string, FastifyInstance>();
for (const dist of builds.length ? builds : [join(root, 'dist')]) {
  applications.set(dist, await createServer({ dist }));
}
const addresses = { 'one input field': `http://127.0.0.1:${(plain.address() as AddressInfo).port}/` };
for (const [dist, application] of applications) {
  Object.assign(addresses, { [dist]: await application.listen({ port: 0, host: '127.0.0.1' }) });
}

const browser = await chromium.launch({ executablePath: findChromium() });
const times: Record<string, number[]> = {};
for (let round = 0; round < rounds; round += 1) {
  for (const [name, address] of Object.entries(addresses)) {
    times[name] = [...(times[name] ?? []), await untilInputShows(browser, address)];
  }
}
let plainTime = 0;
for (const [name, measured] of Object.entries(times)) {
  const median = measured.sort((a, b) => a - b)[Math.floor(rounds / 2)] ?? 0;
  plainTime ||= median;
  const all = measured.map((time) => time.toFixed(0)).join(', ');
  console.log(`${name}: ${median.toFixed(0)} ms, ${(median / plainTime).toFixed(2)} times (${all})`);
}
await browser.close();
for (const application of applications.values()) await application.close();
plain.close();

/** Milliseconds from the start of the navigation until an input field has been painted. */
async function untilInputShows(browser: Browser, address: string): Promise<number> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const bytesPerSecond = 9_000_000 / 8;
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 60,
    downloadThroughput: bytesPerSecond,
    uploadThroughput: bytesPerSecond,
  });
  await page.addInitScript({ content: watchForInput });
  await page.goto(address, { waitUntil: 'commit' });
  const shown = await page.waitForFunction(() => (window as { shown?: number }).shown);
  const time = (await shown.jsonValue()) as number;
  await context.close();
  return time;
}
