// The fields and cards that qualifications and certificates share. For certificates, the names of all fields begin with
// "Train".
import { embed, translateDate } from '../../app/on-screen';
import { constants } from '../../config/constants';
import type { CardLine } from '../../kit/cards';
import { choicesOf } from '../../kit/choices';
import { specializations, streams } from '../../kit/education';
import type { AnyRecord, Field, Fields } from '../../kit/field';
import { cities, states } from '../../kit/places';
import { month, monthNames, numberedChoices } from './months';
import type { Time } from './period';
import { skillsMaster } from './records';

type Prefix = '' | 'Train';
/**
 * Names the source of each of the three lists. The types of the last two are taken from the second
 * parameters of `streams` and `specializations`, so they follow these functions when their
 * operations change.
 */
type Lists = readonly [
  qualifications: 'Qualification' | 'CertificationQualification',
  streams: Parameters<typeof streams>[1],
  specializations: Parameters<typeof specializations>[1],
];

const mandatory = true;

/**
 * Builds the same table for both kinds, with the prefix in each name that is sent. The choices of
 * some fields depend on others: stream on qualification, specialization on stream, state on
 * country, city on country and state. These references need the prefix too, or they would look for
 * a field that the form does not have. The parameter `month` hides the import of that name, so
 * each caller decides about months.
 */
function fieldsOf(
  name: Prefix,
  [qualifications, streamsOf, specializationsOf]: Lists,
  { mode, month }: Record<'mode' | 'month', Partial<Field>>,
): Fields {
  // Certificates have two beginnings for hooks: 'train_' for qualification, stream and
  // specialization, 'training_' for institute, mode and place. The hooks of the dates have none,
  // so both kinds share them. Without a prefix all three parts are empty.
  const [labelPrefix, hook, longHook] = name ? ['Training ', 'train_', 'training_'] : ['', '', ''];
  // Written out because the two names differ in more than the beginning: only the one for
  // certificates contains 'selection'.
  const university = name ? 'train_university_selection_h' : 'university_h';
  // The id is the year, so it is shown even if the list begins later.
  const year = { choices: skillsMaster('Year'), mandatory };
  // biome-ignore format: a table, one row a field
  return [
    { send: `${name}QualificationID`, text: `${name}QualificationDesc`, hook: `${hook}qualification_selection_h`, label: `${labelPrefix}Qualification`, choices: skillsMaster(qualifications), mandatory: !name },
    { send: `${name}StreamID`, text: `${name}StreamDesc`, hook: `${hook}stream_selection_h`, label: `${labelPrefix}Stream`, choices: streams(`${name}QualificationID`, streamsOf) },
    { send: `${name}SpecializationID`, text: `${name}SpecializationDesc`, hook: `${hook}specialization_selection_h`, label: `${labelPrefix}Specialization`, choices: specializations(`${name}StreamID`, specializationsOf) },
    { send: `${name}UniversityID`, text: `${name}UniversityDesc`, hook: university, label: `${labelPrefix}University`, choices: skillsMaster('University') },
    { send: `${name}InstituteName`, hook: `${longHook}institute_h`, label: 'Institute', limit: 250 },
    { send: `${name}QualificationModeID`, text: `${name}QualificationModeDesc`, id: 'TrainQualificationModeID', hook: `${longHook}qualification_mode_h`, label: 'Qualification Mode', ...mode },
    { send: `${name}AddressCountryID`, text: `${name}AddressCountryDesc`, hook: `${longHook}country_selection_h`, label: 'Country', choices: skillsMaster('Country') },
    { send: `${name}AddressStateID`, text: `${name}AddressStateDesc`, hook: `${longHook}state_selection_h`, label: 'State', choices: states(`${name}AddressCountryID`) },
    { send: `${name}AddressCityID`, text: `${name}AddressCityDesc`, hook: `${longHook}city_selection_h`, label: 'City', choices: cities(`${name}AddressCountryID`, `${name}AddressStateID`) },
    { send: `${name}FromMonthID`, text: `${name}FromMonthDesc`, hook: 'from_month_selection_h', label: 'From Month', ...month, after: `${name}ToYearID` },
    { send: `${name}FromYearID`, text: `${name}FromYearID`, hook: 'from_year_selection_h', label: 'From Year', ...year },
    { send: `${name}ToMonthID`, text: `${name}ToMonthDesc`, hook: 'to_month_selection_h', label: 'To Month', ...month, after: `${name}FromMonthID` },
    { send: `${name}ToYearID`, text: `${name}ToYearID`, hook: 'to_year_selection_h', label: 'To Year', ...year },
    { send: `${name}PassMonthID`, text: `${name}PassMonthDesc`, hook: 'pass_month_selection_h', label: 'Pass Month', ...month },
    { send: `${name}PassYearID`, text: `${name}PassYearID`, hook: 'pass_year_selection_h', label: 'Pass Year', ...year },
  ];
}

/**
 * Shared by both kinds. In the `fixed` mode the options are numbered by position: '1' is Full Time
 * and '2' is Part Time.
 */
const mode = {
  choices: choicesOf(constants.qualificationMode, 'id', 'val'),
  modes: { fixed: { choices: numberedChoices('Full Time, Part Time') } },
};

/**
 * The mode of study is made mandatory only here; the shared `mode` leaves it open, and
 * certificates do not add it.
 */
export const qualificationFields = fieldsOf(
  '',
  ['Qualification', 'GetStreamFromQualification', 'GetSpecializationFromStream'],
  { mode: { ...mode, mandatory }, month },
);

/**
 * Replacing `choices` leaves the `modes` of the shared `mode` in place, so fixed forms still offer
 * Full Time and Part Time. The final step gives each field with choices an empty hidden value; the
 * institute's name has no choices and stays as it was.
 */
export const certificateFields = fieldsOf(
  'Train',
  [
    'CertificationQualification',
    'GetCertificationStreamFromQualification',
    'GetCertificationSpecializationFromStream',
  ],
  {
    mode: { ...mode, choices: skillsMaster('QualficationMode') },
    // HR may not know the months.
    month: {
      choices: skillsMaster('Month'),
      modes: { fixed: { choices: monthNames, mandatory }, fixedForHr: { mandatory: false } },
    },
  },
).map((field) => (field.choices ? { ...field, hiddenValue: '' } : field));

/**
 * Each pair has the year first and the month second, the order that the rules in `period` rely on.
 * With 'Train', `to` is ['TrainToYearID', 'TrainToMonthID'].
 */
export const timesOf = (name: Prefix): Record<'from' | 'to' | 'pass', Time> => ({
  from: [`${name}FromYearID`, `${name}FromMonthID`],
  to: [`${name}ToYearID`, `${name}ToMonthID`],
  pass: [`${name}PassYearID`, `${name}PassMonthID`],
});

/** Joins the texts with the separator before each; missing texts are left out with theirs. */
function joinParts(first: string, ...others: (readonly [separator: string, text: string])[]): string {
  // A separator is written only between two texts that are not empty. From 'India', then '' and
  // 'Pune' with ', ' before each, the first step keeps 'India' and the second gives 'India, Pune'.
  // If the first text is empty, the result begins with the next one, without a separator.
  return others.reduce(
    (text, [separator, next]) => (text && next ? text + separator + next : text || next),
    first,
  );
}

/**
 * Makes the lines of a card for either kind; `name` must be the prefix that the row's fields have.
 * A missing value becomes an empty text, and its line stays in the list.
 */
export function cardLines(name: Prefix, row: AnyRecord): CardLine[] {
  const textOf = (field: string): string => {
    const value = row[name + field];
    // True for 0, '0', null and blank text, so an id of 0 is not shown as a year. For undefined,
    // `Number` gives NaN, and `?? ''` makes the text empty instead.
    return Number(value) === 0 ? '' : String(value ?? '');
  };
  // The start has its space before the comma and the end has it after: 'June ,2015' and 'May,
  // 2018' give the batch 'June ,2015 - May, 2018'. This whole text is what `translateDate`
  // receives, so a change of separators changes its input.
  const from = joinParts(textOf('FromMonthDesc'), [' ,', textOf('FromYearID')]);
  const to = joinParts(textOf('ToMonthDesc'), [', ', textOf('ToYearID')]);
  const batch = joinParts(from, [' - ', to]);
  // Apart from what `embed` does to the names, a qualification's place reads 'India ,Goa, Panaji'
  // and a certificate's 'India -Goa- Panaji'.
  const [beforeState, beforeCity] = name ? [' -', '- '] : [' ,', ', '];
  // With the empty prefix, `name &&` gives an empty text, so a qualification's specialization is
  // not shown even if the row has one. The same trick on `batch` avoids a pair of empty brackets
  // when there are no dates.
  return [
    ['Stream:', textOf('StreamDesc')],
    ['Specialization:', name && textOf('SpecializationDesc')],
    ['University:', textOf('UniversityDesc')],
    ['Institute:', textOf('InstituteName')],
    ['Mode:', textOf('QualificationModeDesc')],
    ['Batch:', batch && `(${translateDate(batch)})`],
    [
      'Location:',
      joinParts(
        embed(textOf('AddressCountryDesc')),
        [beforeState, embed(textOf('AddressStateDesc'))],
        [beforeCity, embed(textOf('AddressCityDesc'))],
      ),
    ],
  ];
}
