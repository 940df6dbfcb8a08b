// Operations of the kit's About Me section. The names are the service's own, including misspellings. Dates in
// replies are dd/mm/yyyy, sometimes followed by a time.
import { type Outcome, saved } from './kit';
import { classic, kitBase, reads } from './operation';

/** Fields that the reply and the request have in common. */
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
  /** The name of the stored photo. */
  ApplicantPhoto: string;
}

/** Additional fields of configured forms. */
interface ConfiguredPerson {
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

export interface PersonalDetails extends Person, Partial<ConfiguredPerson> {
  DateofMarriage?: string;
  StateofBirthName?: string;
  PlaceofBirthName?: string;
  MaritalStatusName?: string;
  /** The URL of the photo, or empty if there is none. */
  ApplicantPhotoPath?: string;
}

export interface PersonalUpdate extends Person, Partial<ConfiguredPerson> {
  /** Full years, or months if younger than one year. */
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

/** Previous employment with the same company. */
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

/** The employee who referred the candidate. */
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

/** The reply of `GetBasicDetails` for each stage. */
export interface BasicDetails {
  personal: PersonalDetails;
  CONTACT: ContactDetails;
  SOCIAL: SocialDetails;
  EMPLOYMENT: FormerEmployment;
}

/** The personal record is an object, the others are lists. */
type BasicRows = Partial<BasicDetails[keyof BasicDetails]>[];

const save = <Update>() => classic<Update, Outcome[]>(saved, kitBase);

export const aboutMeOperations = {
  GetBasicDetails: classic<{ Stage: keyof BasicDetails }, BasicRows | { Table?: BasicRows }>(reads, kitBase, {
    aliases: { MobileNo: 'Mobile' },
  }),
  UpdateCandidatePersonalInfo: save<PersonalUpdate>(),
  UpdateCandidateContactInfo: save<ContactUpdate>(),
  UpdateCandidateSocialInfo: save<SocialUpdate>(),
  UpdateCandidateEmploymentInfo: save<FormerEmploymentUpdate>(),
  AddUpdateCandidateReferralDetails: classic<ReferralRequest, (Partial<Referral> & Outcome)[]>(
    saved,
    kitBase,
  ),
  /** Loaded when candidates say that they have worked here before. */
  GetCandidateReEmployedDetails: classic<object, FormerEmployment[]>(reads, kitBase),
  /** Any names and values, such as branch, grade and cost centre. */
  GetCandidateAttributeLevelInfo: classic<object, Record<string, string | boolean>[]>(reads, kitBase, {
    hasOwnColumns: true,
  }),
};
