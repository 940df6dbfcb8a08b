/*
 * Checks the rounding and the change of caption against a fixed time. Twenty hours after joining
 * still reads "Days to Join", while 30 hours are 1.25 days, which round up to 2 "days of joining".
 */
import { describe, expect, it } from 'vitest';
import { daysToJoin } from './days-to-join';

describe('daysToJoin', () => {
  const hour = 3_600_000;
  const now = new Date(2026, 4, 12, 10);

  it.each([
    [10, 1, 'Days to Join'],
    [30, 2, 'Days to Join'],
    [24 * 21, 21, 'Days to Join'],
    [-20, 1, 'Days to Join'],
    [-30, 2, 'days of joining'],
  ])('joining in %i hours gives %i %s', (hours, days, caption) => {
    expect(daysToJoin(new Date(now.getTime() + hours * hour), now.getTime())).toEqual({ days, caption });
  });
});
