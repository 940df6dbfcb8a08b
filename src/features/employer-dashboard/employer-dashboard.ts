// Where an HR user lands: a greeting, and the ways to the candidates.
import { html } from 'lit-html';
import chart from 'lucide-static/icons/chart-no-axes-column.svg?raw';
import add from 'lucide-static/icons/user-plus.svg?raw';
import roster from 'lucide-static/icons/users.svg?raw';
import { app } from '../../app/app';
import { hideMenuItems, showMenuItems } from '../../app/menu';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import './employer-dashboard.css';

const tiles: readonly [fragment: string, label: string, hint: string, picture: string][] = [
  ['addtoCandidateList', 'Candidate Upload', 'Your candidates and how far they are', roster],
  ['statistics', 'Statistics', 'Offers and documents in numbers', chart],
  ['addCandidateOptions', 'Add new candidate', 'Somebody new is about to join', add],
];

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
        ${tiles.map(
          ([fragment, label, hint, picture]) => html`<button type="button" class="card"
            @click=${() => navigate(fragment)}>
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
