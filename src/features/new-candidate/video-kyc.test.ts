/*
 * Checks how a gateway reply becomes a KYC record, and how that record then shapes the fields of
 * the candidate form. The replies are built in the gateway's own form, JSON as Base64 text, so
 * decoding is tested along with the mapping.
 */
import { expect, test } from 'vitest';
import type { VideoKycReply } from '../../contracts/kyc';
import { bytesToBase64 } from '../../lib/base64';
import { candidateFields, initialAnswers } from './candidate-fields';
import { readVideoKyc } from './video-kyc';

/**
 * Goes through UTF-8 bytes, as `readVideoKyc` decodes them, so the Devanagari name survives.
 */
const encode = (identity: unknown) => bytesToBase64(new TextEncoder().encode(JSON.stringify(identity)));
/**
 * The small "f" and the capitals of "PAN" show that neither depends on case.
 */
const person = { name: 'इशिता Sen', gender: 'f', dob: '14/08/1996', document_id: 'ISH PS', doc_type: 'PAN' };
/**
 * Without a `live_image`, the picture of the document has to be used.
 */
const kyc_info = encode({ original_kyc_info: person, photo: { document_image: 'aGk=' } });
const success = { code: '000', status: 'SUCCESS' };

test('reads an identity in any script, with the picture that is available', () => {
  expect(readVideoKyc({ response_status: success, response_data: { kyc_info } })).toMatchObject({
    name: 'इशिता Sen',
    gender: 'F',
    document: { field: 'PanNo', number: 'ISH PS' },
    photo: 'aGk=',
  });
});

test('the number of a driving licence is shown, but not sent as an Aadhaar number', () => {
  const licence = encode({
    original_kyc_info: { ...person, address: null, doc_type: 'DRIVING_LICENCE', document_id: 'KL07 2019' },
  });
  const kyc = readVideoKyc({ response_status: success, response_data: { kyc_info: licence } });
  const fields = candidateFields(undefined, { isRegistration: false, kyc });
  // The blank is removed on the way into the form: "KL07 2019" becomes "KL072019".
  expect(initialAnswers(kyc)).toMatchObject({ OtherNumber: 'KL072019' });
  expect(fields.find(({ label }) => label === 'Document Number')).toMatchObject({
    formOnly: true,
    locked: true,
  });
  expect(fields.some(({ send }) => send === 'AadharId')).toBe(false);
});

// Each row spoils one part of a good reply. Code and status are compared exactly, so the text "0"
// fails although the number 0 would pass. An encoded `null` can be decoded but holds no person.
test.each<[string, VideoKycReply]>([
  ['another code', { response_status: { ...success, code: '0' }, response_data: { kyc_info } }],
  ['another status', { response_status: { ...success, status: 'Success' }, response_data: { kyc_info } }],
  ['no identity', { response_status: success }],
  ['an unreadable one', { response_status: success, response_data: { kyc_info: '{}' } }],
  ['an empty one', { response_status: success, response_data: { kyc_info: encode(null) } }],
])('returns nothing for %s', (_, reply) => expect(readVideoKyc(reply)).toBeUndefined());
