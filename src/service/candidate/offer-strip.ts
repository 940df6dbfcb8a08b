// The text and state of the strip on top of home, which shows an offer's deadline and the status of its extension.
import { serverTime } from '../../app/session';
import type { ApplicantInfo } from '../../contracts/session';
import { candidate } from './record';

const day = 86_400_000;

/** Timestamps in milliseconds. */
export interface ExtensionConfiguration {
  offerExpiryTimeStamp?: number;
  offerExtensionTimeStamp?: number;
  offerExtensionStatus?: string;
  requestedOfferExtension?: boolean;
}

export interface OfferStrip {
  text: string;
  /** A countdown to this time follows the text. */
  deadline?: number;
  canRequestExtension: boolean;
  canAccept: boolean;
  /** The deadline for accepting. */
  acceptUntil?: number;
}

/** The service's fields. Their deadlines are seconds in the device's local time, not in UTC. */
type ExtensionFields = Pick<
  ApplicantInfo,
  | 'offerExpiryDateTimestamp'
  | 'offerExtensionDateTimestamp'
  | 'offerExtensionStatus'
  | 'requestedOfferExtension'
>;

export function extensionConfiguration(fields: ExtensionFields): ExtensionConfiguration {
  return {
    offerExpiryTimeStamp: toTimestamp(fields.offerExpiryDateTimestamp),
    offerExtensionTimeStamp: toTimestamp(fields.offerExtensionDateTimestamp),
    offerExtensionStatus: fields.offerExtensionStatus ?? '',
    requestedOfferExtension: fields.requestedOfferExtension ?? false,
  };
}

function toTimestamp(seconds: number | undefined): number | undefined {
  return seconds ? (seconds + 60 * new Date().getTimezoneOffset()) * 1000 : undefined;
}

/** Rounded to whole days; negative if `to` is before `from`. */
function numberOfDays(from: number, to: number): number {
  return Math.round((to - from) / day);
}

interface Situation {
  now: number;
  /** The deadline for accepting. */
  expiry?: number;
  /** The deadline for requesting an extension or, once one is approved, the new deadline for accepting. */
  extension?: number;
}

const closed = { canRequestExtension: false, canAccept: false };
const open = { canRequestExtension: false, canAccept: true };

/** By whether the candidate has requested an extension, and the service's status. */
const strips: Record<string, (situation: Situation) => OfferStrip | undefined> = {
  'not requested': ({ now, expiry }) => (expiry ? { ...open, ...acceptUntil(expiry, now) } : undefined),
  'not requested, offerletterexpired': ({ now, extension }) => {
    if (!extension) return { ...closed, ...acceptUntil(0, now) };
    if (now > extension) return extensionPeriodOver;
    const texts = ['Offer Extension Expiry in ', 'Offer Extension Request Expiry in : '] as const;
    return { canRequestExtension: true, canAccept: false, ...until(extension, now, ...texts) };
  },
  'not requested, offerletterextensionexpired': () => extensionPeriodOver,
  'requested, pendingforapproval': () => ({ ...closed, text: 'Extension request is pending for approval.' }),
  'requested, requestapproved': ({ now, extension }) =>
    extension ? { ...open, ...acceptUntil(extension, now) } : { ...open, text: '' },
  'requested, offerletterextensionexpired': () => ({
    ...closed,
    text: 'Offer letter extension has been expired.',
  }),
};

const extensionPeriodOver: OfferStrip = { ...closed, text: 'Offer extension period has been expired.' };

/** Returns `undefined` if there is nothing to show or the status is unknown. */
export function offerStrip(configuration: ExtensionConfiguration, now: number): OfferStrip | undefined {
  const { offerExpiryTimeStamp: expiry, offerExtensionTimeStamp: extension } = configuration;
  const request = configuration.requestedOfferExtension ? 'requested' : 'not requested';
  const status = configuration.offerExtensionStatus?.toLowerCase();
  const strip = strips[status ? `${request}, ${status}` : request]?.({ now, expiry, extension });
  const isOver = request === 'requested' && expiry && extension && now > extension;
  return isOver ? { text: '', ...strip, ...closed } : strip;
}

function acceptUntil(deadline: number, now: number) {
  const texts = ['Offer Acceptance Expires in ', 'Offer Acceptance Expiry in : '] as const;
  return { acceptUntil: deadline, ...until(deadline, now, ...texts) };
}

/** Shows days while at least one is left, then a countdown. */
function until(deadline: number, now: number, daysText: string, clockText: string) {
  const days = numberOfDays(now, deadline);
  if (days < 1) return { text: clockText, deadline };
  return { text: `${daysText}${days} ${days > 1 ? 'days' : 'day'}` };
}

/** The strip is only shown at the offer stage and outside the training workflow. */
export function hasExpiryStrip(): boolean {
  const { isOfferExtensionEnabled, isTraining, stageId, offerStatus } = candidate();
  const isAnswered = offerStatus === 'Accepted' || offerStatus === 'Rejected';
  return !!isOfferExtensionEnabled && !isTraining && stageId === 100 && !isAnswered;
}

export const currentStrip = (): OfferStrip | undefined =>
  hasExpiryStrip() ? offerStrip(extensionConfiguration(candidate()), serverTime()) : undefined;

export function countdownText(remaining: number): string {
  if (remaining < 0) return 'EXPIRED';
  return [remaining / 3_600_000, (remaining / 60_000) % 60, (remaining / 1000) % 60]
    .map((part) => String(Math.floor(part)).padStart(2, '0'))
    .join(' : ');
}
