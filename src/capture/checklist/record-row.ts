// Records a row of a checklist in the service: the names of its uploaded files and its remark.
import type { Checklist, ChecklistDocEntry } from '../../service/candidate/checklist';
import { attempt } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { type CallOptions, inBackground } from '../../service/wire/frames';

export interface RowRecord {
  /** Includes the files that the row already had. */
  files: readonly string[];
  remark: string;
  /** The index among the pending rows. */
  position: number;
  /** False if there is only a new remark. */
  hasNewFiles: boolean;
  /** The note of the first new file. */
  note?: unknown;
}

/** The screen that submitted the row. It may have been closed since. */
export interface RecordingScreen {
  readonly closed: boolean;
  /** Returns undefined if it failed, which has already been reported. */
  fetchList(options: CallOptions): Promise<Checklist | undefined>;
  /** Returns the row's status from the service, or undefined if there is none. */
  record(entry: ChecklistDocEntry, record: RowRecord, options: CallOptions): Promise<string | undefined>;
  showRejection(): void;
}

/** Once the screen is closed, requests run in the background. Documents that fail are then reported by name. */
export const optionsFor = ({ closed }: RecordingScreen): CallOptions => (closed ? inBackground : {});

/** Returns false if it failed, which has been reported if the screen is still open. */
export async function recordRow(
  screen: RecordingScreen,
  entry: ChecklistDocEntry,
  record: RowRecord,
): Promise<boolean> {
  if (isUpToDate(entry, record)) return true;
  const { reply: status, error } = await attempt((failed) =>
    screen.record(entry, record, { ...optionsFor(screen), failed }),
  );
  if (error?.status === 0) return isRecorded(screen, entry, record);
  if (error && !screen.closed) ajaxErrorCall(error);
  const isInserted = status?.toLowerCase() === 'inserted';
  if (status !== undefined && !isInserted && !screen.closed) screen.showRejection();
  return isInserted;
}

/** True if an earlier request has recorded all this, although its reply was lost. */
const isUpToDate = (entry: ChecklistDocEntry, { files, remark }: RowRecord): boolean =>
  entry.DocumentStatus === 'Submitted' &&
  hasFiles(entry, files) &&
  (!remark || remark === entry.CheckListRemarks);

const hasFiles = ({ FileName }: ChecklistDocEntry, files: readonly string[]): boolean =>
  files.every((name) => FileName.includes(name));

/** The reply was lost, so the list shows whether the row was recorded. */
async function isRecorded(
  screen: RecordingScreen,
  { DocId }: ChecklistDocEntry,
  { files }: RowRecord,
): Promise<boolean> {
  const checklist = await screen.fetchList(optionsFor(screen));
  const entry = checklist?.get('DocSubmitted')?.find((listed) => listed.DocId === DocId);
  if (entry && hasFiles(entry, files)) return true;
  if (checklist && !screen.closed) screen.showRejection();
  return false;
}
