// Small tests and conversions of texts.
import { base64ToBytes, bytesToBase64 } from './base64';

/** Removes every occurrence of the token except the last one. */
export function removeAllButLast(text: string, token: string): string {
  const parts = text.split(token);
  const last = parts.pop() ?? '';
  return parts.length ? parts.join('') + token + last : text;
}

/** The digits of whatever script as 0 to 9: those of each follow one another, from a code that ends in 0 or 6. */
export function plainDigits(text: string): string {
  return text.replace(/(?![0-9])\p{Nd}/gu, (digit) => {
    const place = digit.charCodeAt(0) % 16;
    const first = String.fromCharCode(digit.charCodeAt(0) - place);
    return String(/\p{Nd}/u.test(first) ? place : place - 6);
  });
}

/** A code as it was meant: copied ones bring blanks and invisible marks along. */
export function plainCode(text: string): string {
  return plainDigits(text).replace(/[\s\p{Cf}]/gu, '');
}

/** The code in a message that has been copied whole: "G-12345", "Your code is 12345". */
export function codeIn(text: string, length: number): string {
  const numbers = plainDigits(text).match(/\d+/g) ?? [];
  return numbers.find((number) => number.length === length) ?? plainCode(text);
}

/** False also for a text that holds false, null, 0 or the empty text: there is nothing to read in it. */
export function isJSON(text: string): boolean {
  try {
    return Boolean(JSON.parse(text));
  } catch {
    return false;
  }
}

/** True for a document address that names an image in front of its query; without a query it is false. */
export function checkUrlType(address: string): boolean {
  const type = address.slice(address.lastIndexOf('.') + 1);
  return /^(?:jpeg|jpg|png|gif|bmp)\?[^?]*$/i.test(type);
}

export function checkURL(address: string): boolean {
  return /\.(?:jpeg|jpg|gif|png)$/.test(address);
}

/** For what may be opened: other schemes can run scripts or reach into the device. */
export function isWebAddress(text: string): boolean {
  try {
    return ['http:', 'https:'].includes(new URL(text).protocol);
  } catch {
    return false;
  }
}

/** As people search: whatever the case, the accents, or the script of the digits. */
export function searchable(text: string): string {
  // Most texts are plain, and thousands are made ready at once.
  if (/^[ -~]*$/.test(text)) return text.toLowerCase();
  const bare = text.normalize('NFD').replace(/[\u0300-\u036f]/g, '');
  return plainDigits(bare).toLowerCase();
}

/** The blank before a closing mark becomes a narrow one: it neither gapes nor sends the mark to the next line. */
export function withNarrowBlank(text: string): string {
  return text.replace(/ (?=[:!?]$)/, '\u202f');
}

// Dark enough for white initials on them.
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

/** The colour at a position from 1 to 20. */
export function getColorCodes(position?: number | string | null): string | null {
  return palette[Number(position) - 1] ?? null;
}

/** Repeated characters count less and less; every further kind of character adds 10. */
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

/** A Base64 codec of texts. */
export function encodeDecodeString() {
  return {
    encode: (text: string) => bytesToBase64(new TextEncoder().encode(text)),
    decode: (base64: string) => new TextDecoder().decode(base64ToBytes(base64)),
  };
}

/** A text as it stands inside markup. */
export function escapeMarkup(text: string): string {
  return text.replace(/[&<>"']/g, (letter) => `&#${letter.charCodeAt(0)};`);
}
