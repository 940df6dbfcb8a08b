// Pages beside the application: in a window of its own, in the phone's browser, or only followed to where they lead.
import { CapacitorHttp, type PluginListenerHandle } from '@capacitor/core';
import { DefaultWebViewOptions, InAppBrowser } from '@capacitor/inappbrowser';
import type { BrowserWindow } from '../../src/device/device';

type Report = (event: 'loadstart' | 'loadstop' | 'loaderror' | 'exit', url: string) => void;

export function openWindow(url: string, target: string, options: string): BrowserWindow {
  const listeners = new Map<string, (event: { url: string }) => void>();
  const report: Report = (event, url) => listeners.get(event)?.({ url });
  const open = /hidden=yes/i.test(options) ? follow : target === '_system' ? openOutside : openInside;
  open(url, report).catch((reason) => {
    console.warn('The page has not opened', reason);
    report('loaderror', url);
  });
  return {
    on: (event, listener) => void listeners.set(event, listener),
    // None of the plugins runs scripts in a page that is not the application's.
    executeScript: async () => [],
    close: () => void (open === openInside && InAppBrowser.close().catch(() => {})),
  };
}

/** By the phone itself: a page may not read where another server leads. */
async function follow(url: string, report: Report): Promise<void> {
  const answer = await CapacitorHttp.get({ url });
  report(answer.status < 400 ? 'loadstop' : 'loaderror', answer.url || url);
}

async function openOutside(url: string): Promise<void> {
  await InAppBrowser.openInExternalBrowser({ url });
}

async function openInside(url: string, report: Report): Promise<void> {
  const heard: PluginListenerHandle[] = await Promise.all([
    InAppBrowser.addListener('browserPageNavigationCompleted', (page) => report('loadstop', page.url ?? url)),
    InAppBrowser.addListener('browserClosed', () => {
      for (const listener of heard) void listener.remove();
      report('exit', url);
    }),
  ]);
  report('loadstart', url);
  await InAppBrowser.openInWebView({ url, options: { ...DefaultWebViewOptions, showURL: false } });
}
