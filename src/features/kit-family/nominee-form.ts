// The nominees of one plan: a card for each, saved as one.
import './nominations.css';
import { html } from 'lit-html';
import { vent } from '../../app/events';
import { giveFocus } from '../../app/focus';
import { askWhether, showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import type { PlanDetails } from '../../contracts/kit-family';
import type { Control } from '../../kit/controls/controls';
import { draftPlace } from '../../kit/form/drafts';
import type { Fault } from '../../kit/form/faults';
import { Form } from '../../kit/form/form';
import { FormDraft, type Typed } from '../../kit/form/form-draft';
import { RecordInHand } from '../../kit/form/record-in-hand';
import { refuse, review } from '../../kit/form/refusal';
import { afterTap } from '../../kit/form/taps';
import { draftNote, formActions } from '../../kit/screens/form-parts';
import type { FormOptions } from '../../kit/screens/record-form';
import { setVisible } from '../../screen/dom';
import { type Markup, View } from '../../screen/view';
import { identityValue } from '../../service/session/identity';
import { micro } from '../../service/wire/frames';
import { showError } from '../../shell/field-error';
import { tryAgain } from '../../shell/try-again';
import { NomineeCards } from './nominee-cards';
import { isBlank, type Nominee } from './nominees';

export class NomineeForm extends View<FormOptions> {
  readonly #plan = new Form(this.options.kind, this.#specs(true));
  readonly #draft = new FormDraft(
    { read: () => this.#read(), write: (typed) => this.#write(typed) },
    draftPlace(this.options.kind.name),
  );
  readonly #record = new RecordInHand(this.options.kind, this.#draft);
  #state: 'new' | 'loading' | 'failed' | 'ready' = 'new';
  #details: PlanDetails = {};
  #cards?: NomineeCards;
  #saving = false;
  #entered = false;

  constructor(options: FormOptions) {
    super(options);
    this.#record.open(options.records ?? { rows: [], at: Date.now() }, options.row);
  }

  override template(): Markup {
    const { hooks } = this.options.kind;
    if (this.#state === 'failed') {
      return tryAgain('Your details could not be loaded, so they cannot be changed yet.', () => this.load());
    }
    if (this.#state !== 'ready')
      return html`<p class="empty" role="status">${translateText('Loading your details …')}</p>`;
    return html`<form class="kit-form" novalidate @submit=${this.#submit} @input=${this.#typed} @change=${this.#changed}>
      ${draftNote(() => this.discard())}
      <div id="nominationIdSec" class="card form">${this.#plan.template()}</div>
      ${formActions(hooks, 'Save', () => this.cancel())}
    </form>`;
  }

  protected override onRender(): void {
    if (this.#state === 'ready') this.#fill();
    else if (this.#state === 'new') void this.load();
  }

  protected override onClose(): void {
    this.#cards?.close();
  }

  async load(): Promise<void> {
    this.#state = 'loading';
    this.render();
    const details = await this.#ask(this.#record.id);
    if (this.closed) return;
    this.#state = details ? 'ready' : 'failed';
    this.#details = details ?? {};
    this.render();
    if (this.#entered) this.enter();
  }

  async save(): Promise<void> {
    if (this.#state !== 'ready' || this.#saving || !this.#isSound()) return;
    this.#saving = true;
    const verdict = (await this.#isSettled()) ? await this.#record.save(this.#update()) : undefined;
    this.#saving = false;
    if (!verdict) return;
    if (!verdict.done) return void showAlert({ text: verdict.reason ?? '' }, {}, 'error');
    this.#draft.drop();
    showAlert('saveInformation', {}, 'success');
    vent.trigger('kit:changed');
    if (!this.closed) this.options.saved?.();
  }

  cancel(): void {
    askWhether('cancelInfo', () => {
      this.#draft.drop();
      this.options.cancelled?.(this.#record.sent);
    });
  }

  /** Back to the nominees as they are stored. */
  discard(): void {
    this.#draft.drop();
    this.render();
  }

  enter(): void {
    this.#entered = true;
    giveFocus(this.findAll<Control>('[data-type]').find((control) => !control.disabled));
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
    const place = this.find('#nominationIdSec');
    this.#plan.root = place ?? this.el;
    this.#plan.offer({ plans: this.#freePlans() });
    this.#plan.open(this.#record.row);
    this.#cards?.close();
    this.#cards = new NomineeCards({
      kind,
      specs: this.#specs(false),
      members: this.#details.familyNomination ?? [],
      changed: () => this.#draft.keep(this.#record.id),
    });
    place?.after(this.#cards.render().el);
    this.#cards.show(nomineesOf(this.#details));
    this.#draft.begin();
    const isTyped = this.#draft.restore(this.#record.id, ({ recordId }) => this.#record.owns(recordId));
    setVisible('.draft-note', isTyped, this.el);
  }

  /** A plan that has nominees already is changed as a whole. */
  #freePlans() {
    const taken = new Set(this.#record.others.map(({ NominationTypeID }) => String(NominationTypeID)));
    return (this.#details.nominationMaster ?? []).filter(
      ({ nominationTypeId }) => !taken.has(String(nominationTypeId)),
    );
  }

  /** Cards come and go: a draft has them as one answer. */
  #read(): Typed {
    const plan = this.#plan.get('nominationTypeId');
    const nominees = this.#cards?.read().filter((nominee) => !isBlank(nominee));
    return new Map([['nominees', { value: JSON.stringify({ plan, nominees }) }]]);
  }

  #write(typed: Typed): void {
    const kept = typed.get('nominees');
    if (!kept) return;
    const { plan, nominees } = JSON.parse(String(kept.value));
    this.#plan.set('nominationTypeId', plan);
    this.#cards?.show(nominees);
  }

  #update() {
    return {
      nominationTypeId: Number(this.#plan.get('nominationTypeId')),
      obApplicantId: identityValue('ApplicantID'),
      nominationDetails: this.#cards?.updates(),
    };
  }

  /** Nobody is sent twice: cards that an earlier save may have stored are looked for first. */
  async #isSettled(): Promise<boolean> {
    if (!this.#draft.sent) return true;
    const details = await this.#ask(String(this.#plan.get('nominationTypeId')));
    if (details) this.#cards?.recognise(nomineesOf(details));
    return !!details;
  }

  #isSound(): boolean {
    const [fault] = this.#faults();
    if (fault) refuse(fault.text, fault.control);
    return !fault;
  }

  #faults(last?: EventTarget | null): Fault[] {
    const faults = this.#cards?.faults(last) ?? [];
    if (Number(this.#plan.get('nominationTypeId'))) return faults;
    const control = this.#plan.control('nominationTypeId');
    return [{ control, text: translateText('Please select the nomination type.') }, ...faults];
  }

  #submit(event: Event): void {
    event.preventDefault();
    void this.save();
  }

  #typed({ target }: Event): void {
    const control = target as Control;
    showError(control, '');
    this.#cards?.answered(control);
    this.#draft.keep(this.#record.id);
  }

  #changed(event: Event): void {
    this.#typed(event);
    const { target } = event;
    afterTap(() => review(this.findAll<Control>('.nominee [data-type]'), this.#faults(target), target));
  }
}

const nomineesOf = ({ nominationDetails }: PlanDetails): Nominee[] =>
  (nominationDetails ?? []).map(({ nominationId, familyId, guardianName, share }) => ({
    nominationId: String(nominationId),
    familyId: String(familyId),
    guardianName: guardianName ?? '',
    share: String(share),
  }));
