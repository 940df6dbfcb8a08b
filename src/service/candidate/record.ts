// Everything known about the logged-in candidate. Screens read it with `candidate()`; only `learn()` changes it. It is
// also stored, under keys that only this file knows, and restored when a phone restarts the application.
import { vent } from '../../app/events';
import { currentUser, newUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { ApplicantRow } from '../../contracts/home';
import type { OfferExtension } from '../../contracts/offer';
import type { ApplicantInfo } from '../../contracts/session';
import { type JoiningDate, readJoiningDate } from '../../lib/joining-date';
import type { View } from '../../screen/view';
import { decryptLocalStorage, encryptLocalStorage } from '../session/storage';
import { normaliseReply } from '../wire/normalise-reply';
import { type offerStatuses, readFields, readRecord } from './answers';

type OfferStatus = (typeof offerStatuses)[number];

/** What the candidate has just done or entered, before the service's record says so. */
interface LocalUpdate {
  offerStatus?: OfferStatus;
  /** In the training workflow: continued to the documents while the offer was still open. */
  isProceedAccepted?: boolean;
  applicantPhoto?: string;
  isResigned?: boolean;
  /** In days. */
  noticePeriod?: string;
  resignationDate?: string;
  /** The booked training batch, as markup. */
  trainingDetails?: string;
}

export interface Candidate extends Omit<ApplicantInfo, 'offerStatus'>, LocalUpdate {
  offerStatus: OfferStatus;
  /** The client bank's workflow, in which the joining date comes with a training batch. */
  isTraining: boolean;
  /** Documents are asked for in stages, before and after the offer. */
  isStagingFlag: boolean;
  /** The application's stage in lower case: "sourcing", "onboarding" or "checklistpostonboarding". */
  stage: string;
  joining?: JoiningDate;
}

export function candidate(): Readonly<Candidate> {
  const known = currentUser()?.attributes ?? {};
  const { applicationStageStatus = '' } = known;
  return {
    ...known,
    offerStatus: (known.offerStatus ?? '') as OfferStatus,
    isTraining: !!known.isTraining,
    isStagingFlag: !!known.isStagingFlag && !settings.disablePreSoftPost,
    isOCREnabled: !!known.isOCREnabled,
    applicationStageStatus,
    stage: applicationStageStatus.toLowerCase(),
    joining: readJoiningDate(known.dateOfJoining),
  };
}

/** Candidates who have asked to discuss the offer can still accept or reject it. */
export const decisionOf = (status: OfferStatus): OfferStatus => (status === 'Discussed' ? '' : status);

/** In the training workflow, the joining date may still be open. */
export const hasAccepted = ({ offerStatus } = candidate()): boolean =>
  offerStatus === 'Accepted' || offerStatus === 'ConfirmLater';

/** Another text after every answer to the offer, and for every other joining date. */
export const answerOnFile = ({ offerStatus, joining } = candidate()): string =>
  `${offerStatus} ${joining?.text}`;

const storedAs = {
  ApplicationStageStatus: 'applicationStageStatus',
  OfferStatus: 'offerStatus',
  name: 'candidateFirstName',
  lname: 'candidateLastName',
  Designation: 'designation',
  joiningDate: 'dateOfJoining',
  IsTraining: 'isTraining',
  IsSalaryBreakupVisible: 'isSalaryBreakupVisible',
  IsUploadAvailable: 'isUploadAvailable',
  IsStagingFlag: 'isStagingFlag',
  StageID: 'stageId',
  IsOCREnabled: 'isOCREnabled',
  IsDynamicForm: 'isDynamicForm',
  IsGlobalClient: 'isGlobalClient',
  isProceedAccepted: 'isProceedAccepted',
  notice_period: 'noticePeriod',
  resignation_date: 'resignationDate',
  trainng_joining_details: 'trainingDetails',
} satisfies Record<string, keyof Candidate>;

/** The micro-service sends a complete record, the classic service only some fields. */
export type CandidateUpdate =
  { record: ApplicantInfo } | Partial<ApplicantRow> | OfferExtension | LocalUpdate;

/** False for HR, and for applicants whose application is not complete. */
export const isRecordKnown = (): boolean => currentUser()?.get('offerStatus') !== undefined;

export function learn(update: CandidateUpdate): void {
  const user = currentUser() ?? newUser();
  const { mServiceJWT = user.get('mServiceJWT'), ...fields } =
    'record' in update ? readRecord(update.record) : readFields(update);
  const hasChanged = Object.entries(fields).some(
    ([field, value]) => JSON.stringify(user.get(field)) !== JSON.stringify(value),
  );
  user.set({ ...fields, mServiceJWT });
  const known = candidate();
  for (const [key, field] of Object.entries(storedAs)) {
    const value = String(known[field] ?? '');
    if (value !== (decryptLocalStorage(key) ?? '')) encryptLocalStorage(key, value);
  }
  if (hasChanged) vent.trigger('candidate:changed');
}

/** Redraws a view whenever the record changes. */
export function onCandidateChange(view: View, draw: () => unknown): void {
  view.onceClosed(vent.on('candidate:changed', draw));
}

/** For a phone that continues the session of its last run. */
export function restoreCandidate(): void {
  const stored = Object.entries(storedAs).map(([key, field]) => [field, decryptLocalStorage(key)]);
  // Storage holds only text.
  learn(normaliseReply(Object.fromEntries(stored)));
}
