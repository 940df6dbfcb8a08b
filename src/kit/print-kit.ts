// Opens the joining kit as a document, for both hubs.
import { showAlert } from '../app/notices';
import { openDocument } from '../app/open-document';
import { isWebAddress } from '../lib/texts';
import type { View } from '../screen/view';
import { classic } from '../service/wire/frames';

/**
 * Compared with the whole Message, so the spelling and the capitals must stay as they are: with
 * one letter changed, the reply would reach the last branch and be shown as an error.
 */
const notConfigured = 'Original File joiningkit.doc not Configure in Letters';

export function openJoiningKit(view: View): void {
  // Hands over the promise before the service has answered; it resolves to undefined when there is
  // nothing to open.
  void openDocument(askForKit(view));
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
