// Uploads files to a micro-service, with progress and a way to cancel. Like the other frames, it resolves with the
// reply, or with nothing once the failure has been shown.
import { showAlert } from '../../app/notices';
import type { MicroServiceReply } from '../../contracts/operation';
import { operations, type Reply, type Request, type UploadName } from '../../contracts/operations';
import type { StoredUpload, UploadResult } from '../../contracts/recruitment-files';
import { attempt } from './attempt';
import { type RequestOptions, setMicroServiceHeaderForFormData } from './communication';
import { ajaxErrorCall } from './errors';
import type { RequestError } from './http';
import { type CallOptions, exchange } from './run-request';
import { formOf } from './send-form';

/** With `progress`, no loader is shown. */
export type UploadOptions = CallOptions & Pick<RequestOptions, 'progress' | 'signal'>;

export function upload<Name extends UploadName>(
  name: Name,
  request: Request<Name>,
  { progress, signal, ...options }: UploadOptions = {},
): Promise<Reply<Name> | undefined> {
  const { bearer } = operations[name];
  const beforeSend = bearer ? setMicroServiceHeaderForFormData : undefined;
  const sending = { data: formOf(request), bearer, beforeSend, progress, signal };
  return exchange<Reply<Name>>(name, { loader: !progress, failed: tellFailure, ...options }, sending);
}

/** The stored file, or the service's reason for refusing it, which the caller has to show. */
export type Sent = { stored: StoredUpload; refused?: undefined } | { stored?: undefined; refused: string };

/** Some services do not return where they have stored the file. */
export function outcomeOf({ code, data }: MicroServiceReply<UploadResult>): Sent {
  if (Array.isArray(data)) return { refused: data[0]?.errorMessage ?? '' };
  return data?.blobPath || code ? { stored: data ?? {} } : { refused: '' };
}

/**
 * For files that the person's record refers to. If the reply is lost, `findUrl` loads the URL that is in the record now.
 * It contains the file's name if the upload succeeded, so the name has to be unique.
 */
export async function uploadToRecord(
  name: 'CandidateFile' | 'CandidateSignature',
  request: Request<typeof name>,
  options: UploadOptions,
  findUrl: () => Promise<string | undefined>,
): Promise<Sent | undefined> {
  const { reply, error } = await attempt((failed) => upload(name, request, { ...options, failed }));
  if (reply) return outcomeOf(reply);
  if (!error) return undefined;
  const url = error.status ? undefined : await findUrl();
  if (url?.includes(encodeURIComponent(request.FileObject.name))) return { stored: { blobPath: url } };
  (options.failed ?? tellFailure)(error);
  return undefined;
}

/** After a refusal, the user has to choose another file; after a connection error, they can retry. */
export function tellFailure(error: RequestError): void {
  const refused = error.status >= 200 && error.status < 300;
  if (refused) showAlert('fileUploadFailedOfInt', {}, 'failed');
  else if (error.status) ajaxErrorCall(error);
  else showAlert('fileUploadErr', {}, 'error');
}
