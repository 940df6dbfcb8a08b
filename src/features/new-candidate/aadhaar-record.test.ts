/*
 * Checks how Aadhaar data is turned from plain text into values for the form: the address line,
 * the XML of a QR code, and the parameters on the address of the return page. Each table row or
 * code goes straight into one function, and the tests share no state.
 */
import { expect, test } from 'vitest';
import type { AddressParts } from '../../contracts/kyc';
import { returnParameters } from './aadhaar-gateway';
import { kycAddressLine, readAadhaarCode } from './aadhaar-record';

// Only the street follows its predecessor without a space. An empty `house` leaves no gap, and an
// empty or missing `co` becomes "C/O".
test.each<[AddressParts, string]>([
  [{ co: 'S', street: 'T', house: '', pc: 'P' }, 'S,T, P'],
  [{ co: '', vtc: 'V', pc: 'P' }, 'C/O, V, P'],
  [{ street: 'T', pc: 'P' }, 'C/O,T, P'],
])('the address %j', (parts, line) => expect(kycAddressLine(parts)).toBe(line));

test('reads both formats of the Aadhaar code and ignores other codes', () => {
  const letter =
    '<?xml version="1.0"?>\n<PrintLetterBarcodeData uid="12" name="Asha &amp; Co" dob="1990-02-01" yob="1990" gender="FEMALE" vtc="Kochi"/>';
  expect(readAadhaarCode(letter)).toMatchObject({
    name: 'Asha & Co',
    born: '01/02/1990',
    gender: 'F',
    city: 'Kochi',
    document: { field: 'AadharId', number: '12' },
  });
  const card = readAadhaarCode('<QDB n="Asha Rao" y="1990" g="F" a="12 Mill Lane"/>');
  expect(card).toEqual({
    source: 'aadhaar',
    name: 'Asha Rao',
    born: '',
    birthYear: '1990',
    gender: 'F',
    address: '12 Mill Lane',
  });
  // The last code breaks off inside an attribute, as a partly read code would, and must not yield
  // half a name.
  for (const other of ['', 'https://velkhr.example/preonboarding/DEMO/7', '<html/>', '<QDB n="Asha'])
    expect(readAadhaarCode(other)).toBeUndefined();
});

// The first of two equal names wins, so `uuid=a%20b` beats the later `uuid=c`. Stray separators
// add no entry.
test.each([
  [
    '#otpsuccess?aadhaarId=12&&uuid=a%20b&requestId=7&uuid=c',
    { aadhaarId: '12', uuid: 'a b', requestId: '7' },
  ],
  ['?uuid=a+b&requestId=7#otpsuccess?aadhaarId=12&', { aadhaarId: '12', uuid: 'a b', requestId: '7' }],
  ['#otpsuccess?aadhaarId=12&?uuid=a', { aadhaarId: '12', uuid: 'a' }],
  ['#otpsuccess?requestIdX=7&uuid', { requestIdX: '7', uuid: '' }],
])('reads the return parameters %s', (answered, answer) => {
  const page = 'https://hr.example/back';
  expect(returnParameters(page + answered, `${page}#otpsuccess`)).toEqual(answer);
  expect(returnParameters(page + answered, `${page}#otpfail`)).toBeUndefined();
  // The return page must begin the address, not merely occur in it.
  expect(returnParameters(`https://evil.example/${page}${answered}`, `${page}#otpsuccess`)).toBeUndefined();
});
