import type { Store } from './data/store';

/** What everything that serves something stands on: the records, and the time that it is. */
export interface Service {
  store: Store;
  clock: () => number;
}
