// What is known of the logged-in candidate. Screens read it with `candidate`; `learn` is the only way in. A phone takes it
// up again after a restart, from names and texts that only this file knows.
import { currentUser, newUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { ApplicantRow, OfferExtension } from '../../contracts/home';
import type { ApplicantInfo } from '../../contracts/session';
import { type JoiningDate, readJoiningDate } from '../../lib/joining-date';
import { decryptLocalStorage, encryptLocalStorage } from '../session/storage';
import { inOrder, type offerStatuses, unlessSaid } from './answers';

export type OfferStatus = (typeof offerStatuses)[number];

/** What a candidate does before a service tells of it. */
interface Deeds {
  offerStatus?: OfferStatus;
  /** In the training workflow: went on to the documents with the offer still open. */
  isProceedAccepted?: boolean;
  applicantPhoto?: string;
  /** Told with an acceptance that is tied to a training batch: in days, as a day, and what was booked, as markup. */
  noticePeriod?: string;
  resignationDate?: string;
  trainingDetails?: string;
}

export interface Candidate extends Omit<ApplicantInfo, 'offerStatus'>, Deeds {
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

/** The micro-service sends a whole record, the classic service some of its fields. */
export type News = { record: ApplicantInfo } | Partial<ApplicantRow> | OfferExtension | Deeds;

/** False when all of it was known before. */
export function learn(news: News): boolean {
  const user = currentUser() ?? newUser();
  const { mServiceJWT = user.get('mServiceJWT'), ...fields } = inOrder(
    'record' in news ? { ...unlessSaid, ...news.record } : news,
  );
  const isNew = Object.entries(fields).some(
    ([field, value]) => JSON.stringify(user.get(field)) !== JSON.stringify(value),
  );
  user.set({ ...fields, mServiceJWT });
  const known = candidate();
  for (const [key, field] of Object.entries(storedAs)) {
    const value = String(known[field] ?? '');
    if (value !== (decryptLocalStorage(key) ?? '')) encryptLocalStorage(key, value);
  }
  return isNew;
}

/** For a start that goes on with the session of the last run. */
export function recall(): void {
  const stored = Object.entries(storedAs).map(([key, field]) => [field, decryptLocalStorage(key)]);
  learn(Object.fromEntries(stored));
}
