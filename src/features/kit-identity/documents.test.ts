import { expect, test } from 'vitest';
import type { KitMode } from '../../app/app';
import type { IdentityDocumentUpdate } from '../../contracts/kit-identity';
import { kindIn } from '../../kit/kind';
import { aadhaar, drivingLicense, passport, votersId } from './documents';

test.each<[typeof passport, KitMode, sameDay: boolean]>([
  [passport, 'configured', false],
  [passport, 'fixed', true],
  [drivingLicense, 'configured', false],
  [drivingLicense, 'fixedForHr', true],
  [votersId, 'configured', true],
])('no document expires before it was issued; some may on that day (%#)', (document, mode, sameDay) => {
  const { checks = [] } = kindIn(document, mode);
  const accepts = (DateofExpiry: string) => {
    const update = { Number: '', DateofIssue: '05/03/2021', DateofExpiry } as IdentityDocumentUpdate;
    return checks.every(({ findFault }) => !findFault(update, []));
  };
  expect(['04/04/2020', '05/03/2021', '01/04/2021', ''].map(accepts)).toEqual([false, sameDay, true, true]);
});

test('a refused Aadhaar number is not reported as saved, whatever the reply says', () => {
  const { readResult } = kindIn(aadhaar, 'configured');
  expect(readResult?.({ FLAG: -1, Msg: 'In use' })).toEqual({ done: false, reason: 'In use' });
  expect(readResult?.({ Msg: 'Stored' }).done).toBe(true);
  expect(readResult?.().done).toBe(false);
});
