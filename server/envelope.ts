// Decrypts requests. The initialisation vector consists of the UTC date and a fixed suffix.
import { deployment } from '../src/config/deployment';
import { decryptRequestText } from '../src/lib/ciphers';
import { getDateTimeUTC } from '../src/lib/dates';
import { Refusal } from './call';

const day = 86_400_000;

/** Also tries yesterday's and tomorrow's date, because the client's clock may be wrong. */
export function decrypt(base64: unknown, key: unknown, now: number): string[] {
  return [now, now - day, now + day].flatMap((time) => {
    const { date } = getDateTimeUTC(time, { date: true });
    try {
      return [decryptRequestText(String(base64), String(key), date + deployment.requestIvSuffix)];
    } catch {
      return [];
    }
  });
}

export function readEnvelope(body: unknown, now: number): Record<string, unknown> {
  const { Input, SyncVal } = Object(body);
  if (!SyncVal) throw new Refusal('Empty SyncVal');
  for (const text of decrypt(Input, SyncVal, now)) {
    try {
      // With the wrong date, the first characters are garbled and the text is not valid JSON.
      return Object(JSON.parse(text));
    } catch {}
  }
  throw new Refusal('Invalid SyncVal');
}
