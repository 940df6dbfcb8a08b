// Applying for a job, with and without interruptions.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Reply } from '../src/contracts/operations';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { changeReplies, delayRequests, loseReplies, loseRequest } from './network';
import {
  acknowledge,
  chooseAttributes,
  enterCode,
  enterContact,
  fillDocuments,
  fillResume,
  poster,
  saveDetails,
  submitApplication,
  typeContact,
  typeDetails,
  verifyContact,
} from './recruitment-steps';
import { startApplication } from './start-application';
import { button, expectAlert, hash, openTile } from './steps';

const application = await startApplication('loose');

const mobile = '9876543210';
/** Completes the steps after the personal details. */
async function finish(page: Page): Promise<void> {
  await fillResume(page);
  await fillDocuments(page);
  await acknowledge(page);
  await page.getByText('Applied', { exact: true }).waitFor();
}
/** Of tabs, with the open one in sight. */
const expectOneRow = (page: Page) =>
  page.waitForFunction(() => {
    const tabs = [...document.querySelectorAll('[role=tab]')].map((tab) => tab.getBoundingClientRect());
    const open = document.querySelector('[role=tab][aria-selected=true]')?.getBoundingClientRect();
    const row = document.querySelector('[role=tablist]')?.getBoundingClientRect();
    const isInSight = open && row && open.left >= row.left && open.right <= row.right;
    // A tab that has wrapped to a second line would have another top than the open one.
    return isInSight && tabs.every(({ top }) => top === open.top);
  });
const openJob = (page: Page) => page.getByRole('link', { name: 'View job and apply' }).click();

test.each([
  ['a phone', phone],
  ['a desk', desk],
])('an applicant opens the poster of a job and applies on %s', async (_, size) => {
  const { page, errors } = await application.visit(poster, size);
  await openJob(page);
  await verifyContact(page, mobile);
  await chooseAttributes(page);
  // Blanks alone do not count as a name, so the field is still reported as missing.
  await page.getByLabel('First Name').fill('  ');
  // The second tap of a double tap must not close the alert.
  await button(page, 'Save And Go Next').dblclick();
  await expectAlert(page, 'First Name is mandatory');
  await typeDetails(page);
  // No step selects a gender, so it has to follow from the title "Ms.".
  expect(await page.getByLabel('Gender').inputValue()).toBe('1');
  // This contact was verified with the code, and must not be replaced by an unverified one.
  expect(await page.getByLabel('Mobile Number').isDisabled()).toBe(true);
  // The details have not been saved yet. They have to survive the reload for saveDetails to
  // succeed.
  await page.reload();
  await saveDetails(page);

  // Saved details can be changed.
  await page.getByRole('tab', { name: 'Basic Details' }).click();
  await page.locator('[lang=hi]').getByLabel('पहला नाम').fill('मीरा');
  await saveDetails(page);
  // Swapping width and height turns the device. The tabs have to fit on one line both ways.
  await page.setViewportSize({ width: size.height, height: size.width });
  await fillResume(page);
  await page.getByText('Step 4 of 5').waitFor();
  await expectOneRow(page);
  await page.setViewportSize(size);
  await expectOneRow(page);
  await fillDocuments(page);
  await acknowledge(page);
  await page.getByText('Applied', { exact: true }).waitFor();
  await page.reload();
  await page.getByText('Applied', { exact: true }).waitFor();
  expect(await page.getByText('मीरा الهاشمي').isVisible()).toBe(true);
  await button(page, 'Okay').click();
  await page.getByLabel('Subscription ID').waitFor();
  expect(errors).toEqual([]);

  // HR sees the applicant, who can log in to see the status.
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  await page.getByText('मीरा الهاشمي').first().waitFor();
  // A separate visit, so the status is reached through the login and not through what the first
  // page remembers.
  const { page: later } = await application.visit('/', size);
  await logInCandidate(later, '4002');
  await later.getByText('Applied', { exact: true }).waitFor();
});

test('an applicant scans the QR code of a job in the app', async () => {
  const { page, errors } = await application.visit('/android.html', phone, { isMultilingual: true });
  await button(page, 'Click here to scan QR code').waitFor();
  // The scanner has to know its result before the button is pressed. The code contains the full
  // address of the poster.
  await page.evaluate((code) => window.simulatedPhone?.setNextScan(code), application.address + poster);
  await button(page, 'Click here to scan QR code').click();
  // Begins with Apply, so the scan must have opened the job itself.
  await enterContact(page, mobile);

  // Android closes the app while the applicant reads the SMS.
  await page.goto(`${application.address}/android.html`);
  // Without a reply to the request that follows the verification, the page stops at the worst
  // moment: the code is used up, and nothing after it has been loaded.
  await application.server('fault', { operation: 'AttributesByRequisitionId', hang: true });
  // Waiting starts before the code is entered, as the request could otherwise pass unnoticed.
  const isVerified = page.waitForRequest('**/AttributesByRequisitionId*');
  await enterCode(page);
  await isVerified;
  // The code cannot be used again.
  await page.reload();
  // The applicant continues with the session from the used code, and no second SMS is needed.
  await button(page, 'Go on').click();
  await chooseAttributes(page);
  await typeDetails(page);

  // Android closes the app again, so there is nothing to go back to.
  await page.goto(`${application.address}/android.html`);
  await page.getByLabel('First Name').waitFor();
  // Back has to lead to the job although the history of the app is gone. From there, Apply offers
  // to go on, and the typed name is still present without having been saved.
  await button(page, 'Back').click();
  await button(page, 'Apply').click();
  await button(page, 'Go on').click();
  await page.getByLabel('First Name').waitFor();
  expect(await page.getByLabel('First Name').inputValue()).toBe('मीरा');
  await saveDetails(page);
  await button(page, 'Add a photo').waitFor();
  await page.reload();
  await fillResume(page);
  await fillDocuments(page);

  // And again, before the reply to the application.
  const isSent = new Promise((resolve) => {
    // The service gets the application through route.fetch, but the page gets no reply, because
    // the route is not fulfilled.
    void page.route('**/SubmitAcknowledgment', (route) => route.fetch().then(resolve));
  });
  await submitApplication(page);
  await isSent;
  // Starts the app anew. It has to find out by itself that the application arrived, and show the
  // ID for later logins.
  await page.goto(`${application.address}/android.html`);
  await page.getByText('Applied', { exact: true }).waitFor();
  await page.locator('.own-login').getByText('4002').waitFor();
  expect(errors).toEqual([]);
});

test('applicants can continue another day, and nobody else sees their details', async () => {
  const { page } = await application.visit(poster);
  await openJob(page);
  await verifyContact(page, mobile);
  await chooseAttributes(page);
  await typeDetails(page);

  // The next person opens the login in the same tab, and goes back.
  await page.goto(application.address);
  await page.getByLabel('Subscription ID').waitFor();
  await page.goBack();
  await page.getByLabel('Mobile Number').waitFor();
  // Not even a hint that somebody has begun an application may be shown to the next person.
  expect(await page.getByText('continue where you left off').count()).toBe(0);

  // Other applications add something to shared links.
  const jobAddress = `${application.address}/#user_login/qrcoderequisition/DEMO/2101./?fbclid=IwAR0`;
  // Like a new tab in the same browser: session storage is cleared, local storage stays. The blank
  // page in between is needed because going to an address that differs only in its hash would not
  // load the page again.
  const comeBack = async (number: string) => {
    await page.evaluate(() => sessionStorage.clear());
    await page.goto('about:blank');
    await page.goto(jobAddress);
    await verifyContact(page, number);
  };
  await comeBack('9000000001');
  await page.getByLabel('Where would you like to work?').waitFor();
  // The value 0 means that nothing is chosen. The Kochi of the first applicant must not show up
  // for another number.
  expect(await page.getByLabel('Where would you like to work?').inputValue()).toBe('0');

  await comeBack(mobile);
  await page.getByLabel('First Name').waitFor();
  // The same number brings back what was typed, although it was not saved before the tab was left.
  expect(await page.getByLabel('कुलनाम').inputValue()).toBe('हाशमी');
  await saveDetails(page);
  await button(page, 'Add a photo').waitFor();

  await application.server('clock', { ahead: 24 * 3_600_000 });
  await comeBack(mobile);
  await saveDetails(page);
  // Without the ID, they could never see the status again.
  await application.server('fault', { operation: 'GetApplicantInfoMser', status: 503, times: 2 });
  // Passes although the ID cannot be loaded: the status is shown regardless, and the ID can be
  // requested again with the button below.
  await finish(page);
  await button(page, 'Try again').click();
  const login = page.locator('.own-login');
  // Splitting at line breaks leaves labels and values in turn, however the lines are indented.
  expect((await login.innerText()).split(/\s*\n\s*/)).toEqual([
    'Subscription ID',
    'DEMO',
    'Applicant ID',
    '4002',
  ]);

  await application.server('clock', { ahead: 8 * 24 * 3_600_000 });
  await comeBack(mobile);
  // After the code, a returning applicant sees this instead of an empty form for the same job.
  await page.getByRole('heading', { name: 'You have applied' }).waitFor();
  await button(page, 'Application Status').click();
  await button(page, 'OTP').click();
  await enterCode(page);
  await page.getByText('Applied', { exact: true }).waitFor();

  // With a saved link.
  await page.goto('about:blank');
  // The blank page before this makes the browser load the link anew instead of only changing the
  // hash.
  await page.goto(`${application.address}/#candidateStageStatus`);
  await expectAlert(page, 'Please log in to see the status of your application');
  await logInCandidate(page, '4002');
  await page.getByText('Applied', { exact: true }).waitFor();
});

test('a page that stays open overnight still knows the job and the typed details after a reload', async () => {
  const { page } = await application.visit(poster);
  await openJob(page);
  await button(page, 'Apply').click();
  await page.getByLabel('Mobile Number').waitFor();
  await page.clock.install();
  let ahead = 0;
  const waitOvernight = async () => {
    // The total is passed on, not the single step: 14 hours after the first night, then 28, then
    // 42. The clocks of the service and the page get the same lead and stay in agreement.
    ahead += 14 * 3_600_000;
    await application.server('clock', { ahead });
    // Sets the time without firing timers, as for a device that was asleep. Date.now() is the real
    // time of the test itself.
    await page.clock.setSystemTime(Date.now() + ahead);
    await page.reload();
  };
  await waitOvernight();
  // The contact form is still open after the night, so Apply does not have to be pressed again.
  await typeContact(page, mobile);
  await enterCode(page);
  await chooseAttributes(page);
  await typeDetails(page);
  await waitOvernight();
  await page.getByText('Enter the same contact to continue where you left off.').waitFor();
  await typeContact(page, mobile);
  await enterCode(page);
  await page.getByLabel('First Name').waitFor();
  // The session has run out, but the name typed before the night is filled in again once the same
  // contact is verified.
  expect(await page.getByLabel('First Name').inputValue()).toBe('मीरा');
  await saveDetails(page);
  await finish(page);
  await page.locator('.own-login').waitFor();
  await waitOvernight();
  await expectAlert(page, 'Please log in to see the status of your application');
  // The status needs a new login, but the applicant does not have to remember the ID.
  expect(await page.getByLabel('Applicant ID').inputValue()).toBe('4002');
});

test('lost replies create no duplicate, and the applicant is told that the application is complete', async () => {
  const { page } = await application.visit(poster);
  await openJob(page);
  await verifyContact(page, 'meera@mail.example');
  await chooseAttributes(page);
  await typeDetails(page);
  await page.getByLabel('Mobile Number').blur();
  // The country code is taken from the number typed as +91 98765 43210 when the field loses the
  // focus.
  expect(await page.getByLabel('Country Code').inputValue()).toBe('91');
  const refused = { code: 0, message: 'Please try again in a minute' };
  const details = '**/SaveCandidatePersonalInfo';
  await page.route(details, (route) => route.fulfill({ json: refused }), { times: 1 });
  // Playwright offers a request to the route added last, so the lost reply comes first and the
  // refusal meets the automatic repetition. The click on saveDetails below is then the third
  // attempt.
  await loseReplies(page, 'SaveCandidatePersonalInfo', 1);
  await button(page, 'Save And Go Next').click();
  // The details were saved, but the lost reply contained the session, so they are saved again.
  await expectAlert(page, refused.message);
  await saveDetails(page);
  await loseReplies(page, 'CandidateFile');
  await fillResume(page);
  // Applicants can agree if the company has no text, but not if it could not be loaded.
  const reply = { code: 0, message: 'No Record Found' };
  // The two faults are used in turn: the first load fails, and Try again gets the reply that there
  // is no text.
  await application.server('fault', { operation: 'AcknowledgmentDetails', status: 500 });
  await application.server('fault', { operation: 'AcknowledgmentDetails', reply });
  await fillDocuments(page);
  await expectAlert(page, 'Something went wrong');
  expect(await page.getByLabel('I Agree').isVisible()).toBe(false);
  await button(page, 'Try again').click();
  await loseReplies(page, 'SubmitAcknowledgment');
  await loseRequest(page, 'SubmitAcknowledgment');
  const submit = button(page, 'Submit basic information & proceed');
  await page.getByLabel('I Agree').check();
  // A trial runs the checks before a click, including that the button is enabled, but does not
  // click. The application is sent only further below.
  await submit.click({ trial: true });
  await page.getByLabel('I Agree').uncheck();
  expect(await submit.isDisabled()).toBe(true);
  await page.getByLabel('I Agree').check();
  await submit.click();
  await expectAlert(page, 'Something went wrong');
  await submit.click();
  await expectAlert(page, 'Acknowledgement accepted successfully');
  await page.getByText('Applied', { exact: true }).waitFor();
  // One call for the photo and one for the resume. Neither was uploaded twice although the replies
  // were lost.
  expect(await application.calls('CandidateFile')).toHaveLength(2);
  await button(page, 'Okay').click();
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  await page.getByText('मीरा الهاشمي').first().waitFor();
  // count does not wait, so the first match is awaited before counting.
  expect(await page.getByText('मीरा الهاشمي').count()).toBe(1);
});

test('an application that has been refused or lost does not count as sent, whatever HR does next', async () => {
  const { page } = await application.visit(poster);
  await openJob(page);
  await verifyContact(page, mobile);
  await chooseAttributes(page);
  await typeDetails(page);
  await saveDetails(page);
  await fillResume(page);
  // Read for each reply. While it is false, every stage looks unfinished to the page, whatever the
  // service says.
  let isComplete = false;
  await changeReplies<Reply<'ApplicationStageStatus'>>(page, '**/ApplicationStageStatus*', ({ data }) => {
    for (const stage of data?.applicationStageDetails ?? []) if (stage) stage.status = isComplete;
  });
  // A remark can take the place of a mandatory document.
  await button(page, 'Write a remark: Proof of identity').click();
  // Goes to the field that has the focus, so opening the remark has to set it.
  await page.keyboard.type('My PAN card is being replaced');
  await page.locator('.submit_upload_h:visible').click();
  await expectAlert(page, 'Remarks submitted');
  await button(page, 'Save & Go Next').click();
  const operation = 'SubmitAcknowledgment';
  const reply = { code: 0, message: 'Please upload your PAN card first' };
  // One click uses up both faults. The applicant sees the message of the refusal, not the 401 that
  // came before it.
  await application.server('fault', { operation, status: 401 });
  await application.server('fault', { operation, reply });
  await submitApplication(page);
  await expectAlert(page, reply.message);
  // This one does not get as far as the service, in contrast to a lost reply, so there is no
  // application yet.
  await loseRequest(page, operation);
  await button(page, 'Submit basic information & proceed').click();
  await expectAlert(page, 'Something went wrong');
  // Now the stages look finished although nothing has arrived. The page must not take this for a
  // received application, and still has to let the applicant send it.
  isComplete = true;
  await page.reload();
  await submitApplication(page);
  await expectAlert(page, 'has received your application');
});

test('an applicant who has opened the same job in several tabs applies only once', async () => {
  const { page: first } = await application.visit(poster);
  await openJob(first);
  await verifyContact(first, mobile);
  await chooseAttributes(first);
  const [second, asleep] = [await first.context().newPage(), await first.context().newPage()];
  // Runs before the scripts of the page on each load. Being first, the listener stops storage
  // events before the page hears them, so this tab learns nothing from the others, as if it were
  // asleep.
  await asleep.addInitScript(() =>
    addEventListener('storage', (event) => event.stopImmediatePropagation(), { capture: true }),
  );
  for (const page of [second, asleep]) {
    await page.goto(application.address + poster);
    await openJob(page);
    await verifyContact(page, mobile);
  }
  // Both tabs save details for the same job and person. This has to end in one application, not
  // two.
  for (const page of [second, first]) {
    await page.bringToFront();
    await typeDetails(page);
    await saveDetails(page);
  }
  await finish(first);
  // Wakes the sleeping tab. It missed the storage events, so it has to look for changes itself
  // when it becomes visible.
  await asleep.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  for (const page of [asleep, second]) {
    await page.bringToFront();
    await page.getByRole('heading', { name: 'You have applied' }).waitFor();
  }
  await button(second, 'Application Status').click();
  await second.getByText('Applied', { exact: true }).waitFor();

  const { page: hr } = await application.visit('/', desk);
  await logInEmployer(hr);
  await openTile(hr, 'Candidate Upload');
  await hr.getByText('मीरा الهاشمي').first().waitFor();
  // The entry is awaited first, since count takes the list as it is at that moment.
  expect(await hr.getByText('मीरा الهاشمي').count()).toBe(1);
});

test('after the session has expired, applicants enter a new one-time password and keep their input', async () => {
  const { page } = await application.visit(poster);
  await openJob(page);
  await verifyContact(page, mobile);
  await chooseAttributes(page);
  await typeDetails(page);
  const reply = { code: 0, message: 'Invalid Token' };
  // The expired session shows in a body with code 0 and this message, not in an HTTP status.
  await application.server('fault', { operation: 'SaveCandidatePersonalInfo', reply });
  await button(page, 'Save And Go Next').click();
  await button(page, 'Okay').click();
  await page.getByText('Enter the same contact to continue where you left off.').waitFor();
  // The number was entered without a prefix before. Both spellings have to count as the same
  // contact, or the typed details would not be brought back.
  await page.getByLabel('Mobile Number').fill(`+91 ${mobile}`);
  await button(page, 'Submit').click();
  await enterCode(page, '11111');
  await page.getByText('Invalid OTP, Please try again!').waitFor();
  await application.server('fault', {
    operation: 'GenerateOTP',
    reply: { code: 0, message: 'Too many codes' },
  });
  await button(page, 'resend OTP').click();
  await page.getByText('Too many codes').waitFor();
  // The wait before another code also applies when the request for one was refused.
  await page.getByText('secs remaining to regenerate OTP').waitFor();

  // The code can only be used once, so going back must not interrupt its verification.
  const release = await delayRequests(page, '**/VerifyOTP');
  await enterCode(page);
  await page.locator('.loader_con_h').waitFor();
  await page.goBack();
  release();
  await page.getByLabel('First Name').waitFor();
  expect(await page.getByLabel('First Name').inputValue()).toBe('मीरा');
  await saveDetails(page);
  await button(page, 'Add a photo').waitFor();
  // The step back was not carried out, and the applicant is still in the application.
  expect(hash(page)).toBe('#candidateApplication');
  // The first login, the wrong code and the right one. Going back must not have caused a fourth
  // verification.
  expect(await application.calls('VerifyOTP')).toHaveLength(3);
});
