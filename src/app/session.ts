// The two shared records: `session` lives as long as the process, `sessionVars` as long as a person's session.
import type { CandidateListRow } from '../contracts/candidates';
import type { LanguageRow } from '../contracts/language';
import type { JobDescription } from '../contracts/login';
import type { Contact, RequisitionAttributes } from '../contracts/recruitment';

export type LanguageTexts = Record<string, string>;

/** Process state; logging out does not touch it. */
export interface ProcessRecord {
  logged: boolean;
  device: { iOS: boolean; android: boolean; windows: boolean };
  languageText?: LanguageTexts;
  secondarylanguageText?: LanguageTexts;
  languageMasterList?: LanguageRow[];
  userPreferenceLanguage?: Record<string, unknown>;
  languageTranslationNotFoundObject?: Record<string, string | number>[];
  lastReadLanguage?: string;
  languageLastUpdateDate?: string;
  lastUpdateCheckTime?: string;
  appLatestVersion?: string;
  appCurrentVersion?: string;
  appVersionResult?: number;
}

export const session: ProcessRecord = {
  logged: false,
  device: { iOS: false, android: false, windows: false },
};

/** An application for a job, from the job's link or code on. */
export interface MobileRecruitment {
  params: { subscriptionName?: string; requisitionID?: string };
  /** The job. */
  config?: JobDescription;
  /** The service knows no such job, or none any more. */
  isGone?: boolean;
  /** The one-time password has come back from the contact that the user record names. */
  contactVerified?: boolean;
  /** The one-time password that was on its way when the page ended. */
  codeSent?: { to: Contact; token: string; at: number };
  /** The session of an application has ended by itself: the contact has to be proved again. */
  hasEnded?: boolean;
  /** All of it has been handed in. */
  applied?: boolean;
  candidateApplicationData?: RequisitionAttributes & { prevSelectedValues?: ChosenValue[] };
}

/** What somebody chose for an attribute of the requisition. */
export interface ChosenValue {
  /** The attribute's code. */
  id: string;
  /** The chosen unit's id, "0" for none. */
  value: string;
  /** The attribute's id, whatever the name says. */
  unitId: string;
}

export type Role = 'candidate' | 'employer';

/**
 * Values of the running session. A feature that shares further values declares them beside its own code:
 * `declare module '../../app/session' { interface SessionVars { ... } }`
 */
export interface SessionVars {
  SubscriptionName?: string;
  AuthToken?: string;
  ApplicantId?: string;
  /** The candidate whose record HR has opened; both spellings of an id are read. */
  CandidateId?: string;
  ApplicationID?: string;
  ApplicationStageId?: string;
  CountryId?: string;
  RequisitionId?: string;
  /** Picked on the roster for whom HR adds next. */
  RequisitionID?: string;
  RequisitionTitle?: string;
  CandidateName?: string;
  CandidateDOB?: string;
  SourcedOn?: string;
  /** Whose documents HR looks through; whose joining kit is open is another matter. */
  candidateToVerify?: CandidateListRow;
  currentPage?: string;
  fromPage?: 'login' | 'dashboard' | 'acknowledgement';
  FromStage?: string;
  candidateLogin?: boolean;
  EmployerLoginRole?: boolean;
  userLogout?: boolean;
  isQrScanActive?: boolean;
  unSavedCandidate?: boolean;
  SubscriptionNameEmployerLogin?: string;
  companyCode?: string;
  employeeCode?: string;
  cCode?: string;
  eCode?: string;
  EmployerName?: string;
  SignUpID?: string | number;
  IsGlobalClient?: boolean;
  nextScreen?: string;
  randomRoomLink?: number;
  isConnectingOrConnectedToChatSocket?: boolean;
  /** Milliseconds: the server's clock, the device's clock when it was read, and what follows from both. */
  serverATS?: number;
  localATS?: number;
  serverTimeStamp?: number;
  timeDifferenceInServerAndLocal?: number;
  lastAPIHitTime?: number;
  mRecruitment?: MobileRecruitment;
  /** Whose session has ended by itself: the login opens for that role. */
  returning?: Role;
  /** For the login that opens next: an applicant who comes back need not type them. */
  knownIds?: { subscription: string; applicant: string };
  countTimer?: ReturnType<typeof setInterval>;
  timerId?: ReturnType<typeof setInterval>;
}

export const sessionVars: SessionVars = {};

/**
 * Milliseconds by the servers' clock, as it was last read; by the device's own before that. Answers from another
 * origin need not tell the time: the reading before them holds on.
 */
export function serverTime(): number {
  const now = Date.now();
  const { serverATS, localATS = now, timeDifferenceInServerAndLocal = 0 } = sessionVars;
  return now + (serverATS ? serverATS - localATS : timeDifferenceInServerAndLocal);
}

/** What belongs to the device or to a scanned link, not to a person. */
const survivors: ReadonlySet<string> = new Set<keyof SessionVars>([
  'serverATS',
  'localATS',
  'serverTimeStamp',
  'timeDifferenceInServerAndLocal',
  'lastAPIHitTime',
  'currentPage',
  'mRecruitment',
  'isQrScanActive',
  'knownIds',
]);

/** Empties the record; of a scanned requisition the link and the job stay, what an applicant entered does not. */
export function clearSessionRecord(): void {
  for (const timer of [sessionVars.countTimer, sessionVars.timerId]) clearInterval(timer);
  for (const key of Object.keys(sessionVars)) {
    if (!survivors.has(key)) delete sessionVars[key as keyof SessionVars];
  }
  const { params, config } = sessionVars.mRecruitment ?? {};
  if (params) sessionVars.mRecruitment = { params, config };
}
