// One-time passwords. All codes are the same and none is sent, but the limits apply.
import type { Call } from './call';
import { perStore } from './data/store';

export const demonstrationCode = '12345';

type Context = Pick<Call, 'store' | 'now'>;

const minute = 60_000;
const codeLife = 10 * minute;
const requestsPerMinute = 3;
const wrongAttempts = 5;

interface Requested {
  times: number[];
  attemptsLeft: number;
}

const requests = perStore(() => new Map<string, Requested>());

/** Returns false after too many requests within a minute. */
export function requestCode({ store, now }: Context, person: string): boolean {
  const earlier = requests(store).get(person)?.times ?? [];
  const times = earlier.filter((time) => time > now - minute);
  if (times.length >= requestsPerMinute) return false;
  requests(store).set(person, { times: [...times, now], attemptsLeft: wrongAttempts });
  return true;
}

/** A code can be used once, within ten minutes, and becomes invalid after five wrong attempts. */
export function useCode({ store, now }: Context, person: string, typed: unknown): boolean {
  const requested = requests(store).get(person);
  const sent = requested?.times.at(-1);
  if (!requested || !sent || sent + codeLife < now || requested.attemptsLeft <= 0) return false;
  if (typed === demonstrationCode) return requests(store).delete(person);
  requested.attemptsLeft -= 1;
  return false;
}
