// The popup in which a candidate accepts the offer, rejects it, or asks to discuss it.
import './offer-decision.css';
import { nothing } from 'lit-html';
import { app } from '../../app/app';
import { moveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { closePopupView, type PopupOptions, showPopup } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { Acceptance, SeenOffer } from '../../contracts/offer';
import type { Request } from '../../contracts/operations';
import { LiveView } from '../../screen/live-view';
import { askToAccept } from '../../service/candidate/ask-to-accept';
import { followAnswer, recordAnswer } from '../../service/candidate/offer-answer';
import { candidate, onCandidateChange } from '../../service/candidate/record';
import { decideAsShown } from '../../service/candidate/shown-offer';
import { dropAnswer, keepAnswer, typedAnswer } from '../../service/candidate/unsent-answer';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { classic, rowsOf } from '../../service/wire/frames';
import { lengthError, showError } from '../../shell/field-error';
import {
  accept,
  type Decision,
  decisionRequest,
  discuss,
  maxRemarkLength,
  noJoiningDate,
  reject,
} from './decisions';
import { decisionForm } from './offer-decision-template';
import { TrainingForm } from './training-form';

export interface DecisionOptions extends PopupOptions {
  target?: string;
}

const decisions: Record<string, Decision> = { accept, reject, discuss };

interface Reason {
  ID: string;
  Reason: string;
}

export class OfferDecisionView extends LiveView<DecisionOptions> {
  readonly decision?: Decision;
  /** Used in the training workflow, where an acceptance includes a batch. */
  readonly training?: TrainingForm;
  /** The reasons for a rejection, once they have been loaded. */
  reasons?: readonly Reason[];
  isLoadingReasons = true;
  #started = false;
  /** It may change while the popup is open. */
  readonly #status = candidate().offerStatus;

  constructor(options: DecisionOptions = {}) {
    super(options);
    checkSessionActiveOrNot();
    const { target = '' } = options;
    const decision = decisions[target];
    if (decision && (decision !== accept || !candidate().isTraining)) this.decision = decision;
    else this.training = new TrainingForm(this, target);
    this.el.addEventListener('input', (event) => {
      keepAnswer(event);
      showError(event.target as HTMLElement, '');
    });
    onCandidateChange(this, () => this.render());
    // Deferred, so that an alert of this request opens after the popup itself.
    if (this.decision === reject) setTimeout(() => void this.getRejectReasons());
  }

  override template() {
    return this.decision ? decisionForm(this, this.decision) : (this.training?.template() ?? nothing);
  }

  protected override onRender(): void {
    if (this.#started) return;
    this.#started = true;
    void this.training?.start();
  }

  closePopup(): void {
    dropAnswer(this);
    closePopupView(this);
  }

  async getRejectReasons(): Promise<void> {
    this.isLoadingReasons = true;
    this.render();
    const options = { view: this, loader: false };
    this.reasons = rowsOf(await classic('getRejectionReason', {}, options));
    this.isLoadingReasons = false;
    if (!this.closed) this.render();
  }

  /** Enter accepts, matching the "send" key on phone keyboards; Shift+Enter starts a new line. */
  doneHandling(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.shiftKey) return;
    event.preventDefault();
    void this.confirmAction();
  }

  async confirmAction(event?: Event): Promise<void> {
    event?.preventDefault();
    const { decision } = this;
    if (!decision || this.#hasFault(decision)) return;
    const reason = decision === reject ? typedAnswer('reject_reason_h') : '';
    const request = decisionRequest(decision, typedAnswer(decision.remarks), reason);
    const isAcceptance = !request.IsReject && !request.IsDiscuss;
    await decideAsShown(
      (seen) => (isAcceptance ? this.#accept(request, seen) : this.#send({ ...request, ...seen })),
      { status: this.#status, isRejection: !isAcceptance },
    );
  }

  async #accept(request: Acceptance, seen: SeenOffer): Promise<void> {
    const { isTraining, joining, isAcceptanceFlow, offerStatus } = candidate();
    // Trainees have another form.
    if (isTraining) return void showPopup('acceptRejectPopupView', { target: 'accept' });
    const send = (offer: SeenOffer) => this.#send({ ...request, ...offer });
    if (!joining) {
      this.#showError('popup_joiningDate_h', translateText(noJoiningDate));
      showAlert('MandatoryField');
    } else if (isAcceptanceFlow) {
      sessionVars.acceptanceData = { reqData: request };
      // Keeps the remarks until the offer is signed, in case the session expires before that.
      closePopupView(this);
      navigate('appointment');
    }
    // On home this is labelled as an update of the joining date, so confirm that it also accepts the offer.
    else if (offerStatus === 'ConfirmLater') askToAccept(() => void decideAsShown(send));
    else await send(seen);
  }

  async #send(request: Request<'SaveOfferedDetails'>): Promise<void> {
    const answer = await recordAnswer(request);
    if (!answer) return;
    this.closePopup();
    followAnswer(answer);
  }

  /** Shows an error beside each invalid field, and an alert for the first one. */
  #hasFault({ mandatory, acceptsBlanks }: Decision): boolean {
    const faults = Object.entries(mandatory).map(([field, missing]) => {
      const answer = typedAnswer(field);
      const text = acceptsBlanks ? answer : answer.trim();
      const tooLong = lengthError(text, maxRemarkLength);
      this.#showError(field, text ? (tooLong ?? '') : translateText(missing));
      return text ? tooLong && { text: tooLong } : 'MandatoryField';
    });
    const fault = faults.find((found) => !!found);
    if (fault) showAlert(fault);
    if (fault) moveFocus(this.find('[aria-invalid]'));
    return !!fault;
  }

  #showError(field: string, text: string): void {
    const element = this.find(`#${field}`);
    if (element) showError(element, text);
  }
}

app.views.acceptRejectPopupView = OfferDecisionView;
