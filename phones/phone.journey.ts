// Tests the bridge without a phone: with the plugins' web implementations, and with Capacitor's Android
// script and a fake native side.
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServer } from '../server/app';
import type { Device } from '../src/device/device';
import { type Application, logInCandidate, logInEmployer, phone, serveApplication } from '../tests/harness';
import { button, typeAddress } from '../tests/steps';
import { installPage } from './page';

/**
 * Paths start from this file's folder, so the tests find the build and Capacitor's script whatever
 * the working directory is.
 */
const root = import.meta.dirname;
/**
 * The tests work on a copy because installPage deletes the three start pages and writes a new
 * index.html; run on ../dist itself, it would leave nothing for the next run to install from.
 */
const folder = mkdtempSync(join(tmpdir(), 'phone-'));
let application: Application;
beforeAll(async () => {
  cpSync(join(root, '../dist'), folder, { recursive: true });
  await installPage('android', folder);
  // The variable is set only once the copy is complete, and it stays set for the whole process,
  // including the server that the last test creates.
  process.env.VELKHR_DIST = folder;
  application = await serveApplication();
});
afterAll(async () => {
  await application.close();
  rmSync(folder, { recursive: true });
});

/**
 * Exists only in pages opened through startOnPhone. `calls` keeps every message from the
 * application in order, registrations of listeners included, as pairs such as ["Device.getId",
 * options].
 */
interface Native {
  calls: [call: string, options: Record<string, unknown>][];
  /** Sends an event of a plugin to its listeners. */
  emit(event: string, data?: object): void;
}

/**
 * The globals that the tests reach inside the page. The casts to this type are not checked, so a
 * renamed global shows up only when a test runs.
 */
interface Shared {
  deviceBridge: Required<Device>;
  native: Native;
  Capacitor: { fromNative(result: object): void; triggerEvent(event: string, target: string): void };
  App: {
    settings: { deviceOnline: boolean; appPaused: boolean };
    chat?: { isConnected: boolean; sendText(text: string, room: string): boolean };
  };
}

/**
 * The login field serves as the sign that the application has started.
 */
const login = (page: Page) => page.getByLabel('Subscription ID').waitFor();

test('the application starts with the plugins, stores files and takes a picture', async () => {
  const { page, errors } = await application.visit('/');
  await login(page);
  // The function runs in the browser, and only values that can be serialized come back, so the
  // bridge is used there and just the text is returned. Arabic text also shows that the encoding
  // survives writing and reading.
  const stored = await page.evaluate(async () => {
    const { files } = (window as never as Shared).deviceBridge;
    await files.write('arabic.json', 'مرحبًا');
    return files.read('arabic.json');
  });
  expect(stored).toBe('مرحبًا');
  // Both promises are created before either is awaited: the listener must exist before the camera
  // call opens the chooser, and the picture cannot arrive until setFiles has answered it. Awaiting
  // `picture` first would block the test.
  const chooser = page.waitForEvent('filechooser');
  const picture = page.evaluate(() =>
    (window as never as Shared).deviceBridge.camera({ sourceType: 0, destinationType: 0, quality: 70 }),
  );
  const content = Buffer.from('picture');
  await (await chooser).setFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer: content });
  expect(await picture).toBe(content.toString('base64'));
  await page.context().setOffline(true);
  // Once the message is visible, the application has noticed the lost connection, so the
  // connection type can be read without a race.
  await page.getByText('Please check your internet connection!').waitFor();
  expect(await page.evaluate(() => (window as never as Shared).deviceBridge.connectionType())).toBe('none');
  expect(errors).toEqual([]);
});

/** A fake of Android's native side, with the calls that the application uses. */
function fakeNative(): void {
  // Answers by plugin and method; any other call gets an empty object. The "prompt" answer leaves
  // the permission for notifications undecided, which is why the chat test expects one request for
  // it.
  const replies: Record<string, object> = {
    'Device.getInfo': { model: 'Pixel', manufacturer: 'Google', operatingSystem: 'android', osVersion: '14' },
    'Device.getId': { identifier: 'id-1' },
    'Network.getStatus': { connected: true, connectionType: 'cellular' },
    'Camera.checkPermissions': { camera: 'granted' },
    'Camera.getPhoto': { base64String: 'cGljdHVyZQ==' },
    'App.getInfo': { version: '3.4.8' },
    'LocalNotifications.checkPermissions': { display: 'prompt' },
    'LocalNotifications.getDeliveredNotifications': { notifications: [{ id: 0 }] },
  };
  const names = 'App Camera Device Network SplashScreen StatusBar Toast Keyboard LocalNotifications'.split(
    ' ',
  );
  // Capacitor offers only the methods that a plugin's header lists. All plugins share this list
  // here, so a newly used method must be added to it, and a new plugin to the names above.
  const methods = [
    ...'getInfo getId getStatus hide show schedule getDeliveredNotifications minimizeApp exitApp'.split(' '),
    ...'removeListener checkPermissions requestPermissions getPhoto removeAllDeliveredNotifications'.split(
      ' ',
    ),
  ];
  const listeners = new Map<string, object[]>();
  const calls: Native['calls'] = [];
  Object.assign(window, {
    Capacitor: {
      PluginHeaders: names.map((name) => ({
        name,
        methods: [
          ...methods.map((method) => ({ name: method, rtype: 'promise' })),
          { name: 'addListener', rtype: 'callback' },
        ],
      })),
    },
    native: {
      calls,
      // Looks up fromNative at the time of the event, because Capacitor's script supplies it, not
      // this fake. An event without listeners does nothing.
      emit(event: string, data = {}) {
        const { fromNative } = (window as never as Shared).Capacitor;
        for (const listener of listeners.get(event) ?? []) fromNative({ ...listener, success: true, data });
      },
    },
    androidBridge: {
      // Stands in for the Java object that receives Capacitor's messages as JSON. The callbackId
      // must return unchanged, since it ties a reply to the promise that waits for it. For
      // example, Device.getId yields "id-1", which the application later reports as its uuid.
      postMessage(text: string) {
        const { callbackId, pluginId, methodName, options } = JSON.parse(text);
        const call = { callbackId, pluginId, methodName };
        calls.push([`${pluginId}.${methodName}`, options]);
        // A registration gets no reply of its own. Its callbackId is kept and marked with `save`,
        // because emit answers the same call once for each event.
        if (methodName === 'addListener') {
          const event = `${pluginId}.${options.eventName}`;
          listeners.set(event, [...(listeners.get(event) ?? []), { ...call, save: true }]);
          return;
        }
        const data = replies[`${pluginId}.${methodName}`] ?? {};
        // The delay makes the reply arrive after postMessage has returned, as it would from a real
        // native side.
        setTimeout(
          () => (window as never as Shared).Capacitor.fromNative({ ...call, success: true, data }),
          5,
        );
      },
    },
  });
}

async function startOnPhone(page: Page, address: string): Promise<void> {
  // Playwright sends the source of this function to the page, so fakeNative cannot use variables
  // of this file, only its own. Init scripts take effect at the next navigation, hence the goto
  // after them.
  await page.addInitScript(fakeNative);
  await page.addInitScript({
    path: join(root, 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js'),
  });
  await page.goto(address);
  await login(page);
}

test('on a phone, the application starts once and receives each event once', async () => {
  const { page, errors } = await application.visit('/', phone, { enableQuickPin: false });
  // The phone is ready before the application has loaded.
  await page.route('**/assets/main-*.js', async (route) => {
    // The fake replies after 5 ms and the main script waits 300 ms, so the plugins can answer well
    // before the application listens.
    await new Promise((resolve) => setTimeout(resolve, 300));
    await route.continue();
  });
  await startOnPhone(page, application.address);
  const calls = (name: string) =>
    page.evaluate(
      (name) => (window as never as Shared).native.calls.filter(([call]) => call === name).length,
      name,
    );
  await expect.poll(() => calls('SplashScreen.hide')).toBe(1);
  expect(await page.evaluate(() => (window as never as Shared).deviceBridge.information)).toEqual({
    model: 'Pixel',
    manufacturer: 'Google',
    platform: 'Android',
    version: '14',
    uuid: 'id-1',
  });

  await logInCandidate(page, '1002');
  await page.getByRole('button', { name: 'Connect with your team' }).click();
  await page.getByRole('button', { name: 'Chat Leena Kuriakose' }).click();
  await page.getByText('See you soon, Arjun.').waitFor();
  await expect.poll(() => calls('LocalNotifications.requestPermissions')).toBe(1);

  const hr = await application.visit('/', phone);
  await logInEmployer(hr.page);
  await hr.page.waitForFunction(() => (window as never as Shared).App.chat?.isConnected);
  // In the background, new messages must also appear as a notification.
  await page.evaluate(() => (window as never as Shared).native.emit('App.pause'));
  for (const text of ['Are you there?', 'Call me']) {
    await hr.page.evaluate((text) => (window as never as Shared).App.chat?.sendText(text, 'demo_1002'), text);
    // Waiting for each bubble fixes the order of the two lines expected in the notification.
    await page.locator('.bubble', { hasText: text }).waitFor();
  }
  const shown = () =>
    page.evaluate(() => {
      const { calls } = (window as never as Shared).native;
      // Takes the latest schedule call, as the second message replaces notification 0 with one
      // that lists both texts. Until a call exists the result is undefined, and the poll
      // continues.
      return calls.findLast(([call]) => call === 'LocalNotifications.schedule')?.[1].notifications;
    });
  await expect.poll(shown).toMatchObject([
    {
      id: 0,
      title: 'VelkHR Chat',
      inboxList: ['Leena Kuriakose: Are you there?', 'Leena Kuriakose: Call me'],
    },
  ]);
  await page.evaluate(() => (window as never as Shared).native.emit('App.resume'));

  // Android had closed the application while the camera was open, and now returns the picture.
  const lost = await page.evaluate(() => {
    const { native, deviceBridge } = window as never as Shared;
    const result = { pluginId: 'Camera', success: true, data: { base64String: 'cGljdHVyZQ==' } };
    native.emit('App.appRestoredResult', result);
    return deviceBridge.lostPicture();
  });
  expect(lost).toBe('cGljdHVyZQ==');

  // Android notifies the plugin's listeners and also fires an event on the document.
  const pressBack = () =>
    page.evaluate(() => {
      const { native, Capacitor } = window as never as Shared;
      native.emit('App.backButton', { canGoBack: true });
      Capacitor.triggerEvent('backbutton', 'document');
    });
  // Each press must count once although it arrives in two ways: the first leads from the
  // conversation to the list, the second from the list to the start page.
  await pressBack();
  // While the list is loading, "back" only cancels the request.
  await page.getByRole('button', { name: 'Chat Leena Kuriakose' }).waitFor();
  await pressBack();
  await page.getByRole('button', { name: 'Connect with your team' }).waitFor();
  // The settings are read in the same turn as the events, so the handlers must update them
  // synchronously.
  const states = await page.evaluate(() => {
    const { native, App } = window as never as Shared;
    native.emit('App.pause');
    native.emit('Network.networkStatusChange', { connected: false, connectionType: 'none' });
    return [App.settings.appPaused, App.settings.deviceOnline];
  });
  expect(states).toEqual([true, false]);
  expect(errors).toEqual([]);
});

test('an app built for the demonstration connects to it from its own pages', async () => {
  const server = await createServer({ phones: true });
  const demonstration = await server.listen({ port: 0, host: '127.0.0.1' });
  const app = mkdtempSync(join(tmpdir(), 'phone-'));
  cpSync(join(root, '../dist'), app, { recursive: true });
  await installPage('android', app, demonstration);
  const { page, errors } = await application.visit('/', phone, { enableQuickPin: false });
  await page.route('http://localhost/**', (route) => {
    const { pathname } = new URL(route.request().url());
    return route.fulfill({ path: join(app, pathname === '/' ? 'index.html' : pathname) });
  });
  // Chromium requires this permission because the test serves the page itself.
  await page.context().grantPermissions(['local-network-access']);
  await startOnPhone(page, 'http://localhost/');
  await logInCandidate(page, '1002');
  await page.waitForFunction(() => (window as never as Shared).App.chat?.isConnected);
  await typeAddress(page, 'document_upload');
  // The picture comes from the fake's Camera.getPhoto, so no file chooser opens.
  await button(page, 'Take Photo: Bank account proof').click();
  await page.getByText('Ready to be sent').waitFor();
  expect(errors).toEqual([]);
  await server.close();
  rmSync(app, { recursive: true });
});
