// The header: back button and title, and on the chat page the other person's picture and status.
import { html } from 'lit-html';
import arrow from 'lucide-static/icons/arrow-left.svg?raw';
import video from 'lucide-static/icons/video.svg?raw';
import { App, app } from '../app/app';
import { hideMenu } from '../app/events';
import { moveFocus } from '../app/focus';
import { changeMenu } from '../app/menu';
import { updates } from '../app/pages';
import { isLoggedIn } from '../app/person';
import { sessionVars } from '../app/session';
import { withScreen } from '../app/template-loader';
import { translateText } from '../app/translation';
import { settings } from '../config/settings';
import { urls } from '../config/urls';
import { afterFrame, find, setVisible } from '../screen/dom';
import { icon } from '../screen/icon';
import { PageLayout } from '../screen/layout';
import type { Markup } from '../screen/view';
import { onCandidateChange } from '../service/candidate/record';
import { backButtonHandler } from './back-button';
import { showHeader, showMenu } from './frame';
import { type PageRow, pageRow, routes } from './pages';

class HeaderLayout extends PageLayout {
  constructor(options = {}) {
    super(options);
    onCandidateChange(this, () => {
      const { backButton } = pageRow(sessionVars.currentPage) ?? {};
      if (typeof backButton === 'function') setVisible('.back_button_h', backButton());
    });
  }

  override template(): Markup {
    return html`
      <div class="header">
        <button
          type="button"
          class="icon-button back_button_h"
          aria-label=${translateText('Back')}
          @click=${this.goBack}
        >
          ${icon(arrow)}
        </button>
        <img class="chat_img_h" src="img/no-user.svg" alt="" loading="lazy" hidden />
        <h1 class="header_title_h" tabindex="-1">${translateText('Home')}<span class="chat_status_h" hidden></span></h1>
        <button
          type="button"
          class="icon-button chat_video_h start_video_h"
          aria-label=${translateText('Video call')}
          hidden
          @click=${this.startVideo}
        >
          ${icon(video)}
        </button>
      </div>`;
  }

  goBack(): void {
    backButtonHandler();
  }

  startVideo(): void {
    (App.pages.chatLayout as { startVidoCall?(): void } | undefined)?.startVidoCall?.();
  }
}

/** Moves the focus to the title of the new page, because the element that had it is gone. */
function focusTitle(): void {
  const { activeElement } = document;
  afterFrame(() => {
    // The page may have set the focus itself.
    if ([activeElement, document.body].includes(document.activeElement))
      moveFocus(find('.header_title_h'), { preventScroll: true });
  });
}

/**
 * Updates the header for the page, and shows the header and menu again if the previous page had hidden them.
 */
function updateHeader({ page, title, tab = title, header = true, backButton = true, menu }: PageRow): void {
  const isChat = page === 'chatLayout';
  hideMenu();
  if (header && !App.pages.header) showHeader();
  setVisible('#headerRegion', header);
  setVisible('.back_button_h', typeof backButton === 'function' ? backButton() : backButton);
  setVisible('.chat_img_h', isChat);
  setVisible('.chat_video_h', isChat && !!urls.baseUrls.VIDEO_SERVER);
  const heading = find('.header_title_h');
  if (heading && title !== undefined) heading.textContent = translateText(title);
  document.title = tab ? `${translateText(tab).trim()} - ${settings.appName}` : settings.appName;
  if (header) focusTitle();
  changeMenu({ region: true, hasNoChecklist: false });
  // The menu depends on the user, so it is created after the login.
  if (!App.pages.menu && menu !== 'none' && isLoggedIn()) withScreen('menu', showMenu);
}

for (const row of routes) if (row.page) updates[row.page] = () => updateHeader(row);

app.pages.header = HeaderLayout;
