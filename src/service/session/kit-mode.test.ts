/*
 * Checks that a kit mode counts only for the person it was set for: after a session reset, a lost
 * reply leaves it unsettled.
 */
import { expect, test } from 'vitest';
import { resetSession } from '../../app/person';
import { startService } from '../wire/fixture';
import { isKitModeSettled, setKitMode } from './kit-mode';

test("if a company's kind of forms cannot be loaded, HR does not get that of the last company", async () => {
  startService(() => Promise.reject(new TypeError('lost')));
  setKitMode('configured');
  expect(await isKitModeSettled()).toBe(true);
  resetSession();
  expect(await isKitModeSettled()).toBe(false);
});
