// An earlier employment with the same company. Candidates without such a record first confirm that they have worked
// there; the details are then looked up.
import type { FormerEmployment, FormerEmploymentUpdate } from '../../contracts/kit-about-me';
import { employeeCode } from '../../kit/author';
import { inOrder, lettersFirst, rule } from '../../kit/checks';
import type { Fields } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';
import type { Kind } from '../../kit/kind';
import { classic } from '../../service/wire/frames';
import { loadStage } from './stages';

/**
 * A form for an earlier job, in which a tick on ReEmployed opens the other fields and starts a
 * lookup that fills them. `answers` is derived from the field table and drives both the visibility
 * in `arrange` and the check for an empty form, so a new row in the table joins both unless it is
 * a constant, form-only or limited to a mode. ReEmployed has two rows: the tick is for the form
 * only, and a constant row supplies 'true' for the request.
 */
const [mandatory, formOnly] = [true, true];
/**
 * Without `as const` the type would be number[], not a fixed pair.
 */
const past = [100, 0] as const;
const limit = 50;

// biome-ignore format: a table, one row a field
const fields: Fields<FormerEmploymentUpdate, FormerEmployment> = [
  { send: 'ReEmployed', hook: 'reemployed_h', label: 'Re-Employed : Have you worked earlier with this company', kind: 'tick', formOnly, mandatory, missingMessage: 'reEmployedCheck', hint: 'If not, there is nothing to fill in here.', after: '', modes: { configured: { mandatory, missingMessage: 'reEmployedCheck' } } },
  { send: 'EmployeeCode', value: '' },
  { send: 'EmployeeStatus', value: 'false' },
  { send: 'ReportingManagerCode', hook: 'reportingmanager_code_h', label: 'Reporting Manager (Code)', content: 'code', modes: { fixedForHr: { limit } } },
  { send: 'ReportingManagerName', hook: 'reportingmanager_name_h', label: 'Reporting Manager (Name)', content: 'otherName', modes: { fixedForHr: { limit } } },
  // The name in some companies' configurations.
  { send: 'ReportingManagerName', id: 'ReportingManager', content: 'otherName', only: ['configured'] },
  { send: 'WorkPermitID', hook: 'workpermit_id_h', label: 'Work Permit ID', content: 'code', modes: { fixedForHr: { limit } } },
  { send: 'WorkPermitExpiryDate', hook: 'workpermit_expirydate_h', label: 'Work Permit (Expiry Date)', kind: 'date', years: [100, 30] },
  { send: 'DateofJoining', hook: 'doj_h', label: 'Date of Joining', kind: 'date', years: past },
  { send: 'Tenure', hook: 'tenure_h', label: 'Tenure (in years)', kind: 'amount' },
  { send: 'DateofConfirmation', hook: 'dateofconfirmation_h', label: 'Date of Confirmation', kind: 'date', years: past },
  { send: 'DateofSeparation', read: 'DateofSeperation', id: 'DateofSeperation', hook: 'dateofseparation_h', label: 'Date of Separation', kind: 'date', years: past, modes: { fixedForHr: { mandatory, missingMessage: 'dateOfSeparation' } } },
  { send: 'DateofSuperannuation', hook: 'dateofsuperannuation_h', label: 'Date of Superannuation', kind: 'date', years: [100, 50] },
  { send: 'ReEmployed', value: 'true' },
  { send: 'OldEmployeeCode', hook: 'oldemployee_code_h', label: 'Old Employee Code', content: 'code', after: '', modes: { fixedForHr: { limit, mandatory, missingMessage: 'oldEmpCodeMandatory' } } },
  { send: 'UpdatedBy', value: 'SiteAdmin', modes: { fixedForHr: { value: employeeCode } } },
];

/**
 * Constants, the tick and the row limited to `configured` drop out, which leaves ten names.
 * ReportingManagerName has two rows but appears once, because its second row has `only`.
 */
const answers = fields
  .filter(({ value, formOnly, only }) => value === undefined && !formOnly && !only)
  .map(({ send }) => send);

/**
 * Makes one check per date, each with DateofJoining as the earlier date of the pair. The `as
 * const` keeps the three names as literal types, so that they are accepted as fields of the
 * update.
 */
const notBeforeJoining = (['DateofConfirmation', 'DateofSeparation', 'DateofSuperannuation'] as const).map(
  (date) => inOrder<FormerEmploymentUpdate>('CannotBeforeJoiningDate', 'DateofJoining', date),
);

type Form = OpenForm<FormerEmploymentUpdate, FormerEmployment>;

/**
 * Counts keys, not values: {} means no record, while a row whose entries are all blank still
 * counts as one.
 */
const isOnRecord = (row: Partial<FormerEmployment>): boolean => Object.keys(row).length > 0;

/**
 * The 'fillData' rule rejects a form in which every one of the ten answers is blank after
 * trimming, and reports it at OldEmployeeCode. One filled answer, such as a Tenure of 2, is enough
 * to pass it. The `configured` list leaves this rule out and adds its own comparisons with the
 * work permit's expiry date.
 */
export const formerEmployment: Kind<FormerEmploymentUpdate, FormerEmployment> = {
  code: 'EmploymentDetails',
  name: 'former employment',
  hooks: { save: 'save_employmenthistory_h', cancel: 'cancel_h' },
  fields,
  checks: [
    rule('fillData', 'OldEmployeeCode', (update) => answers.every((name) => !String(update[name]).trim())),
    ...notBeforeJoining,
  ],
  load: loadStage('EMPLOYMENT'),
  save: (update, call) => classic('UpdateCandidateEmploymentInfo', update, call),
  rejection: 'failedSaveInformation',

  // With an empty row and no tick, the question is visible and the ten answers are hidden. Once it
  // is ticked, or if a record exists, the answers are shown.
  arrange(form, row) {
    form.show('ReEmployed', !isOnRecord(row));
    const question = form.control('ReEmployed');
    // A missing or disabled control means that the question is not being put to the user, so the
    // answers must not wait for a tick.
    const isUnconfirmed = !!question && !question.disabled && form.get('ReEmployed') !== true;
    for (const name of answers) form.show(name, !isUnconfirmed);
  },
  // Only a tick starts the lookup; removing it fetches nothing. The call is not awaited, so this
  // handler returns before the details arrive.
  changed(field, form) {
    if (field === 'ReEmployed' && form.get(field) === true) void lookUp(form);
  },

  modes: {
    configured: {
      hooks: { save: 'save_personal_info_h' },
      checks: [
        lettersFirst,
        inOrder('jngDtConDt', 'DateofJoining', 'DateofConfirmation'),
        inOrder('jngDtExpDt', 'DateofJoining', 'WorkPermitExpiryDate'),
        inOrder('conDtExpDt', 'DateofConfirmation', 'WorkPermitExpiryDate'),
        ...notBeforeJoining,
      ],
    },
  },
};

async function lookUp(form: Form): Promise<void> {
  const reply = await classic('GetCandidateReEmployedDetails', {});
  // A missing reply or list is treated like an empty one: `row` is then undefined, and the form
  // stays as it is.
  const [row] = reply?.DataList ?? [];
  if (!row) return;
  // Takes ReEmployed out of the found details, so that filling the form does not write over the
  // tick that started the lookup.
  const { ReEmployed, ...found } = row;
  form.fill(found);
}
