// The markup of the dashboard: the greeting with the days left until joining, then a card for each page.
import { html, nothing, type TemplateResult } from 'lit-html';
import building from 'lucide-static/icons/building-2.svg?raw';
import person from 'lucide-static/icons/circle-user-round.svg?raw';
import clipboard from 'lucide-static/icons/clipboard-list.svg?raw';
import files from 'lucide-static/icons/files.svg?raw';
import learning from 'lucide-static/icons/graduation-cap.svg?raw';
import messages from 'lucide-static/icons/messages-square.svg?raw';
import { translateDate } from '../../app/on-screen';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { candidate } from '../../service/candidate/record';
import { linkCard } from '../../shell/link-card';
import { offerButtons } from '../../shell/offer-buttons';
import { companyLogo } from '../../shell/pictures';
import type { DashboardView } from './dashboard';
import { daysLeft } from './days-to-join';

/**
 * Reads the record on every call instead of keeping a copy, so rendering the view again is enough
 * to show a changed record. The view is only needed for the actions behind the cards.
 */
export function dashboardTemplate(view: DashboardView): TemplateResult {
  // Renamed to logo, because companyLogo is already the imported function that draws it. The
  // joining date may be absent, hence the optional access further down.
  const { companyLogo: logo, candidateFirstName, designation, joining } = candidate();
  return html`<div class="page wide dashboard">
    <section class="welcome">
      ${companyLogo(logo)}
      <h2 class="greeting">${translateText('Welcome')} <span id="name">${candidateFirstName}</span>!</h2>
      ${daysRing()} ${offerButtons()}
      <p class="role">
        ${settings.tarvBuild ? nothing : html`<strong>${designation}</strong>`}
        <span class="joining-date">${translateDate(joining?.text)}</span>
      </p>
    </section>
    <nav class="ways" aria-label=${translateText('Before your first day')}>${cards(view)}</nav>
  </div>`;
}

/** The arc is only decoration; it does not show progress. */
function daysRing(): TemplateResult {
  // Without a joining date, daysLeft returns 0 and "Days to Join", so the ring is drawn in that
  // case too. The caption is a key in English and is translated only here.
  const { days, caption } = daysLeft();
  return html`<div class="days-ring progress-bar">
    <svg viewBox="0 0 120 120" width="132" height="132" aria-hidden="true">
      <circle class="track" cx="60" cy="60" r="54" />
      <circle class="arc" cx="60" cy="60" r="54" pathLength="100" />
    </svg>
    <p><strong>${days}</strong> <span>${translateText(caption)}</span></p>
  </div>`;
}

/**
 * Builds the cards in the order in which they appear. A card that does not apply leaves false in
 * the array, and the last step turns that into nothing, because lit-html would print the word
 * "false".
 */
function cards(view: DashboardView) {
  const { isTraining, companyName } = candidate();
  // Two conditions combine here. A tarvBuild has neither the profile nor the documents card, and a
  // candidate in training has neither the profile nor the status card. With both, three cards
  // remain: the team, E-Learning and the company.
  const own = !settings.tarvBuild;
  return [
    own && !isTraining && card('my_profile_btn_h', person, translateText('My Profile'), view.showMyProfile),
    own &&
      card('doc_upload_form_h', files, translateText('Documents to be submitted'), view.showDocumentUpload),
    card('connect_with_team_h', messages, translateText('Connect with your team'), view.showConnect),
    card('open_games_h', learning, translateText('E-Learning')),
    card(
      'know_your_company_h',
      building,
      companyName ? `${translateText('Know about')} ${companyName}` : translateText('Know your company'),
      view.showCompanyInfo,
    ),
    !isTraining &&
      card(
        'application_status_h',
        clipboard,
        translateText('Application status'),
        view.showApplicationStatus,
      ),
  ].map((drawn) => drawn || nothing);
}

/**
 * E-Learning passes no action, so open has to stay optional. The constant may stand below cards,
 * which uses it, because cards runs only when the page is drawn, after the module has loaded.
 */
const card = (hook: string, picture: string, label: string, open?: () => void): TemplateResult =>
  linkCard({ hook, picture, label, open });
