// The messages below the login forms' fields. They do not block the buttons, which run checks of their own.
import { messages, type SubjectKey } from '../../config/messages';

interface FieldCheck {
  required: SubjectKey;
  minLength: number;
  maxLength: number;
  length: SubjectKey;
  allowed?: RegExp;
  characters?: SubjectKey;
}

const checks: Record<string, FieldCheck> = {
  subscriptionid: {
    required: 'subsIdValid',
    minLength: 2,
    maxLength: 15,
    length: 'userNameValid',
    allowed: /^[A-Za-z0-9 _.-]*$/,
    characters: 'alphaSubsId',
  },
  applicantid: {
    required: 'reqrdApplId',
    minLength: 1,
    maxLength: 10,
    length: 'appliIdLimit',
    allowed: /^[A-Za-z0-9]*$/,
    characters: 'alphaApplId',
  },
  companycode: { required: 'reqrdCompCode', minLength: 3, maxLength: 15, length: 'compCodeLen' },
  employeecode: { required: 'reqrdEmp', minLength: 3, maxLength: 10, length: 'empCodeLen' },
  employeepassword: { required: 'reqrdPass', minLength: 3, maxLength: 16, length: 'passLen' },
};

/** Returns an empty text if the value is valid or the field has no check. */
export function fieldMessage(name: string, value: string): string {
  const check = checks[name];
  const failed = check && failedRule(check, value);
  return failed ? messages.subject[failed] : '';
}

export const isChecked = (name: string): boolean => name in checks;

/** A value that is still too short is no mistake while somebody is typing. */
export function isTooShort(name: string, value: string): boolean {
  return value.length < (checks[name]?.minLength ?? 0);
}

function failedRule(check: FieldCheck, value: string): SubjectKey | undefined {
  if (!value) return check.required;
  if (check.allowed && !check.allowed.test(value)) return check.characters;
  return value.length < check.minLength || value.length > check.maxLength ? check.length : undefined;
}

/** Subscription IDs consist of letters and digits only. */
export function validateSpecialChar(text: string): boolean {
  return /^[A-Za-z0-9]+$/.test(text);
}
