// The tab for the requisition's attributes, such as the shift. The choices are sent with the applicant's details.
import { html } from 'lit-html';
import { navigate } from '../../app/router';
import { type ChosenValue, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { AttributeRow, RequisitionAttributes } from '../../contracts/recruitment';
import { showFaults } from '../../kit/form/show-fault';
import { sameId } from '../../lib/ids';
import { type Markup, View } from '../../screen/view';
import { showError } from '../../shell/field-error';
import { savedProgress, saveProgress } from './saved-progress';
import type { ApplicationFrame } from './tab';

/**
 * Value of the "Select" option. It is a string because it is compared with the values of select
 * elements.
 */
const nothingChosen = '0';

/** The visible attributes with their options and the selected value: the previous choice or the default. */
export function attributeRows(
  { attributeDetails, attributeUnits, attributeDefaultValues }: RequisitionAttributes = {},
  chosen: readonly ChosenValue[] = [],
) {
  // A missing list gives no rows, and the filter also drops entries that are null or undefined.
  return (attributeDetails ?? [])
    .filter((row): row is AttributeRow => !!row?.isVisible)
    .map((row) => {
      const units = (attributeUnits ?? []).filter(({ attrId }) => sameId(attrId, row.attrId));
      const byDefault = attributeDefaultValues?.find(({ attrCode }) => attrCode === row.attrCode)?.attrValue;
      // The default names its unit by description, not by ID. If two units share that description,
      // the last one wins.
      const defaultUnit = units.findLast(({ attrUnitDesc }) => attrUnitDesc === byDefault);
      const previous = chosen.find(({ id }) => id === row.attrCode)?.value;
      const isAvailable = units.some(({ attrUnitId }) => sameId(attrUnitId, previous));
      // A previous "Select" is kept, so the default does not override it. With units 71 and 72 and
      // 72 as the default, a previous '71' stays, '0' stays, and '99' is no longer on offer and
      // gives way to 72.
      const value = isAvailable || previous === nothingChosen ? previous : defaultUnit?.attrUnitId;
      // Without a previous choice or a matching default the value becomes '0', which #missing
      // recognises as no choice.
      return { ...row, units, value: String(value ?? nothingChosen) };
    });
}

type Row = ReturnType<typeof attributeRows>[number];

/**
 * Read anew at each call. Without recruitment data it gives undefined, which attributeRows
 * replaces with an empty object.
 */
const requisitionAttributes = () => sessionVars.mRecruitment?.candidateApplicationData;

export const hasAttributes = (): boolean => attributeRows(requisitionAttributes()).length > 0;

/**
 * Draws one select per visible attribute. The selects themselves hold the current choices: #chosen
 * reads them from the page, and #keep copies them to the saved progress on each change and before
 * leaving by either button.
 */
export class CandidateApplicationView extends View<{ frame: ApplicationFrame }> {
  /**
   * Computed once per view, from the choices saved at that moment. Later changes go to the saved
   * progress but not back into these rows.
   */
  readonly #rows = attributeRows(requisitionAttributes(), savedProgress().attributes);

  override template(): Markup {
    return html`<form class="attributes" novalidate @submit=${this.save} @change=${this.#changed}>
      <div class="card form two-columns attributeContainer">${this.#rows.map(draw)}</div>
      <div class="actions">
        <button type="button" class="button quiet cancel_h" @click=${this.cancel}>${translateText('Cancel')}</button>
        <button class="button save_h">${translateText('Save and Go next')}</button>
      </div>
    </form>`;
  }

  save(event: Event): void {
    // Stops the browser from submitting the form itself, which would load a new page.
    event.preventDefault();
    if (this.#record()) this.options.frame.goToNextTab();
  }

  cancel(): void {
    // Leaving this way also records the choices, so it too stays here while a mandatory attribute
    // is missing.
    if (this.#record()) navigate('jobDescription');
  }

  #selects(): HTMLSelectElement[] {
    return this.findAll<HTMLSelectElement>('.attr_selection_h');
  }

  #chosen(): ChosenValue[] {
    // Here `id` is the attribute's code, `value` the chosen unit's ID and `unitId` the attribute's
    // ID. Evenings for the shift in the tests would give id 'SHIFT', value '72', unitId '7'.
    // Disabled selects are included, so their defaults are kept as well.
    return this.#selects().map(({ id, value, dataset }) => ({ id, value, unitId: dataset.attrId ?? '' }));
  }

  /**
   * The form has one listener for all selects, because change events bubble. The target is the
   * select that was changed, and its error is cleared before the choices are kept.
   */
  #changed({ target }: Event): void {
    showError(target as HTMLElement, '');
    this.#keep();
  }

  /** The mandatory attributes that have options but no choice. */
  #missing(): HTMLSelectElement[] {
    // The "Select" option counts as one, so a length of 1 means there is nothing to choose. Such a
    // select, or a disabled one, must not block the applicant, who could not fill it in.
    return this.#selects().filter(
      ({ disabled, value, options, classList }) =>
        classList.contains('req_h') && !disabled && options.length > 1 && value === nothingChosen,
    );
  }

  /** Also runs on every change, because the applicant may open another tab next. */
  #keep(): void {
    // Once other tabs can be opened, incomplete choices must not replace complete ones.
    if (savedProgress().tab && this.#missing().length) return;
    saveProgress({ attributes: this.#chosen() });
  }

  /** Returns false if a mandatory attribute is missing. */
  #record(): boolean {
    const text = translateText(messages.subject.MandatoryField);
    // Each missing select is reported with the same text. An empty list of faults lets the method
    // go on.
    if (showFaults(this.#missing().map((control) => ({ control, text })))) return false;
    // Nothing is missing at this point, so the early return in #keep does not apply and the
    // choices are saved.
    this.#keep();
    return true;
  }
}

/**
 * The select's ID is the attribute's code. #chosen stores it as `id`, and attributeRows uses it to
 * find the previous choice, so the two must stay the same.
 */
function draw({ attrId, attrCode, attrDesc, isMandatory, isEditable, units, value }: Row): Markup {
  return html`<div class="field">
    <label for=${attrCode} class=${isMandatory ? 'mandatory' : ''}>${attrDesc}</label>
    <select
      id=${attrCode}
      class="attr_selection_h ${isMandatory ? 'req_h' : ''}"
      data-attr-id=${attrId}
      aria-required=${isMandatory}
      aria-describedby="${attrCode}-error"
      ?disabled=${!isEditable}
    >
      <option value=${nothingChosen}>${translateText('Select')}</option>
      ${units.map(
        ({ attrUnitId, attrUnitDesc }) =>
          html`<option value=${attrUnitId} ?selected=${sameId(attrUnitId, value)}>${attrUnitDesc}</option>`,
      )}
    </select>
    <p class="field-error" id="${attrCode}-error" aria-live="polite"></p>
  </div>`;
}
