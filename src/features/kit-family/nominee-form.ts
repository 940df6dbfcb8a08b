// The nominees of one plan: one card each, saved together.
import './nominations.css';
import { html } from 'lit-html';
import { moveFocus } from '../../app/focus';
import { translateText } from '../../app/translation';
import type { Nomination, PlanDetails } from '../../contracts/kit-family';
import type { Control } from '../../kit/controls/controls';
import type { Fault } from '../../kit/form/faults';
import { Form } from '../../kit/form/form';
import type { Answers } from '../../kit/form/open-form';
import { updateFieldErrors } from '../../kit/form/show-fault';
import { afterTap } from '../../kit/form/taps';
import { EditForm } from '../../kit/screens/edit-form';
import { isId, numericId, sameId } from '../../lib/ids';
import type { Markup } from '../../screen/view';
import { identityValue } from '../../service/session/identity';
import { type CallOptions, micro } from '../../service/wire/frames';
import { NomineeCards } from './nominee-cards';
import { isBlank, merged, type Nominee } from './nominees';
import { textOf } from './plans';

/**
 * Loads one plan, shows its nominees as cards and turns them into a single update. `fetch` stores
 * the reply in `#details`, from which the stored nominees and the relatives are worked out
 * whenever they are needed, and `fill` builds the plan's select and the cards from them. Unsaved
 * edits leave through `changes` as one JSON answer that also holds the stored nominees of that
 * moment. The next `fill` merges this answer with what is stored by then, so edits made elsewhere
 * in the meantime survive.
 */
type Members = NonNullable<PlanDetails['familyNomination']>;

/** What the draft keeps of the cards. */
interface Cards {
  /**
   * Includes discarded nominees, so that a removal is not lost with a refill, but no blank cards.
   */
  nominees: Nominee[];
  /** The stored nominees at that time. */
  before: Nominee[];
}

export class NomineeForm extends EditForm {
  /**
   * Field initialisers run after `super()` returns, so the options are already set here, but
   * `record` has not been opened yet.
   */
  readonly #plan = new Form(this.options.kind, this.#specs(true));
  #details: PlanDetails = {};
  #cards?: NomineeCards;
  /**
   * Remembers a request for focus that came before the form was ready. `load` then repeats it.
   */
  #wantsFocus = false;

  constructor(options: EditForm['options']) {
    super(options);
    this.record.open(options.records ?? { rows: [] }, options.row);
  }

  protected fields(): Markup {
    return html`<div id="nominationIdSec" class="card form">${this.#plan.template()}</div>`;
  }

  protected override onClose(): void {
    this.#cards?.close();
  }

  protected async fetch(call: CallOptions): Promise<boolean> {
    const request = { nominationTypeId: this.record.id, obApplicantId: identityValue('ApplicantID') };
    const reply = await micro('CandidateNominationDetailsById', request, call);
    // A plan that is in the list has nominees.
    const isMissing = !!this.options.row && !reply?.data?.nominationDetails?.length;
    // An empty reply for a listed plan counts as a failure on the first load only. Once an earlier
    // reply has brought the list of plans, it is accepted as a plan that has been deleted
    // meanwhile, and the typed nominees can still be merged.
    if (!reply || (isMissing && !this.#details.nominationMaster)) return false;
    this.#details = reply.data ?? {};
    return true;
  }

  override async load(): Promise<void> {
    await super.load();
    if (this.#wantsFocus) this.focusFirstField();
  }

  /** The list has no ids of relatives, so the plan has to be loaded as well. */
  protected override refill(): Promise<void> {
    return super.load();
  }

  focusFirstField(): void {
    // Worked out anew on each call, so the repeated call from `load` clears it once the form is
    // ready.
    this.#wantsFocus = this.state !== 'ready';
    moveFocus(this.findAll<Control>('[data-type]').find((control) => !control.disabled));
  }

  /** The plan is chosen above the cards; all other fields are on each card. */
  #specs(ofPlan: boolean) {
    // Specs without a field are dropped from both halves. With `true` only `nominationTypeId`
    // remains, with `false` everything else.
    return this.options.specs.filter(({ field }) => field && (field.send === 'nominationTypeId') === ofPlan);
  }

  protected fill(): void {
    const { kind } = this.options;
    const { row, typed } = this.record;
    const place = this.find('#nominationIdSec');
    this.#plan.root = place ?? this.el;
    this.#plan.fillSelects(() => this.#freePlans());
    this.#plan.open(row);
    // Has to follow `open`, so that the typed plan replaces the stored one.
    this.#plan.restore(typed);
    // Has to be read before the old cards are closed and replaced, because the typed nominees may
    // exist only on them.
    const nominees = this.#typedNominees();
    this.#cards?.close();
    this.#cards = new NomineeCards({
      kind,
      specs: this.#specs(false),
      members: this.#members,
      changed: () => this.keep(),
    });
    // Rendering comes before `show`, which looks for the container of the cards in the rendered
    // template.
    place?.after(this.#cards.render().el);
    this.#cards.show(nominees);
  }

  /** Plans that have nominees already are edited from the list. */
  #freePlans() {
    // Only the other rows count as taken, so the plan being edited stays among the choices.
    const taken = this.record.others.map(({ NominationTypeID }) => NominationTypeID);
    return (this.#details.nominationMaster ?? []).filter(
      ({ nominationTypeId }) => !taken.some((id) => sameId(id, nominationTypeId)),
    );
  }

  /** None for a new plan, whatever the reply holds. */
  get #stored(): Nominee[] {
    return this.record.id === '0' ? [] : nomineesOf(this.#details);
  }

  /** The relatives to choose from. A nominee who is no longer one of them keeps the name and relation on file. */
  get #members(): Members {
    const { familyNomination = [], nominationDetails = [] } = this.#details;
    const onFile: readonly Nomination[] = this.record.row.nominees ?? [];
    const missing = nominationDetails.flatMap(({ nominationId, familyId = 0 }) => {
      const known = onFile.find(({ NominationID }) => sameId(NominationID, nominationId));
      // A nominee without a name on file is not a relative and needs no entry. A relative with id
      // 7 who is missing from the reply's list is added with id 7; otherwise the select would have
      // no choice for that nominee.
      if (!known?.FamilyMemberName || familyNomination.some((member) => sameId(member.familyId, familyId)))
        return [];
      const { FamilyMemberName, Description, FamilyRelationID } = known;
      return {
        familyId,
        familyMemberName: FamilyMemberName,
        familyRelation: Description,
        familyRelationId: FamilyRelationID,
        dateofBirth: '',
      };
    });
    return [...familyNomination, ...missing];
  }

  #typedNominees(): Nominee[] {
    const typed = this.record.typed.get('nominationDetails');
    if (!typed) return this.#stored;
    // If somebody else has deleted the plan, its unchanged nominees are only on the cards.
    const { nominees, before }: Cards = typed.text
      ? JSON.parse(typed.text)
      : { nominees: this.#cards?.read() ?? [], before: [] };
    // Only what the user changed is applied. If A and B had 50 each, the user typed 60 for A, and
    // B is now stored with 40, the result is 60 and 40.
    return merged(nominees, before, this.#stored);
  }

  /** The draft keeps all cards as one answer, because their number changes. */
  protected changes(): Answers {
    const nominees = this.#cards?.read().filter((nominee) => !isBlank(nominee)) ?? [];
    const changes = this.#plan.changes();
    const kept: Cards = { nominees, before: this.#stored };
    const value = this.#textOf(nominees);
    // Compares what would be stored, so typing a value and then restoring it leaves no change.
    // Discarded nominees are missing from the text, so discarding a stored one counts as a change.
    if (value !== this.#textOf(kept.before))
      changes.set('nominationDetails', { value, text: JSON.stringify(kept) });
    return changes;
  }

  /** As in the list, to find them there after a save. */
  #textOf(nominees: readonly Nominee[]): string {
    const members = this.#members;
    // `textOf` sorts the entries and turns shares into numbers, so neither the order of the cards
    // nor "50.0" instead of "50" makes a difference.
    return textOf(
      nominees
        .filter(({ discarded }) => !discarded)
        .map(({ familyId, guardianName, share }) => ({
          FamilyMemberName: members.find((member) => sameId(member.familyId, familyId))?.familyMemberName,
          GuardianName: guardianName,
          Share: share,
        })),
    );
  }

  protected read() {
    return {
      nominationTypeId: numericId(String(this.#plan.get('nominationTypeId'))),
      obApplicantId: identityValue('ApplicantID'),
      nominationDetails: this.#cards?.updates(this.record.id === '0'),
    };
  }

  protected override showConflicts(fields: readonly string[]): void {
    const { text } = this.record.row;
    // The replacement is a function because `replace` would interpret a `$` sequence in a plain
    // text, and names are typed freely.
    super.showConflicts(
      fields,
      translateText('Now on file: #').replace('#', () => text),
    );
  }

  protected faults(last?: EventTarget): Fault[] {
    const faults = this.#cards?.faults(last) ?? [];
    if (isId(this.#plan.get('nominationTypeId'))) return faults;
    const control = this.#plan.control('nominationTypeId');
    // The plan stands above the cards, so its fault comes first.
    return [{ control, text: translateText('Please select the nomination type.') }, ...faults];
  }

  protected override onInput(control: Control): void {
    // The cards clear and skip fields first, so the base class works with the fields as they will
    // stay.
    this.#cards?.onInput(control);
    super.onInput(control);
  }

  protected onFieldChange(control: Control): void {
    this.onInput(control);
    // One share can change whether the total is too high, so the controls of all cards are
    // updated. Passing `control` puts that message at the field just edited.
    afterTap(() =>
      updateFieldErrors(this.findAll<Control>('.nominee [data-type]'), this.faults(control), control),
    );
  }
}

/**
 * Turns missing values and numbers into the texts that the cards return, so that stored and typed
 * nominees can be compared with `===`.
 */
const nomineesOf = ({ nominationDetails }: PlanDetails): Nominee[] =>
  (nominationDetails ?? []).map(({ nominationId, familyId, guardianName, share }) => ({
    nominationId: String(nominationId),
    familyId: String(familyId ?? 0),
    guardianName: guardianName ?? '',
    share: String(share ?? ''),
  }));
