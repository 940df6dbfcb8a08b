// The offer's deadline on home: the strip, its countdown, and the request for more time.
import { showAlert } from '../../app/notices';
import { showLoader } from '../../app/popups';
import { serverTime, sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { setVisible } from '../../screen/dom';
import { identityValue } from '../../service/session/identity';
import { attempt } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic, inBackground, micro } from '../../service/wire/frames';
import type { HomeView } from './home';
import {
  countdownText,
  type ExtensionFields,
  extensionConfiguration,
  type OfferStrip,
  offerStrip,
} from './offer-strip';

export function currentStrip(): OfferStrip | undefined {
  return offerStrip(extensionConfiguration(currentUser()?.attributes ?? {}), serverTime());
}

/** Takes over what the service says of the deadline, for this screen and its next opening. */
function setupExtensionConfiguration(view: HomeView, fields: ExtensionFields): void {
  currentUser()?.set({ ...fields });
  view.render();
}

/** Counts by the clock, not by its own ticks: those come late on a page in the background. */
export function setTimer(view: HomeView): void {
  clearInterval(sessionVars.timerId);
  const deadline = view.strip?.deadline;
  const time = view.find('#timeStatus');
  if (deadline === undefined || !time) return;
  const tick = () => {
    const remaining = deadline - serverTime();
    time.textContent = countdownText(remaining);
    if (remaining >= 0) return;
    clearInterval(timer);
    setVisible('.request_extension_cont_h', false, view.el);
    view.onExpired();
  };
  const timer = setInterval(tick, 1000);
  sessionVars.timerId = timer;
  view.onceClosed(() => clearInterval(timer));
  tick();
}

/** Once a deadline has run out, the service knows whether the candidate may ask for an extension. */
export async function askWhatFollows(view: HomeView): Promise<void> {
  const request = { AuthToken: identityValue('AuthToken') };
  const reply = await micro('GetApplicantInfoMser', request, { view, ...inBackground });
  const { offerExtensionStatus, offerExtensionDateTimestamp, requestedOfferExtension } = reply?.data ?? {};
  if (!offerExtensionStatus) return;
  setupExtensionConfiguration(view, {
    offerExtensionStatus,
    offerExtensionDateTimestamp,
    requestedOfferExtension,
  });
}

export async function requestOfferExtension(view: HomeView): Promise<void> {
  const { reply, lost } = await attempt((failed) =>
    classic('RequestForOfferExtension', {}, { view, failed }),
  );
  const answer = reply?.DataList;
  if (answer) {
    setupExtensionConfiguration(view, {
      offerExpiryDateTimestamp: answer.OfferExpiryDateTimestamp,
      offerExtensionDateTimestamp: answer.OfferExtensionDateTimestamp,
      offerExtensionStatus: answer.OfferExtensionStatus,
      requestedOfferExtension: answer.RequestedOfferExtension,
    });
  } else {
    if (!reply && !lost) return;
    // The request may have arrived all the same, now or earlier: the record tells.
    const loader = showLoader();
    await askWhatFollows(view);
    loader.close();
    if (view.closed) return;
  }
  if (currentUser()?.get('requestedOfferExtension')) showAlert('reqExtSuccess');
  else if (lost) ajaxErrorCall(lost);
  else showAlert('reqExtFail');
}
