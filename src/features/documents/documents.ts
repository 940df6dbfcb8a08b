// Document upload: the documents that the company asks for, their status and their files. HR uses the same screen for
// the candidate whose record is open.
import './documents.css';
import { app } from '../../app/app';
import { changeMenu } from '../../app/menu';
import { showAlert } from '../../app/notices';
import { currentPerson, isEmployer } from '../../app/person';
import { showSecondPopup } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { ChecklistView } from '../../capture/checklist/checklist-view';
import type { RowRecord } from '../../capture/checklist/record-row';
import { messages, type SubjectKey } from '../../config/messages';
import type { SentDocument } from '../../contracts/documents';
import { noCandidateChosen } from '../../kit/screens/record-owner';
import { sha1Hex } from '../../lib/ciphers';
import { numericId, sameId } from '../../lib/ids';
import type { Markup } from '../../screen/view';
import { type Checklist, type ChecklistDocEntry, fetchChecklist } from '../../service/candidate/checklist';
import { refreshRecord } from '../../service/candidate/live-record';
import { candidate, learn, onCandidateChange } from '../../service/candidate/record';
import { checkSessionActiveOrNot, identityValue, recordKey } from '../../service/session/identity';
import { decryptLocalStorage, encryptLocalStorage } from '../../service/session/storage';
import { getEventLabelString, tracker } from '../../service/wire/analytics';
import { asOneChange, attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { type CallOptions, classic, withoutAlerts } from '../../service/wire/frames';
import { prepareToken } from '../../service/wire/token';
import { ContentLayout } from '../../shell/content-layout';
import { intro, outro } from './documents-template';
import { continueAfterLogin, noteSubmission, tellNotSubmitted } from './interrupted';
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

/** Documents can be added from the stage `from` on. Submitting or deleting them requires the stage `opens`. */
const submissionStages = [
  { from: 0, opens: 50 },
  { from: 90, opens: 110 },
  { from: 241, opens: 250 },
];

export class DocumentsView extends ChecklistView {
  readonly outbox = documentsOutbox(this.sendsDetails);
  readonly #applicant = identityValue('ApplicantID');
  readonly #person = currentPerson();
  /** HR opens several candidates in one session. Hashed, because the key stays on the device. */
  readonly #submitKey = `DocSubmitStatus ${sha1Hex(recordKey())}`;
  override readonly emptyText = isEmployer()
    ? 'No documents are configured for this candidate.'
    : messages.subject.documentListNotConfigured;

  constructor(options = {}) {
    super(options);
    tracker.event(
      'DOCUMENT UPLOAD PAGE OPEN',
      sessionVars.currentPage ?? '',
      getEventLabelString('Document upload'),
    );
    if (checkSessionActiveOrNot()) prepareToken();
    // The steps above the list come with the record.
    onCandidateChange(this, () => this.render());
  }

  override intro(): Markup {
    return intro();
  }

  /** Below the list, because they only matter to those who add files. */
  get notes(): readonly string[] {
    return [
      'File size should be less than 10 MB',
      'Valid extensions for Document Uploads(.JPG, .JPEG, .PNG, .GIF, .DOC, .DOCX, .PDF)',
      'The filename should not contain any special character',
    ];
  }

  override outro(): Markup {
    return outro(this);
  }

  /** Whether uploads include the document's type and stage. */
  protected get sendsDetails(): boolean {
    return true;
  }

  protected override add(entry: ChecklistDocEntry, files: readonly File[]): void {
    if (files.length) tracker.event('DOCUMENT UPLOAD', entry.DocName, getEventLabelString('Document upload'));
    super.add(entry, files);
  }

  override fetchList(options: CallOptions): Promise<Checklist | undefined> {
    return fetchChecklist({ ApplicantID: this.#applicant }, options);
  }

  protected override setChecklist(checklist: Checklist): void {
    super.setChecklist(checklist);
    if (!isEmployer()) learn({ StageID: Number(this.#stageId) });
    // The next step may depend on the last document.
    if (candidate().isStagingFlag && !this.missing.length) void refreshRecord();
    if (!checklist.get('CheckList')) changeMenu({ hasNoChecklist: true });
    if (this.isSubmitted && this.mayReopen) encryptLocalStorage(this.#submitKey, false);
  }

  /** Until the list shows what can be submitted next. */
  get isSubmitted(): boolean {
    return decryptLocalStorage(this.#submitKey) === 'true';
  }

  /** Whether the current list allows another submission. */
  protected get mayReopen(): boolean {
    return true;
  }

  override async record(entry: ChecklistDocEntry, record: RowRecord, options: CallOptions) {
    const request: SentDocument = {
      ApplicantID: this.#applicant,
      CheckListDocumentID: entry.DocId,
      Number: String(record.position),
      UploadedDocument: record.files.join(),
      Remarks: record.remark,
      DocumentStatus: record.status,
      ...(this.sendsDetails && fileDetails(entry, record)),
    };
    const operation = isEmployer() ? 'UploadChecklistDocumentEmployee' : 'UploadChecklistDocument';
    return classic(operation, request, { ...options, namesCandidate: true });
  }

  // --- Remarks ---

  /** A remark by HR is a message to the candidate. It only counts as an answer if no file is expected. */
  protected override nextStatus(entry: ChecklistDocEntry, sendsFiles: boolean): string {
    const isAnswer = !entry.IsUpload && entry.DocumentStatus !== 'Rejected';
    return isEmployer() && !sendsFiles && !isAnswer ? entry.DocumentStatus : 'Submitted';
  }

  /** The alert for a blank remark, on screens that refuse those. */
  protected readonly blankRemark?: SubjectKey;

  protected override refusal(what: 'files' | 'remark', entry: ChecklistDocEntry): SubjectKey | undefined {
    if (what === 'files') return undefined;
    if (candidate().offerStatus === 'Discussed') return 'NotAllowedtoSubmitRemarks';
    return this.hasRemark(entry) ? undefined : this.blankRemark;
  }

  override async showRemarks({ DocId }: ChecklistDocEntry): Promise<void> {
    const reply = await classic('GetChecklistRemarksHistory', { CheckListDocumentID: DocId }, { view: this });
    if (!reply) return;
    const remarks = reply.DataList ?? [];
    if (remarks.length) showSecondPopup('showRemarks', { remarks });
    else showAlert('noRemarks', {}, 'ohSnapTitle');
  }

  // --- Uploaded documents ---

  /** Prefers the stage in the list, which is the latest. For HR it is the only one. */
  get #stageId(): string {
    return String(this.stageOfList || (!isEmployer() && candidate().stageId) || '');
  }

  protected override get stage() {
    const id = this.#stageId;
    return { id, name: Number.parseInt(id, 10) < 90 ? 'Sourcing' : 'OnBoarding' } as const;
  }

  protected get isStageOpen(): boolean {
    return submissionStages.some(({ opens }) => sameId(opens, this.#stageId));
  }

  get isOpen(): boolean {
    return !this.isSubmitted && this.isStageOpen;
  }

  get opensLater(): boolean {
    const stage = Number.parseInt(this.#stageId, 10);
    return submissionStages.some(({ from, opens }) => stage >= from && stage < opens);
  }

  /** Rows with several files have a list in which each can be deleted. */
  override mayDelete({ FileName }: ChecklistDocEntry): boolean {
    return this.isOpen && FileName.length === 1;
  }

  protected override async deleteFile(DocumentID: string, DocumentName: string, options: CallOptions) {
    const operation = isEmployer() ? 'DeleteCheckListDocumentEmployee' : 'DeleteCheckListDocument';
    return classic(operation, { DocumentID, StageID: this.#stageId, DocumentName }, options);
  }

  // --- Submitting everything for verification ---

  /** Whether documents were added after the others had been submitted, for instance in place of rejected ones. */
  get hasLateRows(): boolean {
    return !this.isOpen && !this.opensLater && this.unsentRows.length > 0;
  }

  /** HR may verify documents before they are submitted. */
  get hasUploads(): boolean {
    return this.uploaded.length > 0 || this.verified.length > 0;
  }

  /** Does not depend on missing documents; those are reported after the tap. */
  get canSubmit(): boolean {
    return (this.isOpen || this.hasLateRows) && !this.isSendingAll;
  }

  async submitCheckList(): Promise<void> {
    const hasNothing = () => !this.unsentRows.length && !this.hasUploads;
    // The documents may have been sent from another device.
    if ((hasNothing() || this.missing.length) && !(await asOneChange(() => this.reload()))) return;
    if (this.hasLateRows) return void this.submitAll();
    if (!this.isOpen && !this.missing.length) return this.#showSubmitted();
    if (hasNothing()) return void showAlert('uploadDocValidaion');
    if (this.reportMissing()) return;
    this.#showSending(true);
    // The user may remove a file while the others are being sent.
    if ((await this.submitAll()) && !this.reportMissing())
      await asOneChange(() => this.#submitForVerification());
    if (!this.closed) this.#showSending(false);
  }

  #showSending(isSending: boolean): void {
    this.isSendingAll = isSending;
    noteSubmission(isSending);
    this.render();
  }

  async #submitForVerification(): Promise<void> {
    // Sending the files has loaded the list again.
    if (!this.isOpen) return this.#showSubmitted();
    const operation = isEmployer() ? 'SaveDocumentsDetailsEmployee' : 'SaveDocumentsDetails';
    const { reply, error } = await attempt((failed) => classic(operation, {}, { failed }));
    if (!reply && !error) return;
    if (reply) encryptLocalStorage(this.#submitKey, true);
    const reload = async (call: CallOptions) => (await this.reload(call)) || undefined;
    if (error) await lookUp(error, reload);
    else await this.reload(withoutAlerts);
    // If the reply was lost, or another device was faster, a new stage shows that the documents were submitted.
    if (!error || !this.isOpen) this.#showSubmitted();
    // HR may have deleted a file.
    else if (error.isUnknown || !this.reportMissing()) ajaxErrorCall(error);
  }

  /** Whoever leaves while large files are still on their way has to come back for the last step. */
  protected override onClose(): void {
    if (this.isSendingAll && this.#person === currentPerson()) tellNotSubmitted();
  }

  #showSubmitted(): void {
    const forHr = { text: translateText('The documents have been submitted for verification') };
    showAlert(isEmployer() ? forHr : 'DocumentFinalSubmit', {}, 'success');
  }
}

/** The service expects empty fields and text IDs if there is only a remark. */
function fileDetails(
  { DocId, CategoryType, DocumentTypeName }: ChecklistDocEntry,
  { sendsFiles, position, note }: RowRecord,
): Partial<SentDocument> {
  if (!sendsFiles) return { ScannedData: '', CategoryType: '', DocumentTypeName: '' };
  const ScannedData = note && typeof note === 'object' ? note : '';
  const ids = { CheckListDocumentID: numericId(DocId), Number: position };
  return { ...ids, ScannedData, CategoryType, DocumentTypeName };
}

app.pages.documentUpload = DocumentsLayout;
app.views.documentUpload = DocumentsView;

continueAfterLogin(() => new DocumentsView().sendInBackground());
