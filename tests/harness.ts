// What the journeys stand on: the application as it is served, in a real browser, on a phone or a desk.
import { randomUUID } from 'node:crypto';
import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import { findChromium } from '../scripts/tools.mjs';
import { createServer } from '../server/app';
import type { Application as Running } from '../src/app/app';
import type { ProcessRecord, SessionVars } from '../src/app/session';
import type { Settings } from '../src/config/settings';
import type { chatController } from '../src/service/chat/chat-controller';

declare global {
  interface Window {
    /** Where a page has the running application. */
    App: Running & {
      settings: Settings;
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
  /** Errors that the page did not expect; a journey ends with none. */
  errors: string[];
}

/** What the servers were asked, and by whom: "DEMO/1002". */
interface Call {
  operation: string;
  identity: string;
  /** Nothing where the servers have refused to read it. */
  fields?: Record<string, unknown>;
}

export interface Application {
  address: string;
  /** Opens a start page in a fresh browser profile; `settings` are those of another deployment. */
  visit(
    path?: string,
    size?: { width: number; height: number },
    settings?: Partial<Settings>,
  ): Promise<Visit>;
  /**
   * The stand-in servers' own door: makes operations fail or all answers loose, lets time pass, seeds the data again,
   * lists what came in.
   */
  server<Answer>(
    door: 'fault' | 'answers' | 'clock' | 'reset' | 'calls' | 'events',
    body?: object,
  ): Promise<Answer>;
  /** Every call since the last reset, or those of these operations. */
  calls(...operations: string[]): Promise<Call[]>;
  /** Stops the servers, and starts new ones at the same address once `meanwhile` is over. */
  restart(meanwhile?: () => Promise<unknown>): Promise<void>;
  close(): Promise<void>;
}

/** `ANSWERS=loose` before the command gives loose answers to every journey. */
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
      // A camera that sees a clock, a microphone that beeps, and nobody who has to permit them.
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
    ],
  });
  const application: Application = {
    address,
    async visit(path = '/', size = phone, settings = {}) {
      const context = await browser.newContext({ viewport: size, hasTouch: size === phone });
      const page = await context.newPage();
      await page.addInitScript(deploy, settings);
      const errors: string[] = [];
      page.on('pageerror', (error) => errors.push(error.message));
      await page.goto(address + path);
      return { page, errors };
    },
    async server(door, body = {}) {
      // What the last test left open would go on asking the servers, and take its share of the processor.
      if (door === 'reset') await Promise.all(browser.contexts().map((context) => context.close()));
      const asking = door === 'calls' || door === 'events';
      const change = {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify(body),
      };
      const answer = await fetch(`${address}/__test/${door}`, asking ? {} : change);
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

/** Runs in the page: the settings change as the application puts itself on the global object, before it starts. */
function deploy(settings: Partial<Settings>): void {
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

/** Logs a candidate in with the one-time password that every demonstration login has. */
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
