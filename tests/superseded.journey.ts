// The screens in `src/superseded/`. No button leads there, so they are opened by name.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { dummyFile, pick } from './file-steps';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { startApplication } from './start-application';
import { addressOpenedBy, button, documentOpenedBy, expectAlert } from './steps';

/**
 * Starts one application that all tests of this module share, while `visit` gives them their
 * pages. The tests log in, wait for something on the first screen, and then call the page's own
 * controller through `open`. Requests that the server has received can be looked up afterwards,
 * and faults are set just before the step that should meet them.
 */
const application = await startApplication();

/**
 * The function given to `evaluate` runs in the page and cannot see variables of the test, so name
 * and values travel as one argument and have to be serializable.
 */
async function open(page: Page, operation: 'loadPage' | 'showPopup', ...values: unknown[]): Promise<void> {
  await page.evaluate(
    async ([name, given]) => {
      await window.App.loadConsole();
      // `void` drops the result, so `open` returns before the screen or popup is ready. Callers
      // have to wait for something that it shows. If the controller has no such method, nothing
      // happens here, and that later wait times out.
      void window.App.controller[name]?.(...given);
    },
    [operation, values] as const,
  );
}

const loadPage = (page: Page, name: string) => open(page, 'loadPage', name);

test('earlier/documentUpload saves each file immediately, in place of a rejected one', async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInCandidate(page, '1002');
  await page.locator('.my_profile_btn_h').waitFor();
  await loadPage(page, 'earlier/documentUpload');
  await pick(page, 'Add files: Degree certificate', dummyFile('degree.pdf'));
  const view = button(page, 'View: Degree certificate');
  // The click is handed over as a function, because `addressOpenedBy` has to listen before the
  // window opens. A click made earlier could send its request unnoticed.
  expect(await addressOpenedBy(page, () => view.click())).toMatch(/\/documents\/.+\/degree\.pdf$/);
  expect(await application.calls('PreviewChecklistDocumentDetails')).toHaveLength(1);
  expect(errors).toEqual([]);
});

test('a candidate logs in with a one-time password from Aadhaar and a pin code', async () => {
  const { page, errors } = await application.visit('/', phone);
  await logInCandidate(page, '1002');
  await page.locator('.my_profile_btn_h').waitFor();
  await loadPage(page, 'earlier/userLogin');
  await page.getByLabel('Subscription ID').fill('DEMO');
  await page.getByLabel('Applicant ID').fill('1001');
  await button(page, 'OTP').click();
  // A wrong code comes first. The alert has to be closed before the form can be used again, which
  // `expectAlert` does.
  await page.locator('.read_otp_val_h').fill('54321');
  await page.getByLabel('Pin Code').fill('682 001');
  await button(page, 'Accept').click();
  await expectAlert(page, 'Entered OTP is invalid');
  // Set after the wrong code has been refused, so that the fault hits the login that the right
  // code starts. The page then offers another try, and "Yes" has to reach the home screen without
  // typing anything again.
  await application.server('fault', { operation: 'GetApplicantInfo', status: 500 });
  await page.locator('.read_otp_val_h').fill('12345');
  await button(page, 'Accept').click();
  await page.getByText('Do you want to try again?').waitFor();
  await button(page, 'Yes').click();
  await page.waitForURL(/#home/);
  await button(page, 'Menu').click();
  await page.getByText('Aadhaar verified').waitFor();
  expect(errors).toEqual([]);
});

test('an employee views attendance and leave requests, and sends wishes to a colleague', async () => {
  const { page, errors } = await application.visit('/', phone);
  await logInEmployer(page);
  await page.locator('.employer_tiles').waitFor();
  // Both requests below get the same title, and differ in the model, whose codes tell the popup
  // what to show.
  const showTransaction = (selectedModel: object) =>
    open(page, 'showPopup', 'viewTransaction', { title: 'Outdoor duty', selectedModel });
  await showTransaction({ ModuleCode: 'TNA', SubModuleCode: 'Outdoor', RequestID: 7 });
  const duty = page.getByRole('dialog', { name: 'Outdoor duty' });
  // The dialog can be there before its data, so the text is polled until it is right.
  await expect.poll(() => duty.locator('.working_hours_h').innerText()).toBe('8.5');
  await duty.getByText('Mr. Samir Khoury').waitFor();
  await button(page, 'Close').click();

  await showTransaction({ ModuleCode: 'lms', SubModuleCode: 'lms', RequestID: 8, LeaveSubTypeId: 3 });
  // The title passed in is still "Outdoor duty", but a leave request is expected under a name of
  // its own.
  const leave = page.getByRole('dialog', { name: 'Casual Leave Approval' });
  await expect.poll(() => leave.locator('.tr_reason_h').innerText()).toBe('Family');
  // The document is fetched again by the test itself, and its first characters show that it is a
  // PDF and not an error page.
  expect(await documentOpenedBy(page, () => button(page, 'Boarding pass.pdf').click())).toMatch(/^%PDF-/);
  await button(page, 'Close').click();

  await loadPage(page, 'employeeConnect');
  // The last colleague has no e-mail address and the first one has, so the two clicks cover the
  // refusal and the letter.
  await button(page, 'Send wishes').last().click();
  await expectAlert(page, 'Email ID not found for Ingrid Solberg');
  await button(page, 'Send wishes').first().click();
  const letter = page.getByRole('link', { name: 'Open in e-mail app' });
  // Following a `mailto:` link would start an e-mail program. The listener cancels that, and is
  // added in the same call as the click, so that it is in place in time.
  await letter.evaluate((link: HTMLAnchorElement) => {
    link.addEventListener('click', (event) => event.preventDefault());
    link.click();
  });
  // A missing `href` becomes an empty text, which fails the comparison with a readable message.
  // The flag `s` lets `.+` run across the line breaks of the letter.
  expect(decodeURIComponent((await letter.getAttribute('href')) ?? '')).toMatch(
    /^mailto:samir@larkfield.example\?subject=A Very Happy Birthday&body=Hi Samir Khoury,\n\nWishing .+Leena/s,
  );
  expect(errors).toEqual([]);
});

/**
 * The few parts of the page's global object that the next test touches. The cast goes through
 * `never` because TypeScript does not accept a direct one between unrelated types.
 */
interface Dashboard {
  App: {
    views: Record<string, { getEmployeeChatUserDetails(): Promise<void> }>;
    sessionVars: { EmployerChatDisplayName?: string };
  };
}

test('a chat account for HR is created only once', async () => {
  const { page } = await application.visit('/', desk);
  await logInEmployer(page);
  await page.getByText('Leena Rose Kuriakose').waitFor();
  await loadPage(page, 'earlier/employerDashboard');
  // `loadPage` does not wait for the view. Without this line, the `?.` in `find` could skip the
  // call silently and return nothing.
  await page.waitForFunction(() => 'earlier/employerDashboard' in (window as never as Dashboard).App.views);
  const find = () =>
    page.evaluate(async () => {
      const { App } = window as never as Dashboard;
      await App.views['earlier/employerDashboard']?.getEmployeeChatUserDetails();
      return App.sessionVars.EmployerChatDisplayName;
    });
  // The elements of the array are evaluated in order, so the second search starts after the first
  // has finished. It has to find the account instead of creating another.
  expect([await find(), await find()]).toEqual(['Leena Rose Kuriakose', 'Leena Rose Kuriakose']);
  const calls = await application.server<{ operation: string }[]>('calls');
  expect(calls.filter(({ operation }) => operation === 'CreateEmployeeChatUser')).toHaveLength(1);
});

test('HR resets a forgotten password', async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInEmployer(page);
  await page.locator('.employer_tiles').waitFor();
  await loadPage(page, 'forgotPassword');
  await page.getByLabel('Company Code').fill('DEMO');
  // Sent with the company code alone, to see the check of the employee code. The company code
  // stays in the form for the second attempt.
  await button(page, 'Send').click();
  await expectAlert(page, "Employee code can't be blank");
  await page.getByLabel('Employee Code').fill('E100');
  await button(page, 'Send').click();
  await page.getByRole('alertdialog', { name: 'Success' }).waitFor();
  expect(errors).toEqual([]);
});

test('phones offer files or the camera for documents', async () => {
  const { page, errors } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1005');
  await page.locator('.checklist').waitFor();
  await loadPage(page, 'older/documentUpload');
  await button(page, 'Add files: Bank account proof').click();
  // 2 * 2 ** 20 is 2,097,152 bytes, exactly 2 MB. The limit is "less than 2 MB", so this is the
  // smallest size that has to be refused.
  await pick(page, 'Files', dummyFile('statement.pdf', 2 * 2 ** 20));
  await expectAlert(page, 'statement.pdf: Document size should be less than 2 MB');
  // The refused file leaves nothing behind, so the choice between files and camera is opened anew.
  await button(page, 'Add files: Bank account proof').click();
  await button(page, 'Take Photo').click();
  await button(page, 'View: Bank account proof').waitFor();

  // In the earlier screen, a photo is sent together with a remark, which can be empty.
  await loadPage(page, 'earlier/documentUpload');
  await button(page, 'Add files: Degree certificate').click();
  await button(page, 'Take Photo').click();
  // `:visible` picks the remark form that is open, as the selector may match hidden ones too. The
  // remark itself is left empty.
  await page.locator('.docRemarks:visible .submit_upload_h').click();
  await button(page, 'View: Degree certificate').waitFor();
  expect(errors).toEqual([]);
});
