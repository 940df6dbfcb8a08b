// Compares dotted version texts, such as 3.4.8.

export interface VersionOptions {
  /** Parts may end in letters and are compared as text. */
  lexicographical?: boolean;
  /** Missing parts count as 0. */
  zeroExtend?: boolean;
}

/**
 * 2 when `a` is a newer major or minor version, 1 when it is newer in a later part, 0 when both are
 * the same, -1 when `a` is older, NaN when a part is malformed.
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
