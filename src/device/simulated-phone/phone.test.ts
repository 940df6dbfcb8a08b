/*
 * Starts a simulated Android phone through `switchOn`, then works its controls as the panel would
 * and checks what the application gets through `deviceBridge` and the events on the document.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { switchOn } from '.';

afterEach(() => localStorage.clear());

test('starts the application, and passes on events and settings', async () => {
  const heard: string[] = [];
  for (const event of ['deviceready', 'offline', 'backbutton', 'pause', 'resume']) {
    document.addEventListener(event, () => heard.push(event));
  }
  // Below the 600 pixels of `switchOn`, so the phone starts in this window and not in a frame.
  vi.stubGlobal('innerWidth', 390);
  await switchOn('android');
  const { simulatedPhone: phone, deviceBridge: device } = window;
  phone?.setOnline(false);
  phone?.pressBack();
  phone?.setNextScan('https://velkhr.example/preonboarding/DEMO/7');
  phone?.setPermissions(false);
  await expect(device?.scan?.({})).rejects.toThrow('not permitted');
  expect(await device?.permissions?.request('CAMERA')).toBe(false);
  phone?.setPermissions(true);
  expect(await device?.scan?.({})).toMatchObject({
    text: expect.stringContaining('/DEMO/7'),
    cancelled: false,
  });
  phone?.setDeviceId('');
  expect(device?.information?.uuid).toBe('');
  // Only one pause and resume for two scans, because the refused one fails before it pauses the
  // application.
  expect(heard).toEqual(['deviceready', 'offline', 'backbutton', 'pause', 'resume']);
});
