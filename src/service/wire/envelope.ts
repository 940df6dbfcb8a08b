// Encrypts requests to the classic services. The key is sent with the cipher text; the initialisation vector consists
// of today's date and a suffix that the servers know.
import { serverTime } from '../../app/session';
import { deployment } from '../../config/deployment';
import { encryptRequestText, randomKey } from '../../lib/ciphers';
import { getDateTimeUTC } from '../../lib/dates';

export function encryptData(text: string): string {
  if (!text.trim()) return '{}';
  const key = randomKey();
  return JSON.stringify({ Input: encryptRequestText(text, key, requestIv()), SyncVal: key });
}

/** Uses the UTC day by the servers' clock. */
export function requestIv(): string {
  return getDateTimeUTC(serverTime(), { date: true }).date + deployment.requestIvSuffix;
}
