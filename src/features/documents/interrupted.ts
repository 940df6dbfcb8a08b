// Phones may close the application while it is sending documents. It continues after the next login, on any screen.
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { currentPerson, isEmployer } from '../../app/person';
import { translateText } from '../../app/translation';
import { wasInterrupted } from '../../capture/outbox';
import { isRecordKnown } from '../../service/candidate/record';
import { recordKey } from '../../service/session/identity';
import { deleteSaved, readSaved, saveText } from '../../service/session/saved-texts';
import { documentsOutbox, subject } from './store-document';

const notSubmittedYet =
  'The files are still being sent, but the documents have not been submitted yet. Please come back and choose "Submit" again.';

const savedAs = 'submission of all documents';

/** The last step follows once all files have been sent, and only on this screen. */
export function noteSubmission(isUnderWay: boolean): void {
  if (isUnderWay) saveText(savedAs, 'true', recordKey());
  else deleteSaved(savedAs, recordKey());
}

export function tellNotSubmitted(): void {
  noteSubmission(false);
  showAlert({ text: translateText(notSubmittedYet) });
}

/** HR continues when they open the same candidate's documents again. */
export function continueAfterLogin(send: () => void): void {
  let person: number | undefined;
  const proceed = async () => {
    if (person === currentPerson() || isEmployer() || !isRecordKnown()) return;
    person = currentPerson();
    const hasFiles = await wasInterrupted(subject);
    if (person !== currentPerson()) return;
    // The home screen says whether the documents still have to be submitted.
    if (!hasFiles) return noteSubmission(false);
    const outbox = documentsOutbox(true);
    await outbox.restored;
    if (person !== currentPerson()) return;
    if (!outbox.isShown) send();
    if (readSaved(savedAs, recordKey())) tellNotSubmitted();
  };
  vent.on('candidate:changed', proceed);
  void proceed();
}
