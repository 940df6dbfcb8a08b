// Masks tokens, passwords and codes in texts before they are logged or reported.

const mask = '***';

const secretName =
  '[\\w-]{0,40}(?:token|jwt|password|passwd|pwd|secret|authorization|cookie|code|otp|pin|key|syncval)[\\w-]{0,40}|input';

// A JSON field. If the JSON is nested as a string inside other JSON, its quotes are preceded by n
// backslashes, and quotes within a value by 2n + 1. The value can be a string, an array, an object or a bare
// word.
const secretField = new RegExp(
  String.raw`(\\*)"(${secretName})\1"(\s*:\s*)` +
    String.raw`(?:\1"(?:[^\\"]+|\1\1\\[\\"]|\1\\[^\\"])*(?:\1")?|\[[^\]]*\]?|\{[^}]*\}?|[^\s,}\]]+)`,
  'gi',
);
const queryValue = /([?&][^=&#\s"?]+=)[^&#\s"\\]*/g;
const secretPair = new RegExp(String.raw`\b(${secretName})=[^&#\s"\\]*`, 'gi');
const credentials = /\b(Bearer|Basic)\s+[\w.~+/=-]+/gi;

/**
 * Masks the values of all query parameters, and of fields whose names suggest a secret. Mask a URL before
 * adding text to it, because its last value ends at the first space.
 */
export function maskSecrets(text: string): string {
  return text
    .replace(secretField, `$1"$2$1"$3$1"${mask}$1"`)
    .replace(queryValue, `$1${mask}`)
    .replace(secretPair, `$1=${mask}`)
    .replace(credentials, `$1 ${mask}`);
}
