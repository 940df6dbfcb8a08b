// The last step of the acceptance: sends the request that the offer decision has prepared.
import { sessionVars } from '../../app/session';
import { followAnswer, recordAnswer } from '../../service/candidate/offer-answer';
import { decideAsShown } from '../../service/candidate/shown-offer';
import { forgetRecording } from './recording';

export const needsVideo = (): boolean => !!sessionVars.appointment?.questions?.[0]?.question;

export const lastStepName = (): string => (needsVideo() ? 'Video Acceptance' : 'Acceptance');

/** Returns true if the offer has been accepted, after opening the next page. */
export async function acceptOffer(): Promise<boolean> {
  const { acceptanceData } = sessionVars;
  const answer =
    acceptanceData && (await decideAsShown((seen) => recordAnswer({ ...acceptanceData.reqData, ...seen })));
  if (!answer) return false;
  delete sessionVars.acceptanceData;
  forgetRecording();
  followAnswer(answer, { replace: true });
  return answer === 'Accepted';
}
