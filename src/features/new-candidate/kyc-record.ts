// The result of an e-KYC, with which the form for a new candidate is filled. There is only one at a time. It is kept until
// HR has saved or discarded it, because the candidate would have to give another one-time password.
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import type { Draft, DraftSlot } from '../../kit/form/drafts';
import { unsentStore } from '../../service/session/unsent';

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
    /** The one in the open form. */
    kycInfo?: KycRecord;
  }
}

/** With what HR has added to it. Only in memory, because it identifies a person. */
const unsaved = unsentStore<{ record: KycRecord; draft?: Draft }>();
const key = 'e-KYC';

export const unsavedKyc = (): KycRecord | undefined => unsaved().get(key)?.record;

export const forgetKyc = (): void => void unsaved().delete(key);

export function kycDraftSlot(): DraftSlot {
  const own = unsaved().get(key);
  const keep = (draft?: Draft) => {
    if (own) own.draft = draft;
  };
  return { find: () => own?.draft, keep, drop: () => keep() };
}

export function openCandidateForm(record?: KycRecord): void {
  if (record && record !== unsavedKyc()) unsaved().set(key, { record });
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
