// The documents that the company asks for, and how far each has come.
import { App, app } from '../../app/app';
import type { ChecklistRow } from '../../contracts/home';
import { type Attributes, DataModel } from '../../screen/model';
import type { View } from '../../screen/view';
import { classic } from '../wire/frames';

export interface ChecklistDocEntry {
  DocId: string;
  DocName: string;
  IsUpload?: string;
  IsMandatory?: string | boolean;
  FileName?: string;
  DocumentStatus?: string;
  CheckListRemarks?: string;
}

export interface SortedChecklist {
  /** Names of the documents still to be sent. */
  DocWithUpload: string[];
  /**
   * Has the same documents in the same order as `DocWithUpload`, with their details.
   */
  DocWithUploadNew: ChecklistDocEntry[];
  DocSubmitted: ChecklistDocEntry[];
  DocVerified: ChecklistDocEntry[];
}

export class Checklist extends DataModel {
  protected override defaults(): Attributes {
    // Sorting no rows gives each new checklist its own empty lists, so a screen can read them
    // before anything has loaded.
    return {
      loadingData: false,
      errorInCode: false,
      noData: false,
      priorityClass: 'normal',
      ...sortChecklist([]),
    };
  }
}
app.models.checklist = Checklist;

/**
 * Maps a row's status to its list. The empty key stands for a missing status, and a rejected
 * document returns to those still to be sent.
 */
const lists: Record<string, 'DocWithUploadNew' | 'DocSubmitted' | 'DocVerified'> = {
  '': 'DocWithUploadNew',
  'Not Submitted': 'DocWithUploadNew',
  Rejected: 'DocWithUploadNew',
  Submitted: 'DocSubmitted',
  Verified: 'DocVerified',
};

export function sortChecklist(rows: readonly ChecklistRow[]): SortedChecklist {
  const sorted: SortedChecklist = {
    DocWithUpload: [],
    DocWithUploadNew: [],
    DocSubmitted: [],
    DocVerified: [],
  };
  for (const { DocumentID: DocId, DocumentName: DocName, ...row } of rows) {
    const list = lists[row.DocumentStatus ?? ''];
    // A status that the table doesn't have leaves the document out of every list. The match is
    // exact, so 'submitted' in lower case would be left out too.
    if (!list) continue;
    const { IsUpload, IsMandatory, FileName, DocumentStatus, CheckListRemarks } = row;
    sorted[list].push({
      DocId,
      DocName,
      IsUpload,
      IsMandatory,
      FileName,
      DocumentStatus,
      CheckListRemarks,
    });
    // Keeps the names in step with `DocWithUploadNew`: one 'Rejected' and one 'Verified' row give
    // one name here.
    if (list === 'DocWithUploadNew') sorted.DocWithUpload.push(DocName);
  }
  return sorted;
}

/** Nothing when the service could not be asked, and the user has been told. `CheckList` is missing without rows. */
export async function loadChecklist(view: View): Promise<Checklist | undefined> {
  const checklist = new Checklist();
  // Replaces the shared checklist before the request, so the previous one's documents are gone
  // even if the request fails.
  App.models.checklist = checklist;
  const reply = await classic('GetCheckList', {}, { view, loader: false });
  const rows = reply?.DataList ?? [];
  if (rows.length) checklist.set({ CheckList: reply, ...sortChecklist(rows) });
  // A reply without rows still returns the checklist, with its empty lists. Only a missing reply
  // gives undefined.
  return reply && checklist;
}
