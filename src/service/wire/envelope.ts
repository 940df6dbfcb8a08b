// Seals the requests of the classic services: the cipher text travels with its key; the initial vector is
// made of the day and a text that the servers know.
import { sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import { encryptRequestText, randomKey } from '../../lib/ciphers';
import { getDateTime, getDateTimeUTC } from '../../lib/dates';

export function encryptData(text: string): string {
  if (!text.trim()) return '{}';
  const key = randomKey();
  return JSON.stringify({ Input: encryptRequestText(text, key, requestIv()), SyncVal: key });
}

/** The UTC day of the last clock reading, which is stored so that local calendar fields give it; else the device's. */
export function requestIv(): string {
  const { serverTimeStamp } = sessionVars;
  const today = serverTimeStamp
    ? getDateTime(serverTimeStamp, { date: true })
    : getDateTimeUTC(Date.now(), { date: true });
  return today.date + deployment.requestIvSuffix;
}
