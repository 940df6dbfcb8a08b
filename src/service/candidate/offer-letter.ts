// Fetches the address of the offer letter, and opens it in the browser or in the phone's viewer.
import { showAlert } from '../../app/notices';
import { openDocument } from '../../app/open-document';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import { isPhone } from '../../device/device';
import { isWebAddress } from '../../lib/texts';
import { explainDenial, isPermitted } from '../phone/permissions';
import { classic } from '../wire/frames';

/**
 * The browser build needs no permission. On a phone, storage permission is settled before the
 * letter is requested, and a device that is neither does nothing. `openDocument` receives a
 * promise, which may resolve to no address.
 */
export async function downloadOfferLetter(): Promise<void> {
  if (settings.webApp) return openDocument(downloadLetterWeb());
  if (!isPhone()) return;
  if (await isPermitted('WRITE_EXTERNAL_STORAGE')) await openDocument(getOfferLetterLink());
  else explainDenial('Please give the allow storage permissions.');
}

async function getOfferLetterLink(): Promise<string | undefined> {
  return (await fetchLetter('Sourcing'))?.OfferLetterURL;
}

/**
 * Resolves to a letter only if its address has passed `isWebAddress`. An empty list and a bad
 * address each show their own alert; a missing reply returns without one here.
 */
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

/** Browsers can only download files from the page's own host. For others, it resolves with an address to open. */
async function downloadLetterWeb(): Promise<string | undefined> {
  const letter = await fetchLetter(sessionVars.FromStage ?? '');
  // A letter on another origin is handed back to be opened. One on the page's own origin is
  // downloaded below, and returning nothing leaves no address to open.
  if (!letter || new URL(letter.OfferLetterURL).origin !== location.origin) return letter?.OfferLetterURL;
  downloadFileWeb(letter.OfferLetterURL, letter.OfferLetterName);
  return undefined;
}

function downloadFileWeb(address: string, fileName?: string): void {
  const link = document.createElement('a');
  link.href = address;
  link.target = '_blank';
  link.rel = 'noopener';
  // With `||`, an empty name also becomes 'unknown', which `??` would let through.
  link.download = fileName || 'unknown';
  link.click();
}
