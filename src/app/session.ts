// The two shared records: `session` lasts until the application closes, `sessionVars` until the user logs out.
import type { CandidateListRow } from '../contracts/candidates';
import type { LanguageRow } from '../contracts/language';
import type { JobDescription } from '../contracts/login';
import type { Contact, RequisitionAttributes } from '../contracts/recruitment';
import { startStopwatch } from '../lib/stopwatch';

export type LanguageTexts = Record<string, string>;

/** Is not cleared at logout. */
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

/** An application for a job. It starts when the applicant opens the job's link or scans its code. */
export interface MobileRecruitment {
  params: { subscriptionName?: string; requisitionID?: string };
  /** The job. */
  config?: JobDescription;
  /** The job does not exist, or no longer. */
  isGone?: boolean;
  /** The service's reason. */
  reason?: string;
  /** The applicant has entered the one-time password that was sent to their contact. */
  contactVerified?: boolean;
  /** The one-time password that had been sent before a reload. */
  codeSent?: { to: Contact; token: string; at: number };
  /** The session has expired: the applicant has to verify their contact again. */
  hasEnded?: boolean;
  /** The application is complete. */
  applied?: boolean;
  /** With this ID, applicants who have applied can log in. */
  loginId?: string;
  candidateApplicationData?: RequisitionAttributes & { prevSelectedValues?: ChosenValue[] };
}

/** The applicant's choice for an attribute of the requisition. */
export interface ChosenValue {
  /** The attribute's code. */
  id: string;
  /** The id of the chosen unit; "0" for none. */
  value: string;
  /** Despite its name, the attribute's id. */
  unitId: string;
}

export type Role = 'candidate' | 'employer';

/**
 * Values of the current session. Features declare further shared values in their own code:
 * `declare module '../../app/session' { interface SessionVars { ... } }`
 */
export interface SessionVars {
  SubscriptionName?: string;
  AuthToken?: string;
  ApplicantId?: string;
  /** The candidate whose record HR has opened. Both spellings of the ids below are used. */
  CandidateId?: string;
  ApplicationID?: string;
  ApplicationStageId?: string;
  CountryId?: string;
  RequisitionId?: string;
  /** Picked on the roster, for the next candidate that HR adds. */
  RequisitionID?: string;
  /** No candidate has been added to it yet. */
  isRequisitionNew?: boolean;
  RequisitionTitle?: string;
  CandidateName?: string;
  CandidateDOB?: string;
  SourcedOn?: string;
  /** The candidate whose documents HR is checking, who may differ from the one whose joining kit is open. */
  candidateToVerify?: CandidateListRow;
  currentPage?: string;
  fromPage?: 'login' | 'dashboard' | 'acknowledgement';
  FromStage?: string;
  /** Set by `chooseRole` and read by `isEmployer`. */
  EmployerLoginRole?: boolean;
  /** The opposite, for the console. */
  candidateLogin?: boolean;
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
  /** In milliseconds: the server time, the device time when it was read, and values derived from both. */
  serverATS?: number;
  localATS?: number;
  serverTimeStamp?: number;
  timeDifferenceInServerAndLocal?: number;
  /** Of the last response, by the browser's own timer, which nobody can set. */
  lastAPIHitTime?: number;
  mRecruitment?: MobileRecruitment;
  /** The role whose session has expired: the login opens for it. */
  returning?: Role;
  /** Prefills the login for an applicant who returns. */
  knownIds?: { subscription: string; applicant: string };
  countTimer?: ReturnType<typeof setInterval>;
  timerId?: ReturnType<typeof setInterval>;
}

export const sessionVars: SessionVars = {};

/** By the browser's own timer, which nobody can set, but which stops while some devices sleep. */
let readAt = 0;
let sinceReading = startStopwatch();

/** In milliseconds. After a longer request, the time in the response is out of date: the device may have slept. */
export const maxClockDelay = 10_000;

/** Every response has the servers' time. Returns false, and changes nothing, if the request took too long. */
export function learnServerTime(serverATS: number, duration = 0): boolean {
  if (duration > maxClockDelay) return false;
  Object.assign(sessionVars, { serverATS, localATS: Date.now() });
  readAt = performance.now();
  sinceReading = startStopwatch();
  return true;
}

/** False before the first response, and after the device has slept or its clock was set. */
export function isServerTimeKnown(): boolean {
  const { serverATS, localATS = 0 } = sessionVars;
  const drift = Date.now() - localATS - (performance.now() - readAt);
  return !!serverATS && Math.abs(drift) < 60_000;
}

/**
 * The current time by the servers' clock, or by the device's until the first response. Whatever depends on today's date
 * uses it, because the clocks of some phones are wrong. If the device's clock is set forward, it is wrong until the
 * servers' time has been read again: the page cannot tell this from a sleep, which is far more likely.
 */
export function serverTime(): number {
  const { serverATS } = sessionVars;
  return serverATS ? serverATS + Math.round(sinceReading()) : Date.now();
}

/** Values that belong to the device or to a scanned link, not to the user. */
const keptFields: ReadonlySet<string> = new Set<keyof SessionVars>([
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

/** Clears the session's values. Of a job application, only the link and the job are kept. */
export function clearSessionRecord(): void {
  for (const timer of [sessionVars.countTimer, sessionVars.timerId]) clearInterval(timer);
  for (const key of Object.keys(sessionVars)) {
    if (!keptFields.has(key)) delete sessionVars[key as keyof SessionVars];
  }
  const { params, config } = sessionVars.mRecruitment ?? {};
  if (params) sessionVars.mRecruitment = { params, config };
}
