// The nominees of one plan: one card each, saved together.
import './nominations.css';
import { html } from 'lit-html';
import { moveFocus } from '../../app/focus';
import { translateText } from '../../app/translation';
import type { PlanDetails } from '../../contracts/kit-family';
import type { Control } from '../../kit/controls/controls';
import type { Fault } from '../../kit/form/faults';
import { Form } from '../../kit/form/form';
import type { Typed } from '../../kit/form/form-draft';
import { updateFieldErrors } from '../../kit/form/show-fault';
import { afterTap } from '../../kit/form/taps';
import { EditForm } from '../../kit/screens/edit-form';
import type { Markup } from '../../screen/view';
import { identityValue } from '../../service/session/identity';
import { micro } from '../../service/wire/frames';
import { NomineeCards } from './nominee-cards';
import { isBlank, merged, type Nominee } from './nominees';

/** The draft keeps all cards as one answer, because their number changes. */
interface Answer {
  plan: string;
  nominees: Nominee[];
  /** The stored nominees at that time. */
  stored: Nominee[];
}

export class NomineeForm extends EditForm {
  readonly #plan = new Form(this.options.kind, this.#specs(true));
  protected readonly answers = {
    read: () => this.#readAnswer(),
    write: (typed: Typed) => this.#restore(typed),
  };
  #details: PlanDetails = {};
  #cards?: NomineeCards;
  #wantsFocus = false;

  constructor(options: EditForm['options']) {
    super(options);
    this.record.open(options.records ?? { rows: [], at: Date.now() }, options.row);
  }

  protected fields(): Markup {
    return html`<div id="nominationIdSec" class="card form">${this.#plan.template()}</div>`;
  }

  protected override onClose(): void {
    this.#cards?.close();
  }

  async load(): Promise<void> {
    this.state = 'loading';
    this.render();
    const details = await this.#loadDetails(this.record.id);
    if (this.closed) return;
    this.state = details ? 'ready' : 'failed';
    this.#details = details ?? {};
    this.render();
    if (this.#wantsFocus) this.focusFirstField();
  }

  protected override showNewer(): void {
    void this.load();
  }

  focusFirstField(): void {
    this.#wantsFocus = true;
    moveFocus(this.findAll<Control>('[data-type]').find((control) => !control.disabled));
  }

  async #loadDetails(nominationTypeId: string): Promise<PlanDetails | undefined> {
    const request = { nominationTypeId, obApplicantId: identityValue('ApplicantID') };
    const reply = await micro('CandidateNominationDetailsById', request, { view: this, keepRefusal: true });
    return reply && (reply.data ?? {});
  }

  /** The plan is chosen above the cards; all other fields are on each card. */
  #specs(ofPlan: boolean) {
    return this.options.specs.filter(({ field }) => field && (field.send === 'nominationTypeId') === ofPlan);
  }

  protected fill(): void {
    const { kind } = this.options;
    const place = this.find('#nominationIdSec');
    this.#plan.root = place ?? this.el;
    this.#plan.fillSelects(() => this.#freePlans());
    this.#plan.open(this.record.row);
    this.#cards?.close();
    this.#cards = new NomineeCards({
      kind,
      specs: this.#specs(false),
      members: this.#details.familyNomination ?? [],
      changed: () => this.record.keep(),
    });
    place?.after(this.#cards.render().el);
    this.#cards.show(nomineesOf(this.#details));
  }

  /** Plans that have nominees already are edited from the list. */
  #freePlans() {
    const taken = new Set(this.record.others.map(({ NominationTypeID }) => String(NominationTypeID)));
    return (this.#details.nominationMaster ?? []).filter(
      ({ nominationTypeId }) => !taken.has(String(nominationTypeId)),
    );
  }

  #readAnswer(): Typed {
    const answer: Answer = {
      plan: String(this.#plan.get('nominationTypeId')),
      nominees: this.#cards?.read().filter((nominee) => !isBlank(nominee)) ?? [],
      stored: nomineesOf(this.#details),
    };
    return new Map([['nominees', { value: JSON.stringify(answer) }]]);
  }

  #restore(typed: Typed): void {
    const kept = typed.get('nominees');
    if (!kept) return;
    const { plan, nominees, stored }: Answer = JSON.parse(String(kept.value));
    this.#plan.set('nominationTypeId', plan);
    this.#cards?.show(merged(nominees, this.record.isDeleted ? [] : stored, nomineesOf(this.#details)));
  }

  protected read() {
    return {
      nominationTypeId: Number(this.#plan.get('nominationTypeId')),
      obApplicantId: identityValue('ApplicantID'),
      nominationDetails: this.#cards?.updates(this.record.id === '0'),
    };
  }

  /** An earlier save may have stored some of the nominees, so look for them first. */
  protected override beforeSave(): Promise<boolean> | undefined {
    return this.draft.pendingSave && this.#matchStored();
  }

  async #matchStored(): Promise<boolean> {
    const details = await this.#loadDetails(String(this.#plan.get('nominationTypeId')));
    if (details) this.#cards?.matchStored(nomineesOf(details));
    return !!details;
  }

  protected firstFault(): Fault | undefined {
    return this.#faults()[0];
  }

  #faults(last?: EventTarget): Fault[] {
    const faults = this.#cards?.faults(last) ?? [];
    if (Number(this.#plan.get('nominationTypeId'))) return faults;
    const control = this.#plan.control('nominationTypeId');
    return [{ control, text: translateText('Please select the nomination type.') }, ...faults];
  }

  protected override onInput(control: Control): void {
    this.#cards?.onInput(control);
    super.onInput(control);
  }

  protected onFieldChange(control: Control): void {
    this.onInput(control);
    afterTap(() =>
      updateFieldErrors(this.findAll<Control>('.nominee [data-type]'), this.#faults(control), control),
    );
  }
}

const nomineesOf = ({ nominationDetails }: PlanDetails): Nominee[] =>
  (nominationDetails ?? []).map(({ nominationId, familyId, guardianName, share }) => ({
    nominationId: String(nominationId),
    familyId: String(familyId ?? 0),
    guardianName: guardianName ?? '',
    share: String(share ?? ''),
  }));
