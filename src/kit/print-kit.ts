// The joining kit as a document, for both hubs.
import { showAlert } from '../app/notices';
import { sessionVars } from '../app/session';
import { translateText } from '../app/translation';
import { device } from '../device/device';
import { isWebAddress } from '../lib/texts';
import type { View } from '../screen/view';
import { classic } from '../service/wire/frames';

const notConfigured = 'Original File joiningkit.doc not Configure in Letters';

export async function printJoiningKit(view: View): Promise<void> {
  if (sessionVars.printJoiningKit === 'false') {
    showAlert('FillMandatoryFormsForJoiningKit');
    return;
  }
  const reply = await classic('PrintJoiningKit', {}, { view });
  if (!reply) return;
  const { Message = '' } = reply;
  if (isWebAddress(Message)) openPaper(Message, 'The joining kit is ready.');
  else if (Message === notConfigured) showAlert('joiningKitNotConfigured');
  else showAlert(Message ? { text: Message } : 'somethingwentwrong', {}, 'error');
}

/** A browser opens a window only shortly after a tap: when the document took longer, one more is asked for. */
export function openPaper(address: string, ready: string): void {
  const mayOpen = device.kind !== 'browser' || navigator.userActivation?.isActive !== false;
  if (mayOpen) openDocument(address);
  else showAlert({ text: translateText(ready) }, { callBack: () => openDocument(address) }, 'success');
}

/** Android hands it to the system's browser, iOS shows it inside the application. */
function openDocument(address: string): void {
  const target = device.kind === 'android' ? '_system' : '_blank';
  if (device.openWindow) device.openWindow(address, target, 'location=no,enableViewportScale=yes');
  else void device.openFile?.(address, 'application/pdf');
}
