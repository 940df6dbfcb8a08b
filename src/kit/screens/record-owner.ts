// HR works on one candidate after another: every screen says whose record it is.
import { html, nothing } from 'lit-html';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { Markup } from '../../screen/view';

/** Nothing for a candidate, whose own record it always is. */
export function whoseRecord(): Markup {
  const { EmployerLoginRole, CandidateName, RequisitionTitle } = sessionVars;
  if (!EmployerLoginRole || !CandidateName) return nothing;
  return html`<p class="whose-record"><strong>${CandidateName}</strong> <span class="soft">${RequisitionTitle}</span></p>`;
}

/** Where the address was typed, and what HR has to pick in the list of candidates first is missing. */
export const noCandidateChosen = (hint = 'Choose a candidate first.'): Markup => html`<div class="page empty">
  <p>${translateText(hint)}</p>
  <button type="button" class="button" @click=${() => navigate('addtoCandidateList')}>
    ${translateText('Candidate List')}
  </button>
</div>`;
