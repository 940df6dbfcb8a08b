// Keeps unsent work in memory while the user is on another screen, and after the session has expired. A logout, or a
// login as somebody else, deletes it.
import { vent } from '../../app/events';
import { isLoggedIn } from '../../app/person';
import { translateText } from '../../app/translation';
import { ownerKey } from './identity';
import { hasPendingFiles } from './pending-files';
import { deleteSaved, hasSavedTexts, readSaved, saveForReload } from './saved-texts';
import { storeInPause, storeNow } from './store-in-pause';

const warnings = {
  texts: 'Anything you have typed but not saved or sent will be lost.',
  files: 'Files that have not been sent will be lost.',
};

type Kind = keyof typeof warnings;

/** Every `unsentStore` adds itself. These two cover what was saved before a reload and has not been restored yet. */
const sources: { kind: Kind; hasUnsent: () => boolean }[] = [
  { kind: 'texts', hasUnsent: hasSavedTexts },
  { kind: 'files', hasUnsent: hasPendingFiles },
];

/** Says what a logout would delete; empty if nothing. */
export function logoutWarning(): string {
  // Deletes stored texts that have been sent meanwhile.
  storeNow();
  const kinds = new Set(sources.filter(({ hasUnsent }) => hasUnsent()).map(({ kind }) => kind));
  return [...kinds].map((kind) => translateText(warnings[kind])).join(' ');
}

interface Rules<Value> {
  /** "texts" by default. */
  kind?: Kind;
  /** Cleans up after a deleted value, for instance stops its upload. */
  drop?: (value: Value) => void;
  /** Whether the value holds anything worth keeping. */
  counts?: (value: Value) => boolean;
  /** Whether the value survives a reload, so that the browser need not warn about it. */
  isSafe?: (value: Value) => boolean;
  /** A key under which the values are saved for a reload. They may hold plain data, maps and sets. */
  reloadKey?: string;
  /** Restores a value from its JSON form. */
  revive?: (plain: Value) => Value;
}

let reloading = false;

/** Reloads without the browser's warning about values that are restored afterwards. */
export function reloadPage(): void {
  reloading = true;
  location.reload();
  // The user may have cancelled the reload, if the browser warned about other values.
  setTimeout(() => {
    reloading = false;
  }, 1000);
}

/** Browsers would also ask before an e-mail link, which opens another application and leaves the page as it is. */
export function allowMailLinks(): void {
  let openedAt = Number.NEGATIVE_INFINITY;
  document.addEventListener('click', ({ target, timeStamp }) => {
    if (target instanceof Element && target.closest('a[href^="mailto:"]')) openedAt = timeStamp;
  });
  const ignore = (event: Event) => {
    if (event.timeStamp - openedAt < 1000) event.stopImmediatePropagation();
  };
  addEventListener('beforeunload', ignore, { capture: true });
}

/** JSON has no maps and sets. */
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

/**
 * Call the result each time the values are needed or change: it empties the store when the user has changed, and stores
 * the values in the next pause.
 */
export function unsentStore<Value>(rules: Rules<Value> = {}): () => Map<string, Value> {
  const { kind = 'texts', drop = () => {}, counts = () => true } = rules;
  const { isSafe = () => false, reloadKey, revive = (value) => value } = rules;
  const values = new Map<string, Value>();
  let owner = '';
  let expired = false;
  /** Undefined if anything may be stored. */
  let stored: string | undefined;
  const store = () => {
    if (!reloadKey || !owner || (isLoggedIn() && owner !== ownerKey())) return;
    const text = [...values.values()].some(counts) ? writeMap(values) : '';
    if (text === stored) return;
    stored = text;
    if (text) saveForReload(reloadKey, text, owner);
    else deleteSaved(reloadKey);
  };
  const clear = () => {
    for (const value of values.values()) drop(value);
    values.clear();
    storeInPause(store);
  };
  vent.on('session:expired', () => {
    expired = true;
  });
  vent.on('session:reset', () => {
    if (!expired) clear();
  });
  // After a session has expired, somebody else may log in.
  vent.on('session:opened', () => {
    expired = false;
    if (owner !== ownerKey()) clear();
    // The login may have deleted it.
    stored = undefined;
    storeInPause(store);
  });
  addEventListener('beforeunload', (event) => {
    if (reloading && reloadKey) return;
    if ([...values.values()].some((value) => counts(value) && !isSafe(value))) event.preventDefault();
  });
  // Some values change in place.
  if (reloadKey) addEventListener('input', () => storeInPause(store), { capture: true });
  sources.push({ kind, hasUnsent: () => owner === ownerKey() && [...values.values()].some(counts) });
  return () => {
    const user = ownerKey();
    if (user !== owner) {
      clear();
      stored = undefined;
      const saved = reloadKey && readSaved(reloadKey);
      if (saved) for (const [key, value] of readMap<Value>(saved)) values.set(key, revive(value));
    }
    owner = user;
    expired = false;
    storeInPause(store);
    return values;
  };
}
