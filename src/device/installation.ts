// A random id for this installation, for platforms without a device id.
import { deviceStorage } from './storage';

const key = 'installationId';

export function installationId(): string {
  const known = deviceStorage.getItem(key);
  if (known) return known;
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const id = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  deviceStorage.setItem(key, id);
  return id;
}
