// Keeps unsent work while its owner is on another screen, and after their session has ended, even if others log in. Only a
// logout that the owner has asked for deletes it.
import { vent } from '../../app/events';
import { isApplicant, isLoggedIn } from '../../app/person';
import { translateText } from '../../app/translation';
import { ownerKey } from './identity';
import { deletePendingFiles, hasPendingFiles } from './pending-files';
import { deleteSaved, deleteSavedTexts, hasSavedTexts, readSaved, saveText } from './saved-texts';
import { storeInPause, storeNow } from './store-in-pause';

const warnings = {
  texts: 'Anything you have typed but not saved or sent will be lost.',
  files: 'Files that have not been sent will be lost.',
};

type Kind = keyof typeof warnings;

interface Source {
  kind: Kind;
  hasUnsent(): boolean;
  delete(): void;
}

/** Every `unsentStore` adds itself. These two cover what is on the device and has not been restored yet. */
const sources: Source[] = [
  { kind: 'texts', hasUnsent: hasSavedTexts, delete: deleteSavedTexts },
  { kind: 'files', hasUnsent: hasPendingFiles, delete: deletePendingFiles },
];

/** Deletes the user's unsent work. Applicants have no login, and leave their application without being asked. */
export function deleteUnsent(): void {
  if (!isApplicant()) for (const source of sources) source.delete();
}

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
  /** Cleans up after a value that leaves the memory, for instance stops its upload. */
  drop?: (value: Value) => void;
  /** Whether the value holds anything worth keeping. */
  counts?: (value: Value) => boolean;
  /** Whether the value is on the device too, so that the browser need not warn about it. */
  isSafe?: (value: Value) => boolean;
  /** A name under which the values are saved on the device. They may hold plain data, maps and sets. */
  savedAs?: string;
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

/** Call the result each time the values are needed or change: it stores them in the next pause. */
export function unsentStore<Value>(rules: Rules<Value> = {}): () => Map<string, Value> {
  const { kind = 'texts', drop = () => {}, counts = () => true } = rules;
  const { isSafe = () => false, savedAs, revive = (value) => value } = rules;
  /** The values of everybody who has used this page. */
  const memory = new Map<string, Map<string, Value>>();
  let owner = '';
  /** The owner's values as they are on the device. */
  let stored = '';
  const valuesOf = (user: string) => [...(memory.get(user)?.values() ?? [])];
  const store = () => {
    const values = memory.get(owner);
    if (!savedAs || !values) return;
    const text = [...values.values()].some(counts) ? writeMap(values) : '';
    if (text === stored) return;
    stored = text;
    if (text) saveText(savedAs, text, owner);
    else deleteSaved(savedAs, owner);
  };
  /** What is on the device may change in another tab before the owner returns. */
  const forgetSafe = () => {
    store();
    const values = memory.get(owner) ?? new Map<string, Value>();
    for (const [key, value] of values) {
      if (!savedAs && !isSafe(value)) continue;
      drop(value);
      values.delete(key);
    }
    if (!values.size) memory.delete(owner);
  };
  const load = () => {
    const saved = savedAs && readSaved(savedAs, owner);
    const values = saved ? readMap<Value>(saved) : new Map<string, Value>();
    for (const [key, value] of values) values.set(key, revive(value));
    memory.set(owner, values);
    stored = saved || '';
    return values;
  };
  vent.on('session:reset', forgetSafe);
  addEventListener('beforeunload', (event) => {
    if (reloading && savedAs) return;
    // After a session has expired, its owner should still be warned, but not the next user.
    const user = isLoggedIn() ? ownerKey() : owner;
    if (valuesOf(user).some((value) => counts(value) && !isSafe(value))) event.preventDefault();
  });
  // Some values change in place.
  if (savedAs) addEventListener('input', () => storeInPause(store), { capture: true });
  sources.push({
    kind,
    hasUnsent: () => valuesOf(ownerKey()).some(counts),
    delete() {
      for (const value of valuesOf(ownerKey())) drop(value);
      memory.delete(ownerKey());
    },
  });
  return () => {
    const user = ownerKey();
    if (user !== owner) forgetSafe();
    owner = user;
    storeInPause(store);
    return memory.get(owner) ?? load();
  };
}
