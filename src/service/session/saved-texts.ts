// Saves unsent texts across a reload: the user may reload the page, and a phone may kill it. They are encrypted with a
// key made from their owner's identity.
import { ownerKey } from './identity';
import { pageStorage, sealToKeep, unseal } from './storage';

const prefix = 'aside/';

export const saveForReload = (name: string, text: string, owner: string): void =>
  pageStorage().setItem(prefix + name, sealToKeep(text, owner));

export const readSaved = (name: string, owner = ownerKey()): string =>
  unseal(pageStorage().getItem(prefix + name) ?? '', owner);

export const deleteSaved = (name: string): void => pageStorage().removeItem(prefix + name);

const savedNames = (): string[] =>
  pageStorage()
    .entries()
    .flatMap(([key]) => (key.startsWith(prefix) ? [key.slice(prefix.length)] : []));

export const hasSavedTexts = (): boolean => savedNames().some((name) => !!readSaved(name));

/** Of every owner. */
export function deleteSavedTexts(): void {
  for (const name of savedNames()) deleteSaved(name);
}
