// What an applicant has chosen and typed waits on the device for whoever proves the same contact: after the page was
// ended, and tomorrow. Until then nobody can read it.
import type { ChosenValue } from '../../app/session';
import type { RemarkDrafts } from '../../capture/checklist/remark-drafts';
import { deviceStorage } from '../../device/storage';
import type { Draft, DraftSlot } from '../../kit/form/drafts';
import { sha1Hex } from '../../lib/ciphers';
import { applicantKey } from '../../service/session/identity';
import { seal, unseal } from '../../service/session/storage';
import type { QuizProgress } from './quiz';

interface Waiting {
  /** The furthest tab. */
  tab?: string;
  attributes?: ChosenValue[];
  details?: [id: string, answer: { value: string | boolean; text?: string }][];
  quiz?: QuizProgress;
  /** By document. */
  remarks?: Record<string, string>;
  /** All of it has been handed in, by whom the login knows under this id; empty until the service has told it. */
  applied?: string;
}

const life = 30 * 24 * 3_600_000;

/** Other stored values go with every session; these are to outlive one. */
const prefix = 'waiting/';

function ownKey(): { key: string; secret: string } {
  const secret = applicantKey();
  return { key: prefix + sha1Hex(secret), secret };
}

export function waiting(): Partial<Waiting> {
  const { key, secret } = ownKey();
  const [until = '', stored = ''] = deviceStorage.getItem(key)?.split(' ') ?? [];
  if (Number(until) < Date.now()) return {};
  return JSON.parse(unseal(stored, secret) || '{}');
}

export function saveProgress(change: Partial<Waiting>): void {
  const { key, secret } = ownKey();
  const value = seal(JSON.stringify({ ...waiting(), ...change }), secret);
  deviceStorage.setItem(key, `${Date.now() + life} ${value}`);
  clearOld();
}

/** Nothing of an application waits any more once it has been handed in. */
export function rememberApplied(applied = ''): void {
  deviceStorage.removeItem(ownKey().key);
  saveProgress({ applied });
}

function clearOld(): void {
  for (const [key, stored] of deviceStorage.entries()) {
    if (key.startsWith(prefix) && Number.parseInt(stored, 10) < Date.now()) deviceStorage.removeItem(key);
  }
}

/** The place for what is typed into the details. */
export const detailsDraft: DraftSlot = {
  find(): Draft | undefined {
    const { details } = waiting();
    return details?.length ? { recordId: '', typed: new Map(details) } : undefined;
  },
  keep: ({ typed }) => saveProgress({ details: [...typed] }),
  drop: () => saveProgress({ details: [] }),
};

/** The place for what is typed about documents; a slow phone feels each time that it is deciphered. */
export function waitingRemarks(): RemarkDrafts {
  const remarks = { ...waiting().remarks };
  return {
    get: (row) => remarks[row],
    set(row, text) {
      remarks[row] = text;
      saveProgress({ remarks });
    },
  };
}
