import type { Store } from './data/store';

/** The state that all stand-in servers share. */
export interface Service {
  store: Store;
  clock: () => number;
  /** Sends replies as inconsistent as those of some real servers. */
  loose?: boolean;
}
