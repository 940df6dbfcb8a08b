// The first page after the login, for all demonstration logins.
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { seedCandidates } from '../server/data/candidates';
import {
  type Application,
  desk,
  logInCandidate,
  logInEmployer,
  phone,
  serveApplication,
  type Visit,
} from './harness';

/**
 * Assigned in beforeAll, because a server cannot be awaited while the tests are being collected.
 * Code outside hooks and tests must not use it.
 */
let application: Application;
beforeAll(async () => {
  application = await serveApplication();
});
// Hooks of the nested groups run before this one, so their pages are closed before the application
// is.
afterAll(() => application.close());

/**
 * An empty address stands for a URL without a fragment, which is what a refused login leaves
 * behind.
 */
const landings: readonly (readonly [login: string, address: string, text: string])[] = [
  ['DEMO 1001', '#home', 'Congratulations!'],
  ['DEMO 1002', '#dashboard', 'Days to Join'],
  ['DEMO 1003', '#home', 'Update tentative joining date'],
  ['DEMO 1004', '', 'Your login has been deactivated'],
  ['DEMO 1005', '#document_upload', 'Pending'],
  ['TARV 1006', '#home', 'Accept Offer'],
  ['TARV 1007', '#home', 'Proceed'],
  ['TARV 1008', '#home', 'Update tentative joining date'],
  ['DEMO 1009', '#home', 'Offer Acceptance Expiry in'],
  ['DEMO 1010', '#home', 'Request Extension'],
  ['DEMO 1011', '#home', 'Extension request is pending for approval.'],
  ['DEMO 1012', '#showStatus', 'Please click on proceed to upload the documents required.'],
  ['DEMO 1013', '#candidateStageStatus', 'Application Status'],
  ['DEMO 1014', '#home', 'Congratulations!'],
  ['DEMO 1016', '#dashboard', 'Days to Join'],
  ['DEMO 1017', '#home', 'Offer extension period has been expired.'],
  ['DEMO 1018', '#dashboard', 'Days to Join'],
  ['DEMO 1020', '#document_upload', 'Pending'],
  ['DEMO 1021', '#dashboard', 'Days to Join'],
  ['DEMO 1024', '#home', 'Congratulations!'],
  ['TARV 1025', '#dashboard', 'Days to Join'],
  ['TARV 1026', '#home', 'Update tentative joining date'],
  ['TARV 1027', '#home', 'Reject'],
  ['FIXED 2001', '#dashboard', 'Days to Join'],
  ['FIXED 2002', '#dashboard', 'Days to Join'],
  ['TARV E300', '#employerDashboard', 'Welcome, Renata'],
  ['DEMO E100', '#employerDashboard', 'Welcome, Leena Rose Kuriakose'],
  ['FIXED E200', '#employerDashboard', 'What would you like to do today?'],
];

test('the list contains every candidate who can log in', () => {
  const candidates = seedCandidates(new Date()).filter(({ deactivated }) => !deactivated);
  const logins = candidates.map(({ company, id }) => `${company.code} ${id}`);
  // This checks one direction: a seeded candidate without a row fails the test, while additional
  // rows, such as those of the employers, are allowed.
  expect(landings.map(([login]) => login)).toEqual(expect.arrayContaining(logins));
});

describe.each([
  ['a browser', '/', desk],
  ['a phone', '/android.html', phone],
])('in %s', (_, start, size) => {
  // One page serves all rows of a group, so a row has to remove what the previous login left
  // behind.
  let visit: Visit;
  beforeAll(async () => {
    // Without the quick PIN, phones use the one-time password too.
    visit = await application.visit(start, size, { enableQuickPin: false });
  });
  afterAll(() => visit.page.context().close());

  test.each(landings)('%s opens "%s" with "%s"', async (login, address, text) => {
    const { page, errors } = visit;
    // replaceState drops the fragment without a hashchange event, so the screen still open does
    // not react. The path stays, which keeps the phone on its own start page.
    await page.evaluate(() => {
      localStorage.clear();
      history.replaceState(null, '', location.pathname);
    });
    await page.reload();
    // 'TARV E300' becomes the company TARV and the code E300, and the E selects the employer's
    // form.
    const [company, code = ''] = login.split(' ');
    if (code.startsWith('E')) await logInEmployer(page, code, company);
    else await logInCandidate(page, code, company);
    // The text is awaited first because the address below is read once, without retrying.
    await page.getByText(text).first().waitFor();
    expect(new URL(page.url()).hash).toBe(address);
    expect(errors).toEqual([]);
  });
});
