// Encrypts files and texts for their owner. Without HTTPS, browsers offer no encryption, and these functions reject.
import { settings } from '../config/settings';

export interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  /** Not a blob, because Safari does not store those in private windows. */
  data: ArrayBuffer;
}

const keys = new Map<string, Promise<CryptoKey>>();

function keyOf(owner: string): Promise<CryptoKey> {
  const makeKey = async () => {
    const hash = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(settings.backstairs + owner));
    return crypto.subtle.importKey('raw', hash, 'AES-GCM', false, ['encrypt', 'decrypt']);
  };
  const key = keys.get(owner) ?? makeKey();
  keys.set(owner, key);
  return key;
}

export async function sealBlob(content: Blob, owner: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const key = await keyOf(owner);
  return { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, await content.arrayBuffer()) };
}

export const unsealBlob = async ({ iv, data }: Sealed, owner: string): Promise<ArrayBuffer> =>
  crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await keyOf(owner), data);
