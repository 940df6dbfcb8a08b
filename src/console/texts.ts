import { base64ToBytes, bytesToBase64 } from '../lib/base64';
import { sha1Hex } from '../lib/ciphers';

export function removeAllButLast(text: string, token: string): string {
  const parts = text.split(token);
  const last = parts.pop() ?? '';
  return parts.length ? parts.join('') + token + last : text;
}

/** Also false for JSON that is falsy: false, null, 0 or "". */
export function isJSON(text: string): boolean {
  try {
    return Boolean(JSON.parse(text));
  } catch {
    return false;
  }
}

/** True if the URL has an image extension followed by a query. Without a query it is false. */
export function checkUrlType(address: string): boolean {
  const type = address.slice(address.lastIndexOf('.') + 1);
  return /^(?:jpeg|jpg|png|gif|bmp)\?[^?]*$/i.test(type);
}

export function checkURL(address: string): boolean {
  return /\.(?:jpeg|jpg|gif|png)$/.test(address);
}

// Dark enough for white initials.
const palette = [
  '#2f6f93',
  '#8a4b2a',
  '#3c7a4e',
  '#7a3f8c',
  '#a13d4f',
  '#4a5fa5',
  '#6b6a1e',
  '#1f7a78',
  '#99431f',
  '#5b4b9a',
  '#2d6b35',
  '#9a3673',
  '#35618a',
  '#7b5a1c',
  '#8b3a3a',
  '#28736a',
  '#6d4c7d',
  '#556b2f',
  '#b03a2e',
  '#44546a',
];

/** Colours are numbered from 1 to 20. */
export function getColorCodes(position?: number | string | null): string | null {
  return palette[Number(position) - 1] ?? null;
}

/** Each repetition of a character scores less. Each additional type of character adds 10. */
export function scorePassword(password?: string | null): number {
  if (!password) return 0;
  const seen = new Map<string, number>();
  let score = 0;
  for (const char of password) {
    const times = (seen.get(char) ?? 0) + 1;
    seen.set(char, times);
    score += 5 / times;
  }
  const kinds = [/[0-9]/, /[a-z]/, /[A-Z]/, /\W/].filter((kind) => kind.test(password));
  return Math.trunc(score + 10 * (kinds.length - 1));
}

/** Line endings are normalised, so the hash is the same on every system. */
export function encodeSHA1(text: string): string {
  return sha1Hex(text.replaceAll('\r\n', '\n'));
}

export function encodeDecodeString() {
  return {
    encode: (text: string) => bytesToBase64(new TextEncoder().encode(text)),
    decode: (base64: string) => new TextDecoder().decode(base64ToBytes(base64)),
  };
}
