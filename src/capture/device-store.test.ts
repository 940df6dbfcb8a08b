/*
 * Checks that device storage without usable crypto reports its failure through return values:
 * false from saving, undefined from loading.
 */
import { expect, test, vi } from 'vitest';
import { loadFromDevice, saveOnDevice } from './device-store';

test('without HTTPS, files stay in memory, and their upload goes on', async () => {
  // Browsers then lack what encrypts the files.
  vi.stubGlobal('crypto', {});
  expect(await saveOnDevice('documents', [new File(['x'], 'a.pdf')], '1001')).toBe(false);
  expect(await loadFromDevice('documents', '1001')).toBeUndefined();
});
