/*
 * Tests the rules for periods in qualifications, certificates and skills, then what a language
 * form sends and what the cards show. The period tests turn short texts such as "9/2019" into the
 * month and year fields of an update and compare the message of the first check that fails. The
 * others read a form or the lines of a card directly.
 */
import { expect, test } from 'vitest';
import type { KitMode } from '../../app/app';
import type { Certificate, Language, Qualification } from '../../contracts/kit-skills';
import type { AnyRecord } from '../../kit/field';
import { Form } from '../../kit/form/form';
import { type Kind, kindIn } from '../../kit/kind';
import { certificate } from './certificates';
import { language } from './languages';
import { qualification } from './qualifications';
import { skill } from './skills';

/**
 * Gives the message of the first failing check, so the order of a kind's checks matters here. The
 * result is undefined if none fails.
 */
const refusal = (kind: Kind<AnyRecord, AnyRecord>, mode: KitMode, update: AnyRecord) =>
  kindIn(kind, mode).checks?.find(({ findFault }) => findFault(update, []))?.message;

/** "9/2019", or a year alone. */
function time(text: string, month: string, year: string): AnyRecord {
  // "9/2019" gives month 9 and year 2019, "2019" gives month 0 and year 2019, and an empty text
  // gives month 0 and an empty year. `split` returns at least one part, so the default is not
  // reached.
  const [first = '0', second] = text.split('/');
  return second ? { [month]: first, [year]: second } : { [month]: '0', [year]: first };
}

/**
 * The prefix turns FromMonthID into TrainFromMonthID; qualifications have none.
 */
const studied = (name: '' | 'Train', from: string, to: string, pass = '') => ({
  ...time(from, `${name}FromMonthID`, `${name}FromYearID`),
  ...time(to, `${name}ToMonthID`, `${name}ToYearID`),
  ...time(pass, `${name}PassMonthID`, `${name}PassYearID`),
});

// Months count only within one year, so 12/2018 to 1/2019 passes. An end year of 0 means no end. A
// missing month counts as 0, so 3/2019 to 2019 is refused and 2019 to 3/2019 is not.
test.each([
  ['2019', '2018', 'fromToYearValid'],
  ['2019', '0', undefined],
  ['9/2019', '10/2019', undefined],
  ['10/2019', '9/2019', 'fromToMonValid'],
  ['12/2018', '1/2019', undefined],
  ['3/2019', '2019', 'fromToMonValid'],
  ['2019', '3/2019', undefined],
])('a qualification from %s to %s: %s', (from, to, message) => {
  for (const mode of ['configured', 'fixed', 'fixedForHr'] as const)
    expect(refusal(qualification, mode, studied('', from, to))).toBe(message);
});

// The expiry is compared by month: for a pass in 11/2019, 31/10/2019 is too early and 01/11/2019
// is not. The expiry 31/08/2019 lies before both the end and the pass, and the end is reported
// because its check comes first.
test.each([
  ['3/2019', '2019', '', '', undefined],
  ['10/2019', '9/2019', '', '', 'fromToMonValid'],
  ['5/2019', '5/2019', '5/2019', '', undefined],
  ['5/2019', '9/2019', '4/2019', '', 'passTimelessThanFromTime'],
  ['2015', '2016', '2010', '', undefined],
  ['5/2019', '9/2019', '8/2019', '', 'passTimelessThanToTime'],
  ['5/2019', '9/2019', '2018', '01/01/2018', undefined],
  ['5/2019', '9/2019', '11/2019', '30/04/2019', 'expDtFrmDt'],
  ['5/2019', '9/2019', '11/2019', '31/08/2019', 'expDtToDt'],
  ['5/2019', '9/2019', '11/2019', '31/10/2019', 'expDtPassDt'],
  ['5/2019', '9/2019', '11/2019', '01/11/2019', undefined],
])('a certificate from %s to %s, passed %s, valid until %s: %s', (from, to, pass, expiry, message) => {
  const update = { ...studied('Train', from, to, pass), TrainExpiryDate: expiry };
  expect(refusal(certificate, 'configured', update)).toBe(message);
});

// The last use may fall in the final month, 9/2019. With an end of 2020 and no month, even a last
// use before the start is accepted.
test.each([
  ['10/2019', '9/2019', '', 'frmMntToMnt'],
  ['5/2019', '9/2019', '4/2019', 'lastTimeFrmTime'],
  ['5/2019', '9/2019', '8/2019', 'lastTimeToTime'],
  ['5/2019', '9/2019', '9/2019', undefined],
  ['2015', '2018', '2016', undefined],
  ['5/2019', '2020', '4/2019', undefined],
])('a skill used from %s to %s, last used %s: %s', (from, to, last, message) => {
  // The field names of a skill have no ID at the end, so `studied` cannot build them.
  const update = {
    SkillsName: 'Sailing',
    ...time(from, 'FromMonth', 'FromYear'),
    ...time(to, 'ToMonth', 'ToYear'),
    ...time(last, 'LastUsedMonth', 'LastUsedYear'),
  };
  expect(refusal(skill, 'configured', update)).toBe(message);
});

test('a question that the company does not ask is not sent as "no", and stored answers are kept', () => {
  const sent = (row: object) => {
    // A form without field specs stands for a company that asks none of the questions.
    const form = new Form(kindIn(language, 'configured'), []);
    form.open(row);
    return form.read();
  };
  // An empty text says "not answered", which the service can tell from false.
  expect(sent({})).toMatchObject({ LanguageID: '0', CanRead: '', MotherTongue: '' });
  // A stored false must survive as well as a stored true, so testing for truthiness would not do.
  expect(sent({ CanRead: true, MotherTongue: false })).toMatchObject({ CanRead: true, MotherTongue: false });
});

test('a card shows only what is known', () => {
  const known = { FromMonthDesc: 'June', FromYearID: '2015', ToYearID: '2019', AddressCountryDesc: 'India' };
  const row = { ...known, ToMonthDesc: '', AddressStateDesc: '', AddressCityDesc: 'Kochi' } as Qualification;
  const lines = Object.fromEntries(qualification.list?.lines(row) ?? []);
  // The empty month leaves just the year 2019, and the empty state leaves no stray comma between
  // India and Kochi.
  expect(lines).toMatchObject({ 'Batch:': '(June ,2015 - 2019)', 'Location:': 'India, Kochi' });
  const empty = { TrainFromYearID: '0', TrainToYearID: '0' } as Certificate;
  // Labels may remain, but their texts must be empty; a year of "0" counts as unknown.
  expect(certificate.list?.lines(empty).filter(([, text]) => text)).toEqual([]);
  // The service has null for "no".
  const spoken = { CanSpeak: true, CanRead: '0' } as object as Language;
  // The text "0" is truthy in JavaScript but must read as "No", as must an answer that is absent.
  expect(language.list?.lines(spoken).map(([, text]) => text)).toEqual(['No', 'Yes', 'No', 'No']);
});
