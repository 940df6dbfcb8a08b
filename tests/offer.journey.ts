// Accepting and rejecting an offer, its deadline, and the company page.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, logInCandidate, phone } from './harness';
import { openKitAsHr, saveSalary } from './kit-steps';
import { changeReplies, delayRequests, loseReplies, loseRequest } from './network';
import { startApplication } from './start-application';
import { button, comeBack, expectAlert, untilRead } from './steps';

/**
 * One application serves the whole file, and the top-level await keeps the tests from being
 * registered before it is up. Several tests save offers, yet each expects its own exact number of
 * calls, so the counts must start afresh for every test.
 */
const application = await startApplication();

test('1001 accepts the offer, then sees the days until the first day and the company page', async () => {
  const { page, errors } = await application.visit();
  await logInCandidate(page, '1001');
  await button(page, 'Accept').click();
  // The form has to open with a date already filled in, in the form "24 Dec, 2040".
  expect(await page.getByLabel('Joining date').inputValue()).toMatch(/^\d+ \w{3}, \d{4}$/);
  await page.getByLabel('Remarks').fill('I am looking forward to it');
  await button(page, 'Submit').click();
  await page.getByText('Days to Join').waitFor();
  await button(page, 'Know about Larkfield Ferries').click();
  await page.getByText('Quiet boats for busy rivers').waitFor();
  // A missing video counts as 0, and the duration is NaN until the metadata has arrived. Neither
  // is greater than 1, so this waits until the film can really be played.
  await page.waitForFunction(() => (document.querySelector('video')?.duration ?? 0) > 1);
  expect(errors).toEqual([]);

  // A second login on a newly opened page must lead straight to the countdown, which it could not
  // do if only the first page knew of the acceptance.
  const again = await application.visit();
  await logInCandidate(again.page, '1001');
  await again.page.getByText('Days to Join').waitFor();
});

test('a phone refreshes the joining date and offer status when the app resumes', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  // Pausing and resuming in one go stands for leaving the app and returning to it. Nothing happens
  // on a page without a simulated phone.
  const wakeUp = () => page.evaluate(() => [window.simulatedPhone?.pause(), window.simulatedPhone?.resume()]);
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  // This object is read again for every reply. Adding a date to it further down therefore changes
  // later replies without another route.
  const changes = { location: 'Kollam' };
  await changeReplies(page, '**/*GetApplicantInfo*', ({ data }: { data: object }) => {
    Object.assign(data, changes);
  });
  // The page stays where it was.
  const place = () => page.evaluate(() => [scrollY, document.activeElement?.textContent?.trim()]);
  // The focus gives the second half of the recorded place a value, the text of the button, so a
  // refresh that rebuilds the button and drops the focus would be noticed.
  await button(page, 'Accept').focus();
  await page.mouse.wheel(0, 1000);
  // The wheel call returns before the page has scrolled. The place has the form [scrollY, text],
  // so it stops containing 0 as soon as scrolling has begun.
  await expect.poll(place).not.toContain(0);
  const before = await place();
  await wakeUp();
  await page.getByText('Kollam').waitFor();
  expect(await place()).toEqual(before);

  // The service writes the month first: 12/24/2040 has to appear as 24 Dec, 2040.
  Object.assign(changes, { dateOfJoining: '12/24/2040' });
  await button(page, 'Accept').click();
  await wakeUp();
  // Being attached is enough here, because the form is open and the text need not be in view. The
  // field inside the open form must follow the new date as well.
  await page.getByText('24 Dec, 2040').waitFor({ state: 'attached' });
  expect(await page.getByLabel('Joining date').inputValue()).toBe('24 Dec, 2040');
  await button(page, 'Cancel').click();

  // The acceptance happens on a page of its own, so the phone can only learn of it by resuming.
  // The altered replies belong to the phone's page alone, which is why it still shows 24 Dec, 2040
  // at the end.
  const other = await application.visit();
  await logInCandidate(other.page, '1001');
  await button(other.page, 'Accept').click();
  await other.page.getByLabel('Remarks').fill('From my desk');
  await button(other.page, 'Submit').click();
  await other.page.getByText('Days to Join').waitFor();
  await wakeUp();
  await page.getByText('Days to Join').waitFor();
  await page.getByText('24 Dec, 2040').waitFor();
});

test('1001 rejects the offer with a reason, which is kept if saving fails', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1001');
  // The second device logs in before the rejection, so that it holds a login which the rejection
  // then ends.
  const { page: desktop } = await application.visit('/', desk);
  await logInCandidate(desktop, '1001');
  await button(desktop, 'Accept').waitFor();
  await button(page, 'Reject').click();
  await page.getByLabel('Reason').selectOption('Personal reasons');
  await page.getByLabel('Remarks').fill('Thank you all the same');
  // The fault names no number of times and is used up by the first save: the same form, submitted
  // again below, goes through.
  await application.server('fault', {
    operation: 'SaveOfferedDetails',
    reply: { DataList: [{ Status: 'FAILED' }] },
  });
  await button(page, 'Submit').click();
  await expectAlert(page, 'Something went wrong');
  // The alert must not cost the candidate what they typed, since the second attempt sends the form
  // without filling it in again.
  expect(await page.getByLabel('Remarks').inputValue()).toBe('Thank you all the same');
  await button(page, 'Submit').click();
  await expectAlert(page, 'Your reject concern has been submitted');
  await page.getByLabel('Subscription ID').waitFor();

  // The other device finds out when the candidate returns to it.
  await comeBack(desktop);
  // The desktop did nothing itself. Coming back to it is what makes it ask the server, report the
  // ended login and return to the login form.
  await expectAlert(desktop, 'Your login has been deactivated');
  await desktop.getByLabel('Subscription ID').waitFor();
});

test('nobody rejects a better offer, or one accepted on another device, without knowing it', async () => {
  const { page } = await application.visit();
  const { page: hr } = await application.visit('/', desk);
  const { page: laptop } = await application.visit('/', desk);
  await logInCandidate(page, '1001');
  await logInCandidate(laptop, '1001');
  await openKitAsHr(hr, ['E100', 'DEMO'], 'Maya Fernandes');
  await button(hr, 'Compensation & Benefits').click();
  // Looking at the salary first gives the page a figure to compare with. The row with the total
  // shows that the figures have arrived before the candidate goes back.
  await button(page, 'View Offer').click();
  await page.getByRole('row', { name: 'Total' }).waitFor();
  await page.goBack();
  await button(page, 'Reject').click();
  await page.getByLabel('Reason').selectOption('The salary is too low');
  await page.getByLabel('Remarks').fill('Sorry');
  // The raise arrives while the offer is being read again on a slow line.
  const answer = await delayRequests(page, /GetApplicantInfo/, 1);
  await button(page, 'Submit').click();
  // The salary goes from 7,80,000 to 20,00,000 while the request is held. Waiting for HR's
  // confirmation before the release makes sure that the candidate's page reads the new figure.
  await saveSalary(hr, '2000000', 'Until now, per year 7,80,000');
  await expectAlert(hr, 'has been saved');
  answer();
  // Instead of sending the rejection, the page reports the change and shows the new salary, so the
  // candidate has to decide again.
  await expectAlert(page, 'The salary of your offer has changed');
  await page.getByText('20,00,000').waitFor();
  await page.goBack();

  // The form for rejecting is opened before the laptop accepts, so this page still takes the offer
  // for an open one when it submits.
  await button(page, 'Reject').click();
  await button(laptop, 'Accept').click();
  await laptop.getByLabel('Remarks').fill('With joy');
  await button(laptop, 'Submit').click();
  await laptop.getByText('Days to Join').waitFor();
  await button(page, 'Submit').click();
  await expectAlert(page, 'This offer has already been accepted.');
  await page.getByText('Days to Join').waitFor();
  // The single save is the laptop's acceptance. Both attempts to reject were stopped before they
  // were sent.
  expect(await application.calls('SaveOfferedDetails')).toHaveLength(1);
});

test('a joining date from one device is not replaced on another one without a question', async () => {
  const { page: phonePage } = await application.visit();
  const { page: laptop } = await application.visit('/', desk);
  const form = (page: Page) => page.locator('.training');
  // The filter picks the field that is on show. Playwright refuses to read or fill a locator that
  // matches several elements, and hidden ones count too.
  const date = (page: Page) => page.getByLabel('Tentative joining date').locator('visible=true');
  const submit = (page: Page) => button(page, 'Submit').locator('visible=true').click();
  for (const page of [phonePage, laptop]) {
    await logInCandidate(page, '1026', 'TARV');
    await button(page, 'Update tentative joining date').click();
    await form(page).getByLabel('Not Working').check();
  }
  // The date is read before anything is typed, so it is the one the form offers by itself. It is
  // needed again after the field has been emptied to provoke the error.
  const offered = await date(laptop).inputValue();
  await date(laptop).fill('');
  await submit(laptop);
  await expectAlert(laptop, 'Please select joining date');
  // Confirms the date that HR has offered.
  await date(laptop).fill(offered);
  await submit(laptop);
  await expectAlert(laptop, 'You have successfully updated your tentative date of joining.');

  // Opening the details again is how a device gets a fresh form. On the phone the entry is inside
  // the menu, on the laptop it can be clicked directly.
  const openJoiningDetails = async (page: Page) => {
    if (page === phonePage) await button(page, 'Menu').click();
    await button(page, 'Joining Details').click();
    await button(page, 'Update tentative joining date').click();
  };
  // Submits on the phone and expects a question which names the new date next to the one valid
  // until now. Answering No means that nothing is saved, so it can be used repeatedly without
  // changing the count at the end.
  const isAsked = async (newDate: string) => {
    await submit(phonePage);
    const question = phonePage.locator('.subject_h', { hasText: 'Your joining date has been set' });
    await question.filter({ hasText: `Joining date ${newDate} Until now` }).waitFor();
    await button(phonePage, 'No').click();
  };
  // Without a date, the offer would no longer be accepted.
  await form(phonePage).getByLabel('Currently Working').check();
  // Somebody who has not resigned gives a reason in place of a date, and the question then says
  // "Confirm Later" where the date would be.
  await form(phonePage).getByLabel('Not Resigned').check();
  await phonePage.locator('textarea:visible').fill('I resign next week');
  await isAsked('Confirm Later');
  // A date that was chosen before, but is only sent after the form has been opened again.
  await form(phonePage).getByLabel('Not Working').check();
  // The day comes first when typing: 31/12/2040 is asked about as 31 Dec, 2040.
  await date(phonePage).fill('31/12/2040');
  await phonePage.keyboard.press('Escape');
  await openJoiningDetails(phonePage);
  await isAsked('31 Dec, 2040');

  // A remark alone changes no date, and what the form has filled in is not lost work.
  await openJoiningDetails(laptop);
  // The date confirmed earlier is still there, which shows that neither question on the phone led
  // to a change.
  expect(await date(laptop).inputValue()).toBe(offered);
  await untilRead(laptop);
  await laptop.goBack();
  await button(laptop, 'Log Out').click();
  await button(laptop, 'Yes').waitFor();
  // Logging out asks for confirmation, but must not warn about unsaved input, because the
  // candidate typed nothing into this form.
  expect(await laptop.getByText('will be lost').count()).toBe(0);
  // Only the laptop's confirmation was saved. The phone submitted twice and was answered with No
  // both times.
  expect(await application.calls('SaveOfferedWithTrainingDetails')).toHaveLength(1);
});

test('a training on one device, which sets the joining date, does not replace that of another one unasked', async () => {
  const { page: phonePage } = await application.visit();
  const { page: laptop } = await application.visit('/', desk);
  const submit = (page: Page) => button(page, 'Submit').locator('visible=true').click();
  // The devices choose different entries, 1 and 7, so that their joining dates can conflict. "as
  // const" keeps each pair a page and a number instead of a mixed array.
  for (const [page, start] of [
    [phonePage, 1],
    [laptop, 7],
  ] as const) {
    await logInCandidate(page, '1008', 'TARV');
    await button(page, 'Update tentative joining date').click();
    await page.getByLabel('Not Working').check();
    const trainings = page.getByLabel('Training date').locator('visible=true');
    // The options arrive after the form. Indexes start at 0, so waiting for number 7 means at
    // least eight options, and they are only expected to be attached because the list is closed.
    await trainings.locator('option').nth(start).waitFor({ state: 'attached' });
    await trainings.selectOption({ index: start });
  }
  await submit(laptop);
  await expectAlert(laptop, 'The training start date will be your Joining date');
  // The phone opened its form before the laptop saved, so it has to find out about the other date
  // while submitting.
  await submit(phonePage);
  await phonePage.locator('.subject_h', { hasText: 'Your joining date has been set' }).waitFor();
  await button(phonePage, 'No').click();
  expect(await application.calls('SaveOfferedWithTrainingDetails')).toHaveLength(1);
});

test('an offer shows a countdown, expires, and can be extended', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1009');
  const time = await page.getByRole('timer').innerText();
  // Between four and six hours are left, 05 : 59 : 59 at most.
  expect(time).toMatch(/^0[45] : \d\d : \d\d$/);
  // The exact text has to disappear, which proves that the countdown moves and is not just printed
  // once.
  await page.getByText(time).waitFor({ state: 'detached' });

  // The deadline passes while the form is open.
  await button(page, 'Accept').click();
  await page.getByLabel('Remarks').fill('At last');
  // 6 × 3,600,000 milliseconds are six hours, more than the timer can have shown, so the deadline
  // has passed for the server while the page still has its form open.
  await application.server('clock', { ahead: 6 * 3_600_000 });
  await button(page, 'Submit').click();
  await expectAlert(page, 'its deadline has passed');
  // The deadline is noticed before saving, so no acceptance is sent at all.
  expect(await application.calls('SaveOfferedDetails')).toEqual([]);
  await page.getByText('Offer Extension Expiry in 5 days').waitFor();
  expect(await button(page, 'Accept').isDisabled()).toBe(true);

  // A reply can arrive properly and still say that the extension was not requested. The page must
  // report this as a failure and let the candidate try again.
  const reply = { DataList: { RequestedOfferExtension: false } };
  await application.server('fault', { operation: 'RequestForOfferExtension', reply });
  await button(page, 'Request Extension').click();
  await expectAlert(page, 'Request sent for extension failed');
  // The application checks whether the request was saved: the first one was not, but only the reply to the second is lost.
  await loseReplies(page, 'RequestForOfferExtension');
  // This is set up last but strikes first. The first click below ends in an error, and the second
  // one in success although its reply never arrives.
  await loseRequest(page, 'RequestForOfferExtension');
  await button(page, 'Request Extension').click();
  await expectAlert(page, 'Something went wrong');
  await button(page, 'Request Extension').click();
  await expectAlert(page, 'Request sent for extension successfully');
  await page.getByText('Extension request is pending for approval.').waitFor();
});

test('nothing cancels an acceptance halfway, and its outcome is always found out', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1009');
  // The salary is loaded once beforehand, so that accepting has a known figure to check the
  // current one against.
  await button(page, 'View Offer').click();
  await page.getByText('7,80,000').waitFor();
  await page.goBack();
  await button(page, 'Accept').click();
  const remarks = page.getByLabel('Remarks');
  await remarks.fill('With joy');
  // Only one request for the salary fails. Accepting has to stop there, because an offer whose
  // salary could not be checked must not be accepted, and the remarks stay for the next attempt.
  await page.route('**/GetSalaryBreakUpInfo', (route) => route.fulfill({ status: 500 }), { times: 1 });
  await remarks.press('Enter');
  await expectAlert(page, 'Internal Server Error');
  expect(await application.calls('SaveOfferedDetails')).toEqual([]);

  await loseReplies(page, 'SaveOfferedDetails');
  // The offer is loaded again before the acceptance and, because the reply is lost, after it.
  const interrupted: string[] = [];
  // Escape and the back button are pressed during each request of the acceptance, before it goes
  // on. With fallback() the request passes to the handlers registered earlier, while continue()
  // would send it straight to the network.
  await page.route(/GetApplicantInfo|GetSalaryBreakUpInfo|SaveOfferedDetails/, async (route) => {
    interrupted.push(route.request().url());
    await page.keyboard.press('Escape');
    await page.goBack();
    await route.fallback();
  });
  await remarks.press('Enter');
  await page.getByText('Days to Join').waitFor();
  // The four requests are the save and the loading around it. A shorter list would mean that one
  // of the steps had been left out.
  expect(interrupted).toHaveLength(4);
});

test('with training, the joining date is confirmed after accepting the offer', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1006', 'TARV');
  // The first attempt never reaches the server and ends in an error. The second one is saved but
  // its reply is lost, and the candidate must be thanked all the same.
  await loseReplies(page, 'SaveOfferedWithTrainingDetails');
  await loseRequest(page, 'SaveOfferedWithTrainingDetails');
  await button(page, 'Accept Offer').click();
  await button(page, 'Yes').click();
  await expectAlert(page, 'Something went wrong');
  await button(page, 'Accept Offer').click();
  await button(page, 'Yes').click();
  await expectAlert(page, 'Thank you for accepting the offer');
  expect(await button(page, 'Offer Accepted').isDisabled()).toBe(true);
  // Accepting locks its own button but leaves the date open, since with training the date is
  // confirmed in a separate step.
  expect(await button(page, 'Update tentative joining date').isEnabled()).toBe(true);
});

test('a staged candidate uploads documents before accepting the offer', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1007', 'TARV');
  // At this stage the button says Proceed and leads to the documents. Only after coming back from
  // there is the offer itself up for acceptance.
  await button(page, 'Proceed').click();
  await button(page, 'Yes').click();
  await page.getByRole('heading', { name: 'Your documents' }).waitFor();
  await page.goBack();
  await button(page, 'Accept Offer').waitFor();
});

test("the company page keeps HR's formatting, but removes scripts and unsafe styles", async () => {
  const { page, errors } = await application.visit();
  // Each element tries something different: a handler on a broken image, a script, a script in a
  // link, a block laid over the page, a field asking for a password, and a table wider than the
  // phone.
  const CompanyInfo = `<h2>We are <em>Larkfield</em></h2>
    <img src="x" onerror="window.harmed = true"><script>window.harmed = true</script>
    <a href="javascript:window.harmed = true">Read more</a>
    <div style="position: fixed; inset: 0; color: green">Green</div>
    <form><input placeholder="Password"></form>
    <table width="1200"><tr><td>Monday</td><td>Breakfast</td></tr></table>`;
  await application.server('fault', { operation: 'GetCompanyInfo', reply: { DataList: [{ CompanyInfo }] } });
  await logInCandidate(page, '1002');
  await button(page, 'Know about Larkfield Ferries').click();
  // The heading is found by its whole text, with the emphasised word inside it, so the markup was
  // used and not printed as text.
  await page.getByRole('heading', { name: 'We are Larkfield' }).waitFor();
  await page.getByText('Read more').click();
  const green = page.getByText('Green');
  // "static" is what an element has without any position, so the fixed one was dropped while the
  // text stayed.
  expect(await green.evaluate((element) => getComputedStyle(element).position)).toBe('static');
  expect(await page.getByPlaceholder('Password').count()).toBe(0);
  // The mere presence of the name is tested, so any of the scripts would be noticed, whatever
  // value it had set.
  expect(await page.evaluate(() => 'harmed' in window)).toBe(false);
  // The table asks for 1200 pixels, but must not make the page wider than the screen.
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(phone.width);
  expect(errors).toEqual([]);
});

test('the greeting is not cut off by long names or large text', async () => {
  const { page } = await application.visit();
  await page.addStyleTag({ content: 'html { font-size: 200% !important }' });
  // A single word of 35 letters offers no place for a line break, and the doubled font size makes
  // it wider still.
  const candidateFirstName = 'Wolfeschlegelsteinhausenbergerdorff';
  await changeReplies(page, '**/*GetApplicantInfo*', ({ data }: { data: object }) => {
    Object.assign(data, { candidateFirstName });
  });
  // Counts the elements inside the card that reach beyond its left or right edge. Height is not
  // looked at, since the card may grow downwards.
  const cutOff = () =>
    page.locator('.welcome').evaluate((card) => {
      const { left, right } = card.getBoundingClientRect();
      return [...card.querySelectorAll('*')].filter((part) => {
        const place = part.getBoundingClientRect();
        return place.left < left || place.right > right;
      }).length;
    });
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  expect(await cutOff()).toBe(0);
  await button(page, 'Accept').click();
  await page.getByLabel('Remarks').fill('With joy');
  await page.getByLabel('Remarks').press('Enter');
  await page.getByText('Days to Join').waitFor();
  // The greeting is measured a second time because the card has other content once the offer is
  // accepted.
  expect(await cutOff()).toBe(0);
});

test('the company page can be loaded again after an error', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  // The faults are used up in order: the first visit gets an error 500, the second attempt a
  // proper reply without any page, and the third request the real one.
  await application.server('fault', { operation: 'GetCompanyInfo', status: 500 });
  await application.server('fault', { operation: 'GetCompanyInfo', reply: { Message: 'No page' } });
  await button(page, 'Know about Larkfield Ferries').click();
  await button(page, 'Okay').click();
  await page.getByText('About VelkHR').waitFor();
  await button(page, 'Try again').click();
  // A reply that merely says there is no page is an answer, not an error, so the general text
  // stays and the button for trying again goes away.
  await button(page, 'Try again').waitFor({ state: 'detached' });
  await page.getByText('About VelkHR').waitFor();
  await page.goBack();
  await page.getByText('Days to Join').waitFor();
  // Returning to the page must load it again. If the earlier outcome were kept, the general text
  // would still be there.
  await page.goForward();
  await page.getByText('Quiet boats for busy rivers').waitFor();
});

test('pages do not shift while their content is loading', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  // Browsers ignore layout shifts shortly after a click, so delay the replies.
  await page.route(/GetCompanyInfo|\/demo\//, async (route) => {
    // The browser marks shifts within 500 milliseconds of a click as caused by the user. At 700
    // the content arrives after that and its shifts count.
    await new Promise((resolve) => setTimeout(resolve, 700));
    await route.continue();
  });
  const company = button(page, 'Know about Larkfield Ferries');
  // The animation of the first screen has finished when its buttons can be clicked.
  await company.click({ trial: true });
  // Shifts are timed on the same clock as performance.now(), so those from before the click can be
  // told apart and left out.
  const opened = await page.evaluate(() => performance.now());
  await company.click();
  await page.getByText('Quiet boats for busy rivers').waitFor();
  await page.waitForFunction(() => (document.querySelector('video')?.duration ?? 0) > 1);
  const moved = await page.evaluate(
    (since) =>
      new Promise<number>((resolve) => {
        // Adds up the shifts that count. For example, 0.004 and 0.005 make 0.009 and pass, while
        // another 0.002 would exceed the limit.
        const sum = (list: PerformanceObserverEntryList) => {
          const shifts = list.getEntries() as (PerformanceEntry & {
            value: number;
            hadRecentInput: boolean;
          })[];
          const counted = shifts.filter((shift) => shift.startTime > since && !shift.hadRecentInput);
          resolve(counted.reduce((total, { value }) => total + value, 0));
        };
        // The page has already finished moving, so the observer needs the buffered entries from
        // before it existed.
        new PerformanceObserver(sum).observe({ type: 'layout-shift', buffered: true });
        // Without any shift the observer never calls back, so the promise is resolved with 0 after
        // half a second. If a sum came first, this second call has no effect.
        setTimeout(resolve, 500, 0);
      }),
    opened,
  );
  expect(moved).toBeLessThan(0.01);
});
