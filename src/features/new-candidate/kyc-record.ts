// The result of an e-KYC, with which the form for a new candidate is filled. It is kept until HR has saved or discarded it,
// because the candidate would have to give another one-time password.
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
  /** What HR has added in the form. */
  draft?: Draft;
  chosenPhoto?: File;
}

declare module '../../app/session' {
  interface SessionVars {
    /** The one in the open form. */
    kycInfo?: KycRecord;
  }
}

/** By person. Only in memory, because they identify people. */
const unsaved = unsentStore<KycRecord>();

const keyOf = ({ name, document }: KycRecord): string => [name, document?.number].join();

export const unsavedKycs = (): readonly KycRecord[] => [...unsaved().values()];

export const forgetKyc = (record: KycRecord): void => void unsaved().delete(keyOf(record));

export function kycDraftSlot(record: KycRecord): DraftSlot {
  const keep = (draft?: Draft) => {
    record.draft = draft;
  };
  return { find: () => record.draft, keep, drop: () => keep() };
}

/** If the e-KYC is repeated, what HR has added stays. */
export function openCandidateForm(result?: KycRecord): void {
  const record = result && { ...unsaved().get(keyOf(result)), ...result };
  if (record) unsaved().set(keyOf(record), record);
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
