// HR may open another candidate's record while a request is running. If that request fails, the alert names the
// candidate it was for.
import { showAlert } from '../../app/notices';
import { embed } from '../../app/on-screen';
import { currentPerson, currentRecord } from '../../app/person';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';

const perhapsUnsaved = 'Your last change may not have been saved. Please open this record again and check.';

/** Remembers which record is open now. */
export function rememberRecord() {
  const { CandidateName } = sessionVars;
  const [person, record] = [currentPerson(), currentRecord()];
  return {
    get isClosed(): boolean {
      return record !== currentRecord();
    },
    warn(reason?: string): void {
      if (!CandidateName || person !== currentPerson()) return;
      showAlert({ text: `${embed(CandidateName)}: ${translateText(reason || perhapsUnsaved)}` });
    },
  };
}
