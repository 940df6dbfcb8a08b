// HR may open another candidate's record while a request is running. If that request fails, the alert names the
// candidate it was for.
import { showAlert } from '../../app/notices';
import { embed } from '../../app/on-screen';
import { currentPerson, currentRecord } from '../../app/person';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';

const perhapsUnsaved = 'Your last change may not have been saved. Please open this record again and check.';

/** Remembers which record is open now, and what it is called. */
export function rememberRecord(name = sessionVars.CandidateName) {
  const [person, record] = [currentPerson(), currentRecord()];
  return {
    get isClosed(): boolean {
      return record !== currentRecord();
    },
    warn(reason?: string): void {
      if (!name || person !== currentPerson()) return;
      showAlert({ text: `${embed(name)}: ${translateText(reason || perhapsUnsaved)}` });
    },
  };
}
