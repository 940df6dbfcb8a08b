// The last step: the applicant agrees to what the company has to say, and has applied.
import { html, nothing } from 'lit-html';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { type Markup, View } from '../../screen/view';
import { keepApplication } from '../../service/session/application';
import { recruitmentCall } from '../../service/wire/recruitment';
import { tryAgain } from '../../shell/try-again';
import type { ApplicationFrame } from './tab';
import { forgetWaiting } from './waiting';

export class AcknowledgementView extends View<{ frame: ApplicationFrame }> {
  #state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  #text = '';
  #agreed = false;

  override template(): Markup {
    // Nobody agrees to what could not be read.
    if (this.#state === 'failed') {
      return tryAgain('The text could not be loaded.', () => this.getAcknowledgement());
    }
    return html`<section class="card acknowledgement">
      <h2>${translateText('Acknowledgement')}</h2>
      ${this.#text ? html`<p class="acknowledgement_text">${this.#text}</p>` : nothing}
      <label class="acknowledgement_agree">
        <input type="checkbox" .checked=${this.#agreed} @change=${this.handleAgreeInp} />
        ${translateText('I Agree')}
      </label>
      <button
        type="button"
        class="button wide"
        ?disabled=${!this.#agreed || this.#state !== 'ready'}
        @click=${this.submitAcknowledgement}
      >
        ${translateText('Submit basic information & proceed')}
      </button>
    </section>`;
  }

  protected override onRender(): void {
    if (this.#state === 'new') void this.getAcknowledgement();
  }

  async getAcknowledgement(): Promise<void> {
    this.#state = 'loading';
    const reply = await recruitmentCall('AcknowledgmentDetails', {}, { view: this });
    if (this.closed) return;
    this.#state = reply ? 'ready' : 'failed';
    this.#text = reply?.data?.acknowledgmentText ?? '';
    this.render();
  }

  handleAgreeInp({ target }: Event): void {
    this.#agreed = (target as HTMLInputElement).checked;
    const button = this.find<HTMLButtonElement>('.button');
    if (button) button.disabled = !this.#agreed;
  }

  async submitAcknowledgement(): Promise<void> {
    const reply = await recruitmentCall('SubmitAcknowledgment', {}, { view: this, keepRefusal: true });
    if (!reply) return;
    const { code, message } = reply;
    if (!code) return void showAlert(message ? { text: message } : 'somethingwentwrong', {}, 'error');
    forgetWaiting();
    if (sessionVars.mRecruitment) sessionVars.mRecruitment.applied = true;
    keepApplication();
    showAlert(message ? { text: message } : 'acknowledgementAccept', {
      callBack: () => {
        sessionVars.fromPage = 'acknowledgement';
        navigate('candidateStageStatus', { replace: true });
      },
    });
  }
}
