// Opens and closes popups. The opener gets a handle that closes only its own popup, so a reply never closes another
// request's alert. All functions only change the list of open popups. `popup-rules.ts` decides which of them show, and
// `update` brings the screen and the focus there.
import { placeOf } from '../screen/dom';
import { View } from '../screen/view';
import { announce } from './announce';
import { app } from './app';
import { endTyping, isAskedFor, isTyping, requestFinished, typingEnd } from './asked-for';
import { coverPage } from './covered-page';
import { vent } from './events';
import { activate } from './focus';
import {
  first,
  type Layer,
  type Popup,
  popups,
  popupsIn,
  regionOf,
  second,
  shownIn,
  topmost,
} from './popup-layers';
import { popupToShow } from './popup-rules';
import { blockSecondTap, isUnread, protectUnread } from './second-tap';

/** A label, which is translated when it is shown, and its value. Without a value, it is left out. */
export type Fact = readonly [label: string, value: string | undefined];

export interface PopupOptions {
  title?: string;
  /** Only catalogue texts with a link are passed as markup. */
  message?: string | { markup: string };
  /** Listed below the message. */
  facts?: readonly Fact[];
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
  const view = openLoaders()[0]?.view ?? new (app.views.loader ?? View)();
  // Whoever waits for a request has finished typing before.
  endTyping();
  return open(second, { view, kind: 'loader', isAskedFor: true, isHeld: false, onCancel });
}

const openLoaders = () => popupsIn(second).filter(({ kind }) => kind === 'loader');

/** How long after a request or an answer the next request of the same change may start, in milliseconds. */
const changePause = 50;
let changeEnd = 0;

const isChanging = () => openLoaders().length > 0 || performance.now() < changeEnd;

/** For what may lead to another page, which would end a change halfway. */
export function afterRequests(run: () => void): void {
  if (isChanging()) setTimeout(afterRequests, changePause, run);
  else run();
}

export function popupsClose(): void {
  closeLayer(first);
}

/** Closes the whole layer, including all loaders. */
export function secondPopupsClose(): void {
  closeLayer(second);
}

function closeLayer(layer: Layer): void {
  // What waits behind a popup that stays open has not been seen yet.
  const isHeld = shownIn(layer)?.isHeld;
  close(popupsIn(layer).filter((popup) => popup.kind === 'loader' || !(isHeld || popup.isHeld)));
}

/** Closes what belongs to the page: loaders, dialogs and questions. Alerts stay, so that they can be read. */
export function leavePage(layer = second): void {
  close(popupsIn(layer).filter(({ view, isHeld }) => !isHeld && !(view as Partial<Answered>).outlivesPage));
}

export function closePopupView(view: View): void {
  close(popups.filter((popup) => popup.view === view));
}

/** A popup that has to be answered. */
export interface Answered {
  /** Does the same as its dismissing button: an alert's "Okay" or a question's "No". */
  leave(): void;
  readonly outlivesPage?: boolean;
}

const isAnswered = (view: View): view is View & Answered => 'leave' in view;

/** Dismisses the topmost popup, for the back key. Returns false if there is none. */
export function leaveTopmostPopup(): boolean {
  const popup = topmost();
  if (!popup) return false;
  const { view, kind, isHeld, isInUse } = popup;
  if (kind === 'loader') cancelReads();
  else if (!isInUse) {
    // The user has noticed it while typing below.
    endTyping();
    update();
  } else if (isHeld || isUnread(view.el)) return true;
  else if (isAnswered(view)) view.leave();
  else closePopupView(view);
  return true;
}

/** Cancels the running requests, if none of them changes anything. */
export function cancelReads(): void {
  const loaders = openLoaders();
  if (!loaders.every(({ onCancel }) => onCancel)) return;
  close(loaders);
  for (const { onCancel } of loaders) onCancel?.();
}

const popupClass = (name: string, layout: string) => (name ? app.views[name] : app.pages[layout]);

function openNamed(layer: Layer, name: string, layout: string, options: PopupOptions): PopupHandle {
  const Popup = popupClass(name, layout);
  if (Popup) return openView(layer, new Popup(options), options);
  if (!source) throw new Error(`No popup is registered as "${name || layout}"`);
  let isWanted = true;
  let handle: PopupHandle = {
    view: new View(),
    isOpen: false,
    close: () => {
      isWanted = false;
    },
  };
  source(name || layout, () => {
    const Loaded = popupClass(name, layout);
    if (Loaded && isWanted) handle = openView(layer, new Loaded(options), options);
  });
  return {
    get view() {
      return handle.view;
    },
    get isOpen() {
      return handle.isOpen;
    },
    close: () => handle.close(),
  };
}

function openView(layer: Layer, view: View, options: PopupOptions): PopupHandle {
  const { closebutton, forceUpgrade, isDisclaimer, outlivesPage } = options;
  const known = popupsIn(layer).find((popup) => isSameAlert(popup.view, view));
  if (known) return handleOf(layer, known);
  const isHeld = closebutton === false || !!forceUpgrade;
  const kind = outlivesPage ? 'call' : isHeld || isAnswered(view) ? 'message' : 'dialog';
  const isWanted = !outlivesPage && isAskedFor(openLoaders().length > 0);
  // The user goes on from one dialog to the next.
  const last = shownIn(layer);
  if (kind === 'dialog' && isWanted && last?.kind === 'dialog') remove([last]);
  view.render();
  if (isDisclaimer) view.find('.popup_outer')?.classList.add('disclaimer');
  if (closebutton === false) for (const button of view.findAll('.close_h')) button.hidden = true;
  return open(layer, { view, kind, isHeld, isAskedFor: isWanted });
}

/** Requests that fail at the same time show only one alert. */
function isSameAlert(one: View, other: View): boolean {
  const members = ['title', 'message', 'facts', 'callBack'] as const;
  return (
    isAnswered(one) &&
    one.constructor === other.constructor &&
    members.every(
      (member) => (one.options as PopupOptions)[member] === (other.options as PopupOptions)[member],
    )
  );
}

function open(layer: Layer, opened: Omit<Popup, 'region' | 'isInUse'>): PopupHandle {
  const popup: Popup = { ...opened, region: regionOf(layer), isInUse: false };
  popups.push(popup);
  update();
  return handleOf(layer, popup);
}

const handleOf = (layer: Layer, popup: Popup): PopupHandle => ({
  view: popup.view,
  get isOpen() {
    // A loader may be covered by a message.
    return popup.kind === 'loader' ? popups.includes(popup) : shownIn(layer) === popup;
  },
  close: () => close([popup]),
});

function close(closed: readonly Popup[]): void {
  if (!remove(closed)) return;
  changeEnd = performance.now() + changePause;
  update();
}

/** Returns false if all of them had been closed before. */
function remove(closed: readonly Popup[]): boolean {
  const open = closed.filter((popup) => popups.includes(popup));
  for (const popup of open) popups.splice(popups.indexOf(popup), 1);
  for (const { view, kind } of open) {
    if (kind === 'loader') requestFinished();
    // Loaders share one view.
    if (popups.some((other) => other.view === view)) continue;
    try {
      view.close();
    } catch (error) {
      console.error('ERROR: CLOSING POPUP: ', error);
    }
  }
  return open.length > 0;
}

let timer: ReturnType<typeof setTimeout> | undefined;

/** Brings the screen and the focus to what the rules say. */
function update(): void {
  const { activeElement } = document;
  const hasFocus = activeElement instanceof HTMLElement && activeElement !== document.body;
  const place = hasFocus ? placeOf(activeElement) : [];
  for (const layer of [first, second]) {
    show(layer, popupToShow(popupsIn(layer), { isTyping: isTyping(), isChanging: isChanging() }));
  }
  const next = [second, first].map(shownIn).find((popup) => popup && takesFocus(popup));
  if (next && next.kind !== 'loader' && !next.isInUse) {
    next.isInUse = true;
    // Without its keyboard, a phone moves the popup to where the keys were.
    protectUnread(next.view.el);
  }
  coverPage();
  activate(next, place);
  const now = performance.now();
  const changes = [typingEnd(), changeEnd].filter((time) => time > now);
  clearTimeout(timer);
  if (popups.length && changes.length) timer = setTimeout(update, Math.min(...changes) - now);
}

function show(layer: Layer, popup: Popup | undefined): void {
  const region = regionOf(layer);
  const view = popup?.view;
  if (!region || region.current === view) return;
  // A loader only counts the time during which it shows.
  const last = shownIn(layer);
  if (last?.kind === 'loader') last.view.close();
  region.place(popup?.kind === 'loader' ? view?.render() : view);
  if (!view) return blockSecondTap();
  if (popup.kind !== 'loader') protectUnread(view.el);
  if (takesFocus(popup)) return;
  // Screen readers read the rest as soon as it has the focus.
  const title = view.find('h2:not([hidden]), .popup_content');
  announce(title?.textContent.trim() ?? '', { again: true });
}

/** Somebody who is typing can finish first, except while a request blocks the page. */
const takesFocus = ({ kind, isInUse, isAskedFor: isWanted }: Popup): boolean =>
  kind === 'loader' || isInUse || isWanted || !isTyping() || openLoaders().length > 0;

vent.on('closePopups', popupsClose);
vent.on('closeSecondPopups', secondPopupsClose);
