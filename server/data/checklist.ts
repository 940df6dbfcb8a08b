// The documents that a company asks its new joiners for, what was remarked about each, and what has been sent in.
import type { RemarkRow } from '../../src/contracts/documents';
import type { ChecklistRow } from '../../src/contracts/home';
import { seedFile } from '../files';
import { letterPdf } from '../pdf';
import type { Candidate } from './candidates';
import { perStore, type Store } from './store';

export interface DocumentEntry extends ChecklistRow {
  DocumentStatus: 'Not Submitted' | 'Submitted' | 'Verified' | 'Rejected';
  /** Names of stored files. */
  files: string[];
  remarks: RemarkRow[];
}

const documents: [name: string, details: Partial<ChecklistRow>][] = [
  ['Passport size photograph', {}],
  ['Proof of identity', { CategoryType: 'KYC', DocumentTypeName: 'PAN' }],
  ['Degree certificate', {}],
  [
    'Relieving letter',
    { IsMandatory: 'False', CategoryType: 'HR', DocumentTypeName: 'Relieving letter', IsBGVRequired: true },
  ],
  ['Bank account proof', {}],
  ['Anything HR should know', { IsUpload: 'False', IsMandatory: 'False' }],
];

/** Applicants are asked for little, each paper in the language of those who issue it. */
const applicants: typeof documents = [
  ['Proof of identity', {}],
  ['शैक्षणिक प्रमाणपत्र', { IsMandatory: 'False' }],
  ['شهادة الخبرة', { IsMandatory: 'False' }],
  ['When could you begin?', { IsUpload: 'False', IsMandatory: 'False' }],
];

/** How far those are who show the documents, by the place on the list. */
const begun: Record<number, { status: DocumentEntry['DocumentStatus']; files: string[]; remark?: string }> = {
  0: { status: 'Verified', files: ['Photograph.pdf'] },
  1: { status: 'Submitted', files: ['Identity card, front.pdf', 'Identity card, back.pdf'] },
  2: {
    status: 'Rejected',
    files: ['Degree certificate.pdf'],
    remark: 'The seal on the second page cannot be read. Please photograph it once more, in daylight.',
  },
};
const beginners = ['1002', '1005'];

const lists = perStore(() => new Map<Candidate, DocumentEntry[]>());

/** The candidate's own entries: who changes one, changes the record. */
export function documentsOf(store: Store, candidate: Candidate): DocumentEntry[] {
  const known = lists(store).get(candidate);
  if (known) return known;
  const entries = (candidate.applicationPage ? applicants : documents).map(
    ([DocumentName, details], index): DocumentEntry => {
      const {
        status = 'Not Submitted',
        files = [],
        remark,
      } = (beginners.includes(candidate.id) && begun[index]) || {};
      return {
        DocumentID: candidate.id + String(index + 1).padStart(2, '0'),
        DocumentName,
        IsUpload: 'True',
        IsMandatory: 'True',
        ...details,
        DocumentStatus: status,
        files: files.map((name) => seedFile(store, candidate, name, paper(candidate, DocumentName))),
        remarks: remark
          ? [
              {
                DocumentStatus: status,
                Remarks: remark,
                User: 'Leena Menon',
                SubmittedDate: 'Yesterday, 4:20 PM',
              },
            ]
          : [],
      };
    },
  );
  lists(store).set(candidate, entries);
  return entries;
}

/** As the service sends it. */
export function checklistOf(store: Store, candidate: Candidate): ChecklistRow[] {
  return documentsOf(store, candidate).map(({ files, remarks, ...row }) => ({
    ...row,
    FileName: files.join(),
    CheckListRemarks: remarks.at(-1)?.Remarks ?? '',
    ApplicationStage: String(candidate.stageId),
  }));
}

function paper({ firstName, lastName, company }: Candidate, heading: string): Buffer {
  return letterPdf({
    heading,
    paragraphs: [`${firstName} ${lastName}`, `A page that stands for the real one, sent to ${company.name}.`],
  });
}
