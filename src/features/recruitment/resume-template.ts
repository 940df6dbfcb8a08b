// The markup of the tab for photo and resume: the rules, the stored files and the uploads.
import './resume.css';
import { html, type TemplateResult } from 'lit-html';
import camera from 'lucide-static/icons/camera.svg?raw';
import document from 'lucide-static/icons/file-text.svg?raw';
import images from 'lucide-static/icons/images.svg?raw';
import paperclip from 'lucide-static/icons/paperclip.svg?raw';
import cross from 'lucide-static/icons/x.svg?raw';
import { translateText } from '../../app/translation';
import { outboxRow } from '../../capture/outbox-row';
import { objectUrl } from '../../capture/photo-button';
import { icon } from '../../screen/icon';
import type { Markup } from '../../screen/view';
import { mandatoryMark } from '../../shell/mandatory-mark';
import type { ResumeDetailsView, Slot } from './resume';

const generalNotes = [
  'File size should be less than 10 MB.',
  'The filename should not contain any special character.',
  'For preview of uploaded Document / Image tap on it.',
];
const photoNotes = ["For Applicant's photo .png, .jpeg and .jpg are only valid formats."];
const resumeNotes = [
  "For Applicant's resume as a Document .doc, .pdf and .docx are only valid formats.",
  "For Applicant's resume as an Image .png, .jpeg and .jpg are only valid formats.",
];

/**
 * A failure without a reason replaces the whole tab with the offer to try again. A failure with a
 * reason is shown above the form instead, so that photo and resume can still be added although
 * nothing was loaded. The loading text appears only while there is neither data nor a reason.
 */
export function resumeTemplate(view: ResumeDetailsView): Markup {
  const { data, failed, reason } = view.onFile;
  const failure = view.onFile.orTryAgain('Your photo and resume could not be loaded.');
  if (failed && !reason) return failure;
  if (!data && !reason) return html`<p class="soft" role="status">${translateText('Loading...')}</p>`;
  return html`<div class="resume">
    ${failure}
    ${notes(generalNotes)}
    ${slot(view, 'CandidatePhoto', "Applicant's photo", photoNotes, photo(view))}
    ${slot(view, 'CandidateResume', "Applicant's resume", resumeNotes, resume(view))}
    <button
      type="button"
      class="button wide save_h"
      ?disabled=${view.isLeaving}
      @click=${() => view.saveAndGoNext()}
    >
      ${translateText(view.isLeaving ? 'Sending…' : 'Save & Go Next')}
    </button>
  </div>`;
}

const notes = (lines: readonly string[]) =>
  html`<ul class="soft small notes">${lines.map((line) => html`<li>${translateText(line)}</li>`)}</ul>`;

/**
 * The name ties the parts of a card together: it selects both the stored file that the status
 * reports and the outbox rows listed below, so uploads of the photo do not appear under the
 * resume. The status is hidden from view but lets screen readers announce when a file has been
 * stored or removed.
 */
function slot(
  view: ResumeDetailsView,
  name: Slot,
  title: string,
  lines: readonly string[],
  content: TemplateResult,
): TemplateResult {
  return html`<section class="card">
    <h2>${translateText(title)} ${mandatoryMark()}</h2>
    <p class="visually-hidden" role="status">${translateText(view.stored[name] ? 'On file' : 'Not on file')}</p>
    ${notes(lines)} ${content}
    <ul class="parcels">${view.outbox.files(name).map((item) => outboxRow(view.outbox, item))}</ul>
  </section>`;
}

/**
 * The stored address decides between the two forms: without it there is only the button to add a
 * photo, even if sentPhoto is set.
 */
function photo(view: ResumeDetailsView): TemplateResult {
  const { stored, sentPhoto } = view;
  const address = stored.CandidatePhoto;
  if (!address) {
    return html`<button type="button" class="button wide quiet add_photo_h" @click=${() => view.addPhoto()}>
      ${icon(camera)} ${translateText('Add a photo')}
    </button>`;
  }
  // A photo sent from this view is drawn from the local file, others from the stored address. The
  // image has an empty alt text because the button around it already has a label.
  return html`<div class="on-file">
    <button
      type="button"
      class="view-file"
      aria-label=${translateText('View the photo')}
      @click=${() => view.show('CandidatePhoto')}
    >
      <img class="user_pic_h" src=${sentPhoto ? objectUrl(sentPhoto) : address} width="96" height="96" alt="" />
    </button>
    ${removal(view, 'CandidatePhoto', 'delete_media_h', 'Remove the photo')}
  </div>`;
}

/**
 * Document and image are two ways to fill the same slot, so both buttons disappear once a resume
 * is stored. The address is only tested here, not used; opening the file is left to the view.
 */
function resume(view: ResumeDetailsView): TemplateResult {
  if (!view.stored.CandidateResume) {
    return html`<div class="choice">
      <button type="button" class="button quiet add_resume_h" @click=${() => view.addResume()}>
        ${icon(paperclip)} ${translateText('Document')}
      </button>
      <span class="soft small">${translateText('OR')}</span>
      <button type="button" class="button quiet add_photo_resume_h" @click=${() => view.showPhotoResumePop()}>
        ${icon(images)} ${translateText('Image')}
      </button>
    </div>`;
  }
  // In this module, document is the imported icon and hides the browser's global of that name.
  return html`<div class="on-file">
    <button type="button" class="view-file show_resume_h" @click=${() => view.show('CandidateResume')}>
      ${icon(document)} ${translateText('View the resume')}
    </button>
    ${removal(view, 'CandidateResume', 'delete_resume_h', 'Remove the resume')}
  </div>`;
}

/**
 * The button shows only a cross, so the label is its only name for screen readers. A tap goes
 * straight to the view with the slot's name; once the stored entry is empty, the next rendering
 * offers the buttons for adding a file again.
 */
const removal = (view: ResumeDetailsView, name: Slot, hook: string, label: string) => html`<button
  type="button"
  class="icon-button ${hook}"
  aria-label=${translateText(label)}
  @click=${() => view.remove(name)}
>
  ${icon(cross)}
</button>`;
