// The context of a request: the data, the current time and the session. Its getters also check permissions.
import type { IdentityField, ReplyOf, RequestOf } from '../src/contracts/operation';
import { hasId } from './data/applications';
import type { Candidate } from './data/candidates';
import type { Employee } from './data/companies';
import { findCandidate, type Store } from './data/store';
import type { Session } from './sessions';

/** Rejects a request. The client receives the message in the format of the operation's frame. */
export class Refusal extends Error {}

export interface CallDetails {
  store: Store;
  now: number;
  /** The scheme and host that the client uses for this server. */
  origin: string;
  session?: Session;
  /** The candidate named in the request. */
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

  /** The candidate that the request or its bearer token names. If both do, they must agree. */
  get candidate(): Candidate {
    const { candidate, tokenOwner } = this.session;
    const { applicantId = tokenOwner?.id } = this.details;
    const found = candidate
      ? hasId(this.store, candidate, applicantId) && candidate
      : findCandidate(this.store, this.employer.company, applicantId);
    if (!found || (tokenOwner && tokenOwner !== found)) throw new Refusal('Candidate not found');
    return found;
  }

  /** For operations that name the candidate in another field. */
  forCandidate(applicantId: unknown): Call {
    const { candidate } = this.session;
    if (candidate && candidate.id !== String(applicantId)) throw new Refusal('Invalid Token');
    return new Call({ ...this.details, applicantId });
  }

  /** Only for HR users with access to onboarding. */
  get employer(): Session & { employee: Employee } {
    const { session } = this;
    if (!session.employee) throw new Refusal('Only HR can do this');
    if (session.employee.noOnboarding) throw new Refusal('You have no access to candidates');
    return session;
  }

  /** The candidate named in the request. Only for HR. */
  get reviewed(): Candidate {
    return this.employer && this.candidate;
  }

  /** Only for candidates, for example to accept an offer. */
  get applicant(): Candidate {
    if (!this.session.candidate) throw new Refusal('Only the candidate can do this');
    return this.candidate;
  }
}

type Identity = Partial<Record<IdentityField, string>>;

type Handler<Operation> = (
  request: RequestOf<Operation> & Identity,
  call: Call,
) => ReplyOf<Operation> | Promise<ReplyOf<Operation>>;

/** One handler for each operation of a contract. The compiler reports missing ones. */
export type Handlers<Contract> = { [Name in keyof Contract]: Handler<Contract[Name]> };
