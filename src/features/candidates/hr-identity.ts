// How requests that are about no single candidate name the HR user.
import { sessionVars } from '../../app/session';
import type { HrIdentity } from '../../contracts/candidates';

export function hrIdentity(): HrIdentity {
  const { cCode = '', eCode = '' } = sessionVars;
  return { SubscriptionName: cCode, EmployeeCode: eCode };
}
