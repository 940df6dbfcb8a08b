// Compares version numbers such as 3.4.8.

/** Increases with each version. For example, 3.4.8 becomes 30408. */
export const buildNumber = (version: string): number =>
  version.split('.', 3).reduce((number, part) => number * 100 + Number.parseInt(part, 10), 0);

export interface VersionOptions {
  /** Parts may end in letters and are compared as strings. */
  lexicographical?: boolean;
  /** Treats missing parts as 0. */
  zeroExtend?: boolean;
}

/**
 * Returns 2 if `a` has a newer major or minor version, 1 if a later part is newer, 0 if they are equal, -1 if
 * `a` is older, and NaN if a part is invalid.
 */
export function versionCompare(a: string, b: string, options: VersionOptions = {}): number {
  const { lexicographical, zeroExtend } = options;
  const [left, right] = [a.split('.'), b.split('.')];
  const valid = lexicographical ? /^[0-9]+[A-Za-z]*$/ : /^[0-9]+$/;
  if (![...left, ...right].every((part) => valid.test(part))) return Number.NaN;
  if (zeroExtend) {
    while (left.length < right.length) left.push('0');
    while (right.length < left.length) right.push('0');
  }
  const read = (part: string) => (lexicographical ? part : Number(part));
  for (const [i, part] of left.entries()) {
    const other = right[i];
    if (other === undefined) return 1;
    if (read(part) > read(other)) return i < 2 ? 2 : 1;
    if (read(part) < read(other)) return -1;
  }
  return right.length > left.length ? -1 : 0;
}
