// What each answer to the offer asks for, sends, and leads to.
import { App } from '../../app/app';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import type { DecisionStatus, OfferDecision } from '../../contracts/home';
import { refreshApplicant } from '../../service/session/applicant-refresh';
import { endSession } from '../../service/session/logout';
import { setOfferStatus } from '../../service/session/offer-status';
import { decryptLocalStorage } from '../../service/session/storage';

export interface Decision {
  title: string;
  message(): string;
  /** Hook classes of the fields that must be filled, and what is said beside an empty one. */
  mandatory: Readonly<Record<string, string>>;
  /** Who rejects need not say more than the reason: a blank will do. */
  blanksCount?: boolean;
  isReject: 0 | 1;
  /** By which the service confirms this decision, and what the offer's status is from then on. */
  confirmation: DecisionStatus;
  offerStatus: 'Accepted' | 'Rejected';
  /** Leads on from the recorded decision. */
  follow(): void;
}

export const accept: Decision = {
  title: 'Update',
  message: () =>
    currentUser()?.get('offerAcceptanceMessage') ||
    translateText('You are about to accept this job offer. Let us know your queries if any'),
  mandatory: {
    popup_joiningDate_h: 'Your joining date has not been set yet. Please ask your HR contact for it.',
    accept_remarks_h: 'Please write a few words.',
  },
  isReject: 0,
  confirmation: 'UPDATEACCEPT',
  offerStatus: 'Accepted',
  follow() {
    navigate(decryptLocalStorage('ApplicationStageStatus') === 'soft' ? 'document_upload' : 'dashboard');
  },
};

export const reject: Decision = {
  title: 'Reject',
  message: () =>
    translateText(
      'You are about to reject this job offer. Let us know the reason for rejecting this offer. ' +
        'Please fill the from below',
    ),
  mandatory: { reject_reason_h: 'Please choose a reason.', reject_remarks_h: 'Please write a few words.' },
  blanksCount: true,
  isReject: 1,
  confirmation: 'UPDATEREJECT',
  offerStatus: 'Rejected',
  follow() {
    const { home } = App.views;
    if (home && !home.closed) home.render();
    showAlert('RejectConfirm', { callBack: () => void endSession('The offer was rejected') });
  },
};

/** The decision that the service has on record now, if its answer to `decision` says that there is one. */
export async function recordedDecision(
  decision: Decision,
  answer: DecisionStatus | undefined,
): Promise<Decision | undefined> {
  if (answer === decision.confirmation) {
    setOfferStatus(decision.offerStatus);
    return decision;
  }
  if (answer !== 'ALREADYUPDATED') return undefined;
  // An earlier attempt whose answer was lost, or another device, where it may have been the other decision.
  const record = await refreshApplicant();
  return [accept, reject].find(({ offerStatus }) => offerStatus === record?.offerStatus) ?? decision;
}

export function decisionRequest(decision: Decision, remarks: string, reason = ''): OfferDecision {
  return {
    RejectReasonID: reason,
    RemarkText: remarks,
    IsDiscuss: 0,
    IsReject: decision.isReject,
    UploadedDocument: '',
  };
}
