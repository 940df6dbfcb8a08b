// Operations of the kit's family section: relatives, medical insurance and nominations. The names are the
// service's own, including inconsistent ones.
import type { Id } from '../lib/ids';
import { type Deleted, deleted, type Outcome, saved } from './kit';
import { accepted, classic, kitBase, micro, reads } from './operation';

export interface FamilyMember {
  FamilyId: string;
  FirstName: string;
  MiddleName: string;
  LastName: string;
  FamilyRelationId: string;
  FamilyRelation: string;
  /** dd/mm/yyyy, sometimes followed by a time. */
  DateofBirth: string;
  Age: string;
  QualificationID: string;
  Qualification: string;
  StreamID: string;
  Stream: string;
  SpecializationId: string;
  Specialization: string;
  Occupation: string;
  ContactNo: string;
  IsDependant: boolean;
  Address: string;
  CountryId: string;
  /** The name of the country. */
  Nationality: string;
  StateId: string;
  State: string;
  CityId: string;
  City: string;
  BloodGroupID: string;
  GenderId: string;
}

export interface FamilyMemberUpdate {
  /** "0" adds a relative. */
  FamilyID: string;
  FirstName: string;
  MiddleName: string;
  LastName: string;
  FamilyRelationID: string;
  DateofBirth: string;
  Age: string;
  QualificationID: string;
  StreamID: string;
  SpecializationID: string;
  Occupation: string;
  ContactNo: string;
  /** Empty if the form does not have this field. */
  IsDependant: boolean | '';
  Address: string;
  CountryID: string;
  /** Configured forms only. */
  GenderId?: string;
  StateID: string;
  CityID: string;
  BloodGroupID: string;
  UpdatedBy: string;
}

export interface MedicalInsurance {
  MedicalInsuranceId: string;
  /** The name of the insurance. `MedicalPolicy` is the policy number. */
  MedicalInsurance: string;
  MedicalPolicy: string;
  MedicalMembership: string;
  MedicalPolicyCategory: string;
  MedicalPolicyExpiryDate: string;
}

export interface MedicalInsuranceUpdate extends Omit<MedicalInsurance, 'MedicalMembership'> {
  MedicalMemberShipNumber: string;
  UpdatedBy: string;
}

/** The plans, each with its own list of nominees. */
export type NominationGroup = 'PROVIDENT_FUND' | 'ESIC' | 'INSURANCE' | 'MEDICAL' | 'GRATUITY' | 'TOLVANPLAN';

export interface Nomination {
  NominationID: string;
  NominationTypeID: string;
  NominationTypeName: string;
  FamilyMemberName: string;
  FamilyRelationID: string;
  /** The relationship, as text. */
  Description: string;
  GuardianName: string;
  /** In percent. */
  Share: string;
  IsMinor: boolean;
}

/** A relative who can be nominated. */
export interface EligibleMember {
  FamilyMemberId: string;
  FamilyMemberName: string;
  FamilyRelation: string;
  FamilyRelationId: string;
  DateofBirth: string;
}

/** A nominee's share in each plan of the fixed forms, in percent or empty. */
export interface PlanShares {
  PFShare: string;
  ESICShare: string;
  InsuranceShare: string;
  TolvanShare: string;
  GratuityShare: string;
}

export interface NominationUpdate extends PlanShares {
  /** "0" adds nominations, otherwise the one with this id is updated. */
  NominationID: string;
  FamilyID: string;
  IsMinor: boolean;
  GuardianName: string;
  FamilyRelationID: string;
  GuardianAddress: '';
  PreviousPFAvailability: '';
  PreviousPFNumber: '';
  Witness1Name: '';
  Witness1Address: '';
  Witness2Name: '';
  Witness2Address: '';
  PreviousPensionAvailability: '';
  UpdatedBy: string;
}

/** What the app shows of a plan. */
export interface PlanDetails {
  familyNomination?: {
    familyId: Id;
    familyMemberName: string;
    familyRelation: string;
    familyRelationId: Id;
    dateofBirth: string;
  }[];
  nominationMaster?: { nominationTypeId: Id; nominationTypeName: string }[];
  nominationDetails?: {
    nominationId: Id;
    nominationTypeId: Id;
    /** Missing if the nominee is not a relative. */
    familyId?: Id;
    guardianName?: string;
    share?: number | string;
  }[];
}

export interface NomineeUpdate {
  /** 0 adds a nominee. */
  nominationId: Id;
  familyId: Id;
  familyRelationId: Id;
  guardianName: string;
  share: number;
  isActive: boolean;
}

export interface PlanUpdate {
  nominationTypeId: Id;
  obApplicantId: string;
  nominationDetails: NomineeUpdate[];
}

export const familyOperations = {
  GetCandidateFamilyMemberDetails: classic<object, FamilyMember[]>(reads, kitBase),
  AddUpdateCandidateFamilyMemberDetails: classic<FamilyMemberUpdate, Outcome[]>(saved, kitBase),
  DeleteCandidateFamilyMemberDetails: classic<Deleted<'FamilyID'>, Outcome[]>(deleted, kitBase),

  GetCandidateMedicalInsuranceDetails: classic<object, MedicalInsurance[]>(reads, kitBase),
  AddUpdateCandidateMedicalInsuranceDetails: classic<MedicalInsuranceUpdate, Outcome[]>(saved, kitBase),
  DeleteCandidateMedicalInsuranceDetails: classic<Deleted<'MedicalInsuranceId'>, Outcome[]>(deleted, kitBase),

  GetCandidateNominationDetails: classic<object, Partial<Record<NominationGroup, Nomination[]>>>(
    reads,
    kitBase,
  ),
  GetFamilyMemberListByApplicantForDDL: classic<object, EligibleMember[]>(reads, kitBase),
  AddUpdateCandidateNominationDetails: classic<NominationUpdate, Outcome[]>(saved, kitBase),
  DeleteCandidateNominationDetails: classic<Deleted<'NominationID'>, Outcome[]>(deleted, kitBase),

  CandidateNominationDetailsById: micro<{ nominationTypeId: string; obApplicantId: string }, PlanDetails>(
    reads,
    'GET',
    '/api/v1/Family/',
  ),
  SaveCandidateNominationDetails: micro<PlanUpdate, unknown>(accepted, 'POST', '/api/v1/Family/'),
  /** Removes all nominations for the plan. */
  DeleteCandidateNominationDetailsById: micro<{ nominationTypeId: string; obApplicantId: string }, unknown>(
    accepted,
    'POST',
    '/api/v1/Family/',
  ),
};
