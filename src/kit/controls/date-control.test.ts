/*
 * Covers typing, picking and validating a date. The validation test pins the clock, since ranges
 * are counted from the current year.
 */
import { render } from 'lit-html';
import { expect, test, vi } from 'vitest';
import { dateControl, dateFault, dateRange, withSlashes } from './date-control';

test.each([
  ['05032020', '05/03/2020'],
  ['5/3/2020', '05/03/2020'],
])('typing %s key by key gives %s', (keys, shown) => {
  // Each key is added to the previous result, as in the input: '5' stays, '5/' becomes '05/', then
  // '05/3/' becomes '05/03/'.
  expect([...keys].reduce((text, key) => withSlashes(text + key), '')).toBe(shown);
});

test('a date picked in the calendar replaces the typed one', () => {
  const page = document.createElement('form');
  const spec = { id: 'Born', className: '', editable: true, mandatory: false, range: dateRange([100, 0]) };
  render(dateControl(spec), page);
  const [typed, picker] = page.querySelectorAll('input');
  if (picker) picker.value = '2024-03-31';
  picker?.dispatchEvent(new Event('input'));
  expect(typed?.value).toBe('31/03/2024');
});

test('a date that is invalid or out of range is refused', () => {
  vi.setSystemTime(new Date(2026, 2, 5, 9));
  // One year back from 2026 starts on 01/01/2025; none ahead ends today.
  const days = dateRange([1, 0]);
  expect(dateFault('', days)).toBeUndefined();
  expect(dateFault('05/03/2026', days)).toBeUndefined();
  expect(dateFault('31/02/2020', days)).toContain('dd/mm/yyyy');
  expect(dateFault('31/12/2024', days)).toBe('The earliest date is 01/01/2025');
  expect(dateFault('06/03/2026', days)).toBe('This date is in the future');
  // One year ahead moves the end to 31/12/2027, so tomorrow passes.
  expect(dateFault('06/03/2026', dateRange([1, 1]))).toBeUndefined();
  expect(dateFault('01/01/2028', dateRange([1, 1]))).toBe('The latest date is 31/12/2027');
  vi.useRealTimers();
});
