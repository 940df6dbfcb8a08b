// The way of one file to the service. Where the company uses text recognition, the document is read first; a reading
// that fails never keeps a document back, and the user decides whether to go on without it.
import { App } from '../../app/app';
import { sessionVars } from '../../app/session';
import { type Outbox, outboxFor, type Parcel } from '../../capture/outbox';
import type { ChecklistDocEntry } from '../../service/candidate/checklist';
import { candidate } from '../../service/candidate/record';
import { identityValue, isEmployer } from '../../service/session/identity';
import { storeFile } from '../../service/wire/store-file';
import { type Reading, readDocument } from './recognition';

/** HR goes on to the next candidate while files of the last one are on their way: each is stored for its own. */
export function documentsOutbox(namesStage: boolean): Outbox {
  const ApplicantID = identityValue('ApplicantID');
  const { ApplicationStageId } = sessionVars;
  const outbox = outboxFor(
    'documents',
    async (parcel, way) => {
      const reading = await read(parcel, ApplicantID);
      if (way.signal?.aborted) return undefined;
      if (reading === 'stop') {
        outbox.remove(parcel);
        return undefined;
      }
      parcel.fault = reading.fault;
      if (reading.fault) return undefined;
      parcel.note = reading.data;
      const stage = isEmployer() ? ApplicationStageId : String(candidate().stageId ?? '');
      const StageID = namesStage ? stage : undefined;
      return storeFile('FileHandler', { StageID, ApplicantID, file: parcel.file }, way);
    },
    { names: true, keeps: !isEmployer() },
  );
  return outbox;
}

function read({ file, row }: Parcel, applicant: string): ReturnType<typeof readDocument> | Reading {
  const rows = App.models.checklist?.get('DocWithUploadNew') as readonly ChecklistDocEntry[] | undefined;
  const entry = rows?.find(({ DocId }) => DocId === row);
  return entry && applicant === identityValue('ApplicantID') ? readDocument(file, entry) : {};
}
