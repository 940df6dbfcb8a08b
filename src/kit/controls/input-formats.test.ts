/*
 * Checks how typed or pasted text turns into the answer that is kept, and which texts are refused
 * with which message. A table row names a field; `specOf` finds its spec, `parseInput` gives the
 * value and `inputFault` the message. The specs are built once and shared, since the tests only
 * read them. The tables with a country pass it on, because the same digits can be valid in one
 * country and refused in another. `noteOn` gets specs of its own, wrapped in `forLogin`.
 */
import { expect, test } from 'vitest';
import { inputFault, noteOn, parseInput } from './input-formats';
import { contactNumber, forLogin, mobileCode, mobileWithCode, ownMobile } from './phone-fields';
import { specsOfFields } from './spec';

/**
 * A field without a label would be dropped by `specsOfFields`. Limits exist just where a row sets
 * one: the defaults by kind apply to rows of the configuration, not to these.
 */
const specs = specsOfFields([
  { send: 'name', label: 'Company', limit: 15 },
  { send: 'salary', label: 'Salary', kind: 'amount' },
  { send: 'account', label: 'Account', kind: 'number', limit: 18 },
  { send: 'mobile', label: 'Mobile', kind: 'number', content: ownMobile },
  { send: 'phone', label: 'Mother', kind: 'number', content: contactNumber, limit: 16 },
  { send: 'code', label: 'Country Code', kind: 'number', content: mobileCode },
  { send: 'aadhaar', label: 'Aadhaar', kind: 'number', content: 'aadhaar' },
  { send: 'licence', label: 'Licence', limit: 50, content: 'serial' },
  { send: 'email', label: 'Email', content: 'email' },
]);

function specOf(name: string) {
  const spec = specs.find(({ id }) => id === name);
  // Stops a mistyped name in a table here, instead of letting it fail later as a wrong result.
  if (!spec) throw new Error(`There is no ${name}`);
  return spec;
}

test.each([
  ['mobile', '91 98450 12121', '9845012121'],
  ['mobile', '+ 91 98450-12121', '9845012121'],
  ['mobile', '0091 (98450) 12121', '9845012121'],
  ['mobile', '098450 12121', '9845012121'],
  ['mobile', '+91 (0)98450 12121', '9845012121'],
  ['mobile', '९८४५० ١٢١٢١\u202c', '9845012121'],
  ['phone', '+91 98450 12121', '9845012121'],
  ['phone', '080 4123 4567', '08041234567'],
  ['phone', '+44 (0)20 7946 0018', '00442079460018'],
  ['phone', '+44 07911 123456', '00447911123456'],
  ['code', '+91', '91'],
  ['code', '0091', '91'],
  ['account', '4022 0098‑1776', '402200981776'],
  ['account', '٠٥٤٠ ५६', '054056'],
  ['aadhaar', '1234-5678-9012', '123456789012'],
  ['salary', '12,34,567.50', '1234567.50'],
  ['salary', '₹ 5,40,000/-', '540000'],
  ['salary', '٩٠٠٬٠٠٠٫٥٠', '900000.50'],
  ['salary', '٩٠٠،٠٠٠', '900000'],
  ['licence', 'KL-07 20190001234', 'KL0720190001234'],
  ['email', ' maya@cse.uni.ac.example\u200f', 'maya@cse.uni.ac.example'],
  ['name', ' Maple & Sons ', 'Maple & Sons'],
])('a %s typed as "%s" is read as %s', (name, typed, read) => {
  expect(parseInput(typed, specOf(name))).toBe(read);
  // `parseInput` returns a value for invalid text as well, so a correct reading alone would not
  // show that the text is accepted.
  expect(inputFault(typed, specOf(name))).toBeUndefined();
});

test.each([
  [ownMobile, '98450 12121', '', '+91 98450 12121'],
  [ownMobile, '07911 123456', '44', '+44 7911 123456'],
  [mobileWithCode, '+44 7911 123456', '', '+44 7911 123456'],
  [mobileWithCode, '98450 1212', '', undefined],
])(
  'before a number is saved for good, the user reads where login codes go',
  (content, typed, country, dialled) => {
    const [spec] = specsOfFields([
      { send: 'mobile', label: 'Mobile', kind: 'number', content: forLogin(content) },
    ]);
    // `noteOn` returns an empty text for whatever `inputFault` refuses: 98450 1212 lacks a digit,
    // so no number is announced.
    const note = dialled ? `Login codes will go to ${dialled}. This number cannot be changed later.` : '';
    expect(spec && noteOn(typed, spec, country)).toBe(note);
  },
);

/**
 * With India as the country, every refusal of `ownMobile` has this wording, also for a valid
 * number with the code of another country.
 */
const tenDigits = 'Please enter a valid 10 digit mobile no';
/**
 * For a recognised mobile number that does not fit: +49 1512 3456789 leaves 11 digits without its
 * code, and 10 can be stored.
 */
const tooLong = 'Only numbers with up to 10 digits can be saved here. Please enter another one.';
const withCode = 'Please Enter a valid Mobile Number. From abroad: with the country code';

test.each([
  ['India', '098450 12121', '9845012121'],
  ['India', '98450 1212', tenDigits],
  ['India', '98450 12121 1', tenDigits],
  ['India', '98450 1212l', tenDigits],
  ['India', '+351 912 345 678', tenDigits],
  ['Portugal', '912345678', '912345678'],
  ['Portugal', '+351 912 345 678', '912345678'],
  ['Portugal', '00351912345678', '912345678'],
  ['Portugal', '+91 98450 12121', '9845012121'],
  ['Portugal', '91234', withCode],
  ['United Kingdom', '+44 (0)7911 123456', '7911123456'],
  ['United Kingdom', '07911 123456', '7911123456'],
  ['Germany', '+49 1512 3456789', tooLong],
  ['China', '138 1234 5678', tooLong],
  ['Russian Federation', '8 912 345-67-89', withCode],
  ['Singapore', '098450 12121', '9845012121'],
  ['Germany', '09845 012121', '9845012121'],
  [undefined, '098450 12121', '9845012121'],
  [undefined, '+351 912 345 678', '912345678'],
  [undefined, '98470 1234', withCode],
  [undefined, '+91 98470 1234', withCode],
  [undefined, '0171 1234567', withCode],
])('in a form with the country %s, the mobile number "%s" becomes %s', (country, typed, outcome) => {
  const spec = specOf('mobile');
  // The fault has to come first: it is undefined for a valid number, and just then the parsed
  // value counts.
  expect(inputFault(typed, spec, country) ?? parseInput(typed, spec, country)).toBe(outcome);
});

const invalid = 'Please enter a valid contact no. From abroad: with the country code';

// A local number passes without its area code, as 245 6718 does in India. Digits typed without a
// country code are kept as they are, so 098450 12121 keeps its zero here, while the mobile field
// drops it.
test.each([
  ['India', '245 6718', '2456718'],
  ['India', '98450 1212', invalid],
  ['United Kingdom', '7946 0018', '79460018'],
  ['Saudi Arabia', '234 5678', '2345678'],
  ['Saudi Arabia', '50 123 456', invalid],
  ['Singapore', '9123 456', invalid],
  ['Singapore', '098450 12121', '09845012121'],
])(
  'in a form with the country %s, the landline or mobile number "%s" becomes %s',
  (country, typed, outcome) => {
    const spec = specOf('phone');
    expect(inputFault(typed, spec, country) ?? parseInput(typed, spec, country)).toBe(outcome);
  },
);

// The pattern is tested before `findFault` and the limit, so words in a phone field get the
// message about digits. Lengths are counted after reading: the account number has 23 characters as
// typed, but 19 without its blanks. In 7,20 the comma does not group thousands, so it stays and
// the pattern fails.
test.each([
  ['phone', 'my brother', 'digits only'],
  ['phone', '0832 245671/72', 'digits only'],
  ['account', '1234 5678 9012 3456 789', 'At most 18 characters fit here. You have typed 19.'],
  ['account', '5400.50', 'digits only'],
  ['aadhaar', '1234 5678 901', 'valid Aadhaar Number'],
  ['salary', '7,20', 'a number'],
  ['salary', '540000e', 'a number'],
  ['email', 'ravi kumar@mail.example', 'valid email'],
  ['name', 'Northern Consultancy Services', 'At most 15 characters fit here. You have typed 29.'],
])('a %s typed as "%s" is refused: %s', (name, typed, message) => {
  expect(inputFault(typed, specOf(name))).toContain(message);
});
