// The last tab: the applicant agrees to the company's terms, which completes the application.
import { html, nothing } from 'lit-html';
import { askConfirmation, showAlert } from '../../app/notices';
import { listText } from '../../app/on-screen';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { isYes } from '../../lib/flags';
import { type Markup, View } from '../../screen/view';
import { saveApplication } from '../../service/session/saved-application';
import { attempt } from '../../service/wire/attempt';
import { type CallOptions, inBackground, withoutAlerts } from '../../service/wire/frames';
import { recruitmentCall } from '../../service/wire/recruitment';
import { Loaded } from '../../shell/loaded';
import { findLoginId } from './own-login';
import { hasUnsavedDetails, rememberApplied } from './saved-progress';
import type { ApplicationFrame } from './tab';

export class AcknowledgementView extends View<{ frame: ApplicationFrame }> {
  readonly #text = new Loaded(this, async (options) => {
    const reply = await recruitmentCall('AcknowledgmentDetails', {}, options);
    return reply && { text: reply.data?.acknowledgmentText };
  });
  readonly #stagesBefore = this.#countCompletedStages(inBackground);
  #agreed = false;

  constructor(options: { frame: ApplicationFrame }) {
    super(options);
    void this.#text.load();
    // Continues uploads from before a reload, so that there is nothing to wait for on submission.
    void options.frame.unsentTabs();
  }

  override template(): Markup {
    const { data, reason } = this.#text;
    const failure = this.#text.orTryAgain('The text could not be loaded.');
    // Nobody should agree to a text that they have not seen, unless the service has none.
    if (this.#text.failed && !reason) return failure;
    return html`<section class="card acknowledgement">
      <h2>${translateText('Acknowledgement')}</h2>
      ${failure}
      ${data?.text ? html`<p class="acknowledgement_text">${data.text}</p>` : nothing}
      <label class="acknowledgement_agree">
        <input type="checkbox" .checked=${this.#agreed} @change=${this.handleAgreeInp} />
        ${translateText('I Agree')}
      </label>
      <button
        type="button"
        class="button wide"
        ?disabled=${!this.#maySubmit}
        @click=${this.submitAcknowledgement}
      >
        ${translateText('Submit basic information & proceed')}
      </button>
    </section>`;
  }

  get #maySubmit(): boolean {
    return this.#agreed && !!(this.#text.data || this.#text.reason);
  }

  handleAgreeInp({ target }: Event): void {
    this.#agreed = (target as HTMLInputElement).checked;
    const button = this.find<HTMLButtonElement>('.button');
    if (button) button.disabled = !this.#maySubmit;
  }

  async submitAcknowledgement(): Promise<void> {
    const { frame } = this.options;
    // After this, nothing can be changed.
    if (hasUnsavedDetails()) {
      const text = translateText('Your last changes are not saved yet. Please save your details.');
      return void showAlert({ text }, { callBack: () => frame.openTab('basic_details') });
    }
    const unsent = await frame.unsentTabs();
    const [first] = unsent;
    if (this.closed) return;
    if (!first) return this.#submit();
    const names = listText(unsent.map(({ caption }) => translateText(caption)));
    askConfirmation({
      title: translateText('Not sent yet'),
      message: `${names}: ${translateText('Do you want to submit your application without your last changes?')}`,
      callBack: () => void this.#submit(),
      closePopup: () => frame.openTab(first.id),
    });
  }

  async #submit(): Promise<void> {
    const { reply, error } = await attempt((failed) =>
      recruitmentCall('SubmitAcknowledgment', {}, { view: this, failed }),
    );
    if (!reply && !error) return;
    const isAccepted = !error || (error.isUncertain && (await this.#hasNewStage()));
    if (this.closed) return;
    if (!isAccepted) {
      return void showAlert(error.reason ? { text: error.reason } : 'somethingwentwrong', {}, 'error');
    }
    rememberApplied();
    if (sessionVars.mRecruitment) sessionVars.mRecruitment.applied = true;
    saveApplication();
    // Applicants may close the page at the alert, and the ID is known only to this session.
    void findLoginId(inBackground);
    showAlert(reply?.message ? { text: reply.message } : 'acknowledgementAccept', {
      callBack: () => {
        sessionVars.fromPage = 'acknowledgement';
        navigate('candidateStageStatus', { replace: true });
      },
    });
  }

  /** If the reply was lost, a newly completed stage shows that the submission has arrived. */
  async #hasNewStage(): Promise<boolean> {
    const before = await this.#stagesBefore;
    const now = before !== undefined && (await this.#countCompletedStages(withoutAlerts));
    return !!now && now > before;
  }

  async #countCompletedStages(how: CallOptions): Promise<number | undefined> {
    const reply = await recruitmentCall('ApplicationStageStatus', {}, { view: this, ...how });
    return (
      reply && (reply.data?.applicationStageDetails ?? []).filter((stage) => isYes(stage?.status)).length
    );
  }
}
