// The popup in which a candidate accepts the offer, rejects it, or asks to discuss it.
import './offer-decision.css';
import { nothing } from 'lit-html';
import { app } from '../../app/app';
import { moveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { translateDate } from '../../app/on-screen';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { OfferDecision } from '../../contracts/home';
import { View } from '../../screen/view';
import { askToAccept } from '../../service/candidate/ask-to-accept';
import { followAnswer, recordAnswer } from '../../service/candidate/offer-answer';
import { candidate, onCandidateChange } from '../../service/candidate/record';
import { dropAnswer, keepAnswer, restoreAnswer } from '../../service/candidate/unsent-answer';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { classic } from '../../service/wire/frames';
import { lengthError, showError } from '../../shell/field-error';
import { accept, type Decision, decisionRequest, discuss, maxRemarkLength, reject } from './decisions';
import { keepPopup, keepPopupOnFailure } from './failures';
import { decisionForm } from './offer-decision-template';
import { TrainingForm } from './training-form';

export interface DecisionOptions extends PopupOptions {
  target?: string;
}

const decisions: Record<string, Decision> = { accept, reject, discuss };

export class OfferDecisionView extends View<DecisionOptions> {
  readonly decision?: Decision;
  /** Used in the training workflow, where an acceptance includes a batch. */
  readonly training?: TrainingForm;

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
    onCandidateChange(this, () => this.#writeJoiningDate());
    // Deferred, so that an alert of this request opens after the popup itself.
    if (this.decision === reject) setTimeout(() => void this.getRejectReasons());
  }

  override template() {
    return this.decision ? decisionForm(this, this.decision) : (this.training?.template() ?? nothing);
  }

  protected override onRender(): void {
    restoreAnswer(this);
    void this.training?.fillIn();
  }

  #writeJoiningDate(): void {
    const day = this.find<HTMLInputElement>('.popup_joiningDate_h');
    if (day) day.value = translateDate(candidate().joining?.text);
  }

  closePopup(): void {
    dropAnswer(this);
    closePopupView(this);
  }

  async getRejectReasons(): Promise<void> {
    this.#showReasons('waiting');
    const reply = await classic(
      'getRejectionReason',
      {},
      { view: this, loader: false, ...keepPopupOnFailure },
    );
    for (const { ID, Reason } of reply?.DataList ?? []) {
      const option = document.createElement('option');
      option.value = ID;
      option.textContent = Reason;
      this.find('.reject_reason_h')?.append(option);
    }
    if (reply) restoreAnswer(this);
    this.#showReasons(reply ? 'there' : 'missing');
  }

  #showReasons(state: 'waiting' | 'missing' | 'there'): void {
    for (const note of ['waiting', 'missing']) {
      this.find(`.reasons_${note}`)?.toggleAttribute('hidden', note !== state);
    }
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
    const fault = this.#check(decision);
    if (fault) {
      showAlert(fault, keepPopup);
      moveFocus(this.find('[aria-invalid]:not(:disabled)'));
      return;
    }
    const [remarks = '', reason = ''] = ['textarea', 'select'].map((field) => this.#value(field));
    const request = decisionRequest(decision, remarks, reason);
    if (decision === accept && candidate().isAcceptanceFlow) {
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
    const answer = await recordAnswer(request, keepPopup);
    if (!answer) return;
    this.closePopup();
    followAnswer(answer);
  }

  /** Shows an error beside each invalid field, and returns the first one for an alert. */
  #check({ mandatory, acceptsBlanks }: Decision): 'MandatoryField' | { text: string } | undefined {
    const faults = Object.entries(mandatory).map(([hook, missing]) => {
      const text = acceptsBlanks ? this.#value(`.${hook}`) : this.#value(`.${hook}`).trim();
      const tooLong = lengthError(text, maxRemarkLength);
      const field = this.find(`.${hook}`);
      if (field) showError(field, text ? (tooLong ?? '') : translateText(missing));
      return text ? tooLong && { text: tooLong } : 'MandatoryField';
    });
    return faults.find((fault) => !!fault);
  }

  #value(selector: string): string {
    return this.find<HTMLInputElement>(selector)?.value ?? '';
  }
}

app.views.acceptRejectPopupView = OfferDecisionView;
