import type { Store } from './data/store';

/** What everything that serves something stands on: the records, and the time that it is. */
export interface Service {
  store: Store;
  clock: () => number;
  /** Answers as the less tidy of the service's servers do. */
  loose?: boolean;
}
