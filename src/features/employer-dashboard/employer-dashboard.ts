// HR's start page: a greeting, and tiles that lead to the candidates.
import { html } from 'lit-html';
import chart from 'lucide-static/icons/chart-no-axes-column.svg?raw';
import checked from 'lucide-static/icons/file-check.svg?raw';
import chats from 'lucide-static/icons/messages-square.svg?raw';
import add from 'lucide-static/icons/user-plus.svg?raw';
import roster from 'lucide-static/icons/users.svg?raw';
import { app } from '../../app/app';
import { vent } from '../../app/events';
import { changeMenu, type MenuItem, menuState } from '../../app/menu';
import { showAlert } from '../../app/notices';
import { onReturn } from '../../app/returning';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { getRecentChats } from '../../service/chat/recents';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { type CallOptions, classic, inBackground } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { linkCard } from '../../shell/link-card';

/**
 * One tile as plain data. The label and hint are stored untranslated, because tileMarkup
 * translates them at each render.
 */
interface Tile {
  label: string;
  hint: string;
  picture: string;
  open: () => void;
  hook: string;
  /** The menu item for the same page or the same candidates. It is disabled together with the tile. */
  item?: MenuItem;
}

/**
 * These tiles are shown to all HR users, whatever the settings. Their items are also the list that
 * checkOnBoardingRole enables or disables, so a tile added here with an item falls under the role
 * check.
 */
const tiles: readonly Tile[] = [
  {
    label: 'Candidate Upload',
    hint: 'Your candidates and their progress',
    picture: roster,
    open: () => navigate('addtoCandidateList'),
    hook: 'addto_candidatelist_h',
    item: 'show_canidate_list_h',
  },
  {
    label: 'STATISTICS',
    hint: 'Offers and documents at a glance',
    picture: chart,
    open: () => navigate('statistics'),
    hook: 'statistics_h',
    item: 'statistics_h',
  },
  {
    label: 'Add new candidate',
    hint: 'Start onboarding a new joiner',
    picture: add,
    open: () => navigate('addCandidateOptions'),
    hook: 'candidate_upload_h',
    item: 'candidate_upload_h',
  },
];

/**
 * Shares its item with the "Candidate Upload" tile, so both are disabled together although the
 * role check does not read this one.
 */
const verification: Tile = {
  label: 'DOCUMENT VERIFICATION',
  hint: 'List of documents submitted and their status',
  picture: checked,
  open: () => navigate('candidateList'),
  hook: 'candidate_verification_h',
  item: 'show_canidate_list_h',
};

/**
 * Has no item, so tileMarkup never disables it.
 */
const recentChats: Tile = {
  label: 'Recent Chats',
  hint: 'Questions from your candidates',
  picture: chats,
  open: getRecentChats,
  hook: 'recent_chats_h',
};

/**
 * A function rather than a constant, so that each render reads the current settings.
 */
const shownTiles = (): readonly Tile[] => [
  ...tiles,
  ...(settings.isDocumentVerificationEnabled ? [verification] : []),
  ...(settings.enableChat && settings.isRecentChatsEnabled ? [recentChats] : []),
];

function tileMarkup({ label, hint, picture, open, hook, item }: Tile): Markup {
  // A disabled tile loses its action as well as its colour: it gets the extra class, and open is
  // undefined. A tile without an item stays enabled.
  const disabled = !!item && !!menuState.disabled[item];
  return linkCard({
    picture,
    label: translateText(label),
    hint: translateText(hint),
    hook: disabled ? `${hook} diabled_greyscale` : hook,
    open: disabled ? undefined : open,
  });
}

/** Not all HR users may onboard candidates. Updates the menu even if another page is open when the reply arrives. */
async function checkOnBoardingRole(options: CallOptions): Promise<void> {
  // Without a reply the menu keeps its present state, so a failed call neither locks nor unlocks
  // anything.
  const reply = await classic('CheckOnBoardingRole', {}, options);
  if (!reply) return;
  // Only a literal true authorises. An empty DataList, a missing field or the text "true" all
  // disable the items.
  const disabled = reply.DataList?.[0]?.IsAuthorized !== true;
  const items = tiles.flatMap(({ item }) => item ?? []);
  // The old entries are spread first, so items disabled for other reasons keep their state and
  // only those of the tiles are overwritten.
  changeMenu({
    disabled: { ...menuState.disabled, ...Object.fromEntries(items.map((item) => [item, disabled])) },
  });
}

/**
 * Keeps no state of its own: each render reads menuState, the settings and the current user, and
 * the events subscribed to in the constructor cause a new render when those values change.
 */
export class EmployerDashboardView extends LiveView {
  constructor() {
    super();
    // Not awaited, so the page can appear before the role is known. Until the reply arrives, the
    // tiles follow what menuState already holds.
    if (checkSessionActiveOrNot())
      void checkOnBoardingRole({ loader: false, offline: () => showAlert('netErr') });
    onReturn(this, () => checkOnBoardingRole(inBackground));
    this.onceClosed(vent.on('menu:changed', () => this.render()));
    // The name is loaded after the login.
    const user = currentUser();
    if (user) this.onceClosed(user.on('change:EmployerName', () => this.render()));
  }

  override template(): Markup {
    // The fallback keeps "undefined" off the page. A name of spaces only becomes empty, which also
    // drops the comma, and runs of spaces inside a name shrink to one.
    const name = String(currentUser()?.get('EmployerName') ?? '').trim();
    return html`<div class="page wide">
      <header>
        <h2>${translateText('Welcome')}${name && `${translateText(',')} ${name.replace(/\s+/g, ' ')}`}</h2>
        <p class="soft">${translateText('What would you like to do today?')}</p>
      </header>
      <nav class="ways employer_tiles" aria-label=${translateText('Candidates')}>
        ${shownTiles().map(tileMarkup)}
      </nav>
    </div>`;
  }
}

export class EmployerDashboardLayout extends ContentLayout {
  override readonly view: string = 'employerDashboard';
}

// Registration happens when this module is imported, so the import has to come before the page is
// opened. The view's key is the same string as in the layout above.
app.pages.employerDashboard = EmployerDashboardLayout;
app.views.employerDashboard = EmployerDashboardView;
