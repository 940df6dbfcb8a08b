import { expect, test } from 'vitest';
import { contactFault, contactOf, type Entry, splitNumber } from './contact';

const entry = (given: Partial<Entry>): Entry =>
  splitNumber({ mobileNumber: '', emailId: '', countryCode: '', ...given });

test.each<[string, Partial<Entry>, string | undefined]>([
  ['nothing', {}, 'Please enter any of the details to proceed.'],
  ['a code alone', { countryCode: '91' }, 'Please enter any of the details to proceed.'],
  ['a number without its code', { mobileNumber: '9876543210' }, 'Please enter the country code.'],
  ['a short number', { mobileNumber: '98765', countryCode: '91' }, 'Please Enter a valid Mobile Number'],
  ['a number with blanks', { mobileNumber: '98765 43210', countryCode: '+91' }, undefined],
  ['a whole number', { mobileNumber: '+91 98765 43210' }, undefined],
  ['an address without a domain', { emailId: 'maya@mail' }, 'Please enter a valid email ID !'],
  ['an address with a plus sign', { emailId: 'maya+jobs@mail.example' }, undefined],
])('%s', (_what, given, fault) => {
  expect(contactFault(entry(given))?.says).toBe(fault);
});

test('a number that is put in whole is split, whatever code stands beside it', () => {
  const contact = contactOf(entry({ mobileNumber: '00971 50 123 45678', countryCode: '91' }));
  expect(contact).toMatchObject({ mobileNumber: '5012345678', countryCode: '971', isMobile: true });
});
