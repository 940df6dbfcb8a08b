// The documents of one candidate, HR's remarks and decisions on them. It belongs to this candidate for good: whoever
// is opened next gets another one.
import { showAlert } from '../../app/notices';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { CandidateListRow } from '../../contracts/candidates';
import type { ChecklistRow } from '../../contracts/home';
import type { VerificationDocument } from '../../contracts/verification';
import { Emitter } from '../../screen/emitter';
import { fetchChecklist } from '../../service/candidate/checklist';
import { decryptLocalStorage, encryptLocalStorage } from '../../service/session/storage';
import { unsentStore } from '../../service/session/unsent';
import { attempt } from '../../service/wire/attempt';
import { type CallOptions, classic, dataOf, inBackground } from '../../service/wire/frames';

export type Decision = 'Verified' | 'Rejected';

export interface ReviewedDocument {
  id: string;
  name: string;
  status: string;
  isUpload: boolean;
  isMandatory: boolean;
  /** Addresses. */
  files: readonly string[];
}

const operations = {
  Verified: 'SaveVerificationForDocuments',
  Rejected: 'RejectVerificationForDocuments',
} as const;

/** What stood in the box for a remark when it was closed without saving. */
const typed = unsentStore<string>({ counts: (text) => !!text, aside: 'remarks on decisions' });

export class Review extends Emitter {
  documents?: readonly ReviewedDocument[];
  /** By the document's id: what has been said of it last, by whomever. */
  #said = new Map<string, string>();
  #remarks?: Promise<void>;

  constructor(
    readonly candidate: CandidateListRow,
    private readonly view: CallOptions['view'],
  ) {
    super();
  }

  async load(options: CallOptions = {}): Promise<typeof this.documents> {
    const { RequisitionID, ApplicationStageID, SignUpID, CountryID, CandidateID, ApplicationID } =
      this.candidate;
    const ids = { RequisitionID, ApplicationStageID, SignUpID, CountryID, CandidateID, ApplicationID };
    const request = { ...ids, ApplicationStageName: 'OnBoarding' } as const;
    const reply = await classic('GetVerificationDocumentsDetails', request, { view: this.view, ...options });
    const rows = dataOf(reply, []);
    if (!rows) return undefined;
    this.documents = rows.map(documentFrom);
    this.trigger('change');
    this.#remarks = this.#loadRemarks();
    return this.documents;
  }

  async #loadRemarks(): Promise<void> {
    const whose = { ApplicantID: String(this.candidate.ApplicantID) };
    const checklist = await fetchChecklist(whose, { view: this.view, ...inBackground });
    if (!checklist) return;
    const rows = (checklist.get('CheckList') ?? []) as readonly ChecklistRow[];
    this.#said = new Map(rows.map((row) => [String(row.DocumentID), row.CheckListRemarks ?? '']));
    this.trigger('change');
  }

  lastRemark({ id }: ReviewedDocument): string {
    return this.#said.get(id) ?? '';
  }

  /** When the answer is lost, the record tells whether the decision has been taken down. */
  async decide(document: ReviewedDocument, decision: Decision): Promise<void> {
    const request = {
      ApplicantID: String(this.candidate.ApplicantID),
      CheckListDocumentID: document.id,
      VerificationRemarks: this.remarkOn(document),
    };
    // Heard to its end wherever HR is by then: a remark that has been sent must not wait for the next decision.
    const offline = () => showAlert('netErr', { keepPopup: true });
    const { VerificationRemarks: remark } = request;
    const isSaid = () => !!remark && this.lastRemark(document) === remark;
    const wasSaid = isSaid();
    const { reply, error } = await attempt((failed) =>
      classic(operations[decision], request, { offline, failed }),
    );
    if (!reply && !error) return;
    if (error) await this.load(inBackground);
    if (error) await this.#remarks;
    const now = this.documents?.find(({ id }) => id === document.id)?.status;
    const taken = error
      ? now === decision && (document.status !== decision || (isSaid() && !wasSaid))
      : isTaken[decision](reply?.DataList?.[0]);
    if (!taken) {
      const reason = reply?.Message || translateText(messages.subject.somethingwentwrong);
      // By then HR may be looking at somebody else's documents.
      const whose = this.view?.closed ? `${this.candidate.CandidateName}, ${document.name}: ` : '';
      return void showAlert({ text: whose + reason }, { keepPopup: true });
    }
    this.documents = this.documents?.map((known) =>
      known.id === document.id ? { ...known, status: decision } : known,
    );
    // It has gone out, and would not fit the next decision.
    if (remark) this.#said.set(document.id, remark);
    encryptLocalStorage(this.#keyOf(document), '');
    this.trigger('change');
  }

  /** Waits on the device for the decision with which it is sent. */
  remarkOn(document: ReviewedDocument): string {
    return decryptLocalStorage(this.#keyOf(document)) ?? '';
  }

  remark(document: ReviewedDocument, text: string): void {
    encryptLocalStorage(this.#keyOf(document), text);
    typed().delete(this.#keyOf(document));
    this.trigger('change');
  }

  typedRemark(document: ReviewedDocument): string {
    return typed().get(this.#keyOf(document)) ?? this.remarkOn(document);
  }

  keepTyped(document: ReviewedDocument, text: string): void {
    typed().set(this.#keyOf(document), text);
  }

  #keyOf({ id }: ReviewedDocument): string {
    return `docRemark_${sessionVars.companyCode}_${this.candidate.CandidateID}_${id}`;
  }
}

/** What the service says of a rejection is its own affair; of an acceptance it says one word. */
const isTaken: Record<Decision, (row?: { VerificationStatus?: string }) => boolean> = {
  Verified: (row) => row?.VerificationStatus === 'VERIFIED',
  Rejected: (row) => !!row,
};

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
