// The offer and what follows: accepting, rejecting, a deadline that has passed, and the company's own page.
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, logInCandidate, serveApplication } from './harness';

let application: Application;
beforeAll(async () => {
  application = await serveApplication();
});
beforeEach(() => application.server('reset'));
afterAll(() => application.close());

test('1001 accepts, counts the days to join, and gets to know the company', async () => {
  const { page, errors } = await application.visit();
  await logInCandidate(page, '1001');
  await page.getByRole('button', { name: 'Accept', exact: true }).click();
  expect(await page.getByLabel('Joining date').inputValue()).toMatch(/^\d+ \w{3}, \d{4}$/);
  await page.getByLabel('Remarks').fill('I am looking forward to it');
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByText('Days to Join').waitFor();
  await page.getByRole('button', { name: 'Know about Larkfield Ferries' }).click();
  await page.getByText('Quiet boats for busy rivers').waitFor();
  expect(await page.locator('video').isVisible()).toBe(true);
  expect(errors).toEqual([]);

  const again = await application.visit();
  await logInCandidate(again.page, '1001');
  await again.page.getByText('Days to Join').waitFor();
});

test('1001 rejects with a reason; a refused decision keeps what was typed', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1001');
  await page.getByRole('button', { name: 'Reject', exact: true }).click();
  await page.getByLabel('Reason').selectOption('Personal reasons');
  await page.getByLabel('Remarks').fill('Thank you all the same');
  await application.server('fault', {
    operation: 'SaveOfferedDetails',
    reply: { DataList: [{ Status: 'FAILED' }] },
  });
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByText('Something went wrong').waitFor();
  await page.getByRole('button', { name: 'Okay' }).click();
  expect(await page.getByLabel('Remarks').inputValue()).toBe('Thank you all the same');
  await page.getByRole('button', { name: 'Submit' }).click();
  await page.getByText('Your reject concern has been submitted').waitFor();
  await page.getByRole('button', { name: 'Okay' }).click();
  await page.getByLabel('Subscription ID').waitFor();
});

test('an expired offer asks for an extension, and remembers that it did', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1010');
  await page.getByText('Offer Extension Expiry in 3 days').waitFor();
  expect(await page.getByRole('button', { name: 'Accept', exact: true }).isDisabled()).toBe(true);
  await page.getByRole('button', { name: 'Request Extension' }).click();
  await page.getByText('Request sent for extension successfully').waitFor();
  await page.getByRole('button', { name: 'Okay' }).click();
  await page.goto(`${application.address}/#company_info`);
  await page.getByText('Quiet boats for busy rivers').waitFor();
  await page.goBack();
  await page.getByText('Extension request is pending for approval.').waitFor();
});

test('a company page that does not load can be asked for again, and nobody is logged out', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  await application.server('fault', { operation: 'GetCompanyInfo', status: 500 });
  await page.getByRole('button', { name: 'Know about Larkfield Ferries' }).click();
  await page.getByRole('button', { name: 'Okay' }).click();
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByText('Quiet boats for busy rivers').waitFor();
});
