// Sends a candidate's answer to the offer, and leads on from what is on record then. When the service's own answer is
// lost on its way, the record is read before anything is said.
import { showAlert } from '../../app/notices';
import type { PopupOptions } from '../../app/popups';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import type { DecisionStatus, OfferDecision } from '../../contracts/home';
import { isPhone } from '../../device/device';
import { setVisible } from '../../screen/dom';
import { endSession } from '../session/logout';
import { attempt } from '../wire/attempt';
import { ajaxErrorCall } from '../wire/errors';
import { classic } from '../wire/frames';
import type { RequestError } from '../wire/http';
import { fetchRecordSilently, refreshApplicant } from './applicant-refresh';
import { candidate, learn } from './record';

declare module '../../app/session' {
  interface SessionVars {
    /** An acceptance on its way to be confirmed by signature or video. */
    acceptanceData?: { reqData: OfferDecision };
  }
}

interface Outcome {
  confirmation: DecisionStatus;
  follow(leaving?: Leaving): void;
}

interface Leaving {
  /** Nothing leads back to the screen that is left. */
  replace?: boolean;
}

const answers: Record<'Accepted' | 'Rejected' | 'Discussed', Outcome> = {
  Accepted: {
    confirmation: 'UPDATEACCEPT',
    follow: (leaving) => navigate(candidate().stage === 'soft' ? 'document_upload' : 'dashboard', leaving),
  },
  Rejected: {
    confirmation: 'UPDATEREJECT',
    follow: () =>
      void showAlert('RejectConfirm', { callBack: () => void endSession('The offer was rejected') }),
  },
  Discussed: {
    confirmation: 'UPDATEDISCUSS',
    follow() {
      if (isPhone()) navigate('dashboard');
      else
        for (const row of ['3_btn_container_h', '2_btn_container_h']) setVisible(`[class~="${row}"]`, false);
    },
  },
};

export type OfferAnswer = keyof typeof answers;

const isAnswer = (status: string | undefined): status is OfferAnswer => !!status && status in answers;

function answerIn({ IsReject, IsDiscuss }: OfferDecision): OfferAnswer {
  if (IsReject) return 'Rejected';
  return IsDiscuss ? 'Discussed' : 'Accepted';
}

/** What is on record now, or nothing once a failure has been shown; `options` are those of its alert. */
export async function recordAnswer(
  request: OfferDecision,
  options: PopupOptions = {},
): Promise<OfferAnswer | undefined> {
  const wanted = answerIn(request);
  const offline = () => void showAlert('networkError', options);
  const { reply, error } = await attempt((failed) =>
    classic('SaveOfferedDetails', request, { offline, failed }),
  );
  if (error) return lookFor(wanted, error, options);
  if (!reply) return undefined;
  const status = reply.DataList?.[0]?.Status;
  if (status === answers[wanted].confirmation) {
    learn({ offerStatus: wanted });
    return wanted;
  }
  if (status === 'ALREADYUPDATED') {
    // By an earlier attempt, or on another device, where it may have been another answer.
    const decided = (await refreshApplicant())?.offerStatus;
    return isAnswer(decided) && decided !== wanted ? tellDecided(decided) : wanted;
  }
  showAlert('somethingwentwrong', options);
  return undefined;
}

async function lookFor(
  wanted: OfferAnswer,
  error: RequestError,
  options: PopupOptions,
): Promise<OfferAnswer | undefined> {
  const decided = (await fetchRecordSilently())?.offerStatus;
  if (decided === wanted) return wanted;
  if (isAnswer(decided)) return tellDecided(decided);
  ajaxErrorCall(error, options);
  return undefined;
}

const decidedTexts: Record<OfferAnswer, string> = {
  Accepted: 'This offer has already been accepted.',
  Rejected: 'This offer has already been rejected.',
  Discussed: 'You have already asked to discuss this offer.',
};

/** What holds instead of the answer just given is read first, then followed. */
async function tellDecided(decided: OfferAnswer): Promise<OfferAnswer | undefined> {
  await new Promise<void>((read) => {
    showAlert({ text: translateText(decidedTexts[decided]) }, { keepPopup: true, callBack: () => read() });
  });
  if (decided !== 'Rejected') return decided;
  void endSession();
  return undefined;
}

export function followAnswer(answer: OfferAnswer, leaving?: Leaving): void {
  answers[answer].follow(leaving);
}
