// The cards of a plan's nominees, and the total of their shares.
import { html, nothing } from 'lit-html';
import plus from 'lucide-static/icons/plus.svg?raw';
import { moveFocus } from '../../app/focus';
import { askWhether } from '../../app/notices';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { NomineeUpdate, PlanDetails } from '../../contracts/kit-family';
import type { Control } from '../../kit/controls/controls';
import type { FieldSpec } from '../../kit/controls/spec';
import type { Fault } from '../../kit/form/faults';
import type { KindInMode } from '../../kit/kind';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { canAddRelatives, NomineeCard } from './nominee-card';
import { exceedsWhole, type Nominee, sharesOf, toUpdate } from './nominees';
import { remainingShare, totalOf } from './plans';

/**
 * Keeps one card for each nominee and shows what their shares add up to. `show` replaces all
 * cards, `addMore` appends an empty one, and discarding hides a card but leaves it in the list.
 * Whatever concerns the screen, such as faults, focus and the delete buttons, therefore uses the
 * shown cards only, while `read` and `updates` cover all of them. The view has to be rendered
 * before `show`, because the cards are appended to an element of its template.
 */
interface CardsOptions {
  kind: KindInMode;
  specs: readonly FieldSpec[];
  members: NonNullable<PlanDetails['familyNomination']>;
  /** A card was added or removed. */
  changed(): void;
}

/**
 * The text "0" counts as unanswered in `isBlank`, so an untouched card is left out of the draft.
 */
const emptyNominee: Nominee = { nominationId: '0', familyId: '0', guardianName: '', share: '' };

export class NomineeCards extends View<CardsOptions> {
  /**
   * In the order of their numbers. Discarded cards stay until the next `show`, which keeps the
   * numbers, and so the control ids, unique.
   */
  #cards: NomineeCard[] = [];

  override template(): Markup {
    return html`
      ${
        this.options.members.length
          ? nothing
          : html`<p class="soft">
              ${translateText('No relatives on file yet.')}
              ${canAddRelatives() ? translateText('Add them in the tab for family members.') : nothing}
            </p>`
      }
      <div class="nominees"></div>
      <div class="nominees-foot">
        <p class="share-total" role="status"></p>
        <button type="button" id="addMore" class="button quiet add_more_h" @click=${this.addMore}>
          ${icon(plus)} ${translateText('Add More')}
        </button>
      </div>`;
  }

  protected override onRender(): void {
    this.el.className = 'nominee-cards';
  }

  protected override onClose(): void {
    // The cards are rendered by `#add` and not by the template, so they have to be closed here.
    for (const card of this.#cards) card.close();
  }

  /** Replaces the cards. Without nominees there is one empty card. */
  show(nominees: readonly Nominee[]): void {
    // `splice(0)` empties the list while handing over the old cards, so the numbers of the new
    // ones start from 0 again.
    for (const card of this.#cards.splice(0)) card.close();
    for (const nominee of nominees.length ? nominees : [emptyNominee]) this.#add(nominee);
    this.#updateTotal();
  }

  addMore(): void {
    this.#add(emptyNominee).firstControl?.focus();
    this.#changed();
  }

  /** Includes discarded nominees, because the service has to be told. */
  read(): Nominee[] {
    return this.#cards.map((card) => card.read());
  }

  updates(isNewPlan: boolean): NomineeUpdate[] {
    // A `Nominee` does not hold the relation, so its id is taken from the chosen relative. It is
    // undefined for somebody outside the family.
    return this.#cards.map((card) => toUpdate(card.read(), card.member?.familyRelationId, isNewPlan));
  }

  onInput(control: Control): void {
    // The select of the plan lies in no card. Input there only leads to the total being written
    // again.
    this.#cards.find(({ el }) => el.contains(control))?.onInput(control);
    this.#updateTotal();
  }

  /** If the total is too high, the message is shown at `last`, the field that was edited, or else at the last share. */
  faults(last?: EventTarget): Fault[] {
    const cards = this.#shown();
    const faults = cards.flatMap((card) => card.faults());
    const shares = cards.flatMap((card) => card.open('share') ?? []);
    // Without an open share field the user could not correct the total, so it is not reported.
    // Shares of 60 and 50 make 110: the message goes to the one just edited, or to the second if
    // neither was.
    if (!shares.length || !exceedsWhole(this.read())) return faults;
    const control = shares.find((share) => share === last) ?? shares.at(-1);
    return [...faults, { control, text: translateText(messages.subject.totalNominationSummation) }];
  }

  #add(nominee: Nominee): NomineeCard {
    const { kind, specs, members } = this.options;
    // The number counts discarded cards too: after three cards, one of them discarded, the next
    // gets 3 and ids ending in `-4`.
    const card = new NomineeCard({
      kind,
      specs,
      number: this.#cards.length,
      members: members.map((member) => ({
        ...member,
        text: `${member.familyMemberName}(${member.familyRelation})`,
      })),
      nominee,
      discard: (unwanted) => this.#askToDiscard(unwanted),
    });
    this.#cards.push(card);
    this.find('.nominees')?.append(card.render().el);
    return card;
  }

  #askToDiscard(card: NomineeCard): void {
    askWhether('deleteConfirm', () => {
      // Taken before the card is marked, because the following card then moves up to this index.
      // Of A, B and C, discarding B (1) focuses C; discarding C (2) finds nothing at 2 and falls
      // back to the last card, B.
      const index = this.#shown().indexOf(card);
      card.discarded = true;
      card.el.hidden = true;
      this.#changed();
      const shown = this.#shown();
      moveFocus((shown[index] ?? shown.at(-1))?.firstControl);
    });
  }

  #shown(): NomineeCard[] {
    return this.#cards.filter(({ discarded }) => !discarded);
  }

  #changed(): void {
    this.#updateTotal();
    this.options.changed();
  }

  /** Updates the total, and hides the delete button if there is only one card. */
  #updateTotal(): void {
    const nominees = this.read();
    const shares = sharesOf(nominees);
    const total = this.find('.share-total');
    if (total) {
      // Two shares of 33.3 give a total of 66.6 and "33.4 %" left. At 100 or more nothing is left,
      // and above 100 the total is marked instead.
      const open = remainingShare(shares);
      const rest = open ? ` · ${translateText('Not assigned yet:')} ${open}` : '';
      total.textContent = `${translateText('Total:')} ${totalOf(shares)} %${rest}`;
      total.toggleAttribute('data-wrong', exceedsWhole(nominees));
    }
    const shown = this.#shown();
    // Goes through all shown cards each time, so the first card gets its button back when a second
    // one is added.
    for (const card of shown) {
      const cross = card.find('.discard_h');
      if (cross) cross.hidden = shown.length < 2;
    }
  }
}
