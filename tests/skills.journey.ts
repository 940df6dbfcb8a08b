// The "Skills & Qualifications" section of the joining kit.
import { expect, test } from 'vitest';
import { desk } from './harness';
import { cards, chosen, fill, openKit, openKitAsHr, save, tab } from './kit-steps';
import { startApplication } from './start-application';
import { button, expectAlert } from './steps';

const application = await startApplication('loose');

/**
 * The current year keeps the end of a period from falling before its start, however late the tests
 * run.
 */
const thisYear = String(new Date().getFullYear());

test('the available streams and specializations depend on the qualification', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '1002');
  await button(page, 'Skills & Qualifications Done').click();
  await button(page, 'Edit Higher Secondary').click();
  expect(await chosen(page, 'Specialization')).toBe('Mathematics');
  await fill(page, { Qualification: 'Diploma' });
  // Both lists depend on the qualification, so the old choice, such as "Mathematics", has to be
  // dropped when it changes.
  for (const dependent of ['Stream', 'Specialization'])
    await expect.poll(() => chosen(page, dependent)).toBe('Select');
  // Arabic text and digits with a tag in between. If the tag were treated as HTML, the search for
  // the whole string below would find nothing.
  const school = 'مدرسة الميناء <b>٣</b>';
  await fill(page, { Stream: 'Nursing', Specialization: 'General Nursing', 'School or Institute': school });
  // Earlier than the start year of this record, so the save has to be refused.
  await fill(page, { 'To Year': '1990' });
  await button(page, 'Save').click();
  await expectAlert(page, "From year can't be greater than to year");
  await fill(page, { 'To Year': thisYear });
  await save(page);
  await page.getByText(school).waitFor();
  // The edited record has changed from "Higher Secondary" to "Diploma" instead of being added as a
  // third one.
  expect(await cards(page)).toEqual(["Bachelor's Degree", 'Diploma']);
  // Candidates may edit their qualifications but get no button to delete them.
  expect(await button(page, /^Delete/).count()).toBe(0);
  expect(errors).toEqual([]);
});

test('certificates need a valid expiry date, and candidates can delete languages', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '1002');
  await button(page, /Skills/).click();
  await tab(page, 'Training');
  await button(page, 'Edit Professional Certificate').click();
  // Lies before the start date of the certificate, which the alert below reports.
  await fill(page, { 'Valid until': '01/01/2020' });
  await button(page, 'Save').click();
  await expectAlert(page, "Expiry date used can't be less than from date");
  await fill(page, { 'Valid until': '28/02/2040', Certificate: 'Licence', Stream: 'Navigation' });
  await save(page);
  await page.getByText('28/02/2040').waitFor();
  expect(await cards(page)).toEqual(['Licence']);

  await tab(page, 'Languages');
  await button(page, 'Add').click();
  await fill(page, { Language: 'English', 'Can read it': true });
  // A flag of -1 with a message is a refusal within a reply that otherwise looks normal, so the
  // form has to show the message.
  const known = { DataList: [{ FLAG: -1, Msg: 'You have already added English' }] };
  await application.server('fault', { operation: 'AddUpdateLanguagesDetails', reply: known });
  await button(page, 'Save').click();
  await expectAlert(page, 'You have already added English');
  await fill(page, { Language: 'Tamil' });
  await save(page);
  // English is in the list although its save was answered with a refusal: the fault changes the
  // reply, not what has been stored. The later save of Tamil gets a normal reply.
  await expect.poll(() => cards(page)).toEqual(['Malayalam', 'English', 'Tamil']);
  await button(page, 'Delete English').click();
  await button(page, 'Yes').click();
  await expect.poll(() => cards(page)).toEqual(['Malayalam', 'Tamil']);
  expect(errors).toEqual([]);
});

test("HR changes and deletes a candidate's records in fixed forms", async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '2001', 'FIXED');
  await button(page, /Skills/).click();
  await tab(page, 'Skills');
  await button(page, 'Add').click();
  // With the same year at both ends, the months decide. The end month has not been chosen yet, and
  // this is refused as if it came before March.
  await fill(page, { 'Skill Name': '3D printing', 'From Month': 'March' });
  await fill(page, { 'From Year': thisYear, 'To Year': thisYear });
  await button(page, 'Save').click();
  await expectAlert(page, 'From Month cannot be greater than to month');
  await fill(page, { 'To Month': 'October' });
  await save(page);
  // Takes the first call, so the check would also fail if the refused attempt had reached the
  // server. Months are sent as numbers in strings: March as 3 and October as 10.
  const [saved] = await application.calls('AddUpdateSkillsDetails');
  expect(saved?.fields).toMatchObject({ FromMonth: '3', ToMonth: '10' });

  // HR gets a page of their own within the same test, because the data is reset between tests.
  // This way they find the skill that the candidate has just saved.
  const hr = await application.visit('/', desk);
  await openKitAsHr(hr.page, ['E200', 'FIXED'], 'Anjali Pillai');
  await button(hr.page, /Skills/).click();
  await tab(hr.page, 'Skills');
  await button(hr.page, 'Edit 3D printing').click();
  expect(await chosen(hr.page, 'From Year')).toBe(thisYear);
  await fill(hr.page, { 'Skill Level': 'Expert' });
  await save(hr.page);
  await button(hr.page, 'Delete Window dressing').click();
  await button(hr.page, 'Yes').click();
  await expect.poll(() => cards(hr.page)).toEqual(['3D printing']);
  await tab(hr.page, 'Certificates');
  await button(hr.page, 'Edit Professional Certificate').click();
  // Going back to "Select" clears the month, and the form has to accept that.
  await fill(hr.page, { 'Pass Month': 'Select' });
  await save(hr.page);
  await tab(hr.page, 'Languages');
  await button(hr.page, 'Add').click();
  await fill(hr.page, { Languages: 'Sanskrit' });
  await save(hr.page);
  await expect.poll(() => cards(hr.page)).toEqual(['Malayalam', 'Konkani', 'Sanskrit']);
  expect([...errors, ...hr.errors]).toEqual([]);
});
