// The whole process from the application to the joining date. Priya uses a phone and Leena from HR a computer.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { recordAnswers, sign } from './acceptance-steps';
import { dummyFile, pick, picture } from './file-steps';
import { desk, logInCandidate, logInEmployer } from './harness';
import { fill, fillSections, type Kit, saveSalary } from './kit-steps';
import {
  acknowledge,
  chooseAttributes,
  fillDocuments,
  fillResume,
  poster,
  saveDetails,
  typeDetails,
  verifyContact,
} from './recruitment-steps';
import { startApplication } from './start-application';
import { button, comeBack, documentOpenedBy, expectAlert, leadingNumber, typeAddress } from './steps';

/**
 * The test starts only when the application is up. HR and Priya both visit this one instance,
 * which is how each sees what the other has done.
 */
const application = await startApplication('loose');

/**
 * HR's search uses this name, so it must equal the first and last name that Priya types when she
 * applies. The printed kit's title is checked against it, too.
 */
const name = 'Priya Raman';
const place = { Country: 'India', State: 'Kerala', City: 'Kochi' };
const home = { Address: '12 Jetty Lane', ...place, 'Pin Code': '682001', 'Mobile Number': '9000010180' };
/**
 * The nomination below refers to her as `Lata Raman(Mother)`, so a change of name or relation must
 * be made in both places.
 */
const mother = { 'First Name': 'Lata', 'Last Name': 'Raman', 'Date of Birth': '21/05/1970', ...place };

/** The mandatory sections before HR can forward a candidate. */
const kit: Kit = {
  Coordinates: {
    Present: home,
    Permanent: home,
    Emergency: { Name: 'Lata Raman', Relation: 'Mother', ...home },
  },
  'Identity Proofs': { PAN: { 'PAN Number': 'CRWPD1018M', 'Name on PAN Card': name } },
  Family: {
    Family: { Relation: 'Mother', ...mother },
    Nomination: { Plan: 'Gratuity', 'Family Member': 'Lata Raman(Mother)', 'Share (%)': '100' },
  },
};

/** On phones, these items are in the bar. */
const go = (page: Page, item: string) => button(page.getByRole('navigation', { name: 'Menu' }), item).click();

/**
 * The click fails if more than one row contains the name, so the test relies on having a single
 * candidate with it.
 */
async function openPerson(hr: Page): Promise<void> {
  await go(hr, 'Candidate Upload');
  await hr.getByLabel('Search Candidate').fill(name);
  await hr.locator('.candidate-row', { hasText: name }).click();
  // Several elements can match, and waiting for them all as one would be an error. The wait lets
  // callers press the candidate's buttons straight away.
  await hr.locator('.navigate_form_h').first().waitFor();
}

/** The number of accepted offers in HR's statistics. */
async function countAccepted(hr: Page): Promise<number> {
  await go(hr, 'Statistics');
  const way = hr.getByRole('button', { name: 'Job Offer Accepted' });
  return leadingNumber(await way.innerText());
}

// Both pages stay open for the whole test, and each step needs what the previous ones have saved,
// so the order of the blocks cannot change.
test('Priya applies for a job, accepts the offer, and gets her joining date', async () => {
  const { page: hr, errors } = await application.visit('/', desk);
  await logInEmployer(hr);
  // The starting value makes the later check independent of offers that were accepted before: if
  // it is 7 here, it must be 8 afterwards.
  const accepted = await countAccepted(hr);

  // Priya applies.
  const { page: priya, errors: hers } = await application.visit(poster);
  await priya.getByRole('link', { name: 'View job and apply' }).click();
  await verifyContact(priya, '91 98123 45670');
  await chooseAttributes(priya);
  await typeDetails(priya);
  await priya.getByLabel('First Name').fill('Priya');
  await priya.getByLabel('Last Name').fill('Raman');
  await saveDetails(priya);
  await fillResume(priya);
  await fillDocuments(priya);
  await acknowledge(priya);
  // The exact match ignores longer texts that contain the word. Without this wait, HR could search
  // for Priya before her application has arrived.
  await priya.getByText('Applied', { exact: true }).waitFor();

  // HR completes her joining kit and sends an offer.
  await openPerson(hr);
  await fillSections(hr, kit);
  await button(hr, 'Forward to Salary Fitment').click();
  await expectAlert(hr, 'Candidate has been moved to Salary Fitment stage');
  await button(hr, 'Compensation & Benefits').click();
  await saveSalary(hr, '900000', 'this offer goes to Priya');
  await expectAlert(hr, 'the offer has been sent');

  await comeBack(priya);
  // `count()` returns at once, so polling gives the page time to mark the stages.
  await expect.poll(() => priya.locator('.stages li.done').count()).toBe(4);
  await button(priya, 'Okay').click();
  await logInCandidate(priya, '4002');
  await button(priya, 'View Offer').click();
  // HR typed 900000. The candidate sees it with Indian grouping, where only the last three digits
  // form a group of three: 9,00,000.
  await priya.getByText('9,00,000').waitFor();
  await priya.goBack();

  await button(priya, 'Accept').click();
  await priya.getByLabel('Remarks').fill('See you soon');
  await button(priya, 'Proceed').click();
  await sign(priya);
  await button(priya, 'Preview').click();
  await button(priya, 'Save and Go next').click();
  await button(priya, 'Start').click();
  await recordAnswers(priya);
  await button(priya, 'Finish').click();
  await button(priya, 'Submit').click();
  await button(priya, 'Yes').click();
  await expectAlert(priya, 'Verificaton done successfully.');
  // HR opens the statistics again only after Priya's final confirmation, so the count must include
  // her.
  expect(await countAccepted(hr)).toBe(accepted + 1);

  // They chat.
  await button(priya, 'Connect with your team').click();
  await button(priya, 'Chat Leena Kuriakose').click();
  await priya.getByRole('textbox').fill('May I bring my dog?');
  await priya.getByRole('textbox').press('Enter');
  await go(hr, 'Home');
  await hr.getByText('Recent Chats').click();
  await hr.getByText('May I bring my dog?').click();
  await hr.getByRole('textbox').fill('On Fridays!');
  await hr.getByRole('textbox').press('Enter');
  // Priya's page is not reloaded or left after her question, so the reply has to appear in the
  // chat that is already open.
  await priya.locator('.bubble', { hasText: 'On Fridays!' }).waitFor();
  await button(priya, 'Back').click();

  // Priya adds her bank details, with an interruption.
  await go(priya, 'My Profile');
  await button(priya, 'Bank Details Pending').click();
  // Only two of the fields are filled, and she leaves without finishing the section.
  await fill(priya, { Bank: 'Lighthouse Bank', 'Account Number': '123456789012' });
  await button(priya, 'Back').click();
  await go(priya, 'Home');
  await go(priya, 'My Profile');
  // Bank and account number are left out here because she typed them before the interruption.
  await fillSections(priya, {
    'Bank Details': {
      '': {
        Branch: 'Pune, Koregaon Park',
        'Account Type': 'Salary',
        'Account Holder Name': name,
        'IFSC Code': 'LHTB0000012',
      },
    },
  });

  // She submits her documents, and HR rejects one.
  await go(priya, 'Documents');
  await pick(priya, 'Add files: Passport size photograph', picture('face.svg'));
  await pick(priya, 'Add files: Degree certificate', dummyFile('degree.pdf'));
  await pick(priya, 'Add files: Bank account proof', dummyFile('bank.pdf'));
  await button(priya, 'Submit').click();
  await expectAlert(priya, 'Your documents have been submitted for verification');
  await typeAddress(hr, '#candidateList');
  await hr.locator('.candidate-row', { hasText: name }).click();
  // The remark is saved before the rejection, and Priya must later read it on her own page.
  await button(hr, 'Remark: Degree certificate').click();
  await hr.getByRole('dialog').getByRole('textbox').fill('The seal is not readable.');
  await button(hr, 'Save').click();
  await button(hr, 'Reject: Degree certificate').click();
  // Waiting for `Verified` in the same card finishes one decision before the next begins.
  const accept = async (document: string) => {
    await button(hr, `Accept: ${document}`).click();
    await hr.locator('.document-card', { hasText: document }).getByText('Verified').waitFor();
  };
  // The degree certificate is missing from this list because HR has just rejected it. It is
  // accepted after Priya has replaced it.
  for (const document of ['Passport size photograph', 'Proof of identity', 'Bank account proof']) {
    await accept(document);
  }

  await comeBack(priya);
  await priya.getByText('The seal is not readable.').waitFor();
  await pick(priya, 'Add files: Degree certificate', dummyFile('better.pdf'));
  await button(priya, 'Submit').click();
  await expectAlert(priya, 'Your documents have been submitted for verification');
  await comeBack(hr);
  await hr.getByText('Verification Pending').waitFor();
  await accept('Degree certificate');
  await comeBack(priya);
  await priya.getByText('All documents are verified').waitFor();

  // HR sets the joining date, and Priya sees the days until then.
  await go(priya, 'Home');
  await priya.getByText('Days to Join').waitFor();
  // A day has 86,400,000 milliseconds, and `en-GB` writes the day first: on 25 March, this gives
  // 05/04 and the year.
  const first = new Date(Date.now() + 11 * 86_400_000).toLocaleDateString('en-GB');
  await openPerson(hr);
  await button(hr, 'Generate Employee Code Pending').click();
  await fill(hr, {
    'Official EmailID': 'priya@larkfield.example',
    'Date of Joining': first,
    'Date of Confirmation': first,
    'Account Number': '1234 5678 9012 3456',
    'Aadhaar Number': '2345-6789-0123',
    'Account Holder Name': 'Priya Raman',
    PAN: 'CRWPD1018M',
  });
  await button(hr, 'Generate Employee Code').click();
  // Priya has accepted a date with her offer, so HR must confirm the replacement before the code
  // is generated.
  await hr.getByText('you replace the joining date that the candidate has accepted').waitFor();
  await button(hr, 'Yes').click();
  await expectAlert(hr, 'Employee code generated successfully!');
  // If the call was never made, the default leaves `sent` undefined, and the next line fails as a
  // normal expectation instead of an error while unpacking.
  const [{ fields: sent } = {}] = await application.calls('CreateJoiningConfirmation');
  // The spaces and hyphens typed above must be gone from the request: `2345-6789-0123` is sent as
  // 234567890123.
  expect(sent).toMatchObject({ AccountNumber: '1234567890123456', AadhaarNumber: '234567890123' });
  await comeBack(priya);
  // The date was set 11 days ahead. The word boundary keeps a number such as 110 from matching.
  await expect.poll(() => priya.locator('.days-ring').innerText()).toMatch(/^11\b/);

  await go(priya, 'My Profile');
  const printed = await documentOpenedBy(priya, () => button(priya, 'Print Joining Kit').click());
  expect(printed).toContain(`Joining kit of ${name}`);
  // Checked last, so that errors from any step on either page fail the test.
  expect([...errors, ...hers]).toEqual([]);
});
