// Who is logged in, and whether anybody is.
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import type { IdentityField } from '../../contracts/operation';
import { inputValue } from '../../screen/dom';
import { candidate } from '../candidate/record';
import { decryptLocalStorage } from './storage';

const { testValues } = deployment;

const sources: Record<
  IdentityField,
  { session: 'SubscriptionName' | 'ApplicantId' | 'employeeCode' | 'AuthToken'; test?: string }
> = {
  SubscriptionName: { session: 'SubscriptionName', test: testValues.subscriptionName },
  ApplicantID: { session: 'ApplicantId', test: testValues.applicantId },
  EmployeeCode: { session: 'employeeCode' },
  AuthToken: { session: 'AuthToken', test: testValues.authToken },
};

/**
 * What requests say of the session; an HR user's company is the one of the login. A deployment's test values take
 * its place outside production only.
 */
export function identityValue(field: IdentityField): string {
  const { session, test } = sources[field];
  const own = sessionVars[session] || (field === 'SubscriptionName' && sessionVars.companyCode) || '';
  return (!settings.production_mode && test) || own;
}

export function isEmployer(): boolean {
  return decryptLocalStorage('userrole') === 'employer';
}

// On the login screen, before there is a session, both codes are those in its fields.

export function getCompanyCode(): string {
  return isEmployer()
    ? sessionVars.companyCode || inputValue('#companyCode')
    : sessionVars.SubscriptionName || inputValue('#subscriptionid');
}

export function getUniqueCode(): string {
  return decryptLocalStorage('userrole') === 'candidate'
    ? sessionVars.ApplicantId || ''
    : sessionVars.employeeCode || inputValue('#employeeCode');
}

/** Whose something is that waits for the same person. */
export const userNow = (): string => `${getCompanyCode()}/${getUniqueCode()}`.toLowerCase();

/** The contact that an applicant has proved. The empty text for anybody else, like the next one. */
export function provenContact(): string {
  const user = currentUser();
  const contact = user?.get('mobile') || user?.get('email') || '';
  return sessionVars.mRecruitment?.contactVerified ? contact.toLowerCase() : '';
}

/** Each visit gives an applicant another id; job and verified contact stay. */
export function applicantNow(): string {
  const contact = provenContact();
  const { subscriptionName, requisitionID } = sessionVars.mRecruitment?.params ?? {};
  return contact && `${subscriptionName}/${requisitionID}/${contact}`.toLowerCase();
}

export function getEmployeeName({ isSalutation = false } = {}): string {
  const salutation = isSalutation && currentUser()?.get('Salutation');
  const { candidateFirstName, candidateLastName } = candidate();
  return [salutation, candidateFirstName, candidateLastName].filter(Boolean).join(' ');
}

const openToEverybody = ['userLogin', 'jobDescriptionLayout'];

/** Guards a screen: without a user record the login screen follows, once the screen has been built. */
export function checkSessionActiveOrNot(): boolean {
  if (currentUser()) return true;
  setTimeout(() => {
    const { currentPage } = sessionVars;
    if (currentPage && !openToEverybody.includes(currentPage)) navigate('user_login');
  }, 500);
  return false;
}
