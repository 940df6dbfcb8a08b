// The end of a session: however it ends, the next person on the same device sees and sends nothing of the last.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { settings } from '../src/config/settings';
import { decryptSalted } from '../src/lib/ciphers';
import { serveAfresh } from './afresh';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { button, hash, logOut, openTile, told, typeAddress } from './steps';

const application = await serveAfresh();

const invalidToken = { reply: { DataList: [], Message: 'Invalid Token' } };
const loginForm = (page: Page) => page.getByLabel('Subscription ID');

/** What the application still knows, and what it has stored, in the clear. */
async function traces(page: Page): Promise<string> {
  const [memory, stored] = await page.evaluate(() => {
    const { sessionVars, models, chat, pages, views } = window.App;
    const screens = Object.keys({ ...pages, ...views });
    return [
      JSON.stringify([sessionVars, models.user?.attributes, chat, screens]),
      { ...localStorage },
    ] as const;
  });
  const passphrase = settings.backstairs;
  return memory + Object.values(stored).map((value) => decryptSalted(value, passphrase));
}

const anybody = /DEMO|Arjun|Software|Accepted|\b(100\d|E100)\b|Token":"\w|dashboard/i;

async function expectNobody(page: Page): Promise<void> {
  await loginForm(page).waitFor();
  await page.locator('#popupRegionSecond').waitFor({ state: 'hidden' });
  expect(await page.evaluate(() => document.activeElement?.id)).toBe('bodyRegion');
  expect(await traces(page)).not.toMatch(anybody);
  // A step back leads nowhere either.
  await page.goBack();
  await loginForm(page).waitFor();
}

test.each([
  ['agrees', {}],
  ['refuses', { reply: { DataList: [{ LogOutFromOnBoardingStatus: 'Failed' }] } }],
  ['fails', { status: 500 }],
  ['hangs', { hang: true }],
])('a candidate who logs out is forgotten when the server %s', async (_, fault) => {
  const { page, errors } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  if (Object.keys(fault).length) {
    await application.server('fault', { operation: 'LogOutFromOnBoarding', ...fault });
  }
  await logOut(page);
  await expectNobody(page);
  expect(errors).toEqual([]);
});

test('two tabs: each goes by its own person until somebody logs in in the other one', async () => {
  const { page: first } = await application.visit('/', desk);
  await logInCandidate(first, '1002');
  await first.getByText('Days to Join').waitFor();

  const second = await first.context().newPage();
  await second.goto(application.address);
  await loginForm(second).waitFor();
  // A look at the login elsewhere takes nothing from the person here.
  await button(first, 'Documents').click();
  await first.getByRole('heading', { name: 'Your documents' }).waitFor();

  await logInEmployer(second);
  await second.getByText('What would you like to do today?').waitFor();
  await first.getByText('somebody has logged in in another tab').waitFor();
  await button(first, 'Okay').click();
  await loginForm(first).waitFor();
  expect(await first.evaluate(() => window.App.sessionVars.AuthToken)).toBeUndefined();

  // Nothing that happens in the first tab now reaches the second.
  await loginForm(first).fill('FIXED');
  await button(second, 'Home').click();
  await logOut(second);
  await expectNobody(second);
  const calls = await application.calls();
  const ended = calls.filter(({ operation }) => /LogOut|sign_in/.test(operation));
  expect(ended.map(({ operation, identity }) => `${operation} ${identity}`)).toEqual([
    'LogOutFromOnBoarding DEMO/1002',
    'sign_in DEMO/E100',
  ]);
});

test('of two people who log in at the same moment, one stays', async () => {
  const { page: first, errors } = await application.visit('/', desk);
  const second = await first.context().newPage();
  await second.goto(application.address);
  await application.server('fault', { operation: 'GetApplicantInfoMser', hang: true });
  await logInCandidate(first, '1002');
  await expect.poll(() => application.calls('GetApplicantInfoMser')).toHaveLength(1);
  await logInCandidate(second, '1016');
  await second.getByText('Days to Join').waitFor();
  await told(first, 'somebody has logged in in another tab');
  await loginForm(first).waitFor();
  expect(errors).toEqual([]);
});

test('the session of an HR user who only closed the tab ends when the next person comes', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await page.getByText('What would you like to do today?').waitFor();
  const next = await page.context().newPage();
  await page.close();
  await next.goto(application.address);
  await expect.poll(() => application.calls('sign_in')).toMatchObject([{ identity: 'DEMO/E100' }]);
});

test('whoever opens the login without logging out is logged out', async () => {
  const { page } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  await typeAddress(page, '');
  await page.getByText('Days to Join').waitFor();
  await typeAddress(page, 'user_login');
  await expectNobody(page);
  expect(await application.calls('LogOutFromOnBoarding')).toHaveLength(1);
});

test("HR opens no candidate's own pages, and reads nothing of the last candidate", async () => {
  const { page } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  await logOut(page);
  await loginForm(page).waitFor();
  await logInEmployer(page);
  await page.getByText('What would you like to do today?').waitFor();
  expect(await traces(page)).not.toMatch(/Arjun|Software|1002/);
  for (const address of ['dashboard', 'home', 'myprofile', 'candidateStageStatus', 'setQp']) {
    await typeAddress(page, address);
    await expect.poll(() => hash(page)).toBe('#employerDashboard');
    expect(await page.getByText('What would you like to do today?').isVisible()).toBe(true);
  }
});

test('a phone whose application was closed has its last session ended when it starts again', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  // Somebody who is logged in is led on by a notification, not out.
  await page.evaluate(() =>
    window.simulatedPhone?.openNotification({ additionalData: { view_name: 'Document_Upload' } }),
  );
  await page.getByRole('heading', { name: 'Your documents' }).waitFor();

  const next = await page.context().newPage();
  await page.close();
  await next.goto(`${application.address}/android.html`);
  await next.locator('.login').waitFor();
  await expect.poll(() => traces(next)).not.toMatch(anybody);
  expect(await application.calls('LogOutFromOnBoarding')).toMatchObject([{ identity: 'DEMO/1002' }]);
});

test('a browser never takes a session up again, and lets the next person type at once', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  await application.server('fault', { operation: 'LogOutFromOnBoarding', hang: true });
  await page.reload();
  await loginForm(page).fill('FIXED');
  await page.getByLabel('Applicant ID').fill('2001');
  await expect.poll(() => traces(page)).not.toMatch(/DEMO|Arjun|\b1002\b/);
  await button(page, 'OTP').click();
  await page.locator('.read_otp_val_h').waitFor();
});

test('a candidate leaves by the back key of the phone', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  await page.evaluate(() => window.simulatedPhone?.pressBack());
  await page.getByText('Are you sure you want to logout without accepting the job offer?').waitFor();
  await button(page, 'Yes').click();
  await expectNobody(page);
});

test('a candidate whose session has ended at the server is told, then forgotten', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  await application.server('fault', { operation: 'GetOfferLetter', ...invalidToken });
  await button(page, 'Download').click();
  await told(page, 'Session has been expired, please try login again');
  await expectNobody(page);
});

test('the login after the session of an HR user has ended is that of HR', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await application.server('fault', { operation: 'GetStatisticsEmployeeWise', ...invalidToken });
  await openTile(page, 'Statistics');
  await told(page, 'Session has been expired, please try login again');
  await page.getByLabel('Company Code').waitFor();
});

test('what was typed for the offer waits for the same person when the session ends', async () => {
  const { page } = await application.visit('/', desk);
  const openForm = async (applicant: string) => {
    await logInCandidate(page, applicant);
    await button(page, 'Reject').click();
    await page.locator('.reject_reason_h option[value="4"]').waitFor({ state: 'attached' });
  };
  const typed = () =>
    Promise.all([
      page.locator('.reject_reason_h').inputValue(),
      page.locator('.reject_remarks_h').inputValue(),
    ]);
  await openForm('1001');
  await page.locator('.reject_reason_h').selectOption('4');
  await page.locator('.reject_remarks_h').fill('My employer has asked me to stay');
  await application.server('fault', { operation: 'SaveOfferedDetails', ...invalidToken });
  await button(page, 'Submit').click();
  await button(page, 'Okay').click();
  await loginForm(page).waitFor();

  await openForm('1001');
  expect(await typed()).toEqual(['4', 'My employer has asked me to stay']);
  await page.keyboard.press('Escape');
  await button(page, 'Log Out').click();
  await page.getByText('What you have typed and not saved or sent will be lost.').waitFor();
  await button(page, 'Yes').click();
  await openForm('1014');
  expect(await typed()).toEqual(['', '']);
});

test.each([
  ['from the menu', logOut],
  [
    'by the back button',
    async (page: Page) => {
      await button(page, 'Back').click();
      await button(page, 'Yes').click();
    },
  ],
])('HR leaves %s, and a candidate follows on the same device', async (_, leave) => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await page.getByText('What would you like to do today?').waitFor();
  await leave(page);
  await expectNobody(page);

  const before = (await application.calls()).length;
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  expect(await button(page, 'Statistics').isVisible()).toBe(false);
  const calls = await application.calls();
  const people = new Set(calls.slice(before).map(({ identity }) => identity));
  expect([...people].filter(Boolean)).toEqual(['DEMO/1001']);
});

/** In the middle of work: home asks the service what follows when the offer's deadline passes. */
async function useTokenThatRanOut(page: Page): Promise<() => Promise<string[]>> {
  const calls = async () => {
    const all = await application.calls();
    return all.map(({ operation }) => operation).filter((operation) => operation !== 'EventLog');
  };
  const before = (await calls()).length;
  await page.evaluate(() => {
    const { models, views } = window.App;
    models.user?.set('mServiceJWT', 'one that has run out');
    (views.home as unknown as { onExpired(): void }).onExpired();
  });
  return async () => (await calls()).slice(before);
}

test('a bearer token that runs out in the middle of work is renewed without a word', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  const asked = await useTokenThatRanOut(page);
  await expect.poll(asked).toEqual(['GetApplicantInfoMser', 'RefreshToken', 'GetApplicantInfoMser']);
  expect(await page.getByRole('alertdialog').count()).toBe(0);
  expect(await page.getByText('Congratulations!').isVisible()).toBe(true);
});

test('a server that refuses every token says so once, and the login follows', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  const errorMessge = 'Provided Auth Token does not exists or expired';
  await application.server('fault', {
    operation: 'RefreshToken',
    reply: { code: 0, data: { errorMessge } },
    times: 99,
  });
  const asked = await useTokenThatRanOut(page);
  await told(page, 'Session has been expired, please try login again');
  await expectNobody(page);
  expect(await asked()).toEqual(['GetApplicantInfoMser', 'RefreshToken', 'LogOutFromOnBoarding']);
});
