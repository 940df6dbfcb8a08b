// The complete joining kit of a new candidate, with values that contain spaces and separators, as if they were pasted.
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { desk, phone } from './harness';
import { fillSections, type Kit, openKit, openKitAsHr, value } from './kit-steps';
import { startApplication } from './start-application';
import { button, documentOpenedBy, expectAlert } from './steps';

const application = await startApplication();

const place = { Country: 'India', State: 'Kerala', City: 'Kochi' };
const home = {
  Address: '12 Jetty Lane',
  ...place,
  'Pin Code': '682 001',
  'Mobile Number': '+91 90000 10180',
};
const years = { 'From Year': '2015', 'To Year': '2018' };
const mother = { 'First Name': 'Lata', 'Last Name': 'Kumar', 'Date of Birth': '21/05/1970', ...place };
const employment = { 'Company Name': 'Northern Consultancy Services', Designation: '2nd Officer' };
const bank = {
  Bank: 'Lighthouse Bank',
  Branch: 'Pune, Koregaon Park',
  'Account Type': 'Salary',
  'Account Number': '1234 5678 9012',
  'Account Holder Name': 'Ravi Kumar',
  'IFSC Code': ' LHTB 0000012',
};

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

const pass = { 'Pass Year': '2018' };
const months = { 'From Month': 'July', 'To Month': 'May', 'Pass Month': 'June' };
const fixedHome = { ...home, 'Contact Number': '(0832) 245-6718' };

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

async function fillIn(page: Page, kit: Kit): Promise<void> {
  await fillSections(page, kit);
  expect(await button(page, /Pending$/).count()).toBe(0);
}

test.each([
  ['on a phone', '/android.html', phone, false],
  ['in a browser, with loose replies', '/', desk, true],
])(
  '%s, a candidate completes and prints the joining kit, and HR can see it',
  async (_, path, size, loose) => {
    await application.server('answers', { loose });
    const { page, errors } = await application.visit(path, size, { enableQuickPin: false });
    await openKit(page, '1018');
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
    await button(hr, 'Bank Details Done').click();
    await expect.poll(() => value(hr, 'Account Number')).toBe('123456789012');
  },
);

test('a candidate completes all fixed forms', async () => {
  const { page, errors } = await application.visit();
  await openKit(page, '2002', 'FIXED');
  await fillIn(page, fixed);
  expect(errors).toEqual([]);
});
