// Who changed a record: HR signs with the employee code, candidates do not sign.
import { sessionVars } from '../app/session';
import { isEmployer } from '../service/session/identity';

export const employeeCode = (): string => (isEmployer() && sessionVars.employeeCode) || '';

/** Omitted from a candidate's request. */
export const deletedBy = (): string | undefined => employeeCode() || undefined;
