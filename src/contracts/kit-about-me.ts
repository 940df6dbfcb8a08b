// Operations of the kit's section About Me. Names are the service's own, misspellings included. Dates are
// dd/mm/yyyy in replies, possibly with a time behind them.
import type { Outcome } from './kit';
import { classic, portal } from './operation';

/** What reply and request have in common. */
interface Person {
  SalutationID: string;
  CandidateFirstName: string;
  CandidateMiddleName: string;
  CandidateLastName: string;
  CandidateFatherName: string;
  MaidenName: string;
  ReligionID: string;
  CategoryID: string;
  ActualDateofBirth: string;
  RecordDateofBirth: string;
  PlaceofBirth: string;
  CountryofBirth: string;
  StateofBirth: string;
  Nationality: string;
  IdentificationMarks: string;
  Gender: string;
  MaritalStatusID: string;
  /** The name under which the photo is stored. */
  ApplicantPhoto: string;
}

/** Only configured forms ask for these. */
interface PersonMore {
  IBANNumber: string;
  NationalID: string;
  NationalAddress: string;
  NationalIDExpiryDate: string;
  STDCode: string;
  Mobile: string;
  AadharId: string;
  EmailId: string;
  FamilyIncome: string;
  Weight: string;
  Height: string;
  Caste: string;
  MedicalCheckupDate: string;
  PassportNumber: string;
  PassportDateofExpiry: string;
}

export interface PersonalDetails extends Person, Partial<PersonMore> {
  DateofMarriage?: string;
  StateofBirthName?: string;
  PlaceofBirthName?: string;
  MaritalStatusName?: string;
  /** Where the photo can be seen; empty without one. */
  ApplicantPhotoPath?: string;
}

export interface PersonalUpdate extends Person, Partial<PersonMore> {
  /** Whole years, or months under a year. */
  Age: number | string;
  UploadResume: '';
  UpdatedBy: string;
  DateOfMarriage?: string;
}

export interface ContactDetails {
  PersonalEmail: string;
  AlternateEmail: string;
  ResidentialLandlineNo: string;
  Mobile: string;
  AlternateMobileNo: string;
}

export interface ContactUpdate extends Omit<ContactDetails, 'Mobile'> {
  SalutationID: string;
  OfficialEmail: '';
  OfficeLandlineNumber: '';
  OfficeLandlineNumberExtension: '';
  MobileNo: string;
  UpdatedBy: string;
}

export interface SocialDetails {
  LinkedIn: string;
  Twitter: string;
  Facebook: string;
}

export interface SocialUpdate extends SocialDetails {
  UpdatedBy: string;
}

/** An earlier employment with the same company. */
export interface FormerEmployment {
  ReportingManagerCode: string;
  ReportingManagerName: string;
  WorkPermitID: string;
  WorkPermitExpiryDate: string;
  DateofJoining: string;
  Tenure: string;
  DateofConfirmation: string;
  DateofSeperation: string;
  DateofSuperannuation: string;
  ReEmployed: string | boolean;
  OldEmployeeCode: string;
  EmployeeCode?: string;
  EmployeeStatus?: string;
}

export interface FormerEmploymentUpdate extends Omit<FormerEmployment, 'DateofSeperation'> {
  DateofSeparation: string;
  UpdatedBy: string;
}

/** The colleague who recommended the candidate. */
export interface Referral {
  ReferralID: string;
  ReferralCode: string;
  ReferralName: string;
  ReferralContactNo: string;
  ReferralEmail: string;
  ReferralOrganization: string;
  ReferralRelationShip: string;
  ReferralOccupation: string;
}

export interface ReferralUpdate extends Omit<Referral, 'ReferralContactNo' | 'ReferralRelationShip'> {
  FamilyID?: string;
  ReferralContact: string;
  ReferralReleationShip: string;
  UpdatedBy?: string;
}

type ReferralRequest = { TransType: 'GetDetails' } | ({ TransType: 'SaveDetails' } & ReferralUpdate);

/** The records of `GetBasicDetails` by their stage. */
export interface BasicDetails {
  personal: PersonalDetails;
  CONTACT: ContactDetails;
  SOCIAL: SocialDetails;
  EMPLOYMENT: FormerEmployment;
}

/** The personal record comes as a row, the others as a table. */
type BasicRows = Partial<BasicDetails[keyof BasicDetails]>[];

const save = <Update>() => classic<Update, Outcome[]>(portal);

export const aboutMeOperations = {
  GetBasicDetails: classic<{ Stage: keyof BasicDetails }, BasicRows | { Table?: BasicRows }>(portal, {
    otherNames: { MobileNo: 'Mobile' },
  }),
  UpdateCandidatePersonalInfo: save<PersonalUpdate>(),
  UpdateCandidateContactInfo: save<ContactUpdate>(),
  UpdateCandidateSocialInfo: save<SocialUpdate>(),
  UpdateCandidateEmploymentInfo: save<FormerEmploymentUpdate>(),
  AddUpdateCandidateReferralDetails: classic<ReferralRequest, (Partial<Referral> & Outcome)[]>(portal),
  /** What the candidate did here before, asked for when somebody says so. */
  GetCandidateReEmployedDetails: classic<object, FormerEmployment[]>(portal),
  /** Any names with their values: branch, grade, cost centre. */
  GetCandidateAttributeLevelInfo: classic<object, Record<string, string>[]>(portal),
};
