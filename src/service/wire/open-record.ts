// HR works on one candidate's record after another. What fails for a record that was left is told all the same, with
// the candidate's name.
import { showAlert } from '../../app/notices';
import { currentPerson, currentRecord } from '../../app/person';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';

const perhapsUnsaved = 'Your last change may not have been saved. Please open this record again and check.';

/** The one that is open now. */
export function openRecord() {
  const { CandidateName } = sessionVars;
  const [person, record] = [currentPerson(), currentRecord()];
  return {
    get isLeft(): boolean {
      return record !== currentRecord();
    },
    tell(reason = perhapsUnsaved): void {
      if (!CandidateName || person !== currentPerson()) return;
      showAlert({ text: `${CandidateName}: ${translateText(reason)}` }, { keepPopup: true });
    },
  };
}
