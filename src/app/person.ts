// Several people may use the same device. This module makes sure that none of them sees another one's data.
import type { CandidateListRow } from '../contracts/candidates';
import { App } from './app';
import { vent } from './events';
import { resetMenu } from './menu';
import { clearSessionRecord, type Role, type SessionVars, sessionVars } from './session';
import { currentUser } from './user';

/** Starts at the current time, because the browser's history still contains the numbers from before a reload. */
let person = Date.now();

/** Changes at every login and logout, so that replies for an earlier user can be ignored. */
export function currentPerson(): number {
  return person;
}

/** Also changes whenever HR opens a candidate's record. */
export function currentRecord(): string {
  return `${person}/${sessionVars.ApplicantId ?? ''}`;
}

/**
 * The records that HR has opened, for "back" and "forward". The browser's history outlives the session, so its entries
 * contain only the index.
 */
let records: SessionVars[] = [{}];
let opened = 0;

export const openedRecord = (): number => opened;

export function reopenRecord(index: number): void {
  if (index === opened) return;
  for (const key of Object.keys(records[opened] ?? {})) delete sessionVars[key as keyof SessionVars];
  Object.assign(sessionVars, records[index]);
  opened = index;
  // Only this token tells the micro-services whose record a request is about.
  currentUser()?.set('mServiceJWT', undefined);
}

function openRecord(values: SessionVars): void {
  const record = { ...records[opened], ...values };
  reopenRecord(records.push(record) - 1);
}

/** Opens the documents that a candidate has submitted. The joining kit that is open may be another candidate's. */
export const openDocumentsOf = (candidateToVerify: CandidateListRow): void =>
  openRecord({ candidateToVerify });

/** Some records lack some of these ids. */
const textOf = (id?: string | number): string => String(id ?? '');

/**
 * Opens a candidate's record for HR. From here on, requests contain this candidate's ids and late replies for the last
 * one are ignored.
 */
export function openRecordOf(candidate: CandidateListRow): void {
  openRecord({
    SubscriptionName: sessionVars.SubscriptionNameEmployerLogin,
    ApplicantId: textOf(candidate.ApplicantID),
    ApplicationID: textOf(candidate.ApplicationID),
    CandidateId: textOf(candidate.CandidateID),
    CountryId: textOf(candidate.CountryID),
    ApplicationStageId: textOf(candidate.ApplicationStageID),
    RequisitionId: textOf(candidate.RequisitionID),
    RequisitionTitle: candidate.RequisitionTitle,
    CandidateName: candidate.CandidateName,
    CandidateDOB: candidate.DateOfBirth,
    SourcedOn: candidate.SourcedOn,
  });
}

/** False as soon as the login screen shows. */
export function isLoggedIn(): boolean {
  return !!sessionVars.AuthToken && !sessionVars.userLogout;
}

/** Whether the user is HR. Before the login, whether HR's login form is open. */
export function isEmployer(): boolean {
  return !!sessionVars.EmployerLoginRole;
}

/** Whether the user applies for a job, with a verified contact. They get a session halfway through the application. */
export function isApplicant(): boolean {
  return !!sessionVars.mRecruitment?.contactVerified;
}

export const currentRole = (): Role => (isEmployer() ? 'employer' : 'candidate');

/** Deletes the user's data from memory. Runs at the end of every logout and at the start of every login. */
export function resetSession(): void {
  person += 1;
  clearSessionRecord();
  records = [{}];
  opened = 0;
  const { header, menu, footer } = App.pages;
  App.pages = { header, menu, footer };
  App.views = {};
  App.models = {};
  App.collections = {};
  resetMenu();
  vent.trigger('session:reset');
}
