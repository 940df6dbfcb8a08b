// Opens a window for an address that has to be fetched first. Browsers allow new windows only within a tap, so this
// opens a small page at once, which receives the address later. That page can also post a form to a third party, which
// the application's own pages may not do. In a phone's in-app browser, a data URL with the form does the same.
import { bytesToBase64 } from '../lib/base64';
import { escapeMarkup } from '../lib/texts';
import { type BrowserWindow, device } from './device';

export interface FormPost {
  name: string;
  address: string;
  fields: Readonly<Record<string, string>>;
}

/** Must be called within a tap; the form may arrive later. Resolves with nothing if the browser blocks the window. */
export async function openForm(form: Promise<FormPost>): Promise<BrowserWindow | undefined> {
  if (device.openWindow) return device.openWindow(pageOf(await form), '_blank', 'location=no,toolbar=no');
  const opened = open(formPage, '_blank', 'popup,width=480,height=720');
  if (!opened) return undefined;
  sendTarget(opened, form);
  return watch(opened);
}

export const formPage = 'form.html';

/**
 * Must be called within a tap; the address may arrive later. If there is none, the window closes. Returns false if the
 * browser blocks the window.
 */
export function openLater(address: Promise<string | undefined>): boolean {
  const opened = open(formPage, '_blank');
  if (!opened) return false;
  const target = address.then((found) => {
    if (!found) opened.close();
    return { address: found ?? '' };
  });
  sendTarget(opened, target);
  return true;
}

/** Answers the small page's question for its target. */
export function sendTarget(page: Window, target: Promise<Partial<FormPost>>): void {
  const answer = async ({ source, origin }: MessageEvent) => {
    if (source !== page || origin !== location.origin) return;
    removeEventListener('message', answer);
    const { address, fields } = await target;
    page.postMessage({ address, fields }, location.origin);
  };
  addEventListener('message', answer);
}

const dataPage = 'data:text/html;base64,';

function pageOf({ name, address, fields }: FormPost): string {
  const inputs = Object.entries(fields).map(
    ([field, value]) => `<input type="hidden" name="${field}" value="${escapeMarkup(value)}">`,
  );
  const markup = `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>${waiting}</style>
<div><i></i><i></i><i></i><i></i></div>
<form id="${name}" name="${name}" method="post" action="${escapeMarkup(address)}">${inputs.join('')}</form>
<script>document.forms[0].submit()</script>`;
  return dataPage + bytesToBase64(new TextEncoder().encode(markup));
}

const waiting = `body{margin:0;height:100vh;display:grid;place-items:center}
div{display:flex;gap:8px}i{width:12px;height:12px;border-radius:50%;background:#1d6790;animation:b 1s infinite alternate}
i:nth-child(2){animation-delay:.2s}i:nth-child(3){animation-delay:.4s}i:nth-child(4){animation-delay:.6s}
@keyframes b{to{opacity:.2}}`;

/** Reads the form back from such a page, for the simulated phone, which shows `formPage` instead. */
export function formIn(address: string): FormPost | undefined {
  if (!address.startsWith(dataPage)) return undefined;
  const markup = atob(address.slice(dataPage.length));
  const form = new DOMParser().parseFromString(markup, 'text/html').forms[0];
  if (!form) return undefined;
  const fields = [...new FormData(form)].map(([field, value]) => [field, String(value)]);
  return { name: form.id, address: form.getAttribute('action') ?? '', fields: Object.fromEntries(fields) };
}

/** Polls the window's address, which can only be read while it shows a page of our own origin. */
function watch(opened: Window): BrowserWindow {
  const listeners = new Map<string, (event: { url: string }) => void>();
  let last = '';
  const timer = setInterval(() => {
    const url = addressOf(opened);
    if (opened.closed) {
      clearInterval(timer);
      listeners.get('exit')?.({ url: last });
    } else if (url && url !== last) {
      last = url;
      listeners.get('loadstart')?.({ url });
    }
  }, 250);
  return {
    on: (event, listener) => listeners.set(event, listener),
    executeScript: async () => [],
    close() {
      clearInterval(timer);
      opened.close();
    },
  };
}

function addressOf(opened: Window): string {
  try {
    return opened.location.href;
  } catch {
    return '';
  }
}
