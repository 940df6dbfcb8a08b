// The menu: a column on wide screens. On phones, a bar with the most important items, and a panel with the others.
import './menu.css';
import './keyboard-open';
import { html } from 'lit-html';
import verified from 'lucide-static/icons/badge-check.svg?raw';
import menu from 'lucide-static/icons/menu.svg?raw';
import { App, app } from '../app/app';
import { vent } from '../app/events';
import { type MenuItem, menuState } from '../app/menu';
import { showAlert } from '../app/notices';
import { isLoggedIn } from '../app/person';
import { refreshScreens } from '../app/returning';
import { navigate } from '../app/router';
import { sessionVars } from '../app/session';
import { translateText } from '../app/translation';
import { settings } from '../config/settings';
import { find } from '../screen/dom';
import { icon } from '../screen/icon';
import { PageLayout } from '../screen/layout';
import type { Markup } from '../screen/view';
import { refreshRecord } from '../service/candidate/live-record';
import { candidate, onCandidateChange } from '../service/candidate/record';
import { askToLogOut } from '../service/session/logout';
import { decryptLocalStorage } from '../service/session/storage';
import { isAllowed } from '../service/wire/is-allowed';
import logo from './logo.svg';
import type { Refusal } from './menu-gates';
import { type MenuRow, menuRows } from './menu-items';
import { pageRow } from './pages';
import { smallPortrait } from './pictures';

export class MenuLayout extends PageLayout {
  protected override readonly isLive = true;

  constructor(options = {}) {
    super(options);
    this.onceClosed(vent.on('menu:changed', () => this.render()));
    onCandidateChange(this, () => this.render());
    this.onceClosed(vent.on('hideMenu', hideMenu));
  }

  override template(): Markup {
    const open = !!settings.isMenuOpen;
    const inBar = barRows();
    return html`
      <nav class="menu" aria-label=${translateText('Menu')}>
        <ul class="menu-bar">
          ${inBar.map(itemMarkup)}
          <li>
            <button
              type="button"
              id="menuBtn"
              class="navbar-toggle navbar_toggle_h${open ? '' : ' collapsed'}"
              aria-expanded=${open}
              aria-controls="menuPanel"
              ?hidden=${!hasBar()}
              @click=${() => setMenuOpen(!open)}
            >
              ${icon(menu)} <span>${translateText('Menu')}</span>
            </button>
          </li>
        </ul>
        <div id="menuPanel" class="collapse${open ? ' in' : ''}">
          <img id="companylogo" src=${candidate().companyLogo || logo} alt="" />
          <ul>
            ${menuRows.filter((row) => !inBar.includes(row)).map(itemMarkup)}
          </ul>
          <p class="aadhaar_verified_logo" ?hidden=${!decryptLocalStorage('AadhharLogin')}>
            ${icon(verified)} ${translateText('Aadhaar verified')}
          </p>
          <p class="soft small">${settings.appName} ${settings.applicationVersion}</p>
        </div>
      </nav>`;
  }

  protected override onRender(): void {
    const region = App.regions.menu?.el;
    region?.toggleAttribute('hidden', !hasMenu());
    region?.classList.toggle('with_bar', hasBar());
  }
}

const menuStyle = () => pageRow(sessionVars.currentPage)?.menu;
/** The items depend on the user, so there is no menu before the login. */
const hasMenu = () => menuState.region && menuStyle() !== 'none' && isLoggedIn();
const hasBar = () => menuStyle() !== 'column';

/** Phones in landscape have no height for the bar, so all items are in the panel. */
const showsBar = matchMedia('(max-width: 767px) and (min-height: 481px)');
showsBar.addEventListener('change', () => App.pages.menu?.render());
const barRows = () =>
  showsBar.matches ? [1, 2, 3, 4].flatMap((place) => menuRows.filter(({ bar }) => bar === place)) : [];

function itemMarkup(row: MenuRow): Markup {
  const { item, shown, label, picture, photo, staging } = row;
  const { applicantPhoto, isSalaryBreakupVisible } = candidate();
  const portrait = photo && applicantPhoto;
  const isDisabled = !!item && menuState.disabled[item];
  const { pattern = '', parents = [] } = pageRow(sessionVars.currentPage) ?? {};
  const isCurrent = item === 'home_h' ? homePatterns.includes(pattern) : row.to === pattern;
  const isParent = parents.some((page) => page === row.to);
  // Only looks disabled. Taps are handled, but show no message.
  const looksDisabled = item === 'offer_details_h' && !isSalaryBreakupVisible;
  const classes = [
    item,
    staging ? 'staging_h accept_offr_h' : '',
    isDisabled ? 'diabled_greyscale' : '',
    looksDisabled ? 'disabled_offer_menu' : '',
    isCurrent || isParent ? 'selected' : '',
  ];
  return html`
    <li ?hidden=${shown?.() === false}>
      <button
        type="button"
        class=${classes.filter(Boolean).join(' ')}
        aria-current=${isCurrent ? 'page' : isParent}
        ?disabled=${isDisabled || (staging && menuState.greyStaging())}
        aria-disabled=${looksDisabled}
        @click=${() => openItem(row)}
      >
        ${portrait ? smallPortrait(portrait) : icon(picture)} <span>${translateText(label)}</span>
      </button>
    </li>`;
}

const homePatterns = ['home', 'dashboard', 'employerDashboard', 'appointment'];

async function openItem({ item, to, gate, open }: MenuRow): Promise<void> {
  hideMenu();
  if (!to) return askToLogOut();
  const refuse = (refusal: Refusal) => showRefusal(refusal, item);
  if (gate && !(await isAllowed(gate, () => refreshRecord({}), refuse))) return;
  if (open) return open();
  const fragment = typeof to === 'function' ? to() : to;
  if (fragment && fragment === App.routers.mainRouter?.fragment) refreshScreens(true);
  else if (fragment) navigate(fragment);
}

function showRefusal(refusal: Refusal, item?: MenuItem): void {
  if (refusal === 'noUpload') showAlert('documentUploadNotAllowed');
  if (refusal !== 'offerFirst') return;
  const isBankOffer = settings.tarvBuild && item !== 'user_profile_h';
  showAlert(isBankOffer ? 'AcceptOffer' : 'AcceptOfferToAccess', {}, 'sorry');
}

function hideMenu(): void {
  setMenuOpen(false);
}

function setMenuOpen(open: boolean): void {
  if (open === !!settings.isMenuOpen) return;
  settings.isMenuOpen = open;
  document.documentElement.classList.toggle('menu-open', open);
  for (const covered of ['#headerRegion', '#bodyRegion']) find(covered)?.toggleAttribute('inert', open);
  const overlay = find('.divOverlayScreen');
  overlay?.toggleAttribute('hidden', !open);
  if (overlay) overlay.onclick = hideMenu;
  const hadFocus = find('#menuPanel')?.contains(document.activeElement);
  App.pages.menu?.render();
  if (hadFocus) find('#menuBtn')?.focus();
}

// After rotating a phone, the menu may be a column, which does not cover the page.
matchMedia('(min-width: 768px)').addEventListener('change', hideMenu);

app.pages.menu = MenuLayout;
