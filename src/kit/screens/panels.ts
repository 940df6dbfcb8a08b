// Several kinds of records on one tab: one panel each, of which one can be open.
import './panels.css';
import { html, nothing } from 'lit-html';
import down from 'lucide-static/icons/chevron-down.svg?raw';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { Region } from '../../screen/region';
import { type Markup, View } from '../../screen/view';
import { type MarkedPart, Marks } from './marks';

interface Panel extends MarkedPart {
  name: string;
  title: string;
  open(): View;
}

export class Panels extends View<{ panels: readonly Panel[]; note?: string }> {
  /**
   * Passed as a function because the element differs with the open panel, and there is none while
   * all are closed.
   */
  readonly #content = new Region(() => this.find('.panel[data-open] > .panel-content'));
  readonly #marks = new Marks(
    this,
    () => this.options.panels,
    () => this.options.panels.findIndex(({ name }) => name === this.#open?.name),
  );
  #open?: Panel;

  override template(): Markup {
    const { panels, note } = this.options;
    return html`
      ${note ? html`<p class="panels-note">${translateText(note)}</p>` : nothing}
      <div class="panels">
        ${panels.map((panel) => {
          const open = panel === this.#open;
          return html`<section class="panel" ?data-open=${open} data-name=${panel.name}>
            <h2>
              <button type="button" aria-expanded=${open} @click=${() => this.toggle(panel)}>
                ${translateText(panel.title)}
                ${this.#marks.template}
                ${icon(down)}
              </button>
            </h2>
            <div class="panel-content"></div>
          </section>`;
        })}
      </div>`;
  }

  protected override onRender(): void {
    // The screen goes first, so that its requests are out before the marks ask for theirs and can
    // share them.
    if (this.#open) this.#content.show(this.#open.open());
    this.#marks.show();
  }

  protected override onClose(): void {
    this.#content.close();
  }

  toggle(panel: Panel): void {
    // Closed while data-open still points at the old panel; after render() the selector would find
    // the new one or none.
    this.#content.close();
    // Tapping the open panel closes it; tapping another one switches over, so two are never open
    // together.
    this.#open = panel === this.#open ? undefined : panel;
    this.render();
    const heading = this.find(`[data-name="${CSS.escape(panel.name)}"] button`);
    heading?.focus();
    // Opening or closing a panel can shift the headings; this scrolls only as far as needed to
    // show the tapped one.
    heading?.scrollIntoView({ block: 'nearest' });
  }
}
