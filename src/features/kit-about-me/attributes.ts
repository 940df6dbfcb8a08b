// Where the company has placed somebody: branch, grade, cost centre and so on, with the company's own labels.
// Read-only.
import { html } from 'lit-html';
import { translateText } from '../../app/translation';
import { yesOrNo } from '../../kit/cards';
import type { CustomScreen } from '../../kit/section';
import { type Markup, View } from '../../screen/view';
import { classic } from '../../service/wire/frames';
import { Loaded } from '../../shell/loaded';

/**
 * The labels are not known in advance: whatever the service names in its first row becomes a line
 * of the list.
 */
class Attributes extends View {
  readonly #reply = new Loaded(this, (options) => classic('GetCandidateAttributeLevelInfo', {}, options));

  constructor() {
    super();
    // Nothing else in this class starts or repeats the load, so the view relies on this call for
    // its data.
    this.#reply.keepUpToDate();
  }

  override template(): Markup {
    const { data, failed } = this.#reply;
    // Asked before the data, as a failed load may have none and would otherwise look like one
    // still running.
    if (failed) return this.#reply.orTryAgain('The details could not be loaded.');
    if (!data) return html`<p class="empty" role="status">${translateText('Loading the details …')}</p>`;
    const attributes = Object.entries(data.DataList?.[0] ?? {});
    // Reached both by a reply without rows and by one with an empty row.
    if (!attributes.length)
      return html`<p class="empty">${translateText('Nothing has been entered here yet.')}</p>`;
    return html`<div class="card record-card attribute_form_content_h">
      <dl class="two-columns">
        ${attributes.map(([name, value]) => html`<div><dt>${translateText(name)}</dt><dd>${typeof value === 'boolean' ? yesOrNo(value) : value}</dd></div>`)}
      </dl>
    </div>`;
  }
}

export const attributes: CustomScreen = {
  code: 'attributes_tab',
  name: 'attributes',
  // Each opening gets a view of its own, with its own load.
  open: () => new Attributes(),
};
