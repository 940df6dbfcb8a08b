// Opens a document whose address has to be fetched first.
import { device } from '../device/device';
import { openLater } from '../device/form-window';
import { showAlert } from './notices';
import { translateText } from './translation';

/**
 * Must be called within the tap, while the request is running: browsers block windows that open later. The request
 * shows its own errors, and then resolves with nothing. `onPhone` overrides how phones open the document.
 */
export async function openDocument(
  request: Promise<string | undefined>,
  onPhone: (address: string) => void = showOnPhone,
): Promise<void> {
  const address = request.then((found) => found?.replaceAll(' ', '%20'));
  const isOpen = device.kind === 'browser' && openLater(address);
  const found = await address;
  if (!found || isOpen) return;
  if (device.kind !== 'browser') return onPhone(found);
  const callBack = () => void device.openFile?.(found, '');
  showAlert({ text: translateText('The document is ready.') }, { callBack }, 'success');
}

/** Android opens the system's browser, iOS a browser inside the application. */
function showOnPhone(address: string): void {
  const target = device.kind === 'android' ? '_system' : '_blank';
  if (device.openWindow) device.openWindow(address, target, 'location=no,enableViewportScale=yes');
  else void device.openFile?.(address, 'application/pdf');
}
