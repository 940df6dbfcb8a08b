// Several records of one kind: their cards, and the form of the one that is being edited.
import './record-list.css';
import { html, nothing } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import pencil from 'lucide-static/icons/pencil.svg?raw';
import plus from 'lucide-static/icons/plus.svg?raw';
import bin from 'lucide-static/icons/trash-2.svg?raw';
import { vent } from '../../app/events';
import { moveFocus } from '../../app/focus';
import { askConfirmation, showAlert } from '../../app/notices';
import { onReturn } from '../../app/returning';
import { translateKnown, translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { withNarrowSpace } from '../../lib/texts';
import { keepingFocus } from '../../screen/dom';
import { icon } from '../../screen/icon';
import { Region } from '../../screen/region';
import { type Markup, View } from '../../screen/view';
import { asOneChange, attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { inBackground, withoutAlerts } from '../../service/wire/frames';
import { tryAgain } from '../../shell/try-again';
import type { CardLine } from '../cards';
import type { FieldSpec } from '../controls/spec';
import type { AnyRecord, Field } from '../field';
import { draftSlot } from '../form/drafts';
import { idOf, type KindInMode, type List, recordIn, sentId } from '../kind';
import { loadRecords, loadRows, type Records } from '../records';
import type { EditForm, FormOptions } from './edit-form';
import { RecordForm } from './record-form';

interface ListOptions {
  kind: KindInMode & { list: List };
  specs: readonly FieldSpec[];
  /** Replaces the usual form. */
  form?: new (
    options: FormOptions,
  ) => EditForm;
}

/**
 * 'new' lasts only until the first render, which starts the loading. In 'form' the list section is
 * hidden, in each other state the form section is.
 */
type State = 'new' | 'loading' | 'failed' | 'list' | 'form';

/**
 * The first render starts load(), and its result decides between the cards, the form and a message
 * that offers another try. After that #state changes only in #draw(), which closes the open form
 * and renders again, so a form never outlives the state it was built for. Saving, deleting and
 * leaving a form with needsReload all end in load() again.
 */
export class RecordList extends View<ListOptions> {
  readonly #form = new Region(() => this.find('[data-part="form"]'));
  #state: State = 'new';
  /**
   * Undefined until a load has succeeded. A failed reload leaves the earlier records in place.
   */
  #records?: Records;
  /**
   * The record handed to the form, undefined for a new one. It keeps its value after the form has
   * given way to the list, so it says something about the screen only while #state is 'form'.
   */
  #row?: AnyRecord;
  /**
   * True from the check before a delete until its reply. It stops a second delete and keeps
   * #refresh() from exchanging the rows meanwhile.
   */
  #deleting = false;
  protected override readonly isLive = true;

  constructor(options: ListOptions) {
    super(options);
    onReturn(this, () => this.#refresh());
  }

  override template(): Markup {
    const { hooks } = this.options.kind;
    return html`
      <section class="record-list ${hooks.list ?? ''}" ?hidden=${this.#state === 'form'}>${this.#list()}</section>
      <section class=${hooks.form ?? ''} data-part="form" ?hidden=${this.#state !== 'form'}></section>`;
  }

  protected override onRender(): void {
    // load() switches to 'loading' before its first await, so the render nested in it does not
    // start a second load, and the next line then returns.
    if (this.#state === 'new') void this.load();
    if (this.#state !== 'form') return;
    const { kind, specs, form: OwnForm = RecordForm } = this.options;
    // Each render in the state 'form' builds a new form from #row, so #row has to be set before.
    this.#form.show(
      new OwnForm({
        kind,
        specs,
        records: this.#records,
        row: this.#row,
        // #row is read when the save has finished. For a new record it is undefined, and load()
        // finds the added card only if idOf gives "0" for that.
        saved: () => this.load(idOf(kind, this.#row)),
        cancelled: (needsReload) => this.#leaveForm(needsReload),
      }),
    );
  }

  protected override onClose(): void {
    this.#form.close();
  }

  /** Focuses the card of the record `focusId` afterwards; "0" stands for the one just added. */
  async load(focusId?: string): Promise<void> {
    const { kind } = this.options;
    // The ids from before the reload reveal the added record: with 3 and 5 before and 3, 5 and 8
    // after, it is 8. Without earlier records the first row counts as added.
    const before = this.#records?.rows.map((row) => idOf(kind, row));
    this.#show('loading');
    // After a save or a delete there is an alert already, so the list itself shows that it could not be loaded.
    const options = focusId === undefined ? {} : withoutAlerts;
    const records = await loadRecords(kind, { view: this, ...options }, this.#records?.lists);
    // The view may have been closed during the request; then neither the records nor the focus may
    // change.
    if (this.closed) return;
    if (!records) return this.#show('failed');
    // This has to come before open(), which looks the record up in #records.
    this.#keep(records);
    // A draft of this kind goes first: the form of its record opens even if there are cards to
    // show.
    const draft = draftSlot(kind.name).find();
    if (draft) this.open(idOf(kind, draft.seen));
    else if (this.#opensForm(records)) this.open();
    else this.#show('list');
    const added = records.rows.map((row) => idOf(kind, row)).find((id) => !before?.includes(id));
    if (focusId !== undefined) this.#focus(focusId === '0' ? added : focusId);
  }

  /** An open form shares the object. */
  #keep(records: Records): void {
    this.#records = Object.assign(this.#records ?? {}, records);
    // Listeners learn the name of the kind and whether it has any records, after a background
    // refresh as well as after a load.
    vent.trigger('kit:read', this.options.kind.name, records.rows.length > 0);
  }

  /** Shows what others have changed, unless the user is editing a record: the next save compares it. */
  async #refresh(): Promise<void> {
    const { kind } = this.options;
    const state = this.#state;
    // Kept as text because #keep() later writes into the same object, and to have something to
    // compare the reply with.
    const shown = JSON.stringify(this.#records?.rows);
    // A function, because it is asked twice: before the request, and again after it, when the user
    // may have begun to type or to delete.
    const isInUse = () => this.#deleting || !!this.form?.isInUse;
    // In 'new' and 'loading' the records are on their way already.
    if (!['list', 'form', 'failed'].includes(state) || isInUse()) return;
    const records = await loadRecords(kind, { view: this, ...inBackground }, this.#records?.lists);
    // A failed request in the background changes nothing on the screen. The same goes for a reply
    // that arrives after the user has moved on to another state.
    if (!records || this.closed || this.#state !== state || isInUse()) return;
    // Equal rows leave the screen as it is, except after a failure, where even the same rows must
    // replace the message.
    if (state !== 'failed' && JSON.stringify(records.rows) === shown) return;
    // Must be worked out before #keep(), which overwrites the old rows in the shared object.
    const wasEmpty = !!this.#records && this.#opensForm(this.#records);
    this.#keep(records);
    // The user has pressed "Add". A form that was there because the list was empty gives way to the list.
    if (state === 'form' && !this.#row && !wasEmpty) return;
    const edited = state === 'form' ? this.#row : undefined;
    // If the edited record is unchanged, its form stays. If it has changed, a new form opens with
    // the new values. If it is gone, row is undefined and the list appears, or an empty form where
    // #opensForm() asks for one.
    const row = edited && records.rows.find((one) => idOf(kind, one) === idOf(kind, edited));
    if (row && JSON.stringify(row) === JSON.stringify(edited)) return;
    this.#row = row;
    // Calls #draw() rather than #show(), so that a refresh does not scroll the page.
    keepingFocus(this.el, () => this.#draw(row || this.#opensForm(records) ? 'form' : 'list'));
  }

  #opensForm({ rows, hasList }: Records): boolean {
    const { opensFormWhenEmpty } = this.options.kind.list;
    // With 'withoutList' an empty kind opens its form only if hasList is false; another truthy
    // value opens it whenever there are no rows, and a missing one never does.
    return !rows.length && (opensFormWhenEmpty === 'withoutList' ? !hasList : !!opensFormWhenEmpty);
  }

  /** Opens the form of the record with this id, or an empty one. */
  open(id?: string): void {
    this.#row = recordIn(this.options.kind, this.#records?.rows ?? [], id);
    this.#show('form');
  }

  askToDelete(id: string): void {
    const { kind } = this.options;
    const row = this.#records?.rows.find((known) => idOf(kind, known) === id);
    if (!row) return;
    askConfirmation({
      title: nameOf(kind, row),
      message: translateText(messages.subject.deleteConfirm),
      // The callback holds on to the row as it was when the question was asked, and #isAsShown()
      // compares that one with the server.
      callBack: () => void asOneChange(() => this.#delete(row)),
    });
  }

  async #delete(row: AnyRecord): Promise<void> {
    const { kind } = this.options;
    if (this.#deleting) return;
    this.#deleting = true;
    // The delete is sent only if the check resolves to true. Otherwise result is false and the
    // method ends without a reload of its own.
    const result =
      (await this.#isAsShown(row)) &&
      (await attempt(async (failed) => kind.remove?.(sentId(kind, row), { failed }, row)));
    this.#deleting = false;
    if (!result) return;
    const { reply, error } = result;
    if (!reply && !error) return;
    // The reply may have been lost, or somebody else was faster.
    const left = error && (await lookUp(error, (call) => loadRows(kind, call)));
    const id = idOf(kind, row);
    // After an error the fresh rows decide: if the id is missing there, the delete counts as done.
    // If they could not be fetched either, left is undefined, so the record counts as still there
    // and the error is reported.
    const isGone = !error || left?.every((other) => idOf(kind, other) !== id);
    const rows = this.#records?.rows ?? [];
    const index = rows.findIndex((other) => idOf(kind, other) === id);
    // Chosen before load() replaces the rows. Of 3, 5 and 8, deleting 5 moves the focus to 8, and
    // deleting 8 moves it to 5.
    const next = rows[index + 1] ?? rows[index - 1];
    // A view closed in the meantime is not reloaded, but the event or the error below still goes
    // out.
    if (!this.closed) await this.load(isGone ? idOf(kind, next) : id);
    if (isGone) vent.trigger('kit:changed');
    else ajaxErrorCall(error);
  }

  /** Nobody should delete what somebody else has just entered. Shows an alert before it resolves to false. */
  async #isAsShown(row: AnyRecord): Promise<boolean> {
    const { kind } = this.options;
    const id = idOf(kind, row);
    const now = await loadRows(kind, { view: this });
    const current = now?.find((other) => idOf(kind, other) === id);
    // A failed request gives false. A record that is already gone gives true, so the delete goes
    // ahead. Only a difference in what the card shows stops it.
    if (!current || textOf(kind, current) === textOf(kind, row)) return !!now;
    await this.load(id);
    showAlert({ text: translateText(hasChanged) });
    return false;
  }

  /** The open form, if any. */
  get form(): EditForm | undefined {
    return this.#form.current as EditForm | undefined;
  }

  /** If there are no records and none can be added, there is no list to go back to. */
  #leaveForm(needsReload: boolean): void {
    const { kind } = this.options;
    const id = idOf(kind, this.#row);
    if (needsReload) void this.load(id);
    else if (!kind.hooks.add && !this.#records?.rows.length) this.#openAndFocus();
    else {
      this.#show('list');
      this.#focus(id);
    }
  }

  /**
   * The state has to be set before render(), because template() and onRender() both read it.
   */
  #draw(state: State): void {
    this.#form.close();
    this.#state = state;
    this.render();
  }

  #show(state: State): void {
    this.#draw(state);
    // Scrolls only if the top of the view lies above the visible area, for example after leaving a
    // long form.
    if (this.el.getBoundingClientRect().top < 0) this.el.scrollIntoView();
  }

  /** Focuses the first field of an open form, otherwise the card of this record. */
  #focus(id?: string): void {
    if (this.form) return this.form.focusFirstField();
    const card = this.findAll('.record-card').find(({ dataset }) => dataset.id === id);
    // Without a matching card, as after cancelling a new record or deleting the last one, the
    // focus goes to the "Add" button.
    moveFocus(card ?? this.find('[data-type="add"]'));
  }

  #openAndFocus(id?: string): void {
    this.open(id);
    this.#focus();
  }

  #list(): Markup {
    const { kind, specs } = this.options;
    const { hooks, list, title } = kind;
    if (this.#state === 'failed') return tryAgain('The list could not be loaded.', () => this.load());
    // This also covers 'form', where the section is hidden: the cards are not in the page while a
    // form is open, and #focus() can find them only after the list is drawn again.
    if (this.#state !== 'list')
      return html`<p class="empty" role="status">${translateText('Loading the list …')}</p>`;
    const rows = this.#records?.rows ?? [];
    return html`
      <header class="list-head">
        <h2>${translateText(title ?? '')}</h2>
        ${
          specs.length && hooks.add
            ? html`<button
                type="button"
                class="button ${rows.length ? 'quiet' : ''} ${hooks.add}"
                data-type="add"
                @click=${() => this.#openAndFocus()}
              >
                ${icon(plus)} ${translateText('Add')}
              </button>`
            : nothing
        }
      </header>
      ${rows.length ? nothing : html`<p class="empty">${translateText(list.emptyText)}</p>`}
      ${
        list.groups
          ? list.groups(rows).map(
              ({ heading, note, rows }) => html`<section class="record-group">
                <h3>${translateText(heading)} ${note ? html`<span class="soft">${note}</span>` : nothing}</h3>
                ${this.#cards(rows)}
              </section>`,
            )
          : this.#cards(rows)
      }`;
  }

  #cards(rows: readonly AnyRecord[]): Markup {
    if (!rows.length) return nothing;
    // As the key of repeat, the id keeps each element with its record when rows are added, removed
    // or reordered.
    const id = (row: AnyRecord) => idOf(this.options.kind, row);
    return html`<ul class="record-cards">
      ${repeat(rows, id, (row) => this.#card(row, id(row)))}
    </ul>`;
  }

  #card(stored: AnyRecord, id: string): Markup {
    const { kind, specs } = this.options;
    // Only the texts of the card use the translated copy. The ids and the name come from the
    // stored row, since nameOf() translates for itself.
    const row = withTranslatedChoices(stored, kind.fields);
    const { hooks, list } = kind;
    const name = nameOf(kind, stored);
    const control = (type: string, hook: string, caption: string, picture: string, act: () => void) =>
      html`<button
        type="button"
        class="icon-button ${hook}"
        data-type=${type}
        data-for=${sentId(this.options.kind, stored)}
        aria-label="${translateText(caption)} ${name}"
        @click=${act}
      >
        ${icon(picture)}
      </button>`;
    // #focus() finds the card by data-id, and the tabindex of -1 lets a script focus it without
    // making it a tab stop.
    return html`<li class="card record-card" data-id=${id} tabindex="-1" aria-label=${name}>
      <header>
        <h3><bdi>${withNarrowSpace(name)}</bdi></h3>
        ${specs.length && hooks.edit ? control('edit', hooks.edit, 'Edit', pencil, () => this.#openAndFocus(id)) : nothing}
        ${hooks.remove ? control('delete', hooks.remove, 'Delete', bin, () => this.askToDelete(id)) : nothing}
      </header>
      ${list.parts?.(row).map(
        ({ heading, lines }) => html`<section class="record-part">
          <h4><bdi>${heading}</bdi></h4>
          ${cardLines(lines)}
        </section>`,
      )}
      ${cardLines(list.lines(row))}
    </li>`;
  }
}

const hasChanged = 'Somebody else has changed this since you opened it. Please check it again.';

/** What the card shows. */
const textOf = ({ list }: ListOptions['kind'], row: AnyRecord): string =>
  JSON.stringify([list.heading(row), list.lines(row), list.parts?.(row)]);

/** Some servers have records that are empty but for their id. */
const nameOf = ({ list, fields, title = '' }: ListOptions['kind'], row: AnyRecord): string =>
  list.heading(withTranslatedChoices(row, fields)) || translateText(title);

/** Translates choices, but not what somebody has typed. */
function withTranslatedChoices(row: AnyRecord, fields: readonly Field[]): AnyRecord {
  // A copy, because the stored row is still compared with the server's and handed to the form.
  const shown = { ...row };
  for (const { choices, text } of fields)
    if (choices && text && row[text]) shown[text] = translateKnown(String(row[text]));
  return shown;
}

function cardLines(lines: readonly CardLine[]): Markup {
  // Lines without a text are dropped together with their label, and if none is left there is no
  // empty dl either.
  const filled = lines.filter(([, text]) => text);
  if (!filled.length) return nothing;
  return html`<dl class="two-columns">
    ${filled.map(([label, text]) => html`<div><dt>${withNarrowSpace(translateText(label))}</dt><dd><bdi>${text}</bdi></dd></div>`)}
  </dl>`;
}
