// The popup in which a candidate accepts the offer, rejects it, or asks to discuss it.
import './offer-decision.css';
import { nothing } from 'lit-html';
import { app } from '../../app/app';
import { moveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { OfferDecision } from '../../contracts/offer';
import { LiveView } from '../../screen/live-view';
import { askToAccept } from '../../service/candidate/ask-to-accept';
import { refreshRecord } from '../../service/candidate/live-record';
import { followAnswer, recordAnswer } from '../../service/candidate/offer-answer';
import { candidate, onCandidateChange } from '../../service/candidate/record';
import { isOfferAsShown } from '../../service/candidate/shown-offer';
import { dropAnswer, keepAnswer, typedAnswer } from '../../service/candidate/unsent-answer';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { classic } from '../../service/wire/frames';
import { lengthError, showError } from '../../shell/field-error';
import { accept, type Decision, decisionRequest, discuss, maxRemarkLength, reject } from './decisions';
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
    const reply = await classic('getRejectionReason', {}, options);
    this.isLoadingReasons = false;
    this.reasons = reply && (reply.DataList ?? []);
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
    if (!decision) return;
    if (decision === accept && !candidate().joining && !(await refreshRecord({ view: this }))) return;
    const fault = this.#check(decision);
    if (fault) {
      showAlert(fault);
      moveFocus(this.find('[aria-invalid]:not(:disabled)'));
      return;
    }
    const reason = decision === reject ? typedAnswer('reject_reason_h') : '';
    const request = decisionRequest(decision, typedAnswer(decision.remarks), reason);
    if (decision === accept && candidate().isAcceptanceFlow) {
      if (!(await isOfferAsShown())) return;
      sessionVars.acceptanceData = { reqData: request };
      // Keeps the remarks until the offer is signed, in case the session expires before that.
      closePopupView(this);
      navigate('appointment');
      return;
    }
    // On home this is labelled as an update of the joining date, so confirm that it also accepts the offer.
    const isUpdate = decision === accept && candidate().offerStatus === 'ConfirmLater';
    if (isUpdate) askToAccept(() => void this.#send(request));
    else await this.#send(request);
  }

  async #send(request: OfferDecision): Promise<void> {
    const answer = await recordAnswer(request);
    if (!answer) return;
    this.closePopup();
    followAnswer(answer);
  }

  /** Shows an error beside each invalid field, and returns the first one for an alert. */
  #check({ mandatory, acceptsBlanks }: Decision): 'MandatoryField' | { text: string } | undefined {
    const faults = Object.entries(mandatory).map(([field, missing]) => {
      const answer = field === 'popup_joiningDate_h' ? (candidate().joining?.text ?? '') : typedAnswer(field);
      const text = acceptsBlanks ? answer : answer.trim();
      const tooLong = lengthError(text, maxRemarkLength);
      const element = this.find(`#${field}`);
      if (element) showError(element, text ? (tooLong ?? '') : translateText(missing));
      return text ? tooLong && { text: tooLong } : 'MandatoryField';
    });
    return faults.find((fault) => !!fault);
  }
}

app.views.acceptRejectPopupView = OfferDecisionView;
