// Operations of the joining kit: configuration, status, shared lists, bank account and past employment. The
// names are the service's own, including misspellings.
import type { Id } from '../lib/ids';
import { classic, companyIdentity, isSuccess, kitBase, micro, open, reads } from './operation';

/** A tab of the kit, shown as a tile on the overview. */
export interface KitTab {
  TabID: Id;
  FieldCode: string;
  Tooltip?: string;
  FieldName: string;
  ViewFlag: boolean;
  DeleteFlag?: boolean;
  SortOrder?: string;
}

/** A section header ("sec") or one of the section's fields. */
export interface KitField {
  TabID: Id;
  SectionID: Id;
  /** "sec", "txt", "ddl", "chk", "number", "textarea", "img" or "upld". Other values are ignored. */
  Control: string;
  FieldCode?: string;
  RecFieldName?: string;
  Tooltip?: string;
  FieldName?: string;
  ViewFlag?: boolean;
  DeleteFlag?: boolean;
  EditFlag?: boolean;
  MandatoryFlag?: boolean;
  SortOrder?: string;
  IsDateControl?: boolean;
  MinTimeStamp?: string;
  MaxTimeStamp?: string;
  IsLockedField?: boolean;
}

export interface KitConfiguration {
  TabsConfigurationList?: KitTab[];
  FieldsConfigurationList?: KitField[];
}

export type StatusFlag =
  | 'IsPersonalDetails'
  | 'IsPersonalContactDetails'
  | 'IsCandidateCoordinates'
  | 'IsEmergencyContact'
  | 'IsCandidateIdentityProofDetails'
  | 'IsCandidateQualificationDetails'
  | 'IsCandidateSkillsDetails'
  | 'IsCandidateTrainingCertificateDetails'
  | 'IsCandidateLanguagesDetails'
  | 'IsCandidateFamilyDetails'
  | 'IsCandidateNominationDetails'
  | 'IsCandidateEmploymentHistoryDetail'
  | 'IsBankDetail';

export type ProfileStatus = Partial<Record<StatusFlag, boolean>>;

/** The first row of the reply to a save or delete request. */
export interface Outcome {
  /** 1 if it succeeded, -1 if it was rejected. */
  FLAG?: number;
  Msg?: string;
}

export const saved = ({ FLAG, Msg }: Outcome): boolean => FLAG !== -1 && isSuccess(Msg);

/** The request for deleting a record. Only HR's requests have `DeletedBy`. */
export type Deleted<Id extends string> = Record<Id, string> & { DeletedBy?: string };

export const deleted = ({ FLAG }: Outcome): boolean => FLAG === 1;

/** The bank service may send any text as its flag, and no message. */
const isAccountSaved = ({ FLAG, Msg }: Outcome): boolean =>
  FLAG === undefined ? isSuccess(Msg) : !(FLAG <= 0);

/** Lists that several sections use. */
export interface CommonMaster {
  Country?: { CountryID: string; Description: string }[];
  Nationality?: { NationalityID: string; NationalityName: string }[];
  Religion?: { ReligionID: string; ReligionName: string }[];
  Category?: { CategoryID: string; CategoryName: string }[];
  Gender?: { GenderId: string; GenderName: string }[];
  Salutation?: { SalutationID: string; SalutationName: string }[];
  MaritalStatus?: { MaritalStatusID: string; MaritalStatusName: string }[];
  Visa?: { VisaID: string; VisaType: string }[];
}

/** The format of most lists for selects. */
export interface MasterRow {
  ID: string;
  Description: string;
}

export interface FamilyMaster {
  Country?: MasterRow[];
  FamilyRelation?: MasterRow[];
  BloodGroup?: MasterRow[];
  Qualification?: MasterRow[];
  Gender?: MasterRow[];
}

export interface BankMaster {
  AccountType?: { AccountTypeID: string; AccountTypeName: string }[];
  Bank?: { BankID: string; BankName: string }[];
  Operation?: { OperationID: string; OperationName: string }[];
}

export interface BankAccount {
  BankDetailsID: string;
  AccountType: string;
  BankName: string;
  BranchName: string;
  OperationType: string;
  AccountTypeID: string;
  BankID: string;
  BranchID: string;
  OperationID: string;
  AccountNumber: string;
  AccountHolderName: string;
  /** The IBAN if the company is a global client. */
  IFSCCode: string;
}

export interface Branch {
  BranchID: string;
  BranchName: string;
  BranchCode?: string;
}

export interface PastEmployment {
  EmploymentHistoryID: string;
  ComponyName: string;
  Designation: string;
  /** dd/mm/yyyy, sometimes followed by a time. */
  FromDate: string;
  ToDate: string;
  CandidateRole: string;
  LastDrawnSalary: string;
  ReportingManager: string;
  ResoneForChange: string;
  AboutCompony: string;
  ComponyAddress: string;
  WebLink: string;
  IsTilldateCHecked: boolean;
  ESICPreviousNumber?: string;
  ESICEmployeeCode?: string;
}

export interface PastEmploymentUpdate extends Omit<PastEmployment, 'IsTilldateCHecked'> {
  Attachment: '';
  IsTillDateValue: boolean;
  UpdatedBy: string;
}

export const kitOperations = {
  GetProfileFieldConfig: classic<{ Role: string; SyncVal: string }, KitConfiguration>(reads, kitBase, {
    identity: companyIdentity,
  }),
  /** Requested by HR, so the request contains the company code. */
  GetSystemConfig: classic<
    { SubscriptionName: string },
    { IsDynamicForm?: boolean; IsGlobalClient?: boolean }[]
  >(reads, '_server', { identity: ['AuthToken'] }),
  GetCandidateProfileStatus: classic<object, ProfileStatus[]>(reads, kitBase),
  /** `Message` is the URL of the document. */
  PrintJoiningKit: classic<object, unknown>(reads, kitBase),

  GetCommonMaster: classic<object, CommonMaster>(reads, kitBase, {
    identity: companyIdentity,
    aliases: { ID: 'CountryID' },
  }),
  GetState: classic<{ CountryID: string }, { StateID: string; Description: string }[]>(reads, kitBase, {
    identity: companyIdentity,
  }),
  GetCities: classic<{ CountryID: string; StateID: string }, { CityID: string; Description: string }[]>(
    reads,
    kitBase,
    { identity: companyIdentity },
  ),
  GetFamilyMaster: classic<object, FamilyMaster>(reads, kitBase, { identity: companyIdentity }),
  GetStreamFromQualification: classic<{ QualificationID: string }, MasterRow[]>(reads, kitBase, {
    identity: companyIdentity,
  }),
  GetSpecializationFromStream: classic<{ StreamID: string }, MasterRow[]>(reads, kitBase, {
    identity: companyIdentity,
  }),
  GetStatem: micro<
    { subscriptionName: string; countryId: string },
    { stateId: string | number; description: string }[]
  >(reads, 'GET', '/api/v1/Master/GetState', open),
  GetCitiesm: micro<
    { subscriptionName: string; countryId: string; stateId: string },
    { cityId: string | number; description: string }[]
  >(reads, 'GET', '/api/v1/Master/GetCities', open),

  GetBankMaster: classic<object, BankMaster>(reads, kitBase, { identity: companyIdentity }),
  GetBranch: classic<{ BankID: string }, Branch[]>(reads, kitBase, { identity: companyIdentity }),
  GetCandidateBankDetails: classic<object, BankAccount[]>(reads, kitBase),
  AddUpdateCandidateBankDetails: classic<BankAccount, Outcome[]>(isAccountSaved, kitBase),

  GetEmploymentHistory: classic<object, PastEmployment[]>(reads, kitBase),
  AddUpdateEmploymentHistory: classic<PastEmploymentUpdate, Outcome[]>(saved, kitBase),
  DeleteEmploymentHistory: classic<Deleted<'EmploymentHistoryID'>, Outcome[]>(deleted, kitBase),
};
