// Sends a candidate's answer to the offer, then opens the next screen. If the response is lost, the record is checked
// before an error is shown.
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import type { Acceptance, OfferDecision } from '../../contracts/offer';
import type { Request } from '../../contracts/operations';
import { isPhone } from '../../device/device';
import { setVisible } from '../../screen/dom';
import { endSession } from '../session/logout';
import { attempt, lookUp } from '../wire/attempt';
import { ajaxErrorCall } from '../wire/errors';
import { classic } from '../wire/frames';
import type { RequestError } from '../wire/http';
import { refreshRecord } from './live-record';
import { candidate, learn } from './record';
import { dropAnswers } from './unsent-answer';

declare module '../../app/session' {
  interface SessionVars {
    /** An acceptance that still has to be confirmed by signature or video. */
    acceptanceData?: { reqData: Acceptance };
  }
}

interface Leaving {
  /** Replaces the history entry, so that "back" does not return to this screen. */
  replace?: boolean;
}

const nextSteps = {
  Accepted: (leaving?: Leaving) =>
    navigate(candidate().stage === 'soft' ? 'document_upload' : 'dashboard', leaving),
  Rejected: () =>
    void showAlert('RejectConfirm', {
      callBack: () => void endSession('requested', 'The offer was rejected'),
    }),
  Discussed() {
    if (isPhone()) navigate('dashboard');
    else for (const row of ['3_btn_container_h', '2_btn_container_h']) setVisible(`[class~="${row}"]`, false);
  },
};

export type OfferAnswer = keyof typeof nextSteps;

function answerIn({ IsReject, IsDiscuss }: OfferDecision): OfferAnswer {
  if (IsReject) return 'Rejected';
  return IsDiscuss ? 'Discussed' : 'Accepted';
}

/** Resolves with the recorded answer, or with nothing once a failure has been shown. */
export async function recordAnswer(request: Request<'SaveOfferedDetails'>): Promise<OfferAnswer | undefined> {
  const requested = answerIn(request);
  const { reply, error } = await attempt((failed) => classic('SaveOfferedDetails', request, { failed }));
  if (error) return checkRecord(requested, error);
  if (!reply) return undefined;
  learn({ offerStatus: requested });
  return requested;
}

/**
 * The offer may have been answered by this request, by an earlier one, or on another device with another answer.
 * Candidates who have asked to discuss it can still accept or reject it.
 */
async function checkRecord(requested: OfferAnswer, error: RequestError): Promise<OfferAnswer | undefined> {
  const decided = (await lookUp(error, refreshRecord))?.offerStatus;
  if (decided === requested) return requested;
  if (decided === 'Accepted' || decided === 'Rejected') return showDecided(decided);
  ajaxErrorCall(error);
  return undefined;
}

const decidedTexts = {
  Accepted: 'This offer has already been accepted.',
  Rejected: 'This offer has already been rejected.',
};

/** Waits until the user has read that the offer was answered before. */
async function showDecided(decided: keyof typeof decidedTexts): Promise<OfferAnswer | undefined> {
  await new Promise<void>((read) => {
    showAlert({ text: translateText(decidedTexts[decided]) }, { callBack: () => read() });
  });
  if (decided !== 'Rejected') return decided;
  void endSession('requested');
  return undefined;
}

export function followAnswer(answer: OfferAnswer, leaving?: Leaving): void {
  dropAnswers();
  nextSteps[answer](leaving);
}
