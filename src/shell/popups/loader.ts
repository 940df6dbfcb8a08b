// The busy indicator: four balls, and a word for those who do not see them.
import { html } from 'lit-html';
import { say } from '../../app/say';
import { translateText } from '../../app/translation';
import { type Markup, View } from '../../screen/view';

export class LoaderView extends View {
  override template(): Markup {
    return busyBalls();
  }

  /** Most requests are over sooner. */
  protected override onRender(): void {
    this.later(1000, () => say(translateText('Loading')));
  }

  protected override onClose(): void {
    say('');
  }
}

export function busyBalls(): Markup {
  return html`
    <div class="loader_con_h" role="status">
      <i></i><i></i><i></i><i></i>
      <span class="visually-hidden">${translateText('Loading')}</span>
    </div>`;
}
