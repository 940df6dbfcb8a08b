// My Profile: the sections of the joining kit, and which of them are complete.
import { html } from 'lit-html';
import printer from 'lucide-static/icons/printer.svg?raw';
import { App, app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { configurationFor, openTab } from '../../kit/configuration';
import { configuredTiles, fixedTiles, type KitTile } from '../../kit/kit-tiles';
import { printJoiningKit } from '../../kit/print-kit';
import { KitHub } from '../../kit/screens/hub';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';

abstract class MyProfileView extends KitHub {
  override template(): Markup {
    return html`<div class="page kit-hub">
      ${this.statusNote()}
      <p class="soft">${translateText('Please fill following forms before proceeding.')}</p>
      <ul id="myProfileSection" class="ways">${this.tileList()}</ul>
      <button type="button" class="button wide quiet print_joining_kit_h" @click=${this.printJoiningKit}>
        ${icon(printer)} ${translateText('Print Joining Kit')}
      </button>
    </div>`;
  }

  navigateToForms = ({ route, tabId }: KitTile): void => {
    if (tabId) openTab(tabId);
    if (route) navigate(route);
  };

  printJoiningKit(): void {
    printJoiningKit(this);
  }
}

class ConfiguredProfile extends MyProfileView {
  protected tiles = () => configuredTiles({ documents: { route: 'document_upload' } });
}

class FixedProfile extends MyProfileView {
  protected tiles = () => fixedTiles();
}

class MyProfileLayout extends PageLayout {
  protected showProfile(view: MyProfileView): void {
    App.views.myprofile = view;
    this.content.show(view);
  }
}

app.kitScreens.configured.myprofile = class extends MyProfileLayout {
  readonly #configuration = configurationFor(this);

  override template(): Markup {
    return this.#configuration.failed
      ? html`<div class="page">${this.#configuration.orTryAgain('The form could not be loaded.')}</div>`
      : super.template();
  }

  override init(): void {
    const { data } = this.#configuration;
    if (data?.tabsConfig.length) this.showProfile(new ConfiguredProfile());
    else if (data) showAlert('noProfConf', { callBack: () => navigate('dashboard') });
  }
};

app.kitScreens.fixed.myprofile = class extends MyProfileLayout {
  override init(): void {
    this.showProfile(new FixedProfile());
  }
};
