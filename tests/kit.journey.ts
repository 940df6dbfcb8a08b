// The joining kit of candidates and HR, with configurable and fixed forms.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { KitConfiguration } from '../src/contracts/kit';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { cards, configure, field, fill, openKit, openSections, save, value } from './kit-steps';
import { changeReplies, delayRequests, loseReplies } from './network';
import { startApplication } from './start-application';
import { button, documentOpenedBy, expectAlert, logOut, typeAddress, untilRead } from './steps';

const application = await startApplication();

/**
 * The keys are the labels of the fields. fill() handles them in the order written here, so the
 * bank is chosen before its branch. Both configured and fixed forms are filled in with it.
 */
const fillBank = (page: Page) =>
  fill(page, {
    Bank: 'Lighthouse Bank',
    Branch: 'Pune, Koregaon Park',
    'Account Type': 'Salary',
    'Account Number': '123456789012',
    'Account Holder Name': 'Arjun Nair',
    'IFSC Code': 'LHTB0000012',
  });

test('1002 saves the bank details, and the section is marked as done', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '1002');
  await button(page, 'Bank Details Pending').click();
  await fillBank(page);
  // Leaving without saving must keep the input as a draft, which the overview then reports as "Not
  // saved yet".
  await page.goBack();
  await button(page, 'Bank Details Not saved yet').click();
  await page.getByText('You have unsaved changes.').waitFor();
  await save(page);
  await page.goBack();
  await button(page, 'Bank Details Done').click();
  // The text belongs to an option of a closed list, which Playwright does not regard as visible,
  // so the wait is just for its presence. The value of that option is "12", which is what value()
  // returns.
  await page.getByText('Pune, Koregaon Park').waitFor({ state: 'attached' });
  expect(await value(page, 'Branch')).toBe('12');
  expect(errors).toEqual([]);
});

test('the back button waits until a save has finished, including what is read before it', async () => {
  const { page } = await application.visit('/', desk);
  await openKit(page, '1002');
  await button(page, 'Bank Details Pending').click();
  await fillBank(page);
  // The order matters: saving first reads the bank details and then sends the new ones. The loop
  // below goes through the two requests in the same order.
  const requests = ['**/GetCandidateBankDetails', '**/AddUpdateCandidateBankDetails'];
  const answers = await Promise.all(requests.map((request) => delayRequests(page, request)));
  // Registered before the click, since waitForRequest does not notice requests that were sent
  // earlier.
  const sent = requests.map((request) => page.waitForRequest(request));
  await button(page, 'Save').click();
  // While a request is held back, neither the back button nor Escape may leave the form, and the
  // address has to return to #bankdetails. Calling answer() then lets the request continue, which
  // leads to the next one or to the success message.
  for (const [index, answer] of answers.entries()) {
    await sent[index];
    await page.goBack();
    await page.waitForURL('**/#bankdetails');
    await page.keyboard.press('Escape');
    answer();
  }
  await expectAlert(page, 'Information saved successfully');
  await page.goBack();
  await button(page, 'Bank Details Done').waitFor();
});

test('loading the joining kit can be repeated after an error', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  await page.getByText('Days to Join').waitFor();
  // The route aborts two requests and then no longer applies, so a later attempt can succeed.
  await page.route('**/GetProfileFieldConfig', (route) => route.abort(), { times: 2 });
  await typeAddress(page, 'myprofile');
  await page.locator('.popup_outer').getByRole('button').click();
  // Set up before the first "Try again", so that the configuration loads this time and the
  // progress fails instead. The two errors appear in different places: a popup, and a text in the
  // page.
  await page.route('**/GetCandidateProfileStatus', (route) => route.abort(), { times: 2 });
  await button(page, 'Try again').click();
  await page.locator('.empty', { hasText: 'The progress could not be loaded.' }).waitFor();
  await button(page, 'Try again').click();
  await button(page, 'Bank Details Pending').waitFor();

  // From now on, the company's configuration is known.
  await page.route('**/GetProfileFieldConfig', (route) => route.abort());
  await button(page, 'Back').click();
  await openSections(page);
  // If the company changes it, the open page follows.
  const shown = ['Family'];
  // The callback reads the list anew for each reply, so the push and pop below change the
  // configuration without another route.
  await changeReplies(page, '**/GetProfileFieldConfig', ({ DataList }: { DataList: KitConfiguration }) => {
    for (const tab of DataList.TabsConfigurationList ?? []) tab.ViewFlag = shown.includes(tab.FieldCode);
  });
  await button(page, 'Back').click();
  await openSections(page);
  // The section may appear at first, from the known configuration, and has to disappear once the
  // new one arrives.
  await button(page, /^Bank Details/).waitFor({ state: 'detached' });
  await button(page, /^Family/).waitFor();
  // Now no tab is left to show. The application has to report this and return to the start page
  // instead of showing an empty kit.
  shown.pop();
  await button(page, 'Back').click();
  await page.locator('.my_profile_btn_h').click();
  await expectAlert(page, 'No profile configuration has been set');
  await page.getByText('Days to Join').waitFor();
  shown.push('Family');
  await openSections(page);
  // The earlier failure must not leave a popup behind once the kit opens again.
  expect(await page.locator('.subject_h').count()).toBe(0);
});

test('a complete joining kit can be printed', async () => {
  const { page } = await application.visit();
  await openKit(page, '1016');
  await button(page, 'Bank Details Done').waitFor();
  // The configuration also has HR's tabs.
  expect(await page.getByText('Generate Employee Code').count()).toBe(0);
  // The click is passed as a function so that the helper can be ready for the new window before it
  // opens.
  const paper = await documentOpenedBy(page, () => button(page, 'Print Joining Kit').click());
  expect(paper).toContain('Joining kit of Leela Iyer');

  await button(page, 'Bank Details Done').click();
  // This change is not saved. The application has to ask before printing, and the paper then has
  // the saved name "Leela Iyer" instead of "Leela M. Iyer".
  await field(page, 'Account Holder Name').fill('Leela M. Iyer');
  await button(page, 'Back').click();
  await button(page, 'Print Joining Kit').click();
  await page.getByText('Not saved yet: Bank Details').waitFor();
  const older = await documentOpenedBy(page, () => button(page, 'Yes').click());
  expect(older).toContain('Joining kit of Leela Iyer');
  await button(page, 'Bank Details Not saved yet').click();
  // Without discarding the draft, the next attempt to print would stop at the same question.
  await button(page, 'Discard').click();
  await button(page, 'Back').click();

  // The window opens before the request, and closes if the request fails.
  await application.server('fault', { operation: 'PrintJoiningKit', status: 500 });
  const opening = page.waitForEvent('popup');
  await button(page, 'Print Joining Kit').click();
  const waiting = await opening;
  await expectAlert(page, 'Internal Server Error. We will fix it soon');
  // The window closes some time after the message appears, so its state is polled.
  await expect.poll(() => waiting.isClosed()).toBe(true);
});

test('previous jobs can be added, changed and deleted', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '1002');
  await button(page, /^Employment History/).click();
  // Expects an open, empty form. The first call needs no click on "Add" because 1002 has no jobs
  // yet and the section starts with the form.
  const add = async (name: string) => {
    await page.getByLabel('Company Name').fill(name);
    await page.getByLabel('Designation').fill('Engineer');
    // Single key presses show how the field treats typing: the eight digits become 05/03/2020.
    await page.getByLabel('From Date').pressSequentially('05032020');
    await button(page, 'Save').click();
  };
  await add('Tidewater');
  await expectAlert(page, 'Information saved successfully');
  await page.getByText('05/03/2020').waitFor();
  expect(await cards(page)).toEqual(['Tidewater']);

  await button(page, 'Add').click();
  // A FLAG of -1 is a refusal with a reason for the user. The form stays open and filled in, so
  // the save() after it can send the same job again.
  const known = { DataList: [{ FLAG: -1, Msg: 'You have already added Northlight' }] };
  await application.server('fault', { operation: 'AddUpdateEmploymentHistory', reply: known });
  await add('Northlight');
  await expectAlert(page, 'You have already added Northlight');
  await save(page);
  await button(page, 'Edit Northlight').click();
  await page.getByLabel('Designation').fill('Captain');
  await save(page);
  await page.getByText('Captain').waitFor();
  expect(await cards(page)).toEqual(['Tidewater', 'Northlight']);

  // This refusal has no message, so the general one is shown. The job must still be in the list
  // afterwards, in its old place, and a second attempt deletes it.
  const refusal = { DataList: [{ FLAG: 0 }] };
  await application.server('fault', { operation: 'DeleteEmploymentHistory', reply: refusal });
  await button(page, 'Delete Tidewater').click();
  await button(page, 'Yes').click();
  await expectAlert(page, 'Something went wrong');
  await expect.poll(() => cards(page)).toEqual(['Tidewater', 'Northlight']);
  await button(page, 'Delete Tidewater').click();
  await button(page, 'Yes').click();
  await expect.poll(() => cards(page)).toEqual(['Northlight']);
  expect(errors).toEqual([]);
});

test('each company gets the right type of forms, even after a login for another company', async () => {
  const { page, errors } = await application.visit();
  // Logs in, works and logs out, like configuredForms below, so the two can run in any order on
  // the same page.
  const fixedForms = async () => {
    await openKit(page, '2001', 'FIXED');
    await button(page, /^Past Employments/).click();
    await page.getByText('Paper Boat Books').waitFor();
    await button(page, 'Add').click();
    // The class marks the fixed form. The configured form has the id CompanyName instead, so a
    // mix-up of the two would be noticed.
    expect(await page.locator('input.company_name_h').isVisible()).toBe(true);
    await page.goBack();
    await button(page, /^Bank Details/).click();
    await page.locator('select.BankName_h').waitFor();
    await fillBank(page);
    await save(page);
    await page.goBack();
    await button(page, 'Bank Details Done').waitFor();
    await logOut(page);
  };
  const configuredForms = async () => {
    await openKit(page, '1002');
    await button(page, /^Employment History/).click();
    await page.locator('input#CompanyName').waitFor();
    await page.goBack();
    await logOut(page);
  };
  // The second run of the configured forms shows that nothing of the fixed ones remains after the
  // logout, and the other way round for the step before it.
  await configuredForms();
  await fixedForms();
  await configuredForms();
  expect(errors).toEqual([]);
});

test('the configuration controls labels and mandatory, hidden and disabled fields', async () => {
  const { page } = await application.visit();
  // This has to come before openKit, because it changes the reply that the kit is built from.
  await configure(page, {
    BankName: { FieldName: 'Your bank <i>' },
    OperationType: { MandatoryFlag: true },
    AccountType: { ViewFlag: false },
    AccountHolderName: { EditFlag: false, MandatoryFlag: false },
  });
  await openKit(page, '1002');
  await button(page, /^Bank Details/).click();
  await page.getByLabel('Your bank <i>').selectOption('Banyan Savings Bank');
  await field(page, 'Branch').selectOption('Goa, Panaji');
  await page.getByLabel('Account Number').fill('123456789012');
  await page.getByLabel('IFSC Code').fill('BNYN0000021');
  // A count of zero means that the field is absent from the page, not just invisible. The save at
  // the end shows that it is not demanded either.
  expect(await page.getByLabel('Account Type').count()).toBe(0);
  expect(await page.getByLabel('Account Holder Name').isDisabled()).toBe(true);
  // The mode of operation is the one mandatory field still empty. The account holder is empty too,
  // but it is disabled and no longer mandatory.
  await button(page, 'Save').click();
  await expectAlert(page, 'Please fill mandatory fields and try again!');
  expect(await page.locator('#OperationType-error').isVisible()).toBe(true);
  await page.getByLabel('Mode of Operation').selectOption('Individual');
  await save(page);
});

test('a lost reply creates no duplicate', async () => {
  const { page } = await application.visit();
  await openKit(page, '1002');
  await button(page, /^Employment History/).click();
  await page.getByLabel('Company Name').fill('Tidewater');
  await page.getByLabel('Designation').fill('Engineer');
  await page.getByLabel('From Date').fill('5.3.2020');
  // The message has to vanish by itself when the connection returns, and the input must survive,
  // because the save below uses it.
  await page.context().setOffline(true);
  await page.getByText('Please check your internet connection!').waitFor();
  await page.context().setOffline(false);
  await page.locator('.subject_h').waitFor({ state: 'detached' });

  await loseReplies(page, 'AddUpdateEmploymentHistory');
  // The application checks whether the server has saved the record.
  await button(page, 'Save').dblclick();
  await expectAlert(page, 'Information saved successfully');
  await page.getByText('05/03/2020').waitFor();
  expect(await page.locator('.record-card').count()).toBe(1);
});

test('on phones, the focused field is never covered, and the focus moves to the saved record', async () => {
  const { page } = await application.visit();
  await openKit(page, '1016');
  await button(page, /^Employment History/).click();
  // press() focuses the button and uses the keyboard, so the focus moves as it does without a
  // pointer.
  await button(page, 'Add').press('Enter');
  const focused = () =>
    page.evaluate(() => {
      const field = document.activeElement as HTMLElement;
      const bar = document.querySelector('.btn_sec_h') as HTMLElement;
      // The field is covered if it ends below the top of the button bar: a bottom of 700 and a bar
      // starting at 680 count as covered. Buttons inside the bar are exempt. The result is the
      // element's HTML, so a failed test names the field.
      const covered = field.getBoundingClientRect().bottom > bar.getBoundingClientRect().top;
      return { id: field.id, covered: covered && !bar.contains(field) ? field.outerHTML : '' };
    });
  expect((await focused()).id).toBe('CompanyName');
  await page.keyboard.type('Tidewater');
  await page.getByLabel('Designation').fill('Engineer');
  await page.getByLabel('From Date').fill('05/03/2020');
  // Tabs on from field to field up to the address and checks each one on the way. The check is
  // polled because scrolling may take a moment. If the address could not be reached, the loop
  // would run until the test times out.
  while ((await focused()).id !== 'CompanyAddress') {
    await page.keyboard.press('Tab');
    await expect.poll(async () => (await focused()).covered).toBe('');
  }
  await button(page, 'Save').press('Enter');
  await page.getByText('Information saved successfully').waitFor();
  await untilRead(page);
  // Confirms the message with the key alone, which needs the focus to be on its button.
  await page.keyboard.press('Enter');
  // Yields the title of the card that has the focus, or undefined if the focus is on something
  // without a heading.
  const card = () => page.evaluate(() => document.activeElement?.querySelector('h3')?.textContent);
  await expect.poll(card).toBe('Tidewater');
  await button(page, 'Delete Tidewater').press('Enter');
  await button(page, 'Yes').waitFor();
  await untilRead(page);
  await button(page, 'Yes').press('Enter');
  // The deleted card can no longer hold the focus, so it has to move to a remaining one instead of
  // getting lost.
  await expect.poll(card).toBe('Coral Coast Shipping');
});

test('unsaved input is kept when the session expires, but only for the same user', async () => {
  const { page } = await application.visit();
  // The rejected save ends the session while the form is filled in, so the input exists nowhere
  // but in the draft.
  const sessionEnds = async () => {
    const reply = { Message: 'Invalid Token' };
    await application.server('fault', { operation: 'AddUpdateCandidateBankDetails', reply });
    await button(page, 'Save').click();
    await expectAlert(page, 'Session has been expired, please try login again');
  };
  // A locator searches anew at each use, so this one works for all the logins below.
  const unsavedChanges = page.getByText('You have unsaved changes.');
  const openBank = async (applicant: string, company?: string) => {
    await openKit(page, applicant, company);
    await button(page, /^Bank Details/).click();
    // isVisible() and inputValue() are read right after this, and isVisible() does not wait, so
    // the form has to be there first.
    await page.getByLabel('Account Number').waitFor();
  };
  await openBank('1002');
  await fillBank(page);
  await sessionEnds();
  await openBank('1002');
  expect(await unsavedChanges.isVisible()).toBe(true);
  expect(await page.getByLabel('Account Number').inputValue()).toBe('123456789012');
  // The branch is checked as well because it is a list: its draft has to be restored as the option
  // "12", not as text.
  expect(await value(page, 'Branch')).toBe('12');
  // The draft of 1002 exists again at this point, so the empty form of 2001 shows that it is tied
  // to the user.
  await sessionEnds();
  await openBank('2001', 'FIXED');
  expect(await unsavedChanges.isVisible()).toBe(false);
  expect(await page.getByLabel('Account Number').inputValue()).toBe('');
});

test.each(['/', '/android.html'])('%s keeps unsaved input after a crash, until the logout', async (path) => {
  const { page } = await application.visit(path, phone, { enableQuickPin: false });
  // With the clock under control, runFor(1000) below triggers the timers of one second at once,
  // including the one that stores the draft.
  await page.clock.install();
  const openBank = async () => {
    await openSections(page);
    await button(page, /^Bank Details/).click();
    await page.getByLabel('Account Number').waitFor();
  };
  // Phones restore the session, while browsers require a new login.
  const comeBack = async (applicant: string) => {
    await page.reload();
    if (path === '/') await logInCandidate(page, applicant);
  };
  await logInCandidate(page, '1002');
  await openBank();
  await fillBank(page);
  await page.clock.runFor(1000);
  // A page that crashes is not hidden before.
  await page.evaluate(() => {
    // A reload hides the page, which would give the application a last chance to store the input.
    // This listener on the window catches the event first and stops it, so the draft must have
    // been stored earlier.
    addEventListener('visibilitychange', (event) => event.stopImmediatePropagation(), { capture: true });
  });
  await comeBack('1002');
  await openBank();
  expect(await page.getByLabel('Account Number').inputValue()).toBe('123456789012');
  // After this second reload the draft still exists. The logout has to remove it, so the same user
  // then finds an empty field.
  await comeBack('1002');
  await openSections(page);
  await logOut(page);
  await logInCandidate(page, '1002');
  await openBank();
  expect(await page.getByLabel('Account Number').inputValue()).toBe('');
});

test("HR's fixed forms have additional fields", async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInEmployer(page, 'E200', 'FIXED');
  // Wait until the application knows which type of forms the company uses.
  await page.waitForFunction(() => window.App.kitMode === 'fixedForHr');
  await page.evaluate(() => {
    // Takes the place of choosing a candidate from the list. It has to be set before the address
    // below opens the form.
    const candidate = { ApplicantId: '2001', SubscriptionName: 'FIXED' };
    Object.assign(window.App.sessionVars, candidate);
  });
  await typeAddress(page, 'cp_employmentHistory');
  await button(page, 'Edit Paper Boat Books').click();
  await page.getByLabel('ESIC Previous No').fill('31-00123');
  // The amount is entered with Indian digit grouping, and the record shows it without commas as
  // 540000.50.
  await page.getByLabel('Last Drawn Salary').fill('5,40,000.50');
  await page.getByLabel('Currently Working').check();
  await save(page);
  await page.getByText('31-00123').waitFor();
  await page.getByText('540000.50').waitFor();

  // The addresses of configured forms work too.
  await typeAddress(page, 'employmentHistory');
  await page.getByText('31-00123').waitFor();
  expect(errors).toEqual([]);
});
