// What candidates have been shown of their offer. HR may change it until they answer, so it is loaded again and compared
// before every answer, also if they have read it on another day.
import { confirmed } from '../../app/confirmed';
import { showAlert } from '../../app/notices';
import { dayText, statusText, translateDate } from '../../app/on-screen';
import type { Fact } from '../../app/popups';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import type { SalaryComponent, SeenOffer } from '../../contracts/offer';
import { sha1Hex } from '../../lib/ciphers';
import { getDateTime } from '../../lib/dates';
import { recordKey } from '../session/identity';
import { readSaved, saveText } from '../session/saved-texts';
import { asOneChange } from '../wire/attempt';
import { type CallOptions, classic, rowsOf } from '../wire/frames';
import { leaveAnswered, refreshRecord } from './live-record';
import { currentStrip } from './offer-strip';
import { answerOnFile, type Candidate, candidate, decisionOf, hasAccepted } from './record';

const salaryLabel = 'Salary';
const savedAs = 'shown offer';
/** In days. It also outlives logouts. */
const maxAge = 90;

/** Hashes by label, because the offer itself must not stay on the device. */
const shownHashes = (): Partial<Record<string, string>> =>
  JSON.parse(readSaved(savedAs, recordKey()) || '{}');

const hashOf = (value: unknown): string => sha1Hex(JSON.stringify(value ?? ''));

/** Includes missing values: what HR adds later has not been seen either. */
const hashesOf = (given: Record<string, unknown>): Record<string, string> =>
  Object.fromEntries(Object.entries(given).map(([label, value]) => [label, hashOf(value)]));

const store = (hashes: object): void => saveText(savedAs, JSON.stringify(hashes), recordKey(), maxAge);

const noteShown = (given: Record<string, unknown>): void => store({ ...shownHashes(), ...hashesOf(given) });

/** Later changes only count as shown once the candidate has been told. */
export const noteFirstSight = (): void => store({ ...hashesOf(details()), ...shownHashes() });

function details(): Record<string, string | undefined> {
  const { designation, joining, location } = candidate();
  // Not its `text`, which depends on the format that the service has sent.
  const { date } = joining ? getDateTime(joining.date, { date: true, month: true }) : {};
  return { Designation: designation, 'Joining date': date, 'Place of work': location };
}

/** Leaves out components of zero. Amounts in words stay, and components whose amount is not known yet. */
const isOffered = ({ Amount }: SalaryComponent): boolean => Number(Amount) !== 0;

/** The same for the same amounts in another order or format. */
const comparable = (salary: readonly SalaryComponent[]) =>
  salary
    .map(({ Name, Amount }) => [Name, Number(String(Amount).replaceAll(',', '')) || Amount].join())
    .sort();

async function requestSalary(options: CallOptions): Promise<readonly SalaryComponent[] | undefined> {
  return rowsOf(await classic('getSalaryBreakup', {}, options))?.filter(isOffered);
}

/** For the page that shows it. */
export async function loadSalary(options: CallOptions): Promise<readonly SalaryComponent[] | undefined> {
  const salary = await requestSalary(options);
  if (salary) noteShown({ [salaryLabel]: comparable(salary) });
  return salary;
}

const seenOffer = {} as SeenOffer;

interface Begun {
  /** The offer's status when the candidate began to decide. By default, the one that is known. */
  status?: Candidate['offerStatus'];
  isRejection?: boolean;
}

/**
 * The only way to answer an offer. Reads it again first, because HR may have changed it, and with it what the answer
 * takes: `decide` can rely on `candidate()`. If the offer has changed, expired or been answered elsewhere, candidates are
 * told instead, and have to decide again. Nothing happens if it could not be loaded.
 */
export const decideAsShown = <R>(
  decide: (seen: SeenOffer) => Promise<R>,
  begun: Begun = {},
): Promise<R | undefined> =>
  asOneChange(async () => ((await isOfferAsShown(begun)) ? decide(seenOffer) : undefined));

/** The offer as it is now. Undefined if it has been answered elsewhere, which candidates are told. */
export async function openOffer(status = candidate().offerStatus): Promise<Candidate | undefined> {
  const record = await refreshRecord({ isLookUp: true });
  if (!record || decisionOf(record.offerStatus) === decisionOf(status)) return record;
  tellAnswered();
  return undefined;
}

function tellAnswered(): void {
  if (!hasAccepted()) return leaveAnswered();
  const text = translateText('This offer has already been accepted.');
  showAlert({ text }, { keepPopup: false, callBack: leaveAnswered });
}

/**
 * The same for a joining date after the acceptance. HR, or the candidate on another device, may have set one since the
 * candidate began to fill in the form: `known` is what `answerOnFile` was then.
 */
export const replaceDate = <R>(
  known: string,
  chosen: () => Date | undefined,
  replace: (seen: SeenOffer) => Promise<R>,
): Promise<R | undefined> =>
  asOneChange(async () => {
    const found = await confirmed(loadAccepted, (record) => {
      const { joining } = record;
      const date = chosen();
      const isSame = !!date && joining?.date.toDateString() === date.toDateString();
      if (isSame || answerOnFile(record) === known) return undefined;
      return {
        message: translateText(dateWasSet),
        facts: [
          ['Joining date', date ? dayText(date) : statusText('ConfirmLater')],
          ['Until now', translateDate(joining?.text)],
        ],
      };
    });
    return found && replace(seenOffer);
  });

const dateWasSet =
  'Your joining date has been set since you began to fill in this form. Do you want to replace it?';

async function loadAccepted(): Promise<Candidate | undefined> {
  const record = await refreshRecord({ isLookUp: true });
  if (!record || hasAccepted(record)) return record;
  leaveAnswered();
  return undefined;
}

async function isOfferAsShown({ status, isRejection }: Begun): Promise<boolean> {
  const record = await openOffer(status);
  if (!record) return false;
  if (!isRejection && currentStrip()?.canAccept === false) return refuseExpired();
  const shown = shownHashes();
  // HR may have hidden the salary again.
  const hasSalary = !!shown[salaryLabel] && record.isSalaryBreakupVisible;
  const salary = hasSalary ? await requestSalary({}) : undefined;
  if (hasSalary && !salary) return false;
  const isChanged = ([label, value]: [string, unknown]) => !!shown[label] && shown[label] !== hashOf(value);
  const changes = Object.entries(details()).filter(isChanged);
  const isSalaryChanged = !!salary && isChanged([salaryLabel, comparable(salary)]);
  if (changes.length) noteShown(Object.fromEntries(changes));
  if (changes.length || isSalaryChanged) showChanges(changes, isSalaryChanged);
  return !changes.length && !isSalaryChanged;
}

function showChanges(changes: [string, string | undefined][], isSalaryChanged: boolean): void {
  const text = [
    ...(isSalaryChanged ? [translateText(salaryChanged)] : []),
    ...(changes.length ? [translateText('Your offer has changed since you first saw it:')] : []),
  ].join('\n');
  const facts = changes.map(([label, value]): Fact => [label, translateDate(value)]);
  showAlert({ text }, { facts, ...(isSalaryChanged && { callBack: () => navigate('offer') }) });
}

const salaryChanged = 'The salary of your offer has changed since you looked at it. Please read it again.';

export const expiredNotice = 'You can no longer accept this offer, because its deadline has passed.';

/** Home says whether an extension can be requested. */
function refuseExpired(): false {
  showAlert({ text: translateText(expiredNotice) }, { keepPopup: false, callBack: () => navigate('home') });
  return false;
}
