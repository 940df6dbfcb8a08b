// The open popups, in two layers, one above the other. Each layer shows one popup at a time.
import type { Region } from '../screen/region';
import type { View } from '../screen/view';
import { App } from './app';
import type { OpenPopup } from './popup-rules';

export interface Layer {
  region: 'popup' | 'popupSecond';
  element: string;
  mask: string;
}

export const first: Layer = { region: 'popup', element: '#popupRegion', mask: '#popupRegionMask' };
export const second: Layer = {
  region: 'popupSecond',
  element: '#popupRegionSecond',
  mask: '#popupRegionMaskSecond',
};

/** The page or a popup. */
export interface Surface {
  /** Where the focus was before another popup took it, see `placeOf`. */
  place?: readonly HTMLElement[];
}

export interface Popup extends OpenPopup, Surface {
  readonly layer: Layer;
  /** Empty while the popup's file is loading. */
  readonly view: View;
  /** Of a loader: runs when the user cancels the request. Without it, the request cannot be cancelled. */
  readonly onCancel?: () => void;
  /** Also while it waits for its turn. */
  readonly isOpen: boolean;
  /** Closes this popup and no other. */
  close(): void;
}

/** The oldest first, including those that wait for their turn. */
export const popups: Popup[] = [];

export const regionOf = (layer: Layer): Region | undefined => App.regions[layer.region];

export const popupsIn = (layer: Layer): Popup[] => popups.filter((popup) => popup.layer === layer);

export const shownIn = (layer: Layer): Popup | undefined =>
  popupsIn(layer).find(({ view }) => view === regionOf(layer)?.current);

export const topmost = (): Popup | undefined => shownIn(second) ?? shownIn(first);

export const isOpen = (layer: Layer): boolean => !!shownIn(layer);

/** Whether the loader is the topmost popup. */
export const isBusy = (): boolean => shownIn(second)?.kind === 'loader';
