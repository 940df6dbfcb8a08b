// Tells this installation from all others where the platform gives no device id.

const key = 'installationId';

export function installationId(): string {
  const known = localStorage.getItem(key);
  if (known) return known;
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const id = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  localStorage.setItem(key, id);
  return id;
}
