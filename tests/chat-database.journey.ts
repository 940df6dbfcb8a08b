// The local chat database. This needs a real browser, which stores it as a file.
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, logInCandidate, serveApplication } from './harness';

let application: Application;
/**
 * `ask` uses whatever page this holds, so a test that puts another one here has to put the first
 * one back.
 */
let page: Page;
// All tests share this page and its database, and depend on their order: the first one opens the
// database, which the next ones use without opening it.
beforeAll(async () => {
  application = await serveApplication();
  ({ page } = await application.visit());
  await logInCandidate(page, '1002');
});
afterAll(() => application.close());

type Report = Record<string, unknown>;
type Operation = (...values: unknown[]) => unknown;

interface Shared {
  App: {
    loadConsole(): Promise<void>;
    controller: { dbController?: () => Promise<Record<string, Operation>> };
  };
}

/** Calls an operation and returns what it passes to its callback, or false if it rejects the call. */
async function ask(name: string, ...values: unknown[]): Promise<Report | false> {
  // Name and values are copied into the page, so they must be serializable. The callbacks cannot
  // be passed along and are created there.
  return page.evaluate(
    async ([name, values]) => {
      const { App } = window as never as Shared;
      await App.loadConsole();
      const store = await App.controller.dbController?.();
      return new Promise<Report | false>((resolve) => {
        const told = (report: unknown) => resolve(report as Report);
        // The same callback is passed for success and for failure, after the values, so the report
        // itself must tell which it was. An unknown name calls nothing and returns `undefined`, so
        // the promise stays open and the test runs into its time limit.
        if (store?.[name]?.(...values, told, told) === false) resolve(false);
      });
    },
    [name, values] as const,
  );
}

/**
 * A rejected call and a report without data both give an empty list. Use `ask` where the
 * difference matters.
 */
const rows = async (name: string, ...values: unknown[]) => {
  const report = await ask(name, ...values);
  return (report && (report.data as Report[])) || [];
};
/**
 * Messages are expected in the database in this form, made from their UTF-8 bytes: 'One' becomes
 * 'T25l'.
 */
const base64 = (text: string) => Buffer.from(text).toString('base64');

test('operations report a missing database, and reject missing values', async () => {
  expect(await ask('createProfileTable')).toEqual({
    Code: 0,
    errorData: 'Database connection is not open',
  });
  // The first value, the text of the message, is empty. That is rejected at once, without a
  // report.
  expect(await ask('saveChatMessages', '', 'e100', 'demo', '1002', true)).toBe(false);
  // The database's script does not arrive at first.
  await page.context().route(/worker/, (route) => route.abort());
  expect(await ask('openDefaultDataBase')).toMatchObject({ Code: 0 });
  await page.context().unroute(/worker/);
  // The failed attempt must not be remembered: the same call has to load the script again.
  expect(await ask('openDefaultDataBase')).toMatchObject({ Code: 1 });
  // Only one tab can use it.
  const first = page;
  // A tab of the same context shares its storage with the first one, which still has the database
  // open. From here on, `ask` talks to the new tab.
  page = await first.context().newPage();
  await page.goto(application.address);
  await page.waitForFunction(() => window.App);
  expect(await ask('openDefaultDataBase')).toMatchObject({ Code: 0 });
  await page.close();
  page = first;
});

test('a profile is stored encrypted in a single row, which is updated', async () => {
  const save = (text: string, company: string) => ask('insertUpdateDataInProfileTable', company, 'E1', text);
  // The database is open since the test before, but the table does not exist yet.
  expect(await save('early', 'demo')).toMatchObject({
    Code: 0,
    errorData: expect.stringMatching(/no such table/),
  });
  await ask('createProfileTable');
  expect(await save('{"name":"Arjun"}', 'Demo')).toMatchObject({ message: 'Data inserted as new record' });
  const first = await ask('getLoggedInEmployeeProfile', 'demo', 'e1');
  // 'Demo', 'DEMO' and 'demo' must all lead to the same row, as must 'E1' and 'e1'. Otherwise this
  // would insert a second one.
  expect(await save('{"name":"Maya"}', 'DEMO')).toMatchObject({
    message: 'Data updated in existing record',
  });
  const second = await ask('getLoggedInEmployeeProfile', 'demo', 'e1');
  // Takes out the two values that cannot be known beforehand. The date of creation is compared
  // with the second reading below.
  const { EmployeeProfile, CreatedDate, ...row } = (first as Report).data as Report;
  expect(row).toMatchObject({ ID: 1, UpdatedDate: null });
  // Encoding alone would give exactly this value, so a profile that was merely encoded would fail
  // here.
  expect(EmployeeProfile).not.toBe(base64('{"name":"Arjun"}'));
  expect(second).toMatchObject({ data: { ID: 1, CreatedDate, UpdatedDate: expect.any(String) } });
  expect(await ask('getLoggedInEmployeeProfile', 'demo', 'e2')).toEqual({
    Code: 0,
    message: 'No Data exist',
  });
});

test('messages with any characters are returned in order, also after a restart', async () => {
  // The company has a quotation mark and a semicolon, which would break a statement that was put
  // together from plain text.
  const person = ['de"mo; DROP', '1002'];
  expect(await ask('getMessagesFromSelectedPerson', 'E100', ...person)).toMatchObject({
    message: 'Table does not exist',
  });
  const texts = [`It's "ready"; --`, 'مرحبًا'];
  // The last value says whether the user sent the message. It is true for the first text and false
  // for the second, which gives the 1 and the 0 below.
  for (const text of texts) await ask('saveChatMessages', text, 'E100', ...person, text === texts[0]);
  // The reload ends the connection to the database, so what is read afterwards must come from
  // storage. The user has to log in and open the database again.
  await page.reload();
  await logInCandidate(page, '1002');
  await ask('openDefaultDataBase');
  const kept = await rows('getMessagesFromSelectedPerson', 'e100', ...person);
  expect(kept.map(({ ChatMessage, SendByMe }) => [ChatMessage, SendByMe])).toEqual([
    [base64(texts[0] ?? ''), 1],
    [base64(texts[1] ?? ''), 0],
  ]);
});

test('each contact has one row with the latest message and the unread count', async () => {
  const own = ['demo', '1002'];
  expect(await ask('commonChatTableGetData', ...own)).toMatchObject({
    Code: 2,
    message: 'Table dose not exist',
  });
  const save = (text: string, contact: string, unread: number) =>
    ask('commonChatTableInsertUpdate', text, contact, 'Leena', ...own, false, unread);
  await save('One', 'E100', 1);
  // Keeps the times of the messages apart, because the order of the list depends on them.
  await page.waitForTimeout(5);
  await save('Two', 'E101', 1);
  await page.waitForTimeout(5);
  // 'e100' has to find the row of 'E100'. 'Three' replaces 'One' there and moves the contact above
  // E101, and the count of 2 is then set to 0 by the next call.
  expect(await save('Three', 'e100', 2)).toMatchObject({ message: 'Data updated in existing record' });
  await ask('updateUnReadMessageCountInCommonChat', 'E100', 0, ...own);
  const list = await rows('commonChatTableGetData', ...own);
  expect(list.map(({ ChatMessage, UnReadCount }) => [ChatMessage, UnReadCount])).toEqual([
    [base64('Three'), 0],
    [base64('Two'), 1],
  ]);
  expect(await rows('getCommonChatOfAPerson', 'E101', ...own)).toHaveLength(1);
});
