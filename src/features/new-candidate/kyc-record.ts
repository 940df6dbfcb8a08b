// The result of an e-KYC, with which the form for a new candidate is filled. There is only one at a time; it is deleted
// when that form is closed.
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';

export interface KycRecord {
  source: 'video' | 'aadhaar';
  name: string;
  fatherName?: string;
  gender?: 'M' | 'F';
  /** dd/mm/yyyy */
  born?: string;
  /** For documents without a full date of birth. */
  birthYear?: string;
  address?: string;
  /** Village or town. */
  city?: string;
  /** The service stores no numbers of other documents, such as driving licences. */
  document?: { field: 'AadharId' | 'PanNo' | 'OtherNumber'; number: string };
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

/** The first word is the first name and the last word the last name; the rest is the middle name. */
export function namesOf(name: string) {
  const [first = '', ...others] = name.trim().split(/\s+/);
  const last = others.pop() ?? '';
  return { FirstName: first, MiddleName: others.join(' '), LastName: last };
}

export function genderOf(text?: string): KycRecord['gender'] {
  const letter = text?.trim().charAt(0).toUpperCase();
  return letter === 'M' || letter === 'F' ? letter : undefined;
}
