// Some real servers are less consistent than the stand-ins. "Loose" replies imitate them, to test that the application
// can handle null for empty values, booleans and numbers as strings, strings as numbers, both forms in one reply, a
// message instead of an empty list, other field names, and a misleading status code next to valid data.
import type { FastifyInstance } from 'fastify';
import type { ClassicOperation } from '../src/contracts/operation';
import { type OperationName, operations } from '../src/contracts/operations';
import type { Service } from './service';

/** Replies with other values or fewer fields. */
const variations: Partial<Record<OperationName, object>> = {
  CandidateSignature: { data: { isUploaded: true } },
  RejectVerificationForDocuments: { DataList: [{ VerificationStatus: 'REJECTED' }] },
  SendSMSToCandidate: { DataList: [], Message: 'Success' },
};

export function sendLooseReplies(app: FastifyInstance, service: Service): void {
  app.addHook<unknown>('preSerialization', async ({ routeOptions }, { statusCode }, answer) => {
    const name = routeOptions.config.operation as OperationName;
    const isOperation = name in operations && operations[name].frame !== 'outside';
    return service.loose && isOperation && statusCode === 200 ? looseReply(name, Object(answer)) : answer;
  });
}

function looseReply(name: OperationName, answer: Record<string, unknown>): unknown {
  const operation = operations[name];
  const { aliases = {} } = operation as ClassicOperation;
  const isRefused = !answer.DataList && !answer.data;
  const reply = Object(makeLoose(isRefused ? answer : { ...answer, ...variations[name] }, aliases));
  if (operation.frame === 'hr' || (operation.frame === 'classic' && !('DataList' in answer))) return reply;
  if (operation.frame === 'classic') {
    const { DataList, Message = null } = reply;
    return {
      ...reply,
      DataList: DataList || null,
      Message: DataList ? Message : (Message ?? 'No Record Found'),
    };
  }
  const { code, data = null, message = null } = reply;
  if (operation.frame !== 'micro' || operation.checksCode || operation.confirms)
    return { code, data, message };
  return { code: 0, data, message: data ? message : (message ?? 'No Record Found') };
}

/** Clients return ids as they received them, which may be as numbers. */
export const withTextIds = (request: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(request).map(([name, value]) => [
      name,
      typeof value === 'number' && /id$/i.test(name) ? String(value) : value,
    ]),
  );

/** Empty lists become empty strings. Of the values with the same name, every other one keeps its form. */
export function makeLoose(reply: unknown, aliases: Readonly<Record<string, string>> = {}): unknown {
  const changed = new Set<string>();
  const read = (value: unknown, field: string): unknown => {
    if (typeof value !== 'object')
      return changed.delete(field) ? value : changed.add(field) && otherForm(value);
    const parts = Object.entries(value ?? {}).map(([name, part]) => {
      const other = Object.keys(aliases).find((known) => aliases[known] === name);
      return [other ?? name, read(part, Array.isArray(value) ? field : name)] as const;
    });
    if (parts.every(([, part]) => part === null)) return Array.isArray(value) ? '' : null;
    return Array.isArray(value) ? parts.map(([, part]) => part) : Object.fromEntries(parts);
  };
  return read(reply, '');
}

function otherForm(value: unknown): unknown {
  if (typeof value === 'boolean') return value ? 'True' : 'False';
  if (typeof value === 'string') return isPlainNumber(value) ? Number(value) : value || null;
  return typeof value === 'number' ? String(value) : value;
}

/** Excludes strings with leading zeros or too many digits, which would change as numbers. */
const isPlainNumber = (text: string): boolean => /^\d+$/.test(text) && String(Number(text)) === text;
