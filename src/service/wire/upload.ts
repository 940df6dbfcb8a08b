// Uploads files to a micro-service, with progress and a way to cancel. Like the other frames, it resolves with the
// reply, or with nothing once the failure has been shown.
import { showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { operations, type Reply, type Request, type UploadName } from '../../contracts/operations';
import type { StoredUpload } from '../../contracts/recruitment-files';
import { attempt, lookUp } from './attempt';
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
  return exchange<Reply<Name>>(
    name,
    request,
    { loader: !progress, failed: tellFailure, ...options },
    sending,
  );
}

/**
 * For files that the person's record refers to. If the reply is lost, `findUrl` loads the URL that is in the record now.
 * It contains the file's name if the upload succeeded, so the name has to be unique.
 */
export async function uploadToRecord(
  name: 'CandidateFile' | 'CandidateSignature',
  request: Request<typeof name>,
  options: UploadOptions,
  findUrl: (options: CallOptions) => Promise<string | undefined>,
): Promise<StoredUpload | undefined> {
  const { reply, error } = await attempt((failed) => upload(name, request, { ...options, failed }));
  if (!error) return reply && (reply.data ?? {});
  const url = error.status ? undefined : await lookUp(error, findUrl);
  if (url?.includes(encodeURIComponent(request.FileObject.name))) return { blobPath: url };
  (options.failed ?? tellFailure)(error);
  return undefined;
}

/** After a refusal, the user has to choose another file; after a connection error, they can retry. */
export function tellFailure(error: RequestError): void {
  if (error.status) ajaxErrorCall(error, {}, 'fileUploadFailedOfInt');
  else showAlert({ text: noAnswerToUpload() }, {}, 'error');
}

/** Users should not look for the fault in their file. */
export function noAnswerToUpload(): string {
  const { fileUploadErr, networkError } = messages.subject;
  return [fileUploadErr, networkError].map(translateText).join('. ');
}
