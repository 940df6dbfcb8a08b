// The "Coordinates" section of the joining kit: two addresses and an emergency contact.
import { expect, test } from 'vitest';
import { desk } from './harness';
import { chosen, field, fill, openKit, openKitAsHr, save, tab, value } from './kit-steps';
import { changeReplies, delayRequests, loseReplies } from './network';
import { startApplication } from './start-application';
import { button, expectAlert } from './steps';

const application = await startApplication();

const home = 'Flat 12, Peacock Terrace, Baner Road';
const parents = 'Nair House, 21 Beach Road';

/**
 * This runs inside the browser, where evaluateAll sends it as text, so it must not use anything
 * else from this module.
 */
const valuesOf = (controls: Element[]) => controls.map((control) => (control as HTMLInputElement).value);

test('"same as" copies the whole address, restores the old one when unchecked, and saves a separate copy', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '1002');
  await button(page, 'Coordinates Done').click();
  const same = field(page, 'Same as my permanent address');
  // Neither value has been saved. Unchecking the box must bring back exactly this text, which a
  // fresh copy of the stored address would not contain.
  await fill(page, { Address: `${home}, 2nd floor`, 'Landline Number': '02025671100' });
  await same.check();
  // The copy can arrive some time after the tick, so the first field is polled. Once it is there,
  // the others are read directly.
  await expect.poll(() => value(page, 'Address')).toBe(parents);
  expect(await chosen(page, 'City')).toBe('Kozhikode');
  // The permanent address has no landline number, and that empty value has to replace the typed
  // one as well.
  expect(await value(page, 'Landline Number')).toBe('');
  await same.uncheck();
  expect(await value(page, 'Address')).toBe(`${home}, 2nd floor`);
  expect(await chosen(page, 'City')).toBe('Pune');
  expect(await value(page, 'Landline Number')).toBe('02025671100');

  await same.check();
  await expect.poll(() => value(page, 'Address')).toBe(parents);
  // A function rather than a value, because it reads whichever tab is open when it is called:
  // first the copy under Present, then the original under Permanent.
  const answers = () => page.locator('.kit-form').getByRole('textbox').evaluateAll(valuesOf);
  const copy = await answers();
  await tab(page, 'Permanent');
  await expect.poll(answers).toEqual(copy);
  await tab(page, 'Present');
  await page.getByText('You have unsaved changes.').waitFor();
  expect(await chosen(page, 'City')).toBe('Kozhikode');
  await save(page);
  // From now on, this is the address to go back to.
  await expect.poll(() => same.isChecked()).toBe(false);
  await same.check();
  await same.uncheck();
  expect(await value(page, 'Address')).toBe(parents);
  // Copying the same address changes nothing.
  const copied = page.waitForResponse('**/GetCandidateCoordinates');
  await same.check();
  // Without this wait, the tab could change before the stored address has arrived, and the check
  // for "Not saved yet" would prove nothing.
  await copied;
  await tab(page, 'Permanent');
  await expect.poll(() => value(page, 'Address')).toBe(parents);
  expect(await page.getByText('Not saved yet').count()).toBe(0);
  await fill(page, { Address: '8 New Road', City: 'Kochi' });
  // The address on file is not the one that has just been typed.
  await tab(page, 'Present');
  // A plain click, because check() itself fails when the box does not end up ticked, and here it
  // has to refuse.
  await same.click();
  await expectAlert(page, 'That address has not been saved yet.');
  expect(await same.isChecked()).toBe(false);
  await tab(page, 'Permanent');
  await save(page);
  await tab(page, 'Present');
  // The permanent address is now 8 New Road, but the present one keeps the text that was copied
  // earlier. The two records are not linked.
  await expect.poll(() => value(page, 'Address')).toBe(parents);
  expect(await chosen(page, 'City')).toBe('Kozhikode');

  // This change is left unsaved on purpose. The refusal must also work from another section, where
  // the family form offers to use the present address.
  await fill(page, { Address: '9 New Road' });
  await button(page, 'Back').click();
  await button(page, /^Family/).click();
  await button(page, /^Edit Anu Nair/).click();
  await field(page, 'Lives at the present address').click();
  await expectAlert(page, 'That address has not been saved yet.');
  expect(await field(page, 'Lives at the present address').isChecked()).toBe(false);
  expect(errors).toEqual([]);
});

test('a new candidate sees what is missing, and a lost reply does not look like an error', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '1018');
  await button(page, 'Coordinates Pending').click();
  await field(page, 'Same as my permanent address').waitFor();
  // Some companies have a record with a phone number only.
  const coordinates = '**/GetCandidateCoordinates';
  await changeReplies<{ DataList: object[] }>(page, coordinates, (reply) => {
    reply.DataList = [{ PostalMobileNo: '9000010180', PostalCountryId: 0 }];
  });
  await field(page, 'Same as my permanent address').click();
  await expectAlert(page, 'That address has not been saved yet.');
  // The real replies are needed again from here on, because the saved address is read back at the
  // end.
  await page.unroute(coordinates);
  expect(await field(page, 'Same as my permanent address').isChecked()).toBe(false);
  await fill(page, { Address: 'بيت الورد، شارع البحر', Country: 'India' });
  // Karnataka comes first, and its cities are loaded as soon as "K" has been typed.
  await field(page, 'State').getByText('Kerala').waitFor({ state: 'attached' });
  // Focus and single key presses imitate somebody who picks from the list by typing. After "K" the
  // choice is Karnataka, and only the further letters lead to Kerala.
  await field(page, 'State').focus();
  await page.keyboard.type('Ker');
  expect(await chosen(page, 'State')).toBe('Kerala');
  await button(page, 'Save').click();
  await expectAlert(page, 'Please fill mandatory fields and try again!');
  // The three are City, Pin Code and Mobile Number, which the next step fills in.
  expect(await page.getByText('Please fill this in').count()).toBe(3);
  // The pin code has seven digits, one too many. The space in the mobile number is no obstacle:
  // once the pin code is cut to six digits, the save succeeds.
  await fill(page, { City: 'Kochi', 'Pin Code': '6820165', 'Mobile Number': '90000 10180' });
  await button(page, 'Save').click();
  await expectAlert(page, 'At most 6 characters fit here. You have typed 7.');
  await field(page, 'Pin Code').fill('682016');
  await loseReplies(page, 'UpdateCandidateResidentialAddr');
  await save(page);

  await tab(page, 'Emergency');
  // The mobile number has nine digits and is refused further down, after the lists have been dealt
  // with.
  await fill(page, { Name: 'Lata Kumar', Relation: 'Mother', 'Mobile Number': '900001018' });
  // People who type fast do not wait for the lists.
  const answer = await delayRequests(page, '**/GetState', 1);
  await fill(page, { Country: 'India' });
  for (const [list = '', letters = ''] of [
    ['State', 'Ker'],
    ['City', 'Koc'],
  ]) {
    // The letters for the city are typed while the reply with the states is still held back. Both
    // entries have to be remembered and applied in turn, since the cities depend on the state.
    await field(page, list).focus();
    await page.keyboard.type(letters);
  }
  answer();
  await expect.poll(() => chosen(page, 'City')).toBe('Kochi');
  await fill(page, { 'Pin Code': '682016' });
  await button(page, 'Save').click();
  await expectAlert(page, 'Please enter a valid mobile no');
  await field(page, 'Mobile Number').fill('9000010181');
  await save(page);
  await tab(page, 'Present');
  // Reading the address back shows that Arabic letters survive the way to the server, and that the
  // save with the lost reply did take effect.
  await expect.poll(() => value(page, 'Address')).toBe('بيت الورد، شارع البحر');
  expect(errors).toEqual([]);
});

test('fixed forms do not mix up the two addresses, for candidates and HR', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '2001', 'FIXED');
  await button(page, /Coordinates/).click();
  await fill(page, { Address: '8 New Road', 'Contact Number': '' });
  await button(page, 'Save').click();
  await expectAlert(page, 'Please fill mandatory fields and try again!');
  await field(page, 'Contact Number').fill('08322456718');
  await save(page);

  const hr = await application.visit('/', desk);
  await openKitAsHr(hr.page, ['E200', 'FIXED'], 'Anjali Pillai');
  await button(hr.page, /Coordinates/).click();
  // HR reads in a second page what the candidate has just saved. The residential address must
  // still be the old one, or the save would have written to both.
  await expect.poll(() => value(hr.page, 'Address')).toBe('8 New Road');
  await tab(hr.page, 'Residential');
  await expect.poll(() => value(hr.page, 'Address')).toBe('7 Rua de Natal, Fontainhas');
  // isVisible() answers at once without waiting, so it is asked after the address has appeared and
  // the form is known to be there.
  expect(await field(hr.page, 'Same as postal').isVisible()).toBe(false);
  // Two fields change, but just the mobile number is at fault: with ten digits in it, the form is
  // saved with an empty landline number.
  await fill(hr.page, { 'Landline Number': '', 'Mobile Number': '90000' });
  await button(hr.page, 'Save').click();
  await expectAlert(hr.page, 'Please enter a valid 10 digit mobile no');
  await field(hr.page, 'Mobile Number').fill('9000020011');
  await save(hr.page);
  expect([...errors, ...hr.errors]).toEqual([]);
});

test('HR sees the same addresses in configurable forms', async () => {
  const { page, errors } = await application.visit('/', desk);
  await openKitAsHr(page, ['E100', 'DEMO'], 'Arjun Nair');
  await button(page, /Coordinates/).click();
  await expect.poll(() => value(page, 'Address')).toBe(home);
  await field(page, 'District').fill('Pune West');
  await save(page);
  await tab(page, 'Permanent');
  await expect.poll(() => value(page, 'Address')).toBe(parents);
  expect(errors).toEqual([]);
});
