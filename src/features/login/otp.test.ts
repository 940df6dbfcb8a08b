/*
 * Checks which alert otpRefusal picks for a refused request, calling it directly with made-up
 * replies.
 */
import { expect, test } from 'vitest';
import { otpRefusal } from './otp';

const row = (type: string) => ({ DataList: [{ type }] });

// A row decides by its type, and an unknown type still gets an alert. An unknown message gives
// undefined, for which the login falls back to the general error handling.
test.each([
  [row('NA'), 'RejectedOffer'],
  [row('error'), 'generateOtpFailed'],
  [row('whatever'), 'InvalidCredentails'],
  [{ Message: 'You have exceeded limit for otp.' }, 'otpLimitExceeded'],
  [{ DataList: [], Message: 'Applicant Mobile No not found' }, 'candidateNotFound'],
  [{ Message: 'Applicant ID or Subscription ID may be wrong.' }, 'subscriptionNotFound'],
  [{ Message: 'Invalid SyncVal' }, 'credentialsNotMatched'],
  [{ Message: 'invalid stageid' }, 'invalidStageId'],
  [{ Message: 'GenerateOTP Errors' }, undefined],
  [{ Message: 'some unknown message' }, undefined],
])('the reply %o gives the alert %s', (reply, alert) => {
  expect(otpRefusal(reply, 'demo')?.alert).toBe(alert);
});

test('the staging servers report an unknown company in their own words', () => {
  expect(otpRefusal({ Message: 'GenerateOTP Errors' }, 'apistaging')?.alert).toBe('subscriptionNotFound');
});
