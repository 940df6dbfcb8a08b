import { expect, test, vi } from 'vitest';
import { dateFault, withSlashes } from './date-control';

test.each([
  ['05032020', '05/03/2020'],
  ['5/3/2020', '05/03/2020'],
])('typing %s key by key gives %s', (keys, shown) => {
  expect([...keys].reduce((text, key) => withSlashes(text + key), '')).toBe(shown);
});

test('a date that cannot be read, or lies outside what may be chosen, is refused', () => {
  vi.setSystemTime(new Date(2026, 2, 5, 9));
  const years = { years: [1, 0] as const };
  expect(dateFault('', years)).toBeUndefined();
  expect(dateFault('05/03/2026', years)).toBeUndefined();
  expect(dateFault('31/02/2020', years)).toContain('dd/mm/yyyy');
  expect(dateFault('01/01/2027', years)).toContain('2025 - 2026');
  expect(dateFault('06/03/2026', years)).toBe('This day is still to come');
  expect(dateFault('06/03/2026', { years: [1, 1] })).toBeUndefined();
  vi.useRealTimers();
});
