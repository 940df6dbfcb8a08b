// Messages that HR has sent to candidates.
import type { Candidate } from './candidates';
import { perStore } from './store';

export interface SentNotice {
  at: number;
  way: 'SMS' | 'Notification';
  text: string;
  people: readonly Candidate[];
}

/** Newest first. */
export const sentNotices = perStore((): SentNotice[] => []);
