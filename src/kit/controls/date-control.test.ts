import { expect, test } from 'vitest';
import { dateFault, withSlashes } from './date-control';

test.each([
  ['05032020', '05/03/2020'],
  ['5/3/2020', '05/03/2020'],
])('typing %s key by key gives %s', (keys, shown) => {
  expect([...keys].reduce((text, key) => withSlashes(text + key), '')).toBe(shown);
});

test('a date that cannot be read, or lies outside what may be chosen, is refused', () => {
  const years = { years: [1, 0] as const };
  const year = new Date().getFullYear();
  expect(dateFault('', years)).toBeUndefined();
  expect(dateFault(`01/01/${year}`, years)).toBeUndefined();
  expect(dateFault('31/02/2020', years)).toContain('dd/mm/yyyy');
  expect(dateFault(`01/01/${year + 1}`, years)).toContain(String(year));
});
