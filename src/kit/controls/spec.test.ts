/*
 * Checks how rows of the configuration and tables of fields become specs, and how `drawField`
 * draws them. Most tests build a row with `row`, render it with `draw` and inspect the control;
 * the last two look at the specs alone.
 */
import { render } from 'lit-html';
import { expect, test } from 'vitest';
import type { KitField } from '../../contracts/kit';
import { drawField } from './renderers';
import { specOfRow, specsOfFields } from './spec';

/**
 * `more` is spread last, so it overrides the defaults. The tag in `FieldName` shows that a label
 * is drawn as text, not as markup.
 */
const row = (Control: string, more: Partial<KitField> = {}): KitField => ({
  TabID: '1',
  SectionID: '11',
  Control,
  RecFieldName: 'City',
  FieldCode: 'CityCode',
  FieldName: 'City <b>',
  EditFlag: true,
  MandatoryFlag: false,
  ...more,
});

/**
 * The element stays empty if `specOfRow` returns undefined, which is what the test for undrawn
 * rows relies on.
 */
function draw(field: KitField): HTMLElement {
  const place = document.createElement('div');
  const spec = specOfRow(field);
  if (spec) render(drawField(spec), place);
  return place;
}

const control = (place: HTMLElement) => place.querySelector<HTMLInputElement>('[data-type]');

test.each([
  ['txt', {}, 'txt', 'City_h'],
  ['txt', { MandatoryFlag: true }, 'txt', 'City_h reqrd'],
  ['txt', { IsDateControl: true, MandatoryFlag: true }, 'date', 'City_h reqrd add_date_h'],
  ['number', {}, 'number', 'City_h'],
  ['textarea', {}, 'textarea', 'City_h'],
  ['ddl', {}, 'ddl', 'City_h'],
  ['chk', {}, 'chk', 'CityCode_h check_style selected_Cand'],
  ['chk', { MandatoryFlag: true }, 'chk', 'CityCode_h check_style selected_Cand reqrd'],
])('a "%s" row with %o is a %s control', (kind, more, type, classes) => {
  const place = draw(row(kind, more));
  const drawn = control(place);
  expect(drawn?.id).toBe('City');
  expect(drawn?.dataset.type).toBe(type);
  expect(drawn?.className).toBe(classes);
  const label = place.querySelector('label');
  expect(label?.htmlFor).toBe('City');
  expect(label?.textContent).toBe('City <b>');
});

test.each(['sec', 'img', 'upld', 'li', ''])('a "%s" row draws nothing', (kind) => {
  expect(draw(row(kind)).children).toHaveLength(0);
});

// A missing flag counts as false, so the control is disabled.
test.each([true, false, undefined])('edit flag %s', (EditFlag) => {
  for (const kind of ['txt', 'ddl', 'chk', 'number', 'textarea']) {
    expect(control(draw(row(kind, { EditFlag })))?.disabled).toBe(!EditFlag);
  }
});

// An empty list of choices still counts as choices and keeps the select. Without one, the kind of
// the field decides.
test.each([
  ['ddl', { choices: [] }, 'ddl'],
  ['ddl', {}, 'txt'],
  ['txt', { kind: 'amount' }, 'number'],
  ['txt', { kind: 'date' }, 'date'],
  ['txt', { choices: [] }, 'ddl'],
  ['txt', { kind: 'area' }, 'txt'],
] as const)('a "%s" row for a field with %o is a %s control', (kind, field, type) => {
  expect(specOfRow(row(kind), [{ send: 'City', ...field }])?.kind).toBe(type);
});

test('a fixed form shows its fields in the order of the screen', () => {
  // House follows Street, which is not placed itself when House is first tried, so House has to
  // wait for the second pass. An empty `after` puts Photo first, and Sent is left out for want of
  // a label.
  const fields = [
    { send: 'Name', label: 'Name' },
    { send: 'Sent' },
    { send: 'City', label: 'City' },
    { send: 'Street', label: 'Street', after: 'Name' },
    { send: 'House', label: 'House', after: 'Street' },
    { send: 'Photo', label: 'Photo', after: '' },
  ];
  expect(specsOfFields(fields).map(({ id }) => id)).toEqual(['Photo', 'Name', 'Street', 'House', 'City']);
});
