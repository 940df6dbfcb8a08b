// Saves an applicant's progress on the device, so that they can continue after a reload or on another day. The progress
// is encrypted, and can only be read after the same contact has been verified again.
import { type ChosenValue, sessionVars } from '../../app/session';
import type { RemarkDrafts } from '../../capture/checklist/remark-drafts';
import type { Draft, DraftSlot } from '../../kit/form/drafts';
import type { Answer } from '../../kit/form/open-form';
import { recordKey } from '../../service/session/identity';
import { saveApplication } from '../../service/session/saved-application';
import { deleteSaved, readSaved, saveText } from '../../service/session/saved-texts';
import { storeInPause } from '../../service/session/store-in-pause';
import type { QuizProgress } from './quiz';

interface SavedProgress {
  /** The applicant's latest ID, also from another tab. */
  latestId?: string;
  /**
   * Set from sending the details for the first time until it is known that they have not been saved, because the reply may
   * be lost.
   */
  detailsSent?: true;
  /** The furthest tab. */
  tab?: string;
  /** The tab that was open last, if the applicant has gone back to it. */
  openTab?: string;
  /** The choices about the job. */
  attributes?: ChosenValue[];
  /** As sent with the details. */
  sentAttributes?: ChosenValue[];
  details?: [name: string, answer: Answer][];
  quiz?: QuizProgress;
  /** By document ID. */
  remarks?: Record<string, string>;
  /** Set from the submission until there is a reply, to how many stages were complete before it, if that is known. */
  submitted?: { stagesBefore?: number };
  /** Whether the service may refuse a submission because of an earlier one. Not all services complete a stage at once. */
  mayHaveApplied?: boolean;
  /** Set once the application is complete, to the ID for the login; empty until the service has returned it. */
  applied?: string;
}

const name = 'application';
/** In days. */
const maxAge = 30;

/** Earlier releases kept the zero with which mobile numbers begin in many countries. */
const ownersOf = (owner: string): string[] => [owner, owner.replace(/(?=\d+$)/, '0')];

export function savedProgress(own = recordKey()): Partial<SavedProgress> {
  storeTyped();
  const saved = ownersOf(own).map((owner) => readSaved(name, owner));
  return JSON.parse(saved.find(Boolean) ?? '{}');
}

export function saveProgress(change: Partial<SavedProgress>, own = recordKey()): void {
  saveText(name, JSON.stringify({ ...savedProgress(own), ...change }), own, maxAge);
}

/** What has been typed since the last pause, and whose it is. */
let typed: { change: Pick<SavedProgress, 'details' | 'remarks'>; own: string } | undefined;

function saveTyped(change: Pick<SavedProgress, 'details' | 'remarks'>): void {
  typed = { change: { ...typed?.change, ...change }, own: recordKey() };
  storeInPause(storeTyped);
}

function storeTyped(): void {
  if (!typed) return;
  const { change, own } = typed;
  typed = undefined;
  saveProgress(change, own);
}

/** Deletes the saved progress, which is not needed after the application is complete. */
export function rememberApplied(loginId = ''): void {
  for (const owner of ownersOf(recordKey())) deleteSaved(name, owner);
  saveProgress({ applied: loginId });
  Object.assign(sessionVars.mRecruitment ?? {}, { applied: true, loginId });
  saveApplication();
}

/** Stores the answers that are typed into the details. */
export const detailsDraft: DraftSlot = {
  find(): Draft | undefined {
    const { details } = savedProgress();
    return details?.length ? { typed: new Map(details) } : undefined;
  },
  keep: ({ typed }) => saveTyped({ details: [...typed] }),
  drop: () => saveProgress({ details: [] }),
};

/** Whether the applicant has changed anything since the details were saved, which also sends the attributes. */
export const hasUnsavedDetails = (): boolean => !!savedProgress().details?.length || hasUnsavedAttributes();

export function hasUnsavedAttributes(): boolean {
  const { sentAttributes, attributes = [] } = savedProgress();
  return !!sentAttributes && JSON.stringify(sentAttributes) !== JSON.stringify(attributes);
}

/** Remarks on documents. They are cached, because decrypting them on every access would be slow on some phones. */
export function savedRemarks(): RemarkDrafts {
  const remarks = { ...savedProgress().remarks };
  return {
    get: (row) => remarks[row],
    set(row, text) {
      remarks[row] = text;
      saveTyped({ remarks });
    },
  };
}
