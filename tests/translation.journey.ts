// Pages that the browser translates. It replaces all texts, but what changes later must still reach the screen.
import { expect, test } from 'vitest';
import type { Quiz } from '../src/contracts/recruitment-files';
import { logInCandidate, logInEmployer } from './harness';
import { changeReplies } from './network';
import { chooseAttributes, poster, saveDetails, typeDetails, verifyContact } from './recruitment-steps';
import { startApplication } from './start-application';
import { button, comeBack, typeAddress } from './steps';
import { beginTranslation, translatePage } from './translator';

/**
 * Shared by both tests, which translate a page first and then let the application change it. They
 * look for the new text and also check that the old one is gone, because a translated copy could
 * stay beside its replacement.
 */
const application = await startApplication();

test('an applicant always sees the question that is being answered', async () => {
  const { page, errors } = await application.visit(poster.replace('2101', '2102'));
  await page.getByRole('link', { name: 'View job and apply' }).click();
  await translatePage(page);
  // Leaves just the objective questions in the quiz. This has to be in place before "Start", so
  // that the quiz arrives already shortened.
  await changeReplies<{ data: Quiz }>(page, '**/QuizDetails*', ({ data }) => {
    data.questions = data.questions?.filter(({ questionType }) => questionType === 'objective');
  });
  await verifyContact(page, '9876543210');
  await chooseAttributes(page);
  // The title "Ms." sets the gender, which is mandatory.
  await typeDetails(page);
  await saveDetails(page);
  await button(page, 'Start').click();
  const question = (text: string) => page.getByRole('heading', { name: text });
  await question('1 . Which shifts suit you?').waitFor();
  await page.getByLabel('Both').check();
  await button(page, 'Next').click();
  // A text as name matches a part of the heading, so the number is enough to recognise the second
  // question.
  await question('2 . ').waitFor();
  // The first question and its options were turned into `<font>` elements. If the application
  // updated just its own, detached texts, these would still be on the screen.
  expect(await page.getByText('Which shifts suit you?').count()).toBe(0);
  expect(await page.getByText('Weekdays').count()).toBe(0);
  expect(errors).toEqual([]);
});

test('a candidate sees changes of the offer, and HR the decisions on documents', async () => {
  const { page, errors } = await application.visit();
  await logInCandidate(page, '1001');
  await page.getByText('Place of work').waitFor();
  let location = 'Kollam';
  await changeReplies(page, '**/*GetApplicantInfo*', ({ data }: { data: object }) => {
    Object.assign(data, { location });
  });
  // Remembers the texts as they are now, but replaces them later, when the returned function is
  // called.
  const finishTranslation = await beginTranslation(page);
  // The loop assigns to the outer `location`, which the changed reply reads whenever it is sent.
  // So "Kollam" arrives on a page whose translation is pending, and "Kannur" on one that is
  // already translated.
  for (location of ['Kollam', 'Kannur']) {
    await comeBack(page);
    await page.locator('.key-facts', { hasText: location }).waitFor();
    // The translation of the old offer arrives after the new one.
    if (location === 'Kollam') await finishTranslation();
    expect(await page.locator('.key-facts').innerText()).toContain(location);
  }

  const { page: hr, errors: theirs } = await application.visit();
  await logInEmployer(hr);
  await hr.getByText('What would you like to do today?').waitFor();
  await translatePage(hr);
  await typeAddress(hr, 'candidateList');
  await hr.getByLabel('Search Candidate').fill('dev.gowda17@');
  await hr.getByText(': 1 candidate').waitFor();
  await hr.locator('.candidate-row').click();
  const document = hr.locator('.document-card', { hasText: 'Proof of identity' });
  await document.getByText('Submitted').waitFor();
  await button(hr, 'Accept: Proof of identity').click();
  await document.getByText('Verified').waitFor();
  // The old status must have gone, not just have been joined by the new one.
  expect(await document.getByText('Submitted').count()).toBe(0);
  expect([...errors, ...theirs]).toEqual([]);
});
