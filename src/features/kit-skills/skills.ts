/*
 * Describes to the kit how a candidate's skills are listed, edited, checked and stored. The table
 * of fields gives the names under which the form's values are sent, and the rules for dates look
 * the values up by these names. The usual rules compare only the start with the end; the
 * `configured` mode also compares the last use with both. Loading, saving and deleting are one
 * service call each.
 */
import { translateDate } from '../../app/on-screen';
import { constants } from '../../config/constants';
import type { Skill, SkillUpdate } from '../../contracts/kit-skills';
import { deletedBy } from '../../kit/author';
import { lettersFirst } from '../../kit/checks';
import { choicesOf } from '../../kit/choices';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { classic } from '../../service/wire/frames';
import { month } from './months';
import { monthsInOrder, notBefore, type Time, yearsInOrder } from './period';
import { loadStage, skillsMaster } from './records';

const mandatory = true;
/**
 * One list of years, shared by the three year fields. Whether a year is mandatory is decided in
 * its row: the first and last years are, the year of last use is not.
 */
const year = { choices: skillsMaster('Year') };

// biome-ignore format: a table, one row a field
const fields: Fields<SkillUpdate, Skill> = [
  { send: 'SkillsName', id: 'SkillLevelName', hook: 'skill_name_h', label: 'Skill Name', mandatory },
  { send: 'SkillsLevel', text: 'SkillLevelName', hook: 'skill_level_h', label: 'Skill Level', choices: choicesOf(constants.skillLevel, 'id', 'val') },
  { send: 'LastUsedMonth', text: 'LastUsedMonthDesc', hook: 'skill_last_used_month_h', label: 'Last Used Month', ...month },
  { send: 'LastUsedYear', text: 'LastUsedYear', hook: 'skill_last_used_year_h', label: 'Last Used Year', ...year },
  { send: 'FromMonth', hook: 'skill_from_month_h', label: 'From Month', ...month },
  { send: 'FromYear', text: 'FromYear', hook: 'skill_from_year_h', label: 'From Year', ...year, mandatory },
  { send: 'ToMonth', hook: 'skill_to_month_h', label: 'To Month', ...month },
  { send: 'ToYear', text: 'ToYear', hook: 'skill_to_year_h', label: 'To Year', ...year, mandatory },
  { send: 'CandidateSkillsCount', value: '0' },
];

/**
 * The year comes first and the month second, as the rules in `period` expect. The names must equal
 * the `send` names above; a misspelt one would read as a missing value, and the rule would not
 * report it.
 */
const from: Time = ['FromYear', 'FromMonth'];
const to: Time = ['ToYear', 'ToMonth'];
const lastUsed: Time = ['LastUsedYear', 'LastUsedMonth'];
/**
 * Passed to `notBefore` as the whole period, so those two rules stay silent until all three times
 * have both year and month. From March 2020 counts as 2020 * 12 + 3 = 24243 and last used in
 * February 2020 as 24242, which is a fault; March itself is accepted.
 */
const all = [from, to, lastUsed];

/**
 * A year of 0, or one that is missing, is left out together with the dash. 'March' and '2021' give
 * 'March - 2021', 'March' and '0' give 'March', and with neither the result is empty.
 */
const lastUsedOf = ({ LastUsedMonthDesc, LastUsedYear }: Skill): string =>
  [LastUsedMonthDesc, Number(LastUsedYear) ? LastUsedYear : ''].filter(Boolean).join(' - ');

/**
 * The rule for months appears in both lists of checks, but in the `configured` mode it has another
 * message. In either, a start in March 2020 and an end in 2020 without a month is refused, because
 * the missing month counts as 0.
 */
export const skill: Kind<SkillUpdate, Skill> = {
  code: 'Skills',
  name: 'skill',
  flag: 'IsCandidateSkillsDetails',
  title: 'Skills:',
  id: { send: 'SkillsDetailID' },
  hooks: {
    list: 'skills_listing_h',
    form: 'skills_form_data_h',
    add: 'add_skill_h',
    edit: 'edit_skill_h',
    save: 'save_skill_candidate_h',
    cancel: 'skill_cancel_h',
  },
  fields,
  list: {
    emptyText: 'No skills yet. Add what the new job needs first.',
    heading: (row) => row.SkillsName,
    lines: (row) => [
      ['Level:', row.SkillLevelName],
      ['Last Used:', translateDate(lastUsedOf(row))],
    ],
    opensFormWhenEmpty: true,
  },
  checks: [yearsInOrder(from, to), monthsInOrder(from, to)],

  load: loadStage('SKILLS'),
  save: (update, call) => classic('AddUpdateSkillsDetails', update, call),
  remove: (SkillsDetailID, call) =>
    classic('DeleteSkillsDetails', { SkillsDetailID, DeletedBy: deletedBy() }, call),

  modes: {
    configured: {
      checks: [
        lettersFirst,
        yearsInOrder(from, to),
        monthsInOrder(from, to, { message: 'frmMntToMnt' }),
        notBefore('lastTimeFrmTime', lastUsed, from, all),
        notBefore('lastTimeToTime', lastUsed, to, all),
      ],
    },
    fixedForHr: { hooks: { remove: 'delete_skill_h' } },
  },
};
