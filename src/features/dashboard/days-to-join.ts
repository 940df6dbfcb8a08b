// The number of days until or since the joining date.

const day = 86_400_000;

export interface DayCount {
  days: number;
  caption: 'Days to Join' | 'days of joining';
}

/** Rounds up to whole days. The caption changes once the joining day is over. */
export function daysToJoin(joining: Date, now: Date): DayCount {
  const distance = joining.getTime() - now.getTime();
  return {
    days: Math.ceil(Math.abs(distance) / day),
    caption: distance < -day ? 'days of joining' : 'Days to Join',
  };
}
