// Opens URLs inside the app or in the phone's browser, or only follows their redirects.
import { CapacitorHttp, type PluginListenerHandle } from '@capacitor/core';
import { DefaultWebViewOptions, InAppBrowser } from '@capacitor/inappbrowser';
import type { BrowserWindow } from '../../src/device/device';

type Report = (event: 'loadstart' | 'loadstop' | 'loaderror' | 'exit', url: string) => void;

/**
 * Returns before anything has opened, so a caller that attaches its listeners at once also
 * receives "loadstart". `hidden=yes` wins over the target: with "_system" and `hidden=yes`, the
 * URL is only followed.
 */
export function openWindow(url: string, target: string, options: string): BrowserWindow {
  // Holds one listener for each event name; a second `on` for the same event replaces the first.
  const listeners = new Map<string, (event: { url: string }) => void>();
  const report: Report = (event, url) => listeners.get(event)?.({ url });
  const openUrl = /hidden=yes/i.test(options) ? follow : target === '_system' ? openOutside : openInside;
  openUrl(url, report).catch((reason) => {
    console.warn('The page could not be opened', reason);
    report('loaderror', url);
  });
  return {
    on: (event, listener) => void listeners.set(event, listener),
    // The plugins cannot run scripts in external pages.
    executeScript: async () => [],
    close: () => void (openUrl === openInside && InAppBrowser.close().catch(() => {})),
  };
}

/** Uses a native request, because a page cannot read where another server redirects to. */
async function follow(url: string, report: Report): Promise<void> {
  const response = await CapacitorHttp.get({ url });
  // A redirect that ends with status 200 reports "loadstop" with the final URL, while a 404
  // reports "loaderror".
  report(response.status < 400 ? 'loadstop' : 'loaderror', response.url || url);
}

/**
 * Reports nothing on success, so the caller only hears of a failure, as "loaderror".
 */
async function openOutside(url: string): Promise<void> {
  await InAppBrowser.openInExternalBrowser({ url });
}

async function openInside(url: string, report: Report): Promise<void> {
  // Both listeners are in place before the page opens, so no event is missed.
  const handles: PluginListenerHandle[] = await Promise.all([
    InAppBrowser.addListener('browserPageNavigationCompleted', (page) => report('loadstop', page.url ?? url)),
    InAppBrowser.addListener('browserClosed', () => {
      // The plugin's events belong to no particular window, so listeners left behind would also
      // report the next one.
      for (const listener of handles) void listener.remove();
      report('exit', url);
    }),
  ]);
  report('loadstart', url);
  await InAppBrowser.openInWebView({ url, options: { ...DefaultWebViewOptions, showURL: false } });
}
