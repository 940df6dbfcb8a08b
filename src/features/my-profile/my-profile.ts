// My Profile: the candidate's way into the joining kit, with what is done and what is still to do.
import { html } from 'lit-html';
import printer from 'lucide-static/icons/printer.svg?raw';
import { App, app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { loadMyProfileConfig, openTab } from '../../kit/configuration';
import { configuredTiles, fixedTiles, type KitTile } from '../../kit/kit-tiles';
import { printJoiningKit } from '../../kit/print-kit';
import { KitHub } from '../../kit/screens/hub';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { tryAgain } from '../../shell/try-again';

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
    void printJoiningKit(this);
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
  #failed = false;

  override template(): Markup {
    return this.#failed
      ? html`<div class="page">${tryAgain('The form could not be loaded.', () => this.#load())}</div>`
      : super.template();
  }

  /** Menu and dashboard load the configuration first; a step back in the history may not have done so. */
  override init(): void {
    const { myProfileData } = sessionVars;
    if (this.#failed) return;
    if (!myProfileData) void this.#load();
    else if (myProfileData.tabsConfig.length) this.showProfile(new ConfiguredProfile());
    else showAlert('noProfConf', { callBack: () => navigate('dashboard') });
  }

  async #load(): Promise<void> {
    this.#failed = true;
    await loadMyProfileConfig(() => {
      this.#failed = false;
    });
    // Nothing that is known is not the same as a company that asks nothing.
    if (this.#failed) sessionVars.myProfileData = undefined;
    if (!this.closed) this.render();
  }
};

app.kitScreens.fixed.myprofile = class extends MyProfileLayout {
  override init(): void {
    this.showProfile(new FixedProfile());
  }
};
