// Lists colleagues with a birthday or anniversary, and prepares greetings to them.
import './wishes.css';
import { html } from 'lit-html';
import cake from 'lucide-static/icons/cake.svg?raw';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { type PopupOptions, showPopup } from '../../app/popups';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { getEmployeeName } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import { card } from '../../shell/popups/card';
import { parseRows, type Row, requestTables } from './tables';

/**
 * Fetches the people who celebrate on one date, shows them as cards and turns a click on a card
 * into a prepared e-mail. WishesView loads once from its constructor, keeps the colleagues and the
 * greetings from the same reply, and renders again. A click builds a Wish and passes it to the
 * popup 'sendWish', where SendWishView reads it from its options. The names registered at the end
 * connect the two views, so they must match the strings used to open them.
 */
interface Wish extends PopupOptions {
  toEmail: string;
  subject: string;
  emailBody: string;
}

/** In the order of the greetings in the reply. */
const occasions = [
  { types: ['BirthDay', 'Birthdays', 'BirthDays'], name: 'Birthday' },
  { types: ['Work_Anniversary', 'Work'], name: 'Work Anniversary' },
  { types: ['Anniversary', 'Wedding'], name: 'Wedding Anniversary' },
];

/**
 * The result is an index into both occasions and #greetings: Type 'Work' gives 1, the second
 * greeting. An unlisted Type gives -1, for which both lookups yield undefined.
 */
const occasionOf = ({ Type }: Row): number =>
  occasions.findIndex(({ types }) => types.includes(String(Type)));

class WishesView extends View<{ date?: string }> {
  /**
   * Stays undefined until a reply has arrived. The template needs the difference, because an empty
   * array shows the "No birthdays" text and undefined shows no text.
   */
  #colleagues?: Row[];
  #greetings: Row[] = [];

  constructor(options: { date?: string } = {}) {
    super(options);
    // The 'en-CA' locale writes a date as year-month-day, such as 2024-03-05. The day is that of
    // the server's clock, in the time zone of the device.
    void this.#load(options.date ?? new Date(serverTime()).toLocaleDateString('en-CA'));
  }

  async #load(date: string): Promise<void> {
    const period = { PageIndex: '1', Date: date, FromDate: '', ToDate: '', WishesType: '' };
    const reply = await requestTables('anniversary_notification', period, { view: this });
    if (!reply) return;
    this.#colleagues = parseRows(reply.Table1);
    this.#greetings = parseRows(reply.Table4);
    this.render();
  }

  override template(): Markup {
    const colleagues = this.#colleagues;
    return html`<div class="page wishes">
      <h1>${translateText('Time to celebrate')}</h1>
      ${colleagues?.length === 0 ? html`<p class="empty">${translateText('No birthdays or anniversaries on this day.')}</p>` : ''}
      <ul>${colleagues?.map((colleague) => this.#card(colleague))}</ul>
    </div>`;
  }

  #card(colleague: Row): Markup {
    const { name = '' } = occasions[occasionOf(colleague)] ?? {};
    return html`<li class="card">
      <p>${icon(cake)} <strong>${colleague.EmpName}</strong> <span class="soft">${translateText(name)}</span></p>
      <button type="button" class="button quiet send_wish_h" @click=${() => this.sendBestWishes(colleague)}>
        ${translateText('Send wishes')}
      </button>
    </li>`;
  }

  sendBestWishes(colleague: Row): void {
    const { EmpName: name, Email } = colleague;
    const toEmail = String(Email ?? '');
    if (!/^[^@]+@.+\.[^.]{2,}$/.test(toEmail)) {
      return void showAlert({ text: `${translateText('Email ID not found for ')}${name}` });
    }
    const index = occasionOf(colleague);
    const occasion = occasions[index];
    const greeting = this.#greetings[index]?.WishContent ?? '';
    const sender = sessionVars.EmployerName ?? getEmployeeName();
    // Without a known occasion, subject and body are empty, and the popup's title falls back to
    // "Send wishes".
    showPopup('sendWish', {
      toEmail,
      subject: occasion ? `A Very Happy ${occasion.name}` : '',
      emailBody: occasion ? [`Hi ${name},`, '', greeting, '', 'From:', sender].join('\n') : '',
    } satisfies Wish);
  }
}

/** Opens the greeting in the user's e-mail program. */
class SendWishView extends View<Wish> {
  override template(): Markup {
    const { toEmail, emailBody, subject } = this.options;
    return card(
      { title: subject || translateText('Send wishes'), closes: this },
      html`<div class="form">
        <p class="soft small">${toEmail}</p>
        <textarea rows="8" aria-label=${translateText('Message')} .value=${emailBody}></textarea>
      </div>`,
      html`<a class="button" href="mailto:" @click=${this.write}>${translateText('Open in e-mail app')}</a>`,
    );
  }

  write({ currentTarget }: Event): void {
    const { toEmail, subject } = this.options;
    const body = this.find<HTMLTextAreaElement>('textarea')?.value ?? '';
    const parts = [`subject=${encodeURIComponent(subject)}`, `body=${encodeURIComponent(body)}`];
    // The address is set while the click is being handled, before the browser follows the link, so
    // it contains the text as last edited. Encoding keeps an & or a line break in the message from
    // ending the body early.
    (currentTarget as HTMLAnchorElement).href = `mailto:${encodeURIComponent(toEmail)}?${parts.join('&')}`;
  }
}

app.views.employeeConnect = WishesView;
app.views.sendWish = SendWishView;
app.pages.employeeConnect = class extends ContentLayout {
  override readonly view = 'employeeConnect';
};
