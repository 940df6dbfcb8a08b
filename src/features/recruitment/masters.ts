// The lists that an applicant chooses from. The names are the company's own, so the compiler knows none of them.
import type { ApplicationMasters } from '../../contracts/recruitment';
import { listsOf } from '../../kit/choices';
import type { CallOptions } from '../../service/wire/frames';
import { currentJob, recruitmentCall } from '../../service/wire/recruitment';

type Choosable = Record<string, { value?: string | number; text?: string | number }[]>;

/** Of a row only the order of its values counts, and of a list only the letters of its name. */
export function readMasters(masters: ApplicationMasters): Choosable {
  const lists = Object.entries(masters).map(([name, rows]) => [
    name.toLowerCase(),
    (rows ?? []).map((row) => {
      const [value, text] = Object.values(row);
      return { value, text };
    }),
  ]);
  return Object.fromEntries(lists);
}

async function loadMasters(call: CallOptions) {
  const { subscriptionName } = currentJob();
  const reply = await recruitmentCall('GetCommonMasterm', { subscriptionName }, call);
  return reply && { DataList: readMasters(reply.data ?? {}) };
}

export const ofCompany = listsOf(loadMasters);
