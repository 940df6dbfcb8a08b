// The menu and the back button.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { changeReplies } from './network';
import { startApplication } from './start-application';
import { button, expectAlert, hash, logOut, typeAddress, untilRead } from './steps';

const application = await startApplication();

const loginForm = (page: Page) => page.getByLabel('Subscription ID');
const popup = (page: Page) => page.locator('.popup_outer');

/** The URL or error message after selecting a menu item. */
type Outcomes = Record<string, string>;
/**
 * Outcomes without a leading # are texts that `choose` looks for in an alert.
 */
const untilAccepted = 'Please accept the offer, for further access';
/**
 * Before the offer is accepted, three of these items answer with an alert, and only the company's
 * page opens.
 */
const refusedEarly: Outcomes = {
  Documents: untilAccepted,
  Connect: untilAccepted,
  'My Profile': untilAccepted,
  'Company Info': '#company_info',
};
const open: Outcomes = { Documents: '#document_upload', 'My Profile': '#myprofile' };

/**
 * The order and the separators matter, as the whole string is compared with the result of
 * `menuOf`.
 */
const usual = 'Home, offer details, Documents, Connect, Company Info, My Profile, Log Out';
const training = 'Home, offer details, Connect, Company Info, Joining Details, Log Out';

// Each row has the title, the applicant, fields that replace those in the server's reply, the
// expected menu, and what happens on selecting some of its items. With empty outcomes, only the
// menu itself is checked.
test.each<[string, string, object, string, Outcomes]>([
  ['an open offer', '1001', {}, usual, refusedEarly],
  ['an accepted offer', '1002', {}, usual, open],
  ['an offer to confirm later', '1003', {}, usual, refusedEarly],
  ['an offer under discussion', '1001', { offerStatus: 'Discussed' }, usual, open],
  [
    'documents before the offer',
    '1005',
    {},
    '(Home), (offer details), Documents, (Connect), Company Info, (My Profile), Log Out',
    { Documents: '#document_upload' },
  ],
  ['no documents to send', '1002', { isUploadAvailable: false }, usual.replace('Documents, ', ''), {}],
  ['a training batch', '1006', {}, training, { 'Joining Details': untilAccepted }],
  [
    'a training batch that waits for documents',
    '1007',
    {},
    '(Home), (offer details), (Connect), Company Info, (Joining Details), Log Out',
    {},
  ],
])('the menu of a candidate with %s', async (_, applicant, record, items, outcomes) => {
  const { page, errors } = await application.visit('/', desk);
  // This has to be in place before the login requests the data. An empty record leaves the reply
  // as it is, while `{ offerStatus: 'Discussed' }` turns applicant 1001 from an open offer into
  // one under discussion.
  await changeReplies(page, '**/*GetApplicantInfo*', ({ data }: { data: object }) => {
    Object.assign(data, record);
  });
  // The search also finds the item in brackets, so both applicants with a training batch, 1006 and
  // 1007, log in with TARV.
  await logInCandidate(page, applicant, items.includes('Joining Details') ? 'TARV' : 'DEMO');
  // The menu is polled because it may still change after the login. `menuOf` is defined further
  // down, which works because this callback runs after the whole module has been evaluated.
  await expect.poll(() => menuOf(page)).toBe(items);
  for (const [item, outcome] of Object.entries(outcomes)) await choose(page, item, outcome);
  expect(errors).toEqual([]);
});

test('the menu of HR', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await expect
    .poll(() => menuOf(page))
    .toBe('Home, Add new candidate, Statistics, Candidate Upload, Log Out');
});

/** The visible items, except new ones, which need no class. Disabled ones are in brackets. */
const menuOf = (page: Page) =>
  page
    .locator('#menuPanel li:not([hidden]) button[class*=_h]')
    .evaluateAll((items) =>
      items
        .map((item) =>
          item.matches(':disabled') ? `(${item.textContent?.trim()})` : item.textContent?.trim(),
        )
        .join(', '),
    );

/**
 * Selects a menu item and checks the outcome, which has two forms. For "#myprofile" it waits until
 * the URL ends in this hash. Any other text has to appear in the alert called "Sorry", which is
 * then closed so that the next item can be clicked, and the URL must be the same as before the
 * click.
 */
async function choose(page: Page, item: string, outcome: string): Promise<void> {
  const before = page.url();
  await button(page, item).click();
  if (outcome.startsWith('#')) return page.waitForURL(`**/${outcome}`);
  await page.getByRole('alertdialog', { name: 'Sorry' }).getByText(outcome).waitFor();
  await button(page, 'Okay').click();
  expect(page.url()).toBe(before);
}

test('the back button of a phone closes popups and the menu, then offers to log out', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  // Waits and then presses the simulated back button. If the page had no simulated phone, the
  // press would do nothing, and the wait that follows in the test would time out.
  const press = async () => {
    await untilRead(page);
    await page.evaluate(() => window.simulatedPhone?.pressBack());
  };
  await logInCandidate(page, '1003');
  await page.getByText('Congratulations!').waitFor();

  await button(page, 'Update tentative joining date').click();
  await popup(page).waitFor();
  await press();
  // The popup has to leave the document, whereas for the menu below it is enough that its items
  // are no longer visible.
  await popup(page).waitFor({ state: 'detached' });

  await button(page, 'Menu').click();
  await button(page, 'Company Info').waitFor();
  await press();
  await button(page, 'Company Info').waitFor({ state: 'hidden' });

  // Popup and menu are closed by now, so this press is the one that asks about logging out.
  await press();
  await page
    .getByText('Are you sure you want to logout without updating your tentative date of joining?')
    .waitFor();
  // Pressing again counts as a "no": the question closes, and the user stays logged in.
  await press();
  await popup(page).waitFor({ state: 'detached' });

  const setOnline = (online: boolean) =>
    page.evaluate((now) => window.simulatedPhone?.setOnline(now), online);
  await setOnline(false);
  await page.getByRole('alertdialog', { name: 'Offline' }).waitFor();
  // Unlike the popups above, the offline message has to withstand the back button. It goes away
  // only when the connection returns.
  await press();
  expect(await popup(page).isVisible()).toBe(true);
  await setOnline(true);
  await popup(page).waitFor({ state: 'detached' });
  // None of the presses may have left the home screen.
  expect(hash(page)).toBe('#home');
});

test('the bar on phones makes room for the on-screen keyboard, also if it was opened before rotating', async () => {
  const { page } = await application.visit('/', phone);
  const bar = page.locator('.menu-bar');
  await logInCandidate(page, '1002');
  await bar.waitFor();
  await typeAddress(page, 'document_upload');
  await button(page, 'Write a remark: Bank account proof').click();
  // Browsers make the page as small as the space that the keyboard leaves.
  await page.setViewportSize({ width: phone.width, height: 500 });
  await bar.waitFor({ state: 'hidden' });
  // The full height means that the keyboard has closed, so the bar has to return.
  await page.setViewportSize(phone);
  await bar.waitFor();

  await button(page, 'Cancel').click();
  // Swapping width and height turns the phone to landscape.
  await page.setViewportSize({ width: phone.height, height: phone.width });
  await button(page, 'Write a remark: Bank account proof').click();
  // The keyboard opens in landscape, and then the phone is turned upright with the keyboard still
  // open. The height grows from 200 to 500 in this step, which must not be mistaken for a closing
  // keyboard.
  await page.setViewportSize({ width: phone.height, height: 200 });
  await page.setViewportSize({ width: phone.width, height: 500 });
  // The page reacts to the new size a frame later.
  await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done, 50))));
  // Waiting for the hidden state would prove nothing here, as the bar may still be hidden from
  // before the rotation. Hence the pause above and a single check.
  expect(await bar.isVisible()).toBe(false);
});

test('confirming a popup does not close an alert that this has opened', async () => {
  const { page } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await button(page, 'Log Out').click();
  // The connection is lost while the question is already open, so only the confirmation runs into
  // it.
  await page.evaluate(() => {
    window.App.settings.deviceOnline = false;
  });
  // This click closes the question and also causes the alert. Closing the first must not take the
  // second with it.
  await button(page, 'Yes').click();
  await expectAlert(page, 'Please check your network connection');
  // The logout has failed, so the candidate's dashboard has to be there still.
  expect(await page.getByText('Days to Join').isVisible()).toBe(true);
});

test("the browser's back and forward buttons do not open pages of the previous user", async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await button(page, 'Company Info').click();
  await page.getByText('Quiet boats for busy rivers').waitFor();
  // Two quick clicks must not lead further back than the dashboard.
  await button(page, 'Back').dblclick();
  await page.getByText('Days to Join').waitFor();
  // Going forward before the logout makes sure that the history holds a candidate's screen on both
  // sides.
  await page.goForward();
  await logOut(page);
  await loginForm(page).waitFor();

  // On the first page, the back button asks before it logs the user out.
  await logInEmployer(page);
  const own = page.getByText('What would you like to do today?');
  await own.waitFor();
  await page.locator('#popupRegionSecond').waitFor({ state: 'hidden' });
  await page.goBack();
  await page.getByText('Are you sure you want to logout?').waitFor();
  // Declining has to leave both the screen and the address as they were.
  await button(page, 'No').click();
  expect(await own.isVisible()).toBe(true);
  expect(hash(page)).toBe('#employerDashboard');

  await page.goBack();
  await button(page, 'Yes').click();
  await loginForm(page).waitFor();
  // HR and the candidate have both left entries in this tab's history. Whichever of them a step
  // reaches, it has to end at the login. `as const` keeps the names as literal types, so that
  // `page[step]` is known to be a method.
  for (const step of ['goBack', 'goBack', 'reload', 'goForward'] as const) {
    await page[step]();
    await loginForm(page).waitFor();
  }
  expect(errors).toEqual([]);
});

test('if the file of a screen fails to load, the current screen stays open, and a reload helps', async () => {
  // The image comes from the same server but does not start the application, so the route below is
  // in place before the first script is requested.
  const { page } = await application.visit('/icon.svg', desk);
  await page.route('**/assets/company-info*.js', (route) => route.abort());
  await page.goto(application.address);
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  await button(page, 'Company Info').click();
  await page.getByText('This could not be loaded.').waitFor();
  await button(page, 'No').click();
  // The failed screen must not leave its own address behind.
  await expect.poll(() => hash(page)).toBe('#dashboard');
  expect(await page.getByText('Days to Join').isVisible()).toBe(true);
  await button(page, 'Company Info').click();
  await button(page, 'Yes').waitFor();
  // The file becomes available only while the question is open, so the next click is what loads
  // it.
  await page.unroute('**/assets/company-info*.js');
  await button(page, 'Yes').click();
  // The reload has ended the login.
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  await button(page, 'Company Info').click();
  await page.getByText('Quiet boats for busy rivers').waitFor();
});

test.each(['#nowhere', '#register'])('the unknown URL %s opens the login', async (address) => {
  const { page } = await application.visit(`/${address}`);
  await loginForm(page).waitFor();
});

test("candidates cannot open HR's dashboard by its URL", async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  await typeAddress(page, 'employerDashboard');
  // The typed address has to be replaced by that of the candidate's own dashboard, not just
  // ignored on the screen.
  await page.waitForURL('**/#dashboard');
  expect(await page.getByText('Days to Join').isVisible()).toBe(true);
});
