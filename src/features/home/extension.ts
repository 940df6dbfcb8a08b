// The offer's deadline on home: the strip, its countdown, and the request for an extension.
import { showAlert } from '../../app/notices';
import { serverTime, sessionVars } from '../../app/session';
import { translateKnown } from '../../app/translation';
import { refreshRecord } from '../../service/candidate/live-record';
import { countdownText } from '../../service/candidate/offer-strip';
import { learn } from '../../service/candidate/record';
import { openOffer } from '../../service/candidate/shown-offer';
import { asOneChange, attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic } from '../../service/wire/frames';
import type { HomeView } from './home';

/** Computes the remaining time from the clock, because browsers slow down timers on background pages. */
export function setTimer(view: HomeView): void {
  clearInterval(sessionVars.timerId);
  const deadline = view.strip?.deadline;
  const time = view.find('#timeStatus');
  if (deadline === undefined || !time) return;
  const tick = () => {
    const remaining = deadline - serverTime();
    time.textContent = translateKnown(countdownText(remaining));
    if (remaining < 0) view.onExpired(deadline);
    // The device's clock may have been wrong.
    else view.passedDeadline = 0;
  };
  const timer = setInterval(tick, 1000);
  sessionVars.timerId = timer;
  view.onceClosed(() => clearInterval(timer));
  tick();
}

export const requestOfferExtension = (view: HomeView): Promise<void> =>
  asOneChange(async () => {
    if (await openOffer()) await requestExtension(view);
  });

async function requestExtension(view: HomeView): Promise<void> {
  const { reply, error } = await attempt((failed) =>
    classic('RequestForOfferExtension', {}, { view, failed }),
  );
  if (!reply && !error) return;
  if (reply?.DataList) learn(reply.DataList);
  // Only the reply may have been lost, or the extension was requested on another device.
  const record = error && (await lookUp(error, refreshRecord));
  if (view.closed) return;
  if (reply || record?.requestedOfferExtension) showAlert('reqExtSuccess');
  else ajaxErrorCall(error, {}, 'reqExtFail');
}
