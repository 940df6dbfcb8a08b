// The frame that carries files: a form, with progress and a way to stop it. Like the other frames it resolves with
// the reply, or with nothing once the failure has been shown.
//
//   const name = await upload('FileHandler', { StageID, file }, { progress: (share) => ..., signal });
import { showAlert } from '../../app/notices';
import { currentPerson, currentRecord } from '../../app/person';
import { settings } from '../../config/settings';
import { serviceAddress, urls } from '../../config/urls';
import { operations, type Reply, type Request, type UploadName } from '../../contracts/operations';
import { identityValue } from '../session/identity';
import { invalidToken, tellSessionOver } from '../session/logout';
import { type Answer, accompany, type CallOptions, withBearer } from './accompany';
import { setMicroServiceHeaderForFormData } from './communication';
import { ajaxErrorCall } from './errors';
import { queryOf } from './frames';
import type { RequestError } from './http';
import { sendForm } from './send-form';

export interface UploadOptions extends CallOptions {
  /** The part that has been sent, from 0 to 1. Who shows it needs no loader. */
  progress?: (share: number) => void;
  /** Stops the upload, of which nobody is told anything then. */
  signal?: AbortSignal;
}

/** What the file handlers answer in place of a stored name. */
const refusals = [
  'file uploaded failed',
  'subscription name not found',
  'filehandler upload document from errors',
  'invalid file type',
];

export async function upload<Name extends UploadName>(
  name: Name,
  request: Request<Name>,
  options: UploadOptions = {},
): Promise<Reply<Name> | undefined> {
  const { base, bearer } = operations[name];
  const toHandler = base.endsWith('file_upload_path');
  const entries = Object.entries(request).filter(([, value]) => value !== undefined);
  const texts = Object.fromEntries(entries.filter(([, value]) => !(value instanceof Blob)));
  const url = toHandler
    ? serviceAddress(settings.server_name, base, queryOf({ ...handlerIdentity(), ...texts }))
    : serviceAddress(settings.mrec_server, base, urls.urlFunction[name as keyof typeof urls.urlFunction]);
  const body = formOf(toHandler ? entries.filter(([, value]) => value instanceof Blob) : entries);
  const { progress, signal, loader = !progress } = options;
  const call: CallOptions = { failed: tellFailure, ...options, loader };

  const ask = async (): Promise<Answer<Reply<Name>> | undefined> => {
    const beforeSend = bearer ? setMicroServiceHeaderForFormData : undefined;
    const outcome = await sendForm({ url, body, beforeSend, progress, signal });
    if (outcome.textStatus === 'abort') return undefined;
    const reply = outcome.ok && (toHandler ? storedName : readJson)(outcome.responseText);
    return reply ? { reply: reply as Reply<Name> } : { error: outcome };
  };
  const owner = toHandler && !('ApplicantID' in request) ? currentRecord : currentPerson;
  const send = (calling: CallOptions) => accompany(name, calling, ask, owner);
  const reply = await (bearer ? withBearer(call, send) : send(call));
  if (reply !== invalidToken) return reply;
  tellSessionOver();
  return undefined;
}

function handlerIdentity() {
  return {
    TokenValue: identityValue('SubscriptionName'),
    AuthToken: identityValue('AuthToken'),
    ApplicantID: identityValue('ApplicantID'),
  };
}

export function formOf(entries: [string, unknown][]): FormData {
  const form = new FormData();
  for (const [field, value] of entries) {
    if (value instanceof File) form.append(field, value, value.name);
    else form.append(field, value instanceof Blob ? value : String(value));
  }
  return form;
}

/** Some handlers write the name in quotes. */
export function storedName(text = ''): string | undefined {
  const name = text.replaceAll('"', '').trim();
  return name && !refusals.includes(name.toLowerCase()) ? name : undefined;
}

function readJson(text = ''): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** A refused file and a lost line call for different steps. */
export function tellFailure(error: RequestError): void {
  const refused = error.status >= 200 && error.status < 300;
  if (refused) showAlert('fileUploadFailedOfInt', {}, 'failed');
  else if (error.status) ajaxErrorCall(error);
  else showAlert('fileUploadErr', {}, 'error');
}
