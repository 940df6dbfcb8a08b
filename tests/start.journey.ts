// Starting the application with connection problems, after a new release, or without storage.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { dummyFile, pick } from './file-steps';
import { desk, logInCandidate } from './harness';
import { delayRequests } from './network';
import { startApplication } from './start-application';
import { button, logOut, typeAddress, untilRead } from './steps';

const application = await startApplication();

// The number says how many requests fail after the preload. With 1, the next attempt succeeds.
// With 99, the automatic attempts are used up, and the user has to step in.
test.each([
  ['scripts', 'once', '**/assets/main-*.js', 1],
  ['scripts', 'repeatedly', '**/assets/main-*.js', 99],
  ['styles', 'repeatedly', '**/assets/main-*.css', 99],
])('%s that fail %s are loaded again, and the input is kept', async (_files, _often, files, times) => {
  // A page that does not load the application, so that the route exists before its files are
  // requested.
  const { page } = await application.visit('/icon.svg');
  // The first request is the browser's preload, which it repeats itself.
  await page.route(files, (route) => route.abort(), { times: times + 1 });
  await page.goto(application.address);
  // The fields can be filled in although the script or the styles have not loaded yet.
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  if (times > 1) {
    await page.getByText('The application could not be loaded.').waitFor();
    // The files have to be available again before the click, or the new attempt would fail as
    // well.
    await page.unroute(files);
    await button(page, 'Try again').click();
  }
  // The main script sets `window.App`, so the button is clicked only once the script has run.
  await page.waitForFunction(() => !!window.App);
  await button(page, 'OTP').click();
  await page.getByPlaceholder('OTP').waitFor();
  // The identity consists of the two values typed before the application had loaded.
  expect(await application.calls('generate_OTP')).toMatchObject([{ identity: 'DEMO/1001' }]);
});

test('a message is shown while a script takes too long to load', async () => {
  const { page } = await application.visit('/icon.svg');
  // Replaces the timers before the application sets any, so that `runFor` can trigger them without
  // a real wait.
  await page.clock.install();
  // Holds the script back until the returned function is called.
  const arrive = await delayRequests(page, '**/assets/main-*.js');
  // Waiting for the page to load would not end, as the script is being held back.
  await page.goto(application.address, { waitUntil: 'commit' });
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.clock.runFor(16_000);
  await button(page, 'Try again').waitFor();
  // Once the script arrives, the message has to go without a click, and the input has to stay.
  arrive();
  await button(page, 'Try again').waitFor({ state: 'detached' });
  expect(await page.getByLabel('Subscription ID').inputValue()).toBe('DEMO');
});

async function openCoordinates(page: Page): Promise<void> {
  await page.getByText('Days to Join').waitFor();
  await typeAddress(page, 'myCoordinates');
  await page.getByLabel('District').waitFor();
}

/**
 * Simulates a new release: the old files no longer exist, and the start page uses other names. Returns a function that
 * reloads the page.
 */
async function release(page: Page): Promise<() => Promise<void>> {
  await page.route('**/assets/*', (route) => route.fulfill({ status: 404 }));
  // The real start page is fetched and only its file names are changed, for example from
  // "/main-1.js" to "/next-1.js". Status and headers stay as they were.
  await page.route(`${application.address}/`, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replaceAll('/main-', '/next-') });
  });
  // Call this after a step that needs one of the old files, because the message appears only then.
  return async () => {
    await page.getByText('A new version is available').waitFor();
    // The routes have to go before the reload, which would otherwise get the same missing files.
    // Waiting lets handlers that are still running finish first.
    await page.unrouteAll({ behavior: 'wait' });
    await button(page, 'Reload').click();
  };
}

test('after a new release, open pages offer to reload and keep their input', async () => {
  const { page } = await application.visit();
  // The main script has to be loaded already, as this is about pages that were open before the
  // release.
  await page.waitForFunction(() => !!window.App);
  let reload = await release(page);
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1002');
  await button(page, 'OTP').click();
  await reload();
  await expect.poll(() => page.getByLabel('Applicant ID').inputValue()).toBe('1002');
  // The click only led to the message, so no OTP may have been requested.
  expect(await application.calls('generate_OTP')).toEqual([]);

  await logInCandidate(page, '1002');
  await openCoordinates(page);
  await page.getByLabel('District').fill('Haveli');
  reload = await release(page);
  // Opens a screen whose file is now missing, while the district is still unsaved.
  await typeAddress(page, 'family');
  await reload();
  await logInCandidate(page, '1002');
  await openCoordinates(page);
  expect(await page.getByLabel('District').inputValue()).toBe('Haveli');
});

test('unsent remarks, messages, files and replies to an offer are kept after a reload, until the logout', async () => {
  const { page } = await application.visit('/', desk);
  const logIn = async () => {
    await logInCandidate(page, '1001');
    await page.getByText('Congratulations!').waitFor();
  };
  await logIn();
  await typeAddress(page, 'document_upload');
  await button(page, 'Write a remark: Degree certificate').click();
  await page.keyboard.type('Photographed again');
  await pick(page, 'Add files: Degree certificate', dummyFile('degree.pdf'));
  await page.getByText('Ready to be sent').waitFor();
  const openChat = async () => {
    await typeAddress(page, 'connect');
    await button(page, 'Chat Leena Kuriakose').click();
  };
  await openChat();
  await page.getByLabel('Your message').fill('Is there a');
  await typeAddress(page, 'home');
  await button(page, 'Reject').click();
  // The reply is typed but not confirmed, so only the draft exists when the page reloads.
  await page.locator('.reject_remarks_h').fill('My employer has asked me to stay');
  const reload = await release(page);
  await typeAddress(page, 'family');
  await reload();

  // Giving up a login that fails is no logout.
  await application.server('fault', { operation: 'GetApplicantInfoMser', status: 503 });
  await logInCandidate(page, '1001');
  // Declines another attempt after the failed request. The drafts must survive this, which the
  // steps after the next login check.
  await button(page, 'No').click();
  await page.locator('#popupRegionSecond').waitFor({ state: 'hidden' });
  await logIn();
  // The user looks at another application before the chat has connected.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await button(page, 'Log Out').click();
  // The longer question appears because there is unsent work. At the end of the test, after a real
  // logout, the short one has to appear instead.
  await page.getByText('typed but not saved or sent will be lost. Files that have not been sent').waitFor();
  await button(page, 'No').click();
  await button(page, 'Reject').click();
  await expect
    .poll(() => page.locator('.reject_remarks_h').inputValue())
    .toBe('My employer has asked me to stay');
  await untilRead(page);
  await page.keyboard.press('Escape');
  await typeAddress(page, 'document_upload');
  await page.getByText('Ready to be sent').waitFor();
  await page.getByText('Photographed again Not sent yet').waitFor();
  await button(page, 'Write a remark: Degree certificate').click();
  // The screen may have several remark fields, and only the open one counts.
  expect(await page.locator('.docRemarks textarea:visible').inputValue()).toBe('Photographed again');
  await openChat();
  expect(await page.getByLabel('Your message').inputValue()).toBe('Is there a');
  // This logout is confirmed, so it has to delete the drafts that the checks above have found.
  await logOut(page);
  await logIn();
  await button(page, 'Log Out').click();
  await page.getByText('Are you sure you want to logout?').waitFor();
  expect(await page.getByText('will be lost').count()).toBe(0);
});

/** These functions run before the page's scripts. */
const storages: Record<string, () => void> = {
  'is blocked': () => {
    // With blocked storage, browsers throw as soon as the property is read, not only when an item
    // is stored. The function is defined in here because Playwright passes on only the source of
    // the outer one.
    const deny = () => {
      throw new DOMException('Access is denied for this document.', 'SecurityError');
    };
    for (const name of ['localStorage', 'sessionStorage']) Object.defineProperty(window, name, { get: deny });
    Object.assign(IDBFactory.prototype, { open: deny, deleteDatabase: deny });
  },
  'is full': () => {
    // Both kinds of web storage share this prototype, so writing fails in each while reading still
    // works.
    Storage.prototype.setItem = () => {
      throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
    };
  },
  'does not respond': () => {
    // The returned request never reports success or an error, so code that waits for it without a
    // limit would wait forever.
    IDBFactory.prototype.open = () => new EventTarget() as IDBOpenDBRequest;
  },
};

test.each(Object.entries(storages))(
  "a candidate can log in and upload files if the browser's storage %s",
  async (_, limit) => {
    const { page, errors } = await application.visit();
    // Takes effect only when a page loads, hence the reload.
    await page.addInitScript(limit);
    await page.reload();
    await logInCandidate(page, '1002');
    await page.getByText('Days to Join').waitFor();
    await page.getByText('Documents to be submitted').click();
    await pick(page, 'Add files: Bank account proof', dummyFile('front.pdf'), dummyFile('back.pdf'));
    await page.getByText('Ready to be sent').nth(1).waitFor();
    expect(errors).toEqual([]);
  },
);
