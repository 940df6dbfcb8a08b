// HR adds new candidates, manually or with Aadhaar.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { pick, picture } from './file-steps';
import { desk, logInEmployer, phone } from './harness';
import { changeReplies, delayRequests, loseReplies } from './network';
import { startApplication } from './start-application';
import { button, expectAlert, hash, openTile, typeAddress, untilRead } from './steps';

/**
 * All tests in this file share this application, whose `calls` and `server` they use to inspect
 * requests and to cause faults.
 */
const application = await startApplication();

/**
 * The tests expect a candidate who was just added in the first row. This is a locator, so it looks
 * up the row anew each time it is used.
 */
const topRow = (page: Page) => page.locator('.candidate-row').first();

/**
 * Has to start on a page that shows the tiles. It returns when the form is ready to be filled in.
 */
async function openForm(page: Page): Promise<void> {
  await openTile(page, 'Add new candidate');
  await button(page, /^Manual/).click();
  await page.getByLabel('First Name').waitFor();
}

/**
 * Some values are deliberately untidy: a space before the middle name, a country code and spaces
 * in the mobile number, and spaces in the Aadhaar number. The first test checks how they are sent.
 * The form is not saved here.
 */
async function fillIn(page: Page, requisition = 'Host on board', mobile = '91 98450 12345'): Promise<void> {
  await page.getByLabel('Requisition').selectOption({ label: requisition });
  await page.getByLabel('Salutation').selectOption({ label: 'Ms.' });
  await page.getByLabel('First Name').fill('Zoë');
  await page.getByLabel('Middle Name').fill(' Maria');
  await page.getByLabel('Last Name').fill('Berg');
  await page.getByLabel("Father's Name").fill('Jonas Berg');
  await page.getByLabel('Email').fill('zoe@mail.example');
  await page.getByLabel('Aadhaar Number').fill('1234 5678 9012');
  await page.getByLabel('Address').fill('3 Pier Road\nKochi');
  await page.getByLabel('Mobile').fill(mobile);
  await page.getByLabel('Date of birth').fill('05/04/1995');
}

/**
 * The button changes its label once the photo is in the form. Saving earlier could send the
 * candidate without it.
 */
async function choosePhoto(page: Page): Promise<void> {
  await pick(page, 'Add a photo', picture('me.svg'));
  await button(page, 'Change photo').waitFor();
}

test('a new candidate appears in the list with the photo, and the form is empty afterwards', async () => {
  const { page, errors } = await application.visit('/', phone);
  await logInEmployer(page);
  await openForm(page);
  await button(page, 'Save').click();
  await expectAlert(page, "Requisition can't be blank");
  // This requisition passes the form's own check, but is refused after sending. The refused
  // attempt is the first of the two calls counted below.
  await fillIn(page, 'Deck Officer');
  await choosePhoto(page);
  await button(page, 'Save').click();
  await expectAlert(page, 'This position has already been filled.');

  // The form keeps its values when HR leaves and returns.
  await button(page, 'Back').click();
  await button(page, /^Manual/).click();
  await page.getByLabel('Requisition').selectOption({ label: 'Host on board' });
  // A double click must not add the candidate twice.
  await button(page, 'Save').dblclick();
  await expectAlert(page, 'Zoë Berg has been added');
  await topRow(page).filter({ hasText: 'Zoë Maria Berg' }).waitFor();
  // The chosen picture was an SVG, but the list has to show a JPEG.
  expect(await topRow(page).locator('img').getAttribute('src')).toContain('.jpg');
  const sent = await application.calls('ImportCandidateData');
  // One call was refused and one succeeded, so the second click of the double click sent nothing.
  expect(sent).toHaveLength(2);
  // Compares the successful call with what was typed. "91 98450 12345" becomes "9845012345",
  // "05/04/1995" is read with the day first and becomes "1995-04-05", and " Maria" loses its
  // space. "Ms." is sent as "Mrs.". Further fields in the request are ignored by this comparison.
  expect(sent[1]?.fields).toMatchObject({
    ReferenceCode: '2102',
    CandidateData: [
      {
        PersonnelData: [
          {
            Salutation: 'Mrs.',
            Gender: 'Female',
            FirstName: 'Zoë',
            MiddleName: 'Maria',
            LastName: 'Berg',
            FatherName: 'Jonas Berg',
            MobileNo: '9845012345',
            DateOfBirth: '1995-04-05',
            EmailId: 'zoe@mail.example',
            AadharId: '123456789012',
            PermanentAddress1: '3 Pier Road\nKochi',
          },
        ],
      },
    ],
  });

  await button(page, 'Back').click();
  await openForm(page);
  // Reads all text controls at once. Joined, they are empty only if each of them is. Drop-down
  // lists are not included.
  const values = await page
    .locator('.kit-form input, .kit-form textarea')
    .evaluateAll((controls) => controls.map((control) => (control as HTMLInputElement).value));
  expect(values.join('')).toBe('');
  // The label is back to the one for a form without a photo, so the photo was cleared too.
  await button(page, 'Add a photo').waitFor();
  // The same person again, now with the form's default requisition, has to be recognised instead
  // of added.
  await fillIn(page);
  await button(page, 'Save').click();
  await page.getByText('is already on your list of candidates').waitFor();
  expect(errors).toEqual([]);
});

test('"back" may close a message that leads to the list, and then goes on from there', async () => {
  const { page } = await application.visit('/', phone);
  await logInEmployer(page);
  await openForm(page);
  await fillIn(page);
  await button(page, 'Save').click();
  const message = page.getByText('Zoë Berg has been added');
  await message.waitFor();
  await untilRead(page);
  // Going back while the message is open must close it and still end on the list, where the new
  // candidate can be opened.
  await page.goBack();
  await message.waitFor({ state: 'detached' });
  await topRow(page).filter({ hasText: 'Zoë Maria Berg' }).click();
  await button(page, /^Family/).waitFor();
  await page.goBack();
  await topRow(page).waitFor();
  // The page keeps its place in the browser history in `history.state`. Comparing it shows whether
  // opening and closing the menu leaves the history where it was.
  const position = () => page.evaluate(() => history.state.position);
  const before = await position();
  await button(page, 'Menu').click();
  const item = button(page, 'Log Out');
  await item.waitFor();
  await page.goBack();
  await item.waitFor({ state: 'hidden' });
  // The history may change a little after the menu disappears, so the position is polled.
  await expect.poll(position).toBe(before);
  // Going back has closed only the menu and has not left the list.
  expect(hash(page)).toBe('#addtoCandidateList');
});

test("candidates are added to the requisition that is picked in the list, which replaces the form's", async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  await page.locator('.add_candidate_h').click();
  await expectAlert(page, "Requisition can't be blank");
  // Besides the message, the field that needs a value must get the focus.
  await page.locator('#requisition:focus').waitFor();
  // The first title comes again at the end, so the test also covers a return to an earlier choice.
  // Each round leaves another requisition in the form, which the next one has to replace.
  for (const [index, title] of ['Ferry Captain', 'Host on board', 'Ferry Captain'].entries()) {
    await page.getByRole('combobox', { name: 'Requisition' }).fill(title);
    await page.getByRole('option', { name: title }).click();
    await page.locator('.add_candidate_h').click();
    await button(page, /^Manual/).click();
    const requisition = page.getByLabel('Requisition');
    // The selection may be set only after the form has appeared, so it is polled.
    await expect.poll(() => requisition.locator('option:checked').innerText()).toBe(title);
    // Only the requisition is replaced. In the first round, with index 0, the form is still empty;
    // later it keeps the name from the round before.
    expect(await page.getByLabel('First Name').inputValue()).toBe(index ? 'Zoë' : '');
    // Selects a requisition that differs from every title in the loop. Otherwise, the next round
    // could pass without any replacement.
    await fillIn(page, 'Deck Officer');
    await typeAddress(page, 'addtoCandidateList');
  }

  // It has been closed in the meantime.
  await changeReplies<{ DataList: object[] }>(page, '**/GetAssignedRequisitions', ({ DataList }) => {
    DataList.length = 1;
  });
  await typeAddress(page, 'candidateDetails');
  await button(page, 'Save').click();
  await expectAlert(page, "Requisition can't be blank");
});

test('HR reads that no requisition is assigned, rather than to choose one', async () => {
  const { page } = await application.visit('/', desk);
  // The list may be requested repeatedly, by the candidate list and by the form, so the fault has
  // to last for more than one request.
  await application.server('fault', {
    operation: 'GetAssignedRequisitions',
    reply: { DataList: [] },
    times: 9,
  });
  await logInEmployer(page);
  await openTile(page, 'Candidate Upload');
  await page.locator('.add_candidate_h').click();
  await expectAlert(page, 'No requisition is assigned to you.');
  // The form is opened by its address because the button in the list has just refused to go there.
  // It has to give the same explanation.
  await typeAddress(page, 'candidateDetails');
  await button(page, 'Save').click();
  await expectAlert(page, 'No requisition is assigned to you.');
});

test('a lost reply creates no duplicate, and a failed photo upload can be repeated', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  // An earlier search must not hide the new candidate.
  await openTile(page, 'Candidate Upload');
  await page.getByLabel('Search Candidate').fill('Leela Iyer');
  await topRow(page).filter({ hasText: 'Leela Iyer' }).waitFor();
  // Sets a second filter, besides the search text, that does not fit the new candidate, who is
  // added to "Host on board".
  await page.getByRole('combobox', { name: 'Requisition' }).fill('Ferry Captain');
  await page.getByRole('option', { name: 'Ferry Captain' }).click();
  await button(page, 'Back').click();
  await openForm(page);
  await fillIn(page);
  await choosePhoto(page);
  // There is no limit, so every reply to this operation is lost, while the server still adds the
  // candidate.
  await loseReplies(page, 'ImportCandidateData');
  // The search that could tell whether the candidate was added fails as well. That is why the
  // first attempt can only end with a warning.
  await application.server('fault', { operation: 'GetSearchAllCandidateDetails', status: 500 });
  await application.server('fault', { operation: 'CandidateFileHandler', status: 500 });
  await button(page, 'Save').click();
  await expectAlert(page, 'Your last change may not have been saved.');
  // This time, the application can check whether the candidate was added.
  await button(page, 'Save').click();
  await page.getByText('the photo could not be sent').waitFor();
  // Repeats only the upload of the photo. The candidate is already there, as the single import
  // call below confirms.
  await button(page, 'Yes').click();
  await page.getByText('The candidate has been added.').waitFor();
  // The list opens automatically.
  await topRow(page).filter({ hasText: 'Zoë Maria Berg' }).waitFor();
  expect(await topRow(page).locator('img').getAttribute('src')).toContain('.jpg');
  // The first row alone would not reveal a duplicate further down.
  expect(await page.locator('.candidate-row', { hasText: 'Zoë Maria Berg' }).count()).toBe(1);
  // The second click on "Save" found the candidate and did not send the data again.
  expect(await application.calls('ImportCandidateData')).toHaveLength(1);
  await button(page, 'Okay').click();
  // The next candidate must not be added to the requisition of the earlier search.
  await typeAddress(page, 'candidateDetails');
  // "Ferry Captain" was picked in the list before. If it were still in use, this would not
  // complain about a missing requisition.
  await button(page, 'Save').click();
  await expectAlert(page, "Requisition can't be blank");
});

test('a video e-KYC fills in the form, and leaves nothing from the previous person', async () => {
  const { page, errors } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInEmployer(page);
  await openTile(page, 'Add new candidate');
  // Starts a check for one of the simulated people. It does not wait for the result, because the
  // callers expect different outcomes.
  const verify = async (person: string) => {
    await button(page, /^Aadhaar video/).click();
    await page.getByLabel('Who is in front of the camera').selectOption(person);
    await button(page, 'Verify').click();
  };
  const permit = (yes: boolean) => page.evaluate((now) => window.simulatedPhone?.setPermissions(now), yes);
  // Without permission, the user must learn where to grant it. Granting it afterwards has to be
  // enough, without reloading the page.
  await permit(false);
  await button(page, /^Aadhaar video/).click();
  await expectAlert(page, 'You can allow it in your phone’s settings');
  await permit(true);
  await application.server('fault', { operation: 'FetchKycInfo', status: 500 });
  await verify('joseph');
  await expectAlert(page, 'Failed to collect data.');

  // Holds back the next request for the result, so that there is time to go back while it is
  // loading.
  const release = await delayRequests(page, '**/fetchKYCInfo', 1);
  await verify('joseph');
  // Going back must not waste the check.
  await page.locator('.loader_con_h').waitFor();
  await page.keyboard.press('Escape');
  // The result arrives only after Escape was pressed, and the form must open nevertheless.
  release();
  await page.getByLabel('PAN').waitFor();
  // A value that comes from the check cannot be edited by hand.
  expect(await page.getByLabel('PAN').isDisabled()).toBe(true);
  await page.getByLabel('Mobile').fill('9845012345');
  await page.locator('.header').getByRole('button', { name: 'Back' }).click();
  await page.getByText('You have unsaved changes on current page').waitFor();
  // Confirms that the first person's form, including the mobile number, may be discarded.
  await button(page, 'Yes').click();

  await verify('ishita');
  await page.getByLabel('Aadhaar Number').waitFor();
  // The number typed for the first person must not end up with the second one.
  expect(await page.getByLabel('Mobile').inputValue()).toBe('');
  await page.getByLabel('Requisition').selectOption({ label: 'Ferry Captain' });
  await page.getByLabel('Mobile').fill('9845012346');
  await page.getByText('Login codes will go to +91 98450 12346.').waitFor();
  // Nobody has to repeat an e-KYC because HR looks at another page, or the session ends.
  await application.server('fault', {
    operation: 'ImportCandidateData',
    reply: { Message: 'Invalid Token' },
  });
  await button(page, 'Save').click();
  await expectAlert(page, 'Session has been expired');
  await logInEmployer(page);
  await openTile(page, 'Add new candidate');
  // The unfinished candidate is offered by name after the new login. Opening it continues with the
  // same data, including the mobile number typed before the session ended.
  await button(page, /^Ishita Devi Sen/).click();
  await page.getByLabel('Aadhaar Number').waitFor();
  expect(await page.getByLabel('Mobile').inputValue()).toBe('9845012346');
  await button(page, 'Save').click();
  // The message leaves out the middle name, while the list shows it.
  await page.getByText('Ishita Sen has been added').waitFor();
  await topRow(page).filter({ hasText: 'Ishita Devi Sen' }).waitFor();
  expect(await topRow(page).locator('img').getAttribute('src')).toContain('.jpg');
  expect(errors).toEqual([]);
});

test('Aadhaar fills in the form after a one-time password, also on phones', async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInEmployer(page);
  await page.locator('.employer_tiles').waitFor();
  await typeAddress(page, 'candidateUpload');
  const ask = async () => {
    // Starts to wait before the click, because the window could otherwise open before anyone
    // listens. The promise must not be awaited here, as the click would never happen.
    const opened = page.waitForEvent('popup');
    await button(page, 'Generate OTP').click();
    return opened;
  };
  await page.getByLabel('Aadhaar ID').fill('1234 5678 9012');
  // Cancelling at the gateway must leave the page usable, so that a new attempt can be started
  // right away.
  await (await ask()).getByRole('link', { name: 'Cancel' }).click();
  const gateway = await ask();
  await gateway.getByLabel('One-time password').fill('54321');
  await gateway.getByRole('button', { name: 'Continue' }).click();
  await gateway.getByText('This one-time password is wrong.').waitFor();
  // The gateway must not be able to navigate HR's page.
  expect(await gateway.evaluate(() => opener)).toBeNull();
  await gateway.getByLabel('One-time password').fill('12345');
  await gateway.getByRole('button', { name: 'Continue' }).click();
  await page.getByLabel('First Name').waitFor();
  // The gateway's window has to close by itself once the form has the data.
  expect(gateway.isClosed()).toBe(true);
  expect(await page.getByLabel('First Name').inputValue()).toBe('Ishita');
  // The form shows the date with the day first, as it is also typed by hand.
  expect(await page.getByLabel('Date of birth').inputValue()).toBe('14/08/1996');

  // It is kept with HR's photo, also if another person comes first.
  await pick(page, 'Change photo', picture('me.svg'));
  // The photo has to be in the form before the page is left, or there would be nothing to keep.
  await page.getByText('A clear picture of the face').waitFor();
  await typeAddress(page, 'candidateUpload');
  await page.getByLabel('Aadhaar ID').fill('123456789020');
  const next = await ask();
  await next.getByLabel('One-time password').fill('12345');
  await next.getByRole('button', { name: 'Continue' }).click();
  await page.getByLabel('First Name').waitFor();
  await typeAddress(page, 'addCandidateOptions');
  // Both unfinished candidates are offered, so the second has not replaced the first.
  await button(page, /^Joseph/).waitFor();
  await button(page, /^Ishita/).click();
  await page.getByText('A clear picture of the face').waitFor();
  expect(errors).toEqual([]);

  // In the phone application, the gateway appears in a frame inside the page, so no popup is
  // awaited and the fields are found through the frame.
  const { page: mobile } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInEmployer(mobile);
  await mobile.locator('.employer_tiles').waitFor();
  await typeAddress(mobile, 'candidateUpload');
  await mobile.getByLabel('Aadhaar ID').fill('123456789020');
  await button(mobile, 'Generate OTP').click();
  await mobile.frameLocator('iframe').getByLabel('One-time password').fill('12345');
  await mobile.frameLocator('iframe').getByRole('button', { name: 'Continue' }).click();
  await mobile.getByLabel('First Name').waitFor();
  expect(await mobile.getByLabel('First Name').inputValue()).toBe('Joseph');
});

/** Runs in the page. Replaces the camera with a video of an Aadhaar letter. */
async function showLetterToCamera(letter: string): Promise<void> {
  const picture = new Image(600, 600);
  // Gives the SVG a fixed size of 600 by 600, so that it has definite dimensions as an image. Only
  // the first opening tag is changed.
  picture.src = `data:image/svg+xml,${encodeURIComponent(letter.replace('<svg ', '<svg width="600" height="600" '))}`;
  // The picture has to be decoded before it is drawn, or the first frames would lack the code.
  await picture.decode();
  const canvas = Object.assign(document.createElement('canvas'), { width: 1280, height: 720 });
  const draw = () => {
    const pen = canvas.getContext('2d');
    if (!pen) return;
    pen.fillStyle = '#ddd';
    pen.fillRect(0, 0, 1280, 720);
    // Centres the letter: (1280 − 600) / 2 = 340 from the left and (720 − 600) / 2 = 60 from the
    // top. The grey around it leaves a margin for the scanner.
    pen.drawImage(picture, 340, 60, 600, 600);
  };
  // A canvas stream delivers new frames only when something is drawn, so the same picture is drawn
  // ten times a second, which matches the rate of the stream.
  setInterval(draw, 100);
  // Ignores the requested camera settings and always returns the canvas. It takes effect for calls
  // made after this line, so the scan must start later.
  navigator.mediaDevices.getUserMedia = async () => canvas.captureStream(10);
}

test('the QR code on an Aadhaar letter can be scanned', async () => {
  const letters = await (await fetch(`${application.address}/aadhaar-letters`)).text();
  const { page, errors } = await application.visit('/', phone);
  await logInEmployer(page);
  await page.locator('.employer_tiles').waitFor();
  await typeAddress(page, 'candidateUpload');
  await page.getByRole('tab', { name: 'Scan QR' }).click();
  // Takes the first SVG from the letters. The `s` flag lets the match span several lines, and the
  // lazy quantifier stops at the first closing tag. Waiting for the evaluation ensures that the
  // camera is replaced before the scan starts.
  await page.evaluate(showLetterToCamera, /<svg.*?<\/svg>/s.exec(letters)?.[0] ?? '');
  await button(page, 'Scan Aadhaar').click();
  await page.getByLabel('First Name').waitFor();
  // The number can only come from the scanned code, because the test types nothing into the form.
  expect(await page.getByLabel('Aadhaar Number').inputValue()).toBe('123456789012');
  expect(errors).toEqual([]);
});
