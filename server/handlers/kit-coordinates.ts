// Where the candidates live, and whom to call for them.
import type { Coordinates, coordinatesOperations } from '../../src/contracts/kit-coordinates';
import type { Call, Handlers } from '../call';
import type { Candidate } from '../data/candidates';
import { coordinatesOf } from '../data/coordinates';
import { perStore } from '../data/store';

const known = perStore(() => new Map<Candidate, Partial<Coordinates>>());

export function coordinates({ store, candidate }: Call): Partial<Coordinates> {
  const records = known(store);
  const own = records.get(candidate) ?? coordinatesOf(candidate);
  records.set(candidate, own);
  return own;
}

export const coordinatesHandlers = {
  GetCandidateCoordinates({ Stage }, call) {
    const record = coordinates(call)[Stage];
    return { DataList: record ? [record] : [] };
  },
} satisfies Handlers<typeof coordinatesOperations>;
