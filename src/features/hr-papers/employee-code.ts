// The employee code: HR confirms that the candidate has joined, and the service returns the code.
import { app } from '../../app/app';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { JoiningConfirmation } from '../../contracts/hr-kit';
import type { Reply } from '../../contracts/operations';
import { valid } from '../../kit/checks';
import { parseDate } from '../../kit/dates';
import type { Fields } from '../../kit/field';
import { hasStatus } from '../../kit/profile-status';
import { accountNumbValidation } from '../../lib/validators';
import { PageLayout } from '../../screen/layout';
import { classic } from '../../service/wire/frames';
import { type Paper, PaperForm, paperOwner } from './paper-form';

const mandatory = true;

const accountTypes = [
  { value: '1', text: 'Saving' },
  { value: '2', text: 'Current' },
];

// biome-ignore format: a table, one row a field
const fields: Fields<JoiningConfirmation> = [
  { send: 'OfficialEmailId', label: 'Official EmailID', hook: 'office_email_id_h', limit: 50, content: 'otherEmail', mandatory },
  { send: 'DateofJoining', kind: 'date', label: 'Date of Joining', hook: 'doj_h', mandatory },
  { send: 'DateofConfirmation', kind: 'date', label: 'Date of Confirmation', hook: 'doc_h', mandatory },
  { send: 'AccountType', label: 'Account Type', hook: 'account_type_selection_h', choices: accountTypes },
  { send: 'BankName', label: 'Bank Name', hook: 'bank_name_h', limit: 50 },
  { send: 'BranchName', label: 'Branch Name', hook: 'branch_name_h', limit: 50 },
  { send: 'AccountNumber', kind: 'number', label: 'Account Number', hook: 'account_no_h', limit: 18 },
  { send: 'AadhaarNumber', kind: 'number', label: 'Aadhaar Number', hook: 'aadhaar_no_h', content: 'aadhaar', mandatory },
  { send: 'AccountHolderName', label: 'Account Holder Name', hook: 'account_holder_name_h', limit: 50, content: 'otherName', mandatory },
  { send: 'OperationType', label: 'Operation Type', hook: 'operation_type_h', limit: 50 },
  { send: 'IFSCCode', label: 'IFSC Code', hook: 'ifsc_code_h', limit: 34, content: 'serial' },
  { send: 'PanNo', label: 'PAN', hook: 'pan_no_h', limit: 10, content: 'serial', mandatory },
];

/** The service requires these fields, but the form does not have them. */
const constantFields = {
  EmployeeCode: '',
  ContractEndDate: '',
  BankId: '',
  ReportingManagerEcode: '',
  ReportingManager: '',
  ReportingManagerEcode2: '',
  ReportingManager2: '',
  ReportingManagerEcode3: '',
  ReportingManager3: '',
  BuddyEcode: '',
  BuddyName: '',
  AttendanceMode1: 0,
  AttendanceMode2: 0,
  AttendanceMode3: 0,
  CardCodeMapping: '',
  EmpType: 0,
  UserType: 0,
  ConsultantName: '',
  XMLVariable: '',
  CreatedBy: 'Admin',
} as const;

/**
 * Holds no state of a form, so one object serves every opening of the page. As it opens no window,
 * the offer is loaded afresh before each request instead of being taken from what was loaded
 * earlier. The first check treats an Aadhaar number made up of zeros as not filled in, since it
 * looks for at least one digit from 1 to 9.
 */
export const employeeCode: Paper<JoiningConfirmation, Reply<'CreateJoiningConfirmation'>> = {
  name: 'employee code',
  fields,
  headings: { OfficialEmailId: 'Employee Details', AccountType: 'Bank Details' },
  checks: [
    valid('MandatoryField', 'AadhaarNumber', (number) => /[1-9]/.test(number)),
    valid('accountNumbValidation', 'AccountNumber', accountNumbValidation),
  ],
  button: { hook: 'generate_emp_code_h', text: 'Generate Employee Code' },
  afterLostReply: {
    // Counts as proof only when the candidate had no code before the request. If there was one, a
    // lost reply is reported as an error, because the status cannot tell the old code from a new
    // one.
    sign: ({ EmployeeCodeGenerated }) => EmployeeCodeGenerated,
    text: 'The connection was lost, but an employee code has been created. It may change if you generate it again.',
  },
  joining: 'DateofJoining',
  // Each doubt that holds becomes a line of the question put to HR before sending; false and
  // undefined entries are dropped. If none is left and the joining date matches the accepted one,
  // nothing is asked.
  doubts({ DateofJoining, DateofConfirmation }, { status }) {
    const [joining, confirmation] = [DateofJoining, DateofConfirmation].map(parseDate);
    // Joining on 10 June with confirmation on 9 June raises the first doubt; the same day for both
    // does not. The last one covers a status without a record, where a missing flag does not prove
    // that there is no code.
    return [
      joining && confirmation && confirmation < joining && 'The confirmation is before the joining date.',
      // The candidate may have been told another joining date.
      status.EmployeeCodeGenerated && alreadyGenerated,
      !hasStatus(status) && perhapsGenerated,
    ];
  },
  // Later spreads win, so neither an answer nor a constant can replace the IDs of the candidate.
  // These are read from the session when the request is made, not when the form is opened.
  request: (answers, call) =>
    classic('CreateJoiningConfirmation', { ...answers, ...constantFields, ...paperOwner() }, call),
  failure: 'empCodeGeneratedFailed',
  // Called with a reply that has arrived; after a lost one, HR gets the text of `afterLostReply`
  // instead. The label is translated apart from the code, so that the code stays out of the text
  // to look up. Code "E12" ends the message with "Employee Code -E12", if the label is
  // untranslated; without a code, the general message stands alone.
  news({ DataList }) {
    const code = DataList?.[0]?.EmployeeCode;
    const text = translateText(messages.subject.empCodeGenerated);
    return code ? `${text} ${translateText('Employee Code')} -${code}` : text;
  },
};

/**
 * Declared below its use, which works because `doubts` runs long after the module has loaded.
 */
const alreadyGenerated =
  'This candidate already has an employee code. The code and the dates on file may change.';

/** Until something has been entered in the kit, some services have no status at all. */
const perhapsGenerated =
  'It is not known whether this candidate already has an employee code. If so, the code and the dates on file may change.';

app.pages.generateEmpCode = class extends PageLayout {
  override init(): void {
    this.content.show(new PaperForm(employeeCode));
  }
};
