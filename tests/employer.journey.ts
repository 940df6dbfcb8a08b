// HR's permissions, statistics, messages to candidates and verification of documents.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { changeReplies, delayRequests, loseReplies } from './network';
import { startApplication } from './start-application';
import {
  button,
  comeBack,
  expectAlert,
  leadingNumber,
  logOut,
  openTile,
  typeAddress,
  untilRead,
} from './steps';

/**
 * One application is started for the whole file, so what a test stores on its servers is still
 * there for the tests below it. That matters most for sentMessages(), which is compared with
 * complete lists: a message sent by an earlier test would make those comparisons fail.
 */
const application = await startApplication('loose');

async function openStatistics(page: Page): Promise<void> {
  await openTile(page, 'Statistics');
  await page.locator('.statistics_click_h').first().waitFor();
}

/** Newest first. */
async function sentMessages(): Promise<string[]> {
  // The page is read as plain HTML. An entry such as "<small>SMS, … </summary>Arjun Nair, Omar
  // Sheikh</details>" becomes "SMS: Arjun Nair, Omar Sheikh". The lazy parts keep a match within
  // one entry, and because "." stops at a line break, the names have to stand on one line.
  const markup = await (await fetch(`${application.address}/sent-messages`)).text();
  return [...markup.matchAll(/<small>(\w+),[\s\S]*?<\/summary>(.*?)<\/details>/g)].map(
    ([, way, people]) => `${way}: ${people}`,
  );
}

test('only HR users with access to onboarding can open candidates', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page, 'E102');
  // Wait for the disabled card first, because allInnerTexts() below reads the tiles at once and
  // does not retry.
  await page.locator('.statistics_h.card:disabled').waitFor();
  expect(await page.locator('.employer_tiles button:enabled strong').allInnerTexts()).toEqual([
    'Recent Chats',
  ]);
  // isEnabled() waits until the entry exists, so an item that is missing from the menu fails here
  // instead of counting as disabled.
  for (const item of ['Add new candidate', 'Statistics', 'Candidate Upload'])
    expect(await page.getByRole('navigation', { name: 'Menu' }).getByText(item).isEnabled()).toBe(false);

  // The servers check the permission too.
  await typeAddress(page, 'addtoCandidateList');
  await page.locator('main').getByText('You have no access to candidates').waitFor();

  // The same page is used again by a user who does have access, so nothing of the refusal may
  // survive the logout.
  await logOut(page);
  await logInEmployer(page);
  await openStatistics(page);
});

test('the statistics match the lists', async () => {
  const { page } = await application.visit('/', phone);
  await logInEmployer(page);
  await openStatistics(page);
  // The number and its label may be separated by a line break, hence \s+, and the number may
  // contain commas. The anchors keep larger elements that merely include this text from matching.
  const [everybody = ''] = await page.getByText(/^[\d,]+\s+Total Active Candidates$/).allInnerTexts();
  expect(leadingNumber(everybody)).toBeGreaterThan(5000);
  // All texts are collected before the loop, since its first click leaves this list.
  const stages = await page
    .getByRole('list', { name: 'Candidates by stage' })
    .getByRole('button')
    .allInnerTexts();
  // Without this check, an empty list would pass, as the loop would compare nothing.
  expect(stages).toHaveLength(9);
  // A button reading "12", line break, "Offer Accepted" is split into count "12" and that title,
  // and the opened list must then say "Offer Accepted: 12 candidates".
  for (const [count, title = ''] of stages.map((text) => text.split(/\n+/))) {
    await button(page, new RegExp(title)).click();
    await page.getByText(`${title}: ${count} candidates`).waitFor();
    await button(page, 'Back').click();
    // The next round clicks in the same list, so "Back" must have brought it here again.
    await button(page, new RegExp(title)).waitFor();
  }
});

test('a message is only sent to candidates who are selected and visible', async () => {
  const { page, errors } = await application.visit('/', phone);
  await logInEmployer(page);
  // By its URL, so that a fault in the statistics does not hide one in the messages.
  const openStage = (stage: string) => typeAddress(page, `sendNotification/${stage}`);
  await page.getByText('What would you like to do today?').waitFor();
  await openStage('offer_accepted');
  // A name given as a string also matches as a part of a longer one, and a person can be listed
  // more than once. Where several boxes match, callers pick one with first() or last(), because
  // Playwright refuses to act on an ambiguous locator.
  const one = (name: string) => page.getByRole('checkbox', { name });
  // The number on the button is how this test observes the selection: waiting for write(3) means
  // waiting until three people count as selected and visible.
  const write = (count: number) => button(page, `Write to ${count}`);
  const send = button(page, 'Send to 2 people');
  // Without a message, the selection is not kept for the next visit.
  await one('Arjun Nair').uncheck();
  await openStage('pending_submission');
  // The other stage has to be on screen before going back. Otherwise the first list might never
  // have been left, and the check for a fresh selection would prove nothing.
  await page.getByText('Pending Submission: ').waitFor();
  await openStage('offer_accepted');
  await one('Arjun Nair').waitFor();
  expect(await one('All').isChecked()).toBe(true);
  await one('All').uncheck();
  expect(await write(0).isDisabled()).toBe(true);
  await one('Arjun Nair').check();
  await one('Omar Sheikh').check();
  // Selected, but hidden by the search later.
  await one('Akash Chopra').first().check();
  // The position is set without animation, so that it is already 500 when the message is opened.
  // Closing the message with Escape must bring the reader back to exactly this place in the list.
  await page.evaluate(() => scrollTo({ top: 500, behavior: 'instant' }));
  await write(3).click();
  await untilRead(page);
  await page.getByPlaceholder('Type your message').press('Escape');
  expect(await page.evaluate(() => scrollY)).toBe(500);
  await page.evaluate(() => scrollTo({ top: 0, behavior: 'instant' }));

  // Another HR user moves a candidate to this stage.
  const newcomer = { CandidateID: 1, CandidateName: 'Ara New', EmailID: '', Mobile: '9000000000' };
  await changeReplies<{ DataList: object[] }>(page, '**/GetStatisticsCandidateDetails', ({ DataList }) => {
    // Somebody who has applied twice gets one message.
    DataList.unshift(newcomer, { ...newcomer, ApplicationID: 2 });
  });
  await comeBack(page);
  await one('Ara New').first().waitFor();
  // People who arrive later are not selected by themselves: the box is empty and the count stays
  // at 3.
  expect(await one('Ara New').first().isChecked()).toBe(false);
  await write(3).waitFor();
  // Ticking one entry ticks its twin, but the person counts once: 3 + 1 = 4, not 5. Clearing the
  // other entry brings the count back to 3.
  await one('Ara New').first().check();
  expect(await one('Ara New').last().isChecked()).toBe(true);
  await write(4).waitFor();
  await one('Ara New').last().uncheck();
  // "ar" is found in Arjun, Omar and Ara, but not in Akash Chopra. Of the three selected people,
  // Akash is now hidden, and Ara New is visible but no longer selected, which leaves two
  // recipients.
  await page.getByLabel('Search Candidate').fill('ar');
  await write(2).click();
  await page.getByText('Arjun Nair, Omar Sheikh').waitFor();

  await send.click();
  await expectAlert(page, 'Please type your message !');
  await page.getByPlaceholder('Type your message').fill('The <b>ferry</b> leaves at nine.');

  // The message is kept with its search and selection, also after a reload.
  page.once('dialog', (question) => question.accept());
  await page.reload();
  await logInEmployer(page);
  await page.getByText('What would you like to do today?').waitFor();
  await openStage('offer_accepted');
  // Only two people are counted if both the selection and the search came back. The other stage,
  // visited next, must not inherit the search text.
  await write(2).waitFor();
  await openStage('pending_submission');
  await page.getByText('Pending Submission: ').waitFor();
  expect(await page.getByLabel('Search Candidate').inputValue()).toBe('');
  await openStage('offer_accepted');
  await write(2).click();
  await page.getByLabel('SMS').uncheck();
  await send.click();
  await expectAlert(page, 'Message sent successfully');
  expect(await sentMessages()).toEqual(['Notification: Arjun Nair, Omar Sheikh']);

  // Nothing is sent while the results of a search may include people who have left this stage.
  const searched = page.waitForResponse('**/GetSearchAllCandidateDetails');
  await page.getByLabel('Search Candidate').press('Enter');
  await searched;
  await write(2).click();
  await page.getByPlaceholder('Type your message').fill('Bring a coat.');
  // Sending runs the search again, and this makes it fail. The message must then be held back,
  // which the full list at the end of the test confirms: it has no entry for this attempt.
  await application.server('fault', { operation: 'GetSearchAllCandidateDetails', status: 500 });
  await send.click();
  await expectAlert(page, 'Internal Server Error');

  // If the SMS was sent but the notification failed, only the notification is repeated.
  await application.server('fault', { operation: 'SendPushNotoficationToCandidate', status: 500 });
  await send.click();
  await expectAlert(page, 'The SMS has been sent, but the notification may not');
  // A double click must still send one notification. The SMS from the attempt before is not
  // repeated either, so the list below grows by exactly one SMS and one notification.
  await send.dblclick();
  await expectAlert(page, 'Message sent successfully');
  expect(await sentMessages()).toEqual([
    'Notification: Arjun Nair, Omar Sheikh',
    'SMS: Arjun Nair, Omar Sheikh',
    'Notification: Arjun Nair, Omar Sheikh',
  ]);
  expect(errors).toEqual([]);
});

/** Opens the screen by its URL, because a test may be on any other one. */
async function openDocuments(page: Page, mail: string, isSent = false): Promise<void> {
  await page.locator('#bodyRegion .page').waitFor();
  await typeAddress(page, 'candidateList');
  await page.getByLabel('Search Candidate').fill(mail);
  if (isSent) {
    // Wait until the filter has narrowed the list to one person, so that the typed text has taken
    // effect before it is sent.
    await page.getByText(': 1 candidate').waitFor();
    const answered = page.waitForResponse('**/GetSearchStatisticsCandidateDetails');
    await page.keyboard.press('Enter');
    await answered;
  }
  await page.locator('.candidate-row', { hasText: mail }).click();
  await page.getByText('Document section', { exact: true }).waitFor();
}

/**
 * Matches the button only while it is pressed, so waiting for it means waiting until the page
 * shows that decision.
 */
const decided = (page: Page, name: string) => page.locator('[aria-pressed="true"]').and(button(page, name));

test('HR verifies the documents of a candidate, who sees the result', async () => {
  const { page, errors } = await application.visit('/', phone);
  await logInEmployer(page);
  await openDocuments(page, 'dev.gowda17@');
  await button(page, 'Remark: Proof of identity').click();
  // The spelling mistake is needed: it tells the saved remark apart from the corrected text typed
  // later.
  await page.getByPlaceholder('Add Remark').fill('The back is blured.');
  await button(page, 'Save').click();
  await page.getByText('Will be sent with your decision: The back is blured.').waitFor();
  // Continue typing, cancel and reopen.
  await button(page, 'Remark: Proof of identity').click();
  await page.getByPlaceholder('Add Remark').fill('The back is blurred.');
  // Escape leaves the saved remark as it was but keeps the typed draft. Reopening and saving
  // without typing therefore stores the corrected text, which is looked for further down.
  await page.keyboard.press('Escape');
  await page.getByText('Will be sent with your decision: The back is blured.').waitFor();
  await button(page, 'Remark: Proof of identity').click();
  await button(page, 'Save').click();
  await button(page, 'Remark: Degree certificate').click();
  await page.getByPlaceholder('Add Remark').fill('Not needed');
  await button(page, 'Save').click();
  await button(page, 'Remark: Degree certificate').click();
  await page.getByPlaceholder('Add Remark').fill('');
  // Saving an empty text removes a remark that has not been sent yet.
  await button(page, 'Save').click();
  expect(await page.getByText('Not needed').count()).toBe(0);

  // The remark must not appear for another candidate.
  await openDocuments(page, 'aryan.deshmukh25@');
  await button(page, 'Reject: Proof of identity').click();
  await decided(page, 'Reject: Proof of identity').waitFor();

  await openDocuments(page, 'dev.gowda17@');
  await page.getByText('The back is blurred.').waitFor();
  await button(page, 'View: Proof of identity').click();
  const picture = page.locator('li', { hasText: 'Proof of identity (2/2)' }).locator('img');
  await button(page, 'Next document').click();
  // boundingBox() gives null for an element that is not visible. Zero then stands in for the
  // width.
  const width = async () => (await picture.boundingBox())?.width ?? 0;
  const before = await width();
  await button(page, 'Larger').click();
  // With 0 digits, toBeCloseTo accepts a difference below half a pixel, which leaves room for
  // rounding.
  expect(await width()).toBeCloseTo(before * 1.5, 0);
  // A picture that could not be loaded has a natural width of 0, even if its box has a size.
  expect(await picture.evaluate((image) => (image as HTMLImageElement).naturalWidth)).toBeGreaterThan(0);
  // The list behind the viewer has a button with the same name, so the search is limited to the
  // viewer.
  await page.locator('.document-viewer').getByRole('button', { name: 'Reject: Proof of identity' }).click();
  await decided(page, 'Reject: Proof of identity').first().waitFor();
  // The arrow keys still work after the last document.
  await button(page, 'Next document').focus();
  for (let step = 0; step < 5; step++) await page.keyboard.press('Enter');
  const selected = (name: string) => page.locator('.selectedrating', { hasText: name });
  await selected('Bank account proof').waitFor();
  await page.keyboard.press('ArrowLeft');
  await selected('Relieving letter').waitFor();
  await page.keyboard.press('Escape');
  await openDocuments(page, 'aryan.deshmukh25@');
  await openDocuments(page, 'dev.gowda17@');
  await page.getByText('Last remark: The back is blurred.').waitFor();

  // A new remark with the same decision, and another decision. Both replies are lost.
  await loseReplies(page, '*VerificationForDocuments', 2);
  await button(page, 'Remark: Proof of identity').click();
  await page.getByPlaceholder('Add Remark').fill('The back is too dark.');
  await button(page, 'Save').click();
  await button(page, 'Reject: Proof of identity').click();
  // The document was already rejected, so a pressed button would say nothing about this request.
  // Only the new remark shows that it was stored.
  await page.getByText('Last remark: The back is too dark.').waitFor();
  await button(page, 'Accept: Degree certificate').click();
  await decided(page, 'Accept: Degree certificate').waitFor();

  // This request gets lost. The document was rejected before, but the new remark is missing.
  await page.route('**/RejectVerificationForDocuments', (route) => route.abort(), { times: 1 });
  await button(page, 'Remark: Proof of identity').click();
  await page.getByPlaceholder('Add Remark').fill('The front is cut off.');
  await button(page, 'Save').click();
  await button(page, 'Reject: Proof of identity').click();
  await expectAlert(page, 'Something went wrong');
  await page.getByText('Will be sent with your decision: The front is cut off.').waitFor();
  expect(errors).toEqual([]);

  const remarks = async (applicant: string) => {
    const own = await application.visit('/', desk);
    await logInCandidate(own.page, applicant);
    await button(own.page, 'Documents').click();
    // count() does not wait, so the documents have to be on screen first. Otherwise 0 could simply
    // mean that nothing had loaded.
    await button(own.page, /Proof of identity/)
      .first()
      .waitFor();
    return own.page.getByText('The back is too dark.').count();
  };
  expect(await remarks('11017')).toBe(1);
  expect(await remarks('11025')).toBe(0);
});

test('a remark outlives an expired session, and its decision is stored although the reply is lost', async () => {
  const { page } = await application.visit('/', desk);
  const reject = 'RejectVerificationForDocuments';
  await logInEmployer(page);
  await openDocuments(page, 'dev.gowda17@');
  await button(page, 'Remark: Proof of identity').click();
  await page.getByPlaceholder('Add Remark').fill('The back is missing.');
  await button(page, 'Save').click();
  await application.server('fault', { operation: reject, reply: { Message: 'Invalid Token' } });
  await button(page, 'Reject: Proof of identity').click();
  await expectAlert(page, 'Session has been expired');

  await logInEmployer(page);
  await openDocuments(page, 'dev.gowda17@');
  await page.getByText('Will be sent with your decision: The back is missing.').waitFor();
  // Replaced once the server has answered, so that the test can choose the moment at which the
  // page loses the reply.
  let loseReply = () => {};
  const stored = new Promise<void>((resolve) => {
    void page.route(`**/${reject}`, async (route) => {
      // fetch() passes the request on to the server, so the decision is stored while the page is
      // still waiting for its answer.
      await route.fetch();
      loseReply = () => void route.abort();
      resolve();
    });
  });
  await button(page, 'Reject: Proof of identity').click();
  await stored;
  // HR has moved on. An alert would now cover the page.
  await openDocuments(page, 'aryan.deshmukh25@');
  // After the lost reply, the page asks for the documents again to find out whether the decision
  // arrived. Listening starts first, so that this response cannot be missed.
  const checked = page.waitForResponse('**/GetVerificationDocumentsDetails');
  loseReply();
  await checked;
  await openDocuments(page, 'dev.gowda17@');
  await decided(page, 'Reject: Proof of identity').waitFor();
  await page.getByText('Last remark: The back is missing.').waitFor();

  // Nobody can leave before a decision has been stored.
  const answer = await delayRequests(page, '**/GetVerificationDocumentsDetails');
  await button(page, 'Accept: Degree certificate').click();
  // The reply is still held back here. Finding the pressed button after its release shows that
  // going back did not leave the documents.
  await page.goBack();
  answer();
  await decided(page, 'Accept: Degree certificate').waitFor();
});

test('"back" opens the documents that a page has shown, not those of the last candidate', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  const id = page.locator('.candidate_id_h');
  await openDocuments(page, 'dev.gowda17@');
  const first = await id.innerText();
  await openDocuments(page, 'aryan.deshmukh25@');
  // If both pages showed the same ID, the last check of this test could not tell them apart.
  expect(await id.innerText()).not.toBe(first);
  // Each openDocuments() adds two steps to the history, the list and the documents. Going -2, +2
  // and -2 thus ends at the first candidate, and history.go() does not wait for a page to finish
  // before the next jump.
  for (const steps of [-2, 2, -2]) await page.evaluate((count) => history.go(count), steps);
  await id.getByText(first, { exact: true }).waitFor();
});

test('verified candidates disappear from the list and from search results', async () => {
  const { page } = await application.visit('/', phone);
  await logInEmployer(page);
  await openDocuments(page, 'dev.gowda17@', true);
  const papers = await button(page, /^Accept: /).all();
  for (const paper of papers) {
    await paper.click();
    // Each decision must be shown before the next click. The buttons keep their names when
    // pressed, so the locators collected above still point to the same documents.
    await page.locator('[aria-pressed="true"]').and(paper).waitFor();
  }
  // Two requests for the list fail on the way back. The count must nevertheless drop from the 1
  // candidate found earlier to 0.
  await page.route('**/GetStatisticsCandidateDetails', (route) => route.abort(), { times: 2 });
  await button(page, 'Back').click();
  await page.getByText('Documents Submitted: 0 candidates').waitFor();
});
