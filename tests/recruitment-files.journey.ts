// Quiz answers, resumes and documents of applicants.
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import type { ApplicationForm, FieldValue } from '../src/contracts/recruitment';
import type { Quiz } from '../src/contracts/recruitment-files';
import { cameras, dummyFile, hasRecorded, pick, picture, watchCameras } from './file-steps';
import { logInCandidate, phone } from './harness';
import { changeReplies, loseReplies } from './network';
import {
  acknowledge,
  chooseAttributes,
  enterCode,
  enterContact,
  fillDocuments,
  fillResume,
  saveDetails,
  submitApplication,
  typeDetails,
  verifyContact,
} from './recruitment-steps';
import { startApplication } from './start-application';
import { button, documentOpenedBy, expectAlert } from './steps';

/**
 * Started once while the module loads, so the tests below share this one handle for visits, faults
 * and recorded calls.
 */
const application = await startApplication();

/** Completes the application up to the personal details. */
async function apply(requisition: string, path = '/') {
  const visit = await application.visit(`${path}#user_login/qrcoderequisition/DEMO/${requisition}`, phone);
  const { page } = visit;
  // Logging in with a mobile number locks that field on the form, so typeDetails fills in the
  // email instead.
  await verifyContact(page, '9876543210');
  await chooseAttributes(page);
  await typeDetails(page);
  await saveDetails(page);
  // saveDetails has waited for its confirmation by now, so callers start on the step after the
  // details. The visit also carries the errors that each test checks at its end.
  return visit;
}

test('all quiz answers are submitted together, despite interruptions and failed uploads', async () => {
  const { page, errors } = await apply('2102');
  // The bodies in the order of sending. The two attempts are compared with each other at the end
  // of the test.
  const sent: {
    quizId: string;
    quizDetails: { questionId: string; videoResumeFileName: string; answerText: string | null }[];
  }[] = [];
  // Listening starts before the first answer, so a submission that comes too early is noticed as
  // well. The listener only observes, and requests go on unchanged.
  page.on('request', (request) => {
    if (request.url().includes('SaveQuizDetails')) sent.push(request.postDataJSON());
  });
  await watchCameras(page);
  await page.getByText('Part II has multiple choice questions.').waitFor();
  // Installed before the first recording starts, so that its countdown can be moved forward
  // without waiting in real time.
  await page.clock.install();
  // Records for a moment, and lets the time pass that an answer takes.
  const answer = async (press: string, duration = 30_000) => {
    await button(page, press).click();
    // The countdown shows less than five minutes, such as 4 : 59. Thirty seconds therefore leave
    // time to go on, while 300,000 ms (five minutes) run past the end.
    await page.getByText(/^4 : \d\d$/).waitFor();
    await hasRecorded(page);
    // Checked before the clock moves: an answer that has only just begun cannot be handed in yet.
    expect(await button(page, 'Next').isDisabled()).toBe(true);
    await page.clock.fastForward(duration);
  };
  await answer('Start');
  await button(page, 'Next').click();
  await page.getByText('One guest is seasick').waitFor();

  await page.getByRole('tab', { name: 'Video Resume' }).click();
  // A set, because the number of tracks does not matter here, only that all are live. Without any
  // track the set would be empty and the check would fail.
  expect(new Set(await cameras(page))).toEqual(new Set(['live']));

  // Switching tabs stops the recording, and only this question has to be answered again.
  await page.getByRole('tab', { name: 'Basic Details' }).click();
  // Polled, since the tracks do not have to be stopped by the time the click returns.
  await expect.poll(() => cameras(page)).toEqual(['ended', 'ended']);
  await page.getByRole('tab', { name: 'Video Resume' }).click();
  await page.getByText('One guest is seasick').waitFor();
  // From here until the route is removed, uploads of recordings fail. The quiz has to go on
  // regardless.
  await page.route('**/CandidateVideoResume', (route) => route.abort('connectionreset'));
  await answer('Answer this question', 300_000);
  await expectAlert(page, 'Quiz time out!!');
  // Running out of time leads on to the next question instead of holding the applicant on this
  // one.
  await page.getByText('Which shifts suit you?').waitFor();
  expect(new Set(await cameras(page))).toEqual(new Set(['ended']));

  await button(page, 'Next').click();
  await expectAlert(page, 'Please select an option as this question is mandatory');
  await page.getByLabel('Both').check();
  // Goes on to question 4, so that Prev has to bring back question 3 with its option still
  // selected.
  await button(page, 'Next').click();
  await button(page, 'Prev').click();
  expect(await page.getByLabel('Both').isChecked()).toBe(true);
  // A double tap must not answer or skip the next question.
  await button(page, 'Next').dblclick();
  // The double tap starts on question 3. Had its second half counted, 5 / 5 would be in sight, or
  // an option of question 4 would be selected. Neither check waits, so they see the state right
  // after the taps.
  expect(await page.getByText('4 / 5').isVisible()).toBe(true);
  expect(await page.locator('.quiz :checked').count()).toBe(0);
  // Question 4 is left without an answer, which is accepted because it is not mandatory, unlike
  // question 3.
  await button(page, 'Next').click();

  await button(page, 'Submit').click();
  await button(page, 'Send again').waitFor();
  // As long as a recording is not uploaded, no answers go out at all, not even those to the
  // multiple choice questions.
  expect(sent).toEqual([]);
  await page.unroute('**/CandidateVideoResume');
  // The service refuses the second recording, so only that question is asked again.
  const refused = { code: 0, message: 'This video is too dark' };
  // The refusal is in the body, with code 0, while the HTTP status is 200. With times: 1 it meets
  // a single upload, and later ones reach the service.
  await page.route('**/CandidateVideoResume', (route) => route.fulfill({ json: refused }), { times: 1 });
  await button(page, 'Submit').click();
  await expectAlert(page, refused.message);
  await page.getByText('One guest is seasick').waitFor();
  await answer('Answer this question');
  // The camera takes a moment to stop, and must not be started again meanwhile.
  const canRestart = await page.evaluate(() => {
    document.querySelector<HTMLElement>('.next_h')?.click();
    window.App.views.videoAndQuizView?.render();
    return !!document.querySelector('.again_h');
  });
  expect(canRestart).toBe(false);
  // The click above has led from question 2 to 3. Waiting for each number keeps the next click
  // from landing on the question before, and the loop ends on 5 / 5, where Submit is.
  for (const place of [3, 4]) {
    await page.getByText(`${place} / 5`).waitFor();
    await button(page, 'Next').click();
  }
  // If the service refuses the answers, they are kept with their recordings.
  const reply = { code: 0, message: 'Please try again tomorrow' };
  await application.server('fault', { operation: 'SaveQuizDetails', reply });
  await button(page, 'Submit').click();
  await expectAlert(page, reply.message);
  await page.getByRole('tab', { name: 'Video Resume' }).click();
  await button(page, 'Submit').click();
  await page.getByText('Quiz submitted successfully').waitFor();
  // The same file names in both attempts show that the second one refers to the recordings already
  // uploaded.
  expect(sent[1]).toEqual(sent[0]);
  // If nothing was sent, the empty list leaves all three undefined, and the expectations below
  // fail instead of the destructuring.
  const [first, second, third] = sent[0]?.quizDetails ?? [];
  expect([first, second].map((answer) => answer?.videoResumeFileName)).toEqual([
    expect.stringMatching(/\.webm$/),
    expect.stringMatching(/\.webm$/),
  ]);
  // Two recordings under one name could not be told apart by whoever opens them.
  expect(first?.videoResumeFileName).not.toBe(second?.videoResumeFileName);
  // The option labelled "Both" is sent as its value, 3, and not as its label.
  expect(third).toMatchObject({ questionId: 'Q-313', answerText: '3' });
  expect(sent[0]?.quizId).toBe('Q-31');
  await button(page, 'Okay').click();
  await button(page, 'Add a photo').waitFor();
  // One refused attempt and one accepted attempt. The click on Submit while uploads were failing
  // must not have added a third.
  expect(sent).toHaveLength(2);
  expect(errors).toEqual([]);
});

test("an applicant from abroad fills in a company's own form, and the quiz changes overnight", async () => {
  const { page, errors } = await application.visit('/preonboarding/DEMO/2102', phone);
  await page.getByRole('link', { name: 'View job and apply' }).click();
  // Shared by the added fields, which are all mandatory. It is spread first, so each field can add
  // to it or override it.
  const field = { tabId: 1, sectionId: 11, viewFlag: true, editFlag: true, mandatoryFlag: true };
  // Changes the reply on its way to the page. This has to be in place before the contact is
  // verified, because the form is loaded after that.
  await changeReplies<{ data: ApplicationForm }>(page, '**/GetProfileFieldConfig*', ({ data }) => {
    const fields = data.fieldsConfigurationList ?? [];
    for (const row of fields) {
      // Turns the country code into a list. Its options come from the entry CODES that is added to
      // the master data below.
      if (row.recFieldName === 'STDCode') Object.assign(row, { control: 'ddl', masterColumn: 'Codes' });
    }
    fields.push(
      {
        ...field,
        control: 'ddl',
        recFieldName: 'StateofBirth',
        fieldName: 'Emirate',
        masterColumn: 'Emirates',
      },
      // The company has forgotten the list.
      { ...field, control: 'ddl', recFieldName: 'Area', fieldName: 'Area', masterColumn: 'Areas' },
      {
        ...field,
        control: 'txt',
        recFieldName: 'SpouseDateofBirth',
        fieldName: 'Birthday of your spouse',
        isDateControl: true,
      },
      {
        ...field,
        control: 'chk',
        recFieldName: '',
        fieldCode: 'Notice',
        fieldName: 'I have read the notice',
      },
    );
  });
  // The keys are in capitals although the fields name their lists as Codes and Emirates. There is
  // no AREAS, and no step chooses an area, yet saving succeeds: a mandatory list without options
  // must not block the form.
  await changeReplies<{ data: object }>(page, '**/api/v1/Master/GetCommonMaster*', ({ data }) =>
    Object.assign(data, {
      CODES: [
        { StdCode: '+91', Name: 'India (+91)' },
        { StdCode: '+971', Name: 'Emirates (+971)' },
      ],
      EMIRATES: [{ Code: 'N', RegionFlag: 'Sharjah' }],
    }),
  );
  // Read anew for each reply, so assigning another list later changes the quiz from the next load
  // on.
  let questions = ['Q-313'];
  await changeReplies<{ data: Quiz }>(page, '**/QuizDetails*', ({ data }) => {
    // The IDs are compared as strings, whatever type they arrive in. A reply without questions
    // stays without them.
    data.questions = data.questions
      ?.filter(({ questionId }) => questions.includes(String(questionId)))
      .map((question) => ({ ...question, isMandatory: true }));
  });
  // Logging in by email leaves the mobile number open for editing, which the loop below depends
  // on.
  await verifyContact(page, 'meera@mail.example');
  await chooseAttributes(page);
  await typeDetails(page);
  // Both spellings end as 501234567: the first loses its country code, the second its leading
  // zero. Tab leaves the field, so the number is tidied up as it would be for an applicant who
  // moves on.
  for (const typed of ['+971 50 123 4567', '050 123 4567']) {
    await page.getByLabel('Mobile Number').fill(typed);
    await page.keyboard.press('Tab');
    await page.getByLabel('Emirate').selectOption('Sharjah');
    expect(await page.getByLabel('Mobile Number').inputValue()).toBe('501234567');
  }
  const spouse = page.getByLabel('Birthday of your spouse');
  // The date is wrong from the start, but the missing tick is reported first. The date gets its
  // own alert once the box is checked.
  await spouse.fill('01/02/2035');
  await button(page, 'Save And Go Next').click();
  await expectAlert(page, 'I have read the notice is mandatory');
  await page.getByLabel('I have read the notice').check();
  await button(page, 'Save And Go Next').click();
  await expectAlert(page, 'This date is in the future');
  await spouse.fill('01/02/1994');
  await saveDetails(page);
  const [saved] = await application.calls('SaveCandidatePersonalInfo');
  const values = saved?.fields?.fieldData as FieldValue[];
  // Joined into strings such as STDCode=+971, so that a few fields can be compared without listing
  // the whole form. No step selects that code: it comes from the first number typed, and has to
  // survive the second one, which has none. The emirate is sent as its code N.
  const sent = values.map(({ fieldName, value }) => `${fieldName}=${value}`);
  expect(sent).toEqual(expect.arrayContaining(['STDCode=+971', 'Mobile=501234567', 'StateofBirth=N']));

  await button(page, 'Start').click();
  await page.getByLabel('Both').check();
  // Takes effect with the reload. The selected option belongs to Q-313 and must still be there
  // although the quiz now has two questions.
  questions = ['Q-313', 'Q-316'];
  await page.reload();
  await page.getByText('1 / 2').waitFor();
  expect(await page.getByLabel('Both').isChecked()).toBe(true);
  await button(page, 'Next').click();
  await page.getByLabel('From a poster').check();
  // The phone closes the page before the reply.
  const answered = new Promise((resolve) => {
    // route.fetch passes the request on to the service, but the route is never fulfilled, so the
    // page waits for a reply in vain. The promise resolves once the service has replied, and
    // times: 1 leaves the next attempt alone.
    void page.route('**/SaveQuizDetails', (route) => route.fetch().then(resolve), { times: 1 });
  });
  await button(page, 'Submit').click();
  // Reloading earlier could cancel the request before the service has stored the answers.
  await answered;
  // The service asks the same questions again, but accepts no other answers.
  await page.reload();
  await button(page, 'Submit').click();
  // This refusal means that the answers have arrived, so the applicant goes on to the resume
  // instead of being stuck in the quiz.
  await expectAlert(page, 'Answers can be submitted only once.');
  await fillResume(page);
  await fillDocuments(page);

  // Changes that were not saved must not get lost.
  const openTab = (name: string) => page.getByRole('tab', { name }).click();
  await openTab('Candidate Attributes');
  // The tab is left without pressing its save button, so this choice exists only in the browser.
  await page.getByLabel('Where would you like to work?').selectOption('Mumbai');
  await openTab('Acknowledgement');
  await page.reload();
  await page.getByLabel('I Agree').check();
  await button(page, 'Submit basic information & proceed').click();
  await expectAlert(page, 'Your last changes are not saved yet');
  await page.getByLabel('I have read the notice').check();
  // The details have not changed, so finding them on file says nothing.
  const abort = (route: Route) => route.abort('connectionreset');
  await page.route('**/SaveCandidatePersonalInfo', abort, { times: 1 });
  await button(page, 'Save And Go Next').click();
  await expectAlert(page, 'Something went wrong');
  await saveDetails(page);
  const resent = (await application.calls('SaveCandidatePersonalInfo')).at(-1);
  // The choice of Mumbai was not saved on its own tab, so the details have to carry the attributes
  // along.
  expect(resent?.fields?.candidateAttributes).toMatchObject([{ attrUnitId: 702 }, { attrUnitId: 803 }]);
  await openTab('Documents');
  await pick(page, 'Add files: شهادة الخبرة', dummyFile('experience.pdf'));
  // The file must have been taken in before the reload, and must be offered again after it.
  await page.getByText('Ready to be sent').waitFor();
  await page.reload();
  await page.getByText('Ready to be sent').waitFor();
  await openTab('Acknowledgement');
  await page.getByLabel('I Agree').check();
  await button(page, 'Submit basic information & proceed').click();
  await page.getByText('submit your application without your last changes?').waitFor();
  // Declining leads back to the documents, where the waiting file can still be sent.
  await button(page, 'No').click();
  // The application still arrives if the stages cannot be loaded, but the applicant has to send it again to be sure.
  await application.server('fault', { operation: 'ApplicationStageStatus', status: 500 });
  await button(page, 'Save & Go Next').click();
  // The service receives this application, and only its reply is lost. Together with the missing
  // stages, the page has no way to confirm the arrival.
  await loseReplies(page, 'SubmitAcknowledgment', 1);
  await submitApplication(page);
  await expectAlert(page, 'Your application may not have been received');
  const reply = { code: 0, message: 'You have already applied' };
  // A refusal with code 0 may mean that the earlier attempt arrived, or something entirely
  // different, so the page shows the message and asks.
  await application.server('fault', { operation: 'SubmitAcknowledgment', reply });
  await submitApplication(page);
  // Only the applicant can know that this is not about something else.
  await page.getByText(reply.message).waitFor();
  await button(page, 'Yes').click();
  await page.getByText('Applied', { exact: true }).waitFor();
  expect(errors).toEqual([]);
});

test('an applicant can apply for two jobs in two tabs', async () => {
  // Without the host, because visit takes a path, while goto on a tab opened by hand needs the
  // full address in front.
  const jobAddress = (requisition: string) => `/#user_login/qrcoderequisition/DEMO/${requisition}`;
  const { page: host, errors } = await application.visit(jobAddress('2102'), phone);
  // Only the contact for now. The second tab opens while the first is still waiting for its code.
  await enterContact(host, '9876543210');
  // A tab of the same context shares cookies and local storage with the first, but has a session
  // storage of its own.
  const captain = await host.context().newPage();
  await captain.goto(application.address + jobAddress('2101'));
  await button(captain, 'Apply').waitFor();
  await host.bringToFront();
  await enterCode(host);
  await chooseAttributes(host);
  await typeDetails(host);
  await saveDetails(host);

  // The other tab must not take a reload for the end of the session.
  await captain.reload();
  await button(captain, 'Apply').waitFor();
  await host.reload();
  await button(host, 'Skip').waitFor();

  await captain.bringToFront();
  await verifyContact(captain, '9876543210');
  await chooseAttributes(captain);
  // The personal details are copied from the other application.
  await saveDetails(captain);
  await fillResume(captain);
  await host.bringToFront();
  // Job 2102 has a quiz between the details and the resume. Job 2101 has none, so the captain went
  // straight on.
  await button(host, 'Skip').click();
  await fillResume(host);
  for (const page of [host, captain]) {
    await page.bringToFront();
    await fillDocuments(page);
    await acknowledge(page);
    await page.getByText('Applied', { exact: true }).waitFor();
  }
  // Each tab has to show its own job, although both belong to one person and one browser.
  await host.getByText('Hosts for the evening ferries').waitFor();
  await captain.getByText('Captain for the new harbour line').waitFor();

  // Another login in this browser ends both sessions, even in a tab that the browser has unloaded to save memory.
  await captain.goto('about:blank');
  const other = await host.context().newPage();
  await other.goto(application.address);
  await logInCandidate(other, '1002');
  await host.bringToFront();
  // This tab is still loaded and can be told about the login. The unloaded one finds out only when
  // going back loads it again.
  await expectAlert(host, 'somebody has logged in in another tab');
  await captain.bringToFront();
  await captain.goBack();
  await expectAlert(captain, 'Please log in to see the status of your application');
  await other.bringToFront();
  // Ending the two old sessions must not log out the new one.
  await other.getByText('Documents to be submitted').click();
  await other.getByRole('heading', { name: 'Your documents' }).waitFor();
  expect(errors).toEqual([]);
});

test('photographed pages are combined into one resume, and are kept after a reload', async () => {
  const { page, errors } = await apply('2101');
  await button(page, 'Image').click();
  // The widths serve as names of the pages, since they can be found again in the finished PDF.
  await pick(page, 'Gallery', picture('2.svg', 200), picture('1.svg', 100));
  // Page 2 exists only once both pictures have been taken in, so the reload does not come too
  // early.
  await button(page, 'Remove page 2').waitFor();
  await page.reload();
  await button(page, 'Remove page 2').waitFor();
  await pick(page, 'Gallery', picture('3.svg', 300));
  // The second tap of a double tap must not move it back.
  await button(page, 'Move page 2 forward').dblclick();
  await button(page, 'Submit').click();
  const pdf = await documentOpenedBy(page, () => button(page, 'View the resume').click());
  // Each image in a PDF states its width as /Width, so the matches give the pages in their order
  // within the file.
  expect([...pdf.matchAll(/\/Width (\d+)/g)].map(([, width]) => width)).toEqual(['100', '200', '300']);
  // The pressed button disappears with the resume, so the focus has to move to the button that
  // adds one. Otherwise keyboard users would lose their place.
  await button(page, 'Remove the resume').press('Enter');
  await page.locator('.add_resume_h:focus').waitFor();
  await button(page, 'Save & Go Next').click();
  await page.getByText('Please upload all the files').waitFor();
  expect(errors).toEqual([]);
});

test('documents with names in other scripts keep their files after a connection error and a reload', async () => {
  const { page, errors } = await apply('2101');
  await fillResume(page);
  const line = '**/CandidateChecklist';
  await page.route(line, (route) => route.abort('connectionreset'));
  // Each file has its own size, from 1001 to 1003, so a mix-up shows when the documents are
  // opened.
  await pick(page, 'Add files: शैक्षणिक प्रमाणपत्र', dummyFile('डिग्री.pdf', 1001));
  await pick(page, 'Add files: شهادة الخبرة', dummyFile('خبرة.pdf', 1002));
  // The second of these buttons appears when both uploads have failed.
  await button(page, 'Send again').nth(1).waitFor();
  await page.unroute(line);
  await page.reload();
  await page.getByText('Ready to be sent').nth(1).waitFor();
  await pick(page, 'Add files: Proof of identity', dummyFile('identity.pdf', 1003));
  await button(page, 'Write a remark: When can you start?').click();
  // Typed without clicking into the field, so opening the remark has to set the focus.
  await page.keyboard.type('अगले सोमवार، إن شاء الله');
  // Also sends the two files that were waiting since the connection error.
  await button(page, 'Save & Go Next').click();
  await page.getByLabel('I Agree').waitFor();

  await page.getByRole('tab', { name: 'Documents' }).click();
  // If the service refuses to delete a file, it has to stay in the list. It is opened again below.
  await application.server('fault', {
    operation: 'DeleteCheckListDocumentMrec',
    reply: { code: 0, message: 'HR is checking this file' },
  });
  await button(page, 'Delete: Proof of identity').click();
  await button(page, 'Yes').click();
  await expectAlert(page, 'HR is checking this file');
  const sizes: number[] = [];
  for (const name of ['शैक्षणिक प्रमाणपत्र', 'شهادة الخبرة', 'Proof of identity']) {
    sizes.push((await documentOpenedBy(page, () => button(page, `View: ${name}`).click())).length);
  }
  expect(sizes).toEqual([1001, 1002, 1003]);
  const stored = await application.calls('UploadCheckList');
  // The aborted uploads never got to the service, so there is one call for each file and no
  // duplicate.
  expect(stored.map(({ fields }) => fields?.StageId)).toEqual(['50', '50', '50']);
  // Three files and one remark, which counts as uploaded too.
  expect(await page.locator('.checklist h2', { hasText: 'Uploaded' }).innerText()).toContain('4');
  await button(page, 'Delete: When can you start?').click();
  await button(page, 'Yes').click();
  await button(page, 'Write a remark: When can you start?').waitFor();

  // The tab of a document may stay open after the applicant has left.
  const documentTab = page.context().pages().at(-1);
  // An address of the same origin makes the session storage of that tab readable. A tab can start
  // with a copy of its opener's session storage, and none of it may remain there.
  await documentTab?.goto(`${application.address}/icon.svg`);
  expect(await documentTab?.evaluate(() => Object.keys(sessionStorage))).toEqual([]);
  expect(errors).toEqual([]);
});
