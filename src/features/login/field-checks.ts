// What the login forms say beside a field. The buttons act regardless and check for themselves.
import { messages, type SubjectKey } from '../../config/messages';

interface FieldCheck {
  required: SubjectKey;
  shortest: number;
  longest: number;
  length: SubjectKey;
  allowed?: RegExp;
  characters?: SubjectKey;
}

const checks: Record<string, FieldCheck> = {
  subscriptionid: {
    required: 'subsIdValid',
    shortest: 2,
    longest: 15,
    length: 'userNameValid',
    allowed: /^[A-Za-z0-9 _.-]*$/,
    characters: 'alphaSubsId',
  },
  applicantid: {
    required: 'reqrdApplId',
    shortest: 1,
    longest: 10,
    length: 'appliIdLimit',
    allowed: /^[A-Za-z0-9]*$/,
    characters: 'alphaApplId',
  },
  companycode: { required: 'reqrdCompCode', shortest: 3, longest: 15, length: 'compCodeLen' },
  employeecode: { required: 'reqrdEmp', shortest: 3, longest: 10, length: 'empCodeLen' },
  employeepassword: { required: 'reqrdPass', shortest: 3, longest: 16, length: 'passLen' },
};

/** The message for a field as it stands, the empty text when it is fine or has no check. */
export function fieldMessage(name: string, value: string): string {
  const check = checks[name];
  const failed = check && failedRule(check, value);
  return failed ? messages.subject[failed] : '';
}

export const isChecked = (name: string): boolean => name in checks;

/** Too short so far: nothing to tell anybody who is still typing. */
export function isBegun(name: string, value: string): boolean {
  return value.length < (checks[name]?.shortest ?? 0);
}

function failedRule(check: FieldCheck, value: string): SubjectKey | undefined {
  if (!value) return check.required;
  if (check.allowed && !check.allowed.test(value)) return check.characters;
  return value.length < check.shortest || value.length > check.longest ? check.length : undefined;
}

/** Whether a subscription id may be sent: letters and digits only. */
export function validateSpecialChar(text: string): boolean {
  return /^[A-Za-z0-9]+$/.test(text);
}
