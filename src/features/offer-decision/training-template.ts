// The markup of the training form, in its three variants: resigned, not yet resigned, and not working.
import { html, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { translateDate } from '../../app/on-screen';
import { translateText } from '../../app/translation';
import type { Markup } from '../../screen/view';
import { card } from '../../shell/popups/card';
import { dateField, errorElement } from './date-field';
import { acceptanceMessage } from './decisions';
import { hasCalendar, keyOf } from './training-dates';
import type { TrainingForm } from './training-form';

/**
 * The keys are the values that the form's `note` can take. The empty key stands for no note, and
 * `batchList` hides its hint for it. The texts are translated only when they are shown.
 */
const notes = {
  '': '',
  loading: 'Loading the training dates…',
  failed: 'The training dates could not be loaded.',
  none: 'There is no training in that period. You can continue without one.',
  'other programmes': 'Your programme has no training after that date.',
};

/**
 * Derived from the keys above, so a new text there is at once a permitted note, and a note without
 * a text does not compile.
 */
export type BatchNote = keyof typeof notes;

/**
 * The sections of all three variants are in the markup on each render, and `hidden` alone decides
 * which can be seen. The variant 'later', for example, shows the working section with the not
 * resigned part in it. Ids must therefore differ between the sections, and code that reads the
 * fields also finds those of the hidden ones. For an update both radio groups are left out, so the
 * variant has to come from the form itself.
 */
export function trainingTemplate(form: TrainingForm): Markup {
  const { variant, isUpdate } = form;
  // The acceptance message takes the place of the given text, not a place beside it. The choice is
  // the same for all three sections, as it depends on the form and not on the variant.
  const intro = (text: string) =>
    html`<p class="offer_message_h">${form.showsMessage ? acceptanceMessage() : translateText(text)}</p>`;
  // One form element encloses the sections, so both Submit buttons lead to the same `form.submit`,
  // which has to tell the variants apart. With `novalidate` the browser shows no messages of its
  // own, which leaves the error elements beside the fields as the place for them.
  return card(
    { title: translateText('Update'), hook: 'popup_title_h' },
    html`<form class="form training is_training_true_h" novalidate @submit=${form.submit}>
      ${
        isUpdate
          ? nothing
          : choice(form, 'working_or_not_radio_div_h', 'can_working', 'Your present job', [
              ['working', 'working', 'Currently Working'],
              ['not_working', 'notworking', 'Not Working'],
            ])
      }
      <div class="form candidate_working_div_h" ?hidden=${variant === 'not working'}>
        ${
          isUpdate
            ? nothing
            : choice(form, 'accept_radio_div_h', 'resigned_or_not', 'Your resignation', [
                ['resigned', 'resigned', 'Resigned'],
                ['not_resigned', 'not_resigned', 'Not Resigned'],
              ])
        }
        <div class="form resigned_h" ?hidden=${variant !== 'resigned'}>
          ${intro('Please fill below details.')}
          ${dateField('resignation_period_h', 'Resignation date', {
            value: form.text('resignation_period_h'),
            locked: form.isLocked('resignation_period_h'),
            mandatory: true,
            changed: form.calculateNoticePeriodDate,
          })}
          <div class="field">
            <label for="notice_period_h" class="mandatory">${translateText('Notice period (in days)')}</label>
            <input
              id="notice_period_h"
              class="notice_period_h"
              aria-required="true"
              aria-describedby="notice_period_h-error"
              autocomplete="off"
              inputmode="numeric"
              ?disabled=${form.isLocked('notice_period_h')}
              .value=${live(form.text('notice_period_h'))}
              @change=${form.calculateNoticePeriodDate}
            />
            ${errorElement('notice_period_h')}
          </div>
          ${dateField('tentative_joining_date_h', 'Tentative joining date', {
            value: form.text('tentative_joining_date_h'),
            mandatory: form.needsDate,
            changed: form.fetchJoiningTrainingDates,
          })}
          ${batchList(form, 'training_date_select_h')}
          ${remarks(form, 'accept_remarks_h', 'resigned_remarks')}
        </div>
        <div class="form not_resigned_h" ?hidden=${variant !== 'later'}>
          ${intro('Please submit your formal resignation in your current organisation and update.')}
          ${remarks(form, 'accept_later_remarks_h', 'later_remarks', true)}
        </div>
        ${buttons(form, 'accept_working_resigned_h')}
      </div>
      <div class="form candidate_not_working_div_h" ?hidden=${variant !== 'not working'}>
        ${intro('Please fill below details.')}
        ${dateField('not_working_tentative_joining_date_h', 'Tentative joining date', {
          value: form.text('not_working_tentative_joining_date_h'),
          mandatory: form.needsDate,
          changed: form.fetchJoiningTrainingDates,
        })}
        ${batchList(form, 'not_working_training_date_select_h')}
        ${remarks(form, 'accept_remarks_h', 'not_working_remarks')}
        ${buttons(form, 'notworking_accept_h')}
      </div>
    </form>`,
  );
}

/**
 * The order within the pair matters too: `choice` takes the value of the first button as the
 * default.
 */
type RadioButton = [id: string, value: string, label: string];

/**
 * Renders a pair of radio buttons that share `name`, which is also the key under which the form is
 * asked for the answer. Either button calls `form.start` when it is chosen.
 */
function choice(
  form: TrainingForm,
  hook: string,
  name: string,
  question: string,
  options: [RadioButton, RadioButton],
): TemplateResult {
  const [[, first]] = options;
  // With `||`, an empty answer counts as no answer. For 'can_working', an empty text checks
  // 'working', while 'notworking' checks the second button.
  const chosen = form.text(name) || first;
  return html`<div class="either ${hook}" role="radiogroup" aria-label=${translateText(question)}>
    ${options.map(
      ([id, value, label]) => html`<label class="answer-box">
        <input type="radio" id=${id} name=${name} value=${value} .checked=${live(value === chosen)} @change=${form.start} />
        ${translateText(label)}
      </label>`,
    )}
  </div>`;
}

/**
 * A choice by the user changes the option in the page without lit-html knowing. `live` compares
 * with the actual state, so a batch that the form has reset is also deselected on the screen.
 */
const option = (value: string, text: string, isChosen: boolean): TemplateResult =>
  html`<option value=${value} .selected=${live(isChosen)}>${text}</option>`;

/**
 * Called twice per render, with the same batches, note and selection in both lists. `hook` is the
 * id of the list and the start of the ids of its note and error, so each call needs its own.
 * Without a calendar the whole field is hidden, but it stays in the page.
 */
function batchList(form: TrainingForm, hook: string): TemplateResult {
  // `batch` must be one of the objects in `batches`, because the selected row is found by
  // identity. An equal copy would select no row, and the empty option would not be selected
  // either, as that needs `batch` to be missing.
  const { batches, note, batch } = form;
  // Repeats the request that a changed joining date makes. It needs `type="button"`, because a
  // button in a form submits it by default.
  const again = html`<button type="button" class="link-button" @click=${form.fetchJoiningTrainingDates}>
    ${translateText('Try again')}
  </button>`;
  // The hint is hidden when empty and not removed, so the list's `aria-describedby` always has its
  // target. The note 'none' also changes the caption of the empty option, and 'failed' adds the
  // button to try again.
  return html`<div class="field training_date_dropdown_h" ?hidden=${!hasCalendar()}>
    <label for=${hook} class="mandatory">${translateText('Training date')}</label>
    <select
      id=${hook}
      class=${hook}
      aria-required="true"
      aria-describedby="${hook}_note ${hook}-error"
      ?disabled=${form.isBatchLocked}
      @change=${form.getFilterJoiningDates}
    >
      ${option('', translateText(note === 'none' ? 'Select Date' : 'Select training date'), !batch)}
      ${batches.map((row) => option(keyOf(row), `${translateDate(row.TrainingDate)} - ${row.TrainingAddress}`, row === batch))}
    </select>
    <p class="field-hint" id="${hook}_note" role="status" ?hidden=${!note}>
      ${translateText(notes[note])} ${note === 'failed' ? again : nothing}
    </p>
    ${errorElement(hook)}
  </div>`;
}

/**
 * `id` identifies the field for its label, its error and its stored text. `hook` is only a class
 * and not unique: 'accept_remarks_h' is on the remarks of both the resigned and the not working
 * section. `mandatory` marks the field but enforces nothing here.
 */
function remarks(form: TrainingForm, hook: string, id: string, mandatory = false): TemplateResult {
  return html`<div class="field">
    <label for=${id} class=${mandatory ? 'mandatory' : ''}>${translateText('Remarks')}</label>
    <textarea
      dir="auto"
      id=${id}
      class=${hook}
      aria-required=${mandatory}
      aria-describedby="${id}-error"
      placeholder=${translateText('Remarks')}
      enterkeyhint="send"
      .value=${live(form.text(id))}
      @keydown=${form.doneHandling}
    ></textarea>
    ${errorElement(id)}
  </div>`;
}

/**
 * Submit has no `type` and so submits the form, while Cancel needs `type="button"` to avoid that.
 * `hook` distinguishes the Submit buttons of the two sections.
 */
function buttons(form: TrainingForm, hook: string): TemplateResult {
  return html`<div class="actions">
    <button type="button" class="button quiet cancel_popup_h" @click=${form.closePopup}>${translateText('Cancel')}</button>
    <button class="button ${hook}">${translateText('Submit')}</button>
  </div>`;
}
