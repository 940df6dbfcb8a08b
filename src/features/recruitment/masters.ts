// The company's lists of choices for applicants. Each company names its own lists, so they have no fixed types.
import type { ApplicationMasters } from '../../contracts/recruitment';
import { listsOf } from '../../kit/choices';
import type { CallOptions } from '../../service/wire/frames';
import { currentJob, recruitmentCall } from '../../service/wire/recruitment';

type Choosable = Record<string, { value?: string | number; text?: string | number }[]>;

/** Column names vary, so values are read by position. List names are compared in lower case. */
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

export const companyList = listsOf(loadMasters);
