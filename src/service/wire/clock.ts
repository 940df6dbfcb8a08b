// The servers' clock, which dates on screens and in requests follow in place of the device's.
import { isOnline } from '../../app/notices';
import { serverTime, sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { serviceAddress } from '../../config/urls';
import type { Reply } from '../../contracts/operations';
import { communication } from './communication';
import { addressOf } from './servers';

/** Takes milliseconds or a date text; false when there is no time in it, and nothing changes. */
export function setServerTime(time?: number | string | null): boolean {
  const serverATS = new Date(time || Number.NaN).getTime();
  if (!serverATS) return false;
  const localATS = Date.now();
  Object.assign(sessionVars, {
    localATS,
    serverATS,
    // Shifted, so that calendar fields of the device's time zone give the server's UTC day.
    serverTimeStamp: serverATS + new Date(serverATS).getTimezoneOffset() * 60_000,
    timeDifferenceInServerAndLocal: serverATS - localATS,
  });
  return true;
}

/** Whether the server told its time. Nobody is told when it did not: the device's clock is mostly right. */
export async function getServerTimeStamp(): Promise<boolean> {
  if (!isOnline()) return false;
  let stored = false;
  await communication.GET({
    url: addressOf('GetServerTimeStamp'),
    successCallback: ({ DataList }: Reply<'GetServerTimeStamp'>) => {
      stored = setServerTime(Number(DataList?.[0]?.StrTimeStamp));
    },
  });
  return stored;
}

const patience = 3000;
let reading: Promise<unknown> | undefined;

/** Before the first envelope: the servers refuse one that is sealed with the date of another day. */
export async function ensureClock(): Promise<void> {
  if (sessionVars.serverATS) return;
  const patienceOver = new Promise((resolve) => setTimeout(resolve, patience));
  reading ??= Promise.race([getServerTimeStamp(), patienceOver]).finally(() => {
    reading = undefined;
  });
  await reading;
}

/** Reads the clock off any answer of the production server; a failure changes nothing. */
export function headCommunication(): Promise<void> {
  return communication.HEAD({
    url: serviceAddress(settings.production_server, '_baseurl', ''),
    successCallback: (_reply, _status, request) => {
      settings.deviceOnline = true;
      setServerTime(request.getResponseHeader?.('Date'));
    },
  });
}

/** Now, by the servers' clock. */
export function getDate(): Date {
  return new Date(serverTime());
}
