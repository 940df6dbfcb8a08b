// The servers' clock. Dates on screens and in requests use it instead of the device's clock.
import { isOnline } from '../../app/notices';
import {
  isServerTimeKnown,
  learnServerTime,
  maxClockDelay,
  serverTime,
  sessionVars,
} from '../../app/session';
import { settings } from '../../config/settings';
import { serviceAddress } from '../../config/urls';
import type { Reply } from '../../contracts/operations';
import { communication } from './communication';
import { addressOf } from './servers';

/** Accepts milliseconds or a date text. Returns false, and changes nothing, if it is invalid or out of date. */
export function setServerTime(time?: number | string | null, duration?: number): boolean {
  const serverATS = new Date(time || Number.NaN).getTime();
  if (!serverATS || !learnServerTime(serverATS, duration)) return false;
  Object.assign(sessionVars, {
    // Shifted, so that `getDate()` and the like return the UTC day although they use the device's time zone.
    serverTimeStamp: serverATS + new Date(serverATS).getTimezoneOffset() * 60_000,
    timeDifferenceInServerAndLocal: serverATS - Date.now(),
  });
  return true;
}

/** False if it fails, without an alert: the device's clock is usually right. */
export async function getServerTimeStamp(): Promise<boolean> {
  if (!isOnline()) return false;
  let stored = false;
  await communication.GET({
    url: addressOf('GetServerTimeStamp'),
    signal: AbortSignal.timeout(maxClockDelay),
    successCallback: ({ DataList }: Reply<'GetServerTimeStamp'>, _status, { duration }) => {
      stored = setServerTime(Number(DataList?.[0]?.StrTimeStamp), duration);
    },
  });
  return stored;
}

/** On a bad line, single requests get lost. */
const readTwice = async () => (await getServerTimeStamp()) || getServerTimeStamp();

const clockTimeout = 3000;
const retryDelay = 4000;
let reading: Promise<unknown> | undefined;

/**
 * Runs before every encrypted request, because the servers reject one that was encrypted with another day's date. Reads
 * their time before the first request, and after the device has slept or its clock was set.
 */
export async function ensureClock(): Promise<void> {
  if (isServerTimeKnown()) return;
  reading ??= readTwice().finally(() => {
    reading = undefined;
  });
  await Promise.race([reading, new Promise((resolve) => setTimeout(resolve, clockTimeout))]);
}

/**
 * Reads the time again as soon as the device has slept or its clock was set. No event tells this reliably, so the clocks
 * are compared every second. On a bad line, it may take several attempts.
 */
export function watchClock(delay = 1000): void {
  setTimeout(async () => {
    const isOutdated = !!sessionVars.serverATS && isOnline() && !isServerTimeKnown();
    if (isOutdated) await ensureClock();
    watchClock(isOutdated && !isServerTimeKnown() ? retryDelay : undefined);
  }, delay);
}

/** Sets the clock from the production server's `Date` header. */
export function headCommunication(): Promise<void> {
  return communication.HEAD({
    url: serviceAddress(settings.production_server, '_baseurl', ''),
    successCallback: (_reply, _status, request) => {
      settings.deviceOnline = true;
      setServerTime(request.getResponseHeader?.('Date'), request.duration);
    },
  });
}

/** Now, by the servers' clock. */
export function getDate(): Date {
  return new Date(serverTime());
}
