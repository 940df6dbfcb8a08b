// Who changed a record: HR signs with the employee code, candidates do not sign.
import { isEmployer } from '../app/person';
import { sessionVars } from '../app/session';

export const employeeCode = (): string => (isEmployer() && sessionVars.employeeCode) || '';

/** Omitted from a candidate's request. */
export const deletedBy = (): string | undefined => employeeCode() || undefined;
