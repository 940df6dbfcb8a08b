// Opens and deletes files that are stored in the service.
import { askConfirmation, showAlert } from '../app/notices';
import { openDocument } from '../app/open-document';
import { translateText } from '../app/translation';
import { messages } from '../config/messages';
import type { StoredFile } from '../contracts/files';
import { device } from '../device/device';
import { isWebAddress } from '../lib/texts';
import { attempt, lookUp } from '../service/wire/attempt';
import { ajaxErrorCall } from '../service/wire/errors';
import { type CallOptions, micro } from '../service/wire/frames';
import type { RequestError } from '../service/wire/http';
import { extensionOf } from './prepare';

const openable = ['pdf', 'doc', 'docx', 'txt', 'jpg', 'png', 'jpeg'];
const pictures = ['jpg', 'png', 'jpeg', 'gif', 'bmp'];

export const isPicture = (address: string): boolean =>
  pictures.includes(extensionOf(address.split('?')[0] ?? ''));

/**
 * If the file cannot be opened, `exists` loads the list again, because somebody else may have deleted it. It returns
 * undefined if that failed, which has already been reported.
 */
export function previewStoredFile(file: StoredFile, exists: () => Promise<boolean | undefined>): void {
  openFromRequest(findStoredFile(file, exists));
}

async function findStoredFile(
  file: StoredFile,
  exists: () => Promise<boolean | undefined>,
): Promise<[address: string, name: string] | undefined> {
  const { reply, error } = await attempt((failed) =>
    micro('PreviewCheckListDocumentDetails', file, { failed }),
  );
  const { fileDownloadURL: address, fileName = file.fileName } = reply?.data ?? {};
  if (address) return [address, fileName];
  const remains = (reply || error) && (await exists());
  const deleted = { text: translateText('This file has been deleted.') };
  const problem = error ? 'somethingwentwrong' : 'urlNotFound';
  if (remains !== undefined) showAlert(remains ? problem : deleted);
  return undefined;
}

/**
 * Must be called from a tap handler, before the request has finished. The request returns the file's URL and
 * name, or undefined if it failed.
 */
export function openFromRequest(request: Promise<[address?: string, name?: string] | undefined>): void {
  let name: string | undefined;
  const address = request.then((stored) => {
    if (!stored) return undefined;
    name = stored[1];
    return validUrl(stored[0]);
  });
  void openDocument(address, (found) => showOnPhone(found, name));
}

export function openStoredFile(url: string): void {
  const address = validUrl(url);
  if (!address) return;
  if (device.kind === 'browser') void device.openFile?.(address, '');
  else showOnPhone(address);
}

function validUrl(address = ''): string | undefined {
  if (isWebAddress(address)) return address.replaceAll(' ', '%20');
  showAlert('urlNotFound');
  return undefined;
}

/** If there is no name, the URL shows the file type. */
function showOnPhone(address: string, name = address.split('?')[0] ?? ''): void {
  if (!openable.includes(extensionOf(name))) {
    const text = `${translateText(messages.subject.notSupported)}${openable.join(', ')}`;
    return void showAlert({ text });
  }
  const inApp = device.kind !== 'iOS' && isPicture(address);
  device.openWindow?.(address, inApp ? '_blank' : '_system', 'location=no,EnableViewPortScale=yes');
}

export function confirmDeletion(name: string, callBack: () => void): void {
  const { title, subject } = messages;
  askConfirmation({
    title: translateText(title.confirmation),
    message: `${name}: ${translateText(subject.docDelConfirmation)}`,
    callBack,
  });
}

/** Returns true if the file is gone. After a failure, `exists` reloads the list; it returns undefined if that fails too. */
export async function deleteStoredFile(
  send: (failed: (error: RequestError) => void) => Promise<object | undefined>,
  exists: (call: CallOptions) => Promise<boolean | undefined>,
): Promise<boolean> {
  const { reply, error } = await attempt(send);
  if (!error) return !!reply;
  const remains = await lookUp(error, exists);
  if (remains !== false) ajaxErrorCall(error, {}, 'errorDocDel');
  return remains === false;
}
