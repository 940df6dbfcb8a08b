// Everything known about the logged-in candidate. Screens read it with `candidate()`; `learn()` is the only way in. It is
// also stored, under names that only this file knows, for a phone that starts again.
import { vent } from '../../app/events';
import { currentUser, newUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { ApplicantRow, OfferExtension } from '../../contracts/home';
import type { ApplicantInfo } from '../../contracts/session';
import { type JoiningDate, readJoiningDate } from '../../lib/joining-date';
import type { View } from '../../screen/view';
import { decryptLocalStorage, encryptLocalStorage } from '../session/storage';
import { normaliseReply } from '../wire/normalise-reply';
import { type offerStatuses, readFields, readRecord } from './answers';

type OfferStatus = (typeof offerStatuses)[number];

/** What the application knows without an applicant record: the candidate has just done it, or told it. */
interface LocalUpdate {
  offerStatus?: OfferStatus;
  /** In the training workflow: went on to the documents while the offer was still open. */
  isProceedAccepted?: boolean;
  applicantPhoto?: string;
  isResigned?: boolean;
  /** In days. */
  noticePeriod?: string;
  resignationDate?: string;
  /** Markup: the training batch that was booked. */
  trainingDetails?: string;
}

export interface Candidate extends Omit<ApplicantInfo, 'offerStatus'>, LocalUpdate {
  offerStatus: OfferStatus;
  /** The client bank's workflow, in which the joining date comes with a training batch. */
  isTraining: boolean;
  /** Documents are asked for in stages, before and after the offer. */
  isStagingFlag: boolean;
  /** Of the application, in lower case: "sourcing", "onboarding" or "checklistpostonboarding". */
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
  isProceedAccepted: 'isProceedAccepted',
  notice_period: 'noticePeriod',
  resignation_date: 'resignationDate',
  trainng_joining_details: 'trainingDetails',
} satisfies Record<string, keyof Candidate>;

/** The micro-service sends a complete record, the classic service some of its fields. */
export type CandidateUpdate =
  { record: ApplicantInfo } | Partial<ApplicantRow> | OfferExtension | LocalUpdate;

export function learn(news: CandidateUpdate): void {
  const user = currentUser() ?? newUser();
  const { mServiceJWT = user.get('mServiceJWT'), ...fields } =
    'record' in news ? readRecord(news.record) : readFields(news);
  const isNew = Object.entries(fields).some(
    ([field, value]) => JSON.stringify(user.get(field)) !== JSON.stringify(value),
  );
  user.set({ ...fields, mServiceJWT });
  const known = candidate();
  for (const [key, field] of Object.entries(storedAs)) {
    const value = String(known[field] ?? '');
    if (value !== (decryptLocalStorage(key) ?? '')) encryptLocalStorage(key, value);
  }
  if (isNew) vent.trigger('candidate:changed');
}

/** For whatever shows some of it: it is drawn again as soon as there is something new. */
export function onCandidateChange(view: View, draw: () => unknown): void {
  view.onceClosed(vent.on('candidate:changed', draw));
}

/** For a phone that continues the session of its last run. */
export function restoreCandidate(): void {
  const stored = Object.entries(storedAs).map(([key, field]) => [field, decryptLocalStorage(key)]);
  // It is stored as text.
  learn(normaliseReply(Object.fromEntries(stored)));
}
