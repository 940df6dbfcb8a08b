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
 * Phone numbers and email addresses are not secret. Each check of a contact therefore creates a random id, which gives
 * access only after the one-time password has been verified.
 */
export interface Visit {
  id: string;
  company: Company;
  /** The mobile number or email address. */
  contact: string;
  token: string;
  verified: boolean;
  expires: number;
  application?: Application;
}

const visitLife = 12 * 3_600_000;

const state = perStore(({ candidates }) => ({
  visits: new Map<string, Visit>(),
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

const contactOf = ({ mobileNumber, emailId }: Pick<Contact, 'mobileNumber' | 'emailId'>): string =>
  (mobileNumber || emailId).trim().toLowerCase();

/** The person's application for this requisition, otherwise their latest one. */
function findApplication(store: Store, { company, contact }: Visit, requisition: string) {
  const own = state(store).applications.filter(
    ({ candidate }) =>
      candidate.company === company && [candidate.mobile, candidate.email.toLowerCase()].includes(contact),
  );
  return own.find((application) => application.requisition === requisition) ?? own.at(-1);
}

export function openVisit(
  store: Store,
  now: number,
  { company, requisition, contact }: { company: Company; requisition: string; contact: Contact },
): Visit {
  const visit: Visit = {
    id: randomUUID(),
    company,
    contact: contactOf(contact),
    token: randomUUID(),
    verified: false,
    expires: now + visitLife,
  };
  visit.application = findApplication(store, visit, requisition);
  state(store).visits.set(visit.id, visit);
  return visit;
}

export function findVisit(store: Store, now: number, id: unknown): Visit | undefined {
  const visit = state(store).visits.get(String(id));
  return visit && visit.expires > now ? visit : undefined;
}

/** Applicants can use the id of their visit or their applicant id. */
export function hasId(store: Store, { id }: Candidate, given: unknown): boolean {
  return id === (state(store).visits.get(String(given))?.application?.candidate.id ?? String(given));
}

export function applicationOf(store: Store, candidate: Candidate): Application {
  const { applications } = state(store);
  const known = applications.find((application) => application.candidate === candidate);
  if (known) return known;
  const application = newApplication(candidate, '');
  applications.push(application);
  return application;
}

/** Creates the candidate if this is their first save for the position. */
export function saveApplication(
  store: Store,
  now: number,
  visit: Visit,
  position: Requisition,
  details: Pick<Application, 'fields' | 'attributes'>,
): Application {
  const { application: known } = visit;
  const isSame = known && (!known.requisition || known.requisition === position.id);
  const application = isSame
    ? known
    : applicationOf(store, addCandidate(store, now, position.id, newApplicant(visit, position)));
  visit.application = application;
  Object.assign(application, details);
  return application;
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
