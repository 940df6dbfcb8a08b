// HR's list of candidates, and the joining kits that HR opens from it.
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { fill, saveSalary, value } from './kit-steps';
import { changeReplies, delayRequests, loseReplies, loseRequest } from './network';
import { startApplication } from './start-application';
import {
  button,
  documentOpenedBy,
  expectAlert,
  hash,
  inDays,
  leadingNumber,
  openTile,
  typeAddress,
} from './steps';

/**
 * Shared by the tests below, which take their pages from it and also use its record of received
 * calls to count how often something was sent.
 */
const application = await startApplication();

const rows = (page: Page) => page.locator('.candidate-row');
/**
 * The exact match matters: "1 candidate" is also contained in "21 candidates", so a looser one
 * could succeed before the list has been filtered.
 */
const found = (page: Page, count: number) =>
  page.getByText(`${count} candidate${count === 1 ? '' : 's'}`, { exact: true }).waitFor();

/**
 * Returns only after a row has been rendered, so callers can search or scroll at once. The
 * defaults are an HR user whose company has configured forms. E200 at FIXED has the fixed ones.
 */
async function openRoster(size = desk, code = 'E100', company = 'DEMO'): Promise<Page> {
  const { page } = await application.visit('/', size);
  await logInEmployer(page, code, company);
  await openTile(page, 'Candidate Upload');
  await rows(page).first().waitFor();
  return page;
}

/**
 * Filling replaces any earlier search. The click needs exactly one row, so the count has to reach
 * 1 first, and the name must therefore be unique in the list. The heading shows that the right kit
 * has opened.
 */
async function openCandidate(page: Page, name: string): Promise<void> {
  await page.getByLabel('Search Candidate').fill(name);
  await found(page, 1);
  await rows(page).click();
  await page.getByRole('heading', { name }).waitFor();
}

const backToRoster = async (page: Page) => {
  await button(page, 'Back').click();
  await rows(page).first().waitFor();
};

/** Presses "Tab" until the element has the focus. */
async function tabTo(page: Page, wanted: Locator): Promise<void> {
  // The locator must itself ask for the focus, as ".candidate-row:focus" does, because the loop
  // stops at its first match. It gives up after ten presses without an error, so the caller's next
  // step has to notice that.
  for (let steps = 0; steps < 10 && !(await wanted.count()); steps++) await page.keyboard.press('Tab');
}

test('the list renders only visible rows, filters them while typing, and keeps its scroll position', async () => {
  const page = await openRoster(phone);
  // More than 5000 candidates are counted, but fewer than 60 rows may be in the page at once.
  expect(leadingNumber(await page.locator('.list-count').innerText())).toBeGreaterThan(5000);
  expect(await rows(page).count()).toBeLessThan(60);

  // Selecting an e-mail address to copy it does not open the candidate.
  const mail = await rows(page).locator('bdi', { hasText: '@' }).first().boundingBox();
  // Starts just inside the address and drags 100 pixels to the right. The selection may end before
  // the "@", which is why the pattern below makes it optional. Without a bounding box the drag
  // would start in the corner of the page, and the pattern would not match.
  const [x, y] = [(mail?.x ?? 0) + 1, (mail?.y ?? 0) + 8];
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x + 100, y, { steps: 4 });
  await page.mouse.up();
  expect(await page.evaluate(() => String(getSelection()))).toMatch(/^\w+\.\w+@?/);
  expect(hash(page)).toBe('#addtoCandidateList');

  // Jumping instead of scrolling smoothly leaves no animation that could still move the page when
  // the position is read. The row must be rendered after the jump, and 60,000 / 480 gives 125
  // pixels a row. If the height of the rows changes much, these two numbers have to change
  // together.
  await page.evaluate(() => scrollTo({ top: 60_000, behavior: 'instant' }));
  const row = page.locator('li[aria-posinset="480"] .candidate-row');
  await row.scrollIntoViewIfNeeded();
  const name = await row.locator('strong').innerText();
  const place = await page.evaluate(() => scrollY);
  // Printing lays the page out anew, which must not move the list on the screen.
  await page.pdf();
  expect(await page.evaluate(() => scrollY)).toBe(place);
  // A candidate can be opened by the row or by its chat button. Both ways back must lead to the
  // same pixel, with the same row there.
  for (const open of [row, button(page, `Chat with ${name}`)]) {
    await open.click();
    await page.getByRole('heading', { name }).waitFor();
    await backToRoster(page);
    await row.filter({ hasText: name }).waitFor();
    expect(await page.evaluate(() => scrollY)).toBe(place);
  }
  // It has megabytes.
  expect(await application.calls('GetAllCandidateDetails')).toHaveLength(1);

  // "Enter" searches the service too, but HR need not wait for it.
  const answer = await delayRequests(page, '**/GetSearchAllCandidateDetails', 1);
  const search = page.getByLabel('Search Candidate');
  await search.fill('nair');
  await page.keyboard.press('Enter');
  // Typed without touching the field again, so it also shows that "Enter" has left the cursor
  // there. The one match must appear while the answer of the service is still held back.
  await page.keyboard.type(', arjun');
  expect(await search.inputValue()).toBe('nair, arjun');
  await found(page, 1);
  answer();
  // The message about the connection takes the focus while the choice is half made. When it has
  // gone, the option must still be on offer.
  await page.getByRole('combobox', { name: 'Requisition' }).fill('deck');
  await page.context().setOffline(true);
  await page.locator('[aria-modal]:focus', { hasText: 'Please check your internet connection!' }).waitFor();
  await page.context().setOffline(false);
  await page.getByRole('option', { name: 'Deck Officer' }).click();
  // The name and the requisition apply together, and Arjun Nair does not belong to this one.
  // Clearing the search removes the name, and candidates for Deck Officer appear.
  await found(page, 0);
  await page.getByText('No records found').waitFor();
  await button(page, 'Clear the search').click();
  await rows(page).filter({ hasText: 'Deck Officer' }).first().waitFor();
  await button(page.locator('main'), 'Add new candidate').click();
  await page.getByText('You cannot add candidate to this requisition').waitFor();
});

test('returning from a candidate restores the focus in the list', async () => {
  const page = await openRoster();
  // The place in the list must not depend on animations.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  // With a clock under the test's control, the list can grow old without real waiting.
  await page.clock.install();
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  const focused = page.locator('.candidate-row:focus');
  const search = page.getByLabel('Search Candidate');
  await page.evaluate(() => scrollTo({ top: 3000, behavior: 'instant' }));
  // Row 46 is rendered only near its place in the list, so the page has to be scrolled there
  // before the row can take the focus.
  await page.locator('li[aria-posinset="46"] .candidate-row').focus();
  const name = await focused.locator('strong').innerText();
  let title = '';
  // The function reads the title when a reply arrives, so a new value marks the next load. The
  // first load was finished before this, and a marked row therefore proves that the list was
  // fetched again.
  await changeReplies<{ DataList: object[] }>(page, '**/GetAllCandidateDetails', ({ DataList }) => {
    for (const row of DataList) Object.assign(row, { RequisitionTitle: title });
  });
  // The first round starts from a row reached by scrolling. The other two start from one found by
  // searching and tabbing. Every round must end with the focus on the candidate just left, even
  // though the list was replaced meanwhile.
  for (const next of [name, 'Leela Iyer', 'Rohan Desai']) {
    await press('Enter');
    await page.getByRole('heading', { name: next }).waitFor();
    title = `Read after ${next}`;
    // The list is loaded again if it is more than a minute old.
    await page.clock.fastForward(120_000);
    await page.goBack();
    await focused.getByText(title).waitFor();
    expect(await focused.innerText()).toContain(next);
    // There is nobody left to search for after the last round.
    if (next === 'Rohan Desai') break;
    const following = next === name ? 'Leela Iyer' : 'Rohan Desai';
    await search.click();
    await page.keyboard.type(following);
    await found(page, 1);
    await tabTo(page, focused);
  }
});

// The first value goes into the title, and the last two are collected as the names to open.
test.each([
  ['configured', 'E100', 'DEMO', 'Leela Iyer', 'Nila Varghese'],
  ['fixed', 'E200', 'FIXED', 'Anjali Pillai', 'Neel Kamat'],
])(
  '"back" and "forward" open the record that a page has shown (%s forms)',
  async (_, code, company, ...names) => {
    const page = await openRoster(desk, code, company);
    const shows = (name = '') => page.locator('.whose-record', { hasText: name }).waitFor();
    // Lists whose bank details were requested, in order. The history steps below can be checked
    // against it.
    const readRecords = async () => {
      const reads = await application.calls('GetCandidateBankDetails');
      return reads.map(({ fields }) => fields?.ApplicantID);
    };
    for (const name of names) {
      await button(page, 'Candidate Upload').click();
      await openCandidate(page, name);
      await button(page, /^Bank Details/).click();
      await shows(name);
    }
    // From the second candidate's bank details, the three steps lead to the kit, the list and the
    // first candidate's bank details. The methods are taken off the page here, so call() has to
    // give them their object back.
    for (const step of [page.goBack, page.goBack, page.goBack]) await step.call(page);
    await shows(names[0]);
    // The address is the same, but not the record.
    await page.evaluate(() => history.go(3));
    await shows(names[1]);
    await page.evaluate(() => history.go(-3));
    await shows(names[0]);
    const [first, second] = await readRecords();
    // The records are shown in the order first, second, first, second, first, and each showing
    // must fetch its record anew. Polling allows for a request that is recorded a little later.
    await expect.poll(readRecords).toEqual([first, second, first, second, first]);
    // If both had the same ID, the comparison above would prove nothing.
    expect(second).not.toBe(first);
  },
);

test('the search also finds candidates who were added after the list was loaded', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  // This candidate comes back from the search operation only, not with the list.
  const newcomer = { CandidateID: 1, ApplicantID: 1, CandidateName: 'Brand New', RequisitionID: 1 };
  // Two replies are enough for the two times that the candidate has to be found: by name, and then
  // by requisition.
  const search = { operation: 'GetSearchAllCandidateDetails', reply: { DataList: [newcomer] }, times: 2 };
  await application.server('fault', search);
  const empty = { RequisitionID: 999, RequisitionTitle: 'Still empty' };
  await application.server('fault', { operation: 'GetAssignedRequisitions', reply: { DataList: [empty] } });
  // This also works if HR types the name before the list is loaded.
  const answer = await delayRequests(page, '**/GetAllCandidateDetails');
  await openTile(page, 'Candidate Upload');
  await page.clock.install();
  await page.getByLabel('Search Candidate').fill('brand new');
  // Runs the timers that are due within a second, so that a search that waits for a pause in
  // typing starts while the list is still held back.
  await page.clock.runFor(1000);
  answer();
  await rows(page).filter({ hasText: 'Brand New' }).waitFor();

  await button(page, 'Clear the search').click();
  await page.getByRole('combobox', { name: 'Requisition' }).click();
  await page.getByRole('option', { name: 'Still empty' }).click();
  await rows(page).filter({ hasText: 'Brand New' }).waitFor();
});

test('a complete kit is forwarded once, even if the reply is lost, and an incomplete one is rejected', async () => {
  const page = await openRoster();
  await openCandidate(page, 'Lucas Alvarez');
  await button(page, 'Family Pending').waitFor();
  await button(page, 'Forward to Salary Fitment').click();
  // Forwarding is refused with the first thing that is missing, and documents are refused because
  // of the stage. Neither may count as a move.
  await expectAlert(page, 'Please fill Personal Info');
  await button(page, /^Documents/).click();
  await expectAlert(page, 'You cannot upload documents in this applicant stage');
  await backToRoster(page);

  await loseReplies(page, 'UpdateApplicantStage');
  await openCandidate(page, 'Nila Varghese');
  // The two faults hit different attempts. The first request does not arrive, so nothing has moved
  // and HR is told of an error. The second arrives but its reply is lost, and the page must still
  // find out that the move has happened.
  await loseRequest(page, 'UpdateApplicantStage');
  // The check before the move belongs to it, so neither "Escape" nor "back" can cancel it.
  await button(page, 'Family Done').waitFor();
  const status = '**/GetCandidateProfileStatusForAdminHR';
  const answer = await delayRequests(page, status, 1);
  const asked = page.waitForRequest(status);
  await button(page, 'Forward to Salary Fitment').click();
  // "Escape" and "back" have to come while the check is under way, so the test waits until its
  // request has left.
  await asked;
  await page.keyboard.press('Escape');
  await page.goBack();
  answer();
  await expectAlert(page, 'Something went wrong');
  // A double click must not forward the candidate twice. Together with the lost request, just one
  // call may have reached the service.
  await button(page, 'Forward to Salary Fitment').dblclick();
  await expectAlert(page, 'Candidate has been moved to Salary Fitment stage');
  await page.locator('.forward_to_salaryfitment_h:disabled').waitFor();
  expect(await application.calls('UpdateApplicantStage')).toHaveLength(1);

  // The offer goes out with the salary.
  await loseReplies(page, 'SaveSalaryBreakUpStructure', 1);
  await button(page, /^Compensation/).click();
  await saveSalary(page, '900000', 'this offer goes to Nila Varghese now');
  await expectAlert(page, 'The connection was lost, but this candidate has a salary now.');
  await button(page, 'Back').click();
  await backToRoster(page);

  await openCandidate(page, 'Omar Sheikh');
  const paper = await documentOpenedBy(page, () => button(page, 'Print Joining Kit').click());
  expect(paper).toContain('Joining kit of Omar Sheikh');
});

test("a late reply does not change the next candidate's kit", async () => {
  const page = await openRoster();
  // Leela's kit shows "Family Done" and Rohan's "Family Pending". That difference is how a status
  // in the wrong kit would show.
  await openCandidate(page, 'Leela Iyer');
  await button(page, 'Family Done').waitFor();
  await backToRoster(page);

  // Leela's status arrives after HR has opened Rohan's kit.
  const answer = await delayRequests(page, '**/GetCandidateProfileStatusForAdminHR', 1);
  await openCandidate(page, 'Leela Iyer');
  await page.goBack();
  await rows(page).first().waitFor();
  await openCandidate(page, 'Rohan Desai');
  await button(page, 'Family Pending').waitFor();
  // The wait is set up before the answer is released, or the response could arrive unnoticed.
  const answered = page.waitForResponse('**/GetCandidateProfileStatusForAdminHR');
  answer();
  await answered;
  await button(page, 'Family Pending').waitFor();
  // The session must still point to Rohan too, since a wrong ID there would not be visible on the
  // page.
  expect(await page.evaluate(() => window.App.sessionVars.ApplicantId)).toBe('1004');
});

test('HR does not wait again for the status of an open kit, nor for the forms of the next one', async () => {
  const page = await openRoster();
  await openCandidate(page, 'Leela Iyer');
  await button(page, 'Family Done').click();
  await page.locator('.record-card').first().waitFor();
  // From here on neither the forms nor a status can arrive, so whatever appears before answer() is
  // something the page had already.
  const answer = await delayRequests(page, /GetProfileFieldConfig|GetCandidateProfileStatusForAdminHR/);
  await button(page, 'Back').click();
  await button(page, 'Family Done').waitFor();
  await backToRoster(page);
  await openCandidate(page, 'Rohan Desai');
  // Leela's status must not appear meanwhile.
  await button(page, /^Family/).waitFor();
  expect(await button(page, 'Family Done').count()).toBe(0);
  answer();
  await button(page, 'Family Pending').waitFor();
});

test('a save that is still running when HR opens another candidate is stored for the right one', async () => {
  const page = await openRoster();
  await openCandidate(page, 'Leela Iyer');
  await button(page, /^Bank Details/).click();
  await page.getByLabel('Account Number').fill('999988887777');
  const answer = await delayRequests(page, '**/AddUpdateCandidateBankDetails');
  // Set up before the click, so that the request cannot be missed. It must have left before HR
  // goes to another page, or there would be no running save to test.
  const stored = page.waitForRequest('**/AddUpdateCandidateBankDetails');
  await button(page, 'Save').click();
  await stored;
  // The back button waits for the reply, so change the URL instead.
  await typeAddress(page, 'addtoCandidateList');
  await rows(page).first().waitFor();
  await openCandidate(page, 'Rohan Desai');
  const answered = page.waitForResponse('**/AddUpdateCandidateBankDetails');
  answer();
  await answered;
  // Rohan's kit is open when Leela's save is confirmed. It must stay "Pending", her number must
  // not turn up in his form, and no message may interrupt HR.
  await button(page, 'Bank Details Pending').click();
  await page.getByText('Rohan Desai').waitFor();
  expect(await page.getByLabel('Account Number').inputValue()).toBe('');
  expect(await page.locator('.subject_h').count()).toBe(0);

  await button(page, 'Back').click();
  await backToRoster(page);
  await openCandidate(page, 'Leela Iyer');
  await button(page, 'Bank Details Done').click();
  await page.getByLabel('Account Number').waitFor();
  expect(await page.getByLabel('Account Number').inputValue()).toBe('999988887777');

  // An error message contains the candidate's name, and the input is kept.
  await page.getByLabel('Account Number').fill('555566667777');
  const refuse = await delayRequests(page, '**/AddUpdateCandidateBankDetails', 1);
  // The delayed save is going to fail this time, after HR has moved on to Rohan.
  await application.server('fault', { operation: 'AddUpdateCandidateBankDetails', status: 500 });
  const sent = page.waitForRequest('**/AddUpdateCandidateBankDetails');
  await button(page, 'Save').click();
  await sent;
  await typeAddress(page, 'addtoCandidateList');
  await rows(page).first().waitFor();
  await openCandidate(page, 'Rohan Desai');
  refuse();
  await expectAlert(page, 'Leela Iyer: Your last change may not have been saved.');
  await backToRoster(page);
  await openCandidate(page, 'Leela Iyer');
  // The kit marks the form as not saved, and opening it brings back the rejected number instead of
  // the 999988887777 that the service has.
  await button(page, 'Bank Details Not saved yet').click();
  await page.getByLabel('Account Number').waitFor();
  expect(await page.getByLabel('Account Number').inputValue()).toBe('555566667777');
});

test('HR creates an appointment letter', async () => {
  const page = await openRoster();
  await openCandidate(page, 'Arjun Nair');
  await button(page, /^Appointment Letter/).click();
  const print = button(page, 'Print Appointment Letter');
  await print.click();
  await expectAlert(page, 'Please fill mandatory fields and try again!');
  await fill(page, { 'Appointment Letter Date': '05/01/2027' });
  // The date that he has accepted.
  await expect.poll(() => value(page, 'Joining Date')).toBe(inDays(12));
  await page.getByRole('combobox', { name: 'Signing Authority 1' }).fill('lee');
  await page.getByRole('option', { name: 'Leena Rose Kuriakose' }).click();
  // An unsent letter is complete when HR comes back to it.
  await button(page, 'Back').click();
  await button(page, /^Appointment Letter/).click();
  const signatory = page.getByRole('combobox', { name: 'Signing Authority 1' });
  await expect.poll(() => signatory.inputValue()).toContain('Leena Rose Kuriakose');
  await fill(page, { 'Notice Period (days)': '30', 'Notice Period Once Confirmed (days)': '60' });
  await fill(page, { 'Probation Period (months)': '6', 'Additional Text': 'Bring a warm coat.' });
  // The letter can be printed more than once, and each press must open a document.
  for (const _ of ['first', 'again'])
    expect(await documentOpenedBy(page, () => print.click())).toContain('Dear Arjun Nair');
  // The wrong year.
  await fill(page, { 'Joining Date': inDays(-354) });
  await print.click();
  const question = page.locator('.subject_h', { hasText: 'The joining date has already passed.' });
  // Both warnings have to stand in the same question: the date is in the past, and it differs from
  // the accepted one. The accepted date is 12 days ahead, and -354 lies 366 days before it.
  await question
    .filter({ hasText: 'you replace the joining date that the candidate has accepted' })
    .waitFor();
  const confirm = () => button(page, 'Yes').click();
  expect(await documentOpenedBy(page, confirm)).toContain('Dear Arjun Nair');
  // The first letter was sent before the date was changed, so it still has the accepted date. The
  // signatory was chosen by name but is sent as a number.
  const [sent] = await application.calls('AppointmentLetterForOnBoarding');
  expect(sent?.fields).toMatchObject({
    AppointmentLetterDate: '05/01/2027',
    JoiningDate: inDays(12),
    SigningAuthority1: '49',
    NoticePeriod: '30',
    NoticePeriodOnceConfirmed: '60',
    ProbationPeriod: '6',
    AdditionalText: 'Bring a warm coat.',
  });
});

test('HR generates an employee code and a salary break-up, and sees why a request is rejected', async () => {
  const page = await openRoster();
  await openCandidate(page, 'Arjun Nair');
  await button(page, /^Generate Employee Code/).click();
  await fill(page, {
    'Official EmailID': 'arjun@larkfield.example',
    'Date of Confirmation': inDays(190),
    'Account Type': 'Current',
    'Bank Name': 'Lighthouse Bank',
    'Branch Name': 'Pune',
    'Account Number': '1234 5678 9012',
    'Aadhaar Number': '100482617359',
    'Account Holder Name': 'Arjun Nair',
    'Operation Type': 'Individual',
    'IFSC Code': 'LHTB0000012',
    PAN: 'ARNPN0468K',
  });
  // The code is created, but HR's page does not hear of it. It must look up the result, and the
  // double click must not create another.
  await loseReplies(page, 'CreateJoiningConfirmation', 1);
  await button(page, 'Generate Employee Code').dblclick();
  await expectAlert(page, 'The connection was lost, but an employee code has been created.');
  // As soon as there is a code, the page asks before it requests another one. "No" sends nothing,
  // so the two calls counted below are the first one and the one after "Yes".
  const generate = async (answer: string) => {
    await button(page, 'Generate Employee Code').click();
    await page.getByText('This candidate already has an employee code.').waitFor();
    await button(page, answer).click();
  };
  await generate('No');
  await generate('Yes');
  await expectAlert(page, 'Employee code generated successfully! Employee Code -');
  const confirmations = await application.calls('CreateJoiningConfirmation');
  expect(confirmations).toHaveLength(2);
  // What is sent differs from what was typed: "Current" becomes 2, and the account number loses
  // its blanks. The joining date was not entered here at all.
  expect(confirmations[0]?.fields).toMatchObject({
    OfficialEmailId: 'arjun@larkfield.example',
    DateofJoining: inDays(12),
    DateofConfirmation: inDays(190),
    AccountType: '2',
    BankName: 'Lighthouse Bank',
    BranchName: 'Pune',
    AccountNumber: '123456789012',
    AadhaarNumber: '100482617359',
    AccountHolderName: 'Arjun Nair',
    OperationType: 'Individual',
    IFSCCode: 'LHTB0000012',
    PanNo: 'ARNPN0468K',
  });

  // The existing code does not show whether a new request was processed.
  await page.getByLabel('Account Holder Name').fill('A. Nair');
  await page.route('**/CreateJoiningConfirmation', (route) => route.abort(), { times: 1 });
  await generate('Yes');
  await expectAlert(page, 'Your last change may not have been saved.');
  // Until something has been entered in the kit, the status may have no values.
  const status = '**/GetCandidateProfileStatusForAdminHR';
  // Replaces the status with one that leaves the employee code open. The page may then neither
  // claim that there is a code nor that there is none.
  await changeReplies<{ DataList: object[] }>(page, status, (reply) => {
    reply.DataList = [{ EmployeeCodeGenerated: null }];
  });
  await button(page, 'Generate Employee Code').click();
  await page.getByText('It is not known whether this candidate already has an employee code.').waitFor();
  // This time the request is processed. But the page did not know about a code beforehand, so it
  // cannot tell a new one from an old one and has to stay cautious.
  await loseReplies(page, 'CreateJoiningConfirmation', 1);
  await button(page, 'Yes').click();
  await expectAlert(page, 'Your last change may not have been saved.');
  await page.unroute(status);
  await button(page, 'Back').click();
  await button(page, 'Generate Employee Code Not saved yet').click();
  // The changed name was not confirmed by any reply, so the form must still have it.
  expect(await page.getByLabel('Account Holder Name').inputValue()).toBe('A. Nair');
  await button(page, 'Back').click();
  await backToRoster(page);

  await openCandidate(page, 'Maya Fernandes');
  await button(page, /^Compensation/).click();
  const amount = page.getByLabel('Enter CTC Amount');
  // Text is refused before HR is asked to confirm anything.
  await amount.fill('a lot');
  await amount.press('Enter');
  await expectAlert(page, 'Please enter a number');
  // An amount with Indian grouping, 1200000, is accepted. It is not sent before HR goes back, and
  // must still be in the field on return, where "Enter" continues with it.
  await amount.fill('12,00,000');
  await button(page, 'Back').click();
  await button(page, 'Compensation & Benefits Not saved yet').click();
  await amount.press('Enter');
  await button(page, 'Yes').click();
  await expectAlert(page, 'The salary break-up of Maya Fernandes has been saved.');
  await page.getByRole('row', { name: 'Basic 40,000' }).waitFor();
  // The offer is out already, so the stage does not show whether a new request was processed.
  await page.route('**/SaveSalaryBreakUpStructure', (route) => route.abort(), { times: 1 });
  await amount.press('Enter');
  await button(page, 'Yes').click();
  await expectAlert(page, 'Your last change may not have been saved.');
  await button(page, 'Back').click();
  await button(page, 'Compensation & Benefits').waitFor();

  // The outcome is also shown after HR has opened another candidate.
  const reply = { DataList: [{ Message: 'This PAN is in use already' }] };
  await application.server('fault', { operation: 'CreateJoiningConfirmation', reply });
  // The injected reply serves the first round, so that one ends with a refusal. The second gets
  // the service's own reply. In both, the message has to begin with Arjun's name, because Leela's
  // kit is open when it arrives.
  for (const outcome of [
    'This PAN is in use already',
    'Employee code generated successfully! Employee Code -D',
  ]) {
    await backToRoster(page);
    await openCandidate(page, 'Arjun Nair');
    await button(page, /^Generate Employee Code/).click();
    await page.getByLabel('Account Holder Name').waitFor();
    const answer = await delayRequests(page, '**/CreateJoiningConfirmation', 1);
    const sent = page.waitForRequest('**/CreateJoiningConfirmation');
    await generate('Yes');
    // The request must be on its way before the page changes.
    await sent;
    await typeAddress(page, 'addtoCandidateList');
    await rows(page).first().waitFor();
    await openCandidate(page, 'Leela Iyer');
    answer();
    await expectAlert(page, `Arjun Nair: ${outcome}`);
  }
});

test("candidates cannot open HR's lists and kits by their URLs", async () => {
  const { page } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  // Typing any of these addresses must lead back to the candidate's own dashboard.
  for (const fragment of ['addtoCandidateList', 'candidateProfile', 'generateEmpCode', 'cp_documents']) {
    await typeAddress(page, fragment);
    await page.waitForURL('**/#dashboard');
    await page.getByText('Days to Join').waitFor();
  }
  // Being sent back is not enough. No request for HR's data may have been made on the way either.
  const calls = await application.calls();
  expect(calls.filter(({ operation }) => /HR|AllCandidate|Joining/.test(operation))).toEqual([]);
});

test('HR never gets the wrong forms because a reply was lost', async () => {
  const { page } = await application.visit('/', desk);
  await application.server('fault', { operation: 'GetSystemConfig', status: 503 });
  const refused = page.waitForResponse('**/GetSystemConfig');
  await logInEmployer(page);
  // The failure during the login has to be over before the route is set up, so that the two
  // aborted requests are later attempts.
  await refused;
  await page.route('**/GetSystemConfig', (route) => route.abort(), { times: 2 });
  await openTile(page, 'Candidate Upload');
  await page.getByLabel('Search Candidate').fill('Leela Iyer');
  await found(page, 1);
  await rows(page).click();
  // Without the configuration the page cannot know which forms are right. It reports an error and
  // does not open the kit with the fixed ones.
  await expectAlert(page, 'Something went wrong, please try again');
  // The second click must ask for the configuration again, now successfully.
  await rows(page).click();
  // The fixed forms call it "My Coordinates".
  await button(page, 'Coordinates Done').waitFor();
});

test('HR gets the right forms, even if a candidate is opened before the login has finished', async () => {
  const { page } = await application.visit('/', phone);
  // The handler does nothing, so this request stays without an answer. It applies once, and a
  // later request gets through.
  await page.route('**/GetSystemConfig', () => {}, { times: 1 });
  const asked = page.waitForRequest('**/GetSystemConfig');
  await logInEmployer(page, 'E200', 'FIXED');
  await asked;
  // Ends the waiting while the configuration is still unknown. Opening the candidate then has to
  // fetch it, and the name of the form shows that the fixed ones were chosen.
  await page.keyboard.press('Escape');
  await openTile(page, 'Candidate Upload');
  await openCandidate(page, 'Anjali Pillai');
  await button(page, 'My Coordinates Done').waitFor();
});
