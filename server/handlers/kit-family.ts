// The candidates' relatives and their medical insurance. Who is nominated for what has a file of its own.
import type { FamilyMember, familyOperations, MedicalInsurance } from '../../src/contracts/kit-family';
import type { Handlers } from '../call';
import { specializationsOf, streamsOf } from '../data/education';
import { familyOf, type StoredMember } from '../data/families';
import { familyMaster } from '../data/family-master';
import { textOf } from '../data/master-rows';
import { citiesOf, statesOf } from '../data/places';
import { nominationHandlers, plansOf } from './kit-nominations';
import { dayFirst, recordsOf, refused, saved } from './kit-records';
import { ageOf, relationOf, relatives } from './relatives';

const insurances = recordsOf<MedicalInsurance>('MedicalInsuranceId', (owner) => familyOf(owner).insurances);

const complete = (member: StoredMember, now: number): FamilyMember => ({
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

export const familyHandlers = {
  ...nominationHandlers,

  GetCandidateFamilyMemberDetails: (_request, call) => ({
    DataList: relatives.rows(call).map((member) => complete(member, call.now)),
  }),

  AddUpdateCandidateFamilyMemberDetails(request, call) {
    const { FirstName, MiddleName, LastName, Occupation, ContactNo, Address, BloodGroupID } = request;
    if (!FirstName.trim()) return refused('Without a first name there is no record');
    const known = relatives.save(call, {
      FamilyId: request.FamilyID,
      FirstName,
      MiddleName,
      LastName,
      FamilyRelationId: request.FamilyRelationID,
      DateofBirth: dayFirst(request.DateofBirth),
      QualificationID: request.QualificationID,
      StreamID: request.StreamID,
      SpecializationId: request.SpecializationID,
      Occupation,
      ContactNo,
      IsDependant: String(request.IsDependant) === 'true',
      Address,
      CountryId: request.CountryID,
      StateId: request.StateID,
      CityId: request.CityID,
      BloodGroupID,
      ...(request.GenderId !== undefined && { GenderId: request.GenderId }),
    });
    return known ? saved : refused('This relative is not on file');
  },

  DeleteCandidateFamilyMemberDetails({ FamilyID }, call) {
    const [plan] = plansOf(call, FamilyID);
    if (plan) return refused(`Still nominated: ${plan}. Please change the nomination first.`);
    return relatives.remove(call, FamilyID) ? saved : refused('This relative is not on file');
  },

  GetCandidateMedicalInsuranceDetails: (_request, call) => ({ DataList: insurances.rows(call) }),

  AddUpdateCandidateMedicalInsuranceDetails(request, call) {
    const { MedicalInsuranceId, MedicalInsurance, MedicalPolicy, MedicalPolicyCategory } = request;
    const known = insurances.save(call, {
      MedicalInsuranceId,
      MedicalInsurance,
      MedicalPolicy,
      MedicalPolicyCategory,
      MedicalMembership: request.MedicalMemberShipNumber,
      MedicalPolicyExpiryDate: dayFirst(request.MedicalPolicyExpiryDate),
    });
    return known ? saved : refused('This insurance is not on file');
  },

  DeleteCandidateMedicalInsuranceDetails: ({ MedicalInsuranceId }, call) =>
    insurances.remove(call, MedicalInsuranceId) ? saved : refused('This insurance is not on file'),
} satisfies Handlers<typeof familyOperations>;
