// Operations of the kit's coordinates section. The names are the service's own, including inconsistent ones.
import { type Outcome, saved } from './kit';
import { classic, kitBase, reads } from './operation';

/**
 * State and city come as an id and a name, but only the ids are sent back. The district and the
 * extension may be missing.
 */
export interface ResidentialRecord {
  ResidentialAddress: string;
  ResidentialCountryId: string;
  ResidentialStateId: string;
  ResidentialStateName: string;
  ResidentialCityId: string;
  ResidentialCityName: string;
  ResidentialPinCode: string;
  ResidentialContactNo: string;
  ResidentialContactNoExt?: string;
  ResidentialMobileNo: string;
  ResidentialDistrict?: string;
  /** The present address is also the permanent one. */
  IsPermanent?: boolean;
}

/**
 * Swapping the prefix is not enough to copy a residential address here: `ResidentialContactNoExt`
 * corresponds to `PostalContactNoExtension`.
 */
export interface PostalRecord {
  PostalAddress: string;
  PostalCountryId: string;
  PostalStateId: string;
  PostalStateName: string;
  PostalCityId: string;
  PostalCityName: string;
  PostalPinCode: string;
  PostalContactNo: string;
  PostalContactNoExtension?: string;
  PostalMobileNo: string;
  PostalDistrict?: string;
}

/**
 * The country key ends in `ID`, those of state and city in `Id`. There is no field for an
 * extension.
 */
export interface EmergencyContactRecord {
  EmergencyContactPerson: string;
  EmergencyFamilyRelationId: string;
  EmergencyMobileNo: string;
  EmergencyContactNo: string;
  EmergencyAddress: string;
  EmergencyCountryID: string;
  EmergencyStateId: string;
  EmergencyStateName: string;
  EmergencyCityId: string;
  EmergencyCityName: string;
  EmergencyPinCode: string;
  EmergencyDistrict?: string;
}

/**
 * The keys are the values sent as `Stage`, so adding one here also permits it in
 * `GetCandidateCoordinates`.
 */
export interface Coordinates {
  RESIDENTIAL: ResidentialRecord;
  POSTAL: PostalRecord;
  EMERGENCY: EmergencyContactRecord;
}

/**
 * Part of all three updates, in addition to the address fields.
 */
interface Signed {
  SalutationID: string;
  UpdatedBy: string;
}

/** Updates contain only the ids of states and cities, not their names. */
export type ResidentialUpdate = Signed &
  Omit<ResidentialRecord, 'ResidentialStateName' | 'ResidentialCityName' | 'IsPermanent'>;
/**
 * Omits nothing else, since `IsPermanent` exists only in the residential record.
 */
export type PostalUpdate = Signed & Omit<PostalRecord, 'PostalStateName' | 'PostalCityName'>;
export type EmergencyContactUpdate = Signed &
  Omit<EmergencyContactRecord, 'EmergencyStateName' | 'EmergencyCityName'>;

/**
 * The reply type merges the optional fields of all three records and isn't tied to the requested
 * stage. After asking for "POSTAL", reading `ResidentialAddress` still compiles, so callers must
 * pick the matching fields themselves. The updates state their paths because these differ from the
 * keys: `UpdateCandidatePostalInfo` goes to `/UpdateCandidatePostalAddr`.
 */
export const coordinatesOperations = {
  /** Returns the record of this stage, in a list with at most one row. */
  GetCandidateCoordinates: classic<
    { Stage: keyof Coordinates },
    Partial<ResidentialRecord & PostalRecord & EmergencyContactRecord>[]
  >(reads, kitBase),
  UpdateCandidateResidentialInfo: classic<ResidentialUpdate, Outcome[]>(saved, kitBase, {
    path: '/UpdateCandidateResidentialAddr',
  }),
  UpdateCandidatePostalInfo: classic<PostalUpdate, Outcome[]>(saved, kitBase, {
    path: '/UpdateCandidatePostalAddr',
  }),
  UpdateCandidateEmergencyInfo: classic<EmergencyContactUpdate, Outcome[]>(saved, kitBase, {
    path: '/UpdateCandidateEmergencyContact',
  }),
};
