/*
 * Runs `deviceKind` over pairs of build and user agent: the build decides first, and the user
 * agent matters only for a Windows phone on the Android page.
 */
import { expect, test } from 'vitest';
import { deviceKind } from './phone-bridge';

const iphone = 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)';
const windowsPhone = 'Mozilla/5.0 (Windows Phone 10.0; Android 6.0.1; Lumia 950)';
const desktop = 'Mozilla/5.0 (X11; Linux x86_64) Chrome/130.0';

test.each([
  ['browser', iphone, 'browser'],
  ['browser', windowsPhone, 'browser'],
  ['android', desktop, 'android'],
  ['android', windowsPhone, 'windows'],
  ['ios', iphone, 'iOS'],
  ['ios', desktop, 'iOS'],
] as const)('the %s page under "%s" runs on %s', (build, userAgent, kind) => {
  expect(deviceKind(build, userAgent)).toBe(kind);
});
