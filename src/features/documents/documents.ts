// Document upload: what the company asks for, how far each document has come, and the files for it. HR sees the
// same screen of the candidate whose record is open.
import './documents.css';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { showSecondPopup } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { ChecklistView } from '../../capture/checklist/checklist-view';
import type { RowRecord } from '../../capture/checklist/sending-view';
import { messages, type SubjectKey } from '../../config/messages';
import type { SentDocument } from '../../contracts/documents';
import { noCandidateChosen } from '../../kit/screens/record-owner';
import type { Markup } from '../../screen/view';
import { type Checklist, type ChecklistDocEntry, fetchChecklist } from '../../service/candidate/checklist';
import { candidate, learn } from '../../service/candidate/record';
import { checkSessionActiveOrNot, identityValue, isEmployer } from '../../service/session/identity';
import { encryptLocalStorage } from '../../service/session/storage';
import { getEventLabelString, tracker } from '../../service/wire/analytics';
import { attempt } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { type CallOptions, classic } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { intro, outro } from './frame';
import { greyMenu, refreshWaitingApplicant } from './stages';
import { documentsOutbox } from './store-document';

export class DocumentsLayout extends ContentLayout {
  override view = 'documentUpload';

  override template(): Markup {
    return sessionVars.ApplicantId ? super.template() : noCandidateChosen();
  }

  protected override mayShow(): boolean {
    return !!sessionVars.ApplicantId;
  }

  override init(): void {
    super.init();
    greyMenu();
    refreshWaitingApplicant();
  }
}

/** Documents can be taken back and handed in at the stage that `opens`; they can be added `from` an earlier one on. */
const steps = [
  { from: 0, opens: 50 },
  { from: 90, opens: 110 },
  { from: 241, opens: 250 },
];

export class DocumentsView extends ChecklistView {
  readonly outbox = documentsOutbox(this.saysMore);
  readonly #applicant = identityValue('ApplicantID');
  override readonly emptyText = isEmployer()
    ? 'No documents are configured for this candidate.'
    : messages.subject.documentListNotConfigured;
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

  /** Whether the service is told what a file is, and for which stage. */
  protected get saysMore(): boolean {
    return true;
  }

  protected override fetchList(how: CallOptions): Promise<Checklist | undefined> {
    return fetchChecklist({ ApplicantID: this.#applicant }, how);
  }

  protected override setChecklist(checklist: Checklist): void {
    super.setChecklist(checklist);
    if (!isEmployer()) learn({ StageID: Number(this.#stageId) });
    if (this.pending.length) encryptLocalStorage('DocSubmitStatus', false);
  }

  protected override async record(entry: ChecklistDocEntry, record: RowRecord, how: CallOptions) {
    const request: SentDocument = {
      ApplicantID: this.#applicant,
      CheckListDocumentID: entry.DocId,
      Number: String(record.position),
      UploadedDocument: record.files.join(),
      Remarks: record.remark,
      DocumentStatus: 'Submitted',
      ...(this.saysMore && moreOf(entry, record)),
    };
    const operation = isEmployer() ? 'UploadChecklistDocumentEmployee' : 'UploadChecklistDocument';
    const reply = await classic(operation, request, how);
    return reply && (reply.DataList?.[0]?.Status ?? '');
  }

  // --- Remarks ---

  /** What is said of a remark that holds nothing but blanks, where it is refused. */
  protected readonly blankRemark?: SubjectKey;

  protected override refusal(what: 'files' | 'remark', { DocId }: ChecklistDocEntry): SubjectKey | undefined {
    if (what === 'files') return undefined;
    if (candidate().offerStatus === 'Discussed') return 'NotAllowedtoSubmitRemarks';
    return this.remarkDrafts.get(DocId)?.trim() ? undefined : this.blankRemark;
  }

  override mayRemark(): boolean {
    return !candidate().isTraining;
  }

  override async showRemarks({ DocId }: ChecklistDocEntry): Promise<void> {
    const reply = await classic('GetChecklistRemarksHistory', { CheckListDocumentID: DocId }, { view: this });
    if (!reply) return;
    const remarks = reply.DataList ?? [];
    if (remarks.length) showSecondPopup('showRemarks', { remarks });
    else showAlert('noRemarks', {}, 'ohSnapTitle');
  }

  // --- What has been uploaded ---

  /** The list of somebody who has been moved on knows it first; of the candidate whose record HR has open, it alone. */
  get #stageId(): string {
    return String(this.stageOfList || (!isEmployer() && candidate().stageId) || '');
  }

  protected override get stage() {
    const id = this.#stageId;
    return { id, name: Number.parseInt(id, 10) < 90 ? 'Sourcing' : 'OnBoarding' } as const;
  }

  get isOpen(): boolean {
    return steps.some(({ opens }) => String(opens) === this.#stageId);
  }

  get opensLater(): boolean {
    const stage = Number.parseInt(this.#stageId, 10);
    return steps.some(({ from, opens }) => stage >= from && stage < opens);
  }

  get isVerified(): boolean {
    return this.documents(this.checklist, 'DocVerified').length > 0;
  }

  /** One of several files is deleted where they are listed. */
  override mayDelete({ FileName }: ChecklistDocEntry): boolean {
    return this.isOpen && FileName.length === 1;
  }

  protected override async deleteFile(DocumentID: string, DocumentName: string, options: CallOptions) {
    const operation = isEmployer() ? 'DeleteCheckListDocumentEmployee' : 'DeleteCheckListDocument';
    const reply = await classic(operation, { DocumentID, StageID: this.#stageId, DocumentName }, options);
    return reply && (reply.DataList?.[0]?.DeleteStatus ?? '');
  }

  // --- Handing everything in ---

  /** Whether the last step can be tapped; what is missing is told then. */
  get mayHandIn(): boolean {
    return this.isOpen && !this.submitting;
  }

  async submitCheckList(): Promise<void> {
    const hasMore = this.readyRows.length > 0;
    if (!hasMore && !this.documents().length) return void showAlert('uploadDocValidaion');
    if (this.reportMissing()) return;
    this.submitting = true;
    this.render();
    // What was picked or written and not sent would stay behind.
    const isThrough = !hasMore || (await this.submitAllAndWait());
    if (this.closed) return;
    if (isThrough) await this.#handIn();
    this.submitting = false;
    this.render();
  }

  async #handIn(): Promise<void> {
    const stage = this.#stageId;
    const operation = isEmployer() ? 'SaveDocumentsDetailsEmployee' : 'SaveDocumentsDetails';
    const { reply, error } = await attempt((failed) => classic(operation, {}, { view: this, failed }));
    if (this.closed) return;
    if (error) await this.reload();
    // The list of somebody who has handed everything in is at the next stage.
    if (reply?.DataList?.[0]?.Status === 'SUCCESS' || (error && this.#stageId !== stage)) {
      encryptLocalStorage('DocSubmitStatus', true);
      await this.reload();
      const forHr = { text: translateText('The documents have been submitted for verification') };
      showAlert(isEmployer() ? forHr : 'DocumentFinalSubmit', {}, 'success');
    } else if (error) ajaxErrorCall(error);
    else if (reply) showAlert('somethingwentwrong');
  }
}

/** A remark alone is about no kind of file, and its ids go as text. */
function moreOf(
  { DocId, CategoryType, DocumentTypeName }: ChecklistDocEntry,
  { hasNewFiles, position, note }: RowRecord,
): Partial<SentDocument> {
  if (!hasNewFiles) return { ScannedData: '', CategoryType: '', DocumentTypeName: '' };
  const ScannedData = note && typeof note === 'object' ? note : '';
  const ids = { CheckListDocumentID: Number(DocId) || DocId, Number: position };
  return { ...ids, ScannedData, CategoryType, DocumentTypeName };
}

app.pages.documentUpload = DocumentsLayout;
app.views.documentUpload = DocumentsView;
