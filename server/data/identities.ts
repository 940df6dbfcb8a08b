// People for the identity checks. Their Aadhaar numbers are not real, since those never start with 1.
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';

export interface Identity {
  /** For the video e-KYC. */
  userId: string;
  name: string;
  father: string;
  gender: 'M' | 'F';
  /** Day, month and year. */
  born: readonly [string, string, string];
  aadhaar: string;
  pan: string;
  /** The card that the person shows in the video. */
  shownCard: 'aadhaar' | 'pan';
  house: string;
  street: string;
  town: string;
  district: string;
  state: string;
  pin: string;
}

export const identities: readonly Identity[] = [
  {
    userId: 'ishita',
    name: 'Ishita Devi Sen',
    father: 'Arup Sen',
    gender: 'F',
    born: ['14', '08', '1996'],
    aadhaar: '123456789012',
    pan: 'ISHPS4821K',
    shownCard: 'aadhaar',
    house: '12 Jasmine Court',
    street: 'Lighthouse Road',
    town: 'Fort Kochi',
    district: 'Ernakulam',
    state: 'Kerala',
    pin: '682001',
  },
  {
    userId: 'joseph',
    name: 'Joseph Kurian',
    father: 'Mathew Kurian',
    gender: 'M',
    born: ['02', '11', '1991'],
    aadhaar: '123456789020',
    pan: 'JOSPK1177D',
    shownCard: 'pan',
    house: '4 Mill Lane',
    street: 'Canal Street',
    town: 'Alappuzha',
    district: 'Alappuzha',
    state: 'Kerala',
    pin: '688001',
  },
];

/** A JPEG in Base64. */
export const faceOf = ({ userId }: Identity): string =>
  readFileSync(resolve(import.meta.dirname, `../pictures/${userId}.jpg`), 'base64');

/** The content of the QR code on an Aadhaar letter. */
export function aadhaarCode({ name, father, gender, born, ...place }: Identity): string {
  const fields = {
    uid: place.aadhaar,
    name,
    gender,
    yob: born[2],
    dob: born.join('/'),
    co: `${gender === 'F' ? 'D/O' : 'S/O'} ${father}`,
    house: place.house,
    street: place.street,
    vtc: place.town,
    dist: place.district,
    state: place.state,
    pc: place.pin,
  };
  const attributes = Object.entries(fields).map(([key, value]) => `${key}="${value}"`);
  return `<?xml version="1.0" encoding="UTF-8"?>\n<PrintLetterBarcodeData ${attributes.join(' ')}/>`;
}
