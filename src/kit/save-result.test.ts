/*
 * Runs tables of reply rows through byMessage and byFlag; a missing row must count as not done in
 * both.
 */
import { expect, test } from 'vitest';
import { byFlag, byMessage } from './save-result';

test.each([
  [{ FLAG: -1, Msg: 'Success' }, false, 'Success'],
  [{ FLAG: -1, Msg: 'No' }, false, 'No'],
  [{ FLAG: 0, Msg: 'Success' }, true, undefined],
  [{ FLAG: 1, Msg: 'success' }, false, undefined],
  [undefined, false, undefined],
])('by message: %o', (row, done, reason) => expect(byMessage(row)).toEqual({ done, reason }));

// A text passes as done because 'Updated' <= 0 compares NaN with 0, which is false.
test.each([
  [{ FLAG: 7 }, true],
  [{ FLAG: 'Updated' as never }, true],
  [{ FLAG: -1 }, false],
  [{ FLAG: 0 }, false],
  [{}, false],
  [undefined, false],
])('by flag: %o', (row, done) => expect(byFlag(row).done).toBe(done));
