// The service's servers answer in more than one way. Loose answers say what the usual ones say, as the less tidy of them
// would: null for what is empty, flags and numbers as texts, plain numbers where a text belongs, a message in place of an
// empty list, fields under their other names, and a code that means nothing beside the data.
import type { FastifyInstance } from 'fastify';
import type { ClassicOperation } from '../src/contracts/operation';
import { type OperationName, operations } from '../src/contracts/operations';
import type { Service } from './service';

/** What some of them leave out, or put into words of their own. */
const ways: Partial<Record<OperationName, object>> = {
  CandidateSignature: { data: { isUploaded: true } },
  RejectVerificationForDocuments: { DataList: [{ VerificationStatus: 'REJECTED' }] },
  SendSMSToCandidate: { DataList: [], Message: 'Success' },
};

export function answerLoosely(app: FastifyInstance, service: Service): void {
  app.addHook<unknown>('preSerialization', async ({ routeOptions }, { statusCode }, answer) => {
    const name = routeOptions.config.operation as OperationName;
    const isOurs = name in operations && operations[name].frame !== 'outside';
    return service.loose && isOurs && statusCode === 200 ? looseAnswer(name, Object(answer)) : answer;
  });
}

function looseAnswer(name: OperationName, answer: Record<string, unknown>): unknown {
  const operation = operations[name];
  const { aliases = {} } = operation as ClassicOperation;
  const isRefused = !answer.DataList && !answer.data;
  const said = Object(loosely(isRefused ? answer : { ...answer, ...ways[name] }, aliases));
  if (operation.frame === 'hr' || (operation.frame === 'classic' && !('DataList' in answer))) return said;
  if (operation.frame === 'classic') {
    const { DataList, Message = null } = said;
    return {
      ...said,
      DataList: DataList || null,
      Message: DataList ? Message : (Message ?? 'No Record Found'),
    };
  }
  const { code, data = null, message = null } = said;
  const isIdle = operation.frame === 'micro' && !operation.checksCode && data;
  return { code: isIdle ? 0 : code, data, message };
}

/** Ids that went out as numbers come back as such. */
export const withTextIds = (request: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(request).map(([name, value]) => [
      name,
      typeof value === 'number' && /id$/i.test(name) ? String(value) : value,
    ]),
  );

/** Null where there is nothing in it, and an empty text for an empty list. */
export function loosely(value: unknown, aliases: Readonly<Record<string, string>> = {}): unknown {
  if (typeof value === 'boolean') return value ? 'True' : 'False';
  if (typeof value === 'number') return String(value);
  if (typeof value === 'string') return isPlainNumber(value) ? Number(value) : value || null;
  const parts = Object.entries(value ?? {}).map(([name, part]) => {
    const other = Object.keys(aliases).find((known) => aliases[known] === name);
    return [other ?? name, loosely(part, aliases)] as const;
  });
  if (parts.every(([, part]) => part === null)) return Array.isArray(value) ? '' : null;
  return Array.isArray(value) ? parts.map(([, part]) => part) : Object.fromEntries(parts);
}

/** Leading zeros, and more digits than a number holds, would not survive. */
const isPlainNumber = (text: string): boolean => /^\d+$/.test(text) && String(Number(text)) === text;
