// What the service tells of the open record's kit: which parts of it are on file.

import { vent } from '../app/events';
import { currentRecord } from '../app/person';
import type { HrProfileStatus } from '../contracts/hr-kit';
import { isEmployer } from '../service/session/identity';
import { type CallOptions, classic } from '../service/wire/frames';
import { rememberReadiness } from './kit-status';
import { shareRequest } from './replies';

let cached: { record: string; status: HrProfileStatus } | undefined;

vent.on('kit:changed', () => {
  cached = undefined;
});

const requestStatus = shareRequest((call) =>
  classic(isEmployer() ? 'GetCandidateProfileStatusForAdminHR' : 'GetCandidateProfileStatus', {}, call),
);

/** Nothing when the reply says nothing. */
export async function loadStatus(call: CallOptions): Promise<HrProfileStatus | undefined> {
  const reply = await requestStatus(call);
  const status = reply?.DataList?.[0];
  if (!status || !Object.keys(status).length) return undefined;
  cached = { record: currentRecord(), status };
  rememberReadiness(status);
  return status;
}

/** While nothing has changed, nobody asks twice. */
export const cachedStatus = async (call: CallOptions): Promise<HrProfileStatus | undefined> =>
  cached?.record === currentRecord() ? cached.status : loadStatus(call);
