// What each answer to the offer asks for, and sends.
import { translateText } from '../../app/translation';
import type { OfferDecision } from '../../contracts/home';
import { candidate } from '../../service/candidate/record';

export interface Decision {
  title: string;
  message(): string;
  /** Hook class of the box for remarks. */
  remarks: string;
  /** Hook classes of the fields that must be filled, and what is said beside an empty one. */
  mandatory: Readonly<Record<string, string>>;
  /** Who rejects need not say more than the reason: a blank will do. */
  blanksCount?: boolean;
  sends: Pick<OfferDecision, 'IsDiscuss' | 'IsReject'>;
}

/** Of characters, in remarks. */
export const longest = 256;

const fewWords = 'Please write a few words.';

/** The company's own words, where it has any. */
export const acceptanceMessage = (): string =>
  candidate().offerAcceptanceMessage ||
  translateText('You are about to accept this job offer. Let us know your queries if any');

export const accept: Decision = {
  title: 'Update',
  message: acceptanceMessage,
  remarks: 'accept_remarks_h',
  mandatory: {
    popup_joiningDate_h: 'Your joining date has not been set yet. Please ask your HR contact for it.',
    accept_remarks_h: fewWords,
  },
  sends: { IsDiscuss: 0, IsReject: 0 },
};

export const reject: Decision = {
  title: 'Reject',
  message: () =>
    translateText(
      'You are about to reject this job offer. Let us know the reason for rejecting this offer. ' +
        'Please fill the from below',
    ),
  remarks: 'reject_remarks_h',
  mandatory: { reject_reason_h: 'Please choose a reason.', reject_remarks_h: fewWords },
  blanksCount: true,
  sends: { IsDiscuss: 0, IsReject: 1 },
};

export const discuss: Decision = {
  title: 'Discuss',
  message: acceptanceMessage,
  remarks: 'discuss_remarks_h',
  mandatory: { discuss_remarks_h: fewWords },
  blanksCount: true,
  sends: { IsDiscuss: 1, IsReject: 0 },
};

export function decisionRequest({ sends }: Decision, remarks: string, reason = ''): OfferDecision {
  return { RejectReasonID: reason, RemarkText: remarks, ...sends, UploadedDocument: '' };
}
