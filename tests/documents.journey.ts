// Uploading, viewing, deleting and submitting documents.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { storedEntries } from './device-steps';
import { dummyFile, pick, picture } from './file-steps';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { changeReplies, delayRequests, loseReplies } from './network';
import { choosePin, logInWithPin } from './pin-steps';
import { startApplication } from './start-application';
import {
  addressOpenedBy,
  button,
  comeBack,
  documentOpenedBy,
  expectAlert,
  logOut,
  openTile,
  typeAddress,
} from './steps';

const application = await startApplication();

const section = (page: Page, title: string) =>
  page.locator('section', { has: page.getByRole('heading', { name: title }) });
/**
 * The direct child selector leaves out items of lists nested inside a document, such as its files.
 */
const row = (page: Page, name: string) => page.locator('.checklist .card > li', { hasText: name });
/**
 * Reads the headings with their numbers and joins broken lines, giving texts like "Pending 3". A
 * section that is not on the page is missing from the result, so an expectation without "Pending"
 * means that nothing is pending.
 */
const counts = async (page: Page) =>
  (await page.locator('.checklist section > h2').allInnerTexts()).map((text) =>
    text.replace(/\s+/g, ' ').trim(),
  );

const add = (page: Page, document: string, ...files: ReturnType<typeof dummyFile>[]) =>
  pick(page, `Add files: ${document}`, ...files);

/** The files are named by the position of the document: 1.pdf, 2.pdf. */
async function addToEach(page: Page): Promise<void> {
  for (const [index, tool] of (await page.locator('.upload_doc_h').all()).entries()) {
    // The wait for the file chooser starts before the click, because an event that fires earlier
    // would be missed.
    const chooser = page.waitForEvent('filechooser');
    await tool.click();
    await (await chooser).setFiles(dummyFile(`${index + 1}.pdf`));
  }
}

async function openDocuments(page: Page, applicant = '1002', company = 'DEMO'): Promise<void> {
  await logInCandidate(page, applicant, company);
  // Either element shows that the login is complete. Both may be present, and first() keeps the
  // locator from failing on two matches.
  await page.locator('.my_profile_btn_h, .home').first().waitFor();
  await typeAddress(page, 'document_upload');
  await section(page, 'Pending').waitFor();
}

test('a candidate uploads all missing documents and submits them', async () => {
  const { page, errors } = await application.visit('/', desk);
  await openDocuments(page);
  expect(await counts(page)).toEqual(['Pending 3', 'Non Document section 1', 'Uploaded 1', 'Verified 1']);
  await button(page, 'Submit').last().click();
  await expectAlert(page, 'Please upload all the mandatory documents');

  await button(page, 'Document Remarks: Degree certificate').click();
  await page.getByRole('dialog').getByText('Leena Kuriakose').waitFor();
  await button(page, 'Okay').click();

  // An image with an unknown extension, a name with a path and another script, and an invalid type.
  await add(
    page,
    'Degree certificate',
    picture('IMG_1.HEIC'),
    dummyFile('..\\डिग्री, 2.pdf'),
    dummyFile('page.html'),
  );
  // One invalid file must not spoil the selection: the other two are still expected to become
  // ready. From here on the HEIC picture is listed as IMG_1.jpg.
  await expectAlert(page, 'page.html: Please upload a valid file');
  const degree = row(page, 'Degree certificate');
  // nth() counts from zero, so this waits for the second file.
  await degree.getByText('Ready to be sent').nth(1).waitFor();
  // The second tap of a double tap must not remove the next file.
  await button(page, 'Remove: IMG_1.jpg').dblclick();
  await add(page, 'Bank account proof', picture('statement.png'));
  await row(page, 'Bank account proof').getByText('Ready to be sent').waitFor();
  await button(page, 'Write a remark: Degree certificate').click();
  await page.keyboard.type('Photographed again');
  await button(page, 'Send all').click();
  await row(page, 'Bank account proof').locator('.preview_doc_h').waitFor();
  // The two documents that were sent have moved from Pending to Uploaded: 3 became 1, and 1 became
  // 3.
  expect(await counts(page)).toEqual(['Pending 1', 'Non Document section 1', 'Uploaded 3', 'Verified 1']);

  // The new file is added to the existing one.
  await degree.locator('.preview_doc_h').click();
  const files = page.getByRole('dialog', { name: 'Files' });
  // The backslash and the comma have become underscores, while the Hindi letters and the space
  // have been kept.
  await expect
    .poll(() => files.locator('li > span').allInnerTexts())
    .toEqual(['Degree certificate.pdf', '.._डिग्री_ 2.pdf']);
  const view = button(page, 'View: Degree certificate.pdf');
  expect(await addressOpenedBy(page, () => view.click())).toMatch(/\/documents\/.+\.pdf$/);
  await button(page, 'Delete: Degree certificate.pdf').click();
  await button(page, 'Yes').click();
  await expect.poll(() => files.locator('li').count()).toBe(1);
  await button(page, 'Close').click();

  await button(page, 'Delete: Bank account proof').click();
  // The deletion shows even if the list cannot be loaded afterwards.
  await page.route('**/GetCheckList', (route) => route.abort(), { times: 2 });
  await button(page, 'Yes').click();
  await page.getByText('Still missing: Bank account proof').waitFor();
  await add(page, 'Bank account proof', dummyFile('statement.pdf'));
  await button(page, 'Send 1 file: Bank account proof').click();
  await row(page, 'Bank account proof').locator('.preview_doc_h').waitFor();
  // One document is still pending at this point, but it is not among those reported as missing, so
  // it does not stop the submission.
  await button(page, 'Submit').last().click();
  await expectAlert(page, 'Your documents have been submitted for verification');
  await page.getByText('Sent for verification').waitFor();
  expect(await button(page, 'Submit').last().isDisabled()).toBe(true);
  expect(errors).toEqual([]);
});

test('after adding files, the button that sends them is visible', async () => {
  // A low window, so that a list of four files competes with the button for the space.
  const { page } = await application.visit('/', { width: 390, height: 560 });
  await openDocuments(page);
  await add(
    page,
    'Bank account proof',
    ...['1.pdf', '2.pdf', '3.pdf', '4.pdf'].map((name) => dummyFile(name)),
  );
  const send = button(page, 'Send 4 files: Bank account proof');
  // Asks the browser what lies on top at a point just inside the lower edge of the button. A
  // button that is covered there, or lies outside the window, gives another element or null. Mere
  // presence in the page would not be enough.
  const isVisible = () =>
    send.evaluate((element) => {
      const { left, bottom } = element.getBoundingClientRect();
      return document.elementFromPoint(left + 20, bottom - 2) === element;
    });
  await expect.poll(isVisible).toBe(true);
});

test('uploads continue in the background on a slow connection, and can be repeated after a failure', async () => {
  const { page } = await application.visit('/', phone);
  await openDocuments(page);
  const network = await page.context().newCDPSession(page);
  // A throughput of -1 means no limit, so just the upload is slowed down, and the same object
  // later serves to lift that limit.
  const line = { offline: false, latency: 0, downloadThroughput: -1 };
  // At 400,000 bytes a second, a file of 1,500,000 bytes needs almost four seconds, which leaves
  // time to change the screen while it is being sent.
  await network.send('Network.emulateNetworkConditions', { ...line, uploadThroughput: 400_000 });
  await add(page, 'Bank account proof', dummyFile('scan.pdf', 1_500_000));
  const bar = page.locator('progress');
  // The upload has to be under way before the candidate leaves. Otherwise the file might not have
  // started yet, and nothing would be shown about continuing.
  await expect.poll(() => bar.evaluate((element: HTMLProgressElement) => element.value)).toBeGreaterThan(0.1);
  await button(page, 'Back').click();
  await page.waitForURL(/#dashboard/);
  await page.goBack();
  const bank = row(page, 'Bank account proof');
  await bank.getByText('Ready to be sent').waitFor();

  await network.send('Network.emulateNetworkConditions', { ...line, uploadThroughput: -1 });
  // Four broken connections are enough to make both files fail. Later requests get through, so a
  // repetition can succeed.
  await page.route('**/FileHandler.ashx*', (route) => route.abort('connectionreset'), { times: 4 });
  await add(page, 'Bank account proof', dummyFile('2.pdf'), dummyFile('3.pdf'));
  await button(page, 'Send again').nth(1).waitFor();
  await button(page, 'Send again').first().click();
  // Three files must be ready, although "Send again" was pressed just once: the first scan and
  // both failed files. One press therefore has to repeat the other failed file too.
  await bank.getByText('Ready to be sent').nth(2).waitFor();
});

test('a failed upload is reported on other screens too', async () => {
  const { page, errors } = await application.visit('/', phone);
  await openDocuments(page, '1018');
  const arrive = await delayRequests(page, '**/FileHandler.ashx*');
  await addToEach(page);
  await add(page, 'Passport size photograph', dummyFile('6.pdf'));
  await button(page, 'Send all').click();
  await typeAddress(page, 'company_info');
  // The failure must happen when the list is gone from the page, because the alert is expected on
  // the other screen.
  await page.locator('.checklist').waitFor({ state: 'detached' });
  await page.route('**/FileHandler.ashx*', (route) => route.abort('connectionreset'), { times: 2 });
  arrive();
  // The alert names both the document and the file, since the list is not there to show which one
  // is meant.
  await expectAlert(page, 'Proof of identity (2.pdf): Could not be uploaded.');
  await typeAddress(page, 'document_upload');
  await button(page, 'Send again').click();
  await row(page, 'Proof of identity').locator('.preview_doc_h').waitFor();
  expect(await counts(page)).toEqual(['Non Document section 1', 'Uploaded 5']);
  // What the text recognition has found is sent along.
  expect(await application.calls('UploadChecklistDocument')).toContainEqual(
    expect.objectContaining({
      fields: expect.objectContaining({
        UploadedDocument: '4.pdf',
        ScannedData: { Type: 'Relieving letter', 'Person Name': 'Maya Iyer' },
      }),
    }),
  );
  expect(errors).toEqual([]);
});

test('an upload continues on other screens, except for a file that was removed', async () => {
  const { page, errors } = await application.visit('/', phone);
  await openDocuments(page);
  const bank = row(page, 'Bank account proof');
  // The files are held back on their way, so that the first one can be removed after it has been
  // sent off but before it arrives.
  const arrive = await delayRequests(page, '**/FileHandler.ashx*');
  await add(page, 'Bank account proof', dummyFile('wrong.pdf'));
  await button(page, 'Send 1 file: Bank account proof').click();
  await button(page, 'Remove: wrong.pdf').click();
  // The pressed button disappears together with its file. The focus has to move to the document,
  // or keyboard users would have to start again from the top of the page.
  expect(await bank.evaluate((element) => element === document.activeElement)).toBe(true);
  await add(page, 'Bank account proof', dummyFile('right.pdf'));
  await button(page, 'Send 1 file: Bank account proof').click();
  await button(page, 'Back').click();
  await page.locator('.my_profile_btn_h').waitFor();

  // HR adds a file that arrived by post.
  const hr = await application.visit('/', desk);
  await openDocumentsForHr(hr.page);
  await add(hr.page, 'Bank account proof', dummyFile('by post.pdf'));
  await button(hr.page, 'Send 1 file: Bank account proof').click();
  await row(hr.page, 'Bank account proof').locator('.preview_doc_h').waitFor();

  // The wait begins before the uploads are released, because the response could otherwise arrive
  // unnoticed.
  const recorded = page.waitForResponse('**/UploadChecklistDocument');
  arrive();
  await recorded;
  await page.goBack();
  await bank.locator('.preview_doc_h').click();
  const files = page.getByRole('dialog', { name: 'Files' }).locator('li > span');
  // The file from HR was recorded first and stays first. The candidate's file is added to it
  // although the candidate's list was loaded earlier, and the removed file does not turn up.
  await expect.poll(() => files.allInnerTexts()).toEqual(['by post.pdf', 'right.pdf']);
  expect(errors).toEqual([]);
});

test('a document that arrives does not disturb somebody who is writing a remark', async () => {
  const { page } = await application.visit('/', phone);
  await openDocuments(page);
  await add(page, 'Bank account proof', dummyFile('statement.pdf'));
  // The file itself gets through; just the request that records it is held back. That gives a
  // fixed moment at which the list changes.
  const record = await delayRequests(page, '**/UploadChecklistDocument');
  const sent = page.waitForRequest('**/UploadChecklistDocument');
  await button(page, 'Send 1 file: Bank account proof').click();
  await button(page, 'Write a remark: Degree certificate').click();
  await page.keyboard.type('Photographed ');
  await sent;
  // The remark is typed in three parts: before the document is recorded, while that is under way,
  // and after the list has changed. The keys go to whatever has the focus, so a text box that is
  // redrawn or loses the focus would miss some of the words.
  await page.keyboard.type('again');
  record();
  await row(page, 'Bank account proof').locator('.preview_doc_h').waitFor();
  await page.keyboard.type(' in June');
  expect(await page.locator('textarea:visible').inputValue()).toBe('Photographed again in June');
});

test('submitting also sends the selected files and remarks, even if the candidate returns days later', async () => {
  const { page } = await application.visit('/', phone);
  await openDocuments(page);
  await add(page, 'Degree certificate', dummyFile('degree.pdf'));
  await add(page, 'Bank account proof', dummyFile('statement.pdf'));
  await page.getByText('Ready to be sent').nth(1).waitFor();
  // After the reload the candidate logs in again, so the two files must come from the device, and
  // five days must not be too old for them.
  await page.clock.setSystemTime(Date.now() + 5 * 24 * 3_600_000);
  await page.reload();
  await openDocuments(page);
  await page.getByText('Ready to be sent').nth(1).waitFor();
  await button(page, 'Write a remark: Relieving letter').click();
  await page.keyboard.type('Follows in June');
  await button(page, 'Write a remark: Anything HR should know').click();
  await page.keyboard.type('I bring the originals');

  // Changes the setting in the running page. The value is passed as an argument because the
  // callback cannot see local variables in the browser, and void keeps the settings from being
  // sent back as a result.
  const demandFiles = (isFileValidationRequiredWhileSubmittingRemarks: boolean) =>
    page.evaluate((change) => void Object.assign(window.App.settings, change), {
      isFileValidationRequiredWhileSubmittingRemarks,
    });
  // With this setting, a remark without a file is refused. It is switched off again afterwards, so
  // that both remarks can go out with the submission.
  await demandFiles(true);
  await button(page, 'Submit').last().click();
  await expectAlert(page, 'Please upload file first then submit');
  await demandFiles(false);

  // A document that could not be uploaded stops the submission.
  await page.route('**/FileHandler.ashx*', (route) => route.abort('connectionreset'), { times: 2 });
  await add(page, 'Bank account proof', dummyFile('back.pdf'));
  await button(page, 'Send again').waitFor();
  // The connection works again by now, but the server answers with an error. Submitting repeats
  // the failed file by itself, and so runs into this second failure, which has a message of its
  // own.
  await application.server('fault', { operation: 'FileHandler', status: 500 });
  await button(page, 'Submit').last().click();
  await expectAlert(page, 'Bank account proof (back.pdf): Error while uploading file');
  // The focus goes to the document that caused the stop, so the candidate need not search for it.
  await page.locator('li[docid]:focus', { hasText: 'Bank account proof' }).waitFor();
  // The upload continues on other pages, but the submission does not.
  const arrive = await delayRequests(page, '**/FileHandler.ashx*', 1);
  // The upload is held back to leave a moment in which the candidate can walk away from a
  // submission that has begun.
  await button(page, 'Submit').last().click();
  await page.getByText('Sending…').first().waitFor();
  await button(page, 'Back').click();
  await expectAlert(page, 'the documents have not been submitted yet');
  arrive();
  await page.goBack();
  await row(page, 'Bank account proof').locator('.preview_doc_h').waitFor();
  // Afterwards the list cannot be loaded.
  await page.route('**/SaveDocumentsDetails', async (route) => {
    // Registered when the submission goes out, and without a limit, so the list still loads
    // normally before that and no longer afterwards.
    await page.route('**/GetCheckList', (list) => list.abort());
    await route.continue();
  });
  await button(page, 'Submit').last().click();
  await expectAlert(page, 'Your documents have been submitted for verification');
  await page.getByText('Sent for verification').waitFor();
  expect(await button(page, 'Submit').last().isDisabled()).toBe(true);
  // The page has to work this out without a new list. The three pending documents, the
  // non-document entry and the one uploaded before make five; those with just a remark count as
  // well.
  expect(await counts(page)).toEqual(['Uploaded 5', 'Verified 1']);
  const sent = await application.calls('UploadChecklistDocument');
  // Calls for files without a remark are filtered out. Each remark is listed once, although the
  // button was pressed several times.
  expect(sent.map(({ fields }) => fields?.Remarks).filter(Boolean)).toEqual([
    'Follows in June',
    'I bring the originals',
  ]);
});

test('a file can be added after a remark, and is not reported as missing if the list fails to load', async () => {
  const { page } = await application.visit('/', phone);
  await openDocuments(page);
  await button(page, 'Write a remark: Bank account proof').click();
  await page.keyboard.type('I get it tomorrow');
  await page.locator('.submit_upload_h:visible').click();
  await expectAlert(page, 'Remarks submitted');
  // A remark alone does not fulfil the requirement, so the document is still reported as missing
  // and can still be given a file.
  await page.getByText('Still missing: Degree certificate, Bank account proof').waitFor();
  await add(page, 'Bank account proof', dummyFile('statement.pdf'));
  await page.route('**/UploadChecklistDocument', async (route) => {
    // From the moment the file is recorded, the list can no longer be loaded. The page has to know
    // by itself that the document has arrived.
    await page.route('**/GetCheckList', (list) => list.abort());
    await route.continue();
  });
  await button(page, 'Send 1 file: Bank account proof').click();
  await row(page, 'Bank account proof').locator('.preview_doc_h').waitFor();
  await page.getByText('Still missing: Degree certificate').waitFor();
  expect(await page.getByRole('alertdialog').count()).toBe(0);
  // The wait above also matches a longer text such as "Degree certificate, Bank account proof", so
  // the absence of the second name is checked separately.
  expect(await page.getByText('Still missing').innerText()).not.toContain('Bank');
});

test('on iPhones, trainees can return to their offer once all documents are in', async () => {
  const { page } = await application.visit('/ios.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1007', 'TARV');
  await button(page, 'Proceed').click();
  await button(page, 'Yes').click();
  await section(page, 'Pending').waitFor();
  await addToEach(page);
  await page.getByText('Add and send the required documents.').waitFor();
  await button(page, 'Send all').click();
  await expect.poll(() => counts(page)).toEqual(['Non Document section 1', 'Uploaded 5']);
  // The offer had to wait for them.
  await page.getByText('All documents have been added. Go back to accept your offer.').waitFor();
  await button(page, 'Back').click();
  await button(page, 'Accept Offer').click();
  await page.getByText('Are you sure, you want to accept the offer now ?').waitFor();
});

test('a logout deletes unsent files from the device', async () => {
  const { page } = await application.visit('/', desk);
  await openDocuments(page);
  // There is no limit here, so the file can never leave the device and is certain to be there at
  // logout.
  await page.route('**/FileHandler.ashx*', (route) => route.abort());
  await add(page, 'Bank account proof', dummyFile('statement.pdf'));
  await button(page, 'Send again').waitFor();
  await page.reload();
  const databases = () => page.evaluate(() => indexedDB.databases());
  // The reload has not removed the unsent file. Without this check, the empty result at the end
  // could also mean that nothing had ever been stored.
  expect(await databases()).toHaveLength(1);
  await logInCandidate(page, '1002');
  await logOut(page);
  await page.getByLabel('Applicant ID').waitFor();
  // The login form can appear before the deletion has finished, hence the polling.
  await expect.poll(databases).toEqual([]);
});

test('documents that the phone has interrupted are sent after the next login', async () => {
  const { page, errors } = await application.visit('/android.html', phone);
  await choosePin(page, 'Set Quick PIN', '1234', '1018');
  await logInWithPin(page, '1234');
  const home = page.locator('.my_profile_btn_h');
  await home.waitFor();
  await typeAddress(page, 'document_upload');
  const papers = ['Proof of identity', 'Degree certificate', 'Bank account proof'];
  // The handler neither continues nor aborts, so the requests hang without an answer, like those
  // of an app that is stopped halfway.
  await page.route('**/FileHandler.ashx*', () => {});
  for (const paper of papers) await button(page, `Take Photo: ${paper}`).click();
  await button(page, 'Write a remark: Degree certificate').click();
  await page.keyboard.type('Only a copy');
  // Two files are waiting behind the one that hangs, so all three photos have been taken in.
  await page.getByText('Waiting').nth(1).waitFor();
  await button(page, 'Send all').click();
  // The files, their list and what has been submitted, each with its key and content.
  await expect.poll(() => storedEntries(page).then((entries) => entries.length)).toBe(2 * (3 + 1 + 1));
  await page.reload();
  // Removed before the login, because the uploads are expected to resume right after it.
  await page.unroute('**/FileHandler.ashx*');
  await logInWithPin(page, '1234');
  await home.waitFor();
  const recorded = async () => {
    const calls = await application.calls('UploadChecklistDocument');
    return calls.map(({ fields }) => fields?.Remarks);
  };
  // The documents screen has not been opened again, so the sending starts from the login alone.
  // Each document is recorded once, in the order of the list, and the remark is still attached to
  // the second one.
  await expect.poll(recorded).toEqual(['', 'Only a copy', '']);
  await expect
    .poll(() => page.evaluate(() => window.simulatedPhone?.lastToast))
    .toBe('File has been uploaded successfully');
  await typeAddress(page, 'document_upload');
  for (const paper of papers) await row(page, paper).locator('.preview_doc_h').waitFor();
  expect(errors).toEqual([]);
});

test('after a lost reply, no document is saved twice and no other file is deleted', async () => {
  const { page } = await application.visit('/', phone);
  await openDocuments(page);
  await add(page, 'Bank account proof', dummyFile('front.pdf'), dummyFile('back.pdf'));
  await row(page, 'Bank account proof').getByText('Ready to be sent').nth(1).waitFor();
  await loseReplies(page, 'UploadChecklistDocument');
  await button(page, 'Send 2 files: Bank account proof').click();
  await row(page, 'Bank account proof').locator('.preview_doc_h').click();
  // Two files of one document make a single call. A second call would mean that the lost reply had
  // led to a repetition, and that the files were saved twice.
  expect(await application.calls('UploadChecklistDocument')).toHaveLength(1);

  // The server has deleted the file but the page does not learn of it. Repeating the deletion
  // blindly could hit the file that has moved into its place.
  await loseReplies(page, 'DeleteCheckListDocument');
  await button(page, 'Delete: front.pdf').click();
  await page.getByText('front.pdf: Are you sure').waitFor();
  await button(page, 'Yes').click();
  const files = page.getByRole('dialog', { name: 'Files' }).locator('li > span');
  await expect.poll(() => files.allInnerTexts()).toEqual(['back.pdf']);
  expect(await page.getByRole('alertdialog').count()).toBe(0);
});

test('submitting again shows that it worked the first time, and sends what was added since', async () => {
  // This page is opened first and then left alone, so its list and its remark stay as they were
  // while the same candidate submits on another page.
  const other = await application.visit('/', phone);
  await openDocuments(other.page);
  await button(other.page, 'Write a remark: Anything HR should know').click();
  await other.page.keyboard.type('I bring the originals');

  const { page } = await application.visit('/', desk);
  await openDocuments(page);
  await addToEach(page);
  await button(page, 'Send all').click();
  await page.getByText('All documents have been added.').waitFor();
  await loseReplies(page, 'SaveDocumentsDetails', 1);
  // With the reply lost and the list out of reach, the page cannot find out whether the submission
  // worked. It may claim neither success nor failure.
  await page.route('**/GetCheckList', (route) => route.abort(), { times: 2 });
  await button(page, 'Submit').click();
  // Neither the reply nor the list has arrived.
  await expectAlert(page, 'may not have been saved');
  await button(page, 'Submit').click();
  await expectAlert(page, 'Your documents have been submitted for verification');
  await button(other.page, 'Submit').last().click();
  // The documents were submitted from the other page in the meantime. What is left to send from
  // here is the remark, and the message says just that.
  await expectAlert(other.page, 'Remarks submitted');
});

test('phones take photos of documents, and explain a missing permission', async () => {
  const { page, errors } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1005');
  await section(page, 'Pending').waitFor();
  const setPermissions = (granted: boolean) =>
    page.evaluate((on) => window.simulatedPhone?.setPermissions(on), granted);
  // The refusal comes first, so that the second attempt also shows that the button still works
  // after the permission has been given.
  await setPermissions(false);
  await button(page, 'Take Photo: Bank account proof').click();
  await expectAlert(page, 'Please provide permission to access device storage and camera.');
  await setPermissions(true);
  await button(page, 'Take Photo: Bank account proof').click();
  // The photo is named after the document without its spaces, followed by digits.
  await page.getByText(/^Bankaccountproof\d+\.jpg$/).waitFor();
  await button(page, 'Send 1 file: Bank account proof').click();
  await row(page, 'Bank account proof').locator('.preview_doc_h').waitFor();
  expect(errors).toEqual([]);
});

test('a photo is kept if the phone closes the app while the camera is open', async () => {
  const { page, errors } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await openDocuments(page);
  await page.evaluate(() => Object.assign(window.simulatedPhone ?? {}, { isKilledByCamera: true }));
  // The wait for the page to load is set up before the click, because the simulated phone closes
  // the app as soon as the camera opens.
  await Promise.all([page.waitForEvent('load'), button(page, 'Take Photo: Bank account proof').click()]);
  await page.getByText(/^Bankaccountproof\d+\.jpg$/).waitFor();
  // No login and no typed address come in between: the app has to return to this screen by itself,
  // with the photo in its list.
  expect(page.url()).toContain('#document_upload');
  expect(errors).toEqual([]);
});

test('documents are scanned if the company requires it, and candidates can upload unreadable ones anyway', async () => {
  const { page } = await application.visit('/', phone);
  await openDocuments(page);
  // The fault is set before each of the two scans, since both have to fail.
  const cannotRead = () => application.server('fault', { operation: 'ScanHrDocument', status: 500 });
  await cannotRead();
  await add(page, 'Relieving letter', dummyFile('letter.pdf'));
  // A locator is looked up anew at each use, so this one also finds the second letter.pdf after
  // the first has been discarded.
  const letter = page.locator('.parcels .parcel', { hasText: 'letter.pdf' });
  await letter.getByText('Error while scanning the document').waitFor();
  await letter.getByRole('button', { name: 'No' }).click();
  await letter.waitFor({ state: 'detached' });

  // On another screen, the question is shown when the candidate returns.
  await cannotRead();
  // The scan is held back until the candidate is on another screen, so that its failure is
  // reported there.
  const arrive = await delayRequests(page, '**/ocr/**');
  await add(page, 'Relieving letter', dummyFile('letter.pdf'));
  await typeAddress(page, 'company_info');
  await page.locator('.checklist').waitFor({ state: 'detached' });
  arrive();
  await expectAlert(page, 'Relieving letter (letter.pdf)');
  await typeAddress(page, 'document_upload');
  await letter.getByRole('button', { name: 'Yes' }).click();
  await letter.getByText('Ready to be sent').waitFor();
  // One scan for each file. Choosing "Yes" keeps the unreadable file without trying to read it
  // again.
  expect(await application.calls('ScanHrDocument')).toHaveLength(2);
});

async function openDocumentsForHr(page: Page): Promise<void> {
  await logInEmployer(page);
  await page.waitForURL(/employerDashboard/);
  // Sets the open candidate directly instead of going through the search. It has to wait for the
  // dashboard, which shows that the login is complete.
  await page.evaluate(() => {
    Object.assign(window.App.sessionVars, { ApplicantId: '1002', CandidateName: 'Arjun Nair' });
  });
  await typeAddress(page, 'document_upload');
}

test('HR uploads documents for a candidate', async () => {
  const { page, errors } = await application.visit('/', desk);
  await openDocumentsForHr(page);
  await add(page, 'Bank account proof', dummyFile('statement.pdf'));
  await button(page, 'Send 1 file: Bank account proof').click();
  const view = row(page, 'Bank account proof').locator('.preview_doc_h');
  // The opened document has the length of the dummy file, so its content has arrived and not an
  // error page.
  expect(await documentOpenedBy(page, () => view.click())).toHaveLength(2000);
  expect(errors).toEqual([]);
});

test('HR only sees and deletes the open candidate\'s files, also after "back" and with an expired token', async () => {
  const { page } = await application.visit('/', desk);
  // These locators belong to no particular candidate. They are looked up at each use and so follow
  // whichever list is open.
  const identity = row(page, 'Proof of identity');
  const files = identity.locator('.preview_doc_h');
  const openDocumentsOf = async (name: string) => {
    await button(page, 'Candidate Upload').first().click();
    await page.getByLabel('Search Candidate').fill(name);
    // Waits until the search has narrowed the list down to one row, as the click below needs. The
    // exact match matters because "11 candidates" also contains "1 candidate".
    await page.getByText('1 candidate', { exact: true }).waitFor();
    await page.locator('.candidate-row').click();
    await button(page, /^Documents/).click();
  };
  const view = (name: string) => documentOpenedBy(page, () => button(page, `View: ${name}`).click());
  const deleteFile = async (name: string) => {
    await button(page, `Delete: ${name}`).click();
    await button(page, 'Yes').click();
  };
  await logInEmployer(page);
  await openDocumentsOf('Arjun Nair');
  await files.click();
  // The content names the applicant, which is what shows whose file was opened. The file names
  // alone would not tell.
  expect(await view('Identity card front.jpg')).toContain('SPECIMEN 1002');
  await button(page, 'Close').click();

  await openDocumentsOf('Leela Iyer');
  await add(page, 'Proof of identity', dummyFile('front.pdf'), dummyFile('back.pdf'));
  await button(page, 'Send 2 files: Proof of identity').click();
  await files.click();
  // Spoils the token while the list is open. Viewing the file then has to obtain a new one and
  // still deliver the whole file.
  await page.evaluate(() => window.App.models.user?.set('mServiceJWT', 'expired'));
  expect(await view('front.pdf')).toHaveLength(2000);
  await button(page, 'Close').click();

  // Without a new token, the last candidate's must not be used.
  await application.server('fault', { operation: 'RefreshToken', status: 500, times: 2 });
  // Goes back to the first candidate through the history, without choosing anybody in the search.
  // The page must notice that the token in use belongs to the second one.
  await page.evaluate(() => history.go(-3));
  await page.getByText('Arjun Nair').waitFor();
  await files.click();
  await deleteFile('Identity card back.jpg');
  await expectAlert(page, 'Request failed');
  // The same deletion again. The two faults are used up by now, so a new token can be obtained and
  // the file disappears.
  await deleteFile('Identity card back.jpg');
  await button(page, 'Delete: Identity card back.jpg').waitFor({ state: 'detached' });
  expect(await view('Identity card front.jpg')).toContain('SPECIMEN 1002');
});

test('with fixed forms, HR completes the documents, and can open other candidates during an upload', async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInEmployer(page, 'E200', 'FIXED');
  const openDocumentsOf = async (name: string) => {
    await page.getByLabel('Search Candidate').fill(name);
    await page.getByText('1 candidate', { exact: true }).waitFor();
    await page.locator('.candidate-row').click();
    await button(page, 'Documents Pending').click();
    // Waits for the list with this candidate's name, so that the steps that follow do not act on
    // the previous candidate's.
    await page.locator('.checklist', { hasText: name }).waitFor();
  };
  // Two screens up. The wait in between makes sure that the second click meets the button of the
  // candidate's overview and not the one that is just leaving.
  const back = async () => {
    await button(page, 'Back').click();
    await button(page, 'Documents Pending').waitFor();
    await button(page, 'Back').click();
  };
  await openTile(page, 'Candidate Upload');
  await openDocumentsOf('Anjali Pillai');
  await add(page, 'Proof of identity', picture('pan.jpg'));
  // A picture is refused for this document here, although other lists accept pictures.
  await expectAlert(page, 'pan.jpg: Please upload a valid file like pdf, doc and docx.');

  // The upload is held back until another candidate is open, so that its result arrives while the
  // wrong list is on the screen.
  const arrive = await delayRequests(page, '**/FileHandler.ashx*', 1);
  await add(page, 'Proof of identity', dummyFile('pan.pdf'));
  await button(page, 'Send 1 file: Proof of identity').click();
  await button(page, 'Write a remark: Degree certificate').click();
  await page.keyboard.type('Only a copy');
  await back();
  await openDocumentsOf('Shreya Tiwari');
  const recorded = page.waitForResponse('**/UploadChecklistDocumentEmployee');
  arrive();
  await recorded;
  // The file has been recorded, but this candidate's numbers do not change. Neither the file name
  // nor the unsent remark may appear here either.
  expect(await counts(page)).toEqual(['Pending 5', 'Non Document section 1']);
  expect(await page.getByText(/pan\.pdf|Only a copy/).count()).toBe(0);
  await back();
  await openDocumentsOf('Anjali Pillai');
  // Back with the first candidate, the file is where it belongs.
  await row(page, 'Proof of identity').locator('.preview_doc_h').waitFor();

  for (const document of ['Passport size photograph', 'Degree certificate', 'Bank account proof'])
    await add(page, document, dummyFile(`${document}.pdf`));
  await page.getByText('Still missing').waitFor({ state: 'detached' });
  // The stage may change later, for instance overnight.
  const stage = { ApplicationStage: '110' };
  // The callback reads the stage whenever a reply passes through. Changing the object later is
  // therefore enough to alter the next reply, without a new route.
  await changeReplies(page, '**/GetCheckListEmployee', ({ DataList }: { DataList: object[] }) => {
    for (const listed of DataList) Object.assign(listed, stage);
  });
  const submit = button(page, 'Submit').last();
  await submit.click();
  await expectAlert(page, 'The documents have been submitted for verification');
  expect(await submit.isDisabled()).toBe(true);
  // After a rejection, the candidate may have sent the document again, but not submitted the list.
  for (const now of ['120', '110']) {
    // The order matters. With 110 alone the button was disabled after the submission; 120 has to
    // come in between for the same 110 to enable it again.
    stage.ApplicationStage = now;
    // The wait starts before the page is brought back, because returning to it is what loads the
    // list.
    const loaded = page.waitForResponse('**/GetCheckListEmployee');
    await comeBack(page);
    await loaded;
  }
  await page.getByText('All documents have been added. Submit them for verification.').waitFor();
  expect(await submit.isDisabled()).toBe(false);
  await button(page, 'Back').click();
  // The overview has followed too: the entry read "Documents Pending" when it was opened.
  await button(page, 'Documents Done').waitFor();
  expect(errors).toEqual([]);
});
