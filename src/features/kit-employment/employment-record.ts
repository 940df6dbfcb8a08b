// A past employment: its fields, its rules, and what its card says.
import { sessionVars } from '../../app/session';
import type { SubjectKey } from '../../config/messages';
import type { PastEmployment, PastEmploymentUpdate } from '../../contracts/kit';
import { lettersFirst, rule } from '../../kit/checks';
import { dayOf, type Field, type FieldMap } from '../../kit/field-map';
import { byMessage } from '../../kit/outcome';
import type { RecordKind } from '../../kit/record-kind';
import type { CardLine } from '../../kit/record-list';
import { changeDateFormat, getDateTimeUTC } from '../../lib/dates';
import { webValidation } from '../../lib/validators';
import { isEmployer } from '../../service/session/identity';
import { classic } from '../../service/wire/frames';

type EmploymentField = Field<PastEmploymentUpdate, PastEmployment>;

const numberFirst = true;
const mandatory = true;
const years = [100, 0] as const;
/** Who serves notice in December leaves in the new year. */
const untilNextYear = [100, 1] as const;

// biome-ignore format: a table, one row a field
export const employmentFields: FieldMap<PastEmploymentUpdate, PastEmployment> = [
  { send: 'ComponyName', id: 'CompanyName', hook: 'company_name_h', label: 'Company Name', limit: 15, content: 'company', mandatory },
  { send: 'Designation', id: 'Designation', hook: 'designation_h', label: 'Designation', limit: 15, content: 'position', mandatory },
  { send: 'FromDate', id: 'FromDate', hook: 'from_date_h', kind: 'date', label: 'From Date', years },
  { send: 'ToDate', id: 'ToDate', hook: 'to_date_h', kind: 'date', label: 'To Date', years: untilNextYear },
  { send: 'CandidateRole', id: 'EmploymentRole', hook: 'role_h', label: 'Role', limit: 15, mandatory },
  { send: 'LastDrawnSalary', id: 'LastDrawnSalary', hook: 'last_salary_h', label: 'Last Drawn Salary', control: 'digits', limit: 10, content: 'number', numberFirst, mandatory },
  { send: 'ReportingManager', id: 'ReportingManager', hook: 'reporting_manager_h', label: 'Reporting Manager', limit: 15 },
  { send: 'ResoneForChange', id: 'ReasonForChange', hook: 'reason_for_change_h', label: 'Reason for Change', limit: 15 },
  { send: 'AboutCompony', id: 'AboutCompany', hook: 'about_company_h', label: 'About Company', limit: 100 },
  { send: 'ComponyAddress', id: 'CompanyAddress', hook: 'company_address_h', label: 'Company Address', limit: 100, numberFirst },
  { send: 'WebLink', id: 'WebLink', hook: 'weblink_h', label: 'Web Link', limit: 50, content: 'web' },
  { send: 'Attachment', value: '' },
  { send: 'IsTillDateValue', read: 'IsTilldateCHecked', id: 'IsTilldateChecked', hook: 'is_tillDate_value_h', kind: 'tick', label: 'Is TillDate' },
  { send: 'UpdatedBy', value: 'SiteAdmin' },
];

/**
 * Kept apart from the common table because candidates don't get these fields; the table for HR
 * puts them in.
 */
const esicFields: FieldMap<PastEmploymentUpdate, PastEmployment> = [
  { send: 'ESICPreviousNumber', hook: 'esic_previous_no_h', label: 'ESIC Previous No', limit: 15 },
  { send: 'ESICEmployeeCode', hook: 'esic_employer_code_h', label: 'ESIC Employer Code', limit: 15 },
];

/** HR signs with the own code and sees two more fields. */
export const employmentFieldsForHr = employmentFields.flatMap((field): EmploymentField[] => {
  // flatMap allows one field to become several: the two ESIC fields follow the manager directly.
  if (field.send === 'ReportingManager') return [field, ...esicFields];
  if (field.send === 'IsTillDateValue') return [{ ...field, label: 'Currently Working' }];
  // The code is given as a function, so it is read from the session when the value is needed and
  // not when the module loads. Without a code the signature is empty.
  return [field.send === 'UpdatedBy' ? { ...field, value: () => sessionVars.employeeCode ?? '' } : field];
});

/**
 * Turns a date with slashes year first, so that comparing texts compares dates: 25/12/2019 becomes
 * 2019-12-25. A date without slashes is taken to be in that order already.
 */
const iso = (date: string): string => (date.includes('/') ? changeDateFormat(date) : date);

/**
 * The forms differ in the message alone, so it is the parameter. With 13/01/2020 and 25/12/2019
 * the texts compared are "2020-01-13" and "2019-12-25"; the first is greater, and the fault goes
 * to ToDate. Equal days pass, and so does a pair with an empty date.
 */
const datesInOrder = (says: SubjectKey) =>
  rule<PastEmploymentUpdate>(
    says,
    'ToDate',
    ({ FromDate, ToDate }) => !!FromDate && !!ToDate && iso(FromDate) > iso(ToDate),
  );
/**
 * A link of nothing but spaces counts as empty and passes. Any other goes to webValidation as
 * typed, with its spaces.
 */
const webLink = rule<PastEmploymentUpdate>(
  'validWebLink',
  'WebLink',
  ({ WebLink }) => !!WebLink.trim() && !webValidation(WebLink),
);

type EmploymentKind = RecordKind<PastEmploymentUpdate, PastEmployment>;

/**
 * What the configured and the fixed forms share. The checks are left out of the type, so that a
 * kind built from this has to bring its own or it won't compile.
 */
const common: Omit<EmploymentKind, 'checks'> = {
  name: 'past employment',
  id: { send: 'EmploymentHistoryID' },
  hooks: { save: 'save_past_employment_h', cancel: 'cancel_past_employment_h' },
  verdict: byMessage,

  // A reply without rows becomes an empty list; no reply at all stays recognisable as such.
  async load(view) {
    const reply = await classic('GetEmploymentHistory', {}, { view });
    return reply && (reply.DataList ?? []);
  },

  save: (update) => classic('AddUpdateEmploymentHistory', update),
};

/** Who still works there has no last day: the field is skipped, and today is sent. */
export const configuredEmployment: EmploymentKind = {
  ...common,
  checks: [datesInOrder('frmToDtValid'), webLink, lettersFirst(employmentFields)],
  // Strictly true is required, so an unset box leaves the field in use.
  arrange: (form) => form.skip('ToDate', form.get('IsTillDateValue') === true),
  // Replaces whatever date the skipped field still holds: 2019-01-01 is sent as today's date if
  // the box is ticked. The update itself is not changed; a copy is sent.
  amend: (update) => (update.IsTillDateValue ? { ...update, ToDate: today() } : update),
};

/**
 * The day in UTC, turned year first. It is declared below its use, which works because amend runs
 * long after the module has loaded.
 */
const today = (): string => changeDateFormat(getDateTimeUTC(Date.now(), { date: true }).date ?? '');

/**
 * Has neither arrange nor amend, so here the box does not touch the last day. The letters check is
 * not among its rules either.
 */
export const fixedEmployment: EmploymentKind = {
  ...common,
  checks: [datesInOrder('ToDateLessThanFromDate'), webLink],
};

/** The service expects HR's two fields last. */
export const fixedEmploymentForHr: EmploymentKind = {
  ...fixedEmployment,
  // Taking the two fields out and adding them again moves them to the end, because an object keeps
  // its text keys in the order in which they were added. Naming them before the spread would undo
  // this.
  amend: ({ ESICPreviousNumber, ESICEmployeeCode, ...update }) => ({
    ...update,
    ESICPreviousNumber,
    ESICEmployeeCode,
  }),
};

/** HR signs the delete; a candidate's own has no signature. */
export const removeEmployment = (EmploymentHistoryID: string) =>
  classic('DeleteEmploymentHistory', {
    EmploymentHistoryID,
    DeletedBy: isEmployer() ? sessionVars.employeeCode : undefined,
  });

/** Lines without a text are left out. */
export function cardLines(row: PastEmployment): CardLine[] {
  // String() brings the forms of the flag together: 1 and "1" find the same key, as do true and
  // "true". Anything else, such as an empty text or undefined, finds none and leaves the line
  // without a text.
  const current = { '1': 'Yes', true: 'Yes', '0': 'No', false: 'No' }[String(row.IsTilldateCHecked)];
  // A missing first day is shown as "na", a missing last day as nothing, so an empty row reads "na
  // - ".
  const [from, to] = [row.FromDate, row.ToDate].map(dayOf);
  return [
    ['Designation:', row.Designation],
    ['Date:', `${from || 'na'} - ${to}`],
    ['Candidate Role:', row.CandidateRole],
    ['Last Drawn Salary:', row.LastDrawnSalary],
    ['ReportingManager:', row.ReportingManager],
    ['ESIC Previous No:', isEmployer() ? row.ESICPreviousNumber : ''],
    ['ESIC Employer Code:', isEmployer() ? row.ESICEmployeeCode : ''],
    ['Reason For Change:', row.ResoneForChange],
    ['About Company:', row.AboutCompony],
    ['Web Link:', row.WebLink],
    ['Current Company:', current],
  ];
}
