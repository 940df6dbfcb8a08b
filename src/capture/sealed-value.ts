// Encrypts values that contain files. Without HTTPS, browsers offer no encryption, and these functions reject.
import { settings } from '../config/settings';

interface SealedPart {
  iv: Uint8Array<ArrayBuffer>;
  /** Not a blob, because Safari does not store those in private windows. */
  data: ArrayBuffer;
}

/** The value without its files, then each of them. */
export type Sealed = readonly SealedPart[];

/** Stands for a file in the value. */
interface FileNote {
  sealedFile: number;
  name: string;
  type: string;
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

async function sealPart(content: Blob, owner: string): Promise<SealedPart> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const data = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv },
    await keyOf(owner),
    await content.arrayBuffer(),
  );
  return { iv, data };
}

export function sealValue(value: unknown, owner: string): Promise<Sealed> {
  const files: File[] = [];
  const text = JSON.stringify(value, (_, part) => {
    if (!(part instanceof File)) return part;
    const { name, type } = part;
    return { sealedFile: files.push(part), name, type } satisfies FileNote;
  });
  return Promise.all([new Blob([text]), ...files].map((part) => sealPart(part, owner)));
}

export async function unsealValue(sealed: Sealed, owner: string): Promise<unknown> {
  const key = await keyOf(owner);
  const parts = await Promise.all(
    sealed.map(({ iv, data }) => crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, data)),
  );
  return JSON.parse(new TextDecoder().decode(parts[0]), (_, part: Partial<FileNote> | null) => {
    const content = part?.sealedFile && parts[part.sealedFile];
    return content ? new File([content], part.name ?? '', { type: part.type }) : part;
  });
}
