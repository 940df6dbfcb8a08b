// Reads what the client enciphered. The initial vector is the UTC date and the suffix that both sides know.
import { deployment } from '../src/config/deployment';
import { decryptRequestText } from '../src/lib/ciphers';
import { getDateTimeUTC } from '../src/lib/dates';
import { Refusal } from './call';

const day = 86_400_000;

/** Under the dates of today, yesterday and tomorrow: the client's clock may be off. */
export function decipher(base64: unknown, key: unknown, now: number): string[] {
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
  for (const text of decipher(Input, SyncVal, now)) {
    try {
      // A wrong date spoils the first characters, so that the text is no record.
      return Object(JSON.parse(text));
    } catch {}
  }
  throw new Refusal('Invalid SyncVal');
}
