// Popups that appear while the user is still tapping or going back, for instance because the line is slow.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, logInCandidate, phone } from './harness';
import { openKitAsHr } from './kit-steps';
import { delayRequests } from './network';
import { startApplication } from './start-application';
import { button, expectAlert, stopClock, typeAddress } from './steps';

const application = await startApplication();

test('an impatient second tap does not accept the offer', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1003');
  await button(page, 'Update tentative joining date').click();
  await page.getByLabel('Remarks').fill('See you soon');
  // The position is taken while Submit is still on show. Both taps go to this point on the screen,
  // whatever lies there by then, as a finger would.
  const { x = 0, y = 0 } = (await button(page, 'Submit').boundingBox()) ?? {};
  const answer = await delayRequests(page, /GetApplicantInfo/);
  await page.clock.install();
  // With the clock stopped, the short time during which a new popup ignores input cannot run out,
  // however slow the test is.
  await stopClock(page);
  const tap = () => page.mouse.click(x + 20, y + 20);
  await tap();
  // A second passes for the page while the answer is held back, and only then does the question
  // appear.
  await page.clock.runFor(1000);
  answer();
  const yes = button(page, 'Yes');
  await yes.waitFor();
  // "Yes" slides to where the finger is.
  await yes.evaluate(() => Promise.all(document.getAnimations().map(({ finished }) => finished)));
  await tap();
  // The keys that could answer or close the question have to be ignored as well, not only the tap.
  for (const key of ['Enter', ' ', 'Escape']) await page.keyboard.press(key);
  expect(await yes.isVisible()).toBe(true);
  // Once time goes on, the same button has to work, so the question is only protected for a moment
  // and not blocked.
  await page.clock.resume();
  await yes.click();
  await page.getByText('Days to Join').waitFor();
});

// The type check gives each function its page parameter and still rejects a row that is not a name
// with an action.
test.each([
  ['Escape', (page) => page.keyboard.press('Escape')],
  ["the browser's back button", (page) => page.goBack()],
  ["a phone's back key", (page) => page.evaluate(() => window.simulatedPhone?.pressBack())],
] satisfies [string, (page: Page) => Promise<unknown>][])(
  '%s does not close a message in the moment in which it appears',
  async (_, press) => {
    const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
    await logInCandidate(page, '1001');
    await button(page, 'Reject').click();
    await page.getByLabel('Reason').selectOption('Personal reasons');
    await page.getByLabel('Remarks').fill('Thank you all the same');
    // The clock is replaced after the form has been filled in, so only the popup that follows is
    // affected.
    await page.clock.install();
    await stopClock(page);
    await button(page, 'Submit').click();
    const message = page.getByText('Your reject concern has been submitted');
    await message.waitFor();
    await press(page);
    // The second press follows at once, as the first must not use up the protection.
    await press(page);
    expect(await message.isVisible()).toBe(true);
    await page.clock.resume();
    await expectAlert(page, 'Your reject concern has been submitted');
    await page.getByLabel('Subscription ID').waitFor();
  },
);

test('a question that waits behind a message does not appear on the next page', async () => {
  const { page } = await application.visit('/', desk);
  await openKitAsHr(page, ['E100', 'DEMO'], 'Maya Fernandes');
  await button(page, 'Compensation & Benefits').click();
  await page.getByLabel('Enter CTC Amount').fill('2000000');
  const salary = /GetSalaryBreakUpInfo/;
  // The delay is in place before the wait for the request begins, and both come before the click.
  // Only the delay is awaited here, since the request has yet to be made.
  const [answer, asked] = [await delayRequests(page, salary), page.waitForRequest(salary)];
  await button(page, 'Generate & Submit').click();
  await asked;
  // Only the event is sent and the connection stays up, so the delayed answer can still arrive
  // behind the message.
  await page.evaluate(() => dispatchEvent(new Event('offline')));
  const offline = page.getByText('Please check your internet connection');
  await offline.waitFor();
  const answered = page.waitForResponse(salary);
  answer();
  await answered;
  // The user leaves while the question about the salary is waiting for its turn behind the offline
  // message.
  await typeAddress(page, 'addCandidateOptions');
  await page.getByText('Type in the details yourself').waitFor();
  // Removing the message makes room for whatever waits behind it. The question belongs to the page
  // that was left, so no dialog may follow.
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await offline.waitFor({ state: 'detached' });
  expect(await page.getByRole('alertdialog').allInnerTexts()).toEqual([]);
});
