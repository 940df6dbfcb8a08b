// Fetches the address of the offer letter, and opens it in the browser or in the phone's viewer.
import { showAlert } from '../../app/notices';
import { openDocument } from '../../app/open-document';
import { showPopup } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import { device, isPhone } from '../../device/device';
import { isWebAddress } from '../../lib/texts';
import { isPermitted } from '../phone/permissions';
import { classic } from '../wire/frames';

export async function downloadOfferLetter(): Promise<void> {
  if (settings.webApp) {
    await openDocument(downloadLetterWeb());
  } else if (isPhone()) {
    if (await isPermitted('WRITE_EXTERNAL_STORAGE')) await getOfferLetterLink();
    else refuse();
  }
}

function refuse(): void {
  console.warn('WRITE_EXTERNAL_STORAGE permission is not turned on');
  showPopup('alert', {
    title: messages.title.alert,
    message:
      'Please give the allow storage permissions or try clearing the app data to reset the permissions.',
  });
}

async function getOfferLetterLink(): Promise<void> {
  const letter = await fetchLetter('Sourcing');
  if (letter) saveOfferLetterInStorage(letter.OfferLetterURL);
}

async function fetchLetter(StageName: string) {
  const reply = await classic('GetOfferLetter', { StageName });
  if (!reply) return undefined;
  const letter = reply.DataList?.[0];
  if (!letter) {
    showAlert('offerGenErr');
    return undefined;
  }
  currentUser()?.set('OfferLetterURL', letter.OfferLetterURL);
  if (isWebAddress(letter.OfferLetterURL)) return letter;
  showAlert('urlNotFound');
  return undefined;
}

/** Despite its name, it only opens the letter; the viewer can save it. */
function saveOfferLetterInStorage(address: string): void {
  const [target, options] =
    device.kind === 'android'
      ? ['_system', 'location=no,EnableViewPortScale=yes']
      : ['_blank', 'location=no,enableViewportScale=yes'];
  device.openWindow?.(address.replaceAll(' ', '%20'), target, options);
}

/** Browsers can only download files from the page's own host. For others, it resolves with an address to open. */
async function downloadLetterWeb(): Promise<string | undefined> {
  const letter = await fetchLetter(sessionVars.FromStage ?? '');
  if (!letter || new URL(letter.OfferLetterURL).origin !== location.origin) return letter?.OfferLetterURL;
  downloadFileWeb(letter.OfferLetterURL, letter.OfferLetterName);
  return undefined;
}

function downloadFileWeb(address: string, fileName?: string): void {
  const link = document.createElement('a');
  link.href = address;
  link.target = '_blank';
  link.rel = 'noopener';
  link.download = fileName || 'unknown';
  link.click();
}
