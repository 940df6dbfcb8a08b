// HR's login, the quick PIN, links and QR codes of jobs, and the login form before the scripts are loaded. The login by
// one-time password has its own file.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { settings } from '../src/config/settings';
import { decryptSalted } from '../src/lib/ciphers';
import { desk, logInEmployer, phone } from './harness';
import { delayRequests, loseReplies } from './network';
import { choosePin, logInWithPin, pinIsSet, tap, typeNewPin } from './pin-steps';
import { startApplication } from './start-application';
import { button, expectAlert, hash, untilRead } from './steps';

const application = await startApplication();

test("HR's password is encrypted, and neither stored nor logged", async () => {
  const { page } = await application.visit('/', desk);
  const sentAndLogged: string[] = [];
  // Registered before the login so that its requests and messages are all collected.
  page.on('request', (request) => sentAndLogged.push(request.url(), request.postData() ?? ''));
  page.on('console', (message) => sentAndLogged.push(message.text()));
  // The first attempt fails, so the handling of errors is covered as well, where a request might
  // easily end up in a log.
  await application.server('fault', { operation: 'EmployerLogin', status: 500 });
  await logInEmployer(page);
  await button(page, 'Okay').click();
  await page.getByLabel('Password', { exact: true }).press('Enter');
  // A second Enter right after the first must not send the login again. The two calls counted
  // below are the failed attempt and the repeated one.
  await page.keyboard.press('Enter');
  await page.getByText('Welcome, Leena').waitFor();
  expect(await application.calls('EmployerLogin')).toHaveLength(2);

  // Spreading copies the entries into a plain object, which can be passed from the browser to the
  // test.
  const stored = Object.values(await page.evaluate(() => ({ ...localStorage })));
  const passphrase = settings.backstairs;
  // Stored values are searched both as they are and decrypted, since an encrypted password would
  // not be found in the raw text.
  const everything = [
    ...sentAndLogged,
    ...stored,
    ...stored.map((value) => decryptSalted(value, passphrase)),
    JSON.stringify(await application.server('events')),
  ].join('\n');
  // Proves that the login was recorded at all. Without this, the next check would also pass on an
  // empty text.
  expect(everything).toContain('E100');
  expect(everything).not.toContain('demo1234');
});

test('fields are validated when they lose the focus, and the first invalid one is focused', async () => {
  const { page } = await application.visit();
  // Until the router exists, the page shows the initial form, which the scripts replace.
  await page.waitForFunction(() => window.App?.routers.mainRouter);
  await page.getByRole('tab', { name: 'Candidate' }).focus();
  // The arrow key moves from the candidate's tab to the employer's, so the tabs are tested without
  // a mouse.
  await page.keyboard.press('ArrowRight');
  const company = page.getByLabel('Company Code');
  // Two characters are too few, but the message must wait until the field is left. Typing key by
  // key raises the events that a user would cause.
  await company.pressSequentially('DE');
  const message = page.getByText('The Company Code must be 3 characters long');
  expect(await message.isVisible()).toBe(false);
  await page.keyboard.press('Tab');
  await message.waitFor();
  // 'DE' and 'M' make three characters, so the message goes away while the field still has the
  // focus.
  await company.press('M');
  await message.waitFor({ state: 'detached' });
  // Submits the form while the employee code is empty. The alert comes first, and the message at
  // the field is checked after it has been closed.
  await page.keyboard.press('Enter');
  await page.getByText("Employee code can't be blank").waitFor();
  await untilRead(page);
  await page.keyboard.press('Enter');
  await page.getByText('Employee Code is required').waitFor();
  // The keys go to whichever element has the focus, so the value below proves that the focus moved
  // to the invalid field.
  await page.keyboard.type('E100');
  expect(await page.getByLabel('Employee Code').inputValue()).toBe('E100');
});

test('the password can be shown and hidden', async () => {
  const { page } = await application.visit();
  await page.getByRole('tab', { name: 'Employer' }).click();

  const password = page.getByLabel('Password', { exact: true });
  const types: (string | null)[] = [];
  // The type is read before the click, so three rounds show the initial state, the state after one
  // click and the state after two. The button keeps its name throughout.
  for (let taps = 0; taps < 3; taps += 1) {
    types.push(await password.getAttribute('type'));
    await button(page, 'Show password').click();
  }
  expect(types).toEqual(['password', 'text', 'password']);
});

/**
 * On-screen keyboards differ: some make the whole page smaller, others only reduce the visual
 * viewport and leave the layout as it was. The functions imitate these two kinds.
 */
const keyboards: Record<string, (page: Page, height: number) => Promise<unknown>> = {
  'shrinks the page': (page, height) => page.setViewportSize({ ...phone, height }),
  'covers the page': (page, height) =>
    page.evaluate((seen) => {
      // The height is read-only, so its getter is replaced. The browser does not notice this, and
      // the resize event has to be sent by hand.
      Object.defineProperty(VisualViewport.prototype, 'height', { get: () => seen });
      visualViewport?.dispatchEvent(new Event('resize'));
    }, height),
};

test.each(Object.entries(keyboards))(
  'the buttons stay visible when the on-screen keyboard %s',
  async (_, open) => {
    const { page } = await application.visit();
    const height = 400;
    const expectInSight = (name: string) =>
      expect
        .poll(async () => {
          // A button at 340 that is 44 high ends at 384 and is in sight, while one at 380 would
          // end at 424, below the limit of 400. A button without a box gives null, and the poll
          // tries again.
          const box = await button(page, name).boundingBox();
          return box && box.y >= 0 && box.y + box.height <= height;
        })
        .toBe(true);
    await page.getByLabel('Subscription ID').fill('DEMO');
    await page.getByLabel('Applicant ID').fill('1001');
    // The scripts must be running before the keyboard opens, or nothing would react to the resize
    // event.
    await page.waitForFunction(() => window.App?.routers.mainRouter);
    await open(page, height);
    await expectInSight('OTP');
    // The keyboard remains open while the form changes, so the new button has to be in sight
    // without another resize.
    await page.getByLabel('Applicant ID').press('Enter');
    await page.getByPlaceholder('OTP').waitFor();
    await expectInSight('Accept');
  },
);

const refusedPin = 'The quick pin is wrong or has not been set on this device';

test('a quick PIN can be set, used and replaced', async () => {
  const { page, errors } = await application.visit('/android.html');
  const openNotification = () =>
    page.evaluate(() =>
      window.simulatedPhone?.openNotification({ additionalData: { view_name: 'Document_Upload' } }),
    );
  await typeNewPin(page, 'Set Quick PIN', '12');
  // The PIN has to be entered again. A notification about documents does not interrupt that.
  await openNotification();
  await tap(page, '1212');
  await pinIsSet(page);
  await logInWithPin(page, '1212');
  await page.getByText('Welcome Maya').waitFor();

  // It opens the documents as the menu does.
  await openNotification();
  await expectAlert(page, 'Please accept the offer');

  // The reload returns to the login, where the subscription ID is expected to be remembered.
  await page.reload();
  expect(await page.getByLabel('Subscription ID').inputValue()).toBe('DEMO');
  // The page cannot know whether the server has saved the PIN if the reply is lost, which is why
  // the alert says that it may have been set. The login with 5678 below shows that it was.
  await loseReplies(page, 'SetQuickPin');
  await typeNewPin(page, 'Forgot Quick PIN?', '5678');
  await expectAlert(page, 'Your quick PIN may have been set');
  await logInWithPin(page, '1234');
  await expectAlert(page, refusedPin);
  // Four presses, one for each digit of the refused PIN.
  await tap(page, Array(4).fill('back_space'));
  await logInWithPin(page, '5678');
  await page.getByText('Welcome Maya').waitFor();
  expect(errors).toEqual([]);
});

test('two people who share a phone need different quick PINs', async () => {
  const { page } = await application.visit('/android.html');
  await choosePin(page, 'Set Quick PIN', '1234');
  // The second applicant tries the PIN of the first. A login by PIN does not ask for an applicant,
  // so equal PINs on one device could not tell the two apart.
  await typeNewPin(page, 'Set Quick PIN', '1234', '1002');
  await expectAlert(page, 'This quick pin cannot be used on this device.');
  // The new PIN and its repetition, typed in one go. The refusal must leave the form ready for
  // another choice.
  await tap(page, '56785678');
  await pinIsSet(page);
  // The first person's PIN must still open the first person's account after the second has set
  // theirs.
  await logInWithPin(page, '1234');
  await page.getByText('Welcome Maya').waitFor();
});

test('a wrong PIN is cleared, and PINs can be typed on a keyboard', async () => {
  const { page } = await application.visit('/android.html');
  await choosePin(page, 'Set Quick PIN', '1234');
  // The ID is filled in already.
  await page.getByLabel('Subscription ID').press('Enter');
  // The last two digits are swapped, so the PIN has the right length but is wrong.
  await page.keyboard.type('1243');
  await page.keyboard.press('Enter');
  await page.getByText(refusedPin).waitFor();
  await untilRead(page);
  await page.keyboard.press('Enter');
  // Typed without deleting anything. If the wrong digits had been kept, the entry would be
  // 12431234 and the login would fail.
  await page.keyboard.type('1234');
  await page.keyboard.press('Enter');
  await page.getByText('Congratulations!').waitFor();
});

test('devices without an id do not share a quick PIN', async () => {
  const visits = [await application.visit('/ios.html'), await application.visit('/ios.html')] as const;
  for (const { page } of visits) {
    // The simulated phone is called with optional chaining, which would silently do nothing if it
    // did not exist yet. Waiting for the button avoids that.
    await button(page, 'Set Quick PIN').waitFor();
    await page.evaluate(() => window.simulatedPhone?.setDeviceId(''));
  }
  const [own, other] = visits;
  await choosePin(own.page, 'Set Quick PIN', '1234');
  await logInWithPin(other.page, '1234');
  await other.page.getByText(refusedPin).waitFor();
  // The same PIN works on the phone where it was set, so the refusal above was due to the device
  // and not to the PIN.
  await logInWithPin(own.page, '1234');
  await own.page.getByText('Welcome Maya').waitFor();
});

const invalidCode = 'It seems your QR code is not valid, please try again later.';

// The third column is the scanned text: null for a closed scanner, and an empty string for a
// blocked camera. Paths are completed with the application's address. Closing the scanner is the
// user's own choice, so no message is listed for it.
test.each<[string, string, string | null, string?]>([
  ['a code without a URL', '/android.html', 'Ferry Captain', invalidCode],
  ['the URL of another page', '/ios.html', '/icon.svg', invalidCode],
  ['a job that no longer exists', '/android.html', '/preonboarding/DEMO/1', 'Job description not found.'],
  ['no code, because the user closed the scanner', '/android.html', null],
  ['no code, because the camera is blocked', '/ios.html', '', 'You can allow it in your phone’s settings'],
])('users can scan again after %s', async (_, start, code, message) => {
  const { page, errors } = await application.visit(start);
  const link = button(page, 'Click here to scan QR code');
  // The permission and the next result have to be set before the click that starts the scanner.
  const scan = async (text: string | null, granted = true) => {
    await link.waitFor();
    await page.evaluate(
      ([next, permitted]) => {
        window.simulatedPhone?.setPermissions(permitted);
        window.simulatedPhone?.setNextScan(next);
      },
      [text, granted] as const,
    );
    await link.click();
  };
  // '/icon.svg' gets the address in front of it, 'Ferry Captain' and null are passed on unchanged,
  // and the empty string withdraws the permission.
  await scan(code?.startsWith('/') ? application.address + code : code, code !== '');
  // Compared with false exactly, so a value that has not been set yet does not count as a finished
  // scan.
  await page.waitForFunction(() => window.App.sessionVars.isQrScanActive === false);
  if (message) await expectAlert(page, message);
  // The permission is granted again by default, which also lets the case with the blocked camera
  // succeed.
  await scan(`${application.address}/preonboarding/DEMO/2101`);
  await page.getByRole('heading', { name: 'Ferry Captain' }).waitFor();
  expect(hash(page)).toBe('#jobDescription');
  // The scanned address also determines the company, here DEMO, for the requests that follow.
  expect(await page.evaluate(() => window.App.settings.server_name)).toBe('demo');
  expect(errors).toEqual([]);
});

test('a scanned job can be loaded again after the connection has failed', async () => {
  const { page } = await application.visit('/android.html');
  const link = button(page, 'Click here to scan QR code');
  await link.waitFor();
  await page.evaluate(
    (code) => window.simulatedPhone?.setNextScan(code),
    `${application.address}/preonboarding/DEMO/2101`,
  );
  // The limit applies to each pattern separately, so failures of the poster do not use up those of
  // the job.
  for (const request of ['**/preonboarding/**', '**/JobDescriptionByRequisitionId*'])
    await page.route(request, (route) => route.abort(), { times: 2 });
  await link.click();
  const question = page.getByRole('alertdialog', { name: 'The connection has failed.' });
  // First the poster does not load, twice, then the job.
  for (let attempt = 0; attempt < 3; attempt++) {
    await question.waitFor();
    await question.getByRole('button', { name: 'Yes' }).click();
  }
  await page.getByRole('heading', { name: 'Ferry Captain' }).waitFor();
});

test('a job that fails to load can be loaded again', async () => {
  // Opens a plain image first, so that the fault is in place before the application starts and
  // requests the job.
  const { page } = await application.visit('/icon.svg');
  await application.server('fault', { operation: 'JobDescriptionByRequisitionId', status: 503 });
  await page.goto(`${application.address}/#user_login/qrcoderequisition/DEMO/2101`);
  await button(page, 'Try again').click();
  await page.getByRole('heading', { name: 'Ferry Captain' }).waitFor();
  // The form must stay hidden, since the link leads to a job and not to the login.
  expect(await page.getByLabel('Subscription ID').isVisible()).toBe(false);

  // Going straight to an address that differs only in its fragment would not load the page again.
  // The blank page in between forces a fresh start.
  await page.goto('about:blank');
  await page.goto(`${application.address}/#user_login/qrcoderequisition/DEMO/1`);
  await page.getByRole('heading', { name: 'This job is no longer open' }).waitFor();
  // Trying again is offered after a failed request, but not for a job that the server does not
  // have.
  expect(await button(page, 'Try again').isVisible()).toBe(false);
});

test('the link to a job works in a browser, with reload and the back button', async () => {
  const { page, errors } = await application.visit('/preonboarding/DEMO/2101');
  // Holds the reply back until arrive is called, so the state in between can be examined without
  // depending on timing.
  const arrive = await delayRequests(page, '**/JobDescriptionByRequisitionId');
  await page.getByRole('link', { name: 'View job and apply' }).click();
  await page.locator('.loader_con_h').waitFor();
  expect(await page.getByLabel('Subscription ID').isVisible()).toBe(false);
  arrive();
  const job = page.getByRole('heading', { name: 'Ferry Captain' });
  await page.getByText('Roles and responsibilities').waitFor();
  // Unlike after a scan, the address contains the company and the job, and the reload below needs
  // both to find the job again.
  expect(hash(page)).toBe('#jobDescription/DEMO/2101');
  await page.reload();
  await page.getByText('Roles and responsibilities').waitFor();
  await button(page, 'Cancel').click();
  await page.getByLabel('Subscription ID').waitFor();
  // The history must hold exactly the page with the link, the job and the login. An additional
  // entry, for example from the reload, would make one of the two steps back end in the wrong
  // place.
  await page.goBack();
  await job.waitFor();
  await page.goBack();
  await page.getByRole('link', { name: 'View job and apply' }).waitFor();
  expect(errors).toEqual([]);
});

/** Opens the login without its scripts, which `loadScripts` then loads. */
async function visitWithoutScripts(
  size: typeof phone,
): Promise<{ page: Page; loadScripts: () => Promise<unknown> }> {
  const { page } = await application.visit('/', size);
  const release = await delayRequests(page, '**/assets/*.js');
  // The load event waits for the scripts, which are held back, so waiting for more than the commit
  // would never end.
  await page.reload({ waitUntil: 'commit' });
  const loadScripts = async () => {
    // The handle refers to this very element. A locator would find the new form as well and could
    // not show that the old one is gone.
    const early = await page.locator('.login').elementHandle();
    release();
    // The scripts replace the initial login form.
    await page.waitForFunction((login) => !login?.isConnected, early);
  };
  return { page, loadScripts };
}

/** The positions and sizes of all elements. */
const places = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll('#bodyRegion *')].map((element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      return [x, y, width, height];
    }),
  );

/** The largest change in pixels. Fonts can cause tiny, invisible differences. */
function movement(before: number[][], after: number[][]): number {
  // Elements are compared by their index, which makes sense only if their number is unchanged.
  expect(after).toHaveLength(before.length);
  // A place of 10, 20, 100, 30 that becomes 10, 20.4, 100, 30 gives the moves 0, 0.4, 0, 0, and
  // the result is 0.4.
  const moves = before.flatMap((place, index) => place.map((at, side) => (after[index]?.[side] ?? 0) - at));
  return Math.max(...moves.map(Math.abs));
}

test.each([
  ['a phone', phone],
  ['a desk', desk],
])('on %s, loading the scripts keeps the input, focus and layout of the login form', async (_, size) => {
  const { page, loadScripts } = await visitWithoutScripts(size);
  const field = page.getByLabel('Subscription ID');
  await field.fill('DMO');
  await page.getByLabel('Applicant ID').fill('1001');
  // Home and one step to the right put the cursor between D and M. The E typed later gives DEMO
  // only if the focus and the cursor position both survive; at the end of the field it would give
  // DMOE.
  await field.press('Home');
  await field.press('ArrowRight');
  const before = await places(page);
  await loadScripts();
  expect(movement(before, await places(page))).toBeLessThan(0.5);
  await page.keyboard.type('E');
  expect(await field.inputValue()).toBe('DEMO');
});

test('a button that was clicked before the scripts are loaded works once they are', async () => {
  const { page, loadScripts } = await visitWithoutScripts(phone);
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  // The scripts are still held back, so the click has to be remembered by the page and carried out
  // later.
  await button(page, 'OTP').click({ noWaitAfter: true });
  await loadScripts();
  await page.getByPlaceholder('OTP').waitFor();
});

test("the browser's back button closes the one-time password form, except while the password is checked", async () => {
  // Puts a page before the application in the history, so a step back that is not intercepted
  // would visibly leave it.
  const { page } = await application.visit('/icon.svg');
  await page.goto(application.address);
  const code = page.getByPlaceholder('OTP');
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1002');
  await button(page, 'OTP').click();
  await code.waitFor();
  await untilRead(page);
  await page.goBack();
  await code.waitFor({ state: 'detached' });

  await button(page, 'OTP').click();
  await code.fill('12345');
  // Keeps the check of the password running while the back button is used. The reply is released
  // only after that.
  const release = await delayRequests(page, '**/VerifyOTP');
  await button(page, 'Accept').click();
  await page.locator('.loader_con_h').waitFor();
  await page.goBack();
  release();
  // The login completes although the user went back, so the step back has neither closed the form
  // nor cancelled the request.
  await page.getByText('Days to Join').waitFor();
});
