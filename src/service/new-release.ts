// A release may take away the files of the one before: a tab that is still open misses them, and only a fresh page
// can go on. Reloading it keeps what has been typed.
import { showAlert } from '../app/notices';
import { isLoggedIn } from '../app/person';
import type { PopupHandle } from '../app/popups';
import { translateText } from '../app/translation';
import { reloadPage } from './session/unsent';
import { getEventLabelString, loggerAnalyticsAPICall } from './wire/analytics';

let alert: PopupHandle | undefined;
let comparing: Promise<boolean> | undefined;

/** Whether this is why a file did not come; then the user has been told. */
export function isNewReleaseOut(): Promise<boolean> {
  comparing ??= startPageNamesOthers().then((replaced) => {
    comparing = undefined;
    if (replaced && !alert?.isOpen) showNewReleaseAlert();
    return replaced;
  });
  return comparing;
}

/** For every file that a screen had to have. */
export async function showMissingFileAlert(): Promise<void> {
  if (!(await isNewReleaseOut())) showAlert('somethingwentwrong');
}

async function startPageNamesOthers(): Promise<boolean> {
  try {
    const page = await fetch(location.pathname, { cache: 'no-store' });
    return page.ok && !(await page.text()).includes(new URL(import.meta.url).pathname);
  } catch {
    return false;
  }
}

function showNewReleaseAlert(): void {
  const text = isLoggedIn()
    ? 'Please reload the page and log in again to go on. What you have typed is kept.'
    : 'Please reload the page to go on. What you have typed is kept.';
  alert = showAlert(
    { text: translateText(text) },
    {
      title: translateText('There is a new version'),
      btnText: translateText('Reload'),
      callBack: reloadPage,
      keepPopup: true,
    },
  );
  void loggerAnalyticsAPICall({
    Event: 'New Release',
    EventCategory: 'Functional Failure',
    EventLabel: getEventLabelString('Description: A file of the running release is gone'),
  });
}

// Every file that comes later, also those that no screen waits for.
addEventListener('vite:preloadError', () => void isNewReleaseOut());
