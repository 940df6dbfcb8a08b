// What each answer to the offer asks for, sends, and leads to.
import { App } from '../../app/app';
import { changeMenu } from '../../app/menu';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { currentUser } from '../../app/user';
import type { DecisionStatus, OfferDecision } from '../../contracts/home';
import { refreshApplicant } from '../../service/applicant-refresh';
import { endSession } from '../../service/logout';
import { setOfferStatus } from '../../service/offer-status';
import { decryptLocalStorage } from '../../service/storage';

export interface Decision {
  title: string;
  message(): string;
  /** Hook classes of the fields that must be filled, and what is said beside an empty one. */
  mandatory: Readonly<Record<string, string>>;
  isReject: 0 | 1;
  /** The status by which the service confirms this decision. */
  confirmation: DecisionStatus;
  /** The decision is recorded: now, or by an earlier attempt whose answer was lost. */
  done(now: boolean): void | Promise<void>;
}

export const accept: Decision = {
  title: 'Update',
  message: () =>
    currentUser()?.get('offerAcceptanceMessage') ||
    'You are about to accept this job offer. Let us know your queries if any',
  mandatory: {
    popup_joiningDate_h: 'Your joining date has not been set yet. Please ask your HR contact for it.',
    accept_remarks_h: 'Please write a few words.',
  },
  isReject: 0,
  confirmation: 'UPDATEACCEPT',
  async done(now) {
    if (now) setOfferStatus('Accepted');
    else await refreshApplicant();
    changeMenu({ toggle: true });
    navigate(decryptLocalStorage('ApplicationStageStatus') === 'soft' ? 'document_upload' : 'dashboard');
  },
};

export const reject: Decision = {
  title: 'Reject',
  message: () =>
    'You are about to reject this job offer. Let us know the reason for rejecting this offer. ' +
    'Please fill the from below',
  mandatory: { reject_reason_h: 'Please choose a reason.', reject_remarks_h: 'Please write a few words.' },
  isReject: 1,
  confirmation: 'UPDATEREJECT',
  done(now) {
    if (now) setOfferStatus('Rejected');
    const { home } = App.views;
    if (home && !home.closed) home.render();
    showAlert('RejectConfirm', { callBack: () => void endSession('The offer was rejected') });
  },
};

export function decisionRequest(decision: Decision, remarks: string, reason = ''): OfferDecision {
  return {
    RejectReasonID: reason,
    RemarkText: remarks,
    IsDiscuss: 0,
    IsReject: decision.isReject,
    UploadedDocument: '',
  };
}
