// Which parts of the open record's kit are on file.
import { vent } from '../app/events';
import { currentRecord, isEmployer } from '../app/person';
import type { HrProfileStatus } from '../contracts/hr-kit';
import type { Coordinates } from '../contracts/kit-coordinates';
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

/** Resolves to undefined if the reply is empty. */
export async function loadStatus(call: CallOptions): Promise<HrProfileStatus | undefined> {
  const record = currentRecord();
  const reply = await requestStatus(call);
  const status = reply?.DataList?.[0];
  if (!status || !Object.keys(status).length) return undefined;
  status.IsCandidateCoordinates ||= await hasOnlyAddress(call);
  if (record !== currentRecord()) return undefined;
  cached = { record, status };
  return status;
}

const addresses: Record<string, keyof Coordinates> = {
  PresentAddress: 'RESIDENTIAL',
  PermanentAddress: 'POSTAL',
};

/** The service sets the flag for addresses once both are on file, but some companies ask for one only. */
async function hasOnlyAddress(call: CallOptions): Promise<boolean> {
  const [Stage, other] = askedSections('Coordinate')?.flatMap((code) => addresses[code] ?? []) ?? [];
  if (!Stage || other) return false;
  const reply = await classic('GetCandidateCoordinates', { Stage }, call);
  return !!reply?.DataList?.length;
}

/** The open record's last status, unless something has been saved since. */
export const knownStatus = (): HrProfileStatus | undefined =>
  cached?.record === currentRecord() ? cached.status : undefined;

/** Loads the status only if something may have changed. */
export const cachedStatus = async (call: CallOptions): Promise<HrProfileStatus | undefined> =>
  (!cached?.isStale && knownStatus()) || loadStatus(call);
