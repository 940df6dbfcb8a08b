/*
 * Runs a `Review` against a service whose handler works out its reply at each request. Both tests
 * load the documents, change or delay what the service answers next, and then decide. They cover
 * the two ways a list can be out of step: older than the service's, or arriving after a decision.
 */
import { expect, test } from 'vitest';
import type { CandidateListRow } from '../../contracts/candidates';
import { alertShown, json, startService } from '../../service/wire/fixture';
import { inBackground } from '../../service/wire/frames';
import { Review } from './review';

const opened = {
  ChecklistDocumentID: '7',
  ChecklistDocumentName: 'Degree certificate',
  DocumentStatus: 'Submitted',
  UploadedDocument: 'https://files.example/degree.pdf',
};

test.each([
  ['the candidate has replaced its file', { UploadedDocument: 'https://files.example/other.pdf' }],
  ['a colleague has rejected it', { DocumentStatus: 'Rejected' }],
])('a decision on a document is not sent if %s since HR opened it', async (_, change) => {
  // The handler reads this variable at each call, so a new value reaches the load that `decide`
  // makes first.
  let row = opened;
  const { sent } = startService(() => json({ DataList: [row] }));
  const review = new Review({ CandidateID: 1, ApplicantID: 1002 } as CandidateListRow, undefined);
  const [document] = (await review.load()) ?? [];
  row = { ...opened, ...change };
  if (document) await review.decide(document, 'Verified');
  expect(alertShown()?.message).toContain('Somebody else has changed this document');
  expect(sent.filter(({ url }) => url.includes('SaveVerificationForDocuments'))).toEqual([]);
});

test('a list that arrives after a decision, but was requested before, does not undo it', async () => {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  // Holds up one list request only: the handler resets it before waiting, so the load inside
  // `decide` gets through.
  let isSlow = false;
  startService(async ({ url }) => {
    if (url.includes('SaveVerification')) return json({ DataList: [{ VerificationStatus: 'VERIFIED' }] });
    if (isSlow && url.includes('GetVerification')) {
      isSlow = false;
      await released;
    }
    return json({ DataList: [opened] });
  });
  const review = new Review({ CandidateID: 1, ApplicantID: 1002 } as CandidateListRow, undefined);
  const [document] = (await review.load()) ?? [];
  isSlow = true;
  const late = review.load(inBackground);
  // The late request must have reached the handler first. Otherwise the load inside `decide` could
  // be the one held up, and `release` would never be reached.
  await expect.poll(() => isSlow).toBe(false);
  if (document) await review.decide(document, 'Verified');
  release();
  await late;
  // The late list still says 'Submitted'. It was requested at a count of 0 decisions and arrives
  // at 1, so it is dropped.
  expect(review.documents?.map(({ status }) => status)).toEqual(['Verified']);
});
