// Where the company has placed somebody: branch, grade, cost centre, under whatever names it uses. To be read only.
import { html } from 'lit-html';
import { translateText } from '../../app/translation';
import type { OwnScreen } from '../../kit/section';
import { type Markup, View } from '../../screen/view';
import { classic } from '../../service/wire/frames';
import { tryAgain } from '../../shell/try-again';

class Attributes extends View {
  #state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  #attributes: [name: string, value: string][] = [];

  override template(): Markup {
    if (this.#state === 'failed') return tryAgain('Your details could not be loaded.', () => this.load());
    if (this.#state !== 'ready')
      return html`<p class="empty" role="status">${translateText('Loading your details …')}</p>`;
    if (!this.#attributes.length)
      return html`<p class="empty">${translateText('Nothing has been entered here yet.')}</p>`;
    return html`<div class="card record-card attribute_form_content_h">
      <dl>
        ${this.#attributes.map(([name, value]) => html`<div><dt>${translateText(name)}</dt><dd>${value}</dd></div>`)}
      </dl>
    </div>`;
  }

  protected override onRender(): void {
    if (this.#state === 'new') void this.load();
  }

  async load(): Promise<void> {
    this.#state = 'loading';
    this.render();
    const reply = await classic('GetCandidateAttributeLevelInfo', {}, { view: this });
    if (this.closed) return;
    this.#state = reply ? 'ready' : 'failed';
    this.#attributes = Object.entries(reply?.DataList?.[0] ?? {});
    this.render();
  }
}

export const attributes: OwnScreen = {
  code: 'attributes_tab',
  name: 'attributes',
  open: () => new Attributes(),
};
