// Operations of the kit's identity proofs. The names are the service's own, including misspellings.
import { type Deleted, deleted, type Outcome, saved } from './kit';
import { classic, companyIdentity, kitBase, reads } from './operation';

/** The document types that share one save operation: the name of each list, and of the id in its rows. */
export const documentIds = {
  PASSPORT: 'PassportDetailId',
  PANCARD: 'PancardDetailId',
  AADHARCARD: 'AadharcardDetailId',
  VOTERSID: 'VotersDetailId',
  RATIONCARD: 'RationcardDetailId',
  DRIVERSLICENSE: 'DriverslicenseDetailId',
  UAN: 'UANDetailId',
  OTHERS: 'OtherDetailId',
} as const;

export type DocumentType = keyof typeof documentIds;

/**
 * Each type has its own id, a number and some of the other fields. Dates are dd/mm/yyyy, sometimes followed
 * by a time.
 */
export interface IdentityDocument extends Partial<Record<(typeof documentIds)[DocumentType], string>> {
  /** Masked if the company has locked the field. */
  Number: string;
  DateofIssue?: string;
  DateofExpiry?: string;
  PlaceofIssue?: string;
  /** The holder's name, as printed on the document. */
  CoverName?: string;
  TypeOfDocument?: string;
}

export interface IdentityDocumentUpdate {
  /** "0" adds a document. */
  IdentityProofId: string;
  TransType: DocumentType;
  Number: string;
  DateofIssue: string;
  DateofExpiry: string;
  PlaceofIssue: string;
  TypeOfDocument: string;
  UploadedDocument: string;
  CoverName: string;
  UpdatedBy: string;
}

/** Employees' State Insurance. */
export interface Esic {
  ESICDetailId: string;
  CityLocationID: string;
  CityLocationName: string;
  SubCode: string;
  RegistrationNo: string;
  /** Masked if the company has locked the field. */
  CSINo: string;
}

export interface EsicUpdate extends Omit<Esic, 'CityLocationName'> {
  CreatedBy: string;
}

export interface Visa {
  VisaID: string;
  AddressCountryID: string;
  /** The id of the type. `VisaTypeDesc` is its name. */
  VisaType: string;
  VisaTypeDesc: string;
  VisaNumber: string;
  Profession: string;
  SponsorName: string;
  DateofIssue: string;
  DateofExpiry: string;
}

export interface VisaUpdate extends Omit<Visa, 'VisaType' | 'VisaTypeDesc'> {
  VisaTypeId: string;
  UploadedDocument: string;
  UpdatedBy: string;
}

export interface IdentityProofs extends Partial<Record<DocumentType, IdentityDocument[]>> {
  ESIC?: Esic[];
  VISA?: Visa[];
}

export type LockedTable = 'PASSPORT' | 'PANCARD' | 'UAN' | 'VOTERSID' | 'RATIONCARD' | 'ESICDETAILS';

export interface LockedField {
  /** The candidate's id. */
  ID: string;
  FieldName: string;
  TableName: LockedTable;
  ModuleCode: 'onboarding';
  /** The number as the user remembers it. */
  InputValue: string;
}

export const identityOperations = {
  GetCandidateIndentityProofsDetails: classic<object, IdentityProofs>(reads, kitBase),
  AddUpdateCandidateOtherIndentityDetails: classic<IdentityDocumentUpdate, Outcome[]>(saved, kitBase),
  AddUpdateCandidateESICDetails: classic<EsicUpdate, Outcome[]>(saved, kitBase),
  AddUpdateCandidateVisaDetails: classic<VisaUpdate, Outcome[]>(saved, kitBase),
  DeleteCandidateVisaDetails: classic<Deleted<'VisaID'>, Outcome[]>(deleted, kitBase),
  DeleteCandidateOtherIndentityDetails: classic<
    Deleted<'IdentityProofId'> & { Number: 0; UploadedDocument: '' },
    Outcome[]
  >(deleted, kitBase),
  GetCityLocation: classic<object, { CityLocationID: string; Description: string }[]>(reads, kitBase, {
    identity: companyIdentity,
  }),
  GetLockedFieldValue: classic<LockedField, never, { Code?: number; Value?: string; Message?: string }>(
    reads,
    '_server',
    { identity: companyIdentity },
  ),
};
