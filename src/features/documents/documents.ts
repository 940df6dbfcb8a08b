// Document upload: what the company asks for, how far each document has come, and the files for it. HR sees the
// same screen of the candidate whose record is open.
import './documents.css';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { showPopup, showSecondPopup } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { ChecklistView, type Recorded, type RowRecord } from '../../capture/checklist/checklist-view';
import type { ShowFilesOptions } from '../../capture/checklist/stored-files';
import { outboxFor } from '../../capture/outbox';
import { askDeletion, previewStored } from '../../capture/stored';
import type { SubjectKey } from '../../config/messages';
import type { SentDocument } from '../../contracts/documents';
import type { Markup } from '../../screen/view';
import { type Checklist, type ChecklistDocEntry, loadChecklist } from '../../service/session/checklist';
import { checkSessionActiveOrNot, isEmployer } from '../../service/session/identity';
import { storedFlag } from '../../service/session/offer-status';
import { decryptLocalStorage, encryptLocalStorage } from '../../service/session/storage';
import { getEventLabelString, tracker } from '../../service/wire/analytics';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { ContentLayout } from '../../shell/content-layout';
import { intro, outro } from './frame';
import { greyMenu, refreshWaitingApplicant, stageId } from './stages';
import { storeDocument } from './store-document';

export class DocumentsLayout extends ContentLayout {
  override view = 'documentUpload';

  override init(): void {
    super.init();
    greyMenu();
    refreshWaitingApplicant();
  }
}

/** Where documents can still be taken back and handed in. */
const openStages = ['50', '110', '250'];

export class DocumentsView extends ChecklistView {
  readonly outbox = outboxFor('documents', storeDocument);
  /** While everything is being handed in, and until the list has been read after that. */
  submitting = false;

  constructor(options = {}) {
    super(options);
    tracker.event(
      'DOCUMENT UPLOAD PAGE OPEN',
      sessionVars.currentPage ?? '',
      getEventLabelString('Document upload'),
    );
    checkSessionActiveOrNot();
  }

  override intro(): Markup {
    return intro();
  }

  override outro(): Markup {
    return outro(this);
  }

  protected override async fetchList(): Promise<Checklist | undefined> {
    const checklist = await loadChecklist(this);
    const [first] = [...this.listed(checklist, 'DocWithUploadNew'), ...this.listed(checklist)];
    if (first?.ApplicationStage) encryptLocalStorage('StageID', first.ApplicationStage);
    if (this.listed(checklist, 'DocWithUploadNew').length) encryptLocalStorage('DocSubmitStatus', false);
    return checklist;
  }

  listed(
    checklist = this.checklist,
    list: 'DocWithUploadNew' | 'DocSubmitted' = 'DocSubmitted',
  ): readonly ChecklistDocEntry[] {
    return (checklist?.get(list) as ChecklistDocEntry[] | undefined) ?? [];
  }

  protected override async record(
    entry: ChecklistDocEntry,
    { files, remark, note }: RowRecord,
  ): Promise<Recorded> {
    const request: SentDocument = {
      CheckListDocumentID: entry.DocId,
      Number: String(this.pending.indexOf(entry)),
      UploadedDocument: files.join(),
      Remarks: remark,
      DocumentStatus: 'Submitted',
      ScannedData: note && typeof note === 'object' ? note : '',
      CategoryType: entry.CategoryType,
      DocumentTypeName: entry.DocumentTypeName,
    };
    let outcome: Recorded = 'refused';
    const failed = (error: RequestError) => {
      if (error.status) ajaxErrorCall(error);
      else outcome = 'unknown';
    };
    const operation = isEmployer() ? 'UploadChecklistDocumentEmployee' : 'UploadChecklistDocument';
    const reply = await classic(operation, request, { view: this, failed });
    if (!reply) return outcome;
    const { Status = '' } = reply.DataList?.[0] ?? {};
    if (Status.toLowerCase() === 'inserted') return 'recorded';
    showAlert('FileUploadError', {}, 'failed');
    return 'refused';
  }

  // --- Remarks ---

  protected override refusal(what: 'files' | 'remark', _entry: ChecklistDocEntry): SubjectKey | undefined {
    const undecided = what === 'remark' && decryptLocalStorage('OfferStatus') === 'Discussed';
    return undecided ? 'NotAllowedtoSubmitRemarks' : undefined;
  }

  override mayRemark(): boolean {
    return !storedFlag('IsTraining');
  }

  override async showRemarks({ DocId }: ChecklistDocEntry): Promise<void> {
    const reply = await classic('GetChecklistRemarksHistory', { CheckListDocumentID: DocId }, { view: this });
    if (!reply) return;
    const remarks = reply.DataList ?? [];
    if (remarks.length) showSecondPopup('showRemarks', { remarks });
    else showAlert('noRemarks', {}, 'ohSnapTitle');
  }

  // --- What has been uploaded ---

  override previewDoc({ DocId, FileName }: ChecklistDocEntry): void {
    const stageName = Number.parseInt(stageId(), 10) < 90 ? 'Sourcing' : 'OnBoarding';
    const [fileName = ''] = FileName;
    if (FileName.length === 1) return void previewStored({ documentId: DocId, stageName, fileName });
    showPopup('showFiles', {
      documents: FileName,
      docid: DocId,
      stageId: stageId(),
      StageName: stageName,
      changed: () => void this.reload(),
    } satisfies ShowFilesOptions);
  }

  get isOpen(): boolean {
    return openStages.includes(stageId());
  }

  /** One of several files is deleted where they are listed. */
  override mayDelete({ FileName }: ChecklistDocEntry): boolean {
    return this.isOpen && FileName.length === 1;
  }

  override deleteDoc(entry: ChecklistDocEntry): void {
    askDeletion(() => void this.#delete(entry));
  }

  async #delete({ DocId, FileName: [DocumentName = ''] }: ChecklistDocEntry): Promise<void> {
    const operation = isEmployer() ? 'DeleteCheckListDocumentEmployee' : 'DeleteCheckListDocument';
    let lost: RequestError | undefined;
    const reply = await classic(
      operation,
      { DocumentID: DocId, StageID: stageId(), DocumentName },
      {
        view: this,
        failed: (error) => {
          lost = error;
        },
      },
    );
    if (!reply && !lost) return;
    const deleted = reply?.DataList?.[0]?.DeleteStatus.toLowerCase() === 'deleted';
    if (reply && !deleted) return void showAlert('errorDocDel');
    await this.reload();
    // Without an answer the list tells whether the file is gone.
    const isThere = this.listed().some(
      (entry) => entry.DocId === DocId && entry.FileName.includes(DocumentName),
    );
    if (lost && isThere) ajaxErrorCall(lost);
  }

  // --- Handing everything in ---

  /** Mandatory rows without which nothing can be handed in. */
  get missing(): readonly ChecklistDocEntry[] {
    return this.pending.filter(({ IsMandatory }) => IsMandatory);
  }

  /** Whether the last step can be tapped; what is missing is told then. */
  get mayHandIn(): boolean {
    return this.isOpen && !this.submitting;
  }

  async submitCheckList(): Promise<void> {
    if (!this.listed().length) return void showAlert('uploadDocValidaion');
    const [first] = this.missing;
    if (first) {
      const selectedModel = this.find(`[docId="${first.DocId}"]`);
      return void showAlert('uploadManNonManDoc', { selectedModel });
    }
    this.submitting = true;
    this.render();
    const stage = stageId();
    let lost: RequestError | undefined;
    const failed = (error: RequestError) => {
      lost = error;
    };
    const operation = isEmployer() ? 'SaveDocumentsDetailsEmployee' : 'SaveDocumentsDetails';
    const reply = await classic(operation, {}, { view: this, failed });
    if (this.closed) return;
    if (lost) await this.reload();
    this.submitting = false;
    // The list of somebody who has handed everything in is at the next stage.
    if (reply?.DataList?.[0]?.Status === 'SUCCESS' || (lost && stageId() !== stage)) {
      encryptLocalStorage('DocSubmitStatus', true);
      await this.reload();
      showAlert('DocumentFinalSubmit', {}, 'success');
    } else if (lost) ajaxErrorCall(lost);
    else if (reply) showAlert('somethingwentwrong');
    this.render();
  }
}

app.pages.documentUpload = DocumentsLayout;
app.views.documentUpload = DocumentsView;
