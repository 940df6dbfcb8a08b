// The format of each document's number. Missing numbers are accepted.
import type { SubjectKey } from '../../config/messages';
import type { EsicUpdate, IdentityDocumentUpdate, VisaUpdate } from '../../contracts/kit-identity';
import { type Check, rule } from '../../kit/checks';
import { panCardValidation, passportNoValidation } from '../../lib/validators';

/**
 * `rule` wants to know what is wrong, while `accepts` tells what is right, hence the negation. An
 * empty number is no fault.
 */
const number = (message: SubjectKey, accepts: (text: string) => boolean): Check<IdentityDocumentUpdate> =>
  rule(message, 'Number', (update) => !!update.Number && !accepts(update.Number));

export const passportNumber = number('ValidPassportNumber', passportNoValidation);
export const panNumber = number('ValidPanCard', panCardValidation);
/**
 * Spaces around the number do not count: " KXL0174826 " passes, and " KXL017482" has nine
 * characters left and fails.
 */
export const voterNumber = number('ValidVoterCard', (text) => text.trim().length === 10);
/**
 * Spaces do count here: eleven digits and a space make 12.
 */
export const uanNumber = number('propUanValid', (text) => text.length === 12);

/**
 * Eight spaces are a fault, as they are not empty but trim to length 0.
 */
export const visaNumber = rule<VisaUpdate>(
  'visaNumberError',
  'VisaNumber',
  ({ VisaNumber }) => !!VisaNumber && VisaNumber.trim().length !== 8,
);
/**
 * Sets an upper bound only: 19 characters pass and 20 fail. The update must hold a string, since
 * its length is read directly.
 */
export const csiNumber = rule<EsicUpdate>('invaidEsic', 'CSINo', ({ CSINo }) => CSINo.length >= 20);
