import { describe, expect, test } from 'vitest';
import {
  aadhaarValidation,
  accountNumbValidation,
  emailValidation,
  facebookIdValidation,
  iBanNoValidation,
  ifscValidation,
  linkedInIdValidation,
  nameValidation,
  numberValidation,
  panCardValidation,
  passportNoValidation,
  passportValidation,
  specialCharValidation,
  textOnly,
  textOnlyValidation,
  textValidation,
  textValidationForFileUpload,
  twitterIdValidation,
  validateAgeis18Years,
  webValidation,
} from './validators';

const checks = {
  emailValidation,
  textValidation,
  nameValidation,
  numberValidation,
  passportNoValidation,
  iBanNoValidation,
  ifscValidation,
  accountNumbValidation,
  panCardValidation,
  aadhaarValidation,
  webValidation,
  specialCharValidation,
  textValidationForFileUpload,
  linkedInIdValidation,
  facebookIdValidation,
  twitterIdValidation,
  passportValidation,
};

const cases: Record<keyof typeof checks, { yes: string[]; no: string[] }> = {
  emailValidation: {
    yes: [
      'asha.rao@mail.example.in',
      'asha@cse.uni.ac.example',
      'a@b.cc',
      'o\u2019neil@example.com',
      'a@example.abcdefghij',
    ],
    no: ['a@b..in', "o'neil@example.com", ' a@b.cc', 'a@b.cc ', 'a@example.abcdefghijk', 'a@b.c1', 'a@b', ''],
  },
  textValidation: { yes: ['Asha Rao', 'Asha2', 'Ashá', '(A)'], no: ['Asha', "O'Neil-Rao", ''] },
  nameValidation: { yes: ['Asha Rao', "Anne-Marie D'Souza", 'K. R. D’Mello', ''], no: ['Asha2', 'Zoë'] },
  numberValidation: { yes: ['9876543210'], no: ['98765 43210', '+919876543210', '', '٣'] },
  passportNoValidation: {
    yes: ['M1234567', '100', 'A'.repeat(20)],
    no: ['000', '00000000', 'A1', 'A'.repeat(21), 'M 1234567'],
  },
  iBanNoValidation: {
    yes: ['GB29 NWBK 6016 1331 9268 19', 'gb00nwbk60161331926819'],
    no: ['GB29NWBK6016', '29GBNWBK60161331926819', `GB29${'1'.repeat(31)}`, ''],
  },
  ifscValidation: {
    yes: ['HDFC0001234', 'xxHDFC0001234'],
    no: ['HDFC1001234', 'HD|C0001234', 'HDFC00012345 '],
  },
  accountNumbValidation: {
    yes: ['1'.repeat(9), '1'.repeat(18)],
    no: ['1'.repeat(8), '1'.repeat(19), '12345678 9'],
  },
  panCardValidation: {
    yes: ['ABCPE1234F', 'abcpe1234f', 'PAN: ABCPE1234F.'],
    no: ['ABCDE1234F', 'ABC,E1234F', 'ABCPE123F'],
  },
  aadhaarValidation: { yes: ['123456789012'], no: ['12345678901', '1234567890123', '1234 5678 9012'] },
  webValidation: {
    yes: ['www.example.com', 'http://a', 'asha@a', 'see https://example.com/x'],
    no: ['example.com', 'http://', ''],
  },
  specialCharValidation: { yes: ['Flat 4/B #2', '-'], no: ['', 'a,b', 'a(b)'] },
  textValidationForFileUpload: { yes: ['a b', '../a', 'a.pdf'], no: ['Offer_letter-2', ''] },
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
  passportValidation: { yes: ['AB1234567', 'No. AB1234567'], no: ['A1234567', 'AB123456'] },
};

describe.each(Object.entries(cases))('%s', (name, { yes, no }) => {
  const check = checks[name as keyof typeof checks];
  test.each(yes)('true for "%s"', (text) => expect(check(text)).toBe(true));
  test.each(no)('false for "%s"', (text) => expect(check(text)).toBe(false));
});

describe('validateAgeis18Years', () => {
  test.each([
    ['the 18th birthday', new Date(2006, 2, 15), new Date(2024, 2, 15, 0, 1), false],
    ['the day before', new Date(2006, 2, 16), new Date(2024, 2, 15, 23, 59), true],
    ['born on a leap day, 28 February', new Date(2008, 1, 29), new Date(2026, 1, 28, 12), true],
    ['born on a leap day, 1 March', new Date(2008, 1, 29), new Date(2026, 2, 1), false],
    ['an unreadable date', 'soon', new Date(2024, 2, 15), true],
  ])('%s', (_, birth, today, tooYoung) => {
    expect(validateAgeis18Years(birth, today.getTime())).toBe(tooYoung);
  });
});

describe('text-only fields', () => {
  const field = (value: string, id = 'City', type = 'txt', name?: string) => ({
    id,
    value,
    dataset: { type, name },
  });

  test.each([
    ['12 High Street', true],
    [' 7', true],
    ['-3', true],
    ['0x1', true],
    ['0xyz', false],
    ['High Street 12', false],
    ['', false],
  ])('"%s"', (value, breaks) => {
    expect(textOnly([field('Pune'), field(value)])).toBe(breaks);
  });

  test('ignores exempt fields, dates and missing lists', () => {
    expect(textOnly([field('12', 'AadharId'), field('12/03/2024', 'DateOfBirth', 'date')])).toBe(false);
    expect(textOnly(undefined)).toBe(false);
  });

  test('returns the name of the last invalid field that has one', () => {
    const [street, city, unnamed] = [
      field('1', 'Street', 'txt', 'Street'),
      field('2', 'City', 'txt', 'City'),
      field('3'),
    ];
    expect(textOnlyValidation([street, city, unnamed])).toEqual({ name: 'City' });
    expect(textOnlyValidation([unnamed])).toBe(false);
  });

  test('accepts the elements of a form', () => {
    document.body.innerHTML = '<input id="City" data-type="txt" data-name="City" value="4 Pune">';
    expect(textOnlyValidation(document.querySelectorAll('input'))).toEqual({ name: 'City' });
  });
});
