/*
 * Checks which name a file gets from `prepareFile`, or that it is rejected, judging by its name
 * and type.
 */
import { expect, test } from 'vitest';
import { prepareFile } from './prepare';

test.each([
  ['DOC-20270101-WA0004.', 'application/pdf', 'DOC-20270101-WA0004.pdf'],
  ['Degree', 'application/msword', 'Degree.doc'],
  ['Payslip 03.2026', 'application/pdf', 'Payslip 03.2026.pdf'],
  ['Letter of Dr. Meier', 'application/pdf', 'Letter of Dr. Meier.pdf'],
  ['Degree.pdf ', 'application/pdf', 'Degree.pdf'],
  ['Degree.PDF', 'application/pdf', 'Degree.PDF'],
  ['Degree.exe', 'application/pdf', undefined],
  ['Degree', 'application/zip', undefined],
])('"%s" of the type %s is sent as %s', async (name, type, sent) => {
  // With `pictures` off, a file that is not accepted is rejected without any decoding, which would
  // need a browser.
  const { file } = await prepareFile(new File(['x'], name, { type }), {
    accepts: ['pdf', 'doc'],
    pictures: false,
  });
  expect(file?.name).toBe(sent);
});
