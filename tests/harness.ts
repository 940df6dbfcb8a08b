// Starts the servers and a browser for the journeys, and has the steps to log in.
import { randomUUID } from 'node:crypto';
import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { findChromium } from '../scripts/tools.mjs';
import { createServer } from '../server/app';
import type { Application as Running } from '../src/app/app';
import type { ProcessRecord, SessionVars } from '../src/app/session';
import type { Settings } from '../src/config/settings';
import type { chatController } from '../src/service/chat/chat-controller';

declare global {
  interface Window {
    /** The running application. */
    App: Running & {
      settings: Settings;
      loadConsole(): Promise<unknown>;
      session: ProcessRecord;
      sessionVars: SessionVars;
      chat?: typeof chatController;
    };
  }
}

export const phone = { width: 390, height: 844 };
export const desk = { width: 1280, height: 800 };

export interface Visit {
  page: Page;
  /** Uncaught errors of the page. */
  errors: string[];
}

/** A request to the servers. */
interface Call {
  operation: string;
  /** The company and person, for example "DEMO/1002". */
  identity: string;
  /** Undefined if the servers have rejected the request. */
  fields?: Record<string, unknown>;
}

export interface Application {
  address: string;
  /** Opens a page in a new browser profile. `settings` override those of the application. */
  visit(
    path?: string,
    size?: { width: number; height: number },
    settings?: Partial<Settings>,
  ): Promise<Visit>;
  /** Calls the endpoints in `server/test-controls.ts`. */
  server<Answer>(
    endpoint: 'fault' | 'answers' | 'clock' | 'reset' | 'calls' | 'events',
    body?: object,
  ): Promise<Answer>;
  /** All requests since the last reset, or only those for the given operations. */
  calls(...operations: string[]): Promise<Call[]>;
  /** Restarts the servers at the same address. `meanwhile` runs while they are stopped. */
  restart(meanwhile?: () => Promise<unknown>): Promise<void>;
  close(): Promise<void>;
}

const disabledFeatures = [
  // Hidden pages of the address bar. Full Chromium loads them for each browser profile, even without a window.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxFullPopup',
  // Playwright's own list, which this one replaces.
  'AimEnabled',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'SuppressFullscreenFromUnfocusedView',
  'TcpPortRandomizationWin',
  'ThirdPartyStoragePartitioning',
];

/** With the environment variable `ANSWERS=loose`, all journeys get loose replies (see `server/loose-replies.ts`). */
export async function serveApplication(answers = process.env.ANSWERS): Promise<Application> {
  process.env.VELKHR_TEST = '1';
  const stateFile = join(tmpdir(), `journey-${randomUUID()}.jsonl`);
  const start = () =>
    createServer({
      dist: process.env.VELKHR_DIST ?? resolve(import.meta.dirname, '../dist'),
      stateFile,
      loose: answers === 'loose',
    });
  let server = await start();
  const address = await server.listen({ port: 0, host: '127.0.0.1' });
  const browser: Browser = await chromium.launch({
    executablePath: findChromium(),
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--no-first-run',
      // One process for each browser profile. By default, a second one starts in case it is needed.
      '--renderer-process-limit=1',
      '--disable-site-isolation-trials',
      `--disable-features=${disabledFeatures}`,
      // Simulate a camera and a microphone, and allow access to them.
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
    ],
  });
  const application: Application = {
    address,
    async visit(path = '/', size = phone, settings = {}) {
      const context = await browser.newContext({ viewport: size, hasTouch: size === phone });
      const page = await context.newPage();
      await page.addInitScript(overrideSettings, settings);
      const errors: string[] = [];
      page.on('pageerror', (error) => errors.push(error.message));
      await page.goto(address + path);
      return { page, errors };
    },
    async server(endpoint, body = {}) {
      // Pages of the last test would continue to send requests.
      if (endpoint === 'reset') await Promise.all(browser.contexts().map(closePages));
      const isQuery = endpoint === 'calls' || endpoint === 'events';
      const change = {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify(body),
      };
      const answer = await fetch(`${address}/__test/${endpoint}`, isQuery ? {} : change);
      return answer.json() as never;
    },
    async calls(...operations) {
      const all = await application.server<Call[]>('calls');
      return operations.length ? all.filter(({ operation }) => operations.includes(operation)) : all;
    },
    async restart(meanwhile) {
      await server.close();
      await meanwhile?.();
      server = await start();
      await server.listen({ port: Number(new URL(address).port), host: '127.0.0.1' });
    },
    async close() {
      await browser.close();
      await server.close();
      rmSync(stateFile, { force: true });
    },
  };
  return application;
}

/** The test may have ended while a page was still refreshing its data. */
async function closePages(context: BrowserContext): Promise<void> {
  await Promise.all(context.pages().map((page) => page.unrouteAll({ behavior: 'ignoreErrors' })));
  await context.close();
}

/** Runs in the page. Changes the settings after the application has set `window.App` and before it starts. */
function overrideSettings(settings: Partial<Settings>): void {
  let application: { settings: Settings } | undefined;
  Object.defineProperty(window, 'App', {
    get() {
      return application;
    },
    set(started) {
      application = started;
      Object.assign(started.settings, settings);
    },
  });
}

export async function logInCandidate(page: Page, applicant: string, company = 'DEMO'): Promise<void> {
  await page.getByLabel('Subscription ID').fill(company);
  await page.getByLabel('Applicant ID').fill(applicant);
  await page.getByRole('button', { name: 'OTP', exact: true }).click();
  await page.locator('.read_otp_val_h').fill('12345');
  await page.getByRole('button', { name: 'Accept' }).click();
}

export async function logInEmployer(page: Page, code = 'E100', company = 'DEMO'): Promise<void> {
  await page.getByRole('tab', { name: 'Employer' }).click();
  await page.getByLabel('Company Code').fill(company);
  await page.getByLabel('Employee Code').fill(code);
  await page.getByLabel('Password', { exact: true }).fill('demo1234');
  await page.getByRole('button', { name: 'Login', exact: true }).click();
}
