// Which parts of the open record's kit are on file.
import { vent } from '../app/events';
import { currentRecord, isEmployer } from '../app/person';
import type { HrProfileStatus } from '../contracts/hr-kit';
import type { Coordinates } from '../contracts/kit-coordinates';
import { hasContent } from '../lib/has-content';
import { type CallOptions, classic } from '../service/wire/frames';
import { askedSections } from './configuration';
import { shareRequest } from './replies';

let cached: { record: string; status: HrProfileStatus; isStale?: boolean } | undefined;

vent.on('kit:changed', () => {
  cached = undefined;
});

vent.on('app:returned', () => {
  if (cached) cached.isStale = true;
});

const requestStatus = shareRequest((call) =>
  classic(isEmployer() ? 'GetCandidateProfileStatusForAdminHR' : 'GetCandidateProfileStatus', {}, call),
);

/** Resolves to nothing if there was no answer, and to an empty status for candidates without any records. */
export async function loadStatus(call: CallOptions): Promise<HrProfileStatus | undefined> {
  const record = currentRecord();
  const reply = await requestStatus(call);
  if (!reply) return undefined;
  const [status] = reply.DataList ?? [];
  if (!hasStatus(status)) return {};
  const hasCoordinates = status.IsCandidateCoordinates || (await hasOnlyAddress(call));
  if (hasCoordinates === undefined || record !== currentRecord()) return undefined;
  status.IsCandidateCoordinates = hasCoordinates;
  cached = { record, status };
  return status;
}

export const hasStatus = (status?: HrProfileStatus): status is HrProfileStatus => hasContent(status);

const addresses: Record<string, keyof Coordinates> = {
  PresentAddress: 'RESIDENTIAL',
  PermanentAddress: 'POSTAL',
};

/** The service sets the flag for addresses once both are on file, but some companies ask for one only. */
async function hasOnlyAddress(call: CallOptions): Promise<boolean | undefined> {
  const [Stage, other] = askedSections('Coordinate')?.flatMap((code) => addresses[code] ?? []) ?? [];
  if (!Stage || other) return false;
  const reply = await classic('GetCandidateCoordinates', { Stage }, call);
  return reply && !!reply.DataList?.length;
}

/** The open record's last status, unless something has been saved since. */
export const knownStatus = (): HrProfileStatus | undefined =>
  cached?.record === currentRecord() ? cached.status : undefined;

/** Loads the status only if something may have changed. */
export const cachedStatus = async (call: CallOptions): Promise<HrProfileStatus | undefined> =>
  (!cached?.isStale && knownStatus()) || loadStatus(call);
