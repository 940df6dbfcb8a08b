// Who is logged in: the token of a session belongs to one candidate or one HR user of one company, and the
// bearer tokens of the micro-services belong to a session.
import { randomBytes } from 'node:crypto';
import type { Candidate } from './data/candidates';
import type { Company, Employee } from './data/companies';
import { perStore, type Store } from './data/store';

export type Owner = { company: Company } & (
  | { candidate: Candidate; employee?: undefined }
  | { candidate?: undefined; employee: Employee }
);

export type Session = Owner & { token: string; expires: number };

const sessionLife = 12 * 3_600_000;
const bearerLife = 30 * 60_000;

const tokens = perStore(() => ({
  sessions: new Map<string, Session>(),
  bearers: new Map<string, { session: Session; expires: number }>(),
}));

const newToken = () => randomBytes(24).toString('base64url');

export function openSession(store: Store, now: number, owner: Owner): Session {
  const session = { ...owner, token: newToken(), expires: now + sessionLife };
  tokens(store).sessions.set(session.token, session);
  return session;
}

export function findSession(store: Store, now: number, token: unknown): Session | undefined {
  const session = tokens(store).sessions.get(String(token));
  return session && session.expires > now ? session : undefined;
}

export function closeSession(store: Store, session: Session): void {
  tokens(store).sessions.delete(session.token);
}

export function issueBearer(store: Store, now: number, session: Session): string {
  const bearer = newToken();
  tokens(store).bearers.set(bearer, { session, expires: now + bearerLife });
  return bearer;
}

/** For the value of an "Authorization" header. */
export function bearerSession(store: Store, now: number, authorization = ''): Session | undefined {
  const bearer = tokens(store).bearers.get(authorization.replace(/^Bearer /, ''));
  // A bearer token ends with its session.
  return bearer && bearer.expires > now ? findSession(store, now, bearer.session.token) : undefined;
}
