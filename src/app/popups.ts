// Opens and closes popups. The opener gets a handle that closes only its own popup, so a reply never closes another
// request's alert. Popups that have to be answered stay open; the next ones, and loaders, wait behind them.
import { focusPlace, placeOf } from '../screen/dom';
import { View } from '../screen/view';
import { announce } from './announce';
import { app } from './app';
import { isAskedFor, requestFinished, requestStarted, whenTypingPauses } from './asked-for';
import { coverPage } from './covered-page';
import { vent } from './events';
import { focusInto, focusPage, focusPopup } from './focus';
import {
  first,
  hasToBeAnswered,
  isBusy,
  isHeld,
  isOpen,
  type Layer,
  loaderViews,
  regionOf,
  second,
  topmostLayer,
} from './popup-layers';
import { blockSecondTap, ignoreSecondTap } from './second-tap';

export interface PopupOptions {
  title?: string;
  /** Only catalogue texts with a link are passed as markup. */
  message?: string | { markup: string };
  callBack?: (parameter?: unknown) => void;
  /** `false` hides the popup's close buttons. */
  closebutton?: boolean;
  isDisclaimer?: boolean;
  /** The `alert` view also closes the popup below it, unless this is set, as by `showAlert`. */
  keepPopup?: boolean;
  /** The popup can only be closed by its own buttons, not by a change of page, an alert or another popup. */
  forceUpgrade?: boolean | number;
  /** Of a question that does not belong to the page, such as a call. */
  outlivesPage?: boolean;
  [member: string]: unknown;
}

export interface PopupHandle {
  readonly view: View;
  readonly isOpen: boolean;
  /** Closes this popup and no other. */
  close(): void;
}

/** The open loaders, with the callback for when the user cancels. Without one, a loader cannot be cancelled. */
const loaders = new Map<PopupHandle, (() => void) | undefined>();

/** Loads the popup's file if necessary, then runs `open`. */
type PopupSource = (name: string, open: () => void) => void;
let source: PopupSource | undefined;

export function usePopupSource(fetchPopup: PopupSource): void {
  source = fetchPopup;
}

/** For screen-sized dialogs: one-time password, offer decision, upload options. */
export function showPopup(name: string, options: PopupOptions = {}, layout = ''): PopupHandle {
  return openNamed(first, name, layout, options);
}

/** For alerts, confirmations and the loader, above any dialog. */
export function showSecondPopup(name: string, options: PopupOptions = {}, layout = ''): PopupHandle {
  if (name === 'loader') return showLoader();
  return openNamed(second, name, layout, options);
}

/**
 * Shows the busy indicator until every open loader has been closed. The back key cancels it only if all of them have an
 * `onCancel` callback.
 */
export function showLoader(onCancel?: () => void): PopupHandle {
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
      if (!loaders.delete(handle)) return;
      requestFinished();
      updateLoader();
    },
  };
  loaders.set(handle, onCancel);
  updateLoader();
  return handle;
}

const waitingForRequests: (() => void)[] = [];

/** For what may lead to another page, which would end a change halfway. */
export function afterRequests(run: () => void): void {
  if (loaders.size) waitingForRequests.push(run);
  else run();
}

export function popupsClose(): void {
  if (!isHeld(first)) closeLayer(first);
}

/** Closes the whole layer, including all loaders. */
export function secondPopupsClose(): void {
  loaders.clear();
  if (isHeld(second)) return updateLoader();
  second.waiting.clear();
  closeLayer(second);
}

/** Closes loaders and questions, which belong to the page. Alerts stay, so that they can be read. */
export function leavePage(): void {
  loaders.clear();
  for (const waiting of second.waiting.keys()) if (!('leave' in waiting)) second.waiting.delete(waiting);
  const view: (View & Partial<Answered>) | undefined = regionOf(second)?.current;
  if (isHeld(second) || view?.outlivesPage) updateLoader();
  else closeLayer(second);
}

/** Closes this popup in either layer, unless another one has replaced it. */
export function closePopupView(view: View): void {
  for (const layer of [second, first]) if (regionOf(layer)?.current === view) closeLayer(layer);
}

/** A popup that has to be answered. */
export interface Answered {
  /** Does the same as its dismissing button: an alert's "Okay" or a question's "No". */
  leave(): void;
  readonly outlivesPage?: boolean;
}

/** Dismisses the topmost popup, for the back key. Returns false if there is none. */
export function leaveTopmostPopup(): boolean {
  const layer = topmostLayer();
  const view: (View & Partial<Answered>) | undefined = layer && regionOf(layer)?.current;
  if (!layer || !view) return false;
  if (layer.takeFocus) layer.takeFocus();
  else if (isBusy()) cancelReads();
  else if (isHeld(layer)) return true;
  else if (view.leave) view.leave();
  else closePopupView(view);
  return true;
}

/** Cancels the running requests, if none of them changes anything. */
export function cancelReads(): void {
  const callbacks = [...loaders.values()];
  if (!callbacks.every((onCancel) => onCancel)) return;
  loaders.clear();
  updateLoader();
  for (const onCancel of callbacks) onCancel?.();
}

const popupClass = (name: string, layout: string) => (name ? app.views[name] : app.pages[layout]);

function openNamed(layer: Layer, name: string, layout: string, options: PopupOptions): PopupHandle {
  const Popup = popupClass(name, layout);
  if (Popup) return open(layer, new Popup(options), options);
  if (!source) throw new Error(`No popup is registered as "${name || layout}"`);
  let handle: PopupHandle | undefined;
  let wanted = true;
  const placeholder = new View();
  source(name || layout, () => {
    const Loaded = popupClass(name, layout);
    if (Loaded && wanted) handle = open(layer, new Loaded(options), options);
  });
  return {
    get view() {
      return handle?.view ?? placeholder;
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
  const known = [current, ...layer.waiting.keys()].find((other) => other && isSameAlert(other, view));
  if (known) return handleOf(layer, known);
  // Not once it is shown: the tap that closes the popup above it has not asked for this one.
  const isWanted = !options.outlivesPage && isAskedFor(loaders.size > 0);
  const present = () => {
    if (!isWanted) {
      suspend(layer);
      return showUnasked(layer, view);
    }
    show(layer, view);
    focusInto(view);
  };
  // A popup that the user has not asked for must not replace one that they are using.
  const isUsed = current && !loaderViews.has(current);
  const mustWait = isHeld(layer) || (isUsed && hasToBeAnswered(options)) || (current && 'leave' in current);
  if (!mustWait && (isWanted || !isUsed)) present();
  else {
    layer.waiting.set(view, present);
    // The user may be writing into the popup that this one will cover. If it is gone by then, `closeLayer` shows the next.
    const cover = () => regionOf(layer)?.current === current && layer.waiting.delete(view) && present();
    if (!mustWait) whenTypingPauses(cover);
  }
  return handleOf(layer, view);
}

/** The current popup comes back afterwards. */
function suspend(layer: Layer): void {
  const region = regionOf(layer);
  const view = region?.current;
  if (!view || loaderViews.has(view)) return;
  const isUnasked = !!layer.takeFocus;
  layer.takeFocus = undefined;
  region.current = undefined;
  layer.waiting.set(view, () => {
    if (isUnasked) return showUnasked(layer, view);
    show(layer, view);
    focusInto(view);
  });
}

/** Requests that fail at the same time show only one alert. */
function isSameAlert(one: View, other: View): boolean {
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

function show(layer: Layer, view: View, takeFocus?: () => void): void {
  layer.takeFocus = takeFocus;
  rememberFocus(layer);
  regionOf(layer)?.show(view);
  const { isDisclaimer, closebutton } = view.options as PopupOptions;
  if (isDisclaimer) view.find('.popup_outer')?.classList.add('disclaimer');
  if (closebutton === false) for (const button of view.findAll('.close_h')) button.hidden = true;
  coverPage();
  blockSecondTap();
}

function rememberFocus(layer: Layer): void {
  const focused = document.activeElement;
  if (focused instanceof HTMLElement && focused !== document.body) layer.openedFrom ??= placeOf(focused);
}

/** The user sees the popup at once, but can finish typing. Then the popup itself has the focus, not one of its buttons. */
function showUnasked(layer: Layer, view: View): void {
  const takeFocus = () => {
    if (layer.takeFocus !== takeFocus) return;
    layer.takeFocus = undefined;
    const hasFocus = view.el.contains(document.activeElement);
    if (!hasFocus) {
      // The user may have gone on to the next field. Behind another popup, nothing has the focus.
      if (document.activeElement !== document.body) layer.openedFrom = undefined;
      rememberFocus(layer);
      focusPopup(view);
    }
    coverPage();
    // Without its keyboard, a phone moves the popup to where the keys were.
    ignoreSecondTap(view.el);
  };
  show(layer, view, takeFocus);
  ignoreSecondTap(view.el);
  // While a request is running, the page has to stay blocked.
  if (loaders.size) takeFocus();
  whenTypingPauses(takeFocus);
  if (!layer.takeFocus) return;
  // Screen readers read the rest as soon as it has the focus.
  const title = view.find('h2:not([hidden]), .popup_content');
  announce(title?.textContent.trim() ?? '', { again: true });
}

function closeLayer(layer: Layer): void {
  // Every change of page closes both layers. If nothing was open, the page sets the focus.
  if (!isOpen(layer)) return updateLoader();
  const isTypingBelow = !!layer.takeFocus;
  layer.takeFocus = undefined;
  try {
    regionOf(layer)?.close();
  } catch (error) {
    console.error('ERROR: CLOSING POPUP: ', error);
  }
  updateLoader();
  if (isOpen(layer)) return;
  blockSecondTap();
  const [next] = layer.waiting.keys();
  if (next && !(next.options as PopupOptions).outlivesPage) return showNext(layer);
  // The answer that has closed this popup may start a change, which a call must not cover.
  if (next) setTimeout(afterRequests, 0, () => showNext(layer));
  const { openedFrom = [] } = layer;
  layer.openedFrom = undefined;
  if (layer === first && isOpen(second)) {
    second.openedFrom = openedFrom;
    return;
  }
  if (isTypingBelow && document.activeElement !== document.body) return;
  const below = regionOf(first)?.current;
  if (openedFrom[0] === document.activeElement || focusPlace(openedFrom)) return;
  if (below) focusInto(below);
  else focusPage();
}

function showNext(layer: Layer): void {
  const [next] = layer.waiting;
  if (!next || isOpen(layer)) return;
  layer.waiting.delete(next[0]);
  next[1]();
}

/** Shows the loader if there is one and the second layer is free, and removes it afterwards. */
function updateLoader(): void {
  const [wanted] = loaders.keys();
  // The user has gone on below a call, for example, and is saving something.
  if (wanted && second.takeFocus) suspend(second);
  const current = regionOf(second)?.current;
  if (wanted && !current) {
    requestStarted();
    show(second, wanted.view);
    // Hides a phone's keyboard. Other popups take the focus anyway.
    const focused = document.activeElement;
    if (focused instanceof HTMLElement && focused.matches(textFields)) focused.blur();
  } else if (!wanted && isBusy()) closeLayer(second);
  else coverPage();
  // The next request of the same change may start at once.
  if (!wanted) for (const run of waitingForRequests.splice(0)) setTimeout(afterRequests, 0, run);
}

const textFields = 'input, textarea, select, [contenteditable]';

vent.on('closePopups', popupsClose);
vent.on('closeSecondPopups', secondPopupsClose);
