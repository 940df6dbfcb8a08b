/*
 * Runs both permission functions against a stubbed device and compares the two answers as a pair,
 * camera first and storage second. The cases set up the shared `device` and `settings` objects,
 * which are put back after each test.
 */
import { afterEach, expect, test } from 'vitest';
import { settings } from '../../config/settings';
import { type DeviceKind, device } from '../../device/device';
import { getCameraPermision, getStoragePermision } from './permissions';

afterEach(() => {
  device.kind = 'browser';
  delete device.permissions;
  delete device.information;
  settings.isDeviceReady = false;
});

/**
 * Each function calls its callback before its promise resolves, so awaiting them in turn fixes the
 * order of the pair.
 */
async function answers(): Promise<boolean[]> {
  const given: boolean[] = [];
  await getCameraPermision((granted) => given.push(granted));
  await getStoragePermision((granted) => given.push(granted));
  return given;
}

// Before the device is ready nothing is requested: the camera counts as granted and storage as
// refused. A rejected request ends as a plain refusal.
test.each<[string, boolean, DeviceKind, () => Promise<boolean>, boolean[]]>([
  ['before the device is ready', false, 'android', async () => true, [true, false]],
  ['on iOS, which asks the user itself', true, 'iOS', async () => false, [true, true]],
  ['granted on Android', true, 'android', async () => true, [true, true]],
  ['denied on Android', true, 'android', async () => false, [false, false]],
  ['a failure to ask', true, 'android', () => Promise.reject(new Error('no')), [false, false]],
])('camera and storage %s', async (_when, ready, kind, request, expected) => {
  settings.isDeviceReady = ready;
  device.kind = kind;
  device.permissions = { has: async () => false, request };
  expect(await answers()).toEqual(expected);
});

test.each([
  ['12', false],
  ['13', true],
  ['14.1', true],
])('on Android %s, a denied storage permission counts as granted: %s', async (version, expected) => {
  settings.isDeviceReady = true;
  device.kind = 'android';
  device.information = { version, model: '', manufacturer: '', platform: 'Android', uuid: '' };
  // Every request is denied here, so a granted storage answer can only come from the version:
  // '14.1' is parsed as 14, which is at least 13.
  device.permissions = { has: async () => false, request: async () => false };
  expect(await answers()).toEqual([false, expected]);
});
