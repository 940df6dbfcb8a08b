// The loading indicator.
import { html, nothing } from 'lit-html';
import { announce } from '../../app/announce';
import { translateText } from '../../app/translation';
import { type Markup, View } from '../../screen/view';

const slow = 'This is taking longer than usual. Please wait.';

export class LoaderView extends View {
  #isSlow = false;

  override template(): Markup {
    return html`${loadingIndicator()} ${this.#isSlow ? html`<p class="patience">${translateText(slow)}</p>` : nothing}`;
  }

  protected override onRender(): void {
    if (this.#isSlow) return;
    // Only after a second, because most requests are faster.
    this.later(1000, () => announce(translateText('Loading')));
    // A change cannot be cancelled, and a dead line is only given up after a minute.
    this.later(10_000, () => {
      this.#isSlow = true;
      this.render();
      announce(translateText(slow));
    });
  }

  protected override onClose(): void {
    announce('');
  }
}

export function loadingIndicator(): Markup {
  return html`
    <div class="loader_con_h" role="status">
      <i></i><i></i><i></i><i></i>
      <span class="visually-hidden">${translateText('Loading')}</span>
    </div>`;
}
