// The salary of the offer. HR may change it until the candidate has accepted.
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import type { SalaryComponent } from '../../contracts/offer';
import { type CallOptions, classic, dataOf, withoutAlerts } from '../wire/frames';

/** What the candidate has looked at. */
let seen: readonly SalaryComponent[] | undefined;

vent.on('session:reset', () => {
  seen = undefined;
});

/** Leaves out components of zero. Amounts in words stay, and components whose amount is not known yet. */
const isOffered = ({ Amount }: SalaryComponent): boolean => Number(Amount) !== 0;

export async function loadSalary(options: CallOptions): Promise<readonly SalaryComponent[] | undefined> {
  const salary = dataOf(await classic('getSalaryBreakup', {}, options), [])?.filter(isOffered);
  seen = salary ?? seen;
  return salary;
}

const changed = 'The salary of your offer has changed since you looked at it. Please read it again.';

/** Call this before an acceptance. If the salary has changed, candidates see the new one first. */
export async function isSalaryAsSeen(): Promise<boolean> {
  const before = seen;
  const now = before && (await loadSalary(withoutAlerts));
  if (!now || JSON.stringify(now) === JSON.stringify(before)) return true;
  showAlert({ text: translateText(changed) }, { callBack: () => navigate('offer') });
  return false;
}
