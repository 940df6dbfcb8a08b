// What somebody has begun and not sent yet. It waits in memory for the same person: through a look at another screen,
// and also when the session has ended by itself. Whoever logs out, or logs in as somebody else, leaves none of it.
import { vent } from '../../app/events';
import { userNow } from './identity';

interface Rules<Value> {
  /** Ends what goes on behind a value that is forgotten. */
  drop?: (value: Value) => void;
  /** Whether the browser asks before it leaves the page with this value unsent. */
  counts?: (value: Value) => boolean;
  /** A reload brings the values back. */
  outlivesPage?: boolean;
}

let reloading = false;

/** Without the browser's question about what comes back. */
export function reloadPage(): void {
  reloading = true;
  location.reload();
  // Where there was a question about other things, "Cancel" may have been the answer.
  setTimeout(() => {
    reloading = false;
  }, 1000);
}

/** The store is asked for anew each time: for the next person it is empty. */
export function unsentStore<Value>(rules: Rules<Value> = {}): () => Map<string, Value> {
  const { drop = () => {}, counts = () => true, outlivesPage = false } = rules;
  const values = new Map<string, Value>();
  let owner = '';
  let expired = false;
  const clear = () => {
    for (const value of values.values()) drop(value);
    values.clear();
  };
  vent.on('session:expired', () => {
    expired = true;
  });
  vent.on('session:reset', () => {
    if (!expired) clear();
  });
  addEventListener('beforeunload', (event) => {
    if (reloading && outlivesPage) return;
    if ([...values.values()].some(counts)) event.preventDefault();
  });
  return () => {
    const user = userNow();
    if (user !== owner) clear();
    owner = user;
    expired = false;
    return values;
  };
}
