// The "Family" section of the joining kit: relatives and nominations.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk } from './harness';
import { cards, chosen, field, fill, openKit, openKitAsHr, save, tab, value } from './kit-steps';
import { loseReplies, repeatRequest } from './network';
import { startApplication } from './start-application';
import { button, expectAlert } from './steps';

const application = await startApplication('loose');

/**
 * The index starts at 0, while the page counts from 1: index 2 is the group called "Nominee 3".
 */
const nomineeField = (page: Page, index: number, label: string) =>
  page.locator('.nominee').nth(index).getByLabel(label, { exact: true });

test('the shares of a plan are divided between its nominees, and changes can be discarded', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '1002');
  await button(page, /^Family/).click();
  await tab(page, 'Nomination');
  await button(page, /^Edit PROVIDENT FUND/).click();
  // The 30 is never saved. It has to survive the change of tabs, and "Discard" must then restore
  // the stored 40.
  await nomineeField(page, 1, 'Share (%)').fill('30');
  await tab(page, 'Family');
  await tab(page, 'Nomination');
  await page.getByText('You have unsaved changes.').waitFor();
  await button(page, 'Discard').click();
  expect(await nomineeField(page, 1, 'Share (%)').inputValue()).toBe('40');

  await button(page, 'Add More').click();
  await nomineeField(page, 2, 'Family Member').selectOption('Anu Nair(Sister)');
  await nomineeField(page, 2, 'Share (%)').fill('10');
  // Once a relative is chosen, the field for somebody else is locked.
  expect(await nomineeField(page, 2, 'Another Person').isEnabled()).toBe(false);
  await button(page, 'Save').click();
  await expectAlert(page, 'Total summation cannot be more than 100');
  // With 40 and 10 for the other two, 50 brings the plan to exactly 100, which is allowed.
  await nomineeField(page, 0, 'Share (%)').fill('50');
  // The reply to the first attempt gets lost, and saving must still come to a good end.
  await loseReplies(page, 'SaveCandidateNominationDetails', 1);
  await save(page);
  await page.getByText('Anu Nair').waitFor();
  const [saved] = await application.calls('SaveCandidateNominationDetails');
  // A nominee who has just been added is sent with nominationId '0', and the share goes out as a
  // number although it was typed as text.
  expect(saved?.fields?.nominationDetails).toContainEqual({
    nominationId: '0',
    familyId: 803,
    familyRelationId: 7,
    guardianName: '',
    share: 10,
    isActive: true,
  });

  await button(page, /^Edit PROVIDENT FUND/).click();
  // This change stays unsaved while the relative is renamed on the other tab, so the plan is open
  // for editing when the name changes beneath it.
  await nomineeField(page, 0, 'Share (%)').fill('45');
  await tab(page, 'Family');
  await button(page, /^Edit Anu Nair/).click();
  await fill(page, { 'First Name': 'آنو', 'Lives at the present address': true });
  // The city is filled in after the box is ticked, possibly with a delay, so it is polled before
  // saving.
  await expect.poll(() => chosen(page, 'City')).toBe('Pune');
  await save(page);
  // A new name is not a change of the plan that could conflict with another one.
  await tab(page, 'Nomination');
  await page.getByText('You have unsaved changes.').waitFor();
  expect(await nomineeField(page, 2, 'Family Member').locator('option:checked').innerText()).toContain('آنو');
  // Without the third nominee, 45 + 40 = 85 remain. A plan may be saved below 100, only not above
  // it.
  await page.getByRole('group', { name: 'Nominee 3' }).getByRole('button', { name: 'Delete' }).click();
  await button(page, 'Yes').click();
  await save(page);
  await button(page, /^Edit PROVIDENT FUND/).waitFor();
  expect(await page.getByText('آنو Nair').count()).toBe(0);
  await button(page, 'Add').click();
  // "Add" moves the focus into the form, which can happen shortly after the click, hence the
  // polling.
  await expect.poll(() => page.evaluate(() => document.activeElement?.id)).toBe('NominationTypeID');
  expect(errors).toEqual([]);
});

test('fixed forms save one nominee at a time, and show errors from the service', async () => {
  const { page, errors } = await application.visit('/', desk);
  await openKitAsHr(page, ['E200', 'FIXED'], 'Anjali Pillai');
  await button(page, /^Family/).click();
  await tab(page, 'Nominations');
  await button(page, 'Add').click();
  await fill(page, { 'Family Member:': 'Tara Menon(Daughter)', ESIC: true, 'ESIC (%)': '40' });
  // Nobody ticks this box: it follows from the relative who was chosen.
  expect(await field(page, 'Is Minor').isChecked()).toBe(true);
  await button(page, 'Save').click();
  await expectAlert(page, 'A nominee under 18 needs a guardian. Please enter their name.');
  // The order matters, as choosing another relative clears the guardian. The name is therefore
  // entered first here, to see it vanish, and last in the next call, to keep it.
  await fill(page, { 'Guardian Name': 'Rahul Menon', 'Family Member:': 'Mohan Pillai(Father)' });
  expect(await value(page, 'Guardian Name')).toBe('');
  await fill(page, { 'Family Member:': 'Tara Menon(Daughter)', 'Guardian Name': 'Rahul Menon' });
  await button(page, 'Save').click();
  // 40 is too much here because the other nominees already hold more than 60 of this plan.
  await expectAlert(page, 'ESIC: the shares add up to more than 100%');
  await fill(page, { ESIC: false });
  await button(page, 'Save').click();
  await expectAlert(page, 'Please enter a share for at least one plan');
  await fill(page, { Gratuity: true, 'Gratuity (%)': '40' });
  // The service refuses to nominate the same person twice.
  await repeatRequest(page, 'AddUpdateCandidateNominationDetails');
  await save(page);
  await page.getByText('Not assigned yet: 60 %').waitFor();

  await tab(page, 'Members');
  await button(page, /^Delete Tara Menon/).click();
  await button(page, 'Yes').click();
  // The message names each plan concerned, including the gratuity share saved above.
  await expectAlert(
    page,
    'This relative is still nominated for PROVIDENT FUND, GRATUITY. Please change the nomination first.',
  );
  await button(page, /^Edit Tara Menon/).click();
  // Remembered because the refused change to "Mother" must not alter or empty the date.
  const born = await value(page, 'Date of Birth');
  await fill(page, { 'Last Name': 'Pillai', 'Family Member': 'Mother' });
  await button(page, 'Save').click();
  await expectAlert(page, 'Age cannot be less than 18 Years');
  expect(await value(page, 'Date of Birth')).toBe(born);
  await fill(page, { 'Family Member': 'Daughter' });
  await save(page);
  await tab(page, 'Nominations');
  // Two cards carry this name, and the last is opened. The new surname must have reached the
  // nominations as well.
  await button(page, /^Edit Tara Pillai/)
    .last()
    .click();
  expect(await chosen(page, 'Family Member:')).toBe('Tara Pillai(Daughter)');
  // Without changes, no confirmation is needed.
  await button(page, 'Cancel').click();
  expect(await cards(page)).toEqual(['Rahul Menon', 'Tara Pillai', 'Mohan Pillai', 'Tara Pillai']);
  expect(errors).toEqual([]);
});
