// Opens the joining kit as a document, for both hubs.
import { showAlert } from '../app/notices';
import { openDocument } from '../app/open-document';
import type { ProfileStatus } from '../contracts/kit';
import { isWebAddress } from '../lib/texts';
import type { View } from '../screen/view';
import { classic } from '../service/wire/frames';
import { isKitReady } from './kit-status';

const notConfigured = 'Original File joiningkit.doc not Configure in Letters';

export function printJoiningKit(view: View, status?: ProfileStatus): void {
  if (status && !isKitReady(status)) showAlert('FillMandatoryFormsForJoiningKit');
  else void openDocument(askForKit(view));
}

async function askForKit(view: View): Promise<string | undefined> {
  const reply = await classic('PrintJoiningKit', {}, { view });
  if (!reply) return undefined;
  const { Message = '' } = reply;
  if (isWebAddress(Message)) return Message;
  if (Message === notConfigured) showAlert('joiningKitNotConfigured');
  else showAlert(Message ? { text: Message } : 'somethingwentwrong', {}, 'error');
  return undefined;
}
