// The frame that brings a file to one of the file handlers. It resolves with the name under which it is stored, or with
// nothing once the failure has been shown.
//
//   const name = await storeFile('FileHandler', { StageID, file }, { progress: (share) => ..., signal });
import { currentPerson, currentRecord } from '../../app/person';
import type { HandlerName, Request } from '../../contracts/operations';
import { identityValue } from '../session/identity';
import { invalidToken, tellSessionOver } from '../session/logout';
import { queryOf } from './frames';
import { exchange, refusal } from './run-request';
import { formOf } from './send-form';
import { tellFailure, type UploadOptions } from './upload';

/** What the file handlers answer in place of a stored name. */
const refusals = [
  'file uploaded failed',
  'subscription name not found',
  'filehandler upload document from errors',
  'invalid file type',
];

export async function storeFile<Name extends HandlerName>(
  name: Name,
  { file, ...fields }: Request<Name>,
  { progress, signal, ...options }: UploadOptions = {},
): Promise<string | undefined> {
  const call = { loader: !progress, failed: tellFailure, ...options };
  const text = await exchange<string>(name, call, {
    query: queryOf({ ...handlerIdentity(), ...fields }),
    data: formOf({ file }),
    dataType: 'text',
    progress,
    signal,
    owner: 'ApplicantID' in fields ? currentPerson : currentRecord,
  });
  if (text === undefined) return undefined;
  const stored = storedName(text);
  if (stored === invalidToken) tellSessionOver();
  else if (stored) return stored;
  else call.failed(refusal);
  return undefined;
}

function handlerIdentity() {
  return {
    TokenValue: identityValue('SubscriptionName'),
    AuthToken: identityValue('AuthToken'),
    ApplicantID: identityValue('ApplicantID'),
  };
}

/** Some handlers write the name in quotes. */
export function storedName(text = ''): string | undefined {
  const name = text.replaceAll('"', '').trim();
  return name && !refusals.includes(name.toLowerCase()) ? name : undefined;
}
