/*
 * Checks that a sealed text opens with the key sent in it and the vector worked out again, and
 * that the vector's day is the UTC day by the servers' clock, whatever the device's date and time
 * zone.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import { decryptRequestText } from '../../lib/ciphers';
import { setServerTime } from './clock';
import { encryptData, requestIv } from './envelope';

const zone = process.env.TZ;

afterEach(() => {
  vi.useRealTimers();
  process.env.TZ = zone;
  delete sessionVars.serverTimeStamp;
});

test('encrypts the whole text, with a new key each time', () => {
  const text = '{"Name": "मीरा"}';
  const sealed = encryptData(text);
  expect(sealed).toMatch(/^\{"Input":"[A-Za-z0-9+/]+=*","SyncVal":"[^"\\]{16}"\}$/);
  const { Input, SyncVal } = JSON.parse(sealed);
  expect(decryptRequestText(Input, SyncVal, requestIv())).toBe(text);
  expect(JSON.parse(encryptData(text)).SyncVal).not.toBe(SyncVal);
});

// 20:30 UTC on 1 March is already 2 March in Kolkata, and 02:00 UTC on 2 March is still 1 March in
// Lima, so a local day would fail.
test.each([
  ['Asia/Kolkata', '2024-03-01T20:30:00Z', undefined, '01/03/2024'],
  ['Asia/Kolkata', '2024-03-09T12:00:00Z', '2024-03-01T20:30:00Z', '01/03/2024'],
  ['America/Lima', '2024-03-09T12:00:00Z', '2024-03-02T02:00:00Z', '02/03/2024'],
])('in %s at %s, with the server clock at %s, the day is %s', (TZ, device, server, day) => {
  process.env.TZ = TZ;
  // With an offset of zero, the local and UTC days would agree and prove nothing.
  expect(new Date(0).getTimezoneOffset()).not.toBe(0);
  vi.useFakeTimers({ now: new Date(device) });
  setServerTime(server);
  expect(requestIv()).toBe(day + deployment.requestIvSuffix);
  expect(requestIv()).toHaveLength(16);
});
