// Fetches the address of the offer letter, and hands the letter to the browser or to the phone's viewer.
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

/** Nothing is stored: the letter is viewed, and saved if at all, by what shows it. */
function saveOfferLetterInStorage(address: string): void {
  const [target, options] =
    device.kind === 'android'
      ? ['_system', 'location=no,EnableViewPortScale=yes']
      : ['_blank', 'location=no,enableViewportScale=yes'];
  device.openWindow?.(address.replaceAll(' ', '%20'), target, options);
}

/** Browsers save only files of the page's own host under a given name. They show others, for which they need a window. */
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
