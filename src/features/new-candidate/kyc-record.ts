// What an e-KYC has told of the person who is to be added. There is one such record at a time: each e-KYC replaces it
// whole, and it goes with the form that it has filled.
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';

export interface KycRecord {
  source: 'video' | 'aadhaar';
  name: string;
  fatherName?: string;
  gender?: 'M' | 'F';
  /** dd/mm/yyyy */
  born?: string;
  /** Some documents have no more. */
  birthYear?: string;
  address?: string;
  /** Village or town. */
  city?: string;
  document?: { field: 'AadharId' | 'PanNo'; number: string };
  /** A JPEG as Base64 text. */
  photo?: string;
}

declare module '../../app/session' {
  interface SessionVars {
    kycInfo?: KycRecord;
  }
}

export function openCandidateForm(record?: KycRecord): void {
  sessionVars.kycInfo = record;
  navigate('candidateDetails');
}

/** First word, last word, and whatever stands between them. */
export function namesOf(name: string) {
  const [first = '', ...others] = name.trim().split(/\s+/);
  const last = others.pop() ?? '';
  return { FirstName: first, MiddleName: others.join(' '), LastName: last };
}

export function genderOf(text = ''): KycRecord['gender'] {
  const letter = text.trim().charAt(0).toUpperCase();
  return letter === 'M' || letter === 'F' ? letter : undefined;
}
