/*
 * Checks which option attributeRows selects for a visible attribute from its default and an
 * earlier choice, and that an invisible attribute yields no row.
 */
import { expect, test } from 'vitest';
import { attributeRows } from './attributes';

const row = {
  attrId: 7,
  attrCode: 'SHIFT',
  attrDesc: 'Shift',
  isVisible: true,
  isEditable: true,
  isMandatory: true,
};
const data = {
  attributeDetails: [row, { ...row, attrId: 8, attrCode: 'SECRET', isVisible: false }],
  attributeUnits: [
    { attrId: 7, attrUnitId: 71, attrUnitDesc: 'Mornings' },
    { attrId: 7, attrUnitId: 72, attrUnitDesc: 'Evenings' },
  ],
  attributeDefaultValues: [{ attrCode: 'SHIFT', attrValue: 'Evenings' }],
};

test.each([
  ['the default', undefined, '72'],
  ['the previous choice', '71', '71'],
  ['"Select", if that was the previous choice', '0', '0'],
  ['the default, if the previous choice no longer exists', '99', '72'],
])('selects %s', (_what, before, value) => {
  // Undefined leaves attributeRows with its empty default list. The string '0' is truthy, so it is
  // passed on as a real choice.
  const chosen = before ? [{ id: 'SHIFT', value: before, unitId: '7' }] : undefined;
  expect(attributeRows(data, chosen).map(({ attrCode, value }) => [attrCode, value])).toEqual([
    ['SHIFT', value],
  ]);
});
