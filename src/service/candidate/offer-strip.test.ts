/*
 * Checks the strip's wording and buttons, the countdown's format and the conversion of the
 * service's deadlines. The strip and the countdown get the time as an argument, so fixed numbers
 * are enough and no clock has to be faked; only the conversion depends on the device's time zone.
 */
import { describe, expect, it } from 'vitest';
import { countdownText, extensionConfiguration, offerStrip } from './offer-strip';

const hour = 3_600_000;
const day = 24 * hour;
/**
 * Months count from zero, so this is 12 May 2026, 09:00 UTC.
 */
const now = Date.UTC(2026, 4, 12, 9);

describe('offerStrip', () => {
  const buttons = (canRequestExtension: boolean, canAccept: boolean) => ({ canRequestExtension, canAccept });
  const clock = (text: string, deadline: number) => ({ text, deadline });

  // Columns: case, status, whether an extension was requested, expiry and extension as offsets
  // from `now`, text, and the two buttons. Days are rounded: 30 hours are 1.25 days and 12 hours
  // are 0.5, and both give 1. The mixed spelling of the expired status shows that case is ignored.
  it.each([
    ['3 days left', '', false, 3 * day, 0, 'Offer Acceptance Expires in 3 days', false, true],
    ['30 hours left', '', false, 30 * hour, 0, 'Offer Acceptance Expires in 1 day', false, true],
    ['12 hours left', '', false, 12 * hour, 0, 'Offer Acceptance Expires in 1 day', false, true],
    [
      'expired, an extension can be requested',
      'OfferLetterExpired',
      false,
      -day,
      2 * day,
      'Offer Extension Expiry in 2 days',
      true,
      false,
    ],
    [
      'too late to request an extension',
      'offerletterexpired',
      false,
      -9 * day,
      -day,
      'Offer extension period has been expired.',
      false,
      false,
    ],
    [
      'the extension period is over without a request',
      'offerletterextensionexpired',
      false,
      -9 * day,
      -day,
      'Offer extension period has been expired.',
      false,
      false,
    ],
    [
      'extension requested',
      'pendingforapproval',
      true,
      -day,
      day,
      'Extension request is pending for approval.',
      false,
      false,
    ],
    [
      'extension approved',
      'requestapproved',
      true,
      -day,
      5 * day,
      'Offer Acceptance Expires in 5 days',
      false,
      true,
    ],
    [
      'extension over',
      'offerletterextensionexpired',
      true,
      -9 * day,
      -day,
      'Offer letter extension has been expired.',
      false,
      false,
    ],
  ])('%s', (_case, status, requested, expiry, extension, text, canRequest, canAccept) => {
    // An extension offset of 0 stands for no extension deadline, not for one that ends now.
    const configuration = {
      offerExpiryTimeStamp: now + expiry,
      offerExtensionTimeStamp: extension ? now + extension : undefined,
      offerExtensionStatus: status,
      requestedOfferExtension: requested,
    };
    expect(offerStrip(configuration, now)).toMatchObject({ text, ...buttons(canRequest, canAccept) });
  });

  // 11 hours are 0.46 days, which round to 0, and a past deadline gives a negative number. Both
  // are below 1, so the clock text appears with the deadline. Without a status from the service,
  // accepting stays possible even after the deadline.
  it.each([
    ['under half a day', now + 11 * hour],
    ['a deadline that passed days ago', now - 3 * day],
  ])('shows a countdown for %s', (_case, deadline) => {
    expect(offerStrip({ offerExpiryTimeStamp: deadline }, now)).toMatchObject({
      ...clock('Offer Acceptance Expiry in : ', deadline),
      ...buttons(false, true),
    });
  });

  // The approved status alone would allow accepting. Since the extension ended an hour ago, both
  // buttons are switched off, while the deadline stays for the countdown.
  it('does not allow accepting after an approved extension has expired', () => {
    const configuration = {
      offerExpiryTimeStamp: now - 9 * day,
      offerExtensionTimeStamp: now - hour,
      offerExtensionStatus: 'requestapproved',
      requestedOfferExtension: true,
    };
    expect(offerStrip(configuration, now)).toMatchObject({ deadline: now - hour, canAccept: false });
  });

  it('returns nothing without a deadline or a status', () => {
    expect(offerStrip({}, now)).toBeUndefined();
  });
});

// One second short of 11 hours is 39,599 seconds: 10 full hours, 59 minutes and 59 seconds, as
// each part is rounded down. Zero still counts as running; the first negative millisecond does
// not.
it.each([
  [11 * hour - 1000, '10 : 59 : 59'],
  [hour + 5 * 60_000 + 9000, '01 : 05 : 09'],
  [0, '00 : 00 : 00'],
  [-1, 'EXPIRED'],
  [-3 * day, 'EXPIRED'],
])('writes %i ms as %s', (remaining, text) => {
  expect(countdownText(remaining)).toBe(text);
});

// The expected value uses the device's own offset, so the test holds in any time zone. At UTC+5:30
// the offset is -330 minutes, which moves the deadline 19,800 seconds earlier. A zero means that
// there is no deadline, not 1970.
it('reads deadlines as seconds in local time', () => {
  const seconds = 1_700_000_000;
  const { offerExpiryTimeStamp } = extensionConfiguration({ offerExpiryDateTimestamp: seconds });
  expect(offerExpiryTimeStamp).toBe((seconds + 60 * new Date().getTimezoneOffset()) * 1000);
  expect(extensionConfiguration({ offerExpiryDateTimestamp: 0 }).offerExpiryTimeStamp).toBeUndefined();
});
