// Sessions of candidates and HR users. Each session has a token for the classic services, and can have bearer tokens
// for the micro-services.
import { createHash, randomBytes } from 'node:crypto';
import type { Candidate } from './data/candidates';
import type { Company, Employee } from './data/companies';
import { findCandidate, findCompany, findEmployee, perStore, type Store } from './data/store';

export type Owner = { company: Company } & (
  | { candidate: Candidate; employee?: undefined }
  | { candidate?: undefined; employee: Employee }
);

export type Session = Owner & {
  token: string;
  expires: number;
  /** The candidate for whom the request's bearer token was issued. */
  tokenOwner?: Candidate;
};

const sessionLife = 12 * 3_600_000;
const bearerLife = 30 * 60_000;

const tokens = perStore((store) => ({
  /** Stored by a hash of the token, so that the saved state contains no tokens. */
  sessions: savedSessions(store),
  bearers: new Map<string, { session: Session; tokenOwner?: Candidate; expires: number }>(),
}));

const newToken = () => randomBytes(24).toString('base64url');
const digestOf = (token: string) => createHash('sha256').update(token).digest('base64url');

function savedSessions(store: Store): Map<string, Session> {
  const sessions = new Map<string, Session>();
  for (const { digest, company: code, expires, ...person } of store.savedState?.read('session') ?? []) {
    const company = findCompany(store, code);
    const candidate = findCandidate(store, company, person.candidate);
    const employee = findEmployee(company, person.employee);
    if (company && candidate) sessions.set(digest, { company, candidate, token: '', expires });
    else if (company && employee) sessions.set(digest, { company, employee, token: '', expires });
  }
  for (const digest of store.savedState?.read('sessionEnd') ?? []) sessions.delete(digest);
  return sessions;
}

export function openSession(store: Store, now: number, owner: Owner): Session {
  const session = { ...owner, token: newToken(), expires: now + sessionLife };
  const digest = digestOf(session.token);
  tokens(store).sessions.set(digest, session);
  store.savedState?.add('session', {
    digest,
    company: owner.company.code,
    candidate: owner.candidate?.id,
    employee: owner.employee?.code,
    expires: session.expires,
  });
  return session;
}

export function findSession(store: Store, now: number, token: unknown): Session | undefined {
  const session = typeof token === 'string' && tokens(store).sessions.get(digestOf(token));
  if (!session || session.expires <= now) return undefined;
  session.token = token;
  return session;
}

export function closeSession(store: Store, session: Session): void {
  const digest = digestOf(session.token);
  tokens(store).sessions.delete(digest);
  store.savedState?.add('sessionEnd', digest);
}

/** Requests with a bearer token are about the candidate for whom it was issued. */
export function issueBearer(
  store: Store,
  now: number,
  session: Session,
  tokenOwner = session.candidate,
): string {
  const bearer = newToken();
  tokens(store).bearers.set(bearer, { session, tokenOwner, expires: now + bearerLife });
  return bearer;
}

/** Expects the value of an "Authorization" header. */
export function bearerSession(store: Store, now: number, authorization = ''): Session | undefined {
  const bearer = tokens(store).bearers.get(authorization.replace(/^Bearer /, ''));
  // A bearer token ends with its session.
  const session = bearer && bearer.expires > now && findSession(store, now, bearer.session.token);
  return session ? { ...session, tokenOwner: bearer.tokenOwner } : undefined;
}
