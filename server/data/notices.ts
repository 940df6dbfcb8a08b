// What HR has sent to candidates: no phone rings, but everybody can read it.
import type { Candidate } from './candidates';
import { perStore } from './store';

export interface SentNotice {
  at: number;
  way: 'SMS' | 'Notification';
  text: string;
  people: readonly Candidate[];
}

/** The last one comes first. */
export const sentNotices = perStore((): SentNotice[] => []);
