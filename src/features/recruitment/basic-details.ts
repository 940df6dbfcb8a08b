// The details that the company asks of an applicant. Saving them makes the applicant known to the service.
import { html } from 'lit-html';
import { isLoggedIn } from '../../app/person';
import { translateText } from '../../app/translation';
import { specOfRow } from '../../kit/controls/spec';
import { noFields } from '../../kit/screens/no-fields';
import { RecordForm } from '../../kit/screens/record-form';
import { Region } from '../../screen/region';
import { type Markup, View } from '../../screen/view';
import { currentJob, recruitmentCall } from '../../service/wire/recruitment';
import { tryAgain } from '../../shell/try-again';
import { detailsKind } from './details-kind';
import { type Detail, detailsIn } from './field-rows';
import { loadSecondLanguage } from './second-language';
import type { ApplicationFrame } from './tab';
import { detailsDraft } from './waiting';

export class BasicDetailsView extends View<{ frame: ApplicationFrame }> {
  #state: 'new' | 'loading' | 'failed' | 'empty' | 'ready' = 'new';
  readonly #form = new Region(() => this.find('.basicDetailsForm'));

  override template(): Markup {
    if (this.#state === 'failed')
      return tryAgain('The form could not be loaded.', () => this.fetchItemsToRender());
    if (this.#state === 'empty') return noFields();
    return this.#state === 'ready'
      ? html`<div class="basicDetailsForm"></div>`
      : html`<p class="empty" role="status">${translateText('Loading your details …')}</p>`;
  }

  protected override onRender(): void {
    if (this.#state === 'new') void this.fetchItemsToRender();
  }

  protected override onClose(): void {
    this.#form.close();
  }

  async fetchItemsToRender(): Promise<void> {
    this.#state = 'loading';
    const { subscriptionName } = currentJob();
    const [reply] = await Promise.all([
      recruitmentCall('GetProfileFieldConfigNew', { subscriptionName }, { view: this }),
      loadSecondLanguage(),
    ]);
    if (this.closed) return;
    const details = detailsIn(reply?.data);
    this.#state = !reply ? 'failed' : details.length ? 'ready' : 'empty';
    this.render();
    if (this.#state !== 'ready') return;
    this.#form.show(this.#formOf(details));
  }

  #formOf(details: readonly Detail[]): RecordForm {
    const kind = detailsKind(details);
    const { frame } = this.options;
    const form = new RecordForm({
      kind,
      specs: details.flatMap(({ row }) => specOfRow(row, kind.fields) ?? []),
      draftPlace: detailsDraft,
      saveLabel: 'Save And Go Next',
      // Where the answer was lost, the session was too: the same details, saved once more, bring it.
      next: () => (isLoggedIn() ? frame.goToNextTab() : void form.save()),
    });
    return form;
  }
}
