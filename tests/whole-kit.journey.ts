// The complete joining kit of a new candidate, with values that contain spaces and separators, as if they were pasted.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Reply } from '../src/contracts/operations';
import { pick, picture } from './file-steps';
import { desk, phone } from './harness';
import { fillSections, type Kit, openKit, openKitAsHr, value } from './kit-steps';
import { changeReplies } from './network';
import { startApplication } from './start-application';
import { button, documentOpenedBy, expectAlert } from './steps';

/**
 * All three tests share this application, but each visits it with new pages. The second test sets
 * up its own server first.
 */
const application = await startApplication();

const place = { Country: 'India', State: 'Kerala', City: 'Kochi' };
/**
 * The pin code and the mobile number contain spaces, and the latter also has a country code. The
 * kits use this address for several groups, so each of them receives such values.
 */
const home = {
  Address: '12 Jetty Lane',
  ...place,
  'Pin Code': '682 001',
  'Mobile Number': '+91 90000 10180',
};
const years = { 'From Year': '2015', 'To Year': '2018' };
/**
 * Kept apart from the place, so that the same person can live in India in two kits and abroad in
 * the third. The nominations refer to her by name and relation and must follow any change here.
 */
const lata = { 'First Name': 'Lata', 'Last Name': 'Kumar', 'Date of Birth': '21/05/1970' };
const mother = { ...lata, ...place };
const employment = { 'Company Name': 'Northern Consultancy Services', Designation: '2nd Officer' };
/**
 * The account number has spaces, and the IFSC code has one in front and one inside. The first test
 * checks that HR sees the account number without them.
 */
const bank = {
  Bank: 'Lighthouse Bank',
  Branch: 'Pune, Koregaon Park',
  'Account Type': 'Salary',
  'Account Number': '1234 5678 9012',
  'Account Holder Name': 'Ravi Kumar',
  'IFSC Code': ' LHTB 0000012',
};

/**
 * The keys are the labels on the screen, from section to group to field, so a renamed label must
 * be changed here as well. The family member comes before the nomination that names her.
 */
const configured: Kit = {
  'About Me': {
    Personal: {
      Title: 'Mr.',
      'First Name': 'Ravi',
      'Last Name': 'Kumar',
      Gender: 'Male',
      'Date of Birth': '05/03/1998',
      'Marital Status': 'Single',
      Nationality: 'Indian',
    },
    Contact: { 'Personal Email': 'ravi@mail.example ', 'Mobile Number': '91 90000 10180' },
  },
  Coordinates: {
    Present: home,
    Permanent: home,
    Emergency: { Name: 'Lata Kumar', Relation: 'Mother', ...home },
  },
  'Identity Proofs': { PAN: { 'PAN Number': 'CRWPD 1018 M', 'Name on PAN Card': 'Ravi Kumar' } },
  'Skills & Qualifications': {
    Qualification: { Qualification: 'High School', 'Full or Part Time': 'Full time', ...years },
    Skills: { Skill: '3D printing', ...years },
    Training: { Certificate: 'Safety Certificate', ...years },
    Languages: { Language: 'Malayalam', 'Mother tongue': true },
  },
  Family: {
    Family: { Relation: 'Mother', ...mother },
    Nomination: { Plan: 'Gratuity', 'Family Member': 'Lata Kumar(Mother)', 'Share (%)': '100' },
  },
  'Employment History': { '': { ...employment, 'From Date': '05/03/2020' } },
  'Bank Details': { '': bank },
};

/** Countries without states, banks without branches and streams without specializations leave nothing to choose. */
const abroad = { Country: 'Singapore' };
/**
 * Singapore's numbers have eight digits and are written here without a country code, unlike the
 * Indian ones in `home`.
 */
const phones = { 'Mobile Number': '9123 4567', 'Landline Number': '6123 4567' };
/**
 * There is a district but neither state nor city, because this country offers none to choose.
 */
const flat = { Address: '18 Harbour View', ...abroad, District: 'Bedok', 'Pin Code': '460018' };
/**
 * These forms take short month names. The fixed forms further down take full ones, such as `July`.
 */
const times = { 'From Month': 'Jul', 'From Year': '2015', 'To Month': 'May', 'To Year': '2018' };
/**
 * Shared by the qualification and the training, which ask the same questions about the course.
 * Skills only need `times`.
 */
const study = {
  'Full or Part Time': 'Full time',
  'School or Institute': 'Harbour School',
  University: 'Goa Coast University',
  ...times,
  'Month of the Exam': 'Jun',
  'Year of the Exam': '2018',
  ...abroad,
};

/** For a company that demands every answer. HR enters the bank account. */
const demanding: Kit = {
  'About Me': {
    Personal: {
      ...configured['About Me']?.Personal,
      'Middle Name': 'K.',
      "Father's Name": 'Mohan Kumar',
      'Name before Marriage': 'Kumar',
      'Date of Birth on your Certificates': '05/03/1998',
      'Country of Birth': 'Singapore',
      'Registered Mobile Number': '9123 4567',
      'Registered Email': 'ravi@mail.example',
      Religion: 'None',
      Category: 'General',
      'Identification Marks': 'None',
    },
    Contact: {
      'Personal Email': 'ravi@mail.example',
      'Another Email': 'kumar@mail.example',
      'Mobile Number': '9123 4567',
      'Another Mobile Number': '9123 4568',
      'Landline at Home': '6123 4567',
    },
  },
  Coordinates: {
    Present: { ...flat, ...phones },
    Permanent: { ...flat, ...phones },
    Emergency: { Name: 'Lata Kumar', Relation: 'Mother', ...flat, ...phones },
  },
  'Identity Proofs': configured['Identity Proofs'] ?? {},
  'Skills & Qualifications': {
    Qualification: { Qualification: 'High School', Stream: 'General Studies', ...study, Grade: 'A' },
    Skills: {
      Skill: 'Sailing',
      Level: 'Expert',
      ...times,
      'Last Used: Month': 'Jun',
      'Last Used: Year': '2018',
    },
    Training: {
      Certificate: 'Language Certificate',
      Stream: 'English',
      ...study,
      'Valid until': '05/03/2030',
    },
    Languages: {
      Language: 'Malayalam',
      'Can read it': true,
      'Can write it': true,
      'Can speak it': true,
      'Mother tongue': true,
    },
  },
  Family: {
    Family: {
      ...lata,
      ...abroad,
      'Middle Name': 'R.',
      Relation: 'Mother',
      Gender: 'Female',
      'Mobile Number': '9123 4568',
      'Financially dependent': true,
      Address: '18 Harbour View',
      Occupation: 'Teacher',
      Qualification: 'High School',
      Stream: 'General Studies',
      'Blood Group': 'O+',
    },
    Nomination: { ...configured.Family?.Nomination, 'Family Member': 'Lata R. Kumar(Mother)' },
  },
};

/**
 * The two sections that `demanding` leaves out. The bank has no branch to choose, and the current
 * job has no end date.
 */
const byHr: Kit = {
  'Employment History': {
    '': {
      ...employment,
      'From Date': '05/03/2020',
      'I still work here': true,
      Role: 'Deck',
      'Last Drawn Salary': '540000',
      'Reporting Manager': 'Maya Rao',
      'Company Website': 'www.northern.example',
      'Reason for Change': 'Moved',
    },
  },
  'Bank Details': {
    '': {
      Bank: 'Open Sea Online Bank',
      'Account Type': 'Salary',
      'Mode of Operation': 'Individual',
      'Account Number': '123456789012',
      'Account Holder Name': 'Ravi Kumar',
      'IFSC Code': 'PT50 0002 0123 1234 5678 9015 4',
    },
  },
};

/**
 * Separate from `years`, because the skills of the fixed forms have no such field.
 */
const pass = { 'Pass Year': '2018' };
const months = { 'From Month': 'July', 'To Month': 'May', 'Pass Month': 'June' };
/**
 * Adds a landline with brackets and a hyphen to the values that contain separators.
 */
const fixedHome = { ...home, 'Contact Number': '(0832) 245-6718' };

/**
 * The fixed forms have their own labels, for example `Postal` where the configured ones say
 * `Present`, so the kits cannot replace each other. Some values are harder to read here: a curly
 * apostrophe in the last name, a mobile number that starts with 0, and a salary with a currency
 * sign and commas.
 */
const fixed: Kit = {
  'About me': {
    Personal: {
      Salutation: 'Mr.',
      'First Name': 'Neel',
      'Last Name': 'D’Souza',
      'Date of Birth (Actual)': '5 March 1998',
      Gender: 'Male',
      'Marital Status': 'Single',
    },
    Contact: { 'Mobile No.': '090000 20020' },
  },
  'My Coordinates': {
    Postal: fixedHome,
    Residential: fixedHome,
    Emergency: { Name: 'Lata Kumar', ...fixedHome },
  },
  'Identity Proofs': {
    'Pan Card': { Number: 'CRWPD2002M', 'Name as per PAN Card': 'Neel Kamat' },
  },
  'Skills Qualification': {
    Qualification: { Qualification: 'High School', 'Qualification Mode': 'Full Time', ...years, ...pass },
    Skills: { 'Skill Name': 'Patience', ...years },
    Certificates: { ...years, ...months, ...pass },
    Languages: { Languages: 'Konkani' },
  },
  Family: {
    Members: { 'Family Member': 'Mother', ...mother, Address: '12 Jetty Lane' },
    Nominations: { 'Family Member:': 'Lata Kumar(Mother)', Gratuity: true, 'Gratuity (%)': '100' },
  },
  'Past Employments': { '': { ...employment, Role: 'Deck', 'Last Drawn Salary': '₹ 5,40,000' } },
  'Bank Details': { '': bank },
};

/** For a company abroad that makes every field mandatory. */
async function demandEverything(page: Page): Promise<void> {
  // The rows are changed in place. A reply without a list has nothing to loop over and stays as it
  // was.
  await changeReplies<Reply<'GetProfileFieldConfig'>>(page, '**/GetProfileFieldConfig', ({ DataList }) => {
    for (const row of DataList?.FieldsConfigurationList ?? []) row.MandatoryFlag = true;
  });
  // The two replies spell the flag differently and keep it in different places: here in `data`,
  // below in the first row of `DataList`. If that object is missing, the flag goes to a temporary
  // one and the reply does not change.
  await changeReplies<Reply<'GetApplicantInfoMser'>>(page, '**/GetApplicantInfo*', ({ data }) =>
    Object.assign(data ?? {}, { isGlobalClient: true }),
  );
  await changeReplies<Reply<'GetSystemConfig'>>(page, '**/GetSystemConfig', ({ DataList }) =>
    Object.assign(DataList?.[0] ?? {}, { IsGlobalClient: true }),
  );
}

/**
 * Only for kits that cover every section, since no section may still be pending afterwards. The
 * second test calls `fillSections` directly because its candidate leaves two sections to HR.
 */
async function fillIn(page: Page, kit: Kit): Promise<void> {
  await fillSections(page, kit);
  expect(await button(page, /Pending$/).count()).toBe(0);
}

// Printing is tried twice: it must be refused while sections are incomplete and work once they are
// filled.
test('on a phone, a candidate completes and prints the joining kit, and HR can see it', async () => {
  const { page, errors } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await openKit(page, '1018');
  // Shows that the sections have loaded and that at least one is incomplete, which the refusal
  // below depends on.
  await button(page, 'Bank Details Pending').waitFor();
  await button(page, 'Print Joining Kit').click();
  await expectAlert(
    page,
    'Please fill all mandatory fields from all the sections to generate the Joining Kit',
  );
  await fillIn(page, configured);
  const paper = await documentOpenedBy(page, () => button(page, 'Print Joining Kit').click());
  expect(paper).toContain('Joining kit of Ravi Kumar');
  expect(errors).toEqual([]);

  const { page: hr } = await application.visit('/', desk);
  await openKitAsHr(hr, ['E100', 'DEMO'], 'Ravi Kumar');
  // The button's name includes the state of the section, so finding it already proves that HR sees
  // the section as complete.
  await button(hr, 'Bank Details Done').click();
  // The candidate typed `1234 5678 9012`. Polling allows for the form to receive its values after
  // it opens.
  await expect.poll(() => value(hr, 'Account Number')).toBe('123456789012');
});

test('if a company demands every answer, a candidate abroad and HR complete the kit together', async () => {
  // Comes before the first visit, so that the candidate and HR both work with this server.
  await application.server('answers', { loose: true });
  const { page, errors } = await application.visit('/', desk);
  // The replies must be changed before the kit is opened, or its forms could be built from the
  // original settings.
  await demandEverything(page);
  await openKit(page, '1018');
  await button(page, 'About Me Pending').click();
  await pick(page, 'Add a photo', picture('me.svg'));
  await page.getByText('File uploaded successfully').waitFor();
  const photo = page.locator('.personal_profile_pic_h');
  // Read only after the upload has been confirmed, so that it is the address of the new photo.
  const address = await photo.getAttribute('src');
  await button(page, 'Back').click();
  // The upload alone changes the section's state from pending to not saved yet. Opening it again
  // must show the same photo.
  await button(page, 'About Me Not saved yet').click();
  await expect.poll(() => photo.getAttribute('src')).toBe(address);
  // `fillSections` starts from the list of sections, as it does right after `openKit`.
  await button(page, 'Back').click();
  await fillSections(page, demanding);
  // Employment and bank details are still empty here, and they must not keep the candidate from
  // printing.
  const paper = await documentOpenedBy(page, () => button(page, 'Print Joining Kit').click());
  expect(paper).toContain('Joining kit of Ravi Kumar');
  expect(errors).toEqual([]);

  const { page: hr } = await application.visit('/', desk);
  // Changed replies apply to one page only, so HR's page needs them, too.
  await demandEverything(hr);
  // HR can print the kit from this stage on.
  await changeReplies<Reply<'GetCandidateProfileStatusForAdminHR'>>(
    hr,
    '**/*StatusForAdminHR',
    ({ DataList }) => Object.assign(DataList?.[0] ?? {}, { ApplicationStageID: '140' }),
  );
  await openKitAsHr(hr, ['E100', 'DEMO'], 'Ravi Kumar');
  await fillSections(hr, byHr);
  // Only HR entered this bank, so its name in the document proves that HR's sections are printed
  // along with the candidate's.
  const copy = await documentOpenedBy(hr, () => button(hr, 'Print Joining Kit').click());
  expect(copy).toContain('Open Sea Online Bank');
});

// The company code `FIXED` selects the forms whose labels the kit `fixed` uses.
test('a candidate completes all fixed forms', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '2002', 'FIXED');
  await fillIn(page, fixed);
  expect(errors).toEqual([]);
});
