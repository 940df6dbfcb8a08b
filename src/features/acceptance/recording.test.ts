/*
 * Checks that a kept recording belongs to one applicant: a new login with the same `ApplicantId`
 * finds it again, another applicant's login does not.
 */
import { expect, test } from 'vitest';
import { endPreviousSession, openSession } from '../../service/session/changeover';
import { json, startService } from '../../service/wire/fixture';
import { keepRecording, recorded } from './recording';

test('a video that has not been sent is kept for its candidate, and never shown to the next one', () => {
  startService(() => json({}));
  const logIn = (ApplicantId: string) => {
    endPreviousSession();
    openSession('candidate', { SubscriptionName: 'DEMO', ApplicantId, AuthToken: 'token' });
  };
  const video = new File(['video'], 'acceptance.webm');
  logIn('1014');
  keepRecording({ superBuffer: video });
  // A second session of the same candidate must get back the very same file.
  logIn('1014');
  expect(recorded().superBuffer).toBe(video);
  logIn('1015');
  expect(recorded().superBuffer).toBeUndefined();
});
