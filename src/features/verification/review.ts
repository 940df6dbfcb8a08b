// One candidate's documents with HR's remarks and decisions. Each candidate gets a review of their own, so that late
// replies cannot end up with the next one.
import { showAlert } from '../../app/notices';
import { listText } from '../../app/on-screen';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { CandidateListRow } from '../../contracts/candidates';
import type { VerificationDocument } from '../../contracts/verification';
import { Emitter } from '../../screen/emitter';
import { fetchChecklist } from '../../service/candidate/checklist';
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
  /** URLs */
  files: readonly string[];
}

const operations = {
  Verified: 'SaveVerificationForDocuments',
  Rejected: 'RejectVerificationForDocuments',
} as const;

/** Remarks that were typed but not saved before their box was closed. */
const typedRemarks = unsentStore<string>({ counts: (text) => !!text, reloadKey: 'remarks on decisions' });
/** Remarks that will be sent with the next decision. */
const pendingRemarks = unsentStore<string>({ counts: (text) => !!text, reloadKey: 'unsent remarks' });

export class Review extends Emitter {
  documents?: readonly ReviewedDocument[];
  /** The last remark on each document, by document ID. */
  #lastRemarks = new Map<string, string>();
  #remarksRequest?: Promise<void>;
  /** A reply was lost, and the documents have not been loaded since. */
  #isOutdated = false;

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
    const reply = await classic('GetVerificationDocumentsDetails', request, options);
    const rows = dataOf(reply, []);
    if (!rows) return undefined;
    this.documents = rows.map(documentFrom);
    this.#isOutdated = false;
    this.trigger('change');
    this.#remarksRequest = this.#loadRemarks();
    return this.documents;
  }

  async #loadRemarks(): Promise<void> {
    const owner = { ApplicantID: String(this.candidate.ApplicantID) };
    const checklist = await fetchChecklist(owner, inBackground);
    if (!checklist) return;
    const rows = checklist.get('CheckList') ?? [];
    this.#lastRemarks = new Map(rows.map((row) => [String(row.DocumentID), row.CheckListRemarks ?? '']));
    this.trigger('change');
  }

  lastRemark({ id }: ReviewedDocument): string {
    return this.#lastRemarks.get(id) ?? '';
  }

  /** If the reply is lost, the documents are loaded again to find out whether the decision was saved. */
  async decide(document: ReviewedDocument, decision: Decision): Promise<void> {
    if (this.#isOutdated) {
      if (!(await this.load({ view: this.view }))) return;
      await this.#remarksRequest;
      const now = this.documents?.find(({ id }) => id === document.id);
      const sent = this.pendingRemark(document);
      if (now?.status === decision && (!sent || this.lastRemark(document) === sent))
        return this.#showDecision(document, decision, sent);
    }
    const request = {
      ApplicantID: String(this.candidate.ApplicantID),
      CheckListDocumentID: document.id,
      VerificationRemarks: this.pendingRemark(document),
    };
    // Not bound to the view: the reply still has to clear the pending remark if HR has left the screen.
    const offline = () => showAlert('netErr', { keepPopup: true });
    const { VerificationRemarks: remark } = request;
    const hasRemark = () => !!remark && this.lastRemark(document) === remark;
    const hadRemark = hasRemark();
    const { reply, error } = await attempt((failed) =>
      classic(operations[decision], request, { offline, failed }),
    );
    if (!reply && !error) return;
    if (error) this.#isOutdated = !(await this.load(inBackground));
    if (error) await this.#remarksRequest;
    const now = this.documents?.find(({ id }) => id === document.id)?.status;
    const isSaved =
      !error || (now === decision && (document.status !== decision || (hasRemark() && !hadRemark)));
    if (!isSaved) {
      const reason = error?.reason || translateText(messages.subject.somethingwentwrong);
      // HR may be looking at another candidate's documents by now.
      const prefix = this.view?.closed ? `${listText([this.candidate.CandidateName, document.name])}: ` : '';
      return void showAlert({ text: prefix + reason }, { keepPopup: true });
    }
    this.#showDecision(document, decision, remark);
  }

  #showDecision(document: ReviewedDocument, decision: Decision, remark: string): void {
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
