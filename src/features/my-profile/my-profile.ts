// My Profile: the candidate's way into the joining kit, with what is done and what is still to do.
import './my-profile.css';
import { html, nothing } from 'lit-html';
import next from 'lucide-static/icons/chevron-right.svg?raw';
import check from 'lucide-static/icons/circle-check.svg?raw';
import dashed from 'lucide-static/icons/circle-dashed.svg?raw';
import folder from 'lucide-static/icons/folder.svg?raw';
import printer from 'lucide-static/icons/printer.svg?raw';
import { App, app } from '../../app/app';
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { constants } from '../../config/constants';
import type { ProfileStatus } from '../../contracts/kit';
import { isShown, loadMyProfileConfig, openTab } from '../../kit/configuration';
import { isDone, type KitSection, kitSections, rememberPrintable } from '../../kit/kit-status';
import { printJoiningKit } from '../../kit/print-kit';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import { type Markup, View } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { classic } from '../../service/wire/frames';

interface Tile {
  /** What the tile opens: the tab's code, or the fixed form's key. */
  key: string;
  caption: string;
  /** Class of its icon box; its badges' hooks begin with `hook`. */
  box: string;
  hook: string;
  section?: KitSection;
  tabId?: string;
}

abstract class MyProfileView extends View {
  #status?: ProfileStatus;

  constructor(options = {}) {
    super(options);
    if (!checkSessionActiveOrNot()) return;
    void this.getCandidateProfileStatus();
    // The answer to a save may come after its form has been left.
    this.onceClosed(vent.on('kit:changed', () => this.getCandidateProfileStatus()));
  }

  protected abstract tiles(): readonly Tile[];
  /** Whether tiles count as pending until the status is known. */
  protected abstract readonly pendingAtFirst: boolean;

  override template(): Markup {
    return html`<div class="page my-profile">
      <p class="soft">${translateText('Please fill following forms before proceeding.')}</p>
      <ul id="myProfileSection" class="kit-tiles">
        ${this.tiles().map((tile) => this.#tile(tile))}
      </ul>
      <button type="button" class="button quiet print_joining_kit_h" @click=${this.printJoiningKit}>
        ${icon(printer)} ${translateText('Print Joining Kit')}
      </button>
    </div>`;
  }

  async getCandidateProfileStatus(): Promise<void> {
    const reply = await classic('GetCandidateProfileStatus', {}, { view: this });
    const status = reply?.DataList?.[0];
    if (!status || !Object.keys(status).length) return;
    this.#status = status;
    rememberPrintable(status);
    this.render();
  }

  navigateToForms({ key, section, tabId }: Tile): void {
    if (tabId) openTab(tabId);
    const route = section?.route ?? otherRoutes[key];
    if (route) navigate(route);
    else showAlert('featureComgSoon');
  }

  printJoiningKit(): void {
    void printJoiningKit(this);
  }

  #tile(tile: Tile): Markup {
    return html`<li>
      <button
        type="button"
        class="card kit-tile navigate_form_h"
        data-for=${tile.key}
        data-tabid=${tile.tabId ?? nothing}
        @click=${() => this.navigateToForms(tile)}
      >
        <span class="tile-icon ${tile.box}">${icon(tile.section?.picture ?? folder)}</span>
        <span class="tile-caption">${translateText(tile.caption)}</span>
        ${this.#badge(tile)} ${icon(next)}
      </button>
    </li>`;
  }

  /** None for a tile that the status says nothing about. */
  #badge({ hook, section }: Tile): Markup {
    const done = !!section && !!this.#status && isDone(section, this.#status);
    const pending = !done && !!section && (!!this.#status || this.pendingAtFirst);
    return html`
      <span class="badge form_pending ${hook}_form_status_pending_h" ?hidden=${!pending}>
        ${icon(dashed)} ${translateText('Pending')}
      </span>
      <span class="badge done form_filled ${hook}_form_status_done_h" ?hidden=${!done}>${icon(check)} ${translateText('Done')}</span>`;
  }
}

/** Tabs that are no section of the kit. */
const otherRoutes: Partial<Record<string, string>> = { documents: 'document_upload' };

class ConfiguredProfile extends MyProfileView {
  protected readonly pendingAtFirst = false;

  protected tiles(): Tile[] {
    const tabs = sessionVars.myProfileData?.tabsConfig ?? [];
    return tabs
      .filter((tab) => isShown(tab?.ViewFlag))
      .map(({ FieldCode, FieldName, TabID }) => ({
        key: FieldCode,
        caption: FieldName,
        box: [FieldCode, constants.myProfileIcons[FieldCode]].join(' '),
        hook: FieldCode,
        section: kitSections.find(({ code }) => code === FieldCode),
        tabId: TabID,
      }));
  }
}

class FixedProfile extends MyProfileView {
  protected readonly pendingAtFirst = true;

  protected tiles(): Tile[] {
    return kitSections.map((section) => ({ ...section.fixed, box: section.fixed.hook, section }));
  }
}

class MyProfileLayout extends PageLayout {
  protected showProfile(view: MyProfileView): void {
    App.views.myprofile = view;
    this.content.show(view);
  }
}

app.kitScreens.configured.myprofile = class extends MyProfileLayout {
  /** Menu and dashboard load the configuration first; a step back in the history may not have done so. */
  override init(): void {
    const { myProfileData } = sessionVars;
    if (!myProfileData) void loadMyProfileConfig(() => this.closed || this.init());
    else if (myProfileData.tabsConfig.length) this.showProfile(new ConfiguredProfile());
    else showAlert('noProfConf', { callBack: () => navigate('dashboard') });
  }
};

app.kitScreens.fixed.myprofile = class extends MyProfileLayout {
  override init(): void {
    this.showProfile(new FixedProfile());
  }
};
