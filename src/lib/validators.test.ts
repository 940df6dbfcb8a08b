/*
 * Runs the validators against accepted and rejected input. The simple text checks share one table
 * and one loop, while the age check and the text-only check have their own groups, since they take
 * a date or a list of fields. An expected `true` is the plain return value, which for some
 * functions means that the input is invalid.
 */
import { describe, expect, test } from 'vitest';
import {
  accountNumbValidation,
  emailValidation,
  iBanNoValidation,
  ifscValidation,
  nameValidation,
  panCardValidation,
  passportNoValidation,
  textOnly,
  textValidation,
  validateAgeis18Years,
  webValidation,
} from './validators';

const checks = {
  emailValidation,
  textValidation,
  nameValidation,
  passportNoValidation,
  iBanNoValidation,
  ifscValidation,
  accountNumbValidation,
  panCardValidation,
  webValidation,
};

/**
 * The `Record` type makes a validator without cases a type error. For `textValidation`, `yes`
 * lists texts with a forbidden character, such as the space in "Asha Rao".
 */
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
  webValidation: {
    yes: ['www.example.com', 'http://a', 'asha@a', 'see https://example.com/x'],
    no: ['example.com', 'http://', ''],
  },
};

describe.each(Object.entries(cases))('%s', (name, { yes, no }) => {
  // `Object.entries` widens the keys to `string`, hence the cast.
  const check = checks[name as keyof typeof checks];
  test.each(yes)('true for "%s"', (text) => expect(check(text)).toBe(true));
  test.each(no)('false for "%s"', (text) => expect(check(text)).toBe(false));
});

// Months count from 0, so 2 is March. 2026 has no 29 February, so the 18th birthday of someone
// born on 29 February 2008 rolls over to 1 March. An unreadable date gives NaN, whose comparison
// fails, and that counts as too young.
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
  // The defaults describe a field that the rule applies to: its type is `txt` and its id is not
  // exempt.
  const field = (value: string, id = 'City', type = 'txt') => ({ id, value, dataset: { type } });

  // "0x1" counts as a number but "0xyz" does not, because "x" must be followed by a hexadecimal
  // digit.
  test.each([
    ['12 High Street', true],
    [' 7', true],
    ['-3', true],
    ['0x1', true],
    ['0xyz', false],
    ['High Street 12', false],
    ['', false],
  ])('"%s"', (value, breaks) => {
    // "Pune" comes first and is fine, so `true` shows that later fields are checked as well.
    expect(textOnly([field('Pune'), field(value)])).toBe(breaks);
  });

  test('ignores exempt fields, dates and missing lists', () => {
    // The first field is exempt by its id, the second because its type is not `txt`.
    expect(textOnly([field('12', 'AadharId'), field('12/03/2024', 'DateOfBirth', 'date')])).toBe(false);
    expect(textOnly(undefined)).toBe(false);
  });
});
