// Who is logged in.
import { isApplicant, isEmployer } from '../../app/person';
import { navigate } from '../../app/router';
import { type Role, sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import type { IdentityField } from '../../contracts/operation';
import { inputValue } from '../../screen/dom';
import { candidate } from '../candidate/record';
import { encryptLocalStorage } from './storage';

const { testValues } = deployment;

const sources: Record<
  IdentityField,
  { session: 'SubscriptionName' | 'ApplicantId' | 'eCode' | 'AuthToken'; test?: string }
> = {
  SubscriptionName: { session: 'SubscriptionName', test: testValues.subscriptionName },
  ApplicantID: { session: 'ApplicantId', test: testValues.applicantId },
  EmployeeCode: { session: 'eCode' },
  AuthToken: { session: 'AuthToken', test: testValues.authToken },
};

/** A field that identifies the session in requests. Outside production, a deployment's test values replace it. */
export function identityValue(field: IdentityField): string {
  const { session, test } = sources[field];
  const value = sessionVars[session] || (field === 'SubscriptionName' && sessionVars.cCode) || '';
  return (!settings.production_mode && test) || value;
}

/** Runs for the login form that the user opens, and at every login. */
export function chooseRole(role: Role): void {
  Object.assign(sessionVars, {
    EmployerLoginRole: role === 'employer',
    candidateLogin: role === 'candidate',
  });
  encryptLocalStorage('userrole', role);
}

// Before the login there is no session, so the codes come from the login screen, except for the candidate's own.

export function getCompanyCode(): string {
  return isEmployer()
    ? sessionVars.companyCode || inputValue('#companyCode')
    : sessionVars.SubscriptionName || inputValue('#subscriptionid');
}

export function getUniqueCode(): string {
  return isEmployer()
    ? sessionVars.employeeCode || inputValue('#employeeCode')
    : sessionVars.ApplicantId || '';
}

/** The client bank has two company codes. */
export const isClientBank = (): boolean =>
  ['TARV', 'DIVUDID'].includes(sessionVars.SubscriptionName?.toUpperCase() ?? '');

/**
 * Identifies the user as the owner of stored or pending data. An employee may have a candidate's number. Applicants are
 * identified by their contact, because new ones have no id yet.
 */
export function ownerKey(): string {
  const { mobile, email } = currentUser()?.attributes ?? {};
  const owner = isApplicant()
    ? mobile || email || ''
    : `${isEmployer() ? 'employer/' : ''}${getCompanyCode()}/${getUniqueCode()}`;
  return owner.toLowerCase();
}

/** The user and the record that is open, which HR may change. An applicant has one for each job. */
export function recordKey(): string {
  const { subscriptionName, requisitionID } = sessionVars.mRecruitment?.params ?? {};
  return isApplicant()
    ? `${subscriptionName}/${requisitionID}/${ownerKey()}`.toLowerCase()
    : `${ownerKey()}/${identityValue('ApplicantID')}`;
}

export function getEmployeeName({ isSalutation = false } = {}): string {
  const salutation = isSalutation && currentUser()?.get('Salutation');
  const { candidateFirstName, candidateLastName } = candidate();
  return [salutation, candidateFirstName, candidateLastName].filter(Boolean).join(' ');
}

const publicPages = ['userLogin', 'jobDescriptionLayout'];

/** Guards a screen: without a user record, it leads to the login once the screen has been built. */
export function checkSessionActiveOrNot(): boolean {
  if (currentUser()) return true;
  setTimeout(() => {
    const { currentPage } = sessionVars;
    if (currentPage && !publicPages.includes(currentPage)) navigate('user_login');
  }, 500);
  return false;
}
