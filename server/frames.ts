// Serves all operations. Parses each request, checks its session and sends the reply or error in the format of the
// operation's frame.
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { IdentityField, Operation } from '../src/contracts/operation';
import { type OperationName, operations } from '../src/contracts/operations';
import { Call, Refusal } from './call';
import { hasId } from './data/applications';
import { findCompany } from './data/store';
import { readEnvelope } from './envelope';
import { readForm } from './forms';
import { handlers } from './handlers';
import { withTextIds } from './loose-replies';
import { operationPaths } from './operation-paths';
import type { Service } from './service';
import { bearerSession, findSession, type Session } from './sessions';

/**
 * Request values as the frames parse them. They are unknown because nothing has converted them
 * yet, so code here compares them through String or truthiness instead of relying on a type.
 */
type Fields = Record<string, unknown>;

declare module 'fastify' {
  interface FastifyContextConfig {
    /**
     * Optional because Fastify shares this type with all routes of the app, while only the routes
     * added below set it.
     */
    operation?: string;
  }
  interface FastifyRequest {
    /** The company and person, for example "DEMO/1001". */
    identity: string;
    /** The decrypted request. */
    fields?: Fields;
  }
}

/**
 * What a frame gets for one request. The type parameter narrows the operation to the frame's own
 * variant, so that classic can read plain and identity while micro reads bearer.
 */
interface Exchange<Served = Operation> {
  operation: Served;
  /** The operation needs no token. */
  isPublic: boolean;
  request: FastifyRequest;
  reply: FastifyReply;
  service: Service;
  /** Runs the operation's handler. */
  answer(fields: Fields, session?: Session): Promise<unknown>;
}

/** Most of them are used before the login. */
const publicOperations: ReadonlySet<string> = new Set<OperationName>([
  'GetServerTimeStamp',
  'generate_OTP',
  'verify_OTP',
  'GenerateAadharOtp',
  'VerifyAadharOTP',
  'GetPreference',
]);

/**
 * Adds a route for each path of each operation. A request goes to the frame that the operation
 * names. The frame parses the input, looks up the session where it uses one, and calls answer,
 * which runs the handler. What the handler returns travels back through the frame as the reply.
 */
export function serveOperations(app: FastifyInstance, service: Service): void {
  // Both properties have to be declared before requests arrive. They keep these initial values
  // when a frame turns a request away before it calls answer, for example for lack of a session.
  app.decorateRequest('identity', '');
  app.decorateRequest('fields');
  for (const name of Object.keys(operations) as OperationName[]) {
    const operation = operations[name];
    const isPublic = publicOperations.has(name);
    // The compiler cannot pair a name from the loop with the request type of its handler, so the
    // cast drops that type.
    const handle = handlers[name] as (fields: Fields, call: Call) => unknown;
    for (const url of operationPaths(name)) {
      app.route({
        url,
        method: methods(operation),
        config: { operation: name },
        handler: (request, reply) => {
          // Identity and fields are recorded before the handler runs, so they are on the request
          // even if it throws. As the function is async, a synchronous throw in the handler also
          // becomes a rejection, which withErrorReply can catch.
          const answer: Exchange['answer'] = async (fields, session) => {
            request.identity = identityOf(fields, session);
            request.fields = fields;
            return handle(fields, makeCall(request, service, fields, session));
          };
          // The frame is chosen by the same operation that it receives. The compiler cannot follow
          // this through the lookup, hence the cast.
          const serve = frames[operation.frame] as (exchange: Exchange) => Promise<unknown>;
          return serve({ operation, isPublic, request, reply, service, answer });
        },
      });
    }
  }
}

/**
 * Operations of the micro frame bring their own method. The frames classic and hr answer GET as
 * well as POST; the other three read a form and take POST.
 */
function methods(operation: Operation): string | string[] {
  if (operation.frame === 'micro') return operation.method;
  return operation.frame === 'classic' || operation.frame === 'hr' ? ['GET', 'POST'] : 'POST';
}

/** Clients recognise only these errors, and take any other text for the name of the stored file. */
const handlerErrors = ['File Uploaded Failed', 'Invalid file type', 'Invalid Token'];

/**
 * The mapped type requires an entry for each frame in the contracts, so a new frame does not
 * compile until it is added here.
 */
const frames: {
  [Frame in Operation['frame']]: (
    exchange: Exchange<Extract<Operation, { frame: Frame }>>,
  ) => Promise<unknown>;
} = {
  classic({ operation: { plain, identity }, isPublic, request: { body }, service, answer }) {
    return withErrorReply(
      (Message) => ({ Message }),
      () => {
        // Object() turns a missing body into {}, so reading a field gives undefined instead of
        // throwing. This happens inside the callback so that a Refusal thrown while parsing also
        // becomes a Message reply.
        const sent = plain ? Object(body) : readEnvelope(body, service.clock());
        const fields = service.loose ? withTextIds(sent) : sent;
        return answer(fields, isPublic ? undefined : requireSession(fields, service, identity));
      },
    );
  },

  async micro({ operation: { bearer }, isPublic, request, reply, service: { store, clock }, answer }) {
    const { method, query, body, headers } = request;
    const failure = (message: string) => ({ code: 0, message });
    // Looked up even if the operation does not ask for a bearer token, so that its handler still
    // gets a session when there is one.
    const session = bearerSession(store, clock(), headers.authorization);
    // A missing session is answered with HTTP status 401, whereas a Refusal from the handler keeps
    // the default status and is told apart by code 0.
    if (bearer && !isPublic && !session) return reply.code(401).send(failure('Unauthorized'));
    return withErrorReply(failure, () => answer(Object(method === 'GET' ? query : body), session));
  },

  hr({ operation: { envelope }, request: { body }, service: { store, clock }, answer }) {
    return withErrorReply(
      (Message) => ({ Message }),
      () => {
        const fields = envelope ? readEnvelope(body, clock()) : Object(body);
        return answer(fields, findSession(store, clock(), fields.Token));
      },
    );
  },

  async handler({ request, reply, service, answer }) {
    // Takes the first file in the form, whatever its field is called. Without one, file is
    // undefined and is passed on like that.
    const file = Object.values(await readForm(request)).find((value) => value instanceof File);
    reply.type('text/plain; charset=utf-8');
    return withErrorReply(
      (reason) => (handlerErrors.includes(reason) ? reason : 'FileHandler upload document from errors'),
      () => {
        // The company arrives as TokenValue and is renamed so that requireSession can check it. As
        // query is spread first, parameters called SubscriptionName or file cannot replace the
        // values set here.
        const { TokenValue: SubscriptionName, ...query } = Object(request.query);
        const fields = { ...query, SubscriptionName, file };
        return answer(fields, requireSession(fields, service, ['SubscriptionName', 'ApplicantID']));
      },
    );
  },

  // The form is read before the token is checked and outside withErrorReply, so a failure in
  // readForm does not become an errorMessage reply.
  async upload({ operation: { bearer }, request, reply, service: { store, clock }, answer }) {
    const form = await readForm(request);
    const session = bearerSession(store, clock(), request.headers.authorization);
    if (bearer && !session) return reply.code(401).send({ code: 0, message: 'Unauthorized' });
    return withErrorReply(
      (errorMessage) => ({ code: 0, data: [{ errorMessage }] }),
      () => answer(form, session),
    );
  },

  // This frame looks up no session and does not use withErrorReply, so an error from its handler,
  // even a Refusal, goes on to Fastify.
  outside: async ({ request, answer }) => answer(await readForm(request)),
};

async function withErrorReply(
  refusal: (message: string) => unknown,
  act: () => Promise<unknown>,
): Promise<unknown> {
  try {
    // The await is needed: if the promise were returned as it is, its rejection would bypass the
    // catch below.
    return await act();
  } catch (error) {
    if (error instanceof Refusal) return refusal(error.message);
    // Other errors are not meant for clients in the frame's format, so they go on to Fastify's
    // error handling.
    throw error;
  }
}

/** Rejects a token of another company or person, and requests without a required identity field. */
function requireSession(
  fields: Fields,
  { store, clock }: Service,
  identity: readonly IdentityField[] = [],
): Session {
  const session = findSession(store, clock(), fields.AuthToken);
  // The fields in identity must have a value; an empty string counts as missing.
  if (!session || identity.some((field) => !fields[field])) throw new Refusal('Invalid Token');
  const { SubscriptionName: company, ApplicantID: applicant, EmployeeCode: employee } = fields;
  // Absent authors are dropped so that they are not compared. SiteAdmin is accepted next to the
  // employee's own code.
  const authors = [fields.UpdatedBy, fields.DeletedBy].filter((author) => author && author !== 'SiteAdmin');
  // Company and applicant are compared when they are sent, and the applicant only if the session
  // belongs to a candidate. EmployeeCode is compared only for operations that list it in identity.
  // Authors must match the session's employee, so a candidate's request with UpdatedBy "1001" is
  // refused: there is no employee code to match.
  const isForeign =
    (company && findCompany(store, company) !== session.company) ||
    (session.candidate && applicant && !hasId(store, session.candidate, applicant)) ||
    (identity.includes('EmployeeCode') && !isSameCode(employee, session.employee?.code)) ||
    authors.some((author) => !isSameCode(author, session.employee?.code));
  if (isForeign) throw new Refusal('Invalid Token');
  return session;
}

/** Users type these codes, so ignore case. */
function isSameCode(code: unknown, own?: string): boolean {
  // "ab12" matches "AB12". Without an own code the right side is undefined, which no string
  // equals, so the result is false even if the sent code is missing too.
  return String(code).toUpperCase() === own?.toUpperCase();
}

function makeCall(
  { protocol, host }: FastifyRequest,
  { store, clock }: Service,
  fields: Fields,
  session?: Session,
): Call {
  // The second name is used when ApplicantID is null or undefined; an empty string is kept. The
  // clock is read once per call, so a handler works with a single time.
  const applicantId = fields.ApplicantID ?? fields.obApplicantId;
  return new Call({ store, now: clock(), origin: `${protocol}://${host}`, session, applicantId });
}

/**
 * Prefers the session to what the request claims. Without a session, the fields "DEMO" and "1001"
 * give "DEMO/1001", and a company alone gives "DEMO" without a slash.
 */
function identityOf(fields: Fields, session?: Session): string {
  if (session) return `${session.company.code}/${session.candidate?.id ?? session.employee?.code}`;
  const company = fields.SubscriptionName ?? fields.subscriptionName;
  const person = fields.ApplicantID ?? fields.obApplicantId ?? fields.obapplicantId ?? fields.Empcode;
  return [company, person].filter(Boolean).join('/');
}
