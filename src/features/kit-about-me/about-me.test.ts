/*
 * Runs the "about me" kinds through real forms and checks what they refuse, what they send back
 * and what they show. Most tests open a record in a form and read the request or the faults from
 * it. The helpers sent and refusals work without a page, while drawn renders a configured form
 * into a detached element. The clock is fixed, since ages depend on the current day.
 */
import { render } from 'lit-html';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { KitMode } from '../../app/app';
import type { KitField } from '../../contracts/kit';
import type { PersonalDetails } from '../../contracts/kit-about-me';
import type { AnyRecord } from '../../kit/field';
import { faultsOf } from '../../kit/form/faults';
import { Form, specsOf } from '../../kit/form/form';
import { type Kind, kindIn } from '../../kit/kind';
import { contact } from './contact';
import { formerEmployment } from './former-employment';
import { personal } from './personal';
import { referral } from './referral';
import { social } from './social';

beforeEach(() => {
  // Months count from 0, so this is 5 March 2026. Somebody born on 05/03/2008 turns 18 on this
  // very day, and somebody born on 06/03/2008 is still 17.
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 9) });
});
// Puts the real clock back, so that the fixed date does not leak into other tests.
afterEach(() => vi.useRealTimers());

/** What an unchanged form sends for this record. */
function sent(kind: Kind<AnyRecord, AnyRecord>, mode: KitMode, row: AnyRecord = {}): AnyRecord {
  // The same kind has different fields and checks in each mode, so the variant is picked before
  // the form is built.
  const own = kindIn(kind, mode);
  const form = new Form(own, specsOf(own));
  form.open(row);
  const update = form.read<AnyRecord>();
  // amend also gets the stored row, from which it can take what the form does not show. Kinds
  // without an amend send what was read.
  return form.toRequest(own.amend?.(update, row) ?? update);
}

/**
 * Returns the message keys of the broken checks in the order in which the kind lists them. The
 * values as sent lie over the raw row, so a check sees them as the form would send them, and
 * fields the form does not send are still there.
 */
const refusals = (kind: Kind<AnyRecord, AnyRecord>, mode: KitMode, row: AnyRecord) => {
  const own = kindIn(kind, mode);
  return own.checks
    ?.filter(({ findFault }) => findFault({ ...row, ...sent(kind, 'fixed', row) }, []))
    .map(({ message }) => message);
};

/**
 * The keys serve as the first column of the table below.
 */
const kinds = { personal, contact, social, formerEmployment, referral };

// biome-ignore format: a table
test.each<[keyof typeof kinds, KitMode, AnyRecord, string[]]>([
  ['personal', 'fixed', { ActualDateofBirth: '05/03/2008' }, []],
  ['personal', 'fixed', { ActualDateofBirth: '06/03/2008' }, ['ageValidation']],
  ['personal', 'fixed', { RecordDateofBirth: '06/03/2008' }, ['recDobValid']],
  ['personal', 'configured', { RecordDateofBirth: '06/03/2008' }, ['ageValidation']],
  ['personal', 'configured', { ActualDateofBirth: '05/03/1990', DateOfMarriage: '04/03/1990' }, ['dobAndDomValid']],
  ['personal', 'configured', { ActualDateofBirth: '05/03/1990', DateOfMarriage: '01/02/2007' }, []],
  ['personal', 'fixedForHr', { ActualDateofBirth: '05/03/1990', DateOfMarriage: '01/02/2007' }, ['dobAndDomValid']],
  ['personal', 'fixed', { MaidenName: "D'Souza 2" }, ['enterOnlyText']],
  ['contact', 'fixed', { PersonalEmail: 'maya@mail', AlternateEmail: ' maya@mail.example ' }, ['InvalidEmail']],
  ['contact', 'fixedForHr', { PersonalEmail: 'maya@mail', AlternateEmail: 'maya' }, ['InvalidAlternativeEmail']],
  ['contact', 'fixedForHr', { AlternateEmail: 'maya' }, []],
  ['social', 'fixed', { LinkedIn: 'maya', Facebook: ' ', Twitter: '@maya' }, ['validLnkId', 'validTwitId']],
  ['social', 'fixed', { LinkedIn: 'https://www.linkedin.com/in/maya-rao-5a1b?utm_source=share', Facebook: 'facebook.com/maya.rao', Twitter: 'https://x.com/' }, ['validTwitId']],
  ['formerEmployment', 'fixed', {}, ['fillData']],
  ['formerEmployment', 'fixed', { DateofJoining: '10/04/2020', DateofSeperation: '25/03/2020' }, ['CannotBeforeJoiningDate']],
  ['formerEmployment', 'fixed', { DateofJoining: '25/03/2020', DateofConfirmation: '25/03/2020' }, []],
  ['formerEmployment', 'configured', { DateofJoining: '10/04/2020', WorkPermitExpiryDate: '25/03/2020' }, ['jngDtExpDt']],
  ['referral', 'fixedForHr', { ReferralEmail: 'nisha' }, ['InvalidEmail']],
])('%s in %s forms: %o breaks %o', (name, mode, row, message) => {
  // Some rows differ only in the mode. Born on 05/03/1990 and married on 01/02/2007 means married
  // at 16, which HR's fixed form refuses and the configured form accepts. An empty list means that
  // no check may complain.
  expect(refusals(kinds[name], mode, row)).toEqual(message);
});

/**
 * The dates carry a time, as they come from the service, so the tests also cover its removal. Both
 * dates of birth make her 20 on the fixed day.
 */
const maya: Partial<PersonalDetails> = {
  CandidateFirstName: 'Maya',
  ActualDateofBirth: '05/12/2005 00:00:00',
  RecordDateofBirth: '06/12/2005 00:00:00',
  ReligionID: '3',
  CategoryID: '2',
  ApplicantPhoto: 'maya.jpg',
  Height: '171',
};

test("HR's form sends back the fields that only the candidate's form shows", () => {
  // Religion, category and photo have to survive a save by HR. If they were missing from the
  // request, saving an untouched form could wipe them.
  const update = sent(personal, 'fixedForHr', maya);
  expect(update).toMatchObject({
    ReligionID: '3',
    CategoryID: '2',
    RecordDateofBirth: '06/12/2005',
    Age: '20',
  });
  // Values absent from the record get defaults: "0" for a choice and an empty string for a date.
  // Height is in the record but is not part of this request.
  expect(update).toMatchObject({ ApplicantPhoto: 'maya.jpg', Nationality: '0', DateOfMarriage: '' });
  expect(update).not.toHaveProperty('Height');
});

test('a configured form sends back the fields that it does not show, with dates as the service stores them', () => {
  const update = sent(personal, 'configured', maya);
  // Here the date goes out as year, month, day, and the age is a number, whereas HR's fixed form
  // sends it as the text "20".
  expect(update).toMatchObject({ ActualDateofBirth: '2005-12-05', Height: '171', Weight: '0', Age: 20 });
  // Without a date of birth the age is 0, not NaN.
  expect(sent(personal, 'configured').Age).toBe(0);
});

test('a former employment is always sent as a re-employment', () => {
  // The record is empty, so both values come from the kind itself. They are texts, not booleans.
  expect(sent(formerEmployment, 'fixed')).toMatchObject({ ReEmployed: 'true', EmployeeStatus: 'false' });
});

/** The personal details of a company that has configured these fields. */
function drawn(...fields: Omit<KitField, 'TabID' | 'SectionID'>[]): Form {
  const own = kindIn(personal, 'configured');
  // Puts all fields into one section that can be seen and edited; a field can override this, as it
  // is spread last.
  const row = { TabID: '1', SectionID: '1', ViewFlag: true, EditFlag: true };
  // The section row comes first, so that the fields after it have a section to belong to.
  const rows = [{ Control: 'sec' }, ...fields].map((field) => ({ ...row, ...field }));
  const form = new Form(own, specsOf(own, rows));
  const page = document.createElement('form');
  render(form.template(), page);
  // The form looks up its controls under root, so this has to be set before anything is filled,
  // opened or read.
  form.root = page;
  return form;
}

// The statuses get the IDs 1 and 2 in the order of the list. "MARRIED" is recognised in spite of
// its capitals. With names that are not recognised, the date is offered but not demanded, so
// nobody is stuck with a question that does not apply.
test.each([
  [['Single', 'MARRIED'], '1', false, false],
  [['Single', 'MARRIED'], '2', true, true],
  // Nothing tells which of these is "married".
  [['أعزب', 'متزوج'], '1', true, false],
])(
  'of the statuses %o, %s shows the date of marriage: %s, and demands it: %s',
  (statuses, MaritalStatusID, shown, demanded) => {
    const form = drawn(
      { Control: 'ddl', RecFieldName: 'MaritalStatusID' },
      { Control: 'txt', RecFieldName: 'DateofMarriage', IsDateControl: true, MandatoryFlag: true },
    );
    // The options have to be there before open, since a select cannot hold a value for which it
    // has no option.
    form.fillSelects(() =>
      statuses.map((MaritalStatusName, index) => ({ MaritalStatusID: index + 1, MaritalStatusName })),
    );
    form.open({ MaritalStatusID });
    // Showing and hiding is the work of arrange, so it runs after the status has been set.
    personal.arrange?.(form, {});
    expect(!!form.control('DateOfMarriage')).toBe(shown);
    // The date is mandatory in the configuration, yet a hidden one must not count as missing.
    expect(faultsOf(form, {}).length > 0).toBe(demanded);
  },
);

test.each([
  ['Single', ''],
  ['Widowed', '2015-02-14'],
])('for somebody who was married and is now %s, the date of marriage is "%s"', (status, date) => {
  // The configured kind is given the mode "fixed" and a label for every field, so that its specs
  // can be built without rows from the service.
  const own = kindIn(personal, 'configured');
  const specs = specsOf({
    ...own,
    mode: 'fixed',
    fields: own.fields.map((field) => ({ ...field, label: 'x' })),
  });
  const form = new Form(own, specs);
  const page = document.createElement('form');
  render(form.template(), page);
  form.root = page;
  form.fillSelects(() =>
    ['Married', status].map((MaritalStatusName, index) => ({
      MaritalStatusID: index + 1,
      MaritalStatusName,
    })),
  );
  const row = { MaritalStatusID: '1', DateofMarriage: '14/02/2015 00:00:00' };
  form.open(row);
  // Follows a user's change step by step: the new status is set, changed reacts to it, and arrange
  // then redraws. Status 2 is the second name in the list, "Single" or "Widowed".
  form.set('MaritalStatusID', '2');
  own.changed?.('MaritalStatusID', form, row);
  own.arrange?.(form, row);
  // The field is hidden in both cases, but only "Single" clears the date. For "Widowed" it is
  // still sent, turned from 14/02/2015 into 2015-02-14.
  expect(form.control('DateOfMarriage')).toBeUndefined();
  expect(form.toRequest(form.read<AnyRecord>()).DateOfMarriage).toBe(date);
});

// The service has several ways to say "nothing": an empty string, "0", no value at all or -1. Each
// must count as missing in a mandatory field.
test.each([
  ['number', 'Height', ''],
  ['number', 'Height', '0'],
  ['txt', 'PlaceofBirth', undefined],
  ['ddl', 'ReligionID', -1],
])('a %s for %s is missing if the service has %o, and emptied it is sent as 0', (Control, name, stored) => {
  const form = drawn({ Control, RecFieldName: name, MandatoryFlag: true });
  form.open({ [name]: stored });
  // The fault has to point to the control itself, so that the form can lead the user there.
  expect(faultsOf(form, {})[0]?.control?.id).toBe(name);
  expect(form.get(name)).toBe('0');
  // A real value must clear the fault and be read back unchanged, which shows that the 0 above is
  // not returned for everything.
  form.open({ [name]: '17' });
  expect([faultsOf(form, {}), form.get(name)]).toEqual([[], '17']);
  const control = form.control(name);
  // A select is emptied by choosing its "0" option, a text field by an empty string; both are read
  // as "0".
  if (control) control.value = Control === 'ddl' ? '0' : '';
  expect(form.get(name)).toBe('0');
});

test('a mandatory photo is on file if the service has only its address', () => {
  const form = drawn({ Control: 'img', RecFieldName: 'ApplicantPhoto', MandatoryFlag: true });
  form.open({ CandidateFirstName: 'Maya' });
  expect(faultsOf(form, {})).toMatchObject([{ text: 'Profile picture is mandatory' }]);
  // No photo name is set here, only the path, and that alone satisfies the mandatory field.
  form.open({ CandidateFirstName: 'Maya', ApplicantPhotoPath: 'https://files.example/maya.jpg' });
  expect(faultsOf(form, {})).toEqual([]);
});

// The same form is opened twice, with drawExtras after each time. If the picture were drawn only
// once, the second address would still be the first one.
test('the form shows a photo that somebody else has just changed', () => {
  const form = drawn({ Control: 'img', RecFieldName: 'ApplicantPhoto' });
  const photos = ['before', 'after'].map((name) => {
    form.open({ ApplicantPhotoPath: `https://files.example/${name}.jpg` });
    form.drawExtras();
    return form.root?.querySelector('img')?.src;
  });
  expect(photos).toEqual(['https://files.example/before.jpg', 'https://files.example/after.jpg']);
});
