// Opens and closes popups. Openers can close only their own popup, so a reply never closes another request's alert.
// All functions only change the list of open popups. `popup-rules.ts` decides which of them show, and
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

/** For the opener, who can close only this popup. */
export type PopupHandle = Pick<Popup, 'view' | 'isOpen' | 'close'>;

/** Loads the popup's file and runs `open`, or `missing` if that fails. */
type PopupSource = (name: string, open: () => void, missing: () => void) => void;
let source: PopupSource = (_, open) => open();

export function usePopupSource(fetchPopup: PopupSource): void {
  source = fetchPopup;
}

/** For screen-sized dialogs: one-time password, offer decision, upload options. */
export function showPopup(name: string, options: PopupOptions = {}, layout = ''): PopupHandle {
  return openNamed(first, name, options, layout);
}

/** For alerts, confirmations and the loader, above any dialog. */
export function showSecondPopup(name: string, options: PopupOptions = {}, layout = ''): PopupHandle {
  if (name === 'loader') return showLoader();
  return openNamed(second, name, options, layout);
}

/**
 * Shows the busy indicator until every open loader has been closed. The back key cancels it only if all of them have an
 * `onCancel` callback.
 */
export function showLoader(onCancel?: () => void): PopupHandle {
  const view = openLoaders()[0]?.view ?? new (app.views.loader ?? View)();
  // Whoever waits for a request has finished typing before.
  endTyping();
  const loader = add(second, { kind: 'loader', view, isAskedFor: true, onCancel });
  update();
  return loader;
}

const openLoaders = () => popups.filter(({ kind }) => kind === 'loader');

/** How long after a request or an answer the next request of the same change may start, in milliseconds. */
const changePause = 50;
let changeEnd = 0;

const isChanging = () => openLoaders().length > 0 || performance.now() < changeEnd;

/** For what may lead to another page, which would end a change halfway. */
export function afterRequests(run: () => void): void {
  if (isChanging()) setTimeout(afterRequests, changePause, run);
  else run();
}

export const popupsClose = (): void => closeLayer(first);
export const secondPopupsClose = (): void => closeLayer(second);

/** Closes loaders and what the layer shows. What waits for its turn has not been seen yet. */
function closeLayer(layer: Layer): void {
  const shown = shownIn(layer);
  close(popupsIn(layer).filter((popup) => popup.kind === 'loader' || (popup === shown && !popup.isHeld)));
}

/** Closes what belongs to the page: loaders, dialogs and questions. Alerts stay, so that they can be read. */
export function leavePage(layer = second): void {
  close(popupsIn(layer).filter(({ kind, isHeld }) => !isHeld && kind !== 'alert' && kind !== 'call'));
}

export function closePopupView(view: View): void {
  close(popups.filter((popup) => popup.view === view));
}

/** A popup that has to be answered. */
export interface Answered {
  readonly kind: 'alert' | 'question' | 'call';
  /** Does the same as its dismissing button: an alert's "Okay" or a question's "No". */
  leave(): void;
}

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
  else if ('leave' in view) (view as View & Answered).leave();
  else popup.close();
  return true;
}

/** Cancels the running requests, if none of them changes anything. */
export function cancelReads(): void {
  const loaders = openLoaders();
  if (!loaders.every(({ onCancel }) => onCancel)) return;
  close(loaders);
  for (const { onCancel } of loaders) onCancel?.();
}

function openNamed(layer: Layer, name: string, options: PopupOptions, layout: string): PopupHandle {
  const { closebutton, forceUpgrade, isDisclaimer, outlivesPage } = options;
  // Requests that fail at the same time show only one alert.
  const isSame = ({ kind, view }: Popup) =>
    kind === 'alert' &&
    ['title', 'message', 'facts', 'callBack'].every((key) => view.options[key] === options[key]);
  const known = name === 'alert' && popupsIn(layer).find(isSame);
  if (known) return known;
  const popup = add(layer, {
    kind: 'file',
    view: new View(),
    isAskedFor: !outlivesPage && isAskedFor(openLoaders().length > 0),
    isHeld: closebutton === false || !!forceUpgrade,
  });
  const open = () => {
    const Named = name ? app.views[name] : app.pages[layout];
    if (!Named || !popup.isOpen) return popup.close();
    const view: View & Partial<Answered> = new Named(options);
    const { kind = 'dialog' } = view;
    // The user goes on from one dialog to the next.
    const last = shownIn(layer);
    if (kind === 'dialog' && popup.isAskedFor && last?.kind === 'dialog') remove([last]);
    view.render();
    if (isDisclaimer) view.find('.popup_outer')?.classList.add('disclaimer');
    if (closebutton === false) for (const button of view.findAll('.close_h')) button.hidden = true;
    Object.assign(popup, { view, kind });
    update();
  };
  source(name || layout, open, popup.close);
  return popup;
}

function add(layer: Layer, details: Pick<Popup, 'kind' | 'view' | 'isAskedFor'> & Partial<Popup>): Popup {
  const popup: Popup = {
    isHeld: false,
    isInUse: false,
    ...details,
    layer,
    get isOpen() {
      return popups.includes(popup);
    },
    close: () => close([popup]),
  };
  popups.push(popup);
  return popup;
}

function close(closed: readonly Popup[]): void {
  const open = closed.filter(({ isOpen }) => isOpen);
  if (!open.length) return;
  remove(open);
  changeEnd = performance.now() + changePause;
  update();
}

function remove(open: readonly Popup[]): void {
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
}

let timer: ReturnType<typeof setTimeout> | undefined;

/** Brings the screen and the focus to what the rules say. */
function update(): void {
  // Comes first. If a pause ended while this function runs, what has waited for it would never show.
  const now = performance.now();
  const { activeElement } = document;
  const hasFocus = activeElement instanceof HTMLElement && activeElement !== document.body;
  const place = hasFocus ? placeOf(activeElement) : [];
  const situation = {
    isDialogInUse: popups.some(({ kind, isInUse }) => kind === 'dialog' && isInUse),
    isTyping: isTyping(),
    isChanging: isChanging(),
  };
  for (const layer of [first, second]) show(layer, popupToShow(popupsIn(layer), situation));
  const next = [second, first].map(shownIn).find((popup) => popup && takesFocus(popup));
  if (next && next.kind !== 'loader' && !next.isInUse) {
    next.isInUse = true;
    // Without its keyboard, a phone moves the popup to where the keys were.
    protectUnread(next.view.el);
  }
  coverPage();
  activate(next, place);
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
