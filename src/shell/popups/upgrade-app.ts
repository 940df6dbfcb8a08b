// Asks the user to update the application. The update can be optional or mandatory.
import { html, nothing } from 'lit-html';
import { app } from '../../app/app';
import { type Answered, closePopupView, type PopupOptions } from '../../app/popups';
import { session } from '../../app/session';
import { translateKnown, translateText } from '../../app/translation';
import { deployment } from '../../config/deployment';
import { device } from '../../device/device';
import { type Markup, View } from '../../screen/view';
import { card } from './card';

export interface UpgradeOptions extends PopupOptions {
  Title?: string;
  Message?: string;
  /** 3 shows no buttons at all. Any other truthy value shows only "Upgrade Now". */
  forceUpgrade?: boolean | number;
}

export class UpgradeAppView extends View<UpgradeOptions> implements Answered {
  readonly kind = 'alert';

  override template(): Markup {
    const { Title = 'Mandatory Update', Message = '', forceUpgrade } = this.options;
    return card(
      { title: translateKnown(Title), urgent: true },
      html`<div class="upgrademessage_h">${translateKnown(Message)}</div>`,
      forceUpgrade === 3 ? nothing : this.#buttons(!forceUpgrade),
    );
  }

  /** Can only be closed with its own buttons. */
  leave(): void {}

  #buttons(isOptional: boolean): Markup {
    return html`
      <button type="button" class="button quiet" ?hidden=${!isOptional} @click=${() => closePopupView(this)}>
        ${translateText('Upgrade Later')}
      </button>
      <button type="button" class="button" @click=${openStore}>${translateText('Upgrade Now')}</button>`;
  }
}

function openStore(): void {
  const page = deployment.storePages[session.device.iOS ? 'ios' : 'android'];
  if (device.openWindow) device.openWindow(page, '_system', '');
  else open(page, '_blank', 'noopener');
}

app.views.upgradeApp = UpgradeAppView;
