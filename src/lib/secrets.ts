// Masks tokens, passwords and codes in a text that is about to be logged or reported.

const mask = '***';

const secretName =
  '[\\w-]{0,40}(?:token|jwt|password|passwd|pwd|secret|authorization|cookie|code|otp|pin|key|syncval)[\\w-]{0,40}|input';

// A field of a record. Where the record stands as text inside another one, n backslashes stand before
// its quotes, 2n + 1 before a quote within a value. The value is a text, a list, a record or a bare word.
const secretField = new RegExp(
  String.raw`(\\*)"(${secretName})\1"(\s*:\s*)` +
    String.raw`(?:\1"(?:[^\\"]+|\1\1\\[\\"]|\1\\[^\\"])*(?:\1")?|\[[^\]]*\]?|\{[^}]*\}?|[^\s,}\]]+)`,
  'gi',
);
const queryValue = /([?&][^=&#\s"?]+=)[^&#\s"\\]*/g;
const secretPair = new RegExp(String.raw`\b(${secretName})=[^&#\s"\\]*`, 'gi');
const credentials = /\b(Bearer|Basic)\s+[\w.~+/=-]+/gi;

/**
 * Names stay readable; the values of every query and of every field named like a secret do not.
 * Mask an address before joining it to other texts: its last value ends at a blank.
 */
export function maskSecrets(text: string): string {
  return text
    .replace(secretField, `$1"$2$1"$3$1"${mask}$1"`)
    .replace(queryValue, `$1${mask}`)
    .replace(secretPair, `$1=${mask}`)
    .replace(credentials, `$1 ${mask}`);
}
