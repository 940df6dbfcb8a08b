// Operations that only the screens in `src/superseded/` use.
import type { SelfServiceName, supersededOperations, TableReply } from '../../src/contracts/superseded';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate } from '../data/candidates';
import type { Employee } from '../data/companies';
import { leaveSlip, selfService } from '../data/self-service';
import { findCompany, findEmployee, perStore } from '../data/store';
import { publish } from '../documents';
import { letterPdf } from '../pdf';
import { findEntry } from './documents';
import { loginHandlers } from './login';
import { fileUrls } from './verification';

/**
 * Answers self-service, chat, login and preview requests, mostly by reshaping what other modules
 * return. Each self-service handler is wrapped by forEmployee, which checks the employee, fetches
 * the records for the current time and adds the common reply fields. Its rows travel as JSON text
 * inside Table fields, built by table. The one-time code handlers pass through loginHandlers, and
 * the previews use the same addresses as HR's verification.
 */
type Answer = Handlers<typeof supersededOperations>[SelfServiceName];

/** Employees can only read their own records. */
const forEmployee =
  (answer: (records: ReturnType<typeof selfService>, call: Call, employee: Employee) => TableReply): Answer =>
  ({ EmployeeCode }, call) => {
    // A candidate's session has no employee and is refused. The requested code is put in upper
    // case before the comparison, so it relies on stored codes being in upper case.
    const { employee } = call.session;
    if (!employee || EmployeeCode.toUpperCase() !== employee.code) throw new Refusal('Invalid Token');
    // The answer is spread last so that it can replace the defaults: leave_transaction_details
    // puts its rows in Message instead of 'Success'.
    return { Code: 1, Message: 'Success', ...answer(selfService(call.now), call, employee) };
  };

/**
 * Each argument becomes one row. A list must therefore be spread by the caller, and no arguments
 * give '[]'.
 */
const table = (...rows: object[]): string => JSON.stringify(rows);

/**
 * The Record type makes a missing operation a type error.
 */
const selfServiceHandlers: Record<SelfServiceName, Answer> = {
  get_outdoor_details: forEmployee(({ outdoor }) => ({ Table1: table(outdoor) })),
  leave_transaction_details: forEmployee(({ leave }) => ({ Message: table(leave) })),
  leave_type_change: forEmployee(({ reasons }) => ({ Table3: table(...reasons) })),
  getAppliedRegularisationData: forEmployee(({ regularisation }) => ({ Table1: table(regularisation) })),

  get_employee_summary_with_balance: forEmployee(({ taken, balance }) => ({
    Table1: table(taken),
    Table2: table({ LeaveTypeDescription: 'Casual Leave' }),
    Table3: JSON.stringify(balance),
  })),

  getApproverList: forEmployee((_records, { session }, { code }) => {
    // The employees of the company, without the one who asks.
    const others = session.company.employees.filter((employee) => employee.code !== code);
    const approvers = others.map(({ salutation, firstName, middleName, lastName, email }) => ({
      Salutation: salutation,
      FirstName: firstName,
      MiddleName: middleName,
      LastName: lastName,
      Email: email,
    }));
    return { Table1: table(...approvers) };
  }),

  downloadAttachment: forEmployee((_records, call, { firstName }) => {
    const content = letterPdf({ heading: 'Boarding pass', paragraphs: [`${firstName}, Kochi to Kavaratti`] });
    const address = publish(call, { name: leaveSlip, type: 'application/pdf', content });
    // Keeps only the decoded path of the published address. A path of /files/a%20b.pdf becomes
    // '../../files/a b.pdf, 1'.
    return { Table1: `../..${decodeURIComponent(new URL(address).pathname)}, 1` };
  }),

  anniversary_notification: forEmployee(({ celebrating, greetings }) => ({
    Table1: table(...celebrating),
    Table4: table(...greetings),
  })),
};

/**
 * One map for each store, so that separate stores do not share chat users. The key is the employee
 * object itself, not its code.
 */
const hrChatUsers = perStore(() => new Map<Employee, { UserId: string; DisplayName: string }>());

export const supersededHandlers = {
  ...selfServiceHandlers,

  forgot_password_mobile({ SubscriptionName, EmpCode }, { store }) {
    const employee = findEmployee(findCompany(store, SubscriptionName), EmpCode);
    return employee
      ? { Code: 1, Message: 'We have sent you an email to reset your password.' }
      : { Code: 0, Message: 'Company code or employee code is wrong.' };
  },

  GetEmployeeChatUserDetails(_request, { store, employer: { employee } }) {
    // The list stays empty until CreateEmployeeChatUser has been called for this employee.
    const user = hrChatUsers(store).get(employee);
    return { DataList: user ? [user] : [] };
  },

  CreateEmployeeChatUser({ DisplayName }, { store, employer: { employee } }) {
    // A second call replaces the entry, and with it the display name.
    hrChatUsers(store).set(employee, { UserId: employee.code, DisplayName });
    return { DataList: [{ Response: 'INSERT' }] };
  },

  GenerateAadharOtp(request, call) {
    const { DataList, Message } = loginHandlers.generate_OTP(request, call);
    // Without a DataList the login handler's message is passed on as it is; otherwise its type is
    // reduced to a boolean.
    return DataList ? { DataList: [{ success: DataList[0]?.type === 'success' }] } : { Message };
  },

  VerifyAadharOTP(request, call) {
    // The empty object covers a reply without rows, so a failed check gives success false instead
    // of an exception.
    const { AuthToken } = loginHandlers.verify_OTP(request, call).DataList?.[0] ?? {};
    return { DataList: [{ success: !!AuthToken, AuthToken }] };
  },

  SaveAuthenticationDetails: () => ({ DataList: [{ SaveAuthenticationDetailsSaveStatus: 'success' }] }),

  // The two previews differ only in the owner: here the applicant of the call, below the candidate
  // whom HR is reviewing.
  PreviewChecklistDocumentDetails: ({ DocumentID }, call) => preview(call, call.applicant, DocumentID),
  PreviewChecklistDocumentDetailsEmployee: ({ DocumentID }, call) => preview(call, call.reviewed, DocumentID),
} satisfies Handlers<typeof supersededOperations>;

function preview(call: Call, owner: Candidate, documentId: string) {
  const entry = findEntry(call.store, owner, documentId);
  // Only the first address is used. Without an entry the reply still has one row, with both fields
  // undefined.
  const [FileDownloadURL] = entry ? fileUrls(call, owner, entry) : [];
  return { DataList: [{ FileDownloadURL, FileName: entry?.files[0] }] };
}
