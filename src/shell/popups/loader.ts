// The loading indicator.
import { html } from 'lit-html';
import { announce } from '../../app/announce';
import { translateText } from '../../app/translation';
import { type Markup, View } from '../../screen/view';

export class LoaderView extends View {
  override template(): Markup {
    return loadingIndicator();
  }

  /** Announced only after a second, because most requests are faster. */
  protected override onRender(): void {
    this.later(1000, () => announce(translateText('Loading')));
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
