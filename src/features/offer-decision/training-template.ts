// The markup of the training form, in its three variants: resigned, not yet resigned, and not working.
import { html, nothing, type TemplateResult } from 'lit-html';
import { translateText } from '../../app/translation';
import type { Markup } from '../../screen/view';
import { card } from '../../shell/popups/card';
import { dateField, errorElement } from './date-field';
import { acceptanceMessage } from './decisions';
import { hasCalendar } from './training-dates';
import type { TrainingForm } from './training-form';

export const placeholder = 'Select training date';

export function trainingTemplate(form: TrainingForm): Markup {
  const { variant, isUpdate } = form;
  const intro = (text: string) =>
    html`<p class="offer_message_h">${form.showsMessage ? acceptanceMessage() : translateText(text)}</p>`;
  return card(
    { title: translateText('Update'), hook: 'popup_title_h' },
    html`<form class="form training is_training_true_h" novalidate @submit=${form.submit}>
      ${
        isUpdate
          ? nothing
          : choice('working_or_not_radio_div_h', 'can_working', 'Your present job', form.choose, [
              ['working', 'working', 'Currently Working'],
              ['not_working', 'notworking', 'Not Working'],
            ])
      }
      <div class="form candidate_working_div_h" ?hidden=${variant === 'not working'}>
        ${
          isUpdate
            ? nothing
            : choice('accept_radio_div_h', 'resigned_or_not', 'Your resignation', form.choose, [
                ['resigned', 'resigned', 'Resigned'],
                ['not_resigned', 'not_resigned', 'Not Resigned'],
              ])
        }
        <div class="form resigned_h">
          ${intro('Please fill below details.')}
          ${dateField('resignation_period_h', 'Resignation date', {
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
              @change=${form.calculateNoticePeriodDate}
            />
            ${errorElement('notice_period_h')}
          </div>
          ${dateField('tentative_joining_date_h', 'Tentative joining date', {
            mandatory: hasCalendar(),
            changed: form.fetchJoiningTrainingDates,
          })}
          ${batchList('training_date_select_h', form.getFilterJoiningDates)}
          ${remarks(form, 'accept_remarks_h', 'resigned_remarks')}
        </div>
        <div class="form not_resigned_h" hidden>
          ${intro('Please submit your formal resignation in your current organisation and update.')}
          ${remarks(form, 'accept_later_remarks_h', 'later_remarks', true)}
        </div>
        ${buttons(form, 'accept_working_resigned_h')}
      </div>
      <div class="form candidate_not_working_div_h" ?hidden=${variant !== 'not working'}>
        ${intro('Please fill below details.')}
        ${dateField('not_working_tentative_joining_date_h', 'Tentative joining date', {
          mandatory: hasCalendar(),
          changed: form.fetchJoiningTrainingDates,
        })}
        ${batchList('not_working_training_date_select_h')}
        ${remarks(form, 'accept_remarks_h', 'not_working_remarks')}
        ${buttons(form, 'notworking_accept_h')}
      </div>
    </form>`,
  );
}

type RadioButton = [id: string, value: string, label: string];

function choice(
  hook: string,
  name: string,
  question: string,
  changed: () => void,
  options: [RadioButton, RadioButton],
): TemplateResult {
  return html`<div class="either ${hook}" role="radiogroup" aria-label=${translateText(question)}>
    ${options.map(
      ([id, value, label], index) => html`<label class="answer-box">
        <input type="radio" id=${id} name=${name} value=${value} ?checked=${!index} @change=${changed} />
        ${translateText(label)}
      </label>`,
    )}
  </div>`;
}

function batchList(hook: string, changed?: () => void): TemplateResult {
  return html`<div class="field training_date_dropdown_h" ?hidden=${!hasCalendar()}>
    <label for=${hook} class="mandatory">${translateText('Training date')}</label>
    <select id=${hook} class=${hook} aria-required="true" aria-describedby="${hook}_note ${hook}-error" @change=${changed ?? nothing}>
      <option value=${placeholder}>${translateText(placeholder)}</option>
    </select>
    <p class="field-hint batches_note" id="${hook}_note" role="status"></p>
    ${errorElement(hook)}
  </div>`;
}

function remarks(form: TrainingForm, hook: string, id: string, mandatory = false): TemplateResult {
  return html`<div class="field">
    <label for=${id} class=${mandatory ? 'mandatory' : ''}>${translateText('Remarks')}</label>
    <textarea
      dir="auto"
      id=${id}
      class=${hook}
      aria-required=${mandatory}
      aria-describedby="${id}_error"
      placeholder=${translateText('Remarks')}
      enterkeyhint="send"
      @keydown=${form.doneHandling}
    ></textarea>
    ${errorElement(id)}
  </div>`;
}

function buttons(form: TrainingForm, hook: string): TemplateResult {
  return html`<div class="actions">
    <button type="button" class="button quiet cancel_popup_h" @click=${form.closePopup}>${translateText('Cancel')}</button>
    <button class="button ${hook}">${translateText('Submit')}</button>
  </div>`;
}
