/*
 * Runs the validators against tables of accepted and rejected texts, one test per text. The
 * validator for form fields returns an object or false instead of a boolean, so it has its own
 * test with real input elements and needs a DOM environment.
 */
import { describe, expect, test } from 'vitest';
import * as validators from './validators';

const { textOnlyValidation, ...checks } = validators;

/**
 * Keyed by the remaining exports, so a new validator without examples fails type checking. The
 * Arabic-Indic digit "٣" must fail because only 0 to 9 count, while "No. AB1234567" passes because
 * that pattern isn't anchored.
 */
const cases: Record<keyof typeof checks, { yes: string[]; no: string[] }> = {
  numberValidation: { yes: ['9876543210'], no: ['98765 43210', '+919876543210', '', '٣'] },
  aadhaarValidation: { yes: ['123456789012'], no: ['12345678901', '1234567890123', '1234 5678 9012'] },
  specialCharValidation: { yes: ['Flat 4/B #2', '-'], no: ['', 'a,b', 'a(b)'] },
  textValidationForFileUpload: { yes: ['a b', '../a', 'a.pdf'], no: ['Offer_letter-2', ''] },
  passportValidation: { yes: ['AB1234567', 'No. AB1234567'], no: ['A1234567', 'AB123456'] },
  linkedInIdValidation: {
    yes: ['https://www.linkedin.com/in/asha'],
    no: [
      'http://www.linkedin.com/in/asha',
      'https://www.linkedin.com.example.org/',
      'https://wwwxlinkedin.com/',
    ],
  },
  facebookIdValidation: {
    yes: ['https://www.facebook.com/asha.rao', 'http://facebook.com/12345'],
    no: ['facebook.com/asha', 'https://facebook.com/'],
  },
  twitterIdValidation: { yes: ['https://twitter.com/asha_rao'], no: ['@asha_rao', 'https://twitter.com/'] },
};

describe.each(Object.entries(cases))('%s', (name, { yes, no }) => {
  // `Object.entries` widens the keys to string, hence the cast.
  const check = checks[name as keyof typeof checks];
  test.each(yes)('true for "%s"', (text) => expect(check(text)).toBe(true));
  test.each(no)('false for "%s"', (text) => expect(check(text)).toBe(false));
});

// Street and City both start with a digit, so City wins as the later one. The third input has no
// `data-name` and is skipped, which gives false when it is alone.
test('textOnlyValidation returns the name of the last invalid field that has one', () => {
  document.body.innerHTML = `
    <input data-type="txt" data-name="Street" value="1 Hill Road">
    <input data-type="txt" data-name="City" value="4 Pune">
    <input data-type="txt" value="3">`;
  const [street, , unnamed] = document.querySelectorAll('input');
  expect(textOnlyValidation(document.querySelectorAll('input'))).toEqual({ name: 'City' });
  expect(street && textOnlyValidation([street])).toEqual({ name: 'Street' });
  expect(unnamed && textOnlyValidation([unnamed])).toBe(false);
});
