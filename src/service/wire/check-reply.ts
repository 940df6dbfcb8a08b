// Tells whether a reply is what the caller has asked for. Refusals have HTTP status 200 and are recognised by content.
import type { Confirms } from '../../contracts/operation';
import { isReadOnly, type OperationName, operations } from '../../contracts/operations';
import { invalidToken, isExpired } from '../session/logout';

interface Fields {
  code?: number;
  Code?: number;
  [field: string]: unknown;
}

/** Returns the reason for a refusal, which may be empty, or `undefined` if the reply is a yes. */
export function refusalIn(name: OperationName, request: object, reply: unknown): string | undefined {
  const row = firstRow(name, Object(reply));
  const reason = reasonIn(row, Object(reply), reply);
  if (isExpired(reason) || ownName.test(messageOf(Object(reply)))) return reason;
  // In place of a record or list, most texts say what went wrong.
  const isProblem = typeof reply === 'string' && !meansNone(reply);
  const isFailed = isProblem || isFailedRead(name, Object(reply), row, reason);
  if (isReadOnly(name, request)) return isFailed ? reason : undefined;
  const answer = (operations[name].confirms as Confirms<object>)(row, request, reply ?? {});
  if (answer === true) return undefined;
  return answer || reason;
}

function firstRow(name: OperationName, reply: Fields): Fields {
  const { frame } = operations[name];
  const hasData = frame === 'micro' || frame === 'upload';
  const data = frame === 'classic' ? reply.DataList : hasData ? reply.data : reply;
  const row = Object(Array.isArray(data) ? data[0] : data);
  return hasData ? { code: reply.code, ...row } : row;
}

const reasonFields = ['Msg', 'errorMessage', 'errorMessge', 'Message', 'message'];

/** Operations that fail may return their own name instead of a reason, such as "GetCheckList Errors". */
const ownName = /^\w+ errors$/i;
const messageOf = ({ Message, message }: Fields): string => String(Message ?? message);
const noReason = /^(success|no records? found)$/i;
/** Some services say in their own words that there is no record yet. */
const noRecord = /\bnot found\b|^no .* (found|available)\b/i;

/** Whether a message in place of a list says that there are no entries. */
export const meansNone = (message = ''): boolean => noReason.test(message) || noRecord.test(message);

function reasonIn(row: Fields, reply: Fields, text: unknown): string {
  if (text === invalidToken) return invalidToken;
  // A message next to the code 1 says that all went well.
  const parts = [row, reply].filter(({ code, Code }) => code !== 1 && Code !== 1);
  const texts = parts.flatMap((part) => reasonFields.map((field) => part[field]));
  return String(
    texts.find(
      (found) => typeof found === 'string' && found && !noReason.test(found) && !ownName.test(found),
    ) ?? '',
  );
}

/** A reply without data usually means that there is no record yet. */
function isFailedRead(name: OperationName, reply: Fields, row: Fields, reason: string): boolean {
  const operation = operations[name];
  if (operation.frame !== 'micro') return false;
  if (operation.checksCode) return !reply.code;
  const isEmpty = !Object.keys(Object(reply.data)).length;
  return reply.code === 0 && !!reason && !noRecord.test(reason) && (isEmpty || !!row.errorMessge);
}
