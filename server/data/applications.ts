// Applications for open positions. Applicants who save their details become candidates and appear in HR's lists.
import { randomUUID } from 'node:crypto';
import type { ChosenAttribute, Contact, FieldValue } from '../../src/contracts/recruitment';
import type { QuizAnswer } from '../../src/contracts/recruitment-files';
import { type Candidate, candidateDefaults } from './candidates';
import type { Company } from './companies';
import type { Requisition } from './requisitions';
import { perStore, type Store } from './store';

export interface Application {
  candidate: Candidate;
  requisition: string;
  /** As saved by the applicant. Empty if HR has added the candidate. */
  fields: readonly FieldValue[];
  attributes: readonly ChosenAttribute[];
  /** The name of the stored file. */
  resume: string;
  answers: readonly QuizAnswer[];
  acknowledged: boolean;
}

/**
 * Phone numbers and email addresses are not secret. Each check of a contact therefore creates a random token, and a random
 * id if there is an application already. They give access only after the one-time password has been verified.
 */
interface Visit {
  company: Company;
  /** The mobile number or email address. */
  contact: string;
  token: string;
  verified: boolean;
  /** Empty until an application is stored. */
  id: string;
  /** When a new applicant last saved their details. */
  savedAt?: number;
  application?: Application;
  expires: number;
}

type Person = Pick<Visit, 'company' | 'contact'>;

const visitLife = 12 * 3_600_000;

/** New applicants may lose the reply with their id. For this time, the next check returns one that is already verified. */
const replyTime = 5 * 60_000;

const state = perStore(({ candidates }) => ({
  visits: [] as Visit[],
  applications: candidates
    .filter(({ applicationPage }) => applicationPage)
    .map((candidate) => newApplication(candidate, '')),
}));

const newApplication = (candidate: Candidate, requisition: string): Application => ({
  candidate,
  requisition,
  fields: [],
  attributes: [],
  resume: '',
  answers: [],
  acknowledged: false,
});

export const contactOf = ({ mobileNumber, emailId }: Pick<Contact, 'mobileNumber' | 'emailId'>): string =>
  (mobileNumber || emailId).trim().toLowerCase();

const applicationsOf = (store: Store, { company, contact }: Person): Application[] =>
  state(store).applications.filter(
    ({ candidate }) =>
      candidate.company === company && [candidate.mobile, candidate.email.toLowerCase()].includes(contact),
  );

/** Finds the person's application for this requisition, otherwise their latest one. */
export function openVisit(store: Store, now: number, person: Person, requisition: string): Visit {
  const own = applicationsOf(store, person);
  const application = own.find((known) => known.requisition === requisition) ?? own.at(-1);
  const verified = visitsOf(store, person).some(({ savedAt = 0 }) => savedAt > now - replyTime);
  return addVisit(store, now, person, application, verified);
}

function addVisit(
  store: Store,
  now: number,
  { company, contact }: Person,
  application: Application | undefined,
  verified: boolean,
): Visit {
  const id = application ? randomUUID() : '';
  const expires = now + visitLife;
  const visit = { company, contact, token: randomUUID(), verified, id, application, expires };
  state(store).visits.push(visit);
  return visit;
}

export const visitsOf = (store: Store, { company, contact }: Person): Visit[] =>
  state(store).visits.filter((visit) => visit.company === company && visit.contact === contact);

export const findVisit = (store: Store, now: number, id: unknown): Visit | undefined =>
  state(store).visits.find((visit) => visit.id && visit.id === id && visit.expires > now);

/** Applicants can use the id of their visit or their applicant id. */
export function hasId(store: Store, { id }: Candidate, given: unknown): boolean {
  const visit = state(store).visits.find((known) => known.id === given);
  return id === (visit?.application?.candidate.id ?? String(given));
}

export function applicationOf(store: Store, candidate: Candidate): Application {
  const { applications } = state(store);
  const known = applications.find((application) => application.candidate === candidate);
  if (known) return known;
  const application = newApplication(candidate, '');
  applications.push(application);
  return application;
}

/** Without an id, every save creates a candidate. Returns the visit with the id of the application. */
export function saveApplication(
  store: Store,
  now: number,
  visit: Visit,
  position: Requisition,
  details: Pick<Application, 'fields' | 'attributes'>,
): Visit & { application: Application } {
  const known = visit.id
    ? applicationsOf(store, visit).find(({ requisition }) => ['', position.id].includes(requisition))
    : undefined;
  const application =
    known ?? applicationOf(store, addCandidate(store, now, position.id, newApplicant(visit, position)));
  Object.assign(application, { requisition: position.id, ...details });
  if (!visit.id) visit.savedAt = now;
  const own = visit.application === application ? visit : addVisit(store, now, visit, application, true);
  return { ...own, application };
}

function newApplicant({ company, contact }: Visit, position: Requisition): NewCandidate {
  const { jobTitle = '', designation = jobTitle, location = '' } = position;
  const isMail = contact.includes('@');
  return {
    company,
    designation: jobTitle,
    jobRole: designation,
    location,
    email: isMail ? contact : '',
    mobile: isMail ? '' : contact,
    resumeSource: 'Job link',
  };
}

type NewCandidate = Pick<Candidate, 'company' | 'designation' | 'resumeSource'> & Partial<Candidate>;

function newCandidate(store: Store, now: number, details: NewCandidate): Candidate {
  const today = new Date(now);
  return {
    ...candidateDefaults,
    id: String(4001 + state(store).applications.length),
    firstName: '',
    lastName: '',
    jobRole: details.designation,
    location: '',
    email: '',
    mobile: '',
    born: today,
    sourced: today,
    joining: today,
    stageId: 50,
    stageName: 'Sourcing',
    staged: true,
    applicationPage: true,
    ...details,
  };
}

/** Also used for candidates whom HR adds. */
export function addCandidate(
  store: Store,
  now: number,
  requisition: string,
  details: NewCandidate,
): Candidate {
  const candidate = newCandidate(store, now, details);
  state(store).applications.push(newApplication(candidate, requisition));
  store.candidates.unshift(candidate);
  return candidate;
}
