// The tab for the details that the company asks for. Saving them registers the applicant and opens a session.
import { html } from 'lit-html';
import { translateText } from '../../app/translation';
import { specOfRow } from '../../kit/controls/spec';
import { noFields } from '../../kit/screens/no-fields';
import { RecordForm } from '../../kit/screens/record-form';
import { Region } from '../../screen/region';
import { type Markup, View } from '../../screen/view';
import { type CallOptions, withoutAlerts } from '../../service/wire/frames';
import { applicantId, currentJob, recruitmentCall } from '../../service/wire/recruitment';
import { Loaded } from '../../shell/loaded';
import { detailsKind } from './details-kind';
import { type Detail, detailsIn } from './field-rows';
import { detailsDraft, savedProgress, saveProgress } from './saved-progress';
import { loadSecondLanguage } from './second-language';
import { askWhetherApplied, countCompletedStages } from './submission';
import type { ApplicationFrame } from './tab';

/**
 * Loads the field configuration as soon as it is created, then shows a RecordForm in a region of
 * its own. After the form has saved, #goOn decides whether to open the next tab at once or first
 * ask about an earlier application.
 */
export class BasicDetailsView extends View<{ frame: ApplicationFrame }> {
  readonly #details = new Loaded(this, (options) => this.fetchItemsToRender(options));
  /**
   * The element is looked up through a function, because the template draws it only once there are
   * fields.
   */
  readonly #form = new Region(() => this.find('.basicDetailsForm'));
  /** On another device: the service knows them, but nothing has been sent from here. */
  readonly #mayHaveApplied = !!applicantId() && !savedProgress().sentAttributes;

  constructor(options: { frame: ApplicationFrame }) {
    super(options);
    void this.#details.load();
  }

  override template(): Markup {
    // Undefined data means still loading, while an empty list means that the company asks for no
    // fields. The failure is tested first, as it may leave the data undefined too.
    const { data, failed } = this.#details;
    if (failed) return this.#details.orTryAgain('The form could not be loaded.');
    if (!data) return html`<p class="empty" role="status">${translateText('Loading the details …')}</p>`;
    return data.length ? html`<div class="basicDetailsForm"></div>` : noFields();
  }

  protected override onRender(): void {
    const { data } = this.#details;
    // Same condition as in the template: without fields there is no .basicDetailsForm element to
    // show the form in.
    if (data?.length) this.#form.show(this.#formOf(data));
  }

  protected override onClose(): void {
    this.#form.close();
  }

  async fetchItemsToRender(options: CallOptions): Promise<Detail[] | undefined> {
    const { subscriptionName } = currentJob();
    // Both run at the same time, and the details are returned only when both have finished. The
    // result of loadSecondLanguage is not used here.
    const [reply] = await Promise.all([
      recruitmentCall('GetProfileFieldConfigNew', { subscriptionName }, options),
      loadSecondLanguage(),
    ]);
    // Without a reply this gives undefined rather than an empty list, which the template would
    // show as having no fields.
    return reply && detailsIn(reply.data);
  }

  /**
   * The same details supply the kind, which says how to load, check and save, and the specs, which
   * say what to draw. A row without a spec is left out, because flatMap drops the empty list.
   */
  #formOf(details: readonly Detail[]): RecordForm {
    const kind = detailsKind(details);
    return new RecordForm({
      kind,
      specs: details.flatMap(({ row }) => specOfRow(row, kind.fields) ?? []),
      step: {
        draftSlot: detailsDraft,
        saveLabel: 'Save And Go Next',
        next: () => void this.#goOn(),
      },
    });
  }

  async #goOn(): Promise<void> {
    const { frame } = this.options;
    // Only for a hint, so nobody has to wait for a service that is out of order.
    const call = { ...withoutAlerts, view: this };
    // The service is asked only if an earlier application is possible. Otherwise the count is 0
    // and the next tab opens directly.
    const stages = this.#mayHaveApplied ? await countCompletedStages(call) : 0;
    // The view may have been closed during the wait. Going on would then change the tab under an
    // applicant who has already left.
    if (this.closed) return;
    if (this.#mayHaveApplied) saveProgress({ mayHaveApplied: true });
    // With at least one completed stage the applicant is asked first, and the change of tab is
    // handed over as a callback.
    if (stages) askWhetherApplied(() => frame.goToNextTab());
    else frame.goToNextTab();
  }
}
