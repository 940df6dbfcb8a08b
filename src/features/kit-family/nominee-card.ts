// The card of one nominee: a relative or the name of somebody else, and the share.
import { html } from 'lit-html';
import cross from 'lucide-static/icons/x.svg?raw';
import { translateText } from '../../app/translation';
import type { PlanDetails } from '../../contracts/kit-family';
import { isSectionShown } from '../../kit/configuration';
import type { Control } from '../../kit/controls/controls';
import { inputFault } from '../../kit/controls/input-formats';
import type { FieldSpec } from '../../kit/controls/spec';
import type { Fault } from '../../kit/form/faults';
import { Form } from '../../kit/form/form';
import type { KindInMode } from '../../kit/kind';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { faultsOf, type Nominee } from './nominees';

/**
 * Edits one nominee in a form of its own, whose values are the only copy of what the user has
 * typed. Rendering fills the choice of relatives, opens the nominee and then settles which of the
 * two person fields is skipped; input passed on by the list of cards settles that again. The list
 * collects the result through `read`, `member` and `faults`. A discarded card is only hidden: it
 * can still be read, so that the removal can be saved.
 */
interface CardOptions {
  kind: KindInMode;
  specs: readonly FieldSpec[];
  /** Counts from 0. The controls of the first card have the ids of the configuration. */
  number: number;
  /** The relatives to choose from, and their texts. */
  members: readonly (Member & { text: string })[];
  nominee: Nominee;
  discard(card: NomineeCard): void;
}

type Member = NonNullable<PlanDetails['familyNomination']>[number];

export const canAddRelatives = (): boolean => isSectionShown('FamilyDetails');

export class NomineeCard extends View<CardOptions> {
  readonly #form: Form;
  /**
   * Set from outside once the user has confirmed. Setting it does not hide the card, so
   * `el.hidden` has to be changed with it.
   */
  discarded: boolean;

  constructor(options: CardOptions) {
    super(options);
    const { kind, specs, number, nominee } = options;
    // Every card has the same specs, so later cards need ids of their own: with `number` 1, the id
    // `x` becomes `x-2`.
    this.#form = new Form(
      kind,
      specs.map((spec) => ({ ...spec, id: number ? `${spec.id}-${number + 1}` : spec.id })),
    );
    this.discarded = !!nominee.discarded;
  }

  override template(): Markup {
    const { discard } = this.options;
    return html`
      <div class="form">${this.#form.template()}</div>
      <button
        type="button"
        class="icon-button discard_h"
        aria-label=${translateText('Delete')}
        @click=${() => discard(this)}
      >
        ${icon(cross)}
      </button>`;
  }

  protected override onRender(): void {
    const { members, nominee, number } = this.options;
    this.el.className = 'card nominee form_item_h';
    this.el.role = 'group';
    this.el.ariaLabel = `${translateText('Nominee')} ${number + 1}`;
    if (!number) this.el.id = 'formItem';
    this.el.hidden = this.discarded;
    this.#form.root = this.el;
    // The choices have to be there before the nominee is opened, so that its `familyId` can be
    // selected. `#arrange` comes last because it reads the opened values.
    this.#form.fillSelects(() => members);
    this.#form.open(nominee);
    this.#arrange();
  }

  get member(): Member | undefined {
    return this.#form.chosen('familyId');
  }

  get firstControl(): Control | undefined {
    return this.#form.controls().find((control) => !control.disabled);
  }

  read(): Nominee {
    const text = (name: keyof Nominee) => String(this.#form.get(name));
    const { discarded } = this;
    // No control holds this id. It comes from the nominee the card was made with, so edits cannot
    // change which stored record is meant.
    const { nominationId } = this.options.nominee;
    const answers = {
      familyId: text('familyId'),
      guardianName: text('guardianName'),
      share: text('share'),
    };
    return { nominationId, ...answers, discarded };
  }

  faults(): Fault[] {
    const invalid = this.#form.controls().flatMap((control) => {
      const spec = this.#form.specOf(control);
      const text = spec && !control.disabled && inputFault(control.value, spec);
      return text ? { control, text } : [];
    });
    // `faultsOf` learns which fields are open, so a missing person is reported at the name if the
    // relative is locked.
    const others = faultsOf(this.read(), (field) => !!this.open(field), this.#needsRelative);
    return [...invalid, ...others.map(({ field, text }) => ({ control: this.open(field), text }))];
  }

  /** Undefined if the company hides or locks the field. */
  open(field: keyof Nominee): Control | undefined {
    const control = this.#form.control(field);
    return control?.disabled ? undefined : control;
  }

  /** Some companies accept relatives only. */
  get #needsRelative(): boolean {
    const { specs, members } = this.options;
    const relative = specs.find(({ field }) => field?.send === 'familyId');
    // Without relatives to choose, and without a section to add them in, a mandatory relative
    // could never be given, so a name is then accepted.
    return !!relative?.mandatory && relative.editable && (members.length > 0 || canAddRelatives());
  }

  onInput(control: Control): void {
    // Only a newly chosen relative clears the name. Rendering does not pass here, so a stored
    // record with both keeps both.
    if (control === this.#form.control('familyId') && this.member) this.#form.set('guardianName', '');
    this.#arrange();
  }

  /** Either a relative or a name. If a stored record has both, the name is the guardian's, and it stays. */
  #arrange(): void {
    const named = !!String(this.#form.get('guardianName')).trim();
    const needsRelative = this.#needsRelative;
    // If a name is enough, a chosen relative skips the name, a typed name skips the relative, and
    // with neither both stay open. If a relative is needed, the relative is not skipped, and the
    // name is open only while it holds text and no relative is chosen.
    this.#form.skip('guardianName', !!this.member || (needsRelative && !named));
    this.#form.skip('familyId', !this.member && named && !needsRelative);
  }
}
