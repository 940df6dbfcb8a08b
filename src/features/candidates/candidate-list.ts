// The screen behind all of HR's lists. The service sends every row at once, so searching and filtering happen here.
// Going back from a candidate restores the search and the scroll position.
import './candidate-list.css';
import { html, nothing, render, type TemplateResult } from 'lit-html';
import search from 'lucide-static/icons/search.svg?raw';
import clear from 'lucide-static/icons/x.svg?raw';
import { showAlert } from '../../app/notices';
import { onReturn } from '../../app/returning';
import { translateCount, translateText } from '../../app/translation';
import type { CandidateListRow, Requisition } from '../../contracts/candidates';
import { sameId } from '../../lib/ids';
import { withoutMarks } from '../../lib/texts';
import { afterFrame, scrollToTop } from '../../screen/dom';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { type CallOptions, classic, inBackground, rowsOf } from '../../service/wire/frames';
import { ChoiceBox } from '../../shell/choice-box';
import { smallPortrait } from '../../shell/pictures';
import { tryAgain } from '../../shell/try-again';
import { offerBadge, sourceBadge, tracksOf } from './columns';
import type { ListKind } from './list-kind';
import {
  type Entry,
  entriesOf,
  filterEntries,
  keyOf,
  type ListMemory,
  memoryOf,
  withFound,
} from './list-memory';
import { RowWindow } from './row-window';

const offline = () => showAlert('netErr');
/** How long typing pauses before the service is searched for a name that the list does not have. */
const searchDelay = 400;
/** How long until a failed refresh is repeated. */
const retryDelay = 3000;

export abstract class CandidateList extends PageLayout {
  readonly #memory: ListMemory;
  readonly #requisitions: ChoiceBox;
  #rows?: RowWindow<Entry>;
  /** Counts the searches sent to the service: only the latest one's reply is shown. */
  #searches = 0;
  /** The search text is left over from the last visit. */
  #isOldSearch: boolean;
  #state: 'waiting' | 'failed' | 'ready' = 'waiting';
  /** Why there is no list, if the service has said so. */
  #reason?: string;

  constructor(
    private readonly kind: ListKind,
    memory: ListMemory,
    options = {},
  ) {
    super(options);
    this.#memory = memory;
    this.#isOldSearch = !!memory.text;
    this.#requisitions = new ChoiceBox({
      id: 'requisition',
      label: 'Requisition',
      placeholder: 'Search Requisition',
      clearText: 'All requisitions',
      choices: this.#memory.requisitions.map(choiceOf),
      load: () => this.#loadRequisitions(),
      chosen: this.#memory.requisition && choiceOf(this.#memory.requisition),
      onChange: (choice) => {
        const { requisitions } = this.#memory;
        this.#memory.requisition =
          choice && requisitions.find((known) => sameId(known.RequisitionID, choice.id));
        this.kind.picked?.(this.#memory.requisition);
        this.#filter();
      },
    });
    this.#onWindow('scroll', () => this.#rows?.update());
    this.#onWindow('resize', () => this.#rows?.onResize());
    this.#onWindow('beforeprint', () => this.#rows?.drawForPrint());
    this.#onWindow('afterprint', () => this.#rows?.afterPrint());
    if (!checkSessionActiveOrNot()) return;
    if (this.#isOld()) void this.load();
    else this.#state = 'ready';
    onReturn(this, (isAsked) => (isAsked || this.#isOld()) && this.load());
  }

  #isOld(): boolean {
    const { loadedAt } = this.#memory;
    return !loadedAt || performance.now() - loadedAt >= (this.kind.freshFor ?? 0);
  }

  override template(): Markup {
    const { tools, columns, open, aside } = this.kind;
    // The contact takes two lines of a card, everything else one.
    const shape = `--lines: ${columns.length + 2}; --columns: ${tracksOf(columns)}`;
    return html`<div class="page wide candidates ${open && !aside ? 'whole-rows' : ''}" style=${shape}>
      <div class="list-tools">
        <form role="search" @submit=${this.#submit}>
          <label for="search_candidate" class="visually-hidden">${translateText('Search Candidate')}</label>
          <div class="search-control">
            <input
              id="search_candidate"
              type="text"
              inputmode="search"
              enterkeyhint="search"
              autocomplete="off"
              placeholder=${translateText('Name, e-mail or mobile')}
              .value=${this.#memory.text}
              @input=${this.#type}
              @click=${this.#selectOldSearch}
            />
            <button type="button" class="icon-button cancel_search_h" aria-label=${translateText('Clear the search')}
              ?hidden=${!this.#memory.text} @click=${this.#clear}>${icon(clear)}</button>
            <button type="submit" class="icon-button" aria-label=${translateText('Search')}>${icon(search)}</button>
          </div>
        </form>
        ${this.#requisitions.render().el}
        ${tools?.(this.#requireRequisition) ?? nothing}
        <p class="list-count soft small" role="status"></p>
        <div class="column-heads soft small" aria-hidden="true">
          ${['Name', ...columns.map(({ name }) => name), 'Offer'].map((name) => html`<span>${translateText(name)}</span>`)}
        </div>
      </div>
      ${this.footer()}
      <ul class="candidate-rows" @click=${keepSelection}></ul>
      <div class="list-state"></div>
    </div>`;
  }

  /** Sticks to the bottom of the screen. It precedes the rows, so that nobody has to tab through thousands of them. */
  protected footer(): Markup {
    return nothing;
  }

  /** Wraps a row's content, here in a button that opens the candidate. */
  protected wrapRow(row: CandidateListRow, content: TemplateResult): TemplateResult {
    return html`<button type="button" class="candidate-row" @click=${() => this.kind.open?.(row)}>${content}</button>`;
  }

  /** Called with the matching rows each time the list is drawn. */
  protected onShown(_shown: readonly Entry[]): void {}

  /** Call this when the content of rows has changed. */
  protected redraw(): void {
    this.#rows?.redraw();
  }

  protected override onRender(): void {
    const list = this.find('.candidate-rows');
    if (!list) return;
    this.#rows = new RowWindow(list, {
      key: keyOf,
      draw: this.#row,
      coveredHeight: () => this.#coveredHeight(),
    });
    const restore = () => !this.closed && this.#restorePlace();
    // Heights can only be measured once the page is in the document. The rows come a frame later, so that a tap has
    // an effect at once, unless the list was scrolled: it must not jump.
    if (this.#memory.place) queueMicrotask(restore);
    else afterFrame(restore);
  }

  #row = (entry: Entry, index: number, count: number): TemplateResult => {
    const { row } = entry;
    const last = this.#memory.opened === keyOf(entry);
    const content = html`
      <span class="face">${smallPortrait(row.ApplicantPhoto)}${sourceBadge(row.ResumeSource || this.kind.unknownSource)}</span>
      <strong dir="auto">${row.CandidateName}</strong>
      ${this.kind.columns.map(
        ({ lead, text }) =>
          html`<span class="cell">${lead ? html`<span class="lead">${translateText(lead)}</span>` : nothing}<bdi>${text(row)}</bdi></span>`,
      )}
      <span class="offer">${offerBadge(row)}</span>`;
    const remember = () => {
      this.#memory.opened = keyOf(entry);
    };
    return html`<li aria-setsize=${count} aria-posinset=${index + 1} class=${last ? 'last-opened' : ''}
      @click=${this.kind.open ? remember : nothing}>
      ${this.wrapRow(row, content)} ${this.kind.aside?.(row) ?? nothing}
    </li>`;
  };

  #restorePlace(): void {
    const { place, opened } = this.#memory;
    this.#memory.place = undefined;
    this.#show((rows) => this.#rows?.show(rows, place));
    if (opened) this.find('.last-opened > button')?.focus({ preventScroll: true });
  }

  protected override onClose(): void {
    super.onClose();
    this.#memory.place ??= this.#rows?.place();
  }

  /** Shows the cached list first, then refreshes it. Returns false if that failed. */
  protected async load(options?: CallOptions): Promise<boolean> {
    const cached = this.#memory.entries;
    this.#state = cached ? 'ready' : 'waiting';
    const usual = cached ? inBackground : { loader: false, offline };
    const reply = await this.kind.load({ view: this, ...(options ?? usual) });
    const rows = rowsOf(reply);
    const entries = rows && (await entriesOf(rows));
    if (this.closed) return false;
    if (entries) {
      Object.assign(this.#memory, { entries, loadedAt: performance.now() });
      this.#state = 'ready';
      const shown = this.#refresh();
      // What the service found for the last search may be stale as well.
      if (this.#memory.found) return this.#searchService(options ?? inBackground);
      this.#searchServiceSoon(shown);
    } else if (cached) {
      // The old list may still show somebody who is already done.
      if (!options) this.later(retryDelay, () => void this.load(inBackground));
    } else {
      this.#state = 'failed';
      this.#reason = reply?.Message;
      this.#show();
    }
    return !!entries;
  }

  async #loadRequisitions(options: CallOptions = inBackground) {
    const reply = await classic('GetAssignedRequisitions', {}, { view: this, ...options });
    const requisitions = rowsOf(reply);
    if (requisitions) this.#memory.requisitions = requisitions;
    return requisitions?.map(choiceOf);
  }

  #requireRequisition = async (): Promise<Requisition | undefined> => {
    const { requisition, requisitions } = this.#memory;
    if (requisition) return requisition;
    const assigned = requisitions.length ? requisitions : await this.#loadRequisitions({});
    if (!assigned) return undefined;
    this.find('#requisition')?.focus();
    showAlert(
      assigned.length
        ? 'selectRequisitionBlank'
        : { text: translateText('No requisition is assigned to you.') },
    );
    return undefined;
  };

  /** Lets the browser show the typed letter before filtering: slow phones would lag behind the typing. */
  #type = ({ currentTarget }: Event): void => {
    const { value } = currentTarget as HTMLInputElement;
    this.#isOldSearch = false;
    this.#memory.text = value;
    const filter = () => !this.closed && value === this.#memory.text && this.#filter();
    requestAnimationFrame(() => setTimeout(filter));
  };

  /** Selects a search from the last visit, so that typing replaces it. */
  #selectOldSearch = ({ currentTarget }: Event): void => {
    if (this.#isOldSearch) (currentTarget as HTMLInputElement).select();
    this.#isOldSearch = false;
  };

  #clear = (): void => {
    this.#memory.text = '';
    const input = this.find<HTMLInputElement>('#search_candidate');
    if (input) input.value = '';
    input?.focus();
    this.#filter();
  };

  #filter(): void {
    this.#searches += 1;
    this.#memory.found = undefined;
    this.#memory.place = undefined;
    // New results start at the top, however far the list was scrolled.
    if (scrollY) scrollToTop();
    this.#searchServiceSoon(this.#show());
  }

  /** The service may know candidates that the list does not have. */
  #searchServiceSoon(shown: number): void {
    const { text, requisition } = this.#memory;
    if (shown || this.#state !== 'ready' || !(text.trim() || requisition)) return;
    const latest = this.#searches;
    this.later(searchDelay, () => latest === this.#searches && void this.#searchService(inBackground));
  }

  #submit = (event: Event): void => {
    event.preventDefault();
    // Whoever sees matching candidates can open one or go on typing meanwhile.
    if (this.#memory.text.trim()) return void this.#searchService({ offline, loader: !this.#refresh() });
    this.find('#search_candidate')?.focus();
    showAlert('searchTextBlank');
  };

  /** Resolves to false if the results could not be loaded. */
  async #searchService(options: CallOptions): Promise<boolean> {
    const search = ++this.#searches;
    const { text, requisition } = this.#memory;
    const picked = requisition && { RequisitionID: String(requisition.RequisitionID) };
    const reply = await this.kind.search?.(
      { SearchText: withoutMarks(text), ...picked },
      { view: this, ...options },
    );
    const rows = rowsOf(reply);
    const found = rows && (await entriesOf(rows));
    if (!found) return false;
    if (search !== this.#searches) return true;
    const { entries = [] } = this.#memory;
    this.#memory.found = withFound(filterEntries(entries, this.#memory), found);
    this.#refresh();
    return true;
  }

  #refresh(): number {
    return this.#show((rows) => this.#rows?.refresh(rows));
  }

  /** Returns the number of matching rows. */
  #show(draw = (rows: readonly Entry[]) => this.#rows?.show(rows)): number {
    const { entries = [], found, text } = this.#memory;
    const shown = found ?? filterEntries(entries, this.#memory);
    draw(shown);
    const cancel = this.find('.cancel_search_h');
    if (cancel) cancel.hidden = !text;
    const { title } = this.kind;
    const count = this.find('.list-count');
    if (count)
      count.textContent = [title && translateText(title), this.#state === 'ready' && countOf(shown.length)]
        .filter(Boolean)
        .join(': ');
    this.onShown(shown);
    const state = this.find('.list-state');
    if (state) render(this.#message(shown.length), state);
    return shown.length;
  }

  #message(shown: number): TemplateResult | typeof nothing {
    if (this.#state === 'waiting')
      return html`<p class="empty" role="status">${translateText('Loading your candidates …')}</p>`;
    if (this.#state === 'failed')
      return tryAgain(this.#reason || 'Your candidates could not be loaded.', () => {
        void this.load();
        this.#show();
      });
    return shown ? nothing : html`<p class="empty show_nodata_h">${translateText('No records found')}</p>`;
  }

  /** The height of the search bar, which sticks to the top and covers rows. */
  #coveredHeight(): number {
    const tools = this.find('.list-tools');
    return tools ? Number.parseFloat(getComputedStyle(tools).top) + tools.offsetHeight : 0;
  }

  #onWindow(event: 'scroll' | 'resize' | 'beforeprint' | 'afterprint', run: () => void): void {
    addEventListener(event, run, { passive: true });
    this.onceClosed(() => removeEventListener(event, run));
  }
}

/** Releasing the mouse after selecting text must not open or tick the candidate. */
const keepSelection = {
  capture: true,
  handleEvent(event: MouseEvent) {
    const isSelecting = event.detail > 0 && !getSelection()?.isCollapsed;
    if (!isSelecting) return;
    event.preventDefault();
    event.stopPropagation();
  },
};

/** The page of a list that needs no more than its `ListKind`. */
export const listPage = (kind: ListKind) =>
  class extends CandidateList {
    constructor(options = {}) {
      super(kind, memoryOf(kind), options);
    }
  };

const countOf = (people: number): string => translateCount(`${people} candidate${people === 1 ? '' : 's'}`);

const choiceOf = ({ RequisitionID, RequisitionTitle }: Requisition) => ({
  id: String(RequisitionID),
  text: RequisitionTitle,
});
