// Four browsers at once: a candidate on a phone and a laptop, and two HR users. Everybody finds out what the others have
// just done, before acting on what is no longer so.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { dummyFile, pick } from './file-steps';
import { desk, logInCandidate, logInEmployer, phone as phoneSize } from './harness';
import { saveSalary } from './kit-steps';
import { startApplication } from './start-application';
import { button, comeBack, expectAlert, logOut, openTile, typeAddress } from './steps';

/**
 * Started once while the module loads, and shared by the tests below. They call its visit() for
 * every page they need, so several people can act on the same data at once.
 */
const application = await startApplication();

/**
 * Goes by the address, so it works from wherever this HR page is. The click waits until a row with
 * the name has been rendered, and it fails if the name fits several rows. first() is there because
 * waitFor() accepts no more than one match either.
 */
const openProfile = async (hr: Page, name: string) => {
  await typeAddress(hr, 'addtoCandidateList');
  await hr.getByLabel('Search Candidate').fill(name);
  await hr.locator('.candidate-row', { hasText: name }).click();
  await hr.locator('.navigate_form_h').first().waitFor();
};

/**
 * Opens the four pages together but logs in one after the other. Promise.all keeps the order of
 * the sizes, so the first page is the phone and the last one the colleague. Callers get pages that
 * have finished loading their start page, and can act on them without waiting.
 */
async function openBrowsers(applicant: string) {
  // Passing undefined is the same as leaving the size out, so the first browser gets what visit()
  // opens without one.
  const sizes = [undefined, desk, desk, desk];
  const visits = await Promise.all(sizes.map((size) => application.visit('/', size)));
  // The type assertion holds because there are four sizes. Whoever adds a browser must change the
  // sizes, the names and the tuple together.
  const [phone, laptop, hr, colleague] = visits.map(({ page }) => page) as [Page, Page, Page, Page];
  for (const page of [phone, laptop]) {
    await logInCandidate(page, applicant);
    await page.locator('nav.menu').waitFor();
  }
  for (const page of [hr, colleague]) {
    await logInEmployer(page);
    await page.locator('.employer_tiles').waitFor();
  }
  return { phone, laptop, hr, colleague, errors: visits.flatMap(({ errors }) => errors) };
}

const submitted = 'Your documents have been submitted for verification';

const documentCard = (page: Page, name: string) => page.locator('.document-card', { hasText: name });

/**
 * Verification has its own list of candidates, apart from the one that openProfile uses. The exact
 * match is needed because getByText would otherwise accept any longer text that contains these
 * words.
 */
async function openVerification(hr: Page, name: string): Promise<void> {
  await typeAddress(hr, 'candidateList');
  await hr.locator('.candidate-row', { hasText: name }).click();
  await hr.getByText('Document section', { exact: true }).waitFor();
}

test('HR and a candidate find out what has happened to the documents', async () => {
  const { phone, laptop, hr, colleague, errors } = await openBrowsers('1002');
  for (const page of [phone, laptop]) {
    await page.locator('.doc_upload_form_h').click();
    await page.getByText('Still missing:').waitFor();
  }
  // HR selects the recipients and writes the message while the documents are still missing, but
  // does not send it yet. The selection has to be out of date by the time "Send to" is pressed.
  await openTile(hr, 'STATISTICS');
  await button(hr, /Pending Submission/).click();
  await hr.locator('.candidate-row').first().waitFor();
  await button(hr, /^Write to/).click();
  await hr.getByPlaceholder('Type your message').fill('Your documents are still missing.');

  // HR deletes a file that the candidate is about to submit.
  for (const document of ['Degree certificate', 'Bank account proof'])
    await pick(laptop, `Add files: ${document}`, dummyFile(`${document}.pdf`));
  await button(laptop, 'Send all').click();
  // The colleague may open the kit only after both files have arrived, or there would be nothing
  // to delete.
  await laptop.getByText('All documents have been added.').waitFor();
  await openProfile(colleague, 'Arjun Nair');
  await button(colleague, /^Documents/).click();
  // The phone has to show the file before it is deleted. It is not refreshed after that, so its
  // "View" button then leads to a file that is gone.
  await comeBack(phone);
  await button(phone, 'View: Bank account proof').waitFor();
  await button(colleague, 'Delete: Bank account proof').click();
  await button(colleague, 'Yes').click();
  await colleague.getByText('Still missing: Bank account proof').waitFor();
  await button(phone, 'View: Bank account proof').click();
  await expectAlert(phone, 'This file has been deleted.');
  // The laptop added both files itself and has not heard of the deletion. The check on submitting
  // finds that one is missing, and the same button works once a new file is there.
  await button(laptop, 'Submit').click();
  await expectAlert(laptop, 'Please upload all the mandatory documents');
  await pick(laptop, 'Add files: Bank account proof', dummyFile('account.pdf'));
  await button(laptop, 'Submit').click();
  await expectAlert(laptop, submitted);

  // The phone still shows them as missing, HR still writes to the candidate, and a colleague rejects one of them.
  await button(phone, 'Submit').click();
  // The laptop has submitted already. Submitting again from the outdated phone gets the same
  // confirmation instead of an error.
  await expectAlert(phone, submitted);
  // The first press names the candidate who has left the stage, and the second one sends. The
  // alert must be awaited in between, so that HR has been told before the message goes out.
  await button(hr, /^Send to/).click();
  await expectAlert(hr, 'No longer at this stage: Arjun Nair');
  await button(hr, /^Send to/).click();
  await expectAlert(hr, 'Message sent successfully');
  for (const page of [hr, colleague]) await openVerification(page, 'Arjun Nair');
  // The viewer must be open before the colleague rejects the document. HR then has an outdated
  // document on the screen, which the last steps of this test rely on.
  await button(hr, 'View: Degree certificate').click();
  await button(colleague, 'Reject: Degree certificate').click();
  await documentCard(colleague, 'Degree certificate').getByText('Rejected').waitFor();

  // The focus is on a button in the row when the list is refreshed. Afterwards the list item
  // itself must have it, so that somebody with a keyboard keeps their place.
  await button(phone, 'View: Degree certificate').focus();
  await comeBack(phone);
  await phone.locator('li:focus', { hasText: 'Degree certificate' }).waitFor();
  await pick(phone, 'Add files: Degree certificate', dummyFile('better.pdf'));
  await phone.getByText('Some documents have not been sent yet.').waitFor();
  await button(phone, 'Submit').click();
  await phone.getByText('Sent for verification').waitFor();
  const viewer = hr.locator('.document-viewer');
  const accept = viewer.getByRole('button', { name: 'Accept: Degree certificate' });
  // The viewer was opened before the rejection and the new file, so this decision would be about
  // an older state. It is refused, the viewer catches up, and the second press is about what HR
  // now sees.
  await accept.click();
  await expectAlert(hr, 'Somebody else has changed this document since you opened it.');
  await viewer.locator('.selectedrating', { hasText: 'Degree certificate (3/3)' }).waitFor();
  await accept.click();
  await viewer.locator('[aria-pressed="true"]').waitFor();
  expect(errors).toEqual([]);
});

test('a document is rejected twice before it is verified, and everybody sees each step', async () => {
  const { phone, laptop, hr, colleague, errors } = await openBrowsers('1002');
  await colleague.setViewportSize(phoneSize);
  const paper = 'Bank account proof';
  // HR's cards show the status itself, while the candidate's list and the colleague's kit sort
  // documents under headings. A rejected document, for example, is "Rejected" for HR but stands
  // under "Pending" in the lists.
  const groups = { Submitted: 'Uploaded', Rejected: 'Pending', Verified: 'Verified' };
  const lists = [phone, laptop];
  // Refreshes one page after the other and waits until the document has the status and the remark
  // there. It reads the array of lists on every call, so a page that is added later is checked
  // from then on.
  const everybodySees = async (status: keyof typeof groups, remark: string) => {
    for (const page of [...lists, hr]) {
      await comeBack(page);
      const group = page.locator('section', { has: page.getByRole('heading', { name: groups[status] }) });
      const row = page === hr ? documentCard(hr, paper).filter({ hasText: status }) : group.locator('li');
      await row.filter({ hasText: paper }).filter({ hasText: remark }).waitFor();
    }
  };

  for (const page of lists) await page.locator('.doc_upload_form_h').click();
  for (const name of ['Degree certificate', paper])
    await pick(phone, `Add files: ${name}`, dummyFile('a.pdf'));
  await button(phone, 'Submit').click();
  await expectAlert(phone, submitted);
  await openTile(hr, 'DOCUMENT VERIFICATION');
  await hr.locator('.candidate-row', { hasText: 'Arjun Nair' }).click();
  await everybodySees('Submitted', '');

  // The reason is saved before the document is rejected, so it is there when the others see the
  // new status.
  const reject = async (reason: string) => {
    await button(hr, `Remark: ${paper}`).click();
    await hr.getByPlaceholder('Add Remark').fill(reason);
    await button(hr, 'Save').click();
    await button(hr, `Reject: ${paper}`).click();
    await everybodySees('Rejected', reason);
  };
  // The text is typed into whatever has the focus, so this also fails if the button does not put
  // the cursor into the field. ":visible" leaves out submit buttons that are hidden at the moment.
  const remark = async (page: Page, text: string) => {
    await button(page, `Write a remark: ${paper}`).click();
    await page.keyboard.type(text);
    await page.locator('.submit_upload_h:visible').click();
    await expectAlert(page, 'Remarks submitted');
  };
  for (const name of ['Proof of identity', 'Degree certificate']) {
    await button(hr, `Accept: ${name}`).click();
    await documentCard(hr, name).getByText('Verified').waitFor();
  }
  await reject('The account number is cut off.');
  // HR can only open the list itself while documents are missing.
  await openProfile(colleague, 'Arjun Nair');
  await button(colleague, /^Documents/).click();
  // Added only now, because the colleague's page had no such list before.
  lists.push(colleague);
  await remark(colleague, 'Page 2 is missing too.');
  await everybodySees('Rejected', 'Page 2 is missing too.');
  // The list shows the latest remark, which is the colleague's. HR's earlier reason must still be
  // found in the dialog.
  await button(phone, `Document Remarks: ${paper}`).click();
  await phone.getByRole('dialog').getByText('The account number is cut off.').waitFor();
  await button(phone, 'Okay').click();

  // The rejected file is not sent a second time.
  await pick(phone, `Choose another file: ${paper}`, dummyFile('b.pdf'));
  await button(phone, `Send 1 file: ${paper}`).click();
  await everybodySees('Submitted', '');
  await reject('Page 2 is still missing.');
  // A remark from the candidate must not change the status, which is why "Submitted" is expected
  // again.
  await remark(laptop, 'There is no page 2.');
  await everybodySees('Submitted', 'There is no page 2.');
  await button(hr, `Accept: ${paper}`).click();
  await everybodySees('Verified', 'There is no page 2.');
  expect(errors).toEqual([]);
});

test('a candidate sees the offer as soon as HR has sent it, and accepts no other salary than the last one', async () => {
  const { phone, laptop, hr, colleague, errors } = await openBrowsers('1005');
  for (const document of ['Degree certificate', 'Bank account proof'])
    await pick(laptop, `Add files: ${document}`, dummyFile(`${document}.pdf`));
  await button(laptop, 'Submit').click();
  await expectAlert(laptop, submitted);
  expect(await button(laptop, 'Home').isDisabled()).toBe(true);

  // Both HR users open the kit before either of them forwards it. The colleague's button is
  // therefore outdated when it is pressed, and the refusal says why.
  for (const page of [hr, colleague]) await openProfile(page, 'Amina Yusuf');
  await button(hr, 'Forward to Salary Fitment').click();
  await expectAlert(hr, 'Candidate has been moved to Salary Fitment stage');
  await button(colleague, 'Forward to Salary Fitment').click();
  await expectAlert(colleague, 'Candidate is already in salary fitment stage!');
  for (const page of [hr, colleague]) await button(page, 'Compensation & Benefits').click();
  // 900000 a year is 75,000 a month (900000 / 12). The yearly amount is grouped the Indian way, as
  // 9,00,000.
  await saveSalary(hr, '900000', 'this offer goes to Amina Yusuf now: Per month 75,000 Per year 9,00,000');
  await expectAlert(hr, 'has been saved');

  for (const page of [phone, laptop]) await comeBack(page);
  await button(phone, 'Menu').click();
  await button(phone, 'offer details').click();
  await button(laptop, 'offer details').click();
  // Both devices must have shown the first amount before the colleague changes it.
  for (const page of [phone, laptop]) await page.getByText('9,00,000').waitFor();
  await saveSalary(colleague, '500000', 'Until now, per year 9,00,000');
  await expectAlert(colleague, 'has been saved');
  // Only the phone is told that its window has the focus again, and that is enough to fetch the
  // new salary. The laptop gets no such event and keeps the old one.
  await phone.evaluate(() => dispatchEvent(new Event('focus')));
  await phone.getByText('5,00,000').waitFor();
  // The laptop has shown the old salary before this login.
  await logOut(laptop);
  await logInCandidate(laptop, '1005');
  await button(laptop, 'Accept').click();
  await laptop.getByLabel('Remarks').fill('See you soon');
  await button(laptop, 'Proceed').click();
  await expectAlert(laptop, 'The salary of your offer has changed');
  await laptop.getByText('5,00,000').waitFor();

  // As soon as an offer has been accepted, HR can add documents.
  await openProfile(hr, 'Maya Fernandes');
  // Maya accepts after HR has opened her kit. HR's page is not refreshed, yet "Documents" must
  // open.
  const { page: maya } = await application.visit();
  await logInCandidate(maya, '1001');
  await button(maya, 'Accept').click();
  await maya.getByLabel('Remarks').fill('See you soon');
  await button(maya, 'Submit').click();
  await maya.getByText('Days to Join').waitFor();
  await button(hr, /^Documents/).click();
  await hr.getByText('Still missing:').waitFor();
  expect(errors).toEqual([]);
});
