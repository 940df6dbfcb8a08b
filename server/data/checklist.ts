// The documents that new joiners have to submit, with their files, status and remarks.
import type { RemarkRow } from '../../src/contracts/documents';
import type { ChecklistRow } from '../../src/contracts/home';
import { seedFile } from '../files';
import type { Candidate } from './candidates';
import { sampleFiles } from './sample-files';
import { perCandidate, type Store } from './store';

/**
 * Creates a candidate's document entries from one of two templates, with a progress that follows
 * from the candidate's id and stage. Entries are kept per candidate in the store, and documentsOf
 * hands out the stored array itself, so changes to it last. When an applicant becomes a joiner,
 * the array's contents are swapped for the longer list. For output, checklistOf flattens files and
 * remarks into text.
 */
export interface DocumentEntry extends ChecklistRow {
  DocumentStatus: 'Not Submitted' | 'Submitted' | 'Verified' | 'Rejected';
  /** Names of stored files. */
  files: string[];
  /**
   * The newest belongs at the end, because checklistOf shows the last one.
   */
  remarks: RemarkRow[];
}

const documents: [name: string, details: Partial<ChecklistRow>][] = [
  ['Passport size photograph', {}],
  ['Proof of identity', { CategoryType: 'KYC', DocumentTypeName: 'PAN' }],
  ['Degree certificate', {}],
  [
    'Relieving letter',
    { IsMandatory: false, CategoryType: 'HR', DocumentTypeName: 'Relieving letter', IsBGVRequired: true },
  ],
  ['Bank account proof', {}],
  ['Anything HR should know', { IsUpload: false, IsMandatory: false }],
];

/** Applicants have a shorter list. Its names in other languages test right-to-left and Devanagari text. */
const applicants: typeof documents = [
  ['Proof of identity', {}],
  ['शैक्षणिक प्रमाणपत्र', { IsMandatory: false }],
  ['شهادة الخبرة', { IsMandatory: false }],
  ['When can you start?', { IsUpload: false, IsMandatory: false }],
];

type Progress = Pick<DocumentEntry, 'DocumentStatus'> & { remark?: string };

/** The first documents of candidates who have submitted only some of them. */
const partlySubmitted: readonly Progress[] = [
  { DocumentStatus: 'Verified' },
  { DocumentStatus: 'Submitted' },
  {
    DocumentStatus: 'Rejected',
    remark: 'The seal on the second page is not readable. Please take another photo in daylight.',
  },
];
const withSomeDocuments = ['1002', '1005'];
const missing: Progress = { DocumentStatus: 'Not Submitted' };

/**
 * The two listed ids and stage 119 get the mixed progress, with documents after the third missing.
 * Otherwise the stage decides: below 119 nothing is submitted, 120 to 129 gives 'Submitted', and
 * from 130, such as 140, everything is 'Verified'.
 */
function progressOf({ id, stageId }: Candidate, index: number): Progress {
  if (withSomeDocuments.includes(id) || stageId === 119) return partlySubmitted[index] ?? missing;
  if (stageId < 119) return missing;
  return { DocumentStatus: stageId < 130 ? 'Submitted' : 'Verified' };
}

/** Returns the stored entries, not copies. */
export const documentsOf = perCandidate(firstEntries);

function firstEntries(candidate: Candidate, store: Store): DocumentEntry[] {
  return (candidate.applicationPage ? applicants : documents).map(
    ([DocumentName, details], index): DocumentEntry => {
      // Uploading is the default, so only an explicit false turns it off. Such entries stay 'Not
      // Submitted' without files at every stage.
      const sent = details.IsUpload !== false;
      const { DocumentStatus, remark } = sent ? progressOf(candidate, index) : missing;
      const files = DocumentStatus === 'Not Submitted' ? [] : sampleFiles(candidate, DocumentName);
      return {
        // The same for all candidates.
        DocumentID: String(index + 1),
        DocumentName,
        IsUpload: true,
        IsMandatory: true,
        ...details,
        DocumentStatus,
        files: files.map((file) => seedFile(store, candidate, file)),
        remarks: remark
          ? [
              {
                DocumentStatus,
                Remarks: remark,
                User: 'Leena Kuriakose',
                SubmittedDate: 'Yesterday, 4:20 PM',
              },
            ]
          : [],
      };
    },
  );
}

/** After an offer, replaces the applicant's short checklist. Documents in both lists keep their files and status. */
export function requestJoinerDocuments(store: Store, candidate: Candidate): void {
  const entries = documentsOf(store, candidate);
  const known = new Map(entries.map((entry) => [entry.DocumentName, entry]));
  // Must precede the call of firstEntries, which picks the template by this flag and would
  // otherwise return the applicant list again.
  candidate.applicationPage = false;
  const wanted = firstEntries(candidate, store).map((entry) => {
    // Matches by name, as ids are positions: 'Proof of identity' moves from id 1 to 2 but keeps
    // its progress. Its other details come from the new template.
    const { DocumentStatus, files, remarks } = known.get(entry.DocumentName) ?? entry;
    return { ...entry, DocumentStatus, files, remarks };
  });
  // Replaces the contents in place, since a new array would not reach the store.
  entries.splice(0, entries.length, ...wanted);
}

/**
 * Leaves out the two arrays and sends joined file names and the latest remark instead, both '' if
 * there are none. The stage is read from the candidate at each call.
 */
export function checklistOf(store: Store, candidate: Candidate): ChecklistRow[] {
  return documentsOf(store, candidate).map(({ files, remarks, ...row }) => ({
    ...row,
    FileName: files.join(),
    CheckListRemarks: remarks.at(-1)?.Remarks ?? '',
    ApplicationStage: String(candidate.stageId),
  }));
}
