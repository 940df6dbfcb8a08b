// Lists the company's HR contacts, whom candidates can e-mail or chat with.
import './people.css';
import { html, nothing, type TemplateResult } from 'lit-html';
import mail from 'lucide-static/icons/mail.svg?raw';
import chat from 'lucide-static/icons/message-circle.svg?raw';
import { app } from '../../app/app';
import { translateKnown, translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import type { Colleague } from '../../contracts/chat';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { openChat, whenChatReady } from '../../service/chat/peer';
import { classic, rowsOf } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { Loaded } from '../../shell/loaded';
import { portrait } from '../../shell/pictures';

/**
 * The contacts come through Loaded, whose data the template reads at each drawing. A card leads
 * either to the mail program or, through chatWithEmployer, to the chat.
 */
export class ConnectView extends View {
  readonly #colleagues = new Loaded(this, async (options) => {
    return rowsOf(await classic('GetEmployeeDetailsWithRoleWise', {}, options));
  });

  /**
   * The field #colleagues is set as soon as super returns, so it can be used here.
   */
  constructor(options = {}) {
    super(options);
    this.#colleagues.keepUpToDate();
  }

  override template(): Markup {
    const { data: colleagues } = this.#colleagues;
    // Only missing data ends here. An empty array is truthy, so a team without members goes on to
    // the page and shows "No records found".
    if (!colleagues) return this.#colleagues.orTryAgain('Your team could not be loaded.');
    return html`<div class="page">
      <p class="soft">${translateText('They are happy to help you, even before your first day.')}</p>
      <p class="empty connect_show_nodata_h" ?hidden=${colleagues.length > 0}>
        ${translateText('No records found')}
      </p>
      <ul class="people">${colleagues.map(this.#card)}</ul>
    </div>`;
  }

  /**
   * An arrow function, because it is passed to map without its object and needs `this` for the
   * chat button. Empty parts of the name are dropped before joining, so a missing salutation
   * leaves no blank in front. The address is encoded so that characters such as ? or & cannot
   * start mail fields: a plus sign becomes %2B, while the @ is put back.
   */
  #card = (colleague: Colleague): TemplateResult => {
    const { EmployeePhoto, Salutation, EmployeeName, Designation, OfficialEmail } = colleague;
    return html`<li class="card">
      ${portrait(EmployeePhoto)}
      <div>
        <h2>${[translateKnown(Salutation ?? ''), EmployeeName].filter(Boolean).join(' ')}</h2>
        <p class="soft">${Designation}</p>
      </div>
      ${
        OfficialEmail
          ? html`<a
              class="icon-button"
              href="mailto:${encodeURIComponent(OfficialEmail).replace('%40', '@')}"
              aria-label="${translateText('E-mail')} ${EmployeeName}"
              >${icon(mail)}</a
            >`
          : nothing
      }
      ${
        settings.enableChat
          ? html`<button
              type="button"
              class="icon-button chat_with_employer_h"
              aria-label="${translateText('Chat')} ${EmployeeName}"
              @click=${() => this.chatWithEmployer(colleague)}
            >
              ${icon(chat)}
            </button>`
          : nothing
      }
    </li>`;
  };

  /**
   * Opening waits for whenChatReady, so the click alone does not guarantee that the conversation
   * appears at once.
   */
  chatWithEmployer({ EmployeeName, EmployeeCode, EmployeePhoto }: Colleague): void {
    whenChatReady(() => openChat(EmployeeName, EmployeeCode, EmployeePhoto));
  }
}

class ConnectLayout extends ContentLayout {
  /**
   * The same key under which ConnectView is registered below. Change both together.
   */
  override view = 'connect';
}

app.pages.connect = ConnectLayout;
app.views.connect = ConnectView;
