// Where an HR user lands: a greeting, and the ways to the candidates.
import { html } from 'lit-html';
import chart from 'lucide-static/icons/chart-no-axes-column.svg?raw';
import chats from 'lucide-static/icons/messages-square.svg?raw';
import add from 'lucide-static/icons/user-plus.svg?raw';
import roster from 'lucide-static/icons/users.svg?raw';
import { app } from '../../app/app';
import { hideMenuItems, showMenuItems } from '../../app/menu';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { getRecentChats } from '../../service/chat/recents';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import './employer-dashboard.css';

interface Tile {
  label: string;
  hint: string;
  picture: string;
  open: () => void;
  hook?: string;
}

const tiles: readonly Tile[] = [
  {
    label: 'Candidate Upload',
    hint: 'Your candidates and how far they are',
    picture: roster,
    open: () => navigate('addtoCandidateList'),
  },
  {
    label: 'Statistics',
    hint: 'Offers and documents in numbers',
    picture: chart,
    open: () => navigate('statistics'),
  },
  {
    label: 'Add new candidate',
    hint: 'Somebody new is about to join',
    picture: add,
    open: () => navigate('addCandidateOptions'),
  },
];

const recentChats: Tile = {
  label: 'Recent Chats',
  hint: 'What your candidates ask',
  picture: chats,
  open: getRecentChats,
  hook: 'recent_chats_h',
};

export class EmployerDashboardView extends View {
  constructor() {
    super();
    checkSessionActiveOrNot();
    showMenuItems('show_canidate_list_h');
    // The name arrives after the login.
    const user = currentUser();
    if (user) this.onceClosed(user.on('change:EmployerName', () => this.render()));
  }

  override template(): Markup {
    const name = String(currentUser()?.get('EmployerName') ?? '').trim();
    return html`<div class="page">
      <header>
        <h2>${translateText('Welcome')}${name && `, ${name.replace(/\s+/g, ' ')}`}</h2>
        <p class="soft">${translateText('What would you like to do today?')}</p>
      </header>
      <nav class="employer_tiles" aria-label=${translateText('Candidates')}>
        ${[...tiles, ...(settings.enableChat && settings.isRecentChatsEnabled ? [recentChats] : [])].map(
          ({ label, hint, picture, open, hook = '' }) => html`<button type="button" class="card ${hook}"
            @click=${open}>
            ${icon(picture)}
            <strong>${translateText(label)}</strong>
            <span class="soft small">${translateText(hint)}</span>
          </button>`,
        )}
      </nav>
    </div>`;
  }
}

export class EmployerDashboardLayout extends ContentLayout {
  override readonly view = 'employerDashboard';

  override init(): void {
    hideMenuItems('user_profile_h');
    super.init();
  }
}

app.pages.employerDashboard = EmployerDashboardLayout;
app.views.employerDashboard = EmployerDashboardView;
