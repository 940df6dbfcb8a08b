// The "About Me" section of the joining kit.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { dummyFile, pick, picture } from './file-steps';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { chosen, configure, field, save, tab, value } from './kit-steps';
import { delayRequests, loseReplies } from './network';
import { startApplication } from './start-application';
import { button, expectAlert, openTile } from './steps';

/**
 * Plays through the form as a candidate, on a phone and as HR, against one application that all
 * tests in the file share. Each test visits it for a fresh page, opens the form with openAboutMe
 * or openAsHr, and then works on the fields through the kit steps. Failures are staged on the
 * network or by the server's 'fault' command before the click that should meet them. What reached
 * the server is read from application.calls, or by opening the form again.
 */
const application = await startApplication();

/**
 * Starts at the login, so a test can also call it after a reload. It returns once the form is
 * visible, but values that come with a later reply may still need polling.
 */
async function openAboutMe(page: Page, applicant: string, company?: string): Promise<void> {
  await logInCandidate(page, applicant, company);
  await page.locator('.my_profile_btn_h').click();
  await button(page, /^About me/i).click();
  await page.locator('.kit-form').waitFor();
}

/**
 * Expects the candidate search to be on screen, as after opening 'Candidate Upload' or pressing
 * 'Back' on a candidate.
 */
async function openAsHr(page: Page, name: string): Promise<void> {
  await page.getByLabel('Search Candidate').fill(name);
  await page.locator('.candidate-row').filter({ hasText: name }).click();
  await button(page, /^About me/i).click();
  await page.locator('.kit-form').waitFor();
}

test('a new candidate fills in all tabs, and sees the saved values again', async () => {
  const { page, errors } = await application.visit();
  await openAboutMe(page, '1018');
  await field(page, 'Title').selectOption('Mr.');
  await field(page, 'First Name').fill('Ravi');
  // The last name is still empty here, which is enough for the form to refuse the save.
  await button(page, 'Save').click();
  await expectAlert(page, 'Please fill mandatory fields and try again!');
  await field(page, 'Last Name').fill('Kumar');
  await field(page, 'Gender').selectOption('Male');
  // Typed key by key, because the field puts in the separators itself: the marriage date typed as
  // 01022024 below is read back as 01/02/2024.
  await field(page, 'Date of Birth').pressSequentially('05031998');
  await field(page, 'Marital Status').selectOption('Married');
  await field(page, 'Date of Marriage').pressSequentially('01022024');
  await field(page, 'Nationality').selectOption('Indian');
  // The country comes before the place, since selecting another country resets the place of birth
  // to 'Select'.
  await field(page, 'Country of Birth').selectOption('India');
  await field(page, 'State of Birth').selectOption('Kerala');
  await field(page, 'Place of Birth').selectOption('Kochi');
  await save(page);

  // The state of a tab is part of its accessible name, so waiting for 'On file' proves that the
  // tab knows about the save.
  await page.getByRole('tab', { name: 'Personal On file' }).waitFor();
  await tab(page, 'Contact Not on file');
  await field(page, 'Personal Email').fill('ravi@mail');
  // The country code and the spaces are dropped: this number becomes 7911123456, and '90000 10180'
  // below is read back as 9000010180.
  await field(page, 'Mobile Number').fill('+44 7911 123456');
  await page.getByText('Will be saved as 7911123456').waitFor();
  await field(page, 'Mobile Number').fill('90000 10180');
  // The mobile number is valid by now, so the address without a top-level domain is what stops
  // this save.
  await button(page, 'Save').click();
  await expectAlert(page, 'Please enter a valid email ID !');
  await field(page, 'Personal Email').fill('ravi@mail.example');
  await save(page);

  await tab(page, 'Social');
  await field(page, 'LinkedIn').fill('ravi@mail.example');
  await save(page);
  await tab(page, 'Employment');
  await field(page, 'I have worked for Larkfield before').check();
  await field(page, 'Employee Code at that Time').fill('LF0912');
  await save(page);
  await tab(page, 'Referral');
  await field(page, 'Who recommended you?').fill('Nisha Varghese');
  await save(page);

  // Leaving and reopening the section makes the form show what was stored and not what was typed.
  await page.goBack();
  await button(page, 'About Me Done').click();
  await expect.poll(() => value(page, 'Date of Marriage')).toBe('01/02/2024');
  // Passing through 'Single' and back must not lose the date of marriage.
  for (const status of ['Single', 'Married']) await field(page, 'Marital Status').selectOption(status);
  expect(await value(page, 'Date of Marriage')).toBe('01/02/2024');
  // Options of a closed list do not count as visible, hence 'attached'. Waiting for another town
  // makes sure that the list has loaded and has not replaced the saved 'Kochi'.
  await page.getByText('Thiruvananthapuram').waitFor({ state: 'attached' });
  expect(await chosen(page, 'Place of Birth')).toBe('Kochi');
  await tab(page, 'Contact');
  await expect.poll(() => value(page, 'Mobile Number')).toBe('9000010180');
  await tab(page, 'Employment');
  await expect.poll(() => value(page, 'Employee Code at that Time')).toBe('LF0912');
  // With an employee code on file, the question itself is no longer shown.
  expect(await field(page, 'I have worked for Larkfield before').isVisible()).toBe(false);
  await tab(page, 'Referral');
  await expect.poll(() => value(page, 'Who recommended you?')).toBe('Nisha Varghese');
  expect(errors).toEqual([]);
});

/**
 * The address tells the states apart: 'no-user' is the placeholder, 'blob:' a photo that the page
 * holds itself, and '/documents/' one that was saved.
 */
const shownPhoto = (page: Page) => page.locator('.personal_profile_pic_h').getAttribute('src');

/**
 * The pattern fits both 'Add a photo' and 'Change photo', so it works with and without an existing
 * photo.
 */
const choosePhoto = (page: Page) => pick(page, /photo$/, picture('me.svg'));

test('a failed photo upload keeps the old photo and can be repeated', async () => {
  const { page, errors } = await application.visit();
  await openAboutMe(page, '1018');
  expect(await shownPhoto(page)).toContain('no-user');
  await pick(page, 'Add a photo', dummyFile('me.png'));
  await expectAlert(page, 'Please upload a valid file');

  await page.route('**/CandidateFileHandler*', (route) => route.abort());
  await choosePhoto(page);
  await page.getByText('Error while uploading file').waitFor();
  expect(await shownPhoto(page)).toContain('no-user');
  const leave = () => tab(page, 'Contact');
  // The newest route runs first, and this one runs once. It switches tabs before it aborts the
  // request, so the upload fails when its form is no longer on screen. The failure then has to
  // come as an alert that names the file.
  await page.route('**/CandidateFileHandler*', (route) => leave().then(() => route.abort()), { times: 1 });
  await button(page, 'Try again').click();
  await expectAlert(page, 'Photo (me.jpg): Could not be uploaded.');
  await tab(page, 'Personal');
  // Removes the abort route registered at the start as well, so the next attempt gets through.
  await page.unroute('**/CandidateFileHandler*');
  await button(page, 'Try again').click();
  await page.getByText('File uploaded successfully').waitFor();
  expect(errors).toEqual([]);
});

test('a new photo is kept when switching tabs, and becomes permanent when the form is saved', async () => {
  const { page } = await application.visit();
  await openAboutMe(page, '1002');
  await choosePhoto(page);
  await page.getByText('File uploaded successfully').waitFor();
  // Comparing addresses shows whether it is still the same picture after the tabs were switched,
  // and a different one after 'Discard'.
  const photo = await shownPhoto(page);
  await tab(page, 'Contact');
  await field(page, 'Personal Email').waitFor();
  await tab(page, 'Personal On file Not saved yet');
  await field(page, 'First Name').waitFor();
  expect(await shownPhoto(page)).toBe(photo);
  await button(page, 'Discard').click();
  expect(await shownPhoto(page)).not.toBe(photo);
  await choosePhoto(page);
  await page.getByText('File uploaded successfully. Save the form to keep it').waitFor();
  // A reload clears the memory of the page, so the unsaved photo has to come back from what the
  // device stored. A blob address ends with its page, which means that the one found afterwards
  // was made anew.
  await page.reload();
  await openAboutMe(page, '1002');
  await page.getByText('File uploaded successfully. Save the form to keep it').waitFor();
  expect(await shownPhoto(page)).toContain('blob:');
  await save(page);
  await page.getByText('A clear picture of the face').waitFor();
  await tab(page, 'Personal');
  await expect.poll(() => shownPhoto(page)).toContain('/documents/');
  const stored = (await shownPhoto(page)) ?? '';
  // The chosen picture is me.svg, but what the server hands out has to be a JPEG. The test process
  // fetches it directly, without the page.
  expect((await fetch(stored)).headers.get('content-type')).toBe('image/jpeg');

  // Holds the upload back so that 'Save' is pressed in the middle of it. The save has to wait: if
  // it overtook the upload, the last recorded call would be CandidateFileHandler.
  const arrive = await delayRequests(page, '**/CandidateFileHandler*');
  await choosePhoto(page);
  await page.locator('progress').waitFor();
  await button(page, 'Save').click();
  await page.locator('.loader_con_h').waitFor();
  arrive();
  await expectAlert(page, 'Information saved successfully');
  const calls = await application.calls('CandidateFileHandler', 'UpdateCandidatePersonalInfo');
  expect(calls.at(-1)?.operation).toBe('UpdateCandidatePersonalInfo');
});

test('phones take the photo with the camera, and explain a missing permission', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await openAboutMe(page, '1002');
  const permit = (granted: boolean) =>
    page.evaluate((yes) => window.simulatedPhone?.setPermissions(yes), granted);
  const takePhoto = async () => {
    await button(page, 'Change photo').click();
    await button(page, 'Take Photo').click();
  };
  await permit(false);
  await takePhoto();
  await expectAlert(page, 'Please provide permission to access device storage and camera.');
  await permit(true);
  await takePhoto();
  await page.getByText('File uploaded successfully').waitFor();
  await save(page);
  // One call for two attempts: the one without permission must not send anything.
  expect(await application.calls('CandidateFileHandler')).toHaveLength(1);
});

test('a company can make the photo mandatory, lock a question and show the placement', async () => {
  const { page } = await application.visit();
  // Configured before the login, so that the form opens with these settings.
  await configure(page, {
    ApplicantPhoto: { MandatoryFlag: true },
    ReEmployed: { EditFlag: false },
    SocialConnect: { FieldCode: 'attributes_tab', FieldName: 'Placement' },
  });
  await openAboutMe(page, '1018');
  // This applicant has no photo. The photo is reported first, and the other mandatory fields only
  // once it has been chosen.
  await button(page, 'Save').click();
  await expectAlert(page, 'Profile picture is mandatory');
  const error = page.locator('.field-error', { hasText: 'Profile picture is mandatory' });
  expect(await error.isVisible()).toBe(true);
  await choosePhoto(page);
  // The message beside the photo has to disappear as soon as there is one, without another save.
  await error.waitFor({ state: 'hidden' });
  await button(page, 'Save').click();
  await expectAlert(page, 'Please fill mandatory fields and try again!');
  await tab(page, 'Employment');
  // The question is locked, so the code must be available without ticking it. In the first test
  // the box is ticked first.
  await field(page, 'Employee Code at that Time').waitFor();
  await tab(page, 'Placement');
  await page.getByText('Ticket Inspector').waitFor();
});

test('a place of birth that is not in the list is kept until another country is selected', async () => {
  const { page } = await application.visit();
  await openAboutMe(page, '1016');
  // Reads the text of the selected option, which is what the user sees, and follows the selection
  // when it changes.
  const town = field(page, 'Place of Birth').locator('option:checked');
  // The stored town is not part of the loaded list, so the check means something only after the
  // list has arrived and could have displaced it.
  await page.getByText('Thiruvananthapuram').waitFor({ state: 'attached' });
  expect(await town.innerText()).toBe('Alappuzha');
  await save(page);
  await field(page, 'Country of Birth').selectOption('Portugal');
  expect(await town.innerText()).toBe('Select');
});

test('a rejected save shows the reason, and a lost reply does not look like an error', async () => {
  const { page } = await application.visit();
  await openAboutMe(page, '1002');
  const operation = 'UpdateCandidatePersonalInfo';
  const refusal = { DataList: [{ Msg: 'Your names have been verified already' }] };
  await application.server('fault', { operation, reply: refusal });
  await field(page, 'Middle Name').fill('Gopal');
  await button(page, 'Save').click();
  await expectAlert(page, 'Your names have been verified already');
  // A reply without a Msg gives no reason, so the general text has to appear in place of the
  // server's.
  await application.server('fault', { operation, reply: { DataList: [] } });
  await button(page, 'Save').click();
  await expectAlert(page, 'Failed to save information, please try again!');
  // The server handles the save but its answer gets lost. The step still expects success, and the
  // typed name must remain.
  await loseReplies(page, operation);
  await save(page);
  expect(await value(page, 'Middle Name')).toBe('Gopal');

  // An empty form would overwrite the stored details.
  const reply = { DataList: null, Message: 'GetBasicDetails Errors' };
  // The fault affects one request: 'Try again' below already gets the real details.
  await application.server('fault', { operation: 'GetBasicDetails', reply });
  await tab(page, 'Contact');
  await expectAlert(page, 'Something went wrong');
  await button(page, 'Try again').click();
  await expect.poll(() => value(page, 'Personal Email')).toContain('@');
});

test('fixed forms fill in the details of a previous employment', async () => {
  const { page, errors } = await application.visit();
  await openAboutMe(page, '2001', 'FIXED');
  // The value of the option is a code here, not the name of the town.
  expect(await value(page, 'Place of birth')).toBe('10102');
  await save(page);
  await tab(page, 'Employment Details');
  await button(page, 'Save').click();
  await expectAlert(page, 'If you have worked with this Organization earlier');
  // Ticking the box loads the details of the earlier employment. Once the old code is there, the
  // date can be read without polling.
  await page.locator('.reemployed_h').check();
  await expect.poll(() => value(page, 'Old Employee Code')).toBe('HP1120');
  expect(await value(page, 'Date of Separation')).toBe('30/04/2017');
  await save(page);
  expect(errors).toEqual([]);
});

test("HR's fixed forms keep the candidate's other details", async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInEmployer(page, 'E200', 'FIXED');
  await openTile(page, 'Candidate Upload');
  await openAsHr(page, 'Anjali Pillai');
  await field(page, 'Father Name').fill('Suresh Kumar Menon');
  await field(page, 'Marital Status').selectOption('Widowed');
  // Read at once, so the field must already be gone when the selection is made.
  expect(await field(page, 'Date of Marriage').isVisible()).toBe(false);
  await save(page);
  await tab(page, 'Referral Form');
  // A code without a name is refused, so the name follows in a second step.
  await field(page, 'Referral Employee Code').fill('HP1004');
  await button(page, 'Save').click();
  await expectAlert(page, 'Refferal Name cannot be empty!');
  await field(page, 'Referral Employee Name').fill('Rosa Dias');
  await save(page);

  // The candidate looks at the same record in a separate visit. The father's name must be the one
  // HR entered, and the religion, which HR did not touch, must still be set.
  const candidate = await application.visit();
  await openAboutMe(candidate.page, '2001', 'FIXED');
  expect(await value(candidate.page, 'Father Name')).toBe('Suresh Kumar Menon');
  expect(await chosen(candidate.page, 'Religion')).not.toBe('Select');
  expect(errors).toEqual([]);
});

test('a photo that HR uploads stays with its candidate when HR opens another one', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  await openAsHr(page, 'Ravi Kumar');
  // Keeps Ravi's upload under way while HR moves on to Leela, so that it finishes with the wrong
  // candidate on screen.
  const arrive = await delayRequests(page, '**/CandidateFileHandler*');
  await choosePhoto(page);
  await page.locator('progress').waitFor();
  await page.goBack();
  await button(page, 'Back').click();
  await openAsHr(page, 'Leela Iyer');
  // Starts listening before the upload is released, as the response could otherwise pass unnoticed
  // and the wait would not end.
  const stored = page.waitForResponse('**/CandidateFileHandler*');
  arrive();
  await stored;
  await save(page);
  // Leela's own portrait must still be shown after her save, and not the picture chosen for Ravi.
  expect(await shownPhoto(page)).toContain('/portraits/');
  await page.goBack();
  await button(page, 'Back').click();
  await openAsHr(page, 'Ravi Kumar');
  await page.getByText('File uploaded successfully').waitFor();

  // Ravi's photo was uploaded but his form was not saved, so both the photo and the hint about
  // unsaved changes must outlive a reload.
  await page.reload();
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  await openAsHr(page, 'Ravi Kumar');
  await page.getByText('File uploaded successfully').waitFor();
  await page.getByText('You have unsaved changes.').waitFor();
});
