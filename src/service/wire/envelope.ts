// Seals the requests of the classic services: the cipher text travels with its key; the initial vector is
// made of the day and a text that the servers know.
import { serverTime } from '../../app/session';
import { deployment } from '../../config/deployment';
import { encryptRequestText, randomKey } from '../../lib/ciphers';
import { getDateTimeUTC } from '../../lib/dates';

export function encryptData(text: string): string {
  if (!text.trim()) return '{}';
  const key = randomKey();
  return JSON.stringify({ Input: encryptRequestText(text, key, requestIv()), SyncVal: key });
}

/** The UTC day on the servers' clock. */
export function requestIv(): string {
  return getDateTimeUTC(serverTime(), { date: true }).date + deployment.requestIvSuffix;
}
