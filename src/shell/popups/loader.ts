// The loading indicator.
import { html } from 'lit-html';
import { say } from '../../app/say';
import { translateText } from '../../app/translation';
import { type Markup, View } from '../../screen/view';

export class LoaderView extends View {
  override template(): Markup {
    return loadingIndicator();
  }

  /** Announced only after a second, because most requests are faster. */
  protected override onRender(): void {
    this.later(1000, () => say(translateText('Loading')));
  }

  protected override onClose(): void {
    say('');
  }
}

export function loadingIndicator(): Markup {
  return html`
    <div class="loader_con_h" role="status">
      <i></i><i></i><i></i><i></i>
      <span class="visually-hidden">${translateText('Loading')}</span>
    </div>`;
}
