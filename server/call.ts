// What a handler knows of the request that it answers: the records, the time, and whose session asks.
import type { IdentityField, ReplyOf, RequestOf } from '../src/contracts/operation';
import type { Candidate } from './data/candidates';
import type { Employee } from './data/companies';
import { findCandidate, type Store } from './data/store';
import type { Session } from './sessions';

/** Ends a call with the service's own word for why. */
export class Refusal extends Error {}

export interface CallDetails {
  store: Store;
  now: number;
  /** Scheme and host under which the caller reaches this server. */
  origin: string;
  session?: Session;
  /** The candidate whom the request names. */
  applicantId?: unknown;
}

export class Call {
  readonly store: Store;
  readonly now: number;
  readonly origin: string;
  private readonly details: CallDetails;

  constructor(details: CallDetails) {
    this.store = details.store;
    this.now = details.now;
    this.origin = details.origin;
    this.details = details;
  }

  get session(): Session {
    if (!this.details.session) throw new Refusal('Invalid Token');
    return this.details.session;
  }

  /** Whose record is read: the candidate's own, or that of the company's candidate whom HR names. */
  get candidate(): Candidate {
    const { candidate } = this.session;
    const found = candidate ?? findCandidate(this.store, this.employer.company, this.details.applicantId);
    if (!found) throw new Refusal('Candidate not found');
    return found;
  }

  /** The same call where a field of its own names the candidate. */
  about(applicantId: unknown): Call {
    const { candidate } = this.session;
    if (candidate && candidate.id !== String(applicantId)) throw new Refusal('Invalid Token');
    return new Call({ ...this.details, applicantId });
  }

  /** For what HR alone may do, and of HR only those who onboard. */
  get employer(): Session & { employee: Employee } {
    const { session } = this;
    if (!session.employee || session.employee.noOnboarding) throw new Refusal('Only HR can do this');
    return session;
  }

  /** The candidate on whose record HR works. */
  get reviewed(): Candidate {
    return this.employer && this.candidate;
  }

  /** For what candidates alone may do, such as deciding on their offer. */
  get applicant(): Candidate {
    if (!this.session.candidate) throw new Refusal('Only the candidate can do this');
    return this.session.candidate;
  }
}

type Identity = Partial<Record<IdentityField, string>>;

type Handler<Operation> = (
  request: RequestOf<Operation> & Identity,
  call: Call,
) => ReplyOf<Operation> | Promise<ReplyOf<Operation>>;

/** A handler for every operation of a contract: a missing one does not compile. */
export type Handlers<Contract> = { [Name in keyof Contract]: Handler<Contract[Name]> };
