// The end of a session. The next user of the device must not see or send any data of the previous one.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { settings } from '../src/config/settings';
import { decryptSalted } from '../src/lib/ciphers';
import { dummyFile, pick } from './file-steps';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { startApplication } from './start-application';
import { button, expectAlert, hash, logOut, openTile, typeAddress, untilRead } from './steps';

/**
 * One server is started for the whole file and shared by every test. Several tests count its calls
 * exactly, so the record must not carry calls over from the test before.
 */
const application = await startApplication();

/**
 * Spread into a fault next to the name of an operation. The rejection of the session is in the
 * body of the reply, so no error status is set here.
 */
const invalidToken = { reply: { DataList: [], Message: 'Invalid Token' } };
const loginForm = (page: Page) => page.getByLabel('Subscription ID');

/** All data in memory and in the browser's storage, decrypted. */
async function remainingData(page: Page): Promise<string> {
  // This function runs in the browser and cannot see the imports above. That is why it takes
  // `settings` from `window.App`, and why it returns only strings and a plain object, which can be
  // passed back to the test.
  const [memory, stored] = await page.evaluate(() => {
    const { sessionVars, models, chat, pages, views, settings } = window.App;
    // Only the names of the screens are collected. A name is enough to show that a screen of the
    // session still exists: `personalData` contains "dashboard" and ignores case, so it also finds
    // `employerDashboard`.
    const screens = Object.keys({ ...pages, ...views });
    // A time may look like the number of a candidate.
    const withoutTimes = (name: string, value: unknown) => (name === 'lastAPIHitTime' ? undefined : value);
    // A copy, so that the `delete` below changes only what is examined and not the storage of the
    // page.
    const stored = { ...localStorage };
    // For the next login with a quick PIN.
    if (!settings.webApp) delete stored.SubscriptionName;
    return [
      JSON.stringify([sessionVars, models.user?.attributes, chat, screens], withoutTimes),
      stored,
    ] as const;
  });
  const passphrase = settings.backstairs;
  // Adding an array to a string joins its items with commas, so the result is one long text that a
  // single pattern can search.
  return memory + Object.values(stored).map((value) => decryptSalted(value, passphrase));
}

/**
 * The word boundaries keep longer numbers from matching: "1002" is found, but not the same digits
 * within "210025". An emptied token is accepted, because `Token":"` must be followed by a letter,
 * digit or underscore.
 */
const personalData = /DEMO|Arjun|Software|Accepted|\b(100\d|E100)\b|Token":"\w|dashboard/i;

/**
 * The order matters. The data is read once, without polling, so the form, the closed popup and the
 * focus must first show that the logout has finished. Going back comes last because it leaves the
 * page that was examined.
 */
async function expectLoggedOut(page: Page): Promise<void> {
  await loginForm(page).waitFor();
  await page.locator('#popupRegionSecond').waitFor({ state: 'hidden' });
  // Polled because the focus may move only after the popup has closed.
  await expect.poll(() => page.evaluate(() => document.activeElement?.id)).toBe('bodyRegion');
  expect(await remainingData(page)).not.toMatch(personalData);
  // The back button does not return to the session.
  await page.goBack();
  await loginForm(page).waitFor();
}

// The first item of each row completes the title, the second is the fault for the logout request.
// All four must end in the same state, so the page may depend neither on the content of the reply
// nor on its arrival.
test.each([
  ['confirms it', {}],
  ['rejects it', { reply: { DataList: [{ LogOutFromOnBoardingStatus: 'Failed' }] } }],
  ['fails', { status: 500 }],
  ['does not reply', { hang: true }],
])('the logout of a candidate removes all data, even if the server %s', async (_, fault) => {
  const { page, errors } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  // An empty object stands for a normal reply, and then no fault is set.
  if (Object.keys(fault).length) {
    await application.server('fault', { operation: 'LogOutFromOnBoarding', ...fault });
  }
  await logOut(page);
  await expectLoggedOut(page);
  expect(errors).toEqual([]);
});

test('a login in another tab ends the session in this one', async () => {
  const { page: first } = await application.visit('/', desk);
  await logInCandidate(first, '1002');
  await first.getByText('Days to Join').waitFor();

  // A page of the same context shares `localStorage` with the first one but has its own memory.
  // Two tabs of one browser behave in the same way.
  const second = await first.context().newPage();
  await second.goto(application.address);
  await loginForm(second).waitFor();
  // Opening the login page in another tab does not end the session.
  await button(first, 'Documents').click();
  await first.getByRole('heading', { name: 'Your documents' }).waitFor();

  await logInEmployer(second);
  await second.getByText('What would you like to do today?').waitFor();
  await first.getByText('somebody has logged in in another tab').waitFor();
  await button(first, 'Okay').click();
  await loginForm(first).waitFor();
  // The storage now belongs to the session of the second tab, so what is checked here is the
  // memory of the first.
  expect(await first.evaluate(() => window.App.sessionVars.AuthToken)).toBeUndefined();

  // The first tab can no longer affect the second.
  await loginForm(first).fill('FIXED');
  await button(second, 'Home').click();
  await logOut(second);
  await expectLoggedOut(second);
  const calls = await application.calls();
  const ended = calls.filter(({ operation }) => /LogOut|sign_in/.test(operation));
  // The list is exact. A second logout sent by the first tab, or one sent with the identity of the
  // wrong user, would make it differ.
  expect(ended.map(({ operation, identity }) => `${operation} ${identity}`)).toEqual([
    'LogOutFromOnBoarding DEMO/1002',
    'sign_in DEMO/E100',
  ]);
});

test('of two simultaneous logins in different tabs, only one remains', async () => {
  const { page: first, errors } = await application.visit('/', desk);
  const second = await first.context().newPage();
  await second.goto(application.address);
  await application.server('fault', { operation: 'GetApplicantInfoMser', hang: true });
  await logInCandidate(first, '1002');
  // The request of the first tab has to be the one that hangs. Without this wait, the second tab
  // might send its own first and take the fault.
  await expect.poll(() => application.calls('GetApplicantInfoMser')).toHaveLength(1);
  await logInCandidate(second, '1016');
  await second.getByText('Days to Join').waitFor();
  await expectAlert(first, 'somebody has logged in in another tab');
  await loginForm(first).waitFor();
  expect(errors).toEqual([]);
});

test("an HR user's session ends when the application is opened again after closing the tab", async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await page.getByText('What would you like to do today?').waitFor();
  // The new tab is in the same context, so it finds the storage the old one leaves behind. It
  // loads the application only after the old tab is closed, so no other tab is running it by then.
  const next = await page.context().newPage();
  await page.close();
  await next.goto(application.address);
  await expect.poll(() => application.calls('sign_in')).toMatchObject([{ identity: 'DEMO/E100' }]);
});

test('opening the login page logs the user out', async () => {
  const { page } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  // The empty address must leave the candidate logged in, so that the logout below can only come
  // from `user_login`.
  await typeAddress(page, '');
  await page.getByText('Days to Join').waitFor();
  await typeAddress(page, 'user_login');
  await expectLoggedOut(page);
  // Exactly one request, although `expectLoggedOut` has also gone back in the history by now.
  expect(await application.calls('LogOutFromOnBoarding')).toHaveLength(1);
});

test("HR cannot open candidates' pages, and sees no data of the previous candidate", async () => {
  const { page } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  await logOut(page);
  await loginForm(page).waitFor();
  await logInEmployer(page);
  await page.getByText('What would you like to do today?').waitFor();
  // `personalData` would be too strict here, since the HR user is logged in and has a company, a
  // token and a dashboard. Only traces of the candidate are searched for.
  expect(await remainingData(page)).not.toMatch(/Arjun|Software|1002/);
  for (const address of ['dashboard', 'home', 'myprofile', 'candidateStageStatus', 'setQp']) {
    await typeAddress(page, address);
    await expect.poll(() => hash(page)).toBe('#employerDashboard');
    // The right address alone would not prove that the right screen is shown.
    expect(await page.getByText('What would you like to do today?').isVisible()).toBe(true);
  }
});

/** Delays all further requests of the page. Its scripts and pictures still load. */
const delayData = (page: Page) =>
  page.route('**/*', (route) => {
    // Requests for data are neither continued nor aborted, so they stay pending and the page
    // remains in its loading state.
    if (!['fetch', 'xhr'].includes(route.request().resourceType())) return route.continue();
  });

test("while HR's lists are loading, they show nothing of another company", async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  await page.getByRole('combobox', { name: 'Requisition' }).click();
  await page.getByRole('option', { name: 'Ferry Captain' }).click();
  await page.getByLabel('Search Candidate').fill('a');
  // The list must have been filled before the logout, otherwise there would be nothing that could
  // reappear.
  await page.locator('.candidate-row').first().waitFor();
  await logOut(page);

  await logInEmployer(page, 'E200', 'FIXED');
  await page.getByText('What would you like to do today?').waitFor();
  // Set only after the login, whose own requests need their replies.
  await delayData(page);
  await openTile(page, 'Candidate Upload');
  // While this message is shown the new list has not arrived, so any row or value found below
  // would come from the previous user.
  await page.getByText('Loading your candidates').waitFor();
  expect(await page.locator('.candidate-row').count()).toBe(0);
  expect(await page.getByLabel('Search Candidate').inputValue()).toBe('');
  expect(await page.getByRole('combobox', { name: 'Requisition' }).inputValue()).toBe('');
});

test('the next candidate does not get the signature, files, remarks and messages of the last one', async () => {
  const { page } = await application.visit('/', desk);
  const openSignature = async (applicant: string) => {
    await logInCandidate(page, applicant);
    await button(page, 'Accept').click();
    // Read before the field is filled, so the function returns what the candidate found there. For
    // the second candidate this must be empty.
    const remarks = await page.getByLabel('Remarks').inputValue();
    await page.getByLabel('Remarks').fill('See you soon');
    await button(page, 'Proceed').click();
    await page.getByRole('tab', { name: 'E-Signature Pad' }).click();
    return remarks;
  };
  const openChat = async () => {
    await typeAddress(page, 'connect');
    await button(page, 'Chat Leena Kuriakose').click();
    await page.getByLabel('Your message').waitFor();
  };
  await openSignature('1024');
  await page.getByLabel('Or type your name').fill('Meera Joseph');
  await button(page, 'Preview').click();
  await button(page, 'Save and Go next').click();
  await page.getByRole('tab', { name: 'E-Signature Pad' }).click();
  await page.getByText('Your signature has been saved').waitFor();

  await typeAddress(page, 'document_upload');
  await pick(page, 'Add files: Degree certificate', dummyFile('degree.pdf'));
  await page.getByText('Ready to be sent').waitFor();
  await button(page, 'Write a remark: Degree certificate').click();
  await page.keyboard.type('Only a copy');
  await openChat();
  await page.getByLabel('Your message').fill('Is that enough?');
  await page.keyboard.press('Enter');
  // This message is not sent. The one above tests the list of messages, this one the text left in
  // the input field.
  await page.getByLabel('Your message').fill('I could');
  await logOut(page);

  expect(await openSignature('1014')).toBe('');
  await page.getByLabel('Or type your name').waitFor();
  await typeAddress(page, 'document_upload');
  // `count()` does not wait, so the page must be complete before the absence of the old file and
  // remark means anything.
  await button(page, 'Add files: Degree certificate').waitFor();
  expect(await page.getByText(/Ready to be sent|Only a copy/).count()).toBe(0);
  await openChat();
  expect(await page.getByLabel('Your message').inputValue()).toBe('');
  expect(await page.getByText('Is that enough?').count()).toBe(0);
});

test('restarting the app on a phone ends the last session', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  // Opening a notification does not end the session.
  await page.evaluate(() =>
    window.simulatedPhone?.openNotification({ additionalData: { view_name: 'Document_Upload' } }),
  );
  await page.getByRole('heading', { name: 'Your documents' }).waitFor();

  // Closing the page loses the memory but keeps the storage of the context, as a restart of the
  // app does.
  const next = await page.context().newPage();
  await page.close();
  await next.goto(`${application.address}/android.html`);
  await next.locator('.login').waitFor();
  await expect.poll(() => remainingData(next)).not.toMatch(personalData);
  // The logout must still carry the identity of the last candidate, although that data is removed
  // from the device.
  expect(await application.calls('LogOutFromOnBoarding')).toMatchObject([{ identity: 'DEMO/1002' }]);
});

test('a reload in a browser ends the session, and the login can be used immediately', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  // The logout caused by the reload gets no reply, so the steps below work only if the login form
  // does not wait for it.
  await application.server('fault', { operation: 'LogOutFromOnBoarding', hang: true });
  await page.reload();
  await loginForm(page).fill('FIXED');
  await page.getByLabel('Applicant ID').fill('2001');
  await expect.poll(() => remainingData(page)).not.toMatch(/DEMO|Arjun|\b1002\b/);
  await button(page, 'OTP').click();
  await page.locator('.read_otp_val_h').waitFor();
});

test('a candidate logs out with the back button of the phone', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  // If there were no simulated phone, `?.` would do nothing and the wait for the question below
  // would fail.
  await page.evaluate(() => window.simulatedPhone?.pressBack());
  await page.getByText('Are you sure you want to logout without accepting the job offer?').waitFor();
  await button(page, 'Yes').click();
  await expectLoggedOut(page);
});

test('an expired session shows a message and logs the candidate out', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  await application.server('fault', { operation: 'GetOfferLetter', ...invalidToken });
  await button(page, 'Download').click();
  await expectAlert(page, 'Session has been expired, please try login again');
  await expectLoggedOut(page);
});

test("after an HR user's session has expired, the login for HR is shown", async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await application.server('fault', { operation: 'GetStatisticsEmployeeWise', ...invalidToken });
  await openTile(page, 'Statistics');
  await expectAlert(page, 'Session has been expired, please try login again');
  await page.getByLabel('Company Code').waitFor();
});

test('the reply to an offer is kept when the session expires, but only for the same candidate', async () => {
  const { page } = await application.visit('/', desk);
  const openForm = async (applicant: string) => {
    await logInCandidate(page, applicant);
    await button(page, 'Reject').click();
    // Options of a closed list do not count as visible, so the test waits until the option exists.
    // It must be there before it can be selected or restored.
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
  await untilRead(page);
  await page.keyboard.press('Escape');
  // Unlike the expired session above, this logout is deliberate, and the user is warned that the
  // typed text will be lost.
  await button(page, 'Log Out').click();
  await page.getByText('Anything you have typed but not saved or sent will be lost.').waitFor();
  await button(page, 'Yes').click();
  await openForm('1014');
  expect(await typed()).toEqual(['', '']);
});

test.each([
  ['in the menu', logOut],
  [
    'with the back button',
    async (page: Page) => {
      await button(page, 'Back').click();
      await button(page, 'Yes').click();
    },
  ],
])('HR logs out %s, and a candidate logs in on the same device', async (_, leave) => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await page.getByText('What would you like to do today?').waitFor();
  await leave(page);
  await expectLoggedOut(page);

  // Calls up to here belong to the HR user. `slice(before)` below leaves those made afterwards.
  const before = (await application.calls()).length;
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  expect(await button(page, 'Statistics').isVisible()).toBe(false);
  const calls = await application.calls();
  const people = new Set(calls.slice(before).map(({ identity }) => identity));
  // Calls without an identity are dropped. Identities of undefined, "DEMO/1001" and "DEMO/1001"
  // become one entry, while a single call still made as the HR user would add a second.
  expect([...people].filter(Boolean)).toEqual(['DEMO/1001']);
});

/** Makes the home page send a request, as it does when an offer expires. */
async function sendRequestWithExpiredToken(page: Page): Promise<() => Promise<string[]>> {
  const calls = async () => {
    const all = await application.calls();
    return all.map(({ operation }) => operation).filter((operation) => operation !== 'EventLog');
  };
  // Counted with the same filter as the later list, so that `slice` starts at the right place even
  // if `EventLog` calls come in between.
  const before = (await calls()).length;
  await page.evaluate(() => {
    const { models, views } = window.App;
    models.user?.set('mServiceJWT', 'expired');
    (views.home as unknown as { onExpired(): void }).onExpired();
  });
  return async () => (await calls()).slice(before);
}

test('an expired bearer token is renewed automatically', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  const asked = await sendRequestWithExpiredToken(page);
  // The request is refused because of the token, the token is renewed, and the same request is
  // sent again.
  await expect.poll(asked).toEqual(['GetApplicantInfoMser', 'RefreshToken', 'GetApplicantInfoMser']);
  expect(await page.getByRole('alertdialog').count()).toBe(0);
  expect(await page.getByText('Congratulations!').isVisible()).toBe(true);
});

test('if the token cannot be renewed, one message is shown and the user is logged out', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  // The name of this variable becomes the key in the reply below, so changing its spelling changes
  // what the server sends.
  const errorMessge = 'Provided Auth Token does not exists or expired';
  await application.server('fault', {
    operation: 'RefreshToken',
    reply: { code: 0, data: { errorMessge } },
    times: 99,
  });
  const asked = await sendRequestWithExpiredToken(page);
  await expectAlert(page, 'Session has been expired, please try login again');
  await expectLoggedOut(page);
  // One attempt at renewal, although the fault would answer 99 of them, and no repetition of the
  // first request. Reading once is enough because the logout is complete.
  expect(await asked()).toEqual(['GetApplicantInfoMser', 'RefreshToken', 'LogOutFromOnBoarding']);
});
