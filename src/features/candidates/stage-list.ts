// The candidates at one stage. All are ticked at first; a message goes to those who are both ticked and visible.
import './stage-list.css';
import { html, render, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import plane from 'lucide-static/icons/send.svg?raw';
import { app } from '../../app/app';
import { type PopupHandle, showPopup } from '../../app/popups';
import { translateCount, translateText } from '../../app/translation';
import type { CandidateListRow } from '../../contracts/candidates';
import { stages } from '../../contracts/stages';
import { icon } from '../../screen/icon';
import type { Markup } from '../../screen/view';
import { classic } from '../../service/wire/frames';
import { CandidateList } from './candidate-list';
import { columns } from './columns';
import type { ListKind } from './list-kind';
import type { Entry } from './list-memory';
import { follow, newNotice } from './notice';
import './notice-popup';
import { type StageDraft, stageDraft } from './stage-draft';

/**
 * A key that matches no stage gives an empty ApplicationStageID and no title, so the list still
 * gets a complete description.
 */
function kindOf(key: string | undefined): ListKind {
  const { id: ApplicationStageID = '', title } = stages.find((stage) => stage.key === key) ?? {};
  return {
    title,
    load: (options) => classic('GetStatisticsCandidateDetails', { ApplicationStageID }, options),
    // The request is spread last, so a RequisitionID in it replaces the '0' that is sent
    // otherwise.
    search: (request, options) =>
      classic(
        'GetSearchAllCandidateDetails',
        { ApplicationStageID, RequisitionID: '0', ...request },
        options,
      ),
    columns: [columns.requisition, columns.contact, columns.sourced],
    unknownSource: 'Other',
  };
}

/**
 * The draft holds the ticks and texts, and this class only maps them to what is visible. Each
 * change of the rows arrives in onShown, which rebuilds #shown before the footer and an open popup
 * read it.
 */
class StageList extends CandidateList {
  readonly #draft: StageDraft;
  /** The people on the list, by their ids. Some have several rows. */
  #shown: ReadonlyMap<string, CandidateListRow> = new Map();
  /** In which HR writes to them. */
  #popup?: PopupHandle;
  #notice = newNotice();

  constructor(options: { stageID?: string } = {}) {
    // The draft is fetched before super because its list memory is passed to the base class. It
    // waits in a local variable, since `this` cannot be used until super has returned.
    const draft = stageDraft(options.stageID);
    super(kindOf(options.stageID), draft.list, options);
    this.#draft = draft;
  }

  /**
   * The tick belongs to the person, so all rows with the same CandidateID change together at the
   * next redraw. A click changes the box without lit-html noticing, so `live` compares with the
   * box itself and not with the last drawn value.
   */
  protected override wrapRow(row: CandidateListRow, content: TemplateResult): TemplateResult {
    const id = String(row.CandidateID);
    const change = (event: Event) => this.#tick([id], event);
    return html`<label class="candidate-row">
      <input type="checkbox" class="makeCandidate_h"
        .checked=${live(this.#draft.isTicked(id))} @change=${change} />
      ${content}
    </label>`;
  }

  protected override footer(): Markup {
    return html`<div class="notice-bar"></div>`;
  }

  protected override onShown(shown: readonly Entry[]): void {
    // A person with several rows keeps one entry, holding the last of them, so the footer counts
    // people and not rows.
    this.#shown = new Map(shown.map(({ row }) => [String(row.CandidateID), row]));
    this.#drawFooter();
    if (this.#popup?.isOpen && follow(this.#notice, this.#shown)) this.#popup.view.render();
  }

  #tick(ids: Iterable<string>, { currentTarget }: Event): void {
    // The visible ids go along because the first change turns "everybody" into a list. With three
    // people loaded and shown, unticking one leaves a set of two. Each call of keys() gives a new
    // iterator, so "All" can pass the same ids twice.
    this.#draft.tick(ids, (currentTarget as HTMLInputElement).checked, this.#shown.keys());
    this.redraw();
    this.#drawFooter();
  }

  #drawFooter(): void {
    const bar = this.find('.notice-bar');
    if (!bar) return;
    // With five people shown, three ticks give the mixed state, five tick the box, and none
    // disables the button. An empty list hides the bar.
    const [all, ticked] = [this.#shown.size, this.#ticked.length];
    bar.hidden = !all;
    const tickAll = (event: Event) => this.#tick(this.#shown.keys(), event);
    render(
      html`
        <label>
          <input type="checkbox" .checked=${live(ticked === all)}
            .indeterminate=${live(ticked > 0 && ticked < all)} @change=${tickAll} />
          ${translateText('All')}
        </label>
        <button type="button" class="button send_notification_h" ?disabled=${!ticked} @click=${this.#writeMessage}>
          ${icon(plane)} ${translateCount(`Write to ${ticked}`)}
        </button>`,
      bar,
    );
  }

  /**
   * Starts from the visible people, so somebody who is ticked but filtered out by a search gets no
   * message.
   */
  get #ticked(): readonly CandidateListRow[] {
    return [...this.#shown].flatMap(([id, row]) => (this.#draft.isTicked(id) ? [row] : []));
  }

  /**
   * An arrow function keeps `this` when lit-html calls it as the click handler. The notice is also
   * kept in #notice, so that onShown can adjust it while the popup is open.
   */
  #writeMessage = (): void => {
    this.#notice = this.#draft.noticeFor(this.#ticked);
    const refresh = () => this.load({});
    this.#popup = showPopup('sendNotificationPopupView', { notice: this.#notice, refresh });
  };
}

app.pages.sendNotification = StageList;
