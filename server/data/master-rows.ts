// The lists that forms choose from: how their rows are numbered, and found again.
import type { MasterRow } from '../../src/contracts/kit';

/** Below another row an id repeats the way to it: state "102" is the second one of country "1". */
export const numbered = (names: readonly string[], parent = ''): MasterRow[] =>
  names.map((Description, index) => ({
    ID: parent + String(index + 1).padStart(parent ? 2 : 1, '0'),
    Description,
  }));

/** Empty for an id that the list lacks. */
export const textOf = (rows: readonly MasterRow[], id: unknown): string =>
  rows.find(({ ID }) => ID === String(id))?.Description ?? '';
