// The markup of the form for accepting, rejecting or discussing an offer outside the training workflow.
import { html, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { translateDate } from '../../app/on-screen';
import { translateText } from '../../app/translation';
import { sameId } from '../../lib/ids';
import type { Markup } from '../../screen/view';
import { candidate } from '../../service/candidate/record';
import { typedAnswer } from '../../service/candidate/unsent-answer';
import { card } from '../../shell/popups/card';
import { errorElement } from './date-field';
import { accept, type Decision, reject } from './decisions';
import type { OfferDecisionView } from './offer-decision';

/**
 * The decision is compared by identity, so callers have to pass the `accept` or `reject` object
 * itself; a copy would lose the joining date or the reasons. `discuss` has neither and shows only
 * the remarks.
 */
export function decisionForm(view: OfferDecisionView, decision: Decision): Markup {
  const confirm = candidate().isAcceptanceFlow ? 'Proceed' : 'Submit';
  return card(
    { title: translateText(decision.title), hook: 'popup_title_h' },
    html`<form class="form is_training_false_h" novalidate @submit=${view.confirmAction}>
      <p class="offer_message_h">${decision.message()}</p>
      ${decision === accept ? joiningDate() : nothing}
      ${decision === reject ? reasons(view) : nothing}
      ${remarks(view, decision, decision.remarks)}
      <div class="actions">
        <button type="button" class="button quiet cancel_popup_h" @click=${view.closePopup}>${translateText('Cancel')}</button>
        <button class="button confirm_popup_h">${translateText(confirm)}</button>
      </div>
    </form>`,
  );
}

/**
 * The date is only for information: the field is disabled, and its value comes from the
 * candidate's record.
 */
function joiningDate(): TemplateResult {
  const date = translateDate(candidate().joining?.text);
  const hook = 'popup_joiningDate_h';
  return html`<div class="field accept_dateselect_user_h">
    <label for=${hook}>${translateText('Joining date')}</label>
    <input id=${hook} class=${hook} aria-describedby="${hook}-error" disabled .value=${date} />
    ${errorElement(hook)}
  </div>`;
}

/**
 * The list has several states. While loading, a disabled entry says so; afterwards, an empty or
 * absent list brings up `missingReasons` with a button to try again.
 */
function reasons(view: OfferDecisionView): TemplateResult {
  const hook = 'reject_reason_h';
  const { reasons = [], isLoadingReasons } = view;
  // The choice is kept outside the markup, so it can be selected again when the options arrive or
  // the form is drawn anew. `live` compares with the actual state of the option, which the
  // candidate may have changed since the last render.
  const chosen = typedAnswer(hook);
  return html`<div class="field rejection_selection_h">
    <label for=${hook} class="mandatory">${translateText('Reason')}</label>
    <select id=${hook} class=${hook} aria-required="true" aria-describedby="${hook}-error" autofocus>
      <option value="">${translateText('Select Reject Reason')}</option>
      ${isLoadingReasons ? html`<option disabled>${translateText('Loading the reasons…')}</option>` : nothing}
      ${reasons.map(
        ({ ID, Reason }) =>
          html`<option value=${ID} .selected=${live(sameId(ID, chosen))}>${Reason}</option>`,
      )}
    </select>
    ${errorElement(hook)}
    ${reasons.length || isLoadingReasons ? nothing : missingReasons(view)}
  </div>`;
}

function missingReasons(view: OfferDecisionView): TemplateResult {
  // An empty list means that the request succeeded but there is nothing to choose. `undefined`
  // means that no list has arrived. Only the first needs HR, but both offer another attempt.
  const text = view.reasons
    ? 'Your company has not set up any reasons, so you cannot reject the offer here. Please contact HR.'
    : 'The reasons could not be loaded.';
  return html`<p class="soft small" role="status">
    ${translateText(text)}
    <button type="button" class="link-button" @click=${view.getRejectReasons}>${translateText('Try again')}</button>
  </p>`;
}

/**
 * Only for `accept` does the keyboard offer to send, and only there is the key handler attached;
 * in the other forms Enter starts a new line. The focus begins here except when rejecting, where
 * the list of reasons comes first and has `autofocus` itself. `live` writes the kept text back if
 * the textarea shows something else.
 */
function remarks(view: OfferDecisionView, decision: Decision, hook: string): TemplateResult {
  return html`<div class="field">
    <label for=${hook} class="mandatory">${translateText('Remarks')}</label>
    <textarea
      dir="auto"
      id=${hook}
      class=${hook}
      aria-required="true"
      aria-describedby="${hook}-error"
      placeholder=${translateText('Remarks')}
      enterkeyhint=${decision === accept ? 'send' : 'enter'}
      ?autofocus=${decision !== reject}
      .value=${live(typedAnswer(hook))}
      @keydown=${decision === accept ? view.doneHandling : nothing}
    ></textarea>
    ${errorElement(hook)}
  </div>`;
}
