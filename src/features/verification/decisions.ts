// The buttons for a document: remark, reject and accept. The list and the viewer share them.
import { html } from 'lit-html';
import comment from 'lucide-static/icons/message-square-text.svg?raw';
import reject from 'lucide-static/icons/thumbs-down.svg?raw';
import accept from 'lucide-static/icons/thumbs-up.svg?raw';
import { showSecondPopup } from '../../app/popups';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import type { Markup } from '../../screen/view';
import './remark-box';
import type { Decision, Review, ReviewedDocument } from './review';

interface Choice {
  label: string;
  picture: string;
  /**
   * Compared with the document's status as well as sent to `decide`, so it must be spelled exactly
   * like the status.
   */
  decision: Decision;
  /** Selects the colour. */
  hook: string;
  /** The class once the decision has been made. */
  taken: string;
}

/**
 * The order here is the order on the screen.
 */
const choices: readonly Choice[] = [
  { label: 'Reject', picture: reject, decision: 'Rejected', hook: 'doc_reject', taken: 'doc_reject_active' },
  { label: 'Accept', picture: accept, decision: 'Verified', hook: 'doc_accept', taken: 'doc_accept_active' },
];

/**
 * Keeps no state: which button looks pressed follows from `document.status` alone. After a
 * decision `Review` puts a new object in its list and triggers 'change', so the caller has to draw
 * again with that object. A pressed button still works: with a new pending remark, a second press
 * sends that remark along with the same decision.
 */
export function decisionButtons(review: Review, document: ReviewedDocument): Markup {
  const { name, status } = document;
  // Names the document too, as in "Accept: Degree certificate", because a list repeats the same
  // buttons for each row.
  const named = (label: string) => `${translateText(label)}: ${name}`;
  return html`
    <button type="button" class="icon-button doc_remarks_inline_h" title=${named('Remark')}
      @click=${() => showSecondPopup('documentRemark', { review, document })}>
      ${icon(comment)}
    </button>
    <span class="document-decisions">${choices.map(({ label, picture, decision, hook, taken }) => {
      const isTaken = status === decision;
      return html`<button type="button" class="button quiet doc_accept_reject_h ${isTaken ? taken : ''}" data-for=${hook}
        aria-label=${named(label)} aria-pressed=${isTaken} @click=${() => void review.decide(document, decision)}>
        ${icon(picture)} ${translateText(label)}
      </button>`;
    })}</span>`;
}
