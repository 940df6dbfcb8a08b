// The template of a checklist: pending, uploaded and verified documents.
import { html, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import verified from 'lucide-static/icons/badge-check.svg?raw';
import camera from 'lucide-static/icons/camera.svg?raw';
import uploaded from 'lucide-static/icons/cloud-upload.svg?raw';
import eye from 'lucide-static/icons/eye.svg?raw';
import addFile from 'lucide-static/icons/file-plus.svg?raw';
import history from 'lucide-static/icons/list.svg?raw';
import pencil from 'lucide-static/icons/pencil.svg?raw';
import trash from 'lucide-static/icons/trash-2.svg?raw';
import warning from 'lucide-static/icons/triangle-alert.svg?raw';
import { translateCount, translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import type { Markup } from '../../screen/view';
import { type ChecklistDocEntry, lacksFile } from '../../service/candidate/checklist';
import { mandatoryMark } from '../../shell/mandatory-mark';
import { tryAgain } from '../../shell/try-again';
import { outboxRow } from '../outbox-row';
import type { ChecklistView } from './checklist-view';

type Entry = ChecklistDocEntry;

/**
 * The intro shows in every state, while the view's outro appears only under a list that has
 * entries to show.
 */
export function checklistTemplate(view: ChecklistView): TemplateResult {
  return html`<div class="page checklist">${view.intro()} ${content(view)}</div>`;
}

/** The rules for files. */
export const fileNotes = (notes: readonly string[]): TemplateResult =>
  html`<ul class="notes soft small">${notes.map((note) => html`<li>${translateText(note)}</li>`)}</ul>`;

/**
 * The order of the checks matters. The loading text needs a missing list, so a reload in the
 * background leaves the rows on the screen. After that, a missing list means that loading failed,
 * and a list without `CheckList` means that there is nothing to ask for.
 */
function content(view: ChecklistView): TemplateResult {
  if (view.isLoading && !view.checklist) {
    return html`<p class="soft" role="status">${translateText('Loading the list of documents…')}</p>`;
  }
  if (!view.checklist) return tryAgain('The list of documents could not be loaded.', () => view.retry());
  if (!view.checklist.get('CheckList')) {
    return html`<p class="empty">${translateText(view.emptyText)}</p>`;
  }
  // Pending entries that take a file get tools and a send button; the others can be answered only
  // with a remark.
  const documents = view.pending.filter(({ IsUpload }) => IsUpload);
  const others = view.pending.filter(({ IsUpload }) => !IsUpload);
  // The status line at the end is rendered even without a message, because screen readers announce
  // a change of text in a place that already exists.
  return html`
    ${group('Pending', warning, 'doc_sec_h', documents, (entry) => documentRow(view, entry))}
    ${group('Non Document section', pencil, 'non_doc_sec_h', others, (entry) => remarkRow(view, entry))}
    ${group('Uploaded', uploaded, '', view.uploaded, (entry) => uploadedRow(view, entry))}
    ${group('Verified', verified, '', view.verified, (entry) => verifiedRow(view, entry))}
    ${view.outro()}
    <p class="visually-hidden" role="status">${view.successMessage && translateText(view.successMessage)}</p>`;
}

function group(
  title: string,
  picture: string,
  hook: string,
  entries: readonly Entry[],
  row: (entry: Entry) => TemplateResult,
) {
  // An empty group disappears together with its heading, so no title ever stands above a count of
  // 0.
  if (!entries.length) return nothing;
  // Each group has its own keyed list, so `DocId` has to be unique within it. A document that
  // changes groups gets new elements; its draft survives because the view holds it, not the
  // textarea.
  return html`<section class=${hook}>
    <h2>${icon(picture)} ${translateText(title)} <span class="soft">${entries.length}</span></h2>
    <ul class="card">
      ${repeat(
        entries,
        // Keyed, so that a half-written remark stays with its document when another row disappears.
        ({ DocId }) => DocId,
        // The id returns the focus to a row that has moved to another group.
        (entry) =>
          html`<li id="document_${entry.DocId}" docId=${entry.DocId} tabindex="-1">${row(entry)}</li>`,
      )}
    </ul>
  </section>`;
}

/**
 * Unlike the other rows, this one puts the last remark inside the heading, next to a possible
 * "Rejected" badge, and lists the names of the stored files.
 */
function documentRow(view: ChecklistView, entry: Entry): TemplateResult {
  return html`
    ${heading(entry, lastRemark(entry))}
    <div class="tools">
      ${fileTools(view, entry)}
      <span>${view.mayRemark(entry) ? pencilTool(view, entry) : nothing} ${historyTool(view, entry)}</span>
    </div>
    ${files(view, entry, entry.FileName)}
    ${remarkBox(view, entry)}`;
}

function fileTools(view: ChecklistView, entry: Entry) {
  const tool = toolsOf(entry);
  return html`<span>
    ${view.hasCamera ? tool(camera, 'Take Photo', 'upload_from_camera_h', () => view.getPicture(entry), 'Photo') : nothing}
    ${tool(addFile, 'Add files', 'upload_doc_h', () => view.uploadDocument(entry), 'Files')}
  </span>`;
}

/** The row's `existing` files, then its uploads in progress. */
function files(view: ChecklistView, entry: Entry, existing: readonly string[] = []): TemplateResult {
  // Without stored files or uploads there is no send button, and the row's file tools are the way
  // to start. An uploaded row passes no `existing` names, so there the button depends on new
  // uploads alone.
  const items = view.outbox.files(entry.DocId);
  return html`<ul class="parcels">
      ${existing.map((name) => html`<li class="parcel"><span class="name">${name}</span></li>`)}
      ${items.map((item) => outboxRow(view.outbox, item))}
    </ul>
    ${items.length || existing.length ? sendButton(view, entry, items.length) : nothing}`;
}

/** HR needs another file in place of a rejected one. Stored files that were never submitted can be sent. */
function sendButton(view: ChecklistView, entry: Entry, added: number): TemplateResult {
  // New uploads take precedence over stored files: 2 new and 1 stored give 2. With none new, 3
  // stored files give 3, but 0 if the document was rejected, and the button then asks for another
  // file.
  const count = added || (isRejected(entry) ? 0 : entry.FileName.length);
  // A count of 0 never disables the button, even during a submission, so another file can still be
  // chosen.
  const isLeaving = count > 0 && view.isSubmitting(entry);
  // The plural is chosen before the translation, so a language file needs both "Send # file" and
  // "Send # files".
  const action = count
    ? translateCount(`Send ${count} file${count > 1 ? 's' : ''}`)
    : translateText('Choose another file');
  const label = isLeaving ? translateText('Sending…') : action;
  // The click follows the same count as the label: it sends if there is something to send, and
  // otherwise opens the choice of a file. The document's name in `aria-label` tells apart the
  // equal buttons of several rows.
  return html`<button
    type="button"
    class="button wide ${count ? '' : 'quiet'} upload_all_h"
    aria-label="${label}: ${entry.DocName}"
    ?disabled=${isLeaving}
    @click=${() => (count ? view.uploadAllDocument(entry) : view.uploadDocument(entry))}
  >
    ${label}
  </button>`;
}

function remarkRow(view: ChecklistView, entry: Entry): TemplateResult {
  return html`<div class="line">${heading(entry)} ${pencilTool(view, entry)}</div>
    ${remarkLine(view, entry)} ${remarkBox(view, entry)}`;
}

/**
 * A remark that was begun while the document was pending stays within reach here: the pencil and
 * the box appear together, for a remark or an open box. Otherwise this row offers no way to write
 * one.
 */
function uploadedRow(view: ChecklistView, entry: Entry): TemplateResult {
  const tool = toolsOf(entry);
  // Written before somebody else submitted the document.
  const hasRemark = view.hasRemark(entry) || view.remarkFor === entry.DocId;
  return html`<div class="line">
    ${heading(entry)}
    ${hasRemark ? pencilTool(view, entry) : nothing}
    ${entry.FileName.length ? tool(eye, 'View', 'preview_doc_h', () => view.previewDoc(entry)) : nothing}
    ${view.mayDelete(entry) ? tool(trash, 'Delete', 'delete_doc_h', () => view.deleteDoc(entry)) : nothing}
    </div>
    ${remarkLine(view, entry)}
    ${lacksFile(entry) ? html`<div class="tools">${fileTools(view, entry)}</div>` : nothing}
    ${files(view, entry)}
    ${hasRemark ? remarkBox(view, entry) : nothing}`;
}

/**
 * Nothing can be changed here any more; the only button a row may have opens the history of its
 * remarks.
 */
function verifiedRow(view: ChecklistView, entry: Entry): TemplateResult {
  return html`<div class="line">${heading(entry)} <span class="view_doc_h">${icon(verified)}</span></div>
    ${remarkLine(view, entry)}`;
}

const isRejected = ({ DocumentStatus }: Entry) => DocumentStatus === 'Rejected';

function heading(entry: Entry, remark: Markup = nothing): TemplateResult {
  const { DocName, IsMandatory, DocumentStatus } = entry;
  // Wider than the group of the same name: any status except these two counts, so a rejected
  // mandatory document keeps its mark.
  const pending = !['Submitted', 'Verified'].includes(DocumentStatus);
  return html`<div class="heading">
    <p>
      <strong>${DocName}</strong>
      ${pending && IsMandatory ? mandatoryMark() : nothing}
      ${isRejected(entry) ? html`<span class="badge bad">${translateText('Rejected')}</span>` : nothing}
      ${entry.IsBGVRequired ? html`<span class="badge">${backgroundCheck(entry)}</span>` : nothing}
    </p>
    ${remark}
  </div>`;
}

/** Not always the reason for a rejection: HR may have given none, and the candidate may have written the last one. */
function lastRemark(entry: Entry): Markup {
  const { CheckListRemarks } = entry;
  if (!CheckListRemarks) return nothing;
  // `bdi` isolates the remark's writing direction, so that Arabic text, for example, does not
  // reorder the label before it.
  return html`<p class="small ${isRejected(entry) ? '' : 'soft'}">
    ${translateText('Last remark:')} <bdi>${CheckListRemarks}</bdi>
  </p>`;
}

/** After joining, the badge also shows the stage that requires the document. */
function backgroundCheck({ FromApplicationStageName, ApplicationStage }: Entry): string {
  // The stage needs both a number above 240 and a name: 241 with the name "X" gives "[BGV - X]",
  // while 240, a missing stage or an empty name gives "[BGV]".
  const stage = Number(ApplicationStage) > 240 && FromApplicationStageName;
  return stage ? `[BGV - ${stage}]` : '[BGV]';
}

/** The last remark, with a button for the others. */
function remarkLine(view: ChecklistView, entry: Entry): Markup {
  // Without a last remark, the button for the history is left out too, whereas a pending
  // document's row does not depend on this.
  if (!entry.CheckListRemarks) return nothing;
  return html`<div class="line">${lastRemark(entry)} ${historyTool(view, entry)}</div>`;
}

/**
 * Binds a document and returns the function that draws its buttons. With a caption, the button
 * shows text, and `aria-label` adds the document's name. Without one, only the icon is visible, so
 * `title` gives both the tooltip and the accessible name, such as "Delete: Passport". `nothing`
 * removes the attribute that is not used.
 */
function toolsOf({ DocName, DocId }: Entry) {
  return (picture: string, label: string, hook: string, act: () => void, caption = '') => {
    const name = `${translateText(label)}: ${DocName}`;
    return html`
      <button
        type="button"
        class="${caption ? 'button quiet' : 'icon-button'} ${hook}"
        docId=${DocId}
        title=${caption ? nothing : name}
        aria-label=${caption ? name : nothing}
        @click=${act}
      >
        ${icon(picture)} ${caption && translateText(caption)}
      </button>`;
  };
}

function pencilTool(view: ChecklistView, entry: Entry): TemplateResult {
  const open = () => view.showHideRemarks(entry);
  return toolsOf(entry)(pencil, 'Write a remark', 'enter_remarks_h', open, 'Remark');
}

function historyTool(view: ChecklistView, entry: Entry): Markup {
  // `showRemarks` is optional: a view that does not define it gets rows without this button.
  if (!view.showRemarks) return nothing;
  return toolsOf(entry)(history, 'Document Remarks', 'show_remarks_h', () => view.showRemarks?.(entry));
}

/** A closed box would hide that its text still has to be submitted. */
const unsentRemark = (text: string): TemplateResult =>
  html`<p class="small">${text} <span class="badge">${translateText('Not sent yet')}</span></p>`;

function remarkBox(view: ChecklistView, entry: Entry): TemplateResult {
  const hint = translateText('Please enter remarks here..');
  // `remarkFor` holds a single id, so opening the box of one document closes that of another. The
  // closed one's draft stays in `remarkDrafts`.
  const isOpen = view.remarkFor === entry.DocId;
  const text = view.remarkDrafts.get(entry.DocId) ?? '';
  // A draft of spaces alone counts as none and gets no "Not sent yet" line. The box is hidden, not
  // removed. `live` compares the draft with what the textarea holds now, not with the last
  // rendered value: typing changes the textarea behind the template's back, and without it a
  // cleared draft could leave the old words standing.
  return html`${isOpen || !text.trim() ? nothing : unsentRemark(text)}
  <div class="docRemarks" id="for${entry.DocId}" ?hidden=${!isOpen}>
    <textarea
      dir="auto"
      id="textarea_${entry.DocId}"
      rows="2"
      placeholder=${hint}
      aria-label="${hint} ${entry.DocName}"
      .value=${live(text)}
      @input=${({ target }: Event) => view.remarkDrafts.set(entry.DocId, (target as HTMLTextAreaElement).value)}
    ></textarea>
    <div class="actions">
      <button type="button" class="button quiet cancel_upload_h" @click=${() => view.cancelRemarks()}>
        ${translateText('Cancel')}
      </button>
      <button type="button" class="button submit_upload_h" @click=${() => view.submitRemarks(entry)}>
        ${translateText(view.isSubmitting(entry) ? 'Sending…' : 'Submit')}
      </button>
    </div>
  </div>`;
}
