// The documents that a company asks its new joiners for.
import type { ChecklistRow } from '../../src/contracts/home';
import type { Candidate } from './candidates';
import { perStore, type Store } from './store';

const documents: [name: string, mandatory: boolean, upload?: boolean][] = [
  ['Passport size photograph', true],
  ['Proof of identity', true],
  ['Degree certificate', true],
  ['Relieving letter', false],
  ['Bank account proof', true],
  ['Anything HR should know', false, false],
];

const lists = perStore(() => new Map<Candidate, ChecklistRow[]>());

/** The candidate's own rows: who changes one, changes the record. */
export function checklist(store: Store, candidate: Candidate): ChecklistRow[] {
  const known = lists(store).get(candidate);
  if (known) return known;
  const rows = documents.map(([name, mandatory, upload = true], index) => ({
    DocumentID: String(index + 1),
    DocumentName: name,
    IsUpload: upload ? 'True' : 'False',
    IsMandatory: mandatory ? 'True' : 'False',
    FileName: '',
    DocumentStatus: 'Not Submitted',
    CheckListRemarks: '',
    ApplicationStage: candidate.stageId,
  }));
  lists(store).set(candidate, rows);
  return rows;
}
