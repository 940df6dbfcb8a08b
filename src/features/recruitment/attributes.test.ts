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
  ['what was chosen before', '71', '71'],
  ['"Select", which was chosen before', '0', '0'],
  ['the default, where the choice of before is gone', '99', '72'],
])('%s is chosen', (_what, before, value) => {
  const chosen = before ? [{ id: 'SHIFT', value: before, unitId: '7' }] : undefined;
  expect(attributeRows(data, chosen).map(({ attrCode, value }) => [attrCode, value])).toEqual([
    ['SHIFT', value],
  ]);
});
