/*
 * Feeds service replies to the version check and looks at what reaches the user: the upgrade
 * popup, the alert or neither. The installed version is held at 3.4.8, so the reply alone decides
 * each case.
 */
import { beforeEach, expect, test } from 'vitest';
import { App, app } from '../../app/app';
import { device } from '../../device/device';
import { Region } from '../../screen/region';
import { View } from '../../screen/view';
import { alertShown, json, startService } from '../wire/fixture';
import { getVersionInfoAndMsg } from './version-check';

// The popup is opened by this name, and an empty view is enough to carry the options that are
// checked.
app.views.upgradeApp = class extends View {};

beforeEach(() => {
  device.installedVersion = async () => '3.4.8';
});

/**
 * The unnamed first entry has a much higher version, so taking it instead of the live one would
 * turn 'the same version' into a mandatory update. 'LIVE' in capitals also covers the comparison
 * that ignores case.
 */
const current = (entry: object) => ({
  code: 1,
  data: {
    os: [
      {
        env: [{ appVersion: '9.0.0' }, { envName: 'LIVE', ...entry }],
      },
    ],
  },
});
const message = { isMessage: true, message: 'Closed tonight' };

test.each([
  ['a newer minor version', current({ appVersion: '3.5.0' }), 'Mandatory Update', true],
  ['a newer patch', current({ appVersion: '3.4.9' }), 'App Update', false],
  ['the same version', current({ appVersion: '3.4.8' }), undefined],
  ['an unreadable version', current({ appVersion: '3.5.0b' }), undefined],
  ['a message', current({ appVersion: '3.4.8', forcedOrInfo: 'info', ...message }), undefined],
  [
    'a message together with a newer version',
    current({ appVersion: '4.0.0', forcedOrInfo: 'info', ...message }),
    'Mandatory Update',
    true,
  ],
  ['a forced message', current({ appVersion: '3.4.8', forcedOrInfo: 'forced', ...message }), 'Alert', 3],
  ['an older reply', { success: true, data: { androidVersion: '4.0.0' } }, 'Mandatory Update', true],
  ['an older reply with a message', { success: true, data: message }, 'Alert', 3],
  ['no live entry', { code: 1, data: { os: [{ env: [] }] } }, undefined],
])('%s', async (what, reply, Title, forceUpgrade?) => {
  startService(() => json(reply));
  const region = new Region(() => document.body);
  App.regions.popup = region;
  await getVersionInfoAndMsg();
  expect(region.current?.options.Title).toBe(Title);
  expect(region.current?.options.forceUpgrade).toBe(forceUpgrade);
  // The case's name decides whether an alert is expected, so renaming one can break it: 'a
  // message…' expects one, while 'a forced message' and 'an older reply with a message' block
  // through the popup instead.
  expect(alertShown()?.message).toBe(what.startsWith('a message') ? message.message : undefined);
});
