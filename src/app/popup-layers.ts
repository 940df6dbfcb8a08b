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

/** Whether the current popup has no close button. All others wait until its owner closes it. */
export function isHeld(layer: Layer): boolean {
  const { closebutton, forceUpgrade } = regionOf(layer)?.current?.options ?? {};
  return closebutton === false || !!forceUpgrade;
}

/** The views that `showLoader` has opened. */
export const loaderViews = new WeakSet<View>();

/** Whether the loader is the topmost popup. */
export function isBusy(): boolean {
  const current = regionOf(second)?.current;
  return !!current && loaderViews.has(current);
}
