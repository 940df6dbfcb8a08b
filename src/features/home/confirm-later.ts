// Accepts the offer now and leaves the joining date for later. This is what the training workflow's only button does.
import { askConfirmation, showAlert } from '../../app/notices';
import { showPopup } from '../../app/popups';
import { navigate } from '../../app/router';
import { serverTime } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { SeenOffer } from '../../contracts/offer';
import { askToAccept } from '../../service/candidate/ask-to-accept';
import { refreshRecord } from '../../service/candidate/live-record';
import { candidate, learn } from '../../service/candidate/record';
import { decideAsShown, openOffer } from '../../service/candidate/shown-offer';
import { asOneChange, attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic, inBackground } from '../../service/wire/frames';
import { decisionControls } from './decision-controls';
import type { HomeView } from './home';

/**
 * Handles the training workflow's single button. The offer is loaded first, and each check below
 * may end the click: with a popup, with the ordinary acceptance, or with a question whose
 * confirmation leads on.
 */
export async function acceptOfferForTrainingEnabled(view: HomeView): Promise<void> {
  // The documents may be complete by now, or the offer has been answered on another device.
  const record = await asOneChange(() => openOffer());
  if (!record) return;
  // Any status but the empty one counts as an answer, so neither question below is asked again.
  if (record.offerStatus) {
    showPopup('acceptRejectPopupView', { target: 'acceptTrainingAvailable' });
    return;
  }
  // The old record showed another button.
  if (!decisionControls(record).single) return view.acceptOffer();
  if (isJoiningTooSoon()) return;
  const { isTraining, isStagingFlag, stage } = record;
  // A staged trainee in "onboarding" is sent to the documents. In "checklistpostonboarding" the
  // same trainee is asked to accept instead.
  const documentsFirst = isTraining && isStagingFlag && stage === 'onboarding';
  const { submitSoftDocuments, offerAcceptConfirmation } = messages.subject;
  if (documentsFirst) askConfirmation({ title: translateText(submitSoftDocuments), callBack: goToDocuments });
  else {
    const accept = () => void view.SaveOfferedDetailsAcceptUpdate();
    askToAccept(accept, { title: translateText(offerAcceptConfirmation) });
  }
}

/**
 * Nothing is sent to the service here. With isProceedAccepted set, decisionControls offers staged
 * trainees an enabled "Accept Offer" despite the status "ConfirmLater". The record changes before
 * the navigation, because the menu rule of the documents page reads it.
 */
function goToDocuments(): void {
  learn({ offerStatus: 'ConfirmLater', isProceedAccepted: true });
  navigate('document_upload');
}

export async function SaveOfferedDetailsAcceptUpdate(): Promise<void> {
  await decideAsShown(confirmLater);
}

async function confirmLater(seen: SeenOffer): Promise<void> {
  if (isJoiningTooSoon()) return;
  // The seen offer is spread first, so the fixed values below win if a name occurs twice.
  const request = {
    ...seen,
    RejectReasonID: '',
    RemarkText: '',
    IsDiscuss: 0 as const,
    IsReject: 0 as const,
    UploadedDocument: '',
    TrainingCalendarID: '',
    CourseID: '',
    JoiningDate: '',
    JoiningLocation: '',
    IsConfirmLater: 1,
    ResignationDate: '',
    IsWorking: false,
    IsResigned: false,
  };
  const { reply, error } = await attempt((failed) =>
    classic('SaveOfferedWithTrainingDetails', request, { failed }),
  );
  if (!error && !reply) return;
  // An uncertain error means that the acceptance may have been saved although no reply came. If
  // the reloaded record says "ConfirmLater", the code goes on as after a success; otherwise the
  // error is shown.
  const record = error?.isUncertain ? await lookUp(error, refreshRecord) : undefined;
  if (error && record?.offerStatus !== 'ConfirmLater') return ajaxErrorCall(error);
  // False sets this apart from goToDocuments: for trainees the single button then becomes a
  // disabled "Offer Accepted".
  learn({ offerStatus: 'ConfirmLater', isProceedAccepted: false });
  // Two or more rows end here without mail or message. After a lost reply the list counts as
  // empty, so both still follow.
  if ((reply?.DataList ?? []).length > 1) return;
  void sendAcceptanceMail();
  showAlert(
    { text: 'Thank you for accepting the offer, please update your tentative date of joining.' },
    { title: translateText(messages.subject.offrAccptSuccs) },
  );
}

/** The acceptance is already saved, so candidates need not know if the mail fails. */
function sendAcceptanceMail(): Promise<unknown> {
  const failed = () => console.error('The acceptance mail was not sent');
  return classic('SendEmailOfferAcceptanceToCandidate', {}, { ...inBackground, failed });
}

/** Outside the training workflow, the joining date has to be at least five days ahead. */
function isJoiningTooSoon(): boolean {
  const { isTraining, joining } = candidate();
  if (isTraining || !joining) return false;
  // Part of a day counts as a whole one: 4.2 days become 5 and pass, exactly 4 are refused. Dates
  // in the past give zero or less and are refused too. The server's time is used, so a wrong
  // device clock does not shift the limit.
  const days = Math.ceil((joining.date.getTime() - serverTime()) / 86_400_000);
  if (days >= 5) return false;
  showAlert('joiningDateUpdateNotallowed');
  return true;
}
