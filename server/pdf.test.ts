// @vitest-environment node
import { expect, test } from 'vitest';
import { letterPdf } from './pdf';

// Creates one letter and reads it as Latin-1, where each byte is one character, so the encoded
// text can be compared directly.
test('a letter has as many pages as it needs, with typographic characters', () => {
  const lines = Array.from({ length: 100 }, (_, index) => `Line ${index}`);
  const letter = letterPdf({
    heading: 'Šarūnas’ letter',
    paragraphs: [lines.join('\n'), '₹5,000 (gross)', 'Dear विवेक कुलकर्णी,'],
  });
  const text = letter.toString('latin1');
  expect(text).toContain('(\x8aarunas\x92 letter)');
  expect(text).toContain('(Rs. 5,000 \\(gross\\))');
  expect(text).toContain('(Dear Vivek Kulkarni,)');
  expect(text.match(/\(Line \d+\)/g)).toHaveLength(100);
  // The 100 lines, two short paragraphs and three blank lines make 105, which at 38 a page need
  // three pages.
  expect(text.match(/\/Type \/Page\b/g)).toHaveLength(3);
});
