// A new release may delete the previous one's files. A tab that is still open then has to be reloaded, which keeps
// what has been typed.
import { askConfirmation, isOnline, networkError, showAlert } from '../app/notices';
import { isLoggedIn } from '../app/person';
import type { PopupHandle } from '../app/popups';
import { translateText } from '../app/translation';
import { reloadPage } from './session/unsent';
import { getEventLabelString, loggerAnalyticsAPICall } from './wire/analytics';

let alert: PopupHandle | undefined;
let comparing: ReturnType<typeof hasStartPageChanged> | undefined;

/**
 * Checks whether a file is missing because of a new release, and if so, tells the user. Undefined if there is no
 * connection.
 */
function isNewReleaseOut(): ReturnType<typeof hasStartPageChanged> {
  comparing ??= hasStartPageChanged().then((replaced) => {
    comparing = undefined;
    if (replaced && !alert?.isOpen) showNewReleaseAlert();
    return replaced;
  });
  return comparing;
}

/** For files without which a screen cannot open. Most browsers only request them again after a reload. */
export async function showMissingFileAlert(): Promise<void> {
  if (!isOnline()) return void networkError();
  const isOut = await isNewReleaseOut();
  if (isOut === undefined) return void networkError();
  if (isOut) return;
  askConfirmation({
    title: translateText('This could not be loaded.'),
    message: translateText(
      'Do you want to reload the application? You may have to log in again, but what you have typed will be kept.',
    ),
    callBack: reloadPage,
  });
}

async function hasStartPageChanged(): Promise<boolean | undefined> {
  try {
    const page = await fetch(location.pathname, { cache: 'no-store' });
    return page.ok && !(await page.text()).includes(new URL(import.meta.url).pathname);
  } catch {
    return undefined;
  }
}

function showNewReleaseAlert(): void {
  const text = isLoggedIn()
    ? 'Please reload the page and log in again to continue. What you have typed will be kept.'
    : 'Please reload the page to continue. What you have typed will be kept.';
  alert = showAlert(
    { text: translateText(text) },
    {
      title: translateText('A new version is available'),
      btnText: translateText('Reload'),
      callBack: reloadPage,
    },
  );
  void loggerAnalyticsAPICall({
    Event: 'New Release',
    EventCategory: 'Functional Failure',
    EventLabel: getEventLabelString('Description: A file of the running release is gone'),
  });
}

// Covers every file that is loaded on demand.
addEventListener('vite:preloadError', () => void isNewReleaseOut());
