// Which parts of the open record's kit are on file.
import { vent } from '../app/events';
import { currentRecord, isEmployer } from '../app/person';
import type { HrProfileStatus } from '../contracts/hr-kit';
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

/** Resolves to undefined if the reply is empty. */
export async function loadStatus(call: CallOptions): Promise<HrProfileStatus | undefined> {
  const reply = await requestStatus(call);
  const status = reply?.DataList?.[0];
  if (!status || !Object.keys(status).length) return undefined;
  cached = { record: currentRecord(), status };
  rememberReadiness(status);
  return status;
}

/** The open record's last status, unless something has been saved since. */
export const knownStatus = (): HrProfileStatus | undefined =>
  cached?.record === currentRecord() ? cached.status : undefined;

/** Loads the status only if something has changed. */
export const cachedStatus = async (call: CallOptions): Promise<HrProfileStatus | undefined> =>
  knownStatus() ?? loadStatus(call);
