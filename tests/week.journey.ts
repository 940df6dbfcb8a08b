// The week in which Priya gets her job: she with a phone, Leena from HR at a desk. What one does, the other sees.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { record, sign } from './acceptance-steps';
import { serveAfresh } from './afresh';
import { paper, pick, picture } from './file-steps';
import { desk, logInCandidate, logInEmployer } from './harness';
import { fill, fillSections, type Kit } from './kit-steps';
import {
  acknowledge,
  chooseAttributes,
  fillDocuments,
  fillResume,
  poster,
  proveContact,
  saveDetails,
  typeDetails,
} from './recruitment-steps';
import { button, paperBehind, told, typeAddress } from './steps';

const application = await serveAfresh('loose');

const name = 'Priya Raman';
const place = { Country: 'India', State: 'Kerala', City: 'Kochi' };
const home = { Address: '12 Jetty Lane', ...place, 'Pin Code': '682001', 'Mobile Number': '9000010180' };
const mother = { 'First Name': 'Lata', 'Last Name': 'Raman', 'Date of Birth': '21/05/1970', ...place };

/** Without it HR cannot send anybody on. */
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

/** By the menu, which a phone keeps closed. */
async function go(page: Page, item: string): Promise<void> {
  if (page.viewportSize()?.width !== desk.width) await page.locator('#menuBtn').click();
  await page.locator('nav.menu li button', { hasText: item }).click();
}

/** From another tab, or with the phone out of the pocket. */
const comeBack = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

async function openPerson(hr: Page): Promise<void> {
  await go(hr, 'Candidate Upload');
  await hr.getByLabel('Search Candidate').fill(name);
  await hr.locator('.candidate-row', { hasText: name }).click();
  await hr.locator('.navigate_form_h').first().waitFor();
}

/** How many have accepted their offer, as HR counts them. */
async function countAccepted(hr: Page): Promise<number> {
  await go(hr, 'Statistics');
  const way = hr.getByRole('button', { name: 'Job Offer Accepted' });
  return Number.parseInt(await way.innerText(), 10);
}

test('from the poster to the days before the first one', { timeout: 240_000 }, async () => {
  const { page: hr, errors } = await application.visit('/', desk);
  await logInEmployer(hr);
  const accepted = await countAccepted(hr);

  // She applies on the way home.
  const { page: priya, errors: hers } = await application.visit(poster);
  await priya.getByRole('link', { name: 'View job and apply' }).click();
  await proveContact(priya, '91 98123 45670');
  await chooseAttributes(priya);
  await typeDetails(priya);
  await priya.getByLabel('First Name').fill('Priya');
  await priya.getByLabel('Last Name').fill('Raman');
  await saveDetails(priya);
  await fillResume(priya);
  await fillDocuments(priya);
  await acknowledge(priya);
  await priya.getByText('Applied', { exact: true }).waitFor();

  // HR finds her, completes what is missing, and agrees on the salary.
  await openPerson(hr);
  await fillSections(hr, kit);
  await button(hr, 'Forward to Salary Fitment').click();
  await told(hr, 'Candidate has been moved to Salary Fitment stage');
  await button(hr, 'Compensation & Benefits').click();
  await hr.getByLabel('Enter CTC Amount').fill('900000');
  await button(hr, 'Generate & Submit').click();
  await told(hr, 'the offer has been sent');

  await comeBack(priya);
  await expect.poll(() => priya.locator('.stages li.done').count()).toBe(4);
  await button(priya, 'Okay').click();
  await logInCandidate(priya, '4002');
  await button(priya, 'View Offer').click();
  await priya.getByText('9,00,000').waitFor();
  await priya.goBack();

  await button(priya, 'Accept').click();
  await priya.getByLabel('Remarks').fill('See you soon');
  await button(priya, 'Proceed').click();
  await sign(priya);
  await button(priya, 'Preview').click();
  await button(priya, 'Save and Go next').click();
  await button(priya, 'Start').click();
  await record(priya);
  await button(priya, 'Finish').click();
  await button(priya, 'Submit').click();
  await button(priya, 'Yes').click();
  await told(priya, 'Verificaton done successfully.');
  expect(await countAccepted(hr)).toBe(accepted + 1);

  // She asks, and has an answer.
  await button(priya, 'Connect with your team').click();
  await button(priya, 'Chat Leena Kuriakose').click();
  await priya.getByRole('textbox').fill('May I bring my dog?');
  await priya.getByRole('textbox').press('Enter');
  await go(hr, 'Home');
  await hr.getByText('Recent Chats').click();
  await hr.getByText('May I bring my dog?').click();
  await hr.getByRole('textbox').fill('On Fridays!');
  await hr.getByRole('textbox').press('Enter');
  await priya.locator('.bubble', { hasText: 'On Fridays!' }).waitFor();
  await button(priya, 'Back').click();

  // Her account, with an interruption.
  await go(priya, 'My Profile');
  await button(priya, 'Bank Details Pending').click();
  await fill(priya, { Bank: 'Lighthouse Bank', 'Account Number': '123456789012' });
  await button(priya, 'Back').click();
  await go(priya, 'Home');
  await go(priya, 'My Profile');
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

  // Her papers, of which one comes back.
  await go(priya, 'Documents');
  await pick(priya, 'Add files: Passport size photograph', picture('face.svg'));
  await pick(priya, 'Add files: Degree certificate', paper('degree.pdf'));
  await pick(priya, 'Add files: Bank account proof', paper('bank.pdf'));
  await button(priya, 'Submit').click();
  await told(priya, 'Your documents have been submitted for verification');
  await typeAddress(hr, '#candidateList');
  await hr.locator('.candidate-row', { hasText: name }).click();
  await button(hr, 'Remark: Degree certificate').click();
  await hr.getByRole('dialog').getByRole('textbox').fill('The seal is not readable.');
  await button(hr, 'Save').click();
  await button(hr, 'Reject: Degree certificate').click();
  const accept = async (document: string) => {
    await button(hr, `Accept: ${document}`).click();
    await hr.locator('.document-card', { hasText: document }).getByText('Verified').waitFor();
  };
  for (const document of ['Passport size photograph', 'Proof of identity', 'Bank account proof']) {
    await accept(document);
  }

  await comeBack(priya);
  await priya.getByText('The seal is not readable.').waitFor();
  await pick(priya, 'Add files: Degree certificate', paper('better.pdf'));
  await button(priya, 'Submit').click();
  await told(priya, 'Your documents have been submitted for verification');
  await comeBack(hr);
  await hr.getByText('Verification Pending').waitFor();
  await accept('Degree certificate');
  await comeBack(priya);
  await priya.getByText('All documents are verified').waitFor();

  // Her first day has a date, which she counts the days to.
  await go(priya, 'Home');
  await priya.getByText('Days to Join').waitFor();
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
  await told(hr, 'Employee code generated successfully!');
  const [{ fields: sent } = {}] = await application.calls('CreateJoiningConfirmation');
  expect(sent).toMatchObject({ AccountNumber: '1234567890123456', AadhaarNumber: '234567890123' });
  await comeBack(priya);
  await expect.poll(() => priya.locator('.days-ring').innerText()).toMatch(/^11\b/);

  await go(priya, 'My Profile');
  const printed = await paperBehind(priya, () => button(priya, 'Print Joining Kit').click());
  expect(printed).toContain(`Joining kit of ${name}`);
  expect([...errors, ...hers]).toEqual([]);
});
