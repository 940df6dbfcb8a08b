// One person after another uses the same device: nothing of one is ever shown to, or sent for, the next.
import type { CandidateListRow } from '../contracts/candidates';
import { App } from './app';
import { vent } from './events';
import { resetMenu } from './menu';
import { clearSessionRecord, sessionVars } from './session';

/** Counts on from the clock: the browser's history still knows the numbers from before a reload. */
let person = Date.now();

/** Changes with every person who logs in or out; a reply that was asked for another person is dropped. */
export function currentPerson(): number {
  return person;
}

/** Changes also with every candidate whose record HR opens. */
export function currentRecord(): string {
  return `${person}/${sessionVars.ApplicantId ?? ''}`;
}

/** Not everybody has all of these ids. */
const textOf = (id?: string | number): string => String(id ?? '');

/**
 * From here on HR works on this candidate's record: requests name the candidate, late replies for the one before
 * are dropped, and what screens remember of that one goes with "record:opened".
 */
export function openRecordOf(candidate: CandidateListRow): void {
  Object.assign(sessionVars, {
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
  vent.trigger('record:opened');
}

/** False again as soon as the login screen shows. */
export function isLoggedIn(): boolean {
  return !!sessionVars.AuthToken && !sessionVars.userLogout;
}

/** Forgets the person: at the end of every logout, and before a login writes its own values. */
export function resetSession(): void {
  person += 1;
  clearSessionRecord();
  const { header, menu, footer } = App.pages;
  App.pages = { header, menu, footer };
  App.views = {};
  App.models = {};
  App.collections = {};
  resetMenu();
  vent.trigger('session:reset');
}
