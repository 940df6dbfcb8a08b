// HR and the candidate change the same records of the joining kit at the same time, and requests fail.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, logInCandidate } from './harness';
import { cards, field, fill, openKit, openKitAsHr, save, saveSalary, tab, value } from './kit-steps';
import { changeReplies, delayRequests } from './network';
import { startApplication } from './start-application';
import { button, comeBack, expectAlert, inDays } from './steps';

/**
 * Shared by the tests below, which follow one pattern: both people open a record, one saves, and
 * the other then saves from a page that is out of date. Faults are used up by the request that
 * they are meant for before the other person goes on, as they are set on the common server and not
 * on a page.
 */
const application = await startApplication();

/**
 * Opens the same tile of the same candidate for both. The errors returned are those of the
 * candidate's page.
 */
async function openBoth(tile: string): Promise<{ candidate: Page; hr: Page; errors: string[] }> {
  const [{ page: candidate, errors }, { page: hr }] = await Promise.all([
    application.visit(),
    application.visit('/', desk),
  ]);
  await Promise.all([openKit(candidate, '1002'), openKitAsHr(hr, ['E100', 'DEMO'], 'Arjun Nair')]);
  // The button's name may go on after the tile's, so the pattern is tied to the start only. The
  // tile becomes part of a regular expression, and must not contain characters that are special
  // there.
  for (const page of [candidate, hr]) await button(page, new RegExp(`^${tile}`)).click();
  return { candidate, hr, errors };
}

const conflict = 'Somebody else has changed this since you opened it. Please check it and save again.';
const landline = 'Landline at Home';

test('both keep their changes to a record, and are asked only about the same field', async () => {
  const { candidate, hr, errors } = await openBoth('About Me');
  // The candidate's page shows what HR has saved, and stays where it was.
  await field(candidate, 'First Name').focus();
  // Scrolls down, so that a refresh that jumps to the top would be noticed.
  await candidate.mouse.wheel(0, 150);
  await fill(hr, { 'Middle Name': 'Kumar' });
  await save(hr);
  const before = await candidate.evaluate(() => scrollY);
  await comeBack(candidate);
  await expect.poll(() => value(candidate, 'Middle Name')).toBe('Kumar');
  // If the page had not scrolled, the next comparison would be 0 with 0 and prove nothing.
  expect(before).toBeGreaterThan(0);
  expect(await candidate.evaluate(() => scrollY)).toBe(before);

  for (const page of [candidate, hr]) await tab(page, 'Contact');
  // Saves before HR does, so that HR's next save meets a record that the candidate has just
  // written.
  await save(candidate);
  await fill(hr, { [landline]: '08025671111' });
  await save(hr);
  // A different field from the one HR has just saved. The candidate's page is out of date, but the
  // save must go through without a question, and bring HR's number along.
  await fill(candidate, { 'Another Email': 'arjun@post.example' });
  await save(candidate);
  await expect.poll(() => value(candidate, landline)).toBe('08025671111');

  // Typed before HR's change, and saved after a look at another tab.
  await fill(candidate, { [landline]: '08025672222' });
  // The number that the candidate has typed has to survive the visit to another tab, although it
  // is not saved yet.
  await tab(candidate, 'Social');
  await fill(hr, { [landline]: '08025673333' });
  await save(hr);
  // The merge works in the other direction too: HR did not type this address, and has it after
  // saving.
  expect(await value(hr, 'Another Email')).toBe('arjun@post.example');
  await tab(candidate, 'Contact');
  // Clicks the button directly, because this save is expected to be refused.
  await button(candidate, 'Save').click();
  await expectAlert(candidate, conflict);
  await candidate.getByText('Now on file: 08025673333').waitFor();
  // The same number again. Now that the candidate has seen HR's value, saving is a decision and
  // goes through.
  await save(candidate);

  // Without the look before it, a save would overwrite what others have changed.
  await fill(candidate, { [landline]: '08025674444' });
  // Makes the look at the current record fail, not the save itself.
  await application.server('fault', { operation: 'GetBasicDetails', status: 500 });
  await button(candidate, 'Save').click();
  await button(candidate, 'Okay').click();
  await candidate.getByText('You have unsaved changes.').waitFor();
  // The candidate's three saves and HR's two on this tab. Neither the attempt that met the
  // conflict nor the one whose look failed may add a sixth.
  expect(await application.calls('UpdateCandidateContactInfo')).toHaveLength(5);
  expect(errors).toEqual([]);
});

test('a record that HR adds is never taken for the one that the candidate could not save', async () => {
  const { candidate, hr, errors } = await openBoth('Family');
  // Both relatives share everything but the first name, so a mix-up could not be noticed by the
  // other fields.
  const relative = { Relation: 'Sister', 'Last Name': 'Nair', 'Date of Birth': '21/05/1990' };
  const place = { Country: 'India', State: 'Kerala', City: 'Kochi' };
  for (const page of [candidate, hr]) await button(page, 'Add').click();
  await fill(candidate, { 'First Name': 'Tara', ...relative, ...place });
  await fill(hr, { 'First Name': 'Uma', ...relative, ...place });
  await save(hr);
  // Set after HR's save, so that it hits the candidate's request.
  await application.server('fault', { operation: 'AddUpdateCandidateFamilyMemberDetails', status: 500 });
  await button(candidate, 'Save').click();
  await expectAlert(candidate, 'Internal server error');
  // The second attempt has to add Tara as a new record. If the page took the newest record on file
  // for its own, it would overwrite Uma.
  await save(candidate);
  // Looks at the last two cards, since the family already on file comes before them. Uma is first
  // because she was saved first.
  await expect
    .poll(async () => (await cards(candidate)).slice(-2))
    .toEqual(['Uma Nair - Sister', 'Tara Nair - Sister']);
  await comeBack(hr);
  await hr.getByText('Tara Nair - Sister').waitFor();
  expect(errors).toEqual([]);
});

test('both divide the shares of a plan, and see what the other has saved', async () => {
  const { candidate, hr, errors } = await openBoth('Family');
  const share = (page: Page, index: number) => page.getByLabel('Share (%)').nth(index);
  // Not everybody on file can be nominated again.
  type Plan = { data: { familyNomination: object[] } };
  // Changes the reply for the candidate's page alone; HR's still gets the server's.
  await changeReplies<Plan>(candidate, '**/CandidateNominationDetailsById*', ({ data }) => {
    data.familyNomination = [];
  });
  for (const page of [candidate, hr]) {
    await tab(page, 'Nomination');
    await button(page, /^Edit PROVIDENT FUND/).click();
  }
  await share(hr, 0).fill('50');
  await save(hr);
  // A different share from HR's, but the shares of a plan belong together, so this is a conflict,
  // unlike different fields of the contact details.
  await share(candidate, 1).fill('30');
  await button(candidate, 'Save').click();
  await expectAlert(candidate, conflict);
  // After the conflict, the form holds HR's 50 and the candidate's own 30. Together they are 80,
  // which leaves 20 of 100.
  expect([await share(candidate, 0).inputValue(), await share(candidate, 1).inputValue()]).toEqual([
    '50',
    '30',
  ]);
  await save(candidate);
  await candidate.getByText('20 %').waitFor();
  // The first call is HR's and is skipped; the second is the candidate's.
  const [, saved] = await application.calls('SaveCandidateNominationDetails');
  // An array has to match in length as well, so exactly these two relatives are sent, even though
  // the candidate's list of possible nominees was emptied.
  expect(saved?.fields?.nominationDetails).toMatchObject([{ familyRelationId: 1 }, { familyRelationId: 2 }]);
  expect(errors).toEqual([]);
});

test('where one record is allowed, HR and the candidate do not add two', async () => {
  const { candidate, hr, errors } = await openBoth('Identity Proofs');
  for (const page of [candidate, hr]) await tab(page, 'Driving');
  const licence = {
    'Date of Issue': '05/03/2015',
    'Date of Expiry': '04/03/2035',
    'Place of Issue': 'Kochi',
  };
  await fill(candidate, { 'Driving License Number': 'KL0720150001234', ...licence });
  // The candidate's attempt fails first, so the page still holds a new record when HR adds theirs.
  await application.server('fault', { operation: 'AddUpdateCandidateOtherIndentityDetails', status: 500 });
  await button(candidate, 'Save').click();
  await expectAlert(candidate, 'Internal server error');
  await fill(hr, { 'Driving License Number': 'KL0720150009999', ...licence });
  await save(hr);
  // Sent as it stood, this would add a second licence. The page has to notice that there is one by
  // now.
  await button(candidate, 'Save').click();
  await expectAlert(candidate, conflict);
  await candidate.getByText('Now on file: KL0720150009999').waitFor();
  await save(candidate);
  // One card is left, with the candidate's number: the second save has replaced HR's record.
  await expect.poll(() => cards(candidate)).toEqual(['Driving License Number: KL0720150001234']);
  expect(errors).toEqual([]);
});

/**
 * Fills in the form without sending it, so that two people can have it open at once. The
 * confirmation date, 200 days ahead, is later than the joining dates used below, at most 60 days
 * ahead.
 */
async function fillInCode(page: Page, joining: string): Promise<void> {
  await button(page, 'Generate Employee Code Pending').click();
  await fill(page, {
    'Official EmailID': 'new@company.example',
    'Date of Joining': joining,
    'Date of Confirmation': inDays(200),
    'Aadhaar Number': '100482617359',
    'Account Holder Name': 'Maya Fernandes',
    PAN: 'ARNPN0468K',
  });
}

test('HR is asked before changing an accepted salary, or the dates that a colleague has confirmed', async () => {
  const { page: hr, errors } = await application.visit('/', desk);
  const { page: colleague } = await application.visit('/', desk);
  const { page: maya } = await application.visit();
  await openKitAsHr(hr, ['E100', 'DEMO'], 'Maya Fernandes');
  await button(hr, 'Compensation & Benefits').click();
  await hr.getByLabel('Enter CTC Amount').fill('5000000');
  // Maya accepts after HR has opened the salary page, so the question below cannot come from what
  // that page loaded at first.
  await logInCandidate(maya, '1001');
  await button(maya, 'Accept').click();
  await maya.getByLabel('Remarks').fill('See you soon');
  await button(maya, 'Submit').click();
  await maya.getByText('Days to Join').waitFor();
  const question = hr.locator('.subject_h');
  await button(hr, 'Generate & Submit').click();
  await question.filter({ hasText: 'you change the salary that Maya Fernandes has accepted' }).waitFor();
  // 50,00,000 a year divided by 12 is 4,16,666.67, shown rounded as 4,16,667. The digits are
  // grouped in the Indian way.
  await question
    .filter({ hasText: 'Per month 4,16,667 Per year 50,00,000 Until now, per year 7,80,000' })
    .waitFor();
  // Declined, so nothing is saved, and the colleague still finds 7,80,000 as the present salary.
  await button(hr, 'No').click();

  // A colleague changes the salary, first while it is being read on a slow line, then while HR is still thinking.
  await openKitAsHr(colleague, ['E101', 'DEMO'], 'Maya Fernandes');
  await button(colleague, 'Compensation & Benefits').click();
  await hr.getByLabel('Enter CTC Amount').fill('500000');
  // Holds back the reading of the present salary on HR's page until `answer` is called.
  const answer = await delayRequests(hr, '**/GetSalaryBreakUpInfo', 1);
  await button(hr, 'Generate & Submit').click();
  await saveSalary(colleague, '800000', 'Until now, per year 7,80,000');
  await expectAlert(colleague, 'has been saved');
  // Released after the colleague has saved, so the question has to name 8,00,000 and not the
  // 7,80,000 from before.
  answer();
  await question.filter({ hasText: 'Until now, per year 8,00,000' }).waitFor();
  await saveSalary(colleague, '810000', 'Until now, per year 8,00,000');
  await expectAlert(colleague, 'has been saved');
  // HR agreed to replace 8,00,000, but it is 8,10,000 by now. "Yes" must lead to another question
  // instead of a save.
  await button(hr, 'Yes').click();
  await question.filter({ hasText: 'Until now, per year 8,10,000' }).waitFor();
  await button(hr, 'Yes').click();
  await expectAlert(hr, 'The salary break-up of Maya Fernandes has been saved.');
  // Two saves by the colleague and the last one by HR. The "No" and the outdated "Yes" have sent
  // none.
  expect(await application.calls('SaveSalaryBreakUpStructure')).toHaveLength(3);

  for (const page of [hr, colleague]) await button(page, 'Back').click();
  // Both forms are filled in while the code is still pending. The dates differ, 30 and 37 days
  // ahead, so the colleague's would replace HR's.
  await fillInCode(hr, inDays(30));
  await fillInCode(colleague, inDays(37));
  await button(hr, 'Generate Employee Code').click();
  await hr.getByText('you replace the joining date that the candidate has accepted').waitFor();
  await button(hr, 'Yes').click();
  await expectAlert(hr, 'Employee code generated successfully!');
  await button(hr, 'Back').click();
  await button(hr, 'Generate Employee Code Done').waitFor();
  await button(colleague, 'Generate Employee Code').click();
  await colleague.getByText('This candidate already has an employee code.').waitFor();
  await button(colleague, 'No').click();
  // The colleague's "No" has sent nothing; the one call is HR's.
  expect(await application.calls('CreateJoiningConfirmation')).toHaveLength(1);
  expect(errors).toEqual([]);
});

test('a candidate who changes the joining date is asked before it replaces one that HR has just confirmed', async () => {
  const { page: tova, errors } = await application.visit('/', desk);
  await logInCandidate(tova, '1025', 'TARV');
  await button(tova, 'Joining Details').click();
  await button(tova, 'Update tentative joining date').click();
  await tova.getByLabel('Resignation date').fill(inDays(-3));
  await tova.getByLabel('Notice period').fill('30');
  // Leaves the field, so that the page takes note of the notice period before the test looks at
  // the list of trainings.
  await tova.getByLabel('Notice period').blur();
  const training = tova.locator('.training select:visible');
  // The option with index 1 is chosen next, so the list needs at least two.
  await expect.poll(() => training.locator('option').count()).toBeGreaterThan(1);
  await training.selectOption({ index: 1 });

  const { page: hr } = await application.visit('/', desk);
  await openKitAsHr(hr, ['E300', 'TARV'], 'Tova Berg');
  // HR confirms a date while the candidate's form is filled in but not yet sent.
  await fillInCode(hr, inDays(60));
  await button(hr, 'Generate Employee Code').click();
  await hr.getByText('you replace the joining date that the candidate has accepted').waitFor();
  await button(hr, 'Yes').click();
  await expectAlert(hr, 'Employee code generated successfully!');
  await tova.locator('.training').getByRole('button', { name: 'Submit' }).click();
  await tova.getByText('Your joining date has been set since you began').waitFor();
  await button(tova, 'No').click();
  // The question comes before the request, so after "No" there is none at all.
  expect(await application.calls('SaveOfferedWithTrainingDetails')).toEqual([]);
  expect(errors).toEqual([]);
});
