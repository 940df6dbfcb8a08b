// Phones with a wrong clock, and pages that stay open for hours.
import { expect, test } from 'vitest';
import { logInCandidate, logInEmployer } from './harness';
import { field, openSections, save, value } from './kit-steps';
import { delayRequests } from './network';
import { startApplication } from './start-application';
import { button } from './steps';

const application = await startApplication();
const [hour, day] = [3_600_000, 24 * 3_600_000];

test('a joiner can do everything while the phone is a year ahead, two days behind, or being set', async () => {
  const { page, errors } = await application.visit();
  // The clock is installed ahead of the reload, so that the application already starts with the
  // wrong date.
  await page.clock.install({ time: Date.now() + 365 * day });
  await page.reload();
  await logInCandidate(page, '1002');
  const daysLeft = page.locator('.days-ring strong');
  expect(Number(await daysLeft.innerText())).toBeLessThan(20);
  await openSections(page);
  // Both passes move the clock backwards while the page stays open: first from a year ahead to the
  // true time, then to 48 hours before it. The text typed below differs, "Scar 0" and then "Scar
  // -172800000", so the second save has a change to send.
  for (const ahead of [0, -2 * day]) {
    await page.clock.setSystemTime(Date.now() + ahead);
    await button(page, /^About Me/).click();
    await field(page, 'First Name').waitFor();
    expect(await value(page, 'First Name')).toBe('Arjun');
    await field(page, 'Identification Marks').fill(`Scar ${ahead}`);
    await save(page);
    await button(page, 'Back').click();
  }
  await button(page, 'Back').click();
  expect(Number(await daysLeft.innerText())).toBeLessThan(20);
  expect(errors).toEqual([]);
});

test('HR can log in although the date is wrong and the time comes late', async () => {
  const { page } = await application.visit();
  await page.clock.install({ time: Date.now() + 365 * day });
  const release = await delayRequests(page, '**/GetServerTimeStamp');
  await page.reload();
  const sent = page.waitForRequest('**/Auth/Login');
  await logInEmployer(page);
  // The login request has to leave while the server's time is still held back. Releasing the time
  // first would hide a login that waits for it.
  await sent;
  release();
  await page.getByText('What would you like to do today?').waitFor();
});

test('an offer that stays on the screen shows when its last hours begin', async () => {
  // A deadline some 5 hours away becomes one some 25 hours away, hence "1 day". Moving the page on
  // by 20 hours then brings the timer to 04 or 05.
  await application.server('clock', { ahead: -20 * hour });
  const { page } = await application.visit();
  await page.clock.install();
  await logInCandidate(page, '1009');
  await page.getByText('Offer Acceptance Expires in 1 day').waitFor();
  await page.clock.fastForward(20 * hour);
  await page.getByText('Offer Acceptance Expiry in :').waitFor();
  expect(await page.getByRole('timer').innerText()).toMatch(/^0[45] : \d\d : \d\d$/);
});

test('a deadline is noticed when it passes, even if a wrong clock has raised a false alarm before', async () => {
  const { page } = await application.visit();
  await page.clock.install();
  await logInCandidate(page, '1009');
  const timer = page.getByRole('timer');
  await timer.waitFor();
  const release = await delayRequests(page, '**/GetServerTimeStamp');
  // Six hours is more than the timer has left, so the page takes the deadline for passed while the
  // server's time is held back.
  await page.clock.setSystemTime(Date.now() + 6 * hour);
  await page.getByText('EXPIRED').waitFor();
  await page.clock.setSystemTime(Date.now());
  release();
  await timer.filter({ hasText: /^0[45] : / }).waitFor();
  // The server moves first, so that it agrees with the page when the page's own clock reaches the
  // deadline.
  await application.server('clock', { ahead: 5 * hour });
  await page.clock.fastForward(5 * hour);
  await button(page, 'Request Extension').waitFor();
});
