// Helpers for lists of options.
import type { MasterRow } from '../../src/contracts/kit';

/** Ids start with that of their parent: state "102" is the second one of country "1". */
export const numbered = (names: readonly string[], parent = ''): MasterRow[] =>
  names.map((Description, index) => ({
    ID: parent + String(index + 1).padStart(parent ? 2 : 1, '0'),
    Description,
  }));

/** Returns an empty string for unknown ids. */
export const textOf = (rows: readonly MasterRow[], id: unknown): string =>
  rows.find(({ ID }) => ID === String(id))?.Description ?? '';
