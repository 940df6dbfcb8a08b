// Moves the texts of versions up to 3.4.8 to where `saved-texts.ts` looks for them. Their owner was stored separately, as a
// hash. Like `capture/earlier-files.ts`, this can be deleted once all devices have been updated.
import { deviceStorage, type Store } from '../../device/storage';
import { sha1Hex } from '../../lib/ciphers';
import { keptPrefix, until } from './saved-texts';
import { pageStorage } from './storage';

function move(
  storage: Store,
  prefix: string,
  adopt: (name: string, value: string) => [string, string],
): void {
  for (const [key, value] of storage.entries()) {
    if (!key.startsWith(prefix)) continue;
    deviceStorage.setItem(...adopt(key.slice(prefix.length), value));
    storage.removeItem(key);
  }
}

export function adoptEarlierTexts(): void {
  const storage = pageStorage();
  const place = keptPrefix + storage.getItem('asideOf');
  move(storage, 'aside/', (name, value) => [`${place}/${sha1Hex(name)}`, `${until()} ${value}`]);
  move(deviceStorage, 'asideFiles', () => [keptPrefix + deviceStorage.getItem('asideOf'), until()]);
  // Applications had their owner in the key.
  move(deviceStorage, 'waiting/', (owner, value) => [
    `${keptPrefix + owner}/${sha1Hex('application')}`,
    value,
  ]);
}
