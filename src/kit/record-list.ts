// Several records of one kind: cards to edit and delete, and the form of the one in hand.
import { html, nothing } from 'lit-html';
import pencil from 'lucide-static/icons/pencil.svg?raw';
import plus from 'lucide-static/icons/plus.svg?raw';
import bin from 'lucide-static/icons/trash-2.svg?raw';
import { vent } from '../app/events';
import { askConfirmation, showAlert } from '../app/notices';
import { translateText } from '../app/translation';
import { messages } from '../config/messages';
import type { Outcome } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';
import { icon } from '../screen/icon';
import { Region } from '../screen/region';
import { type Markup, View } from '../screen/view';
import { tryAgain } from '../shell/try-again';
import { draftPlace } from './drafts';
import type { AnyRecord } from './field-map';
import type { FormSource } from './form-source';
import { isDeleted } from './outcome';
import { RecordForm } from './record-form';
import { idOf, loadRecords, type RecordKind, type Records } from './record-kind';

/** A line of a card: its label and the text behind it; without a text the line is left out. */
export type CardLine = readonly [label: string, text: string | undefined];

export interface ListOptions<Update extends object = AnyRecord, Row extends object = AnyRecord> {
  kind: RecordKind<Update, Row>;
  /** A fresh form for each record. */
  source(): FormSource;
  title: string;
  /** What to do next while there is no record. */
  invitation: string;
  heading(row: Row): string;
  lines(row: Row): readonly CardLine[];
  /** Hook classes of the two parts, and of the controls: one without a hook is not offered. */
  hooks: { list: string; form: string; add?: string; edit?: string; remove?: string };
  /** Without records the empty form opens by itself. */
  opensEmpty?: boolean;
  /**
   * Resolves to nothing if there was no answer; the list then stays as it is.
   */
  remove?(id: string): Promise<ClassicReply<Outcome[]> | undefined>;
}

export class RecordList<Update extends object = AnyRecord, Row extends object = AnyRecord> extends View<
  ListOptions<Update, Row>
> {
  /**
   * Takes a function, not an element, because the section does not exist before the first render.
   */
  readonly #form = new Region(() => this.find(`.${this.options.hooks.form}`));
  /**
   * Changed by #show alone, which also closes the open form and renders. Setting it elsewhere
   * would leave the old form in place.
   */
  #state: 'new' | 'loading' | 'failed' | 'list' | 'form' = 'new';
  #records?: Records<Row>;
  #row?: Row;
  #deleting = false;

  override template(): Markup {
    const { hooks } = this.options;
    // Both sections stay in the page and take turns being hidden. The second has no content in the
    // template: onRender puts the form into it.
    return html`
      <section class="record-list ${hooks.list}" ?hidden=${this.#state === 'form'}>${this.#list()}</section>
      <section class=${hooks.form} ?hidden=${this.#state !== 'form'}></section>`;
  }

  protected override onRender(): void {
    if (this.#state === 'new') void this.load();
    // Each render in the state 'form' builds a new RecordForm with a source of its own. What was
    // typed carries over by way of the draft, not the old form.
    if (this.#state !== 'form') return;
    const { kind, source } = this.options;
    this.#form.show(
      new RecordForm({
        kind,
        source: source(),
        records: this.#records,
        row: this.#row,
        // RecordForm drops its draft before it calls this; otherwise load() would find the draft
        // and open the form again instead of the list.
        saved: () => this.load(),
        cancelled: () => this.#show('list'),
      }),
    );
  }

  protected override onClose(): void {
    this.#form.close();
  }

  async load(): Promise<void> {
    const { kind, opensEmpty } = this.options;
    this.#show('loading');
    // Rows are read anew each time, while the lists of an earlier load are used again.
    const records = await loadRecords(kind, this, this.#records?.lists);
    if (this.closed) return;
    if (!records) return this.#show('failed');
    this.#records = records;
    // A draft left behind comes before everything else, even before the list. If it belongs to
    // record "7" and that row is gone, open() finds no row and shows an empty form, which takes
    // over the draft as a new record.
    const draft = draftPlace(kind.name).find();
    if (draft) this.open(draft.recordId);
    else if (opensEmpty && !records.rows.length) this.open();
    else this.#show('list');
  }

  /** Opens the form of the record with this id, or an empty one. */
  open(id?: string): void {
    const { kind } = this.options;
    // Without an id nothing matches, since idOf returns a text in every case. #row is then
    // undefined, which means a new record.
    this.#row = this.#records?.rows.find((row) => idOf(kind, row) === id);
    this.#show('form');
  }

  askToDelete(id: string): void {
    askConfirmation({
      title: messages.title.confirm,
      message: messages.subject.deleteConfirm,
      callBack: () => this.#delete(id),
    });
  }

  async #delete(id: string): Promise<void> {
    // Confirming a second deletion while one is under way does nothing.
    if (this.#deleting) return;
    this.#deleting = true;
    const reply = await this.options.remove?.(id);
    this.#deleting = false;
    if (!reply) return;
    const { done, reason } = isDeleted(reply.DataList?.[0]);
    // Told even if the list has been closed meanwhile, because other parts keep a status that is
    // now out of date.
    if (done) vent.trigger('kit:changed');
    else showAlert(reason ? { text: reason } : 'techError', {}, 'error');
    // Reads the list again after a refusal too, so that the cards show what the service really
    // holds.
    if (!this.closed) await this.load();
  }

  /** The form of the record in hand. */
  get form(): RecordForm<Update, Row> | undefined {
    return this.#form.current as RecordForm<Update, Row> | undefined;
  }

  #show(state: 'loading' | 'failed' | 'list' | 'form'): void {
    // Closed before the render, because onRender may put a new form into the same region.
    this.#form.close();
    this.#state = state;
    this.render();
    // Scrolls only if the top of the list lies above the visible area, as it can after a long
    // form.
    if (this.el.getBoundingClientRect().top < 0) this.el.scrollIntoView();
  }

  #list(): Markup {
    const { title, invitation, hooks, kind, source } = this.options;
    if (this.#state === 'failed') return tryAgain('Your list could not be loaded.', () => this.load());
    // Also reached in the state 'form', where the section is hidden and this text is not seen.
    if (this.#state !== 'list')
      return html`<p class="empty" role="status">${translateText('Loading your list …')}</p>`;
    const rows = this.#records?.rows ?? [];
    // A source is built just to see whether the form has any fields. Without fields there is
    // nothing to add or edit, but deleting is still offered.
    const editable = source().specs.length > 0;
    return html`
      <header class="list-head">
        <h2>${translateText(title)}</h2>
        ${
          editable && hooks.add
            ? html`<button
                type="button"
                class="button ${rows.length ? 'quiet' : ''} ${hooks.add}"
                data-type="add"
                @click=${() => this.open()}
              >
                ${icon(plus)} ${translateText('Add')}
              </button>`
            : nothing
        }
      </header>
      ${rows.length ? nothing : html`<p class="empty">${translateText(invitation)}</p>`}
      <ul class="record-cards">
        ${rows.map((row) => this.#card(row, idOf(kind, row), editable))}
      </ul>`;
  }

  #card(row: Row, id: string, editable: boolean): Markup {
    const { heading, lines, hooks } = this.options;
    const name = heading(row);
    // Builds one icon button of a card, or nothing if the kind of list gives no hook for it. The
    // name in the label tells screen reader users which record the button belongs to.
    const control = (
      type: string,
      hook: string | undefined,
      caption: string,
      picture: string,
      act: () => void,
    ) =>
      hook
        ? html`<button
            type="button"
            class="icon-button ${hook}"
            data-type=${type}
            data-for=${id}
            aria-label="${translateText(caption)} ${name}"
            @click=${act}
          >
            ${icon(picture)}
          </button>`
        : nothing;
    return html`<li class="card record-card">
      <header>
        <h3>${name}</h3>
        ${editable ? control('edit', hooks.edit, 'Edit', pencil, () => this.open(id)) : nothing}
        ${control('delete', hooks.remove, 'Delete', bin, () => this.askToDelete(id))}
      </header>
      <dl>
        ${lines(row).map(([label, text]) =>
          text ? html`<div><dt>${translateText(label)}</dt><dd>${text}</dd></div>` : nothing,
        )}
      </dl>
    </li>`;
  }
}
