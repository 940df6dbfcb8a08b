// The texts, mandatory fields and request values of each answer to the offer.
import { translateText } from '../../app/translation';
import type { OfferDecision } from '../../contracts/offer';
import { candidate } from '../../service/candidate/record';

type FlagsOf<Answer> = Answer extends OfferDecision ? Pick<Answer, 'IsDiscuss' | 'IsReject'> : never;

export interface Decision {
  title: string;
  message(): string;
  /** The hook class of the remarks field. */
  remarks: string;
  /** Error messages for fields that have to be filled in, by hook class. */
  mandatory: Readonly<Record<string, string>>;
  /** Accepts remarks that consist of blanks only. */
  acceptsBlanks?: boolean;
  flags: FlagsOf<OfferDecision>;
}

export const maxRemarkLength = 256;

export const noJoiningDate = 'Your joining date has not been set yet. Please ask your HR contact for it.';
const fewWords = 'Please write a few words.';

/** The company's own message, if it has one. */
export const acceptanceMessage = (): string =>
  candidate().offerAcceptanceMessage ||
  translateText('You are about to accept this job offer. Let us know your queries if any');

export const accept: Decision = {
  title: 'Update',
  message: acceptanceMessage,
  remarks: 'accept_remarks_h',
  mandatory: { accept_remarks_h: fewWords },
  flags: { IsDiscuss: 0, IsReject: 0 },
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
  acceptsBlanks: true,
  flags: { IsDiscuss: 0, IsReject: 1 },
};

export const discuss: Decision = {
  title: 'Discuss',
  message: acceptanceMessage,
  remarks: 'discuss_remarks_h',
  mandatory: { discuss_remarks_h: fewWords },
  acceptsBlanks: true,
  flags: { IsDiscuss: 1, IsReject: 0 },
};

export function decisionRequest({ flags }: Decision, remarks: string, reason = ''): OfferDecision {
  return { RejectReasonID: reason, RemarkText: remarks, ...flags, UploadedDocument: '' };
}
