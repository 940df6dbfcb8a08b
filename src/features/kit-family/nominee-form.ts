// The nominees of one plan: a card for each, saved as one.
import './nominee-form.css';
import { html } from 'lit-html';
import plus from 'lucide-static/icons/plus.svg?raw';
import { vent } from '../../app/events';
import { askConfirmation, showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { PlanDetails } from '../../contracts/kit-family';
import { type Control, fillSelect } from '../../kit/controls/controls';
import { showError } from '../../kit/controls/renderers';
import { draftPlace } from '../../kit/form/drafts';
import { Form } from '../../kit/form/form';
import type { Typed } from '../../kit/form/form-draft';
import { type Sent, textOf } from '../../kit/form/lost-answer';
import { RecordInHand } from '../../kit/form/record-in-hand';
import { afterTap } from '../../kit/form/taps';
import { choicesFor } from '../../kit/records';
import type { FormOptions } from '../../kit/screens/record-form';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { identityValue } from '../../service/session/identity';
import { micro } from '../../service/wire/frames';
import { tryAgain } from '../../shell/try-again';
import { NomineeCard } from './nominee-card';
import { idsOf, isTooMuch, type Nominee, sharesOf, toUpdate } from './nominees';
import { openShare, totalOf } from './plans';

interface Fault {
  control?: Control;
  text: string;
}

const nobody: Nominee = { nominationId: '0', familyId: '0', guardianName: '', share: '' };

export class NomineeForm extends View<FormOptions> {
  readonly #place = draftPlace(this.options.kind.name);
  readonly #draft = {
    sent: undefined as Sent | undefined,
    keep: (recordId: string) => this.#keep(recordId),
  };
  readonly #record = new RecordInHand(this.options.kind, this.#draft);
  readonly #plan = new Form(this.options.kind, this.#specs(true));
  #details?: PlanDetails;
  #state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  #cards: NomineeCard[] = [];
  /** What the form said before anything was typed. */
  #untouched = '';
  #saving = false;

  constructor(options: FormOptions) {
    super(options);
    this.#record.open(options.records?.rows ?? [], options.row);
  }

  override template(): Markup {
    const { hooks } = this.options.kind;
    if (this.#state === 'failed') {
      return tryAgain('Your details could not be loaded, so they cannot be changed yet.', () => this.load());
    }
    if (this.#state !== 'ready')
      return html`<p class="empty" role="status">${translateText('Loading your details …')}</p>`;
    return html`<form class="kit-form" novalidate @submit=${this.#submit} @input=${this.#typed} @change=${this.#changed}>
      <p class="draft-note" role="status" hidden>
        ${translateText('This is what you typed before. It is not saved yet.')}
        <button type="button" class="link-button" @click=${this.discard}>${translateText('Discard')}</button>
      </p>
      <div id="nominationIdSec" class="card form">${this.#plan.template()}</div>
      <div class="nominees"></div>
      <div class="nominees-foot">
        <p class="share-total" role="status"></p>
        <button type="button" id="addMore" class="button quiet add_more_h" @click=${this.addMore}>
          ${icon(plus)} ${translateText('Add More')}
        </button>
      </div>
      <div class="actions btn_sec_h">
        <button type="button" class="button quiet ${hooks.cancel}" @click=${this.cancel}>${translateText('Cancel')}</button>
        <button type="submit" class="button ${hooks.save}">${translateText('Save')}</button>
      </div>
    </form>`;
  }

  protected override onRender(): void {
    if (this.#state === 'ready') this.#fill();
    else if (this.#state === 'new') void this.load();
  }

  protected override onClose(): void {
    for (const card of this.#cards) card.close();
  }

  async load(): Promise<void> {
    this.#state = 'loading';
    this.render();
    this.#details = await this.#ask(this.#record.id);
    if (this.closed) return;
    this.#state = this.#details ? 'ready' : 'failed';
    this.render();
  }

  addMore(): void {
    this.#add(nobody).firstControl?.focus();
    this.#review();
  }

  async save(): Promise<void> {
    if (this.#state !== 'ready' || this.#saving || !this.#isSound()) return;
    this.#saving = true;
    const verdict = (await this.#isSettled()) ? await this.#record.save(this.#update()) : undefined;
    this.#saving = false;
    if (!verdict) return;
    if (!verdict.done) return void showAlert({ text: verdict.reason ?? '' }, {}, 'error');
    this.#place.drop();
    showAlert('saveInformation', {}, 'success');
    vent.trigger('kit:changed');
    if (!this.closed) this.options.saved?.();
  }

  cancel(): void {
    askConfirmation({
      title: messages.title.confirm,
      message: messages.subject.cancelInfo,
      callBack: () => {
        this.#place.drop();
        this.options.cancelled?.(this.#record.sent);
      },
    });
  }

  /** Back to the nominees as they are stored. */
  discard(): void {
    this.#place.drop();
    this.render();
  }

  get firstControl(): Control | undefined {
    return [...this.#plan.controls()].find((control) => !control.disabled);
  }

  async #ask(nominationTypeId: string): Promise<PlanDetails | undefined> {
    const request = { nominationTypeId, obApplicantId: identityValue('ApplicantID') };
    return (await micro('CandidateNominationDetailsById', request, { view: this }))?.data;
  }

  /** The plan is asked for above the cards, everything else in each of them. */
  #specs(ofPlan: boolean) {
    return this.options.specs.filter(({ field }) => field && (field.send === 'nominationTypeId') === ofPlan);
  }

  #fill(): void {
    const { kind } = this.options;
    this.#plan.root = this.find('#nominationIdSec') ?? this.el;
    const select = this.#plan.control('nominationTypeId');
    const [field] = kind.fields;
    const choices = field && choicesFor(field, { plans: this.#freePlans() });
    if (choices && select instanceof HTMLSelectElement) fillSelect(select, choices);
    this.#plan.open(this.#record.row);
    const stored = nomineesOf(this.#details);
    this.#show(stored.length ? stored : [nobody]);
    this.#untouched = this.#read();
    this.#restore();
    this.#review();
  }

  /** A plan that has nominees already is changed as a whole. */
  #freePlans() {
    const taken = new Set(this.#record.others.map(({ NominationTypeID }) => String(NominationTypeID)));
    return (this.#details?.nominationMaster ?? []).filter(
      ({ nominationTypeId }) => !taken.has(String(nominationTypeId)),
    );
  }

  #show(nominees: readonly Nominee[]): void {
    for (const card of this.#cards.splice(0)) card.close();
    for (const nominee of nominees) this.#add(nominee);
  }

  #add(nominee: Nominee): NomineeCard {
    const { kind } = this.options;
    const members = (this.#details?.familyNomination ?? []).map((member) => ({
      ...member,
      text: `${member.familyMemberName}(${member.familyRelation})`,
    }));
    const card = new NomineeCard({
      kind,
      specs: this.#specs(false),
      number: this.#cards.length,
      lists: { members },
      nominee,
      discard: (unwanted) => this.#askToDiscard(unwanted),
    });
    this.#cards.push(card);
    this.find('.nominees')?.append(card.render().el);
    return card;
  }

  #askToDiscard(card: NomineeCard): void {
    askConfirmation({
      title: messages.title.confirm,
      message: messages.subject.deleteConfirm,
      callBack: () => {
        card.discarded = true;
        card.el.hidden = true;
        this.#review();
        this.#draft.keep(this.#record.id);
        this.#shown().at(0)?.firstControl?.focus();
      },
    });
  }

  #shown(): NomineeCard[] {
    return this.#cards.filter(({ discarded }) => !discarded);
  }

  #nominees(): Nominee[] {
    return this.#cards.map((card) => card.read());
  }

  #read(): string {
    return JSON.stringify({ plan: this.#plan.get('nominationTypeId'), nominees: this.#nominees() });
  }

  #keep(recordId: string): boolean {
    const value = this.#read();
    const typed: Typed = new Map(value === this.#untouched ? [] : [['nominees', { value }]]);
    const { sent } = this.#draft;
    if (sent) sent.typed ??= textOf(typed);
    this.#place.keep({ recordId, typed, sent });
    return typed.size > 0;
  }

  #restore(): void {
    const draft = this.#place.find();
    const text = draft?.typed.get('nominees')?.value;
    if (!draft || !text || !this.#record.owns(draft.recordId)) return;
    const { plan, nominees } = JSON.parse(String(text));
    this.#draft.sent = draft.sent;
    this.#plan.set('nominationTypeId', plan);
    this.#show(nominees);
    const note = this.find('.draft-note');
    if (note) note.hidden = false;
  }

  #update() {
    return {
      nominationTypeId: Number(this.#plan.get('nominationTypeId')),
      obApplicantId: identityValue('ApplicantID'),
      nominationDetails: this.#cards.map((card) => toUpdate(card.read(), card.member?.familyRelationId)),
    };
  }

  /** Nobody is sent twice: cards that an earlier save may have stored are looked for first. */
  async #isSettled(): Promise<boolean> {
    if (!this.#draft.sent) return true;
    const details = await this.#ask(String(this.#plan.get('nominationTypeId')));
    const ids = details && idsOf(this.#nominees(), nomineesOf(details));
    for (const [index, card] of this.#cards.entries()) card.nominationId = ids?.[index] ?? card.nominationId;
    return !!details;
  }

  #isSound(): boolean {
    const fault = this.#faults().at(0);
    if (!fault) return true;
    if (fault.control) showError(fault.control, fault.text);
    fault.control?.focus();
    showAlert({ text: fault.text });
    return false;
  }

  /** A sum that is too much is told where it came about: at `last`, if that is a share. */
  #faults(last?: EventTarget | null): Fault[] {
    const cards = this.#shown();
    const faults: Fault[] = cards.flatMap((card) => card.fault() ?? []);
    if (isTooMuch(this.#nominees())) {
      const shares = cards.map((card) => card.control('share'));
      const control = shares.find((share) => share === last) ?? shares.at(-1);
      faults.push({ control, text: translateText(messages.subject.totalNominationSummation) });
    }
    if (Number(this.#plan.get('nominationTypeId'))) return faults;
    const control = this.#plan.control('nominationTypeId');
    return [{ control, text: translateText('Please select the nomination type.') }, ...faults];
  }

  /** The sum beneath the cards, and the crosses of those that can go. */
  #review(): void {
    const shares = sharesOf(this.#nominees());
    const total = this.find('.share-total');
    if (total) {
      const open = openShare(shares);
      const rest = open ? ` · ${translateText('Still to be shared out:')} ${open}` : '';
      total.textContent = `${translateText('In all:')} ${totalOf(shares)} %${rest}`;
      total.toggleAttribute('data-wrong', isTooMuch(this.#nominees()));
    }
    const shown = this.#shown();
    for (const card of shown) {
      const cross = card.find('.discard_h');
      if (cross) cross.hidden = shown.length < 2;
    }
  }

  #submit(event: Event): void {
    event.preventDefault();
    void this.save();
  }

  #typed({ target }: Event): void {
    const control = target as Control;
    showError(control, '');
    this.#cards.find(({ el }) => el.contains(control))?.answered(control);
    this.#review();
    this.#draft.keep(this.#record.id);
  }

  /** What a save would refuse is said as soon as the field is left, and taken back when another answer mends it. */
  #changed(event: Event): void {
    this.#typed(event);
    const { target } = event;
    afterTap(() => {
      const faults = this.#faults(target);
      for (const control of this.findAll<Control>('.nominee [data-type]')) {
        const fault = faults.find((found) => found.control === control);
        if (!fault) showError(control, '');
        else if (control === target) showError(control, fault.text);
      }
    });
  }
}

const nomineesOf = ({ nominationDetails = [] }: PlanDetails = {}): Nominee[] =>
  nominationDetails.map(({ nominationId, familyId, guardianName, share }) => ({
    nominationId: String(nominationId),
    familyId: String(familyId),
    guardianName: guardianName ?? '',
    share: String(share),
  }));
