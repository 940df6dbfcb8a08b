// Values as people copy them from a contact, a licence or a bank statement: the form accepts and cleans them, or
// explains why it does not.
import parse, { getCountries, getExampleNumber } from 'libphonenumber-js/min';
import examples from 'libphonenumber-js/mobile/examples';
import { render } from 'lit-html';
import { expect, onTestFinished, test } from 'vitest';
import type { KitMode } from '../app/app';
import { sessionVars } from '../app/session';
import type { CandidateListRow } from '../contracts/candidates';
import type { KitField } from '../contracts/kit';
import { entriesOf, filterEntries } from '../features/candidates/list-memory';
import { employeeCode } from '../features/hr-papers/employee-code';
import { contact } from '../features/kit-about-me/contact';
import { formerEmployment } from '../features/kit-about-me/former-employment';
import { personal } from '../features/kit-about-me/personal';
import { referral } from '../features/kit-about-me/referral';
import { emergency } from '../features/kit-coordinates/emergency';
import { present } from '../features/kit-coordinates/kit-coordinates';
import { pastEmployment } from '../features/kit-employment/kit-employment';
import { drivingLicense } from '../features/kit-identity/documents';
import { skill } from '../features/kit-skills/skills';
import { candidateChecks, candidateFields } from '../features/new-candidate/candidate-fields';
import { contactFault, contactOf, readEntry } from '../features/recruitment/contact';
import { detailsKind } from '../features/recruitment/details-kind';
import { detailsIn } from '../features/recruitment/field-rows';
import type { AnyRecord } from '../kit/field';
import { faultsOf } from '../kit/form/faults';
import { Form, specsOf } from '../kit/form/form';
import { type Kind, type KindInMode, kindIn } from '../kit/kind';

// As people of each country type and store mobile numbers. Addresses have room for ten digits.
// biome-ignore format: a table
const mobiles = [
  // country, its code, as typed there, after the country code, in an address
  ['Australia', '61', '0412 345 678', '412345678', '0412345678'],
  ['Bangladesh', '880', '01712-345678', '1712345678', '1712345678'],
  ['Egypt', '20', '0100 123 4567', '1001234567', '1001234567'],
  ['France', '33', '06 12 34 56 78', '612345678', '0612345678'],
  ['Germany', '49', '0171 1234567', '1711234567', '1711234567'],
  ['Hungary', '36', '06 20 123 4567', '201234567', '201234567'],
  ['India', '91', '098470 12345', '9847012345', '9847012345'],
  ['Indonesia', '62', '0812-3456-789', '8123456789', '8123456789'],
  ['Italy', '39', '347 123 4567', '3471234567', '3471234567'],
  ['Japan', '81', '090-1234-5678', '9012345678', '9012345678'],
  ['Kenya', '254', '0712 345678', '712345678', '0712345678'],
  ['Malaysia', '60', '012-345 6789', '123456789', '0123456789'],
  ['Nepal', '977', '٩٨٤١-234567', '9841234567', '9841234567'],
  ['Nigeria', '234', '0803 123 4567', '8031234567', '8031234567'],
  ['Pakistan', '92', '0300 1234567', '3001234567', '3001234567'],
  ['Philippines', '63', '0917 123 4567', '9171234567', '9171234567'],
  ['Portugal', '351', '912 345 678', '912345678', '912345678'],
  ['Russia', '7', '8 (912) 345-67-89', '9123456789', '9123456789'],
  ['Saudi Arabia', '966', '055 123 4567', '551234567', '0551234567'],
  ['Singapore', '65', '9123 4567', '91234567', '91234567'],
  ['South Africa', '27', '071 123 4567', '711234567', '0711234567'],
  ['Sri Lanka', '94', '077 123 4567', '771234567', '0771234567'],
  ['Turkey', '90', '0532 123 45 67', '5321234567', '5321234567'],
  ['United Arab Emirates', '971', '050 123 4567', '501234567', '0501234567'],
  ['United Kingdom', '44', '07911 123456', '7911123456', '7911123456'],
  ['United States', '1', '(202) 555-0143', '2025550143', '2025550143'],
] as const;

/**
 * Turns a region code into an English name, such as "DE" into "Germany", because the country
 * fields in these tests are answered with names.
 */
const countryNames = new Intl.DisplayNames('en', { type: 'region' });
/**
 * One mobile number for each country the library has an example for. `getExampleNumber` may return
 * undefined, and a parsed number may have no country. `flatMap` drops both, so the tests below can
 * rely on `country`.
 */
const exampleMobiles = [
  ...getCountries().map((country) => getExampleNumber(country, examples)),
  // Begins with the country code even without it.
  parse('+55 55 99123-4567'),
].flatMap((example) =>
  example?.country ? { example, country: countryNames.of(example.country) ?? '' } : [],
);

/**
 * Wraps the fields and checks of HR's forms so that `openForm` can treat them like a kit form. The
 * mode is `fixed` whatever the table asks for, so "Employee Code" with `fixedForHr` is also opened
 * this way. The cast covers the members of `KindInMode` that are not set here.
 */
const hrForm = (fields: KindInMode['fields'], checks: KindInMode['checks']) =>
  ({ name: '', mode: 'fixed', fields, checks }) as KindInMode;

/**
 * A visible, editable row of a configured form, with one name for all three name fields. Its
 * `tabId` has to match the single tab that `Application` passes to `detailsIn`.
 */
const applicantRow = (control: string, recFieldName: string) => ({
  tabId: 1,
  sectionId: 1,
  control,
  recFieldName,
  fieldName: recFieldName,
  fieldCode: recFieldName,
  viewFlag: true,
  editFlag: true,
});
/**
 * The `sec` row stands before the fields, as the first row does in `openForm`. `STDCode` is
 * included because the tests with foreign numbers answer it with the country code.
 */
const applicantFields = [
  applicantRow('sec', 'Personal'),
  applicantRow('number', 'Mobile'),
  applicantRow('number', 'STDCode'),
];

const kit = (kind: Kind<AnyRecord, AnyRecord>) => (mode: KitMode) => kindIn(kind, mode);
/**
 * These are functions, so a form is built when a test asks for it, with the session as it is then.
 * The test for companies outside India depends on this: it changes `sessionVars` first and opens
 * `Application` afterwards.
 */
const forms: Record<string, (mode: KitMode) => KindInMode> = {
  'About Me': kit(personal),
  Contact: kit(contact),
  Coordinates: kit(present),
  Emergency: kit(emergency),
  'Former Employment': kit(formerEmployment),
  Licence: kit(drivingLicense),
  'Past Employment': kit(pastEmployment),
  Referral: kit(referral),
  Skills: kit(skill),
  'New Candidate': () => hrForm(candidateFields(undefined, { isRegistration: false }), candidateChecks),
  'Employee Code': () => hrForm(employeeCode.fields, employeeCode.checks),
  Application: () =>
    detailsKind(
      detailsIn({ tabsConfigurationList: [{ tabId: 1 }], fieldsConfigurationList: applicantFields }),
    ),
};

/** Opens a form with this field. What it returns types a text there, after answers in the other fields. */
function openForm(
  kind: KindInMode,
  name: string,
  otherNames: readonly string[],
  countries: readonly string[],
) {
  // The name serves as both label and ID, so a test can choose a country by its name and compare
  // the answer with the same text.
  const countryRows = countries.map((country) => ({ Description: country, CountryID: country }));
  // The name is there twice on purpose: the row at index 0 becomes the section, the second one the
  // field itself. The fields for the other answers follow in the same section.
  const rows = [name, name, ...otherNames].map((field, index) => {
    // Finds the form's own ID for a field by the name under which it is sent. Fields with a preset
    // `value` are passed over. If nothing matches, the name itself is the ID, so a row can also be
    // made for a field that this form does not define.
    const { id = field } = kind.fields.find(({ send, value }) => send === field && value === undefined) ?? {};
    const Control = index === 0 ? 'sec' : field.endsWith('Address') ? 'textarea' : 'txt';
    const row = { TabID: '1', SectionID: '1', FieldName: field, ViewFlag: true, EditFlag: true };
    return { ...row, Control, RecFieldName: id } as KitField;
  });
  const form = new Form(kind, specsOf(kind, rows));
  // The form is drawn into an element that is not attached to the document, so forms opened by
  // different tests do not meet on one page.
  const page = document.createElement('form');
  render(form.template(), page);
  form.root = page;
  // The form expects a function that carries an `isComplete` property, hence `Object.assign` on an
  // arrow function. It returns the same countries whatever it is asked for.
  form.fillSelects(Object.assign(() => countryRows, { isComplete: true }));
  form.open();
  const control = form.control(name);
  if (!control) throw new Error(`The form has no ${name}`);
  // Can be called again and again on the same open form, which spares the test of all countries
  // from drawing it anew for each number. Texts and answers from an earlier call stay until they
  // are overwritten.
  return (typed: string, others: Record<string, string> = {}) => {
    // The other answers go in first, because `changed` and the checks may read the same text
    // differently depending on the country.
    for (const [field, answer] of Object.entries(others)) form.set(field, answer);
    control.value = typed;
    kind.changed?.(name, form, {});
    // `changed` may have rewritten the text, so this is what the user now sees. The comparison
    // further down makes sure that reading and checking the form do not alter it again.
    const shown = control.value;
    const answers = form.read<AnyRecord>();
    // Faults in other controls are ignored, since most fields of the form have no answer here.
    const fault = faultsOf(form, answers, kind.checks).find((found) => found.control === control);
    expect(control.value).toBe(shown);
    return { answer: answers[name], fault: fault?.text };
  };
}

/** The value that is sent, or the error. `others` are answers in other fields. */
function outcome(kind: KindInMode, name: string, typed: string, others: Record<string, string> = {}) {
  const { answer, fault } = openForm(kind, name, Object.keys(others), Object.values(others))(typed, others);
  // A fault takes precedence over the answer. A test that expects a cleaned value therefore also
  // proves that no error was shown for it.
  return fault ?? answer;
}

const all = ['configured', 'fixed', 'fixedForHr'] as const;
/**
 * An Indian number with its country code but no plus sign. The forms are expected to drop the 91
 * and the spaces, which leaves 9845012121.
 */
const copied = '91 98450 12121';
const tenDigits = 'Please enter a valid 10 digit mobile no';
const tooLong = 'Only numbers with up to 10 digits can be saved here. Please enter another one.';
const fromAbroad = 'From abroad: with the country code';
/**
 * Seven times 25 characters plus 12 make 187. That is over the limit of 150 for `ComponyAddress`,
 * whose message has to state this length, while `ResidentialAddress` has to accept the whole text.
 */
const address = `${'Flat 4, Peacock Terrace, '.repeat(7)}Kochi 682001`;

// biome-ignore format: a table
test.each<[string, readonly KitMode[], string, string, string]>([
  ['New Candidate', ['fixed'], 'MobileNo', copied, '9845012121'],
  ['New Candidate', ['fixed'], 'MobileNo', '+351 912 345 678', '00351912345678'],
  ['New Candidate', ['fixed'], 'MobileNo', '912345678', `${tenDigits}. ${fromAbroad}`],
  ['Application', ['configured'], 'Mobile', copied, '9845012121'],
  ['Application', ['configured'], 'Mobile', '98765', tenDigits],
  ['About Me', ['configured'], 'Mobile', copied, '9845012121'],
  ['Contact', all, 'MobileNo', copied, '9845012121'],
  ['Contact', all, 'PersonalEmail', 'ravi kumar@mail.example', 'Please enter a valid email ID !'],
  ['Contact', all, 'AlternateMobileNo', '91 098450 12121', '9845012121'],
  ['Coordinates', all, 'ResidentialMobileNo', copied, '9845012121'],
  ['Coordinates', all, 'ResidentialAddress', address, address],
  ['Past Employment', all, 'ComponyAddress', address, `At most 150 characters fit here. You have typed ${address.length}.`],
  ['Emergency', all, 'EmergencyMobileNo', '+44 7700 900123', '00447700900123'],
  ['Emergency', all, 'EmergencyMobileNo', '5123 4567', `Please enter a valid mobile no. ${fromAbroad}`],
  ['Referral', all, 'ReferralContact', '90000', `Please Enter a valid Mobile Number. ${fromAbroad}`],
  ['Coordinates', ['configured'], 'ResidentialContactNo', '0832 245 6718', '08322456718'],
  ['Coordinates', ['configured'], 'ResidentialContactNo', '0832 245 67189', `Please enter a valid contact no. ${fromAbroad}`],
  ['Former Employment', all, 'DateofSuperannuation', '31/03/2060', '31/03/2060'],
  ['Licence', all, 'Number', 'KL-07 20190001234', 'KL0720190001234'],
  ['Past Employment', all, 'ComponyName', 'Northern Consultancy Services', 'Northern Consultancy Services'],
  ['Skills', all, 'SkillsName', '3D printing', '3D printing'],
  ['About Me', all, 'CandidateLastName', 'D’Souza-Rao', 'D’Souza-Rao'],
  ['Employee Code', ['fixedForHr'], 'AccountNumber', '1234 5678 9012 3456', '1234567890123456'],
  ['Employee Code', ['fixedForHr'], 'AadhaarNumber', '1234-5678-9012', '123456789012'],
  ['Employee Code', ['fixedForHr'], 'OfficialEmailId', 'ravi kumar@mail.example', 'Please enter a valid email ID !'],
])('%s (%s): %s "%s" becomes %s', (form, modes, name, typed, answer) => {
  // Every mode gets a newly opened form. The cast hides a misspelt form name from the compiler, so
  // such a row fails only when the test runs.
  for (const mode of modes) expect(outcome(forms[form]?.(mode) as KindInMode, name, typed)).toBe(answer);
});

test('companies outside India accept shorter mobile numbers', () => {
  const company = { IsGlobalClient: true, mRecruitment: { params: {}, config: { isGlobalClient: true } } };
  // Has to happen before the forms are built, because the fields for the new candidate are created
  // in the lines below.
  Object.assign(sessionVars, company);
  // Registered before the first expectation, so the session is reset even if one of them fails.
  // Otherwise later tests in this file would run as a company outside India.
  onTestFinished(() => void Object.assign(sessionVars, { IsGlobalClient: false, mRecruitment: undefined }));
  const newCandidate = hrForm(candidateFields(undefined, { isRegistration: false }), candidateChecks);
  // Eight digits are enough here. For other companies, the table above expects an error for the
  // same text in the emergency form.
  expect(outcome(newCandidate, 'MobileNo', '5123 4567')).toBe('51234567');
  expect(outcome(newCandidate, 'MobileNo', '098470 12345')).toBe('9847012345');
  // Eleven digits with a leading zero, like the number before it, but Indian mobile numbers do not
  // begin with 1. The user is expected to be told to add the country code.
  expect(outcome(newCandidate, 'MobileNo', '0171 1234567')).toContain(fromAbroad);
  expect(outcome(kit(emergency)('fixed'), 'EmergencyMobileNo', '5123 4567')).toBe('51234567');
  expect(outcome(forms.Application?.('configured') as KindInMode, 'Mobile', '06 12 34 56 78')).toBe(
    '0612345678',
  );
});

test.each(mobiles)('%s (+%s): %s', async (country, code, typed, number, inAddress) => {
  const international = `+${code} ${number}`;
  // How a form without a country field stores the number: as dialled from India. The German number
  // becomes 00491711234567, while the Indian one stays 9847012345.
  const fromIndia = code === '91' ? number : `00${code}${number}`;
  const inForm = (form: string, name: string, text: string, others?: Record<string, string>) =>
    outcome(forms[form]?.('fixed') as KindInMode, name, text, others);

  // Three spellings of one number. For Germany these are "0171 1234567", "+49 1711234567" and "49
  // 1711234567", and all have to end as 1711234567 beside the separate code 49.
  for (const mobileNumber of [typed, international, `${code} ${number}`]) {
    const entry = readEntry({ mobileNumber, countryCode: code, emailId: '' });
    expect(contactFault(entry)).toBeUndefined();
    expect(contactOf(entry)).toMatchObject({ mobileNumber: number, countryCode: code });
    expect(inForm('Application', 'Mobile', mobileNumber, { STDCode: code })).toBe(number);
  }
  // The same international text gives different results by form: `Contact` saves the number
  // without its country code, while the next two forms keep the code with 00 in front.
  expect(inForm('Contact', 'MobileNo', international)).toBe(number);
  expect(inForm('New Candidate', 'MobileNo', international)).toBe(fromIndia);
  expect(inForm('Emergency', 'EmergencyMobileNo', international)).toBe(fromIndia);
  // Names the country fields of both forms, so one object serves the emergency form and the
  // address form.
  const there = { EmergencyCountryID: country, ResidentialCountryId: country };
  // Compares only the end, so a zero or a country code may stand before the number.
  expect(inForm('Emergency', 'EmergencyMobileNo', typed, there)).toMatch(new RegExp(`${number}$`));
  // Ten digits fit here, so the leading zero stays if there is room: France keeps 0612345678, but
  // the German number has eleven digits with its zero and is saved as 1711234567. Typed with the
  // country code, as in the next expectation, it gets no zero.
  expect(inForm('Coordinates', 'ResidentialMobileNo', typed, there)).toBe(inAddress);
  expect(inForm('Coordinates', 'ResidentialMobileNo', international, there)).toBe(number);

  // One number as three rows may hold it, for Germany 1711234567, 01711234567 and 00491711234567.
  // A search for "+49 1711234567" has to find all three.
  const rows = [number, `0${number}`, fromIndia].map((Mobile) => ({ Mobile }) as CandidateListRow);
  expect(filterEntries(await entriesOf(rows), { text: international })).toHaveLength(3);
});

// The fourth value is the field that tells the country. Without one, the test types only the
// international spelling, because a national number alone does not show which country it belongs
// to.
test.each<[string, KitMode, string, string?]>([
  ['Application', 'configured', 'Mobile', 'STDCode'],
  ['About Me', 'configured', 'Mobile', 'STDCode'],
  ['Contact', 'fixed', 'MobileNo'],
  ['Contact', 'fixed', 'AlternateMobileNo'],
  ['Coordinates', 'fixed', 'ResidentialMobileNo', 'ResidentialCountryId'],
  ['Emergency', 'fixed', 'EmergencyMobileNo', 'EmergencyCountryID'],
  ['New Candidate', 'fixed', 'MobileNo'],
])(
  '%s (%s): %s has the right number of every country, also when it is read again',
  (form, mode, name, place) => {
    const countries = exampleMobiles.map(({ country }) => country);
    // Opened once with every country as an option, then reused for all numbers.
    const type = openForm(forms[form]?.(mode) as KindInMode, name, place ? [place] : [], countries);
    for (const { example, country } of exampleMobiles) {
      const { countryCallingCode: code, nationalNumber: number } = example;
      // `STDCode` takes the calling code, such as 49, and the other fields take the country's
      // name.
      const others = place ? { [place]: place === 'STDCode' ? code : country } : {};
      for (const typed of [example.formatInternational(), ...(place ? [example.formatNational()] : [])]) {
        const { answer, fault } = type(typed, others);
        // Accepts no fault at all, or `tooLong` if the national number has more than ten digits,
        // as the Brazilian 55991234567 does. For shorter numbers the second entry is `false`,
        // which no fault equals, so any error fails the test. The second argument of `expect`
        // names the number in the failure message.
        expect([undefined, number.length > 10 && tooLong], typed).toContain(fault);
        if (fault) continue;
        // Next to its code, a number is never stored as it is dialled within the country.
        expect(answer, typed).toMatch(
          new RegExp(place === 'STDCode' ? `^${number}$` : `${number.slice(-8)}$`),
        );
        // Types the saved answer into the same field, as when a saved form is opened again. A
        // second cleaning must not remove or add digits.
        expect(type(answer, others).answer, typed).toBe(answer);
      }
    }
  },
);

test('a verified number of any country is the same when it is read again', () => {
  for (const { example } of exampleMobiles) {
    const { countryCallingCode: countryCode, nationalNumber: mobileNumber } = example;
    const contact = { mobileNumber, countryCode, emailId: '' };
    for (const typed of [
      example.formatNational(),
      example.formatInternational(),
      countryCode + mobileNumber,
    ]) {
      // Replaces only the number, so the country code is known apart from the text, even for the
      // national spelling.
      const entry = readEntry({ ...contact, mobileNumber: typed });
      // Checks three things at once: the text is reduced to the national number, reading that
      // result again changes nothing, and it has no fault. The Brazilian number shows why the
      // second matters: 55991234567 begins with its own country code, and dropping 55 once more
      // would leave 991234567.
      expect([entry, readEntry(entry), contactFault(entry)]).toEqual([contact, contact, undefined]);
    }
  }
});
