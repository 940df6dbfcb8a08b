// Who has changed a record. HR signs with the own code; what a candidate does has no signature.
import { sessionVars } from '../app/session';
import { isEmployer } from '../service/session/identity';

export const employeeCode = (): string => (isEmployer() && sessionVars.employeeCode) || '';

/** Left out of a candidate's request. */
export const deletedBy = (): string | undefined => employeeCode() || undefined;
