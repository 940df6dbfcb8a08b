// The tab for the applicant's documents. "Save & Go Next" also submits files that have been chosen but not sent.
import { html, type TemplateResult } from 'lit-html';
import { translateText } from '../../app/translation';
import { fileNotes } from '../../capture/checklist/checklist-template';
import { ChecklistView } from '../../capture/checklist/checklist-view';
import type { RowRecord } from '../../capture/checklist/record-row';
import { type OutboxFile, outboxFor } from '../../capture/outbox';
import { extensionOf } from '../../capture/prepare';
import type { SubjectKey } from '../../config/messages';
import type { ChecklistRow } from '../../contracts/home';
import type { ApplicationDocument } from '../../contracts/recruitment-files';
import { numericId } from '../../lib/ids';
import { type Checklist, type ChecklistDocEntry, newChecklist } from '../../service/candidate/checklist';
import { type CallOptions, micro } from '../../service/wire/frames';
import { applicantId, recruitmentCall, uploadToRecruitment } from '../../service/wire/recruitment';
import type { UploadOptions } from '../../service/wire/upload';
import { savedProgress, savedRemarks } from './saved-progress';
import type { ApplicationFrame } from './tab';

const notes = [
  'File size should be less than 10MB.',
  'Valid extensions for doucment upload are JPG, JPEG, PNG, GIF, DOC, DOCX, PDF',
  'The filename should not contain any special character.',
];

/**
 * Both hasUnsentDocuments and the view get their outbox here, so they use the same name and the
 * same way to store a file.
 */
const documents = () => outboxFor('application documents', storeDocument);

/**
 * Tells whether the applicant would leave something behind, either a chosen file or a typed
 * remark. The wait for outbox.restored has to come before files() is read, because the answer is
 * worked out once and not corrected later. A remark of spaces only does not count, since trim()
 * leaves nothing of it.
 */
export async function hasUnsentDocuments(): Promise<boolean> {
  const outbox = documents();
  await outbox.restored;
  const remarks = Object.values(savedProgress().remarks ?? {});
  return outbox.files().length > 0 || remarks.some((text) => text.trim());
}

/**
 * Supplies the recruitment side of the checklist: where the list comes from, how a sent file is
 * recorded against its document and how it is deleted. Files themselves travel through the outbox
 * to storeDocument, and record then reports their names to the service.
 */
export class ApplicationDocumentsView extends ChecklistView<{ frame: ApplicationFrame }> {
  readonly outbox = documents();
  override readonly remarkDrafts = savedRemarks();
  override readonly emptyText = 'No documents configured, please contact HR.';
  /** Applicants can hand in the file once they have the job. */
  protected override readonly remarkSuffices = true;

  override outro(): TemplateResult {
    return html`${fileNotes(notes)}
      <button
      type="button"
      class="button wide save_h"
      ?disabled=${this.isSendingAll}
      @click=${() => this.saveAndGoNext()}
    >
      ${this.isSendingAll ? this.sendingText : translateText('Save & Go Next')}
    </button>`;
  }

  /**
   * The caller's options are spread last, so they can override loader: false. A missing reply
   * gives undefined, while a reply without data gives an empty checklist, so the two cases stay
   * distinct.
   */
  override async fetchList(options: CallOptions): Promise<Checklist | undefined> {
    const reply = await recruitmentCall('GetCheckListm', {}, { loader: false, ...options });
    return reply && newChecklist((reply.data ?? []).map(rowOf));
  }

  protected override get stage() {
    return { id: this.stageOfList, name: 'Sourcing' } as const;
  }

  /**
   * Several files of one document are reported in a single request, with their names joined by
   * commas: ['a.pdf', 'b.pdf'] becomes 'a.pdf,b.pdf'.
   */
  override async record(
    entry: ChecklistDocEntry,
    { files, remark, position }: RowRecord,
    options: CallOptions,
  ) {
    const request = {
      documentId: numericId(entry.DocId),
      fileName: files.join(),
      number: position,
      remarks: remark,
      documentStatus: 'Submitted',
    } as const;
    return recruitmentCall('UploadCheckListDocumentMrec', request, options);
  }

  override get rejection(): SubjectKey {
    return 'documentsSubmitFail';
  }

  /** Also allows deleting a remark without files. */
  override mayDelete({ FileName }: ChecklistDocEntry): boolean {
    return FileName.length < 2;
  }

  protected override async deleteFile(documentId: string, documentName: string, options: CallOptions) {
    // The stage is sent as a number. An id that does not convert gives NaN, which the fallback
    // turns into 0.
    const request = { documentName, documentId, applicationStageId: Number(this.stage.id) || 0 };
    return micro('DeleteCheckListDocumentMrec', request, options);
  }

  /**
   * Sends everything that is waiting and moves on only if that worked and nothing required is
   * missing. The flag is set and rendered before the first wait, so the button is disabled while
   * files are on their way.
   */
  async saveAndGoNext(): Promise<void> {
    this.isSendingAll = true;
    this.render();
    // The order matters: reportMissing runs only after submitAll has succeeded, so it judges the
    // list with the new files in it and does not add its message to a failed submission.
    const isReady = (await this.submitAll()) && !this.reportMissing();
    // The applicant may have left the tab during the upload. A closed view must neither draw again
    // nor switch tabs.
    if (this.closed) return;
    this.isSendingAll = false;
    this.render();
    if (isReady) this.options.frame.goToNextTab();
  }
}

/**
 * The spelling that the rest of the checklist gets to see, whatever case the service uses.
 */
const statuses = ['Submitted', 'Verified'];

/**
 * Converts a document from the service into the row that newChecklist takes. A status is matched
 * without regard to case, so 'SUBMITTED' becomes 'Submitted'; one that is not in the list, such as
 * 'Rejected', passes through unchanged, and a missing one becomes an empty string.
 */
function rowOf(row: ApplicationDocument): ChecklistRow {
  const documentStatus = row.documentStatus ?? '';
  const done = statuses.find((status) => status.toLowerCase() === documentStatus.toLowerCase());
  return {
    DocumentID: String(row.documentId),
    DocumentName: row.documentName,
    IsUpload: row.isUpload,
    IsMandatory: row.isMandatory,
    FileName: row.fileName ?? '',
    DocumentStatus: done ?? documentStatus,
    CheckListRemarks: row.checkListRemarks,
    CategoryType: row.categoryType,
    DocumentTypeName: row.documentTypeName,
    IsBGVRequired: row.isBGVRequired,
    FromApplicationStageName: row.fromApplicationStageName,
    ApplicationStage: row.applicationStage,
  };
}

/** The service only accepts ASCII file names. Documents named in another script get the applicant's ID instead. */
function storeDocument({ file, about }: OutboxFile, options: UploadOptions): Promise<string | undefined> {
  // Everything but ASCII letters and digits is dropped, so 'Pan Card (front)' becomes
  // 'PanCardfront'. If nothing remains, or the file belongs to no document, the applicant's ID
  // takes its place.
  const stem = about?.DocName.replace(/[^a-z0-9]/gi, '') || `${applicantId()}_file`;
  // The time in milliseconds keeps apart files sent for the same document at different moments.
  // The extension comes from the chosen file, as the stem has none.
  const name = `${stem}${Date.now()}.${extensionOf(file.name)}`;
  return uploadToRecruitment(
    'UploadCheckList',
    {
      FileObject: new File([file], name, { type: file.type }),
      StageId: Number(about?.ApplicationStage) || 0,
      Remarks: '',
      DocumentStatus: 'Submitted',
    },
    options,
  );
}
