// Reads a person's data from the Aadhaar gateway's reply, or from the QR code on an Aadhaar document.
import type { AadhaarKycReply, AddressParts } from '../../contracts/kyc';
import { storedDate } from '../../kit/dates';
import { genderOf, type KycRecord } from './kyc-record';

/**
 * The order here is the order in the address line. `co` and `street` are left out because they are
 * joined separately, in front.
 */
const remainingParts = ['house', 'lm', 'subdist', 'vtc', 'dist', 'state', 'pc', 'po'] as const;

/**
 * `|| []` drops empty parts as well as missing ones, since `flatMap` turns an empty array into
 * nothing. With only street "T" and pc "P" the result is "C/O,T, P".
 */
export function kycAddressLine(parts: AddressParts): string {
  const rest = remainingParts.flatMap((part) => parts[part] || []);
  const street = parts.street ? `,${parts.street}` : '';
  return [(parts.co || 'C/O') + street, ...rest].join(', ');
}

/**
 * The caller supplies the number. Without `poa` the address is just "C/O", and without `poi` the
 * name is empty.
 */
export function readGatewayKyc(
  aadhaarId: string,
  { photo, poi, poa }: NonNullable<AadhaarKycReply['kyc']>,
): KycRecord {
  return {
    source: 'aadhaar',
    name: poi?.name ?? '',
    born: storedDate(poi?.dob),
    gender: genderOf(poi?.gender),
    address: kycAddressLine(poa ?? {}),
    city: poa?.vtc,
    document: { field: 'AadharId', number: aadhaarId },
    photo,
  };
}

/** Returns `undefined` for any other code. Newer documents use fewer and shorter attributes. */
export function readAadhaarCode(text: string): KycRecord | undefined {
  // An XML declaration must be the very first thing in the text, hence the trim. Malformed text
  // does not throw: the parser returns an error document instead.
  const root = new DOMParser().parseFromString(text.trim(), 'text/xml').documentElement;
  const attributes: Partial<Record<string, string>> = Object.fromEntries(
    [...(root?.attributes ?? [])].map(({ name, value }) => [name, value]),
  );
  if (root?.nodeName === 'PrintLetterBarcodeData') {
    const { uid, name = '', dob, yob, gender, vtc } = attributes;
    return {
      source: 'aadhaar',
      name,
      born: storedDate(dob),
      birthYear: yob,
      gender: genderOf(gender),
      address: kycAddressLine(attributes),
      city: vtc,
      document: uid ? { field: 'AadharId', number: uid } : undefined,
    };
  }
  if (root?.nodeName !== 'QDB') return undefined;
  // No number is read from this format, so the record has no `document`.
  const { n: name = '', d, y: birthYear, g, a: address } = attributes;
  return { source: 'aadhaar', name, born: storedDate(d), birthYear, gender: genderOf(g), address };
}
