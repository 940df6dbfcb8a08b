// The two popup layers. Whoever opened a popup holds its handle and closes only that one, so a reply never
// takes down another request's alert. What has to be answered stays until it is: the next popup waits, and so do
// loaders, which are counted.
import { find } from '../screen/dom';
import { View } from '../screen/view';
import { app } from './app';
import { vent } from './events';
import { focusInto, focusPage } from './focus';
import { first, isHeld, isOpen, type Layer, regionOf, second, topmostLayer } from './popup-layers';
import { spareFromSecondTap } from './second-tap';

export interface PopupOptions {
  title?: string;
  /** Text, unless it is handed over as markup: only catalogue texts that hold a link are. */
  message?: string | { markup: string };
  callBack?: (parameter?: unknown) => void;
  /** Exactly false hides the popup's close buttons. */
  closebutton?: boolean;
  isDisclaimer?: boolean;
  /** An alert over a popup of the first layer normally ends that popup too; this keeps it, with what was typed. */
  keepPopup?: boolean;
  /** Such a popup leaves by its own buttons only: no change of page, alert or other popup takes it away. */
  forceUpgrade?: boolean | number;
  [member: string]: unknown;
}

export interface PopupHandle {
  readonly view: View;
  readonly isOpen: boolean;
  /** Closes this popup and no other. */
  close(): void;
}

/** With what runs when the user waits no longer; a loader without it cannot be left. */
const loaders = new Map<PopupHandle, (() => void) | undefined>();
const loaderViews = new WeakSet<View>();

/** Fetches the file of a popup that has not been needed before, then runs `open`. */
type PopupSource = (name: string, open: () => void) => void;
let source: PopupSource | undefined;

export function usePopupSource(fetchPopup: PopupSource): void {
  source = fetchPopup;
}

/** Screen-sized dialogs: one-time password, offer decision, upload options. */
export function showPopup(name: string, options: PopupOptions = {}, layout = ''): PopupHandle {
  return openNamed(first, name, layout, options);
}

/** Alerts, confirmations and the loader, above any dialog. */
export function showSecondPopup(name: string, options: PopupOptions = {}, layout = ''): PopupHandle {
  if (name === 'loader') return showLoader();
  return openNamed(second, name, layout, options);
}

/**
 * The busy indicator: stays until every loader that was opened has been closed. The back key takes it away only
 * when each of them says with `left` what that means.
 */
export function showLoader(left?: () => void): PopupHandle {
  const current = regionOf(second)?.current;
  const showing = [...loaders.keys()].find((loader) => loader.view === current);
  const view = showing?.view ?? new (app.views.loader ?? View)();
  loaderViews.add(view);
  const handle: PopupHandle = {
    view,
    get isOpen() {
      return loaders.has(handle);
    },
    close() {
      if (loaders.delete(handle)) settle();
    },
  };
  loaders.set(handle, left);
  settle();
  return handle;
}

export function popupsClose(): void {
  if (!isHeld(first)) closeLayer(first);
}

/** Closes the whole layer: whatever it shows, and every loader. */
export function secondPopupsClose(): void {
  loaders.clear();
  if (isHeld(second)) return settle();
  second.waiting.clear();
  closeLayer(second);
}

/** Loaders and questions go with the page that they are about. An alert is still to be read on the next one. */
export function leavePage(): void {
  loaders.clear();
  const view: (View & Partial<Answered>) | undefined = regionOf(second)?.current;
  if (isHeld(second) || view?.outlivesPage) settle();
  else closeLayer(second);
}

/** Closes the popup that this view is, whichever layer shows it, and nothing that has taken its place. */
export function closePopupView(view: View): void {
  for (const layer of [second, first]) if (regionOf(layer)?.current === view) closeLayer(layer);
}

/** A popup that has to be answered. */
export interface Answered {
  /** Its way out, which is more than to disappear: an alert's only button, a question's "No". */
  leave(): void;
  readonly outlivesPage?: boolean;
}

/** What the back key does to popups: the topmost one takes its own way out, if it has one. False without any. */
export function leaveTopmostPopup(): boolean {
  const layer = topmostLayer();
  const view: (View & Partial<Answered>) | undefined = layer && regionOf(layer)?.current;
  if (!layer || !view) return false;
  if (isBusy()) cancelReads();
  else if (isHeld(layer)) return true;
  else if (view.leave) view.leave();
  else closePopupView(view);
  return true;
}

/** Takes the loader away when nothing that runs changes anything. */
export function cancelReads(): void {
  const waits = [...loaders.values()];
  if (!waits.every((left) => left)) return;
  loaders.clear();
  settle();
  for (const left of waits) left?.();
}

/** Whether the user has to wait: the topmost popup is the loader. */
function isBusy(): boolean {
  const current = regionOf(second)?.current;
  return !!current && loaderViews.has(current);
}

const popupClass = (name: string, layout: string) => (name ? app.views[name] : app.pages[layout]);

function openNamed(layer: Layer, name: string, layout: string, options: PopupOptions): PopupHandle {
  const Popup = popupClass(name, layout);
  if (Popup) return open(layer, new Popup(options), options);
  if (!source) throw new Error(`No popup is registered as "${name || layout}"`);
  let handle: PopupHandle | undefined;
  let wanted = true;
  const waiting = new View();
  source(name || layout, () => {
    const Arrived = popupClass(name, layout);
    if (Arrived && wanted) handle = open(layer, new Arrived(options), options);
  });
  return {
    get view() {
      return handle?.view ?? waiting;
    },
    get isOpen() {
      return !!handle?.isOpen;
    },
    close() {
      wanted = false;
      handle?.close();
    },
  };
}

function open(layer: Layer, view: View, options: PopupOptions): PopupHandle {
  const { current } = regionOf(layer) ?? {};
  const known = [current, ...layer.waiting.keys()].find((other) => other && saysTheSame(other, view));
  if (known) return handleOf(layer, known);
  const present = () => {
    show(layer, view);
    if (options.isDisclaimer) view.find('.popup_outer')?.classList.add('disclaimer');
    if (options.closebutton === false) for (const button of view.findAll('.close_h')) button.hidden = true;
    focusInto(view);
  };
  if (isHeld(layer) || (current && 'leave' in current)) layer.waiting.set(view, present);
  else present();
  return handleOf(layer, view);
}

/** Requests that fail together have one message. */
function saysTheSame(one: View, other: View): boolean {
  const members = ['title', 'message', 'callBack'] as const;
  return (
    'leave' in one &&
    one.constructor === other.constructor &&
    members.every(
      (member) => (one.options as PopupOptions)[member] === (other.options as PopupOptions)[member],
    )
  );
}

function handleOf(layer: Layer, view: View): PopupHandle {
  return {
    view,
    get isOpen() {
      return regionOf(layer)?.current === view;
    },
    close() {
      layer.waiting.delete(view);
      closePopupView(view);
    },
  };
}

function show(layer: Layer, view: View): void {
  const focused = document.activeElement;
  if (focused instanceof HTMLElement && focused !== document.body) layer.opener ??= focused;
  regionOf(layer)?.show(view);
  arrange();
  spareFromSecondTap();
}

function closeLayer(layer: Layer): void {
  // Every change of page closes both: where nothing was open, the focus is left to the page.
  if (!isOpen(layer)) return settle();
  try {
    regionOf(layer)?.close();
  } catch (error) {
    console.error('ERROR: CLOSING POPUP: ', error);
  }
  settle();
  if (isOpen(layer)) return;
  spareFromSecondTap();
  const [next] = layer.waiting;
  if (next) {
    layer.waiting.delete(next[0]);
    return next[1]();
  }
  const { opener } = layer;
  layer.opener = undefined;
  const below = regionOf(first)?.current;
  if (opener === document.activeElement) return;
  if (opener?.isConnected && !opener.closest('[inert]')) opener.focus();
  else if (below) focusInto(below);
  else focusPage();
}

/** Shows the loader where one is wanted and nothing else stands in the second layer, and takes it down after. */
function settle(): void {
  const current = regionOf(second)?.current;
  const [wanted] = loaders.keys();
  if (wanted && !current) {
    show(second, wanted.view);
    // A phone puts its keyboard away. Every other popup takes the focus.
    const focused = document.activeElement;
    if (focused instanceof HTMLElement && focused.matches(textFields)) focused.blur();
  } else if (!wanted && current && loaderViews.has(current)) closeLayer(second);
  else arrange();
}

/** Masks, the page held still behind them, and nothing below the topmost layer in reach of keyboard or reader. */
function arrange(): void {
  const told = isOpen(second) && !isBusy();
  const covered = isOpen(first) || told;
  // Measures, so it goes first: after the rest, a slow phone would style all of the page twice.
  holdPage(covered);
  for (const layer of [first, second]) {
    const shown = isOpen(layer);
    find(layer.mask)?.classList.toggle('mask_active_h', shown);
    for (const selector of [layer.element, layer.mask]) find(selector)?.toggleAttribute('hidden', !shown);
  }
  for (const selector of pageParts) find(selector)?.toggleAttribute('inert', covered);
  find(first.element)?.toggleAttribute('inert', told);
}

const pageParts = ['#bodyHeightRegion', '#menuRegion'];
const textFields = 'input, textarea, select, [contenteditable]';

/**
 * Under the loader nothing can be used either. Its page is not made inert: with every request a slow phone would
 * style and measure all of it twice. Taps and keys are held here; "Escape" and the browser's own keys pass.
 */
export function blockInputWhileBusy(event: Event): void {
  if (!event.isTrusted || !isBusy()) return;
  if (event instanceof KeyboardEvent) {
    const { key, ctrlKey, metaKey, altKey } = event;
    if (ctrlKey || metaKey || altKey || /^(Escape|F\d+)$/.test(key)) return;
  }
  const { target } = event;
  const below = [...pageParts, first.element].join();
  if (target !== document.body && !(target instanceof Element && target.closest(below))) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

/** Without its scroll bar the page would be wider: the bar's room stays, so that nothing moves. */
function holdPage(held: boolean): void {
  const page = document.documentElement;
  if (page.classList.contains('popup-open') === held) return;
  page.style.paddingInlineEnd = held ? `${innerWidth - page.clientWidth}px` : '';
  page.classList.toggle('popup-open', held);
}

vent.on('closePopups', popupsClose);
vent.on('closeSecondPopups', secondPopupsClose);
