// Records a row of a checklist in the service: the names of its uploaded files and its remark.
import { isOnline } from '../../app/notices';
import { messages, type SubjectKey } from '../../config/messages';
import type { Checklist, ChecklistDocEntry } from '../../service/candidate/checklist';
import { attempt, lookUp } from '../../service/wire/attempt';
import { perhapsSaved } from '../../service/wire/errors';
import { type CallOptions, inBackground } from '../../service/wire/frames';
import { isRefusal } from '../../service/wire/http';

export interface RowRecord {
  /** Includes the files that the row already had. */
  files: readonly string[];
  remark: string;
  /** The row's status afterwards. */
  status: string;
  /** The index among the pending rows. */
  position: number;
  /** False if only a remark is sent. */
  sendsFiles: boolean;
  /** The note of the first new file. */
  note?: unknown;
}

/** The screen that submitted the row. It may have been closed since. It reports failures once all rows are finished. */
export interface RecordingScreen {
  /** The message if the service refuses a row without a reason. */
  readonly rejection: SubjectKey;
  /** Returns undefined if it failed. */
  fetchList(options: CallOptions): Promise<Checklist | undefined>;
  /** Resolves with the reply once the row is recorded. */
  record(entry: ChecklistDocEntry, record: RowRecord, options: CallOptions): Promise<object | undefined>;
}

/** Returns why it failed. A repeated request includes what others have changed meanwhile, because it replaces the row. */
export async function recordRow(
  screen: RecordingScreen,
  entry: ChecklistDocEntry,
  recordFor: (entry: ChecklistDocEntry) => RowRecord,
  isRepeated = false,
): Promise<string | undefined> {
  const record = recordFor(entry);
  if (isUpToDate(entry, record)) return undefined;
  const { reply, error } = await attempt((failed) =>
    screen.record(entry, record, { ...inBackground, failed }),
  );
  if (reply) return undefined;
  if (error?.isUncertain) {
    const list = await lookUp(error, (call) => screen.fetchList({ ...call, ...inBackground }));
    const listed = findRow(list, entry.DocId);
    if (listed && isUpToDate(listed, recordFor(listed))) return undefined;
    if (listed && !isRepeated) return recordRow(screen, listed, recordFor, true);
  }
  if (error?.isUnknown) return perhapsSaved;
  return isRefusal(error) ? error.reason || messages.subject[screen.rejection] : noAnswer();
}

export const noAnswer = (): string => messages.subject[isOnline() ? 'techError' : 'networkError'];

/** Finds a row that has not been verified yet. */
export function findRow(checklist: Checklist | undefined, row: string): ChecklistDocEntry | undefined {
  const rows = [checklist?.get('DocWithUploadNew') ?? [], checklist?.get('DocSubmitted') ?? []];
  return rows.flat().find(({ DocId }) => DocId === row);
}

const isUpToDate = ({ DocumentStatus, FileName, CheckListRemarks }: ChecklistDocEntry, record: RowRecord) =>
  DocumentStatus === record.status &&
  record.files.every((name) => FileName.includes(name)) &&
  (!record.remark || record.remark === CheckListRemarks);
