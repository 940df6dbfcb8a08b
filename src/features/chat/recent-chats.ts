// HR's recent conversations, latest first.
import './people.css';
import { html, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { app } from '../../app/app';
import { vent } from '../../app/events';
import { dayText, timeText } from '../../app/on-screen';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { RecentChat } from '../../contracts/chat';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { openChat, whenChatReady } from '../../service/chat/peer';
import { fetchRecentChats } from '../../service/chat/recents';
import { getMyChatRoomName } from '../../service/chat/rooms';
import { knownPeer, nameOf } from '../../service/chat/senders';
import { ContentLayout } from '../../shell/content-layout';
import { portrait } from '../../shell/pictures';
import { initialsPicture } from './initials';

interface Row {
  name: string;
  code: string;
  text: string;
  time: string;
}

/** Returns `undefined` for conversations between other people. */
export function readRow({ recentchat }: RecentChat, own: string | null, now: number): Row | undefined {
  // The first entry counts as the latest. A missing or empty list gives no row.
  const [latest] = recentchat ?? [];
  // Rooms are compared whole, but the code is the part after the underscore: for own "demo_e100",
  // a message to "demo_1002" gives code 1002.
  if (!latest || !own || (latest.from !== own && latest.to !== own)) return undefined;
  // `from` is empty if the sender was not connected yet, and older messages have only `from`.
  const [name, code] =
    latest.from === own
      ? [latest.toName, latest.to?.split('_')[1]]
      : [latest.fromName, latest.fromEmployeeCode || latest.from?.split('_')[1]];
  // The code is the key of the row and what a chat is opened with, so a row cannot do without it.
  if (!code) return undefined;
  // A missing or zero time counts as now, so such a row shows a time of day and no date.
  const sentAt = latest.ts || now;
  // Compares calendar days, not hours: at 00:10, a message from 23:50 already shows its date.
  const today = new Date(sentAt).toDateString() === new Date(now).toDateString();
  return {
    name: nameOf(code, name),
    code,
    text: String(latest.msg ?? ''),
    time: today ? timeText(sentAt) : dayText(sentAt),
  };
}

/** Hundreds of rows at once would freeze a slow phone. */
const step = 40;
/** More rows are drawn when the last one is near. They are drawn at once when HR comes back from a chat. */
let drawn = step;
// The count outlives the views, so without this the next session would start with as many rows as
// the last one had reached.
vent.on('session:reset', () => {
  drawn = step;
});

export class RecentChatsView extends LiveView {
  readonly #lastRow = new IntersectionObserver(
    ([row]) => {
      if (!row?.isIntersecting) return;
      // With 100 conversations the limit goes from 40 to 80 to 120, and then onRender stops
      // observing.
      drawn += step;
      this.render();
    },
    { rootMargin: '1000px' },
  );

  constructor(options = {}) {
    super(options);
    this.onceClosed(() => this.#lastRow.disconnect());
    void this.#refresh();
    // Each listener is kept as the function that removes it, so that a closed view no longer
    // fetches. Incoming messages of types other than text do not refresh the list.
    const stops = [
      vent.on('chat:incoming', ({ type }) => type === 'text' && this.#refresh()),
      vent.on('chat:connection', () => this.#refresh()),
    ];
    for (const stop of stops) this.onceClosed(stop);
  }

  /** The cached list is stale after every message. */
  async #refresh(): Promise<void> {
    const rows = await fetchRecentChats();
    // Checked after the wait, because the view may have been closed meanwhile. Without a result,
    // the rows on screen stay as they are.
    if (!rows || this.closed) return;
    sessionVars.recentChats = rows;
    this.render();
  }

  protected override onRender(): void {
    // Rendering may have put another row last, so the old one is let go first. Observing anew also
    // reports the row's position at once: if it is still near, the next step follows without any
    // scrolling.
    this.#lastRow.disconnect();
    const last = this.findAll('.chats > li').at(-1);
    // Compares with the number of conversations, not of rows, because readRow drops some of them.
    if (last && drawn < (sessionVars.recentChats?.length ?? 0)) this.#lastRow.observe(last);
  }

  override template(): Markup {
    const own = getMyChatRoomName();
    const { recentChats } = sessionVars;
    // Cut before reading, so that the work stays small however long the list is.
    const rows = (recentChats ?? [])
      .slice(0, drawn)
      .flatMap((chat) => readRow(chat, own, serverTime()) ?? []);
    return html`<div class="page">
      <p class="empty" ?hidden=${rows.length > 0}>
        ${translateText(recentChats ? "Ouhh... it's empty in here." : messages.subject.connectionEstablish)}
      </p>
      <ul class="people chats">${repeat(rows, ({ code }) => code, this.#row)}</ul>
    </div>`;
  }

  /**
   * An arrow function, because repeat calls it without the view as `this`.
   */
  #row = (row: Row): TemplateResult => html`<li>
    <button type="button" class="card" data-card=${row.code} @click=${() => this.openChat(row)}>
      ${portrait(knownPeer(row.code)?.photo || initialsPicture(row.name))}
      <strong dir="auto">${row.name}</strong>
      <time class="soft small">${row.time}</time>
      <span class="soft" dir="auto">${row.text}</span>
    </button>
  </li>`;

  openChat({ name, code }: Row): void {
    whenChatReady(() => openChat(name, code));
  }
}

class RecentChatLayout extends ContentLayout {
  override view = 'recentChatCollectionView';
}

app.pages.recentChatLayout = RecentChatLayout;
app.views.recentChatCollectionView = RecentChatsView;
