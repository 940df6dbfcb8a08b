// HR works on one candidate after another, so every screen names the candidate.
import { html, nothing } from 'lit-html';
import { isEmployer } from '../../app/person';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { Markup } from '../../screen/view';

/** Nothing for candidates, who only see their own record. */
export function recordOwner(): Markup {
  const { ApplicantId, CandidateName, RequisitionTitle } = sessionVars;
  if (!isEmployer() || !CandidateName) return nothing;
  return html`<p class="whose-record">
    <strong>${CandidateName}</strong> <span class="soft">${RequisitionTitle} <bdi>${ApplicantId}</bdi></span>
  </p>`;
}

/** Shown if HR opened the screen by its address, without choosing a candidate in the list. */
export const noCandidateChosen = (hint = 'Choose a candidate first.'): Markup => html`<div class="page empty">
  <p>${translateText(hint)}</p>
  <button type="button" class="button" @click=${() => navigate('addtoCandidateList')}>
    ${translateText('Candidate List')}
  </button>
</div>`;
