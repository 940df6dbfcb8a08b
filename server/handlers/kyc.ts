// The Aadhaar and video e-KYC gateways. Third parties run the real ones, which identify clients by a salted hash
// instead of a session.
import { deployment } from '../../src/config/deployment';
import type { AadhaarKycReply, kycOperations, VideoIdentity } from '../../src/contracts/kyc';
import { sha256Hex } from '../../src/lib/ciphers';
import { attempts } from '../aadhaar-gateway';
import type { Handlers } from '../call';
import { faceOf, type Identity, identities } from '../data/identities';

/**
 * One reply covers an unknown user, a wrong key and a wrong hash, so the caller cannot tell which
 * check failed.
 */
const refused = { response_status: { code: '401', status: 'FAILURE' } };

export const kycHandlers = {
  // Recomputes the hash from the configured client code, key and salt and the user_id of the
  // request. The caller must join the same four values with "|" in this order, or the digests
  // differ.
  async FetchKycInfo({ request }) {
    const { clientCode, apiKey, salt } = deployment.videoKyc;
    const hash = await sha256Hex([clientCode, request?.user_id, apiKey, salt].join('|'));
    const person = identities.find(({ userId }) => userId === request?.user_id);
    // The order of these tests matters. The request may be missing, and request.hash is read
    // without a guard, which works because the comparison of api_key has already failed in that
    // case.
    if (!person || request?.api_key !== apiKey || request.hash !== hash) return refused;
    // The identity travels as base64 of UTF-8 JSON. A reader has to decode the bytes as UTF-8
    // before parsing, or names with other than ASCII characters are garbled.
    const kyc_info = Buffer.from(JSON.stringify(videoIdentity(person))).toString('base64');
    return { response_status: { code: '000', status: 'SUCCESS' }, response_data: { kyc_info } };
  },

  // Needs an earlier attempt in the store under the same uuid. The hash shows that the caller
  // knows the salt, and the attempt ties the request to one Aadhaar number and one requestId.
  async FetchAadhaarKyc({ uuid, saCode, aadhaarId, requestId, hash }, { store }) {
    const { salt } = deployment;
    const attempt = attempts(store).get(uuid);
    const isValidHash =
      hash === (await sha256Hex([uuid, deployment.saCode, aadhaarId, requestId, salt].join('|')));
    const isSame = attempt?.aadhaarId === aadhaarId && attempt?.requestId === requestId;
    const person = identities.find(({ aadhaar }) => aadhaar === aadhaarId);
    if (saCode !== deployment.saCode || !isValidHash || !isSame || !person)
      return { 'aadhaar-status-code': '1' };
    // A request that matches its attempt but has not been verified gets success: false without a
    // status code, unlike the mismatches above, which get status code 1.
    return attempt.verified ? gatewayIdentity(person) : { success: false };
  },
} satisfies Handlers<typeof kycOperations>;

/**
 * Renames the fields to the short keys of this gateway, for example town to vtc and pin to pc. The
 * date of birth is joined with hyphens here but with slashes in videoIdentity.
 */
function gatewayIdentity(person: Identity): AadhaarKycReply {
  const { name, father, gender, born, house, street, town, district, state, pin } = person;
  return {
    success: true,
    'aadhaar-status-code': '0',
    kyc: {
      photo: faceOf(person),
      poi: { name, gender, dob: born.join('-') },
      poa: { co: father, house, street, vtc: town, dist: district, state, pc: pin },
    },
  };
}

/**
 * The document number depends on the card that was shown. A PAN is passed on as it is, while the
 * Aadhaar number gets a space after the fourth and the eighth digit: "123412341234" becomes "1234
 * 1234 1234". The gender is in lower case, and the address begins with a space, both unlike
 * gatewayIdentity.
 */
function videoIdentity(person: Identity): VideoIdentity {
  const { name, father, gender, born, shownCard, aadhaar, pan, house, street, town, state, pin } = person;
  return {
    original_kyc_info: {
      name,
      father_name: father,
      gender: gender.toLowerCase(),
      dob: born.join('/'),
      address: ` ${[house, street, town, state, pin].join(', ')}`,
      document_id: shownCard === 'pan' ? pan : aadhaar.replace(/(?<=^\d{4}|^\d{8})/g, ' '),
      doc_type: shownCard,
    },
    photo: { live_image: faceOf(person) },
  };
}
