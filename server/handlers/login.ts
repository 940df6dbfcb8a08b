// Logins of candidates (one-time password) and HR users (password).
import type { EmployerLoginReply, loginOperations } from '../../src/contracts/login';
import type { Handlers } from '../call';
import type { Company, Employee } from '../data/companies';
import { keyOf } from '../data/names';
import { findCandidate, findCompany, findEmployee, perStore } from '../data/store';
import { decrypt } from '../envelope';
import { requestCode, useCode } from '../one-time-codes';
import { openSession } from '../sessions';
import { jobDescriptionHandlers } from './job-description';
import { quickPinHandlers } from './quick-pin';

/**
 * Keys of the applicants who already have a chat user, kept separately for each store. It just
 * decides between INSERT and UPDATE in CreateCandidateChatUser.
 */
const chatUsers = perStore(() => new Set<string>());

/** Some servers add a sentence about forgotten passwords. */
const refusedLogin = {
  response: { Response: { Code: 0 }, Message: 'Company code, employee code or password is wrong.' },
  tables: {
    Code: 0,
    Message:
      'Company code, employee code or password is wrong., Please Click On Forgot Password If You Have Forgotten Your Password ',
  },
} satisfies Record<Company['loginReply'], EmployerLoginReply>;

export const loginHandlers = {
  ...quickPinHandlers,
  ...jobDescriptionHandlers,

  // First step of the candidate login; verify_OTP completes it. The code is filed under
  // keyOf(candidate), and the second step must use the same key to find it. A falsy result of
  // requestCode is reported as the exceeded limit.
  generate_OTP({ SubscriptionName, ApplicantID }, call) {
    const company = findCompany(call.store, SubscriptionName);
    if (!company) return { Message: 'Applicant ID or Subscription ID may be wrong.' };
    const candidate = findCandidate(call.store, company, ApplicantID);
    if (!candidate) return { Message: 'Applicant Mobile No not found' };
    // A deactivated candidate gets a row of type NA instead of a message, and no code is
    // requested.
    if (candidate.deactivated) return { DataList: [{ type: 'NA' }] };
    return requestCode(call, keyOf(candidate))
      ? { DataList: [{ type: 'success' }] }
      : { Message: 'You have exceeded limit for otp.' };
  },

  verify_OTP({ SubscriptionName, ApplicantID, VerificationCode }, call) {
    const company = findCompany(call.store, SubscriptionName);
    const candidate = findCandidate(call.store, company, ApplicantID);
    // useCode comes last, so a code is tried only when the company and the candidate have been
    // found. The three failures share one message.
    if (!company || !candidate || !useCode(call, keyOf(candidate), VerificationCode)) {
      return { Message: 'Not a validate OTP' };
    }
    const { token } = openSession(call.store, call.now, { company, candidate });
    return { DataList: [{ type: 'success', AuthToken: token, StageName: candidate.stageName }] };
  },

  CreateCandidateChatUser(_request, { store, applicant }) {
    const user = keyOf(applicant);
    // Must be read before the add below, or the first call would already answer UPDATE.
    const known = chatUsers(store).has(user);
    chatUsers(store).add(user);
    return { DataList: [{ Response: known ? 'UPDATE' : 'INSERT' }] };
  },

  // Checks an HR user's password and answers in one of two shapes, depending on loginReply of the
  // company. Refusals follow the same setting.
  EmployerLogin({ SubscriptionName, Empcode, Password, SyncVal }, { store, now }) {
    const company = findCompany(store, SubscriptionName);
    const employee = findEmployee(company, Empcode);
    // Clients that are configured not to encrypt the password send no key.
    const passwords = SyncVal ? decrypt(Password, SyncVal, now) : [Password];
    // The password is looked up in a list, which is why a plain one is wrapped in an array above.
    // An unknown company or employee ends in the same refusal as a wrong password.
    if (!company || !employee || !passwords.includes(employee.password)) {
      // An unknown company has no loginReply, so its refusal falls back to the "response" shape.
      return refusedLogin[company?.loginReply ?? 'response'];
    }
    const { token } = openSession(store, now, { company, employee });
    // In this shape the token sits inside a JSON text in Table6. The other shape returns it
    // directly as key, together with the SignUpID.
    if (company.loginReply === 'tables') {
      return { Code: 1, Table6: JSON.stringify([{ Token: token }]), Message: '' };
    }
    return { Response: { Code: 1, key: token, SignUpID: employee.signUpId }, Message: '' };
  },

  // Searches the company of the session, so codes of other companies are not found. An unknown
  // code gives the text "[]", which still parses.
  GetHeaderParallel({ EmployeeCode }, { session: { company } }) {
    const employee = findEmployee(company, EmployeeCode);
    return { EmployeeInfo: JSON.stringify(employee ? [nameOf(employee)] : []) };
  },
} satisfies Handlers<typeof loginOperations>;

/**
 * Picks the three names explicitly, because an Employee also holds the password, which must not
 * end up in the reply.
 */
function nameOf({ firstName, middleName, lastName }: Employee) {
  return { FirstName: firstName, MiddleName: middleName, LastName: lastName };
}
