// Addresses and emergency contacts of the candidates.
import type { Outcome } from '../../src/contracts/kit';
import type { Coordinates, coordinatesOperations } from '../../src/contracts/kit-coordinates';
import type { Call, Handlers } from '../call';
import { coordinatesOf } from '../data/coordinates';
import { textOf } from '../data/master-rows';
import { citiesOf, statesOf } from '../data/places';
import { perCandidate } from '../data/store';
import { saved, valuesOf } from './kit-records';

/**
 * Holds one record per candidate, with a separate entry for each stage: RESIDENTIAL, POSTAL and
 * EMERGENCY.
 */
const known = perCandidate(coordinatesOf);

/**
 * The result is partial because a candidate may not have entered every stage yet. Readers have to
 * expect undefined, while update fills the missing entry.
 */
export const coordinates = ({ store, candidate }: Call): Partial<Coordinates> => known(store, candidate);

/** Keeps the values of missing fields. */
function update<Stage extends keyof Coordinates>(
  call: Call,
  stage: Stage,
  request: Record<string, unknown>,
): { DataList: Outcome[] } {
  // SalutationID is left out of the record, along with the fields that identify the user.
  const { SalutationID, ...values } = valuesOf(request);
  const own = coordinates(call);
  // Spreading an undefined stage gives nothing, so the first save creates the entry and later ones
  // change it. Other stages are not touched.
  own[stage] = { ...own[stage], ...values } as Coordinates[Stage];
  return saved;
}

/**
 * Looks up the names for the ids of one address. The states depend on the country, and the cities
 * on both country and state, so all three ids must come from the same address.
 */
const placeNames = (country: string, state: string, city: string) => ({
  state: textOf(statesOf(country), state),
  city: textOf(citiesOf(country, state), city),
});

export const coordinatesHandlers = {
  GetCandidateCoordinates({ Stage }, call) {
    const record = coordinates(call)[Stage];
    return { DataList: record ? [record] : [] };
  },

  UpdateCandidateResidentialInfo(request, call) {
    const { ResidentialCountryId, ResidentialStateId, ResidentialCityId } = request;
    const { state, city } = placeNames(ResidentialCountryId, ResidentialStateId, ResidentialCityId);
    // The names come after the request's fields, so they replace any that were sent and match the
    // ids stored with them.
    return update(call, 'RESIDENTIAL', {
      ...request,
      ResidentialStateName: state,
      ResidentialCityName: city,
    });
  },

  UpdateCandidatePostalInfo(request, call) {
    const { PostalCountryId, PostalStateId, PostalCityId } = request;
    const { state, city } = placeNames(PostalCountryId, PostalStateId, PostalCityId);
    return update(call, 'POSTAL', { ...request, PostalStateName: state, PostalCityName: city });
  },

  UpdateCandidateEmergencyInfo(request, call) {
    // The country id is spelled differently here than in the other two stages.
    const { EmergencyCountryID, EmergencyStateId, EmergencyCityId } = request;
    const { state, city } = placeNames(EmergencyCountryID, EmergencyStateId, EmergencyCityId);
    return update(call, 'EMERGENCY', { ...request, EmergencyStateName: state, EmergencyCityName: city });
  },
} satisfies Handlers<typeof coordinatesOperations>;
