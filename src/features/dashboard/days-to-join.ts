// The number of days until or since the joining date.
import { serverTime } from '../../app/session';
import { candidate } from '../../service/candidate/record';

const day = 86_400_000;

export interface DayCount {
  days: number;
  caption: 'Days to Join' | 'days of joining';
}

/** Rounds up to whole days. The caption changes once the joining day is over. */
export function daysToJoin(joining: Date, now: number): DayCount {
  const distance = joining.getTime() - now;
  return {
    days: Math.ceil(Math.abs(distance) / day),
    caption: distance < -day ? 'days of joining' : 'Days to Join',
  };
}

export function daysLeft(): DayCount {
  const { joining } = candidate();
  return joining ? daysToJoin(joining.date, serverTime()) : { days: 0, caption: 'Days to Join' };
}
