// Where an offer stands between its deadline and an extension, as the strip on top of home tells it.
import type { ApplicantInfo } from '../../contracts/session';

const day = 86_400_000;

/** Instants in milliseconds. */
export interface ExtensionConfiguration {
  offerExpiryTimeStamp?: number;
  offerExtensionTimeStamp?: number;
  offerExtensionStatus?: string;
  requestedOfferExtension?: boolean;
}

export interface OfferStrip {
  text: string;
  /** Counted down by the second behind the text. */
  deadline?: number;
  canRequestExtension: boolean;
  canAccept: boolean;
}

/** What the service sends, with deadlines in whole seconds of the device's own wall clock. */
type ExtensionFields = Pick<
  ApplicantInfo,
  | 'offerExpiryDateTimestamp'
  | 'offerExtensionDateTimestamp'
  | 'offerExtensionStatus'
  | 'requestedOfferExtension'
>;

export function extensionConfiguration(fields: ExtensionFields): ExtensionConfiguration {
  return {
    offerExpiryTimeStamp: instant(fields.offerExpiryDateTimestamp),
    offerExtensionTimeStamp: instant(fields.offerExtensionDateTimestamp),
    offerExtensionStatus: fields.offerExtensionStatus ?? '',
    requestedOfferExtension: fields.requestedOfferExtension ?? false,
  };
}

function instant(seconds: number | undefined): number | undefined {
  return seconds ? (seconds + 60 * new Date().getTimezoneOffset()) * 1000 : undefined;
}

/** Whole days from one instant to another, a half rounded up; negative when the second lies in the past. */
function numberOfDays(from: number, to: number): number {
  return Math.round((to - from) / day);
}

interface Situation {
  now: number;
  /** The last moment to accept. */
  expiry?: number;
  /** The last moment to ask for an extension; once it is approved, the new last moment to accept. */
  extension?: number;
}

const closed = { canRequestExtension: false, canAccept: false };
const open = { canRequestExtension: false, canAccept: true };

/** By what the candidate asked for and what the service says of it. */
const strips: Record<string, (situation: Situation) => OfferStrip | undefined> = {
  'not asked': ({ now, expiry }) => (expiry ? { ...open, ...acceptUntil(expiry, now) } : undefined),
  'not asked, offerletterexpired': ({ now, extension }) => {
    if (!extension) return { ...closed, ...acceptUntil(0, now) };
    if (now > extension) return extensionPeriodOver;
    const texts = ['Offer Extension Expiry in ', 'Offer Extension Request Expiry in : '] as const;
    return { canRequestExtension: true, canAccept: false, ...until(extension, now, ...texts) };
  },
  'not asked, offerletterextensionexpired': () => extensionPeriodOver,
  'asked, pendingforapproval': () => ({ ...closed, text: 'Extension request is pending for approval.' }),
  'asked, requestapproved': ({ now, extension }) =>
    extension ? { ...open, ...acceptUntil(extension, now) } : { ...open, text: '' },
  'asked, offerletterextensionexpired': () => ({
    ...closed,
    text: 'Offer letter extension has been expired.',
  }),
};

const extensionPeriodOver: OfferStrip = { ...closed, text: 'Offer extension period has been expired.' };

/** Nothing when the service's answer calls for no strip, or for none that we know. */
export function offerStrip(configuration: ExtensionConfiguration, now: number): OfferStrip | undefined {
  const { offerExpiryTimeStamp: expiry, offerExtensionTimeStamp: extension } = configuration;
  const asked = configuration.requestedOfferExtension ? 'asked' : 'not asked';
  const status = configuration.offerExtensionStatus?.toLowerCase();
  const strip = strips[status ? `${asked}, ${status}` : asked]?.({ now, expiry, extension });
  const over = asked === 'asked' && expiry && extension && now > extension;
  return over ? { text: '', ...strip, ...closed } : strip;
}

function acceptUntil(deadline: number, now: number) {
  return until(deadline, now, 'Offer Acceptance Expires in ', 'Offer Acceptance Expiry in : ');
}

/** Days while at least one is left, then the clock. */
function until(deadline: number, now: number, daysText: string, clockText: string) {
  const days = numberOfDays(now, deadline);
  if (days < 1) return { text: clockText, deadline };
  return { text: `${daysText}${days} ${days > 1 ? 'days' : 'day'}` };
}

export function countdownText(remaining: number): string {
  if (remaining < 0) return 'EXPIRED';
  return [remaining / 3_600_000, (remaining / 60_000) % 60, (remaining / 1000) % 60]
    .map((part) => String(Math.floor(part)).padStart(2, '0'))
    .join(' : ');
}
