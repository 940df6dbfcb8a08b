// What the service tells of the open record's kit: which parts of it are on file.

import { vent } from '../app/events';
import { currentRecord } from '../app/person';
import type { HrProfileStatus } from '../contracts/hr-kit';
import { isEmployer } from '../service/session/identity';
import { type CallOptions, classic } from '../service/wire/frames';
import { rememberReadiness } from './kit-status';
import { shared } from './replies';

let known: { record: string; status: HrProfileStatus } | undefined;

vent.on('kit:changed', () => {
  known = undefined;
});

const ask = shared((call) =>
  classic(isEmployer() ? 'GetCandidateProfileStatusForAdminHR' : 'GetCandidateProfileStatus', {}, call),
);

/** Nothing when the reply says nothing. */
export async function loadStatus(call: CallOptions): Promise<HrProfileStatus | undefined> {
  const reply = await ask(call);
  const status = reply?.DataList?.[0];
  if (!status || !Object.keys(status).length) return undefined;
  known = { record: currentRecord(), status };
  rememberReadiness(status);
  return status;
}

/** While nothing has changed, nobody asks twice. */
export const statusNow = async (call: CallOptions): Promise<HrProfileStatus | undefined> =>
  known?.record === currentRecord() ? known.status : loadStatus(call);
