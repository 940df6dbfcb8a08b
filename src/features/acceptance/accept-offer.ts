// The last step: sends the acceptance that the offer decision has prepared.
import { sessionVars } from '../../app/session';
import { followAnswer, recordAnswer } from '../../service/candidate/offer-answer';

export const asksForVideo = (): boolean => !!sessionVars.appointment?.questions?.[0]?.question;

export const lastStep = (): string => (asksForVideo() ? 'Video Acceptance' : 'Acceptance');

/** True once the offer is accepted, and the candidate on the way to what follows. */
export async function acceptOffer(): Promise<boolean> {
  const { acceptanceData } = sessionVars;
  const answer = acceptanceData && (await recordAnswer(acceptanceData.reqData));
  if (!answer) return false;
  for (const used of ['acceptanceData', 'superBuffer', 'capturedBlob'] as const) delete sessionVars[used];
  followAnswer(answer, { replace: true });
  return answer === 'Accepted';
}
