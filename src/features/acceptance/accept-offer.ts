// The last step of the acceptance: sends the request that the offer decision has prepared.
import { sessionVars } from '../../app/session';
import { followAnswer, recordAnswer } from '../../service/candidate/offer-answer';
import { forgetRecording } from './recording';

export const needsVideo = (): boolean => !!sessionVars.appointment?.questions?.[0]?.question;

export const lastStepName = (): string => (needsVideo() ? 'Video Acceptance' : 'Acceptance');

/** Returns true if the offer has been accepted, after opening the next page. */
export async function acceptOffer(): Promise<boolean> {
  const { acceptanceData } = sessionVars;
  const answer = acceptanceData && (await recordAnswer(acceptanceData.reqData));
  if (!answer) return false;
  delete sessionVars.acceptanceData;
  forgetRecording();
  followAnswer(answer, { replace: true });
  return answer === 'Accepted';
}
