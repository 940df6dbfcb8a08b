// What somebody has begun and not sent yet. It waits in memory for the same person: through a look at another screen,
// and also when the session has ended by itself. Whoever logs out, or logs in as somebody else, leaves none of it.
import { vent } from '../../app/events';
import { isLoggedIn } from '../../app/person';
import { translateText } from '../../app/translation';
import { ownerKey } from './identity';
import { deleteSaved, hasPendingFiles, hasSavedTexts, saveForReload, takeSaved } from './saved-for-reload';

const losses = {
  texts: 'What you have typed and not saved or sent will be lost.',
  files: 'Files that have not been sent yet will be lost.',
};

type Kind = keyof typeof losses;

const holders: { kind: Kind; holds: () => boolean }[] = [];

/** For who keeps something unsent in a way of their own. */
export function warnBeforeLogout(kind: Kind, holds: () => boolean): void {
  holders.push({ kind, holds });
}

// After a reload, until the screens are opened that know more.
warnBeforeLogout('texts', hasSavedTexts);
warnBeforeLogout('files', hasPendingFiles);

/** What a logout would take away now; the empty text for nothing. */
export function logoutWarning(): string {
  const kinds = new Set(holders.filter(({ holds }) => holds()).map(({ kind }) => kind));
  return [...kinds].map((kind) => translateText(losses[kind])).join(' ');
}

interface Rules<Value> {
  /** Texts if not told. */
  kind?: Kind;
  /** Ends what goes on behind a value that is forgotten. */
  drop?: (value: Value) => void;
  /** Whether there is anything in this value that somebody would miss. */
  counts?: (value: Value) => boolean;
  /** Whether it is found again after the page has ended: the browser does not ask then. */
  isSafe?: (value: Value) => boolean;
  /** Plain data, maps and sets can be put aside under this name whenever the page may end: a reload brings them back. */
  aside?: string;
  /** Makes a value again of what its `toJSON` has left of it. */
  revive?: (plain: Value) => Value;
}

let reloading = false;
export const isReloading = (): boolean => reloading;

/** Without the browser's question about what comes back. */
export function reloadPage(): void {
  reloading = true;
  location.reload();
  // Where there was a question about other things, "Cancel" may have been the answer.
  setTimeout(() => {
    reloading = false;
  }, 1000);
}

/** JSON knows no maps and sets. */
const writeMap = (map: Map<string, unknown>): string =>
  JSON.stringify(map, (_, value) => {
    if (value instanceof Map) return { mapOf: [...value] };
    return value instanceof Set ? { setOf: [...value] } : value;
  });
const readMap = <Value>(text: string): Map<string, Value> =>
  JSON.parse(text, (_, value) => {
    if (value?.mapOf) return new Map(value.mapOf);
    return value?.setOf ? new Set(value.setOf) : value;
  });

/** The store is asked for anew each time: for the next person it is empty. */
export function unsentStore<Value>(rules: Rules<Value> = {}): () => Map<string, Value> {
  const { kind = 'texts', drop = () => {}, counts = () => true } = rules;
  const { isSafe = () => false, aside, revive = (value) => value } = rules;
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
    if (reloading && aside) return;
    if ([...values.values()].some((value) => counts(value) && !isSafe(value))) event.preventDefault();
  });
  // Once nobody looks at the page, it may be ended.
  document.addEventListener('visibilitychange', () => {
    if (!aside || !owner) return;
    deleteSaved(aside);
    const isOwners = !isLoggedIn() || owner === ownerKey();
    if (document.hidden && isOwners && [...values.values()].some(counts))
      saveForReload(aside, writeMap(values), owner);
  });
  warnBeforeLogout(kind, () => owner === ownerKey() && [...values.values()].some(counts));
  return () => {
    const user = ownerKey();
    if (user !== owner) {
      clear();
      const left = aside && takeSaved(aside);
      if (left) for (const [key, value] of readMap<Value>(left)) values.set(key, revive(value));
    }
    owner = user;
    expired = false;
    return values;
  };
}
