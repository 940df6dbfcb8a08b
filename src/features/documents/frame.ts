// What stands above and below the checklist: the stages, what files may be like, and the last step.
import { html, nothing, type TemplateResult } from 'lit-html';
import { translateText } from '../../app/translation';
import { recordOwner } from '../../kit/screens/record-owner';
import type { Markup } from '../../screen/view';
import { isEmployer } from '../../service/session/identity';
import type { DocumentsView } from './documents';
import { currentStage, stages } from './stages';

/**
 * These lines only inform the user; nothing in this module checks a file against them. They are
 * keys for the translation, so a changed wording needs a changed translation.
 */
const usualNotes = [
  'File size should be less than 10 MB',
  'Valid extensions for Document Uploads(.JPG, .JPEG, .PNG, .GIF, .DOC, .DOCX, .PDF)',
  'The filename should not contain any special character',
];

/**
 * A list passed in replaces the usual notes completely instead of adding to them. An empty one
 * leaves an empty list on the page.
 */
export function intro(notes: readonly string[] = usualNotes): TemplateResult {
  return html`
    <header>
      ${isEmployer() ? recordOwner() : html`<h2>${translateText('Your documents')}</h2>`}
      ${stepper()}
      <ul class="notes soft small">${notes.map((note) => html`<li>${translateText(note)}</li>`)}</ul>
    </header>`;
}

function stepper(): TemplateResult | typeof nothing {
  const steps = stages();
  if (!steps.length) return nothing;
  // This is an index into the steps, starting at 0. The number shown in each step is its position,
  // which comes from the stage itself and plays no part in the comparison.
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

export function outro(view: DocumentsView): TemplateResult {
  // The outbox lists files, but the button below is about rows, so the set counts each row once.
  // Three files in one row give 1 and no button; one file in each of two rows gives 2, and the
  // button appears.
  const rows = new Set(view.outbox.files().map(({ row }) => row));
  // The comma is translated as well, because not every script uses the same one. If nothing is
  // missing, the result is an empty text, and the paragraph below is left out.
  const names = view.missing.map(({ DocName }) => DocName).join(`${translateText(',')} `);
  return html`<footer>
    ${
      rows.size > 1
        ? html`<button type="button" class="button wide quiet send_all_h" @click=${() => view.submitAll()}>
            ${translateText('Send all')}
          </button>`
        : nothing
    }
    ${names ? html`<p class="small">${translateText('Still missing:')} ${names}</p>` : nothing}
    ${standing(view)}
    <button
      type="button"
      class="button wide checklist_submit_btn_h"
      ?disabled=${!view.mayHandIn}
      @click=${() => view.submitCheckList()}
    >
      ${translateText(view.submitting ? 'Sending…' : 'Submit')}
    </button>
  </footer>`;
}

const notYet =
  'This step has not opened yet. What you add is kept, and you can submit it for verification as soon as it opens.';

/** That the last button is the next step, or why it rests. */
function standing(view: DocumentsView): Markup {
  // Being complete only means that nothing is missing, which is also true of an empty list. The
  // second value tells whether there is anything to show for it.
  const [isComplete, isSent] = [!view.missing.length, view.documents().length > 0];
  const note = (text: string) => html`<p class="small soft">${translateText(text)}</p>`;
  // Both outcomes return, so the texts further down never appear while the stage is open. The note
  // needs a complete list with no row ready to send and no submission under way.
  if (view.isOpen) {
    const waits = isComplete && isSent && !view.readyRows.length && !view.submitting;
    return waits ? note('Everything is here. Submit it for verification.') : nothing;
  }
  const badge = (text: string) => html`<p class="badge done">${translateText(text)}</p>`;
  // Asked before opensLater, so that a verified list is not told to wait for the next step.
  if (isComplete && !isSent && view.isVerified) return badge('Everything is verified');
  if (view.opensLater) return note(notYet);
  // From here on the stage is neither open nor about to open. What remains afterwards is
  // incomplete or has no documents, and only then does a rejected one matter for the note.
  if (isComplete && isSent) return badge('Sent for verification');
  const isRejected = view.pending.some(({ DocumentStatus }) => DocumentStatus === 'Rejected');
  return note(
    isRejected ? 'What was rejected can be sent again here' : 'Documents are not handed in at this stage',
  );
}
