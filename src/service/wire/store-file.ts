// Uploads a file to one of the file handlers. Resolves with the name under which it is stored, or with nothing once the
// failure has been shown.
//
//   const name = await storeFile('FileHandler', { StageID, file }, { progress: (share) => ..., signal });
import { storedName } from '../../contracts/operation';
import type { HandlerName, Request } from '../../contracts/operations';
import { isPhone } from '../../device/device';
import { identityValue } from '../session/identity';
import { queryOf } from './frames';
import type { OutgoingRequest } from './http';
import { exchange } from './run-request';
import { formOf } from './send-form';
import { tellFailure, type UploadOptions } from './upload';

interface Owner {
  /** The company's code, in spite of the name. */
  TokenValue: string;
  AuthToken: string;
  ApplicantID: string;
}

/** The only value that the handlers know. */
const CompanyCode = 'defaultcompany';

/** `partOf` names a browser's file in the form; the rest is for pictures from phones. */
const handlers: Record<
  HandlerName,
  {
    partOf(name: string): string;
    headers(owner: Owner): Record<string, string>;
    pictureName?(owner: Owner): string;
  }
> = {
  FileHandler: {
    partOf: (name) => name.replace(/[^a-z\d ]/gi, ''),
    headers: ({ TokenValue, ApplicantID }) => ({
      'cache-control': 'no-cache',
      TokenValue,
      CompanyCode: ApplicantID,
    }),
  },
  CandidateFileHandler: {
    partOf: (name) => name,
    headers: ({ AuthToken }) => ({ TokenValue: AuthToken, CompanyCode }),
    pictureName: ({ ApplicantID }) => `${ApplicantID}_${Date.now()}.jpg`,
  },
};

/** `part` names the file in the form, which then is the same from phones and browsers. */
export async function storeFile<Name extends HandlerName>(
  name: Name,
  { file, ...fields }: Request<Name>,
  { progress, signal, part, ...options }: UploadOptions & { part?: string } = {},
): Promise<string | undefined> {
  const call = { loader: !progress, failed: tellFailure, ...options };
  const owner: Owner = {
    TokenValue: identityValue('SubscriptionName'),
    AuthToken: identityValue('AuthToken'),
    ApplicantID: identityValue('ApplicantID'),
    ...fields,
  };
  const isPicture = !part && isPhone() && file.type === 'image/jpeg';
  const reply = await exchange<string>(name, fields, call, {
    query: queryOf(owner),
    ...(isPicture
      ? phonePicture(name, file, owner)
      : browserFile(file, part ?? handlers[name].partOf(file.name))),
    dataType: 'text',
    progress,
    signal,
    ofRecord: true,
  });
  return storedName(reply);
}

const browserFile = (file: File, part: string) => ({ data: formOf({ [part || 'file']: file }) });

function phonePicture(name: HandlerName, picture: File, owner: Owner) {
  const { headers, pictureName } = handlers[name];
  const file = new File([picture], pictureName?.(owner) ?? picture.name, { type: 'image/jpg' });
  return {
    data: formOf({ CompanyCode, AuthToken: owner.AuthToken, file }),
    beforeSend(request: OutgoingRequest) {
      const all = { data: 'multipart/form-data', ...headers(owner) };
      for (const [header, value] of Object.entries(all)) request.setRequestHeader(header, value);
    },
  };
}
