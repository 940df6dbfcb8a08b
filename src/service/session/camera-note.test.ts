/*
 * Plays several page loads in one test, to show which of them may claim a recovered picture.
 */
import { expect, test, vi } from 'vitest';

/** Starts with fresh modules, like a reloaded page. */
async function openPage() {
  // Dropping the cached modules resets the note's in-memory flag, while the stored note survives.
  // `device` is imported afterwards so that both share one instance.
  vi.resetModules();
  const { device } = await import('../../device/device');
  return { device, ...(await import('./camera-note')) };
}

test('a recovered picture belongs only to the photo that the last page was taking', async () => {
  (await openPage()).noteCameraOpened('degree');
  const page = await openPage();
  expect(page.recoveredPicture()).toBeUndefined();
  page.device.lostPicture = () => 'picture';
  expect(page.recoveredPicture()).toMatchObject({ picture: 'picture', place: 'degree' });
  page.noteCameraOpened('passport');
  expect(page.recoveredPicture()).toBeUndefined();
});
