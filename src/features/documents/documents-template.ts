// The markup above and below the checklist: the stages, the rules for files, and the button that submits everything.
import { html, nothing, type TemplateResult } from 'lit-html';
import { listText } from '../../app/on-screen';
import { isEmployer } from '../../app/person';
import { translateText } from '../../app/translation';
import { fileNotes } from '../../capture/checklist/checklist-template';
import { recordOwner } from '../../kit/screens/record-owner';
import type { Markup } from '../../screen/view';
import type { DocumentsView } from './documents';
import { canAcceptOffer, currentStage, isOfferWaiting, stages } from './stages';

/**
 * HR sees whose record is open, since several candidates can be opened in one session. Candidates
 * see a plain heading instead.
 */
export function intro(): TemplateResult {
  return html`
    <header>
      ${isEmployer() ? recordOwner() : html`<h2>${translateText('Your documents')}</h2>`}
      ${stepper()}
    </header>`;
}

function stepper(): TemplateResult | typeof nothing {
  const steps = stages();
  // Without stages there is no list at all, so no empty list is announced to screen readers.
  if (!steps.length) return nothing;
  // Compared with the index in the list, which starts at 0, and not with the position that is
  // shown to the user. If it matches no index, no step is marked.
  const current = currentStage();
  return html`<ol class="stepper chkStatusSection">
    ${steps.map(
      ({ position, label }, index) => html`
        <li class=${index === current ? 'current' : ''} aria-current=${index === current ? 'step' : nothing}>
          <span class="status_h">${position}</span>
          <span class="small">${label}</span>
        </li>`,
    )}
  </ol>`;
}

/**
 * The two buttons differ in how far they go. "Send all" only sends the files that are waiting, and
 * is offered from two such rows on. "Submit" also sends them, but then submits the whole list for
 * verification.
 */
export function outro(view: DocumentsView): TemplateResult {
  const names = listText(view.missing.map(({ DocName }) => DocName));
  return html`<footer>
    ${fileNotes(view.notes)}
    ${
      view.unsentRows.length > 1
        ? html`<button type="button" class="button wide quiet send_all_h" @click=${() => view.submitAll()}>
            ${translateText('Send all')}
          </button>`
        : nothing
    }
    ${names ? html`<p class="small">${translateText('Still missing:')} ${names}</p>` : nothing}
    ${submissionStatus(view)}
    <button
      type="button"
      class="button wide checklist_submit_btn_h"
      ?disabled=${!view.canSubmit}
      @click=${() => view.submitCheckList()}
    >
      ${view.isSendingAll ? view.sendingText : translateText('Submit')}
    </button>
  </footer>`;
}

const notYet =
  'This step is not open yet. Added documents are kept, and you can submit them for verification as soon as it opens.';

const offerLater = 'Add and send the required documents. Then you can accept your offer.';
const offerNext = 'All documents have been added. Go back to accept your offer.';

/** Tells the user to submit, or why that is not possible. */
function submissionStatus(view: DocumentsView): Markup {
  // An empty checklist counts as complete too, because nothing is missing from it. That is why the
  // badges below also ask for verified or uploaded documents.
  const [isComplete, isSent] = [!view.missing.length, view.uploaded.length > 0];
  const note = (text: string) => html`<p class="small soft">${translateText(text)}</p>`;
  // An open stage is settled here, so everything further down is about a stage that is closed or
  // not open yet. If something is still missing, unsent or on its way, no note is shown.
  if (view.isOpen) {
    const isReady = isComplete && view.hasUploads && !view.unsentRows.length && !view.isSendingAll;
    return isReady ? note('All documents have been added. Submit them for verification.') : nothing;
  }
  const badge = (text: string) => html`<p class="badge done">${translateText(text)}</p>`;
  // Comes before the check for a later stage, so a fully verified list shows its badge even while
  // the next step is still closed.
  if (isComplete && !isSent && view.verified.length) return badge('All documents are verified');
  if (view.opensLater) {
    // The offer goes first while the step is closed. If all documents are there and the offer can
    // be accepted, the user is sent back to it. If one is missing or unsent while an offer waits,
    // offerLater asks for the documents. Otherwise notYet explains the wait.
    if (isComplete && canAcceptOffer()) return note(offerNext);
    const isUnsent = !isComplete || view.unsentRows.length > 0;
    return note(isUnsent && isOfferWaiting() ? offerLater : notYet);
  }
  // Has to precede the badge below: a list can be complete and sent while a replaced file still
  // waits, and "Sent for verification" would hide that.
  if (view.hasLateRows) return note('Some documents have not been sent yet.');
  if (isComplete && isSent) return badge('Sent for verification');
  // Reached only if a document is missing or none is uploaded. A single rejected one is enough to
  // change the note.
  const isRejected = view.pending.some(({ DocumentStatus }) => DocumentStatus === 'Rejected');
  return note(
    isRejected ? 'Rejected documents can be sent again here' : 'Documents cannot be submitted at this stage',
  );
}
