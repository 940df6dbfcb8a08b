/*
 * Checks the way from the service's form description to the rows on screen and back to the values
 * in the request. Small builders make a form of two tabs, detailsIn turns it into details, and the
 * tests look at the field names, the sources of choices, the labels and the answers to send. The
 * test for two languages writes to the shared session, which the other tests leave alone. The last
 * one covers the company's lists on their own.
 */
import { expect, test } from 'vitest';
import { session, sessionVars } from '../../app/session';
import type { ApplicationField } from '../../contracts/recruitment';
import { specOfRow } from '../../kit/controls/spec';
import { fieldValues } from './details-kind';
import { detailsIn } from './field-rows';
import { readMasters } from './masters';

/**
 * A visible, editable field in the first tab and section. One name serves as recFieldName,
 * fieldName and fieldCode, and whatever is passed in more wins over these defaults.
 */
const row = (
  control: string,
  recFieldName: string,
  more: Partial<ApplicationField> = {},
): ApplicationField => ({
  tabId: 1,
  sectionId: 11,
  control,
  recFieldName,
  fieldName: recFieldName,
  fieldCode: recFieldName,
  viewFlag: true,
  editFlag: true,
  ...more,
});

/**
 * The rows need a 'sec' row among them, because detailsIn takes the section to show from the first
 * one in the tab.
 */
const formOf = (...fieldsConfigurationList: ApplicationField[]) =>
  detailsIn({ tabsConfigurationList: [{ tabId: 1 }, { tabId: 2 }], fieldsConfigurationList });

test('returns only the visible fields of the first section of the first tab', () => {
  // Nearly every row fails for a reason of its own: wrong tab, heading, hidden, file control, no
  // name, later section. The tick without a recFieldName stays, because it takes its fieldCode
  // 'Consent' as its name.
  const details = formOf(
    row('txt', 'OtherTab', { tabId: 2 }),
    row('sec', 'Personal'),
    row('txt', 'CandidateFirstName'),
    row('txt', 'Hidden', { viewFlag: false }),
    row('upld', 'Certificate'),
    row('txt', '', { fieldName: 'Nameless' }),
    row('chk', '', { fieldCode: 'Consent', mandatoryFlag: true }),
    row('sec', 'More', { sectionId: 12 }),
    row('txt', 'LaterSection', { sectionId: 12 }),
  );
  expect(details.map(({ field }) => field.send)).toEqual(['CandidateFirstName', 'Consent']);
});

test('lists places from the company unless the form also asks for the country or state that they are in', () => {
  // Reduces each field to the names that its choices depend on, or to 'company' if they depend on
  // no other field.
  const choicesOf = (...names: string[]) =>
    formOf(row('sec', 'Personal'), ...names.map((name) => row('ddl', name))).map(({ field: { choices } }) =>
      choices && 'dependsOn' in choices ? choices.dependsOn : 'company',
    );
  // A city needs both the country and the state in the form, so the state alone still leaves it
  // with the company's list.
  expect(choicesOf('StateofBirth', 'PlaceofBirth')).toEqual(['company', 'company']);
  expect(choicesOf('CountryofBirth', 'StateofBirth', 'PlaceofBirth')).toEqual([
    'company',
    ['CountryofBirth'],
    ['CountryofBirth', 'StateofBirth'],
  ]);
});

test('a field in two languages has two rows in the form but one in the request', () => {
  const iban = row('txt', 'IBANNumber', { isMultilingual: true });
  // This has to run before the session is changed below: the field's own flag is not enough while
  // the job's setting is off.
  expect(formOf(row('sec', 'Personal'), iban)).toHaveLength(1);
  sessionVars.mRecruitment = { params: {}, config: { isMultilingual: true } };
  session.secondarylanguageText = { 'IBAN number': 'رقم الآيبان' };
  const details = formOf(
    row('sec', 'Personal'),
    row('txt', 'IBANNumber', { fieldName: 'IBAN number', isMultilingual: true, mandatoryFlag: true }),
    row('chk', 'IsFresher'),
    row('ddl', 'Gender', { masterColumn: 'GENDER', isMultilingual: true }),
  );
  const specs = details.map((detail) => specOfRow(detail.row, [detail.field]));
  // Only the text field is doubled, as lists are not asked twice. Its second row is optional
  // although the first is mandatory, because multilingualMandatoryFlag is not set.
  expect(specs.map((spec) => [spec?.id, spec?.label, spec?.mandatory])).toEqual([
    ['IBANNumber', 'IBAN number', true],
    ['IBANNumberMulti', 'رقم الآيبان', false],
    ['IsFresher', 'IsFresher', false],
    ['Gender', 'Gender', false],
  ]);
  const answers = { IBANNumber: ' AE07 ', IBANNumberMulti: 'ا٠٧', IsFresher: true, Gender: '2' };
  // Both languages end up in one entry, the first without its outer spaces. The tick is left out,
  // and the list has an empty second value.
  expect(fieldValues(details, answers)).toEqual([
    { fieldName: 'IBANNumber', value: 'AE07', secondaryValue: 'ا٠٧' },
    { fieldName: 'Gender', value: '2', secondaryValue: '' },
  ]);
});

test('master lists ignore the case of their name and the names of their columns', () => {
  expect(readMasters({ GenDer: [{ GenderId: 2, GenderName: 'Female' }] })).toEqual({
    gender: [{ value: 2, text: 'Female' }],
  });
});
