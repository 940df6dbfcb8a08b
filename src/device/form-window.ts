// Opens a window for what takes a request first. Browsers open one only within a tap, iPhones never later: a small page
// of our own stands in it until it is told where to go. It also sends the forms by which pages of another house want to
// be asked, as the application's own pages may send none; a phone's in-app browser takes a page that does so by itself.
import { bytesToBase64 } from '../lib/base64';
import { escapeMarkup } from '../lib/texts';
import { type BrowserWindow, device } from './device';

export interface FormPost {
  name: string;
  address: string;
  fields: Readonly<Record<string, string>>;
}

/** Must follow a tap: the form may come later. Nothing when the browser opens no window. */
export async function openForm(form: Promise<FormPost>): Promise<BrowserWindow | undefined> {
  if (device.openWindow) return device.openWindow(pageOf(await form), '_blank', 'location=no,toolbar=no');
  const opened = open(formPage, '_blank', 'popup,width=480,height=720');
  if (!opened) return undefined;
  handOver(opened, form);
  return follow(opened);
}

export const formPage = 'form.html';

/**
 * Must follow a tap: the address may come later, and when there is none the window closes. Returns whether the browser
 * has opened one.
 */
export function openLater(address: Promise<string | undefined>): boolean {
  const opened = open(formPage, '_blank');
  if (!opened) return false;
  const known = address.then((found) => {
    if (!found) opened.close();
    return { address: found ?? '' };
  });
  handOver(opened, known);
  return true;
}

/** The small page asks where to go once it is there. */
export function handOver(page: Window, target: Promise<Partial<FormPost>>): void {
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

/** The form in such a page, for who cannot show the page itself. */
export function formIn(address: string): FormPost | undefined {
  if (!address.startsWith(dataPage)) return undefined;
  const markup = atob(address.slice(dataPage.length));
  const form = new DOMParser().parseFromString(markup, 'text/html').forms[0];
  if (!form) return undefined;
  const fields = [...new FormData(form)].map(([field, value]) => [field, String(value)]);
  return { name: form.id, address: form.getAttribute('action') ?? '', fields: Object.fromEntries(fields) };
}

/** Where a window stands can be read while it shows a page of our own; that is all that anybody waits for. */
function follow(opened: Window): BrowserWindow {
  const listeners = new Map<string, (event: { url: string }) => void>();
  let last = '';
  const watching = setInterval(() => {
    const url = addressOf(opened);
    if (opened.closed) {
      clearInterval(watching);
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
      clearInterval(watching);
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
