// The offer and what follows: accepting, rejecting, a deadline that runs out, and the company's own words.
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, logInCandidate, phone, serveApplication } from './harness';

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
  await page.waitForFunction(() => (document.querySelector('video')?.duration ?? 0) > 1);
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

test('an offer counts down by the second, runs out, and asks for an extension', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1009');
  const time = await page.getByRole('timer').innerText();
  expect(time).toMatch(/^0[45] : \d\d : \d\d$/);
  await page.getByText(time).waitFor({ state: 'detached' });

  const expired = page.getByText('EXPIRED').waitFor();
  await application.server('clock', { ahead: 6 * 3_600_000 });
  // The next answer of the servers tells the page how late it is.
  await page.getByRole('button', { name: 'Reject', exact: true }).click();
  await expired;
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByText('Offer Extension Expiry in 5 days').waitFor();
  expect(await page.getByRole('button', { name: 'Accept', exact: true }).isDisabled()).toBe(true);

  // It arrives, and the answer is lost: the truth is told all the same.
  await page.route('**/RequestForOfferExtension', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await page.getByRole('button', { name: 'Request Extension' }).click();
  await page.getByText('Request sent for extension successfully').waitFor();
  await page.getByRole('button', { name: 'Okay' }).click();
  await page.getByText('Extension request is pending for approval.').waitFor();
});

test('in the training workflow, accepting leaves the joining date for later', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1006', 'TARV');
  await page.getByRole('button', { name: 'Accept Offer' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByText('Thank you for accepting the offer').waitFor();
  await page.getByRole('button', { name: 'Okay' }).click();
  expect(await page.getByRole('button', { name: 'Offer Accepted' }).isDisabled()).toBe(true);
  expect(await page.getByRole('button', { name: 'Update tentative joining date' }).isEnabled()).toBe(true);
});

test('a staged candidate proceeds to the documents, and finds the offer still open', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1007', 'TARV');
  await page.getByRole('button', { name: 'Proceed' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('heading', { name: 'Your documents' }).waitFor();
  await page.goBack();
  await page.getByRole('button', { name: 'Accept Offer' }).waitFor();
});

test('what a company writes keeps its form, does no harm, and stays inside the page', async () => {
  const { page, errors } = await application.visit();
  const CompanyInfo = `<h2>We are <em>Larkfield</em></h2>
    <img src="x" onerror="window.harmed = true"><script>window.harmed = true</script>
    <a href="javascript:window.harmed = true">Read more</a>
    <div style="position: fixed; inset: 0; color: green">Green</div>
    <form><input placeholder="Password"></form>
    <table width="1200"><tr><td>Monday</td><td>Breakfast</td></tr></table>`;
  await application.server('fault', { operation: 'GetCompanyInfo', reply: { DataList: [{ CompanyInfo }] } });
  await logInCandidate(page, '1002');
  await page.getByRole('button', { name: 'Know about Larkfield Ferries' }).click();
  await page.getByRole('heading', { name: 'We are Larkfield' }).waitFor();
  await page.getByText('Read more').click();
  const green = page.getByText('Green');
  expect(await green.evaluate((element) => getComputedStyle(element).position)).toBe('static');
  expect(await page.getByPlaceholder('Password').count()).toBe(0);
  expect(await page.evaluate(() => 'harmed' in window)).toBe(false);
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(phone.width);
  expect(errors).toEqual([]);
});

test('long words and large text leave the greeting whole', async () => {
  const { page } = await application.visit();
  await page.addStyleTag({ content: 'html { font-size: 200% !important }' });
  const candidateFirstName = 'Wolfeschlegelsteinhausenbergerdorff';
  await page.route('**/*GetApplicantInfo*', async (route) => {
    const reply = await route.fetch();
    const { data, ...rest } = await reply.json();
    await route.fulfill({ response: reply, json: { ...rest, data: { ...data, candidateFirstName } } });
  });
  const cutOff = () =>
    page.locator('.welcome').evaluate((card) => {
      const { left, right } = card.getBoundingClientRect();
      return [...card.querySelectorAll('*')].filter((part) => {
        const place = part.getBoundingClientRect();
        return place.left < left || place.right > right;
      }).length;
    });
  await logInCandidate(page, '1001');
  await page.getByText('Congratulations!').waitFor();
  expect(await cutOff()).toBe(0);
  await page.getByRole('button', { name: 'Accept', exact: true }).click();
  await page.getByLabel('Remarks').fill('With joy');
  await page.getByLabel('Remarks').press('Enter');
  await page.getByText('Days to Join').waitFor();
  expect(await cutOff()).toBe(0);
});

test('a company page that does not load can be asked for again, and nobody is logged out', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  await application.server('fault', { operation: 'GetCompanyInfo', status: 500 });
  await application.server('fault', { operation: 'GetCompanyInfo', reply: { Message: 'No page' } });
  await page.getByRole('button', { name: 'Know about Larkfield Ferries' }).click();
  await page.getByRole('button', { name: 'Okay' }).click();
  await page.getByText('About VelkHR').waitFor();
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByRole('button', { name: 'Try again' }).waitFor({ state: 'detached' });
  await page.getByText('About VelkHR').waitFor();
  await page.goBack();
  await page.getByText('Days to Join').waitFor();
  await page.goForward();
  await page.getByText('Quiet boats for busy rivers').waitFor();
});

test('pages stand still while a slow server fills them', async () => {
  const { page } = await application.visit();
  await logInCandidate(page, '1002');
  // Movement soon after a tap is the tap's own; what a server brings later should move nothing.
  await page.route(/GetCompanyInfo|\/demo\//, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 700));
    await route.continue();
  });
  const company = page.getByRole('button', { name: 'Know about Larkfield Ferries' });
  // The first screen has moved into its place once its buttons can be tapped.
  await company.click({ trial: true });
  const opened = await page.evaluate(() => performance.now());
  await company.click();
  await page.getByText('Quiet boats for busy rivers').waitFor();
  await page.waitForFunction(() => (document.querySelector('video')?.duration ?? 0) > 1);
  const moved = await page.evaluate(
    (since) =>
      new Promise<number>((resolve) => {
        const sum = (list: PerformanceObserverEntryList) => {
          const shifts = list.getEntries() as (PerformanceEntry & {
            value: number;
            hadRecentInput: boolean;
          })[];
          const counted = shifts.filter((shift) => shift.startTime > since && !shift.hadRecentInput);
          resolve(counted.reduce((total, { value }) => total + value, 0));
        };
        new PerformanceObserver(sum).observe({ type: 'layout-shift', buffered: true });
        setTimeout(resolve, 500, 0);
      }),
    opened,
  );
  expect(moved).toBeLessThan(0.01);
});
