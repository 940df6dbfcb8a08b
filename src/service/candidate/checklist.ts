// The documents that the company asks for, with their status.
import { app } from '../../app/app';
import { isEmployer } from '../../app/person';
import type { ChecklistRow } from '../../contracts/home';
import { DataModel } from '../../screen/model';
import { ajaxErrorCall } from '../wire/errors';
import { type CallOptions, classic, rowsOf } from '../wire/frames';
import type { RequestError } from '../wire/http';

export interface ChecklistDocEntry {
  DocId: string;
  DocName: string;
  /** False where only a remark is expected. */
  IsUpload: boolean;
  IsMandatory: boolean;
  /** The names of the stored files. */
  FileName: readonly string[];
  DocumentStatus: string;
  CheckListRemarks: string;
  CategoryType: string;
  DocumentTypeName: string;
  IsBGVRequired: boolean;
  FromApplicationStageName: string;
  ApplicationStage: string;
}

/** A candidate may send a remark first and the file later. */
export const lacksFile = ({ IsUpload, FileName }: ChecklistDocEntry): boolean => IsUpload && !FileName.length;

interface SortedChecklist {
  /** Names of the documents still to be sent. */
  DocWithUpload: string[];
  DocWithUploadNew: ChecklistDocEntry[];
  DocSubmitted: ChecklistDocEntry[];
  DocVerified: ChecklistDocEntry[];
}

interface ChecklistFields extends SortedChecklist {
  /** All rows as the service sent them. */
  CheckList?: readonly ChecklistRow[];
  loadingData: boolean;
  errorInCode: boolean;
  noData: boolean;
  priorityClass: string;
}

export class Checklist extends DataModel<ChecklistFields> {
  protected override defaults(): ChecklistFields {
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

const lists: Record<string, 'DocWithUploadNew' | 'DocSubmitted' | 'DocVerified'> = {
  '': 'DocWithUploadNew',
  'Not Submitted': 'DocWithUploadNew',
  Rejected: 'DocWithUploadNew',
  Submitted: 'DocSubmitted',
  Verified: 'DocVerified',
};

function sortChecklist(rows: readonly ChecklistRow[]): SortedChecklist {
  const sorted: SortedChecklist = {
    DocWithUpload: [],
    DocWithUploadNew: [],
    DocSubmitted: [],
    DocVerified: [],
  };
  for (const row of rows) {
    const list = lists[row.DocumentStatus ?? ''];
    // Without `IsUpload`, a pending row does not say what the candidate has to submit.
    if (!list || (list === 'DocWithUploadNew' && row.IsUpload === undefined)) continue;
    sorted[list].push(entryOf(row));
    if (list === 'DocWithUploadNew') sorted.DocWithUpload.push(row.DocumentName);
  }
  return sorted;
}

function entryOf(row: ChecklistRow): ChecklistDocEntry {
  return {
    DocId: String(row.DocumentID),
    DocName: row.DocumentName,
    IsUpload: !!row.IsUpload,
    IsMandatory: !!row.IsMandatory,
    FileName: row.FileName?.split(',').filter(Boolean) ?? [],
    DocumentStatus: row.DocumentStatus ?? '',
    CheckListRemarks: row.CheckListRemarks ?? '',
    CategoryType: row.CategoryType ?? '',
    DocumentTypeName: row.DocumentTypeName ?? '',
    IsBGVRequired: !!row.IsBGVRequired,
    FromApplicationStageName: row.FromApplicationStageName ?? '',
    ApplicationStage: String(row.ApplicationStage ?? ''),
  };
}

/** Without rows, `CheckList` is not set. */
export function newChecklist(rows: readonly ChecklistRow[]): Checklist {
  const checklist = new Checklist();
  if (rows.length) checklist.set({ CheckList: rows, ...sortChecklist(rows) });
  return checklist;
}

/** Resolves with nothing if the request has failed and the user has been told. */
export async function fetchChecklist(
  whose: { ApplicantID?: string },
  options: CallOptions,
): Promise<Checklist | undefined> {
  const operation = isEmployer() ? 'GetCheckListEmployee' : 'GetCheckList';
  const failed = (error: RequestError) =>
    ajaxErrorCall(error, {}, isEmployer() ? undefined : 'DataListEmpty');
  const call = { loader: false, failed, namesCandidate: !!whose.ApplicantID, ...options };
  const rows = rowsOf(await classic(operation, whose, call));
  return rows && newChecklist(rows);
}
