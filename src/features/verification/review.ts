// One candidate's documents with HR's remarks and decisions. Each candidate gets a review of their own, so that late
// replies cannot end up with the next one.
import { showAlert } from '../../app/notices';
import { listText } from '../../app/on-screen';
import { translateText } from '../../app/translation';
import type { CandidateListRow } from '../../contracts/candidates';
import type { VerificationDocument } from '../../contracts/verification';
import { Emitter } from '../../screen/emitter';
import { fetchChecklist } from '../../service/candidate/checklist';
import { unsentStore } from '../../service/session/unsent';
import { asOneChange, attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { type CallOptions, classic, inBackground, rowsOf } from '../../service/wire/frames';
import { rememberRecord } from '../../service/wire/remember-record';

export type Decision = 'Verified' | 'Rejected';

export interface ReviewedDocument {
  id: string;
  name: string;
  status: string;
  isUpload: boolean;
  isMandatory: boolean;
  /** URLs */
  files: readonly string[];
}

/** The URL of a file may be another one each time that the documents are loaded, but not the file's name. */
export const fileName = (url: string): string => url.split(/[?#]/)[0]?.split('/').at(-1) ?? '';

const isSame = (one: ReviewedDocument, other: ReviewedDocument): boolean =>
  one.status === other.status && isSameFiles(one, other);

const isSameFiles = ({ files }: ReviewedDocument, other: ReviewedDocument): boolean =>
  String(files.map(fileName)) === String(other.files.map(fileName));

const operations = {
  Verified: 'SaveVerificationForDocuments',
  Rejected: 'RejectVerificationForDocuments',
} as const;

/** Remarks that were typed but not saved before their box was closed. */
const typedRemarks = unsentStore<string>({ counts: (text) => !!text, savedAs: 'remarks on decisions' });
/** Remarks that will be sent with the next decision. */
const pendingRemarks = unsentStore<string>({ counts: (text) => !!text, savedAs: 'unsent remarks' });

export class Review extends Emitter {
  documents?: readonly ReviewedDocument[];
  /** The last remark on each document, by document ID. */
  #lastRemarks = new Map<string, string>();
  /** Counts HR's decisions: what was requested before the last one may arrive after it, and does not contain it. */
  #decisions = 0;

  constructor(
    readonly candidate: CandidateListRow,
    private readonly view: CallOptions['view'],
  ) {
    super();
  }

  async load(options: CallOptions = {}): Promise<typeof this.documents> {
    if (!(await this.#loadDocuments(options))) return undefined;
    void this.#loadRemarks(inBackground);
    return this.documents;
  }

  async #loadDocuments(options: CallOptions): Promise<boolean> {
    const { RequisitionID, ApplicationStageID, SignUpID, CountryID, CandidateID, ApplicationID } =
      this.candidate;
    const ids = { RequisitionID, ApplicationStageID, SignUpID, CountryID, CandidateID, ApplicationID };
    const request = { ...ids, ApplicationStageName: 'OnBoarding' } as const;
    const decisions = this.#decisions;
    const reply = await classic('GetVerificationDocumentsDetails', request, options);
    const rows = rowsOf(reply);
    if (!rows) return false;
    if (decisions !== this.#decisions) return true;
    this.documents = rows.map(documentFrom);
    this.trigger('change');
    return true;
  }

  async #loadRemarks(options: CallOptions): Promise<boolean> {
    const owner = { ApplicantID: String(this.candidate.ApplicantID) };
    const decisions = this.#decisions;
    const checklist = await fetchChecklist(owner, options);
    if (!checklist) return false;
    if (decisions !== this.#decisions) return true;
    const rows = checklist.get('CheckList') ?? [];
    this.#lastRemarks = new Map(rows.map((row) => [String(row.DocumentID), row.CheckListRemarks ?? '']));
    this.trigger('change');
    return true;
  }

  lastRemark({ id }: ReviewedDocument): string {
    return this.#lastRemarks.get(id) ?? '';
  }

  decide(document: ReviewedDocument, decision: Decision): Promise<void> {
    return asOneChange(() => this.#decide(document, decision));
  }

  /**
   * Loads the documents first, because nobody should decide on a file that they have not seen, or overrule a colleague
   * unknowingly. If the reply is lost, they are loaded again to find out whether the decision was saved.
   */
  async #decide(document: ReviewedDocument, decision: Decision): Promise<void> {
    const { view } = this;
    if (!(await this.#loadDocuments({ view }))) return;
    const remark = this.pendingRemark(document);
    const current = this.documents?.find(({ id }) => id === document.id);
    // By a colleague, or by an earlier attempt without a reply.
    const isDecided = current?.status === decision && isSameFiles(current, document);
    if (isDecided && remark && !(await this.#loadRemarks({ view }))) return;
    if (isDecided && (!remark || this.lastRemark(document) === remark))
      return this.#showDecision(document, decision, remark);
    if (!current || !isSame(current, document)) {
      void this.#loadRemarks(inBackground);
      return void showAlert({ text: translateText(hasChanged) });
    }
    const request = {
      ApplicantID: String(this.candidate.ApplicantID),
      CheckListDocumentID: document.id,
      VerificationRemarks: remark,
    };
    const hasRemark = () => !!remark && this.lastRemark(document) === remark;
    const hadRemark = hasRemark();
    const record = rememberRecord(listText([this.candidate.CandidateName, document.name]));
    // Not bound to the view: the reply still has to clear the pending remark if HR has left the screen.
    const { reply, error } = await attempt((failed) => classic(operations[decision], request, { failed }));
    if (!reply && !error) return;
    const isSaved =
      !error ||
      (await lookUp(error, async (call) => {
        if (!(await this.#loadDocuments(call)) || (remark && !(await this.#loadRemarks(call))))
          return undefined;
        const now = this.documents?.find(({ id }) => id === document.id)?.status;
        const isChanged = document.status !== decision || !hadRemark;
        return now === decision && (!remark || hasRemark()) && isChanged;
      }));
    if (isSaved) this.#showDecision(document, decision, remark);
    // HR may be looking at another candidate's documents by now.
    else if (view?.closed) record.warn(error.reason);
    else ajaxErrorCall(error);
  }

  #showDecision(document: ReviewedDocument, decision: Decision, remark: string): void {
    this.#decisions += 1;
    this.documents = this.documents?.map((known) =>
      known.id === document.id ? { ...known, status: decision } : known,
    );
    // A remark that has been sent must not go out again with the next decision.
    if (remark) this.#lastRemarks.set(document.id, remark);
    pendingRemarks().delete(this.#key(document));
    this.trigger('change');
  }

  pendingRemark(document: ReviewedDocument): string {
    return pendingRemarks().get(this.#key(document)) ?? '';
  }

  saveRemark(document: ReviewedDocument, text: string): void {
    pendingRemarks().set(this.#key(document), text);
    typedRemarks().delete(this.#key(document));
    this.trigger('change');
  }

  typedRemark(document: ReviewedDocument): string {
    return typedRemarks().get(this.#key(document)) ?? this.pendingRemark(document);
  }

  keepTyped(document: ReviewedDocument, text: string): void {
    typedRemarks().set(this.#key(document), text);
  }

  #key({ id }: ReviewedDocument): string {
    return `${this.candidate.CandidateID}/${id}`;
  }
}

const hasChanged = 'Somebody else has changed this document since you opened it. Please check it again.';

function documentFrom(row: VerificationDocument): ReviewedDocument {
  return {
    id: String(row.ChecklistDocumentID),
    name: row.ChecklistDocumentName,
    status: row.DocumentStatus,
    isUpload: !!row.IsUpload,
    isMandatory: !!row.IsMandatory,
    files: (row.UploadedDocument ?? '').split(/,(?=https?:)/).filter(Boolean),
  };
}
