// What HR has to know about a candidate's offer before changing it: colleagues and the candidate may have changed it.
import { isOnline, networkError } from '../../app/notices';
import { sessionVars } from '../../app/session';
import type { HrProfileStatus } from '../../contracts/hr-kit';
import type { SalaryComponent } from '../../contracts/offer';
import { loadStatus } from '../../kit/profile-status';
import { type JoiningDate, readJoiningDate } from '../../lib/joining-date';
import { ajaxErrorCall } from '../../service/wire/errors';
import { type CallOptions, classic } from '../../service/wire/frames';
import { isRefusal, type RequestError } from '../../service/wire/http';

export interface OfferOnFile {
  status: HrProfileStatus;
  /** `ApplicationStageID` as a number. It is `NaN` if nobody knows it. */
  stage: number;
  /** The offer's status, such as "Accepted". Empty until the candidate has answered. */
  answer: string;
  joining?: JoiningDate;
  /** Per year. */
  salary?: number;
}

/** Resolves to nothing if a part of it could not be loaded, which HR has been told once. */
export async function loadOffer(call: CallOptions): Promise<OfferOnFile | undefined> {
  if (!isOnline()) return void (call.offline ?? networkError)();
  const errors: RequestError[] = [];
  const options = { ...call, failed: (error: RequestError) => void errors.push(error) };
  // These two requests are the candidate's own. If a company's service refuses them to HR, the questions say less.
  const own = { ...options, isOptional: true };
  const [status, info, components] = await Promise.all([
    loadStatus(options),
    classic('GetApplicantInfo', {}, own),
    classic('getSalaryBreakup', {}, own),
  ]);
  const error = errors.find((failure) => !status || !isRefusal(failure));
  if (error) (call.failed ?? ajaxErrorCall)(error);
  if (error || !status) return undefined;
  const row = info?.DataList?.[0];
  const stage = Number(status.ApplicationStageID ?? row?.StageID ?? sessionVars.ApplicationStageId);
  return {
    status,
    stage,
    answer: row ? row.OfferStatus : stage >= firstAfterOffer ? 'Accepted' : '',
    joining: readJoiningDate(row?.JoiningDate),
    salary: yearlyTotal(components?.DataList ?? []),
  };
}

const firstAfterOffer = 110;

/** The list may contain subtotals and a total, which are the sum of the amounts above them. */
export function yearlyTotal(components: readonly SalaryComponent[]): number | undefined {
  let [sum, parts] = [0, 0];
  for (const { Amount } of components) {
    const amount = Number(String(Amount).replaceAll(',', '')) || 0;
    // Every amount may be rounded.
    const isTotal = parts > 1 && Math.abs(amount - sum) <= parts;
    sum = isTotal ? amount : sum + amount;
    if (amount && !isTotal) parts += 1;
  }
  return sum || undefined;
}
