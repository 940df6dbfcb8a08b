// The last tab: the applicant agrees to the company's terms, which completes the application.
import { html, nothing } from 'lit-html';
import { askConfirmation, showAlert } from '../../app/notices';
import { listText } from '../../app/on-screen';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { type Markup, View } from '../../screen/view';
import { attempt, lookUp } from '../../service/wire/attempt';
import { type CallOptions, inBackground, withoutAlerts } from '../../service/wire/frames';
import { isRefusal } from '../../service/wire/http';
import { recruitmentCall, showFailure } from '../../service/wire/recruitment';
import { Loaded } from '../../shell/loaded';
import { hasUnsavedDetails, savedProgress, saveProgress } from './saved-progress';
import {
  askWhetherApplied,
  completeApplication,
  countCompletedStages,
  hasArrived,
  isSubmitted,
  showStatus,
} from './submission';
import type { ApplicationFrame } from './tab';

/**
 * For an error that leaves open whether the application has arrived, so the text promises neither.
 */
const perhapsReceived = 'Your application may not have been received. Please submit it again.';

/**
 * Leads from the text through the checkbox to the submission. Before sending, it checks for
 * unsaved details and unsent tabs. The saved progress records that a submission has begun, so that
 * a repeated attempt, or a reload after a lost reply, can first find out whether the application
 * has arrived.
 */
export class AcknowledgementView extends View<{ frame: ApplicationFrame }> {
  readonly #text = new Loaded(this, (options) => this.#load(options));
  /**
   * Kept in the view only, so a newly opened tab starts without agreement.
   */
  #agreed = false;
  /** Loaded in the background, because submitting must not depend on it. */
  #stagesBefore?: number;

  constructor(options: { frame: ApplicationFrame }) {
    super(options);
    void this.#text.load();
    // If the count is not there in time, the submission is recorded with `undefined` in its place.
    void countCompletedStages({ ...inBackground, view: this }).then((stages) => {
      this.#stagesBefore = stages;
    });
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
      <p class="soft small">${translateText('This submits your application. You cannot change it afterwards.')}</p>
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

  /**
   * The data may lack a text and still count, as the object itself is truthy. A reason given by
   * the service also suffices, which matches the condition in `template`.
   */
  get #maySubmit(): boolean {
    return this.#agreed && !!(this.#text.data || this.#text.reason);
  }

  /**
   * Changes the button directly, as nothing else on the page depends on the checkbox. A later
   * render arrives at the same state from `#agreed`.
   */
  handleAgreeInp({ target }: Event): void {
    this.#agreed = (target as HTMLInputElement).checked;
    const button = this.find<HTMLButtonElement>('.button');
    if (button) button.disabled = !this.#maySubmit;
  }

  async submitAcknowledgement(): Promise<void> {
    const { frame } = this.options;
    // After this, nothing can be changed.
    if (hasUnsavedDetails()) {
      // The submission ends here, and closing the alert leads to the tab with the details.
      const text = translateText('Your last changes are not saved yet. Please save your details.');
      return void showAlert({ text }, { callBack: () => frame.openTab('basic_details') });
    }
    const unsent = await frame.unsentTabs();
    const [first] = unsent;
    // Waiting for the tabs can take a while. If the applicant has left meanwhile, neither a
    // question nor a submission may follow.
    if (this.closed) return;
    if (!first) return this.#submit();
    const names = listText(unsent.map(({ caption }) => translateText(caption)));
    // Confirming submits without the changes in the named tabs. Otherwise the first of these tabs
    // opens, where the applicant can complete them.
    askConfirmation({
      title: translateText('Not sent yet'),
      message: `${names}: ${translateText('Do you want to submit your application without your last changes?')}`,
      callBack: () => void this.#submit(),
      closePopup: () => frame.openTab(first.id),
    });
  }

  /**
   * After an earlier submission, first asks whether it has arrived, and if so completes the
   * application without another click. The empty object then counts as loaded, whereas `undefined`
   * would not. If it has not arrived, the text is loaded as usual, and the applicant can submit
   * again.
   */
  async #load(options: CallOptions): Promise<{ text?: string } | undefined> {
    if (isSubmitted() && (await hasArrived({ ...options, ...withoutAlerts }))) {
      completeApplication();
      showStatus();
      return {};
    }
    const reply = await recruitmentCall('AcknowledgmentDetails', {}, options);
    return reply && { text: reply.data?.acknowledgmentText };
  }

  async #submit(): Promise<void> {
    // Read before the progress is saved below, which would make the first attempt look like a
    // repeated one.
    const isRepeated = isSubmitted();
    // The page may be closed before the reply.
    if (!isRepeated) saveProgress({ submitted: { stagesBefore: this.#stagesBefore } });
    // There are three outcomes: a reply, an error, or neither. With neither, a first attempt takes
    // back its mark, but a repeated one keeps it, because the earlier request may still have
    // arrived.
    const { reply, error } = await attempt((failed) =>
      recruitmentCall('SubmitAcknowledgment', {}, { failed }),
    );
    if (reply) return this.#tellComplete(reply.message);
    // Nothing was sent, because the device is offline.
    if (!error) return isRepeated ? undefined : saveProgress({ submitted: undefined });
    // Even a clear error says nothing about the earlier attempt, so a repeated submission stays
    // uncertain.
    error.isUncertain ||= isRepeated;
    // Browsers may have repeated the request by themselves, so a refusal does not mean that it has not arrived.
    if (await lookUp(error, hasArrived)) return this.#tellComplete();
    // Once true, this stays true over further attempts, because the saved value is included.
    const mayHaveApplied = error.isUncertain || savedProgress().mayHaveApplied;
    // After an unknown error the mark stays, so the next load or attempt checks for arrival.
    // Otherwise it is removed, and only the possibility of an earlier success is remembered.
    if (!error.isUnknown) saveProgress({ submitted: undefined, mayHaveApplied });
    if (isRefusal(error) && mayHaveApplied) askWhetherApplied(undefined, error.reason);
    else if (error.isUnknown) showAlert({ text: translateText(perhapsReceived) });
    else showFailure(error, { title: translateText(messages.title.error) });
  }

  /**
   * The application is completed before the alert appears, so this does not depend on its being
   * closed. Only the status page waits for that.
   */
  #tellComplete(text?: string): void {
    completeApplication();
    showAlert(text ? { text } : 'acknowledgementAccept', { callBack: showStatus });
  }
}
