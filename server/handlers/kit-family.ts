// Relatives and medical insurance of the candidates.
import type { FamilyMember, familyOperations, MedicalInsurance } from '../../src/contracts/kit-family';
import type { Handlers } from '../call';
import { specializationsOf, streamsOf } from '../data/education';
import { familyOf, type StoredMember } from '../data/families';
import { familyMaster } from '../data/family-master';
import { textOf } from '../data/master-rows';
import { citiesOf, statesOf } from '../data/places';
import { isNominee, nominationHandlers } from './kit-nominations';
import { dayFirst, notDeleted, recordsOf, refused, valuesOf } from './kit-records';
import { ageOf, relationOf, relatives } from './relatives';

/**
 * The rows start from the family data of the candidate, but are saved and deleted independently of
 * the relatives.
 */
const insurances = recordsOf<MedicalInsurance>(
  'MedicalInsuranceId',
  (owner) => familyOf(owner).insurances,
  'This insurance is not on file',
);

/**
 * Adds the texts for the stored ids whenever relatives are read. They are not saved, so the age
 * follows the time of the call and a changed id cannot leave an old name behind. Streams depend on
 * the qualification, specializations on the stream, and places on the country and state.
 */
const withNames = (member: StoredMember, now: number): FamilyMember => ({
  ...member,
  Age: String(ageOf(member, now)),
  FamilyRelation: relationOf(member),
  Qualification: textOf(familyMaster.Qualification, member.QualificationID),
  Stream: textOf(streamsOf(member.QualificationID), member.StreamID),
  Specialization: textOf(specializationsOf(member.StreamID), member.SpecializationId),
  Nationality: textOf(familyMaster.Country, member.CountryId),
  State: textOf(statesOf(member.CountryId), member.StateId),
  City: textOf(citiesOf(member.CountryId, member.StateId), member.CityId),
});

/**
 * The nomination handlers are part of the same contract and are included here, so that together
 * they cover all family operations.
 */
export const familyHandlers = {
  ...nominationHandlers,

  GetCandidateFamilyMemberDetails: (_request, call) => ({
    DataList: relatives.rows(call).map((member) => withNames(member, call.now)),
  }),

  AddUpdateCandidateFamilyMemberDetails(request, call) {
    // The request and the record spell these ids differently. They are taken out here and stored
    // under the record's names below; otherwise the row would keep both spellings, and save would
    // not find FamilyId.
    const { FamilyID, FamilyRelationID, SpecializationID, CountryID, StateID, CityID, ...member } =
      valuesOf(request);
    if (!member.FirstName.trim()) return refused('Please enter a first name');
    // Clients may send IsDependant as a boolean or as text. Comparing its text with "true" avoids
    // treating "false" as true.
    return relatives.save(call, {
      ...member,
      FamilyId: FamilyID,
      FamilyRelationId: FamilyRelationID,
      DateofBirth: dayFirst(member.DateofBirth),
      SpecializationId: SpecializationID,
      IsDependant: String(member.IsDependant) === 'true',
      CountryId: CountryID,
      StateId: StateID,
      CityId: CityID,
    });
  },

  DeleteCandidateFamilyMemberDetails({ FamilyID }, call) {
    // Nominations refer to relatives by id, so a nominee cannot be deleted until their nominations
    // are removed.
    return isNominee(call, FamilyID) ? notDeleted : relatives.remove(call, FamilyID);
  },

  GetCandidateMedicalInsuranceDetails: (_request, call) => ({ DataList: insurances.rows(call) }),

  AddUpdateCandidateMedicalInsuranceDetails(request, call) {
    // Renamed to the field of the stored record.
    const { MedicalMemberShipNumber: MedicalMembership, ...insurance } = valuesOf(request);
    const MedicalPolicyExpiryDate = dayFirst(insurance.MedicalPolicyExpiryDate);
    return insurances.save(call, { ...insurance, MedicalMembership, MedicalPolicyExpiryDate });
  },

  DeleteCandidateMedicalInsuranceDetails: ({ MedicalInsuranceId }, call) =>
    insurances.remove(call, MedicalInsuranceId),
} satisfies Handlers<typeof familyOperations>;
