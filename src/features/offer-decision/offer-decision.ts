// The popup in which a candidate accepts or rejects the offer.
import './offer-decision.css';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import type { OfferDecision } from '../../contracts/home';
import { View } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { storedFlag } from '../../service/session/offer-status';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic } from '../../service/wire/frames';
import { accept, type Decision, decisionRequest, recordedDecision, reject } from './decisions';
import { decisionForm, trainingForm } from './offer-decision-template';
import { dropAnswer, keepAnswer, restoreAnswer } from './unsent-answer';

declare module '../../app/session' {
  interface SessionVars {
    /** An acceptance on its way to be confirmed by signature or video. */
    acceptanceData?: { reqData: OfferDecision };
  }
}

export interface DecisionOptions extends PopupOptions {
  target?: string;
}

/** Whatever goes wrong, the popup stays with what was typed. */
const keepPopup = { keepPopup: true };
const failures = {
  offline: () => void showAlert('networkError', keepPopup),
  failed: (error: { status: number }) => ajaxErrorCall(error, keepPopup),
};

export class OfferDecisionView extends View<DecisionOptions> {
  /** Without one it is the training workflow's decision. */
  readonly decision?: Decision;

  constructor(options: DecisionOptions = {}) {
    super(options);
    checkSessionActiveOrNot();
    if (options.target === 'reject') this.decision = reject;
    if (options.target === 'accept' && !storedFlag('IsTraining')) this.decision = accept;
    this.el.addEventListener('input', keepAnswer);
    // An alert of this request has to come after the popup itself.
    if (this.decision === reject) setTimeout(() => void this.getRejectReasons());
  }

  override template() {
    return this.decision ? decisionForm(this, this.decision) : trainingForm(this);
  }

  protected override onRender(): void {
    restoreAnswer(this);
  }

  closePopup(): void {
    dropAnswer(this);
    closePopupView(this);
  }

  async getRejectReasons(): Promise<void> {
    this.#showReasons('waiting');
    const reply = await classic('getRejectionReason', {}, { view: this, loader: false, ...failures });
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

  /** Enter sends, as the keyboard's own key promises; with Shift it begins a line. */
  doneHandling(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.shiftKey || event.isComposing) return;
    event.preventDefault();
    void this.confirmAction();
  }

  async confirmAction(event?: Event): Promise<void> {
    event?.preventDefault();
    const { decision } = this;
    if (!decision) return;
    if (!this.#isComplete(decision)) {
      showAlert('MandatoryField', keepPopup);
      return;
    }
    const [remarks = '', reason = ''] = ['textarea', 'select'].map((field) => this.#value(field));
    const request = decisionRequest(decision, remarks, reason);
    if (decision === accept && currentUser()?.get('isAcceptanceFlow')) {
      sessionVars.acceptanceData = { reqData: request };
      closePopupView(this);
      navigate('appointment');
      return;
    }
    const reply = await classic('SaveOfferedDetails', request, failures);
    if (!reply) return;
    const recorded = await recordedDecision(decision, reply.DataList?.[0]?.Status);
    if (!recorded) {
      showAlert('somethingwentwrong', keepPopup);
      return;
    }
    this.closePopup();
    recorded.follow();
  }

  /** Says beside each empty field what is missing there. */
  #isComplete({ mandatory, blanksCount }: Decision): boolean {
    const text = (hook: string) => (blanksCount ? this.#value(`.${hook}`) : this.#value(`.${hook}`).trim());
    const empty = Object.keys(mandatory).filter((hook) => !text(hook));
    for (const hook of Object.keys(mandatory)) {
      const missing = empty.includes(hook);
      this.find(`.${hook}`)?.setAttribute('aria-invalid', String(missing));
      this.find(`#${hook}_error`)?.toggleAttribute('hidden', !missing);
    }
    return !empty.length;
  }

  #value(selector: string): string {
    return this.find<HTMLInputElement>(selector)?.value ?? '';
  }
}

app.views.acceptRejectPopupView = OfferDecisionView;
