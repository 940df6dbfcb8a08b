/*
 * Defines a past employment and registers its page on import. One table of fields serves all
 * forms, with small differences by mode, and the general settings hold unless the configured mode
 * brings its own. In that mode the box for a current employment governs the last day at three
 * moments: when the form is arranged, when the box changes and when the update is sent. The cards
 * of the list are made from the saved rows.
 */
import { embed } from '../../app/on-screen';
import { isEmployer } from '../../app/person';
import { serverTime } from '../../app/session';
import type { PastEmployment, PastEmploymentUpdate } from '../../contracts/kit';
import { deletedBy, employeeCode } from '../../kit/author';
import { type CardLine, yesOrNo } from '../../kit/cards';
import { inOrder, lettersFirst, rule } from '../../kit/checks';
import { storedDate } from '../../kit/dates';
import type { Fields } from '../../kit/field';
import type { Value } from '../../kit/form/open-form';
import type { Kind } from '../../kit/kind';
import { section } from '../../kit/section';
import { getDateTimeUTC } from '../../lib/dates';
import { webValidation } from '../../lib/validators';
import { classic } from '../../service/wire/frames';

const mandatory = true;
/**
 * Together with the next constant this is used by the two ESIC rows: they exist in HR's fixed form
 * alone and are placed after the manager, although they stand last in the table.
 */
const only = ['fixedForHr'] as const;
const after = 'ReportingManager';
const years = [100, 0] as const;
/** Somebody who has given notice in December may leave in January. */
const untilNextYear = [100, 1] as const;

// biome-ignore format: a table, one row a field
const fields: Fields<PastEmploymentUpdate, PastEmployment> = [
  { send: 'ComponyName', id: 'CompanyName', hook: 'company_name_h', label: 'Company Name', limit: 50, content: 'company', mandatory },
  { send: 'Designation', hook: 'designation_h', label: 'Designation', limit: 50, content: 'position', mandatory },
  { send: 'FromDate', hook: 'from_date_h', kind: 'date', label: 'From Date', years },
  { send: 'ToDate', hook: 'to_date_h', kind: 'date', label: 'To Date', years: untilNextYear },
  { send: 'CandidateRole', id: 'EmploymentRole', hook: 'role_h', label: 'Role', limit: 50, mandatory },
  { send: 'LastDrawnSalary', hook: 'last_salary_h', kind: 'amount', label: 'Last Drawn Salary', mandatory },
  { send: 'ReportingManager', hook: 'reporting_manager_h', label: 'Reporting Manager', limit: 50 },
  { send: 'ResoneForChange', id: 'ReasonForChange', hook: 'reason_for_change_h', label: 'Reason for Change', limit: 50 },
  { send: 'AboutCompony', id: 'AboutCompany', hook: 'about_company_h', label: 'About Company', limit: 150 },
  { send: 'ComponyAddress', id: 'CompanyAddress', hook: 'company_address_h', label: 'Company Address', limit: 150 },
  { send: 'WebLink', hook: 'weblink_h', label: 'Web Link', limit: 50, content: 'web', hint: 'Starting with www or https://' },
  { send: 'Attachment', value: '' },
  { send: 'IsTillDateValue', read: 'IsTilldateCHecked', id: 'IsTilldateChecked', hook: 'is_tillDate_value_h', kind: 'tick', label: 'Is TillDate', modes: { fixedForHr: { label: 'Currently Working' } } },
  { send: 'UpdatedBy', value: 'SiteAdmin', modes: { fixedForHr: { value: employeeCode } } },
  { send: 'ESICPreviousNumber', hook: 'esic_previous_no_h', label: 'ESIC Previous No', limit: 50, only, after },
  { send: 'ESICEmployeeCode', hook: 'esic_employer_code_h', label: 'ESIC Employer Code', limit: 50, only, after },
];

/**
 * Spaces alone count as an empty link and pass, but a link with text is tested as typed.
 */
const webLink = rule<PastEmploymentUpdate>(
  'validWebLink',
  'WebLink',
  ({ WebLink }) => !!WebLink.trim() && !webValidation(WebLink),
);

/**
 * Takes the server's time rather than the clock of the device. The result is in the form that the
 * date fields use, such as 05/03/2026, so it can be put into a form and sent alike.
 */
const today = (): string => getDateTimeUTC(serverTime(), { date: true }).date ?? '';

/** What to go back to if somebody ticks "currently working here" by mistake. */
const lastDays = new WeakMap<object, Value>();

/**
 * The checks at the top serve both fixed forms. The configured mode names its own list of checks,
 * so a rule meant for every form has to be added in both places.
 */
export const pastEmployment: Kind<PastEmploymentUpdate, PastEmployment> = {
  code: 'EmploymentHistory',
  name: 'past employment',
  title: 'Past Employment:',
  id: { send: 'EmploymentHistoryID' },
  hooks: {
    save: 'save_past_employment_h',
    cancel: 'cancel_past_employment_h',
    list: 'pastemployment_listing_h',
    form: 'pastemployment_form_data_h',
    add: 'add_pastemployment_h',
    edit: 'edit_pastemployment_h',
    remove: 'delete_pastemployment_h',
  },
  fields,
  list: {
    emptyText: 'No past employers yet. Add the most recent one first.',
    heading: (row) => row.ComponyName,
    lines: cardLines,
  },
  checks: [inOrder('ToDateLessThanFromDate', 'FromDate', 'ToDate'), webLink],

  load: (call) => classic('GetEmploymentHistory', {}, call),
  save: (update, call) => classic('AddUpdateEmploymentHistory', update, call),
  // The signature is worked out at the moment of the delete, not when the module loads.
  remove: (EmploymentHistoryID, call) =>
    classic('DeleteEmploymentHistory', { EmploymentHistoryID, DeletedBy: deletedBy() }, call),

  modes: {
    configured: {
      list: { opensFormWhenEmpty: true },
      checks: [inOrder('frmToDtValid', 'FromDate', 'ToDate'), webLink, lettersFirst],
      // A current employment has no last day: the field is disabled, and today is sent.
      arrange: (form) => form.skip('ToDate', form.get('IsTillDateValue') === true),
      // With 31/03/2024 in the field, ticking the box stores that date and shows today's; clearing
      // it brings 31/03/2024 back. If the form was opened with the box already ticked, nothing has
      // been stored, and clearing it leaves the date empty for the user to fill in.
      changed(field, form) {
        if (field !== 'IsTillDateValue') return;
        const isCurrent = form.get(field) === true;
        // Must run before the next line, which overwrites the date that is to be remembered.
        if (isCurrent) lastDays.set(form, form.get('ToDate'));
        form.set('ToDate', isCurrent ? today() : (lastDays.get(form) ?? ''));
      },
      // Sets the date once more, because changed doesn't run for a box that was ticked when the
      // form opened, and a form may stay open past midnight.
      amend: (update) => (update.IsTillDateValue ? { ...update, ToDate: today() } : update),
    },
  },
};

/**
 * The ESIC lines are empty for anyone who is not an employer, whatever the row contains.
 */
export function cardLines(row: PastEmployment): CardLine[] {
  // The dates are the one place where values are joined into a longer text, so each goes through
  // embed first; the other lines hand over the value itself. A missing first day becomes "na",
  // while a missing last day leaves the end open: "na - ".
  return [
    ['Designation:', row.Designation],
    ['Date:', `${embed(storedDate(row.FromDate) || 'na')} - ${embed(storedDate(row.ToDate))}`],
    ['Candidate Role:', row.CandidateRole],
    ['Last Drawn Salary:', row.LastDrawnSalary],
    ['ReportingManager:', row.ReportingManager],
    ['ESIC Previous No:', isEmployer() ? row.ESICPreviousNumber : ''],
    ['ESIC Employer Code:', isEmployer() ? row.ESICEmployeeCode : ''],
    ['Reason For Change:', row.ResoneForChange],
    ['About Company:', row.AboutCompony],
    ['Web Link:', row.WebLink],
    ['Current Company:', yesOrNo(row.IsTilldateCHecked)],
  ];
}

// Both pages, the candidate's and HR's, use the same kind; the differences between them come from
// its modes.
section({
  code: 'EmpHistory',
  page: 'employmentHistory',
  hrPage: 'cp_employmentHistory',
  kinds: [pastEmployment],
  fixedTabs: [{ caption: 'PAST EMPLOYMENT', kinds: [pastEmployment] }],
});
