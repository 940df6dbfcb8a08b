// The way of one file to the service. Where the company uses text recognition, the document is read first; a reading
// that fails never keeps a document back, and the user decides whether to go on without it.
import { App } from '../../app/app';
import { outboxFor, type Parcel } from '../../capture/outbox';
import type { ChecklistDocEntry } from '../../service/session/checklist';
import type { UploadOptions } from '../../service/wire/upload';
import { upload } from '../../service/wire/upload';
import { readDocument } from './recognition';
import { stageId } from './stages';

export async function storeDocument(parcel: Parcel, way: UploadOptions): Promise<string | undefined> {
  const rows = App.models.checklist?.get('DocWithUploadNew') as readonly ChecklistDocEntry[] | undefined;
  const entry = rows?.find(({ DocId }) => DocId === parcel.row);
  const reading = entry ? await readDocument(parcel.file, entry) : {};
  if (way.signal?.aborted) return undefined;
  if (reading === 'stop') {
    outboxFor('documents', storeDocument).remove(parcel);
    return undefined;
  }
  parcel.fault = reading.fault;
  if (reading.fault) return undefined;
  parcel.note = reading.data;
  return upload('FileHandler', { StageID: stageId(), file: parcel.file }, way);
}
