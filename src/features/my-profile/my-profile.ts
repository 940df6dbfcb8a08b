// My Profile: the sections of the joining kit, and which of them are complete.
import { html } from 'lit-html';
import printer from 'lucide-static/icons/printer.svg?raw';
import { App, app } from '../../app/app';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { openTab } from '../../kit/configuration';
import { configuredTiles, fixedTiles, type KitTile } from '../../kit/kit-tiles';
import { KitHub } from '../../kit/screens/hub';
import { ConfiguredHubPage } from '../../kit/screens/hub-page';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';

/**
 * The hub shared by both variants of the screen. They differ only in `tiles`, which each subclass
 * supplies.
 */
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

  /**
   * The tab is opened before navigating, so that it is already chosen when the next screen starts.
   * A tile may lack either value, and that step is then skipped.
   */
  navigateToForms = ({ route, tabId }: KitTile): void => {
    if (tabId) openTab(tabId);
    if (route) navigate(route);
  };
}

/** The configuration may also have HR's tabs, such as the employee code, which have no screen here. */
const configured = () =>
  configuredTiles({ documents: { route: 'document_upload' } }).filter(({ route }) => route);

/**
 * Holds the function and not its result, so the configuration is read when the tiles are needed.
 */
class ConfiguredProfile extends MyProfileView {
  protected tiles = configured;
}

class FixedProfile extends MyProfileView {
  protected tiles = () => fixedTiles();
}

/**
 * Registers the view under the same name for both variants, so other code finds whichever is
 * shown.
 */
function showProfile(page: PageLayout, view: MyProfileView): void {
  App.views.myprofile = view;
  page.content.show(view);
}

app.kitScreens.configured.myprofile = class extends ConfiguredHubPage {
  protected readonly parent = 'dashboard';
  /**
   * The same function as in `ConfiguredProfile`, so the page and its hub agree on the tiles.
   */
  protected tiles = configured;

  protected showHub(): void {
    showProfile(this, new ConfiguredProfile());
  }
};

// With fixed tiles there is no configured page to choose from, so the hub is shown straight away.
app.kitScreens.fixed.myprofile = class extends PageLayout {
  override init(): void {
    showProfile(this, new FixedProfile());
  }
};
