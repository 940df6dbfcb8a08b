// Applying on a line that loses replies: the servers have done what they were asked, but the applicant cannot know.
import { expect, test } from 'vitest';
import type { Reply } from '../src/contracts/operations';
import { desk, logInEmployer } from './harness';
import { changeReplies, loseReplies, repeatRequest } from './network';
import {
  acknowledge,
  chooseAttributes,
  enterCode,
  fillDocuments,
  fillResume,
  saveDetails,
  submitApplication,
  typeDetails,
  verifyContact,
} from './recruitment-steps';
import { startApplication } from './start-application';
import { button, expectAlert, openTile } from './steps';

/**
 * The top-level await finishes before the tests below are registered, so they all use this one
 * running application.
 */
const application = await startApplication();

/**
 * Opens the application form for one requisition. Every call is a new visit, so nothing of an
 * earlier test's page has to be closed first.
 */
const apply = (requisition: string) =>
  application.visit(`/#user_login/qrcoderequisition/DEMO/${requisition}`);

/**
 * Checks from HR's side, in a separate visit, how many candidates the applicant's attempts have
 * created. It needs the applicant's name to be the one in the filter below.
 */
async function expectOnePerson(): Promise<void> {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  const people = page.locator('.candidate-row', { hasText: 'मीरा الهاشمي' });
  // `count()` does not wait for anything, so counting before the first row has appeared would give
  // 0.
  await people.first().waitFor();
  expect(await people.count()).toBe(1);
}

test('an applicant who loses the first reply to every request applies once, and gets a login', async () => {
  const { page, errors } = await apply('2102');
  // Leaves a single question, so that checking "Both" is a complete set of answers. This route is
  // registered before the one that loses replies. Playwright asks the latest route first, so the
  // two work together only in this order.
  await changeReplies<Reply<'QuizDetails'>>(page, '**/QuizDetails*', ({ data }) => {
    if (data) data.questions = data.questions?.filter(({ questionId }) => questionId === 'Q-313');
  });
  // Holds the paths that have already lost a reply. The query string is left out, so the same
  // operation with other parameters does not lose another one.
  const lost = new Set<string>();
  await page.route('**/api/v1/**', async (route) => {
    const { pathname } = new URL(route.request().url());
    // `fallback` hands the request to the routes registered earlier, such as the one for the quiz.
    // `continue` would send it straight to the server and skip them.
    if (lost.has(pathname)) return route.fallback();
    // The path is noted before the first await, so that a second request to it that arrives
    // meanwhile gets its reply.
    lost.add(pathname);
    // The server must have answered before the request is aborted. Otherwise this would simulate a
    // lost request instead of a lost reply.
    await route.fetch();
    await route.abort();
  });
  await button(page, 'Apply').click();
  await page.getByLabel('Country Code').fill('91');
  await page.getByLabel('Mobile Number').fill('9876543210');
  await button(page, 'Submit').click();
  await expectAlert(page, 'Something went wrong');
  await button(page, 'Submit').click();
  await enterCode(page);
  // The first check of the code lost its reply as well, and the applicant is told to get another
  // code.
  await page.getByText('Please request a new one.').waitFor();
  await button(page, 'resend OTP').click();
  await expectAlert(page, 'Something went wrong');
  // The request for a new code was carried out although its reply was lost, so the test enters the
  // code without pressing the button again.
  await enterCode(page);
  await chooseAttributes(page);
  await typeDetails(page);
  await saveDetails(page);
  await button(page, 'Start').click();
  await page.getByLabel('Both').check();
  await button(page, 'Submit').click();
  await expectAlert(page, 'Something went wrong');
  await button(page, 'Submit').click();
  // The refusal shows that the first answers had arrived. It must not block the applicant, who
  // goes on to the resume.
  await expectAlert(page, 'Answers can be submitted only once.');
  await fillResume(page);
  await fillDocuments(page);
  await submitApplication(page);
  await expectAlert(page, 'Acknowledgement accepted successfully');
  await page.locator('.own-login').getByText('4002').waitFor();
  // Makes sure that replies were really lost on many different paths. If the pattern matched
  // nothing, the steps above would prove little.
  expect(lost.size).toBeGreaterThan(15);
  expect(errors).toEqual([]);
  await expectOnePerson();
});

test('an applicant whose browser repeats the submission gets a login', async () => {
  const { page } = await apply('2101');
  await verifyContact(page, '9876543210');
  await chooseAttributes(page);
  await typeDetails(page);
  await saveDetails(page);
  await fillResume(page);
  await fillDocuments(page);
  // Registered just before the submission. The server gets it twice, and the page sees only the
  // reply to the second one, which must still lead to the login.
  await repeatRequest(page, 'SubmitAcknowledgment');
  await submitApplication(page);
  await expectAlert(page, 'Acknowledgement accepted successfully');
  await page.locator('.own-login').getByText('4002').waitFor();
});

test('details are saved only once if the page is closed before the reply, or if the reply has no token', async () => {
  const { page } = await apply('2101');
  await verifyContact(page, '9876543210');
  await chooseAttributes(page);
  await typeDetails(page);
  const reply = { code: 0, message: 'Please use your own email' };
  await application.server('fault', { operation: 'SaveCandidatePersonalInfo', reply });
  await button(page, 'Save And Go Next').click();
  await expectAlert(page, reply.message);
  // Resolves when the server has replied. The handler neither passes the reply on nor aborts, so
  // the page is still waiting when it is reloaded.
  const isSaved = new Promise((resolve) => {
    void page.route('**/SaveCandidatePersonalInfo', (route) => route.fetch().then(resolve), { times: 1 });
  });
  await button(page, 'Save And Go Next').click();
  // Without this, the reload could come before the server has saved the details.
  await isSaved;
  // Looking for the applicant sends them a one-time password, so it must have a reason.
  expect(await application.calls('CheckCandidateDetails')).toHaveLength(1);
  await page.reload();
  // After the reload, the page cannot know that the details were saved, so saving has to look for
  // the applicant first. The failure of that search has to be shown.
  await application.server('fault', { operation: 'CheckCandidateDetails', status: 500, times: 2 });
  await button(page, 'Save And Go Next').click();
  await expectAlert(page, 'Internal Server Error');
  await changeReplies<Reply<'SaveCandidatePersonalInfo'>>(
    page,
    '**/SaveCandidatePersonalInfo',
    ({ data }) => delete data?.authToken,
  );
  await saveDetails(page);
  await button(page, 'Add a photo').waitFor();
  await page.getByRole('tab', { name: 'Basic Details' }).click();
  // Saves the same details again while the page still has no token. The count at the end would
  // reveal a second person.
  await saveDetails(page);
  await fillResume(page);
  await fillDocuments(page);
  await acknowledge(page);
  // Without the token, there is no ID for the login, but the session has not ended.
  await page.locator('.card', { hasText: 'Your login' }).getByText('This could not be loaded.').waitFor();
  await page.getByText('Applied', { exact: true }).waitFor();
  expect(await page.locator('.subject_h').count()).toBe(0);
  await expectOnePerson();
});

test('applicants get their login even if the service only says that they have already applied', async () => {
  const { page } = await apply('2101');
  await verifyContact(page, 'meera@mail.example');
  await chooseAttributes(page);
  await typeDetails(page);
  await saveDetails(page);
  await fillResume(page);
  // Clears the status of every stage, so that the stages cannot tell the page after the reload
  // that the application was submitted. Entries may be null and are skipped.
  await changeReplies<Reply<'ApplicationStageStatus'>>(page, '**/ApplicationStageStatus*', ({ data }) => {
    for (const stage of data?.applicationStageDetails ?? []) if (stage) stage.status = false;
  });
  await fillDocuments(page);
  // Only the first submission loses its reply. The one after the reload gets the answer that the
  // applicant has already applied.
  await loseReplies(page, 'SubmitAcknowledgment', 1);
  await submitApplication(page);
  await expectAlert(page, 'Something went wrong');
  await page.reload();
  await submitApplication(page);
  await page.getByText('You have already applied').waitFor();
  await button(page, 'Yes').click();
  await page.locator('.own-login').getByText('4002').waitFor();
});
