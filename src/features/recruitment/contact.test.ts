/*
 * Checks how a typed contact is understood and which fault is reported for it. Each case passes
 * through readEntry first, as typed text does in the form, and then to contactFault or contactOf.
 * The cases therefore cover the splitting of numbers and the checks together. An expected fault of
 * undefined means that the contact is accepted.
 */
import { expect, test } from 'vitest';
import { contactFault, contactOf, type Entry, readEntry } from './contact';

/**
 * Fills the fields that a case leaves out with empty strings, so that each case names just what
 * was typed.
 */
const entry = (given: Partial<Entry>): Entry =>
  readEntry({ mobileNumber: '', emailId: '', countryCode: '', ...given });

const tooLong = 'At most 50 characters fit here. You have typed 63.';
/**
 * Expected for a faulty number with the code 91. Other codes give the more general text below.
 */
const tenDigits = 'Please enter a valid 10 digit mobile no';
const wrongAbroad = 'Please Enter a valid Mobile Number';

// The order of the checks shows in the results: a code alone is reported as no contact, and a
// faulty number comes before a missing code. So "06 12 34 56 78" without a code passes as a number
// and fails for the code only.
test.each<[string, Partial<Entry>, string | undefined]>([
  ['nothing', {}, 'Please enter any of the details to proceed.'],
  ['a code alone', { countryCode: '91' }, 'Please enter any of the details to proceed.'],
  ['a number without its code', { mobileNumber: '9876543210' }, 'Please enter the country code.'],
  ['a short number', { mobileNumber: '98765', countryCode: '91' }, tenDigits],
  ['a number with blanks', { mobileNumber: '98765 43210', countryCode: '+91' }, undefined],
  ['an international number', { mobileNumber: '+91 98765 43210' }, undefined],
  ['an international number without a plus', { mobileNumber: '91 98765 43210' }, undefined],
  ['a letter in place of a digit', { mobileNumber: '98765 4321O', countryCode: '91' }, tenDigits],
  [
    'an international number with another country code',
    { mobileNumber: '91 98765 43210', countryCode: '44' },
    wrongAbroad,
  ],
  ['digits of another script', { mobileNumber: '٩٨٧٦٥ ४३२१०', countryCode: '٩١' }, undefined],
  ['a number with a leading zero', { mobileNumber: '098765 43210', countryCode: '91' }, undefined],
  ['nine digits, as in its country', { mobileNumber: '+971 50 123 4567' }, undefined],
  ['too few digits for its country', { mobileNumber: '07911', countryCode: '44' }, wrongAbroad],
  ['a foreign number without its code', { mobileNumber: '06 12 34 56 78' }, 'Please enter the country code.'],
  ['an address without a domain', { emailId: 'maya@mail' }, 'Please enter a valid email ID !'],
  ['an address that is too long', { emailId: `${'a'.repeat(50)}@mail.example` }, tooLong],
  ['an address with a plus sign', { emailId: 'maya+jobs@mail.example' }, undefined],
])('%s', (_what, given, fault) => {
  expect(contactFault(entry(given))?.text).toBe(fault);
});

// The separate field holds 44 in every case, so the first, third and fourth prove that the code
// inside the number wins. The second proves that the zero after +44 is dropped.
test.each([
  ['00971 50 123 4567', '971', '501234567'],
  ['+44 07911 123456', '44', '7911123456'],
  ['+1 (202) 555-0143', '1', '2025550143'],
  ['+٩١ ٩٨٧٦٥ ٤٣٢١٠', '91', '9876543210'],
])('%s is split, whatever the country code field contains', (mobileNumber, code, number) => {
  const contact = contactOf(entry({ mobileNumber, countryCode: '44' }));
  expect(contact).toMatchObject({ mobileNumber: number, countryCode: code, isMobile: true });
});

test('a number keeps its leading zero until its country is right', () => {
  const wrong = entry({ mobileNumber: '01 23 45 67 89', countryCode: '91' });
  expect(contactFault(wrong)?.text).toBe(tenDigits);
  // The rejected entry is read a second time with another code. This works only because the first
  // reading left the number as typed: had it removed the zero for 91, the result for 225 would
  // lack it.
  expect(entry({ ...wrong, countryCode: '225' }).mobileNumber).toBe('0123456789');
});
