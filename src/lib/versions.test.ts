/*
 * Checks the comparison's result codes, including how far left the first difference lies.
 */
import { expect, test } from 'vitest';
import { type VersionOptions, versionCompare } from './versions';

test.each<[string, string, number, VersionOptions?]>([
  ['3.5.0', '3.4.8', 2],
  ['4.0', '3.9.9', 2],
  ['10.0', '9.0', 2],
  ['3.4.9', '3.4.8', 1],
  ['3.4.8.1', '3.4.8', 1],
  ['3.4.8', '3.4.8', 0],
  ['3.4.7', '3.4.8', -1],
  ['3.4.8', '3.4.8.0', -1],
  ['3.4', '3.4.0', 0, { zeroExtend: true }],
  ['3.4.8b', '3.4.8', Number.NaN],
  ['3..8', '3.4.8', Number.NaN],
  ['', '3.4.8', Number.NaN],
  ['3.4.8b', '3.4.8a', 1, { lexicographical: true }],
])('%s against %s gives %d', (a, b, result, options) => {
  // `toBe` treats NaN as equal to itself, so invalid versions can share this table.
  expect(versionCompare(a, b, options)).toBe(result);
});
