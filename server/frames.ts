// Serves every operation of the contracts in its frame: reads the request, checks whose record it is about,
// and answers a refusal as the service does.
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { classicEnvironments, microEnvironments, urls } from '../src/config/urls';
import type { ClassicOperation, HrOperation, MicroOperation } from '../src/contracts/operation';
import { type OperationName, operations } from '../src/contracts/operations';
import { Call, Refusal } from './call';
import { findCompany, type Store } from './data/store';
import { readEnvelope } from './envelope';
import { handlers } from './handlers';
import { bearerSession, findSession, type Session } from './sessions';

declare module 'fastify' {
  interface FastifyContextConfig {
    operation?: string;
  }
  interface FastifyRequest {
    /** Company and person, as "DEMO/1001". */
    identity: string;
  }
}

export interface Service {
  store: Store;
  clock: () => number;
}

type Fields = Record<string, unknown>;
type Answer = (fields: Fields, session?: Session) => Promise<unknown>;

/** What people call before anyone is logged in. */
const openOperations: ReadonlySet<string> = new Set<OperationName>([
  'GetServerTimeStamp',
  'generate_OTP',
  'verify_OTP',
  'GetPreference',
]);

export function serveOperations(app: FastifyInstance, service: Service): void {
  app.decorateRequest('identity', '');
  for (const name of Object.keys(operations) as OperationName[]) {
    const operation = operations[name];
    const open = openOperations.has(name);
    const handle = handlers[name] as (fields: Fields, call: Call) => unknown;
    for (const url of addresses(name)) {
      app.route({
        url,
        method: operation.frame === 'micro' ? operation.method : ['GET', 'POST'],
        config: { operation: name },
        handler: async (request, reply) => {
          const answer: Answer = async (fields, session) => {
            request.identity = identityOf(fields, session);
            return handle(fields, makeCall(request, service, fields, session));
          };
          if (operation.frame === 'classic') return serveClassic(operation, open, request, service, answer);
          if (operation.frame === 'hr') return serveHr(operation, request, service, answer);
          return serveMicro(operation, open, request, reply, service, answer);
        },
      });
    }
  }
}

function serveClassic(
  { plain }: ClassicOperation,
  open: boolean,
  { body }: FastifyRequest,
  service: Service,
  answer: Answer,
): Promise<unknown> {
  return refusable(
    (Message) => ({ Message }),
    () => {
      const fields = plain ? Object(body) : readEnvelope(body, service.clock());
      return answer(fields, open ? undefined : ownSession(fields, service));
    },
  );
}

function serveMicro(
  { bearer }: MicroOperation,
  open: boolean,
  { method, query, body, headers }: FastifyRequest,
  reply: FastifyReply,
  { store, clock }: Service,
  answer: Answer,
): Promise<unknown> {
  const failure = (message: string) => ({ code: 0, message });
  const session = bearerSession(store, clock(), headers.authorization);
  if (bearer && !open && !session) {
    reply.code(401);
    return Promise.resolve(failure('Unauthorized'));
  }
  return refusable(failure, () => answer(Object(method === 'GET' ? query : body), session));
}

function serveHr(
  { envelope }: HrOperation,
  { body }: FastifyRequest,
  { store, clock }: Service,
  answer: Answer,
): Promise<unknown> {
  return refusable(
    (Message) => ({ Message }),
    () => {
      const fields = envelope ? readEnvelope(body, clock()) : Object(body);
      return answer(fields, findSession(store, clock(), fields.Token));
    },
  );
}

async function refusable(
  refusal: (message: string) => unknown,
  act: () => Promise<unknown>,
): Promise<unknown> {
  try {
    return await act();
  } catch (error) {
    if (error instanceof Refusal) return refusal(error.message);
    throw error;
  }
}

/** A token is good for its own company only, and a candidate's for that candidate only. */
function ownSession(fields: Fields, { store, clock }: Service): Session {
  const session = findSession(store, clock(), fields.AuthToken);
  const { SubscriptionName: company, ApplicantID: applicant } = fields;
  const foreign =
    (company && findCompany(store, company) !== session?.company) ||
    (session?.candidate && applicant && String(applicant) !== session.candidate.id);
  if (!session || foreign) throw new Refusal('Invalid Token');
  return session;
}

function makeCall(
  { protocol, host }: FastifyRequest,
  { store, clock }: Service,
  fields: Fields,
  session?: Session,
): Call {
  const applicantId = fields.ApplicantID ?? fields.obApplicantId;
  return new Call({ store, now: clock(), origin: `${protocol}://${host}`, session, applicantId });
}

function identityOf(fields: Fields, session?: Session): string {
  if (session) return `${session.company.code}/${session.candidate?.id ?? session.employee?.code}`;
  const company = fields.SubscriptionName ?? fields.subscriptionName;
  const person = fields.ApplicantID ?? fields.obApplicantId ?? fields.obapplicantId ?? fields.Empcode;
  return [company, person].filter(Boolean).join('/');
}

/** Under every environment that a company or a page address may select. */
function addresses(name: OperationName): Set<string> {
  const operation = operations[name];
  const [environments, suffix, path] =
    operation.frame === 'hr'
      ? [classicEnvironments, '_server_new', urls.urlFunctionNew[name as keyof typeof urls.urlFunctionNew]]
      : [
          operation.frame === 'micro' ? microEnvironments : classicEnvironments,
          operation.base,
          urls.urlFunction[name as keyof typeof urls.urlFunction],
        ];
  const bases = environments.map((environment) => urls.baseUrls[environment + suffix]);
  // Where a deployment names real servers, their paths are served all the same.
  return new Set(
    bases.flatMap((base) => (base === undefined ? [] : new URL(base + path, 'http://localhost').pathname)),
  );
}
