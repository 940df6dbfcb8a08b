// The two popup layers, one above the other.
import type { Region } from '../screen/region';
import type { View } from '../screen/view';
import { App } from './app';

export interface Layer {
  region: 'popup' | 'popupSecond';
  element: string;
  mask: string;
  /** Where the focus was, see `placeOf`. */
  openedFrom?: readonly HTMLElement[];
  /** Set while the user goes on typing below a popup that has opened by itself. */
  takeFocus?: () => void;
  /** Popups that are shown when the current one has been closed. */
  waiting: Map<View, () => void>;
}

export const first: Layer = {
  region: 'popup',
  element: '#popupRegion',
  mask: '#popupRegionMask',
  waiting: new Map(),
};
export const second: Layer = {
  region: 'popupSecond',
  element: '#popupRegionSecond',
  mask: '#popupRegionMaskSecond',
  waiting: new Map(),
};

export const regionOf = (layer: Layer): Region | undefined => App.regions[layer.region];
export const isOpen = (layer: Layer): boolean => !!regionOf(layer)?.current;

export const topmostLayer = (): Layer | undefined => [second, first].find(isOpen);

interface Hold {
  closebutton?: boolean;
  forceUpgrade?: boolean | number;
}

/** Whether a popup can only be closed by its own buttons, or by its owner. */
export const hasToBeAnswered = ({ closebutton, forceUpgrade }: Hold = {}): boolean =>
  closebutton === false || !!forceUpgrade;

/** All other popups wait until the current one is closed. */
export const isHeld = (layer: Layer): boolean => hasToBeAnswered(regionOf(layer)?.current?.options);

/** The views that `showLoader` has opened. */
export const loaderViews = new WeakSet<View>();

/** Whether the loader is the topmost popup. */
export function isBusy(): boolean {
  const current = regionOf(second)?.current;
  return !!current && loaderViews.has(current);
}
