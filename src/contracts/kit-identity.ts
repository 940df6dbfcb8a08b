// Operations of the joining kit's identity proofs. Names are the service's own, misspellings included.
import type { Outcome } from './kit';
import { classic, company, portal } from './operation';

/** The kinds of document that one operation saves, by the name of their list, with the name of their id there. */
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

/** Each kind has its own id, a number, and some of the rest. Dates are dd/mm/yyyy, possibly with a time behind. */
export interface IdentityDocument extends Partial<Record<(typeof documentIds)[DocumentType], string>> {
  /** Masked where the company locks it. */
  Number: string;
  DateofIssue?: string;
  DateofExpiry?: string;
  PlaceofIssue?: string;
  /** The holder's name, as it stands on the document. */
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

/** The insurance of state employees. */
export interface Esic {
  ESICDetailId: string;
  CityLocationID: string;
  CityLocationName: string;
  SubCode: string;
  RegistrationNo: string;
  /** Masked where the company locks it. */
  CSINo: string;
}

export interface EsicUpdate extends Omit<Esic, 'CityLocationName'> {
  CreatedBy: string;
}

export interface Visa {
  VisaID: string;
  AddressCountryID: string;
  /** The type's id; `VisaTypeDesc` has its name. */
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
  /** The candidate. */
  ID: string;
  FieldName: string;
  TableName: LockedTable;
  ModuleCode: 'onboarding';
  /** What the user knows of the number. */
  InputValue: string;
}

export const identityOperations = {
  GetCandidateIndentityProofsDetails: classic<object, IdentityProofs>(portal),
  AddUpdateCandidateOtherIndentityDetails: classic<IdentityDocumentUpdate, Outcome[]>(portal),
  AddUpdateCandidateESICDetails: classic<EsicUpdate, Outcome[]>(portal),
  AddUpdateCandidateVisaDetails: classic<VisaUpdate, Outcome[]>(portal),
  /** HR signs a delete; a candidate's own has no signature. */
  DeleteCandidateVisaDetails: classic<{ VisaID: string; DeletedBy?: string }, Outcome[]>(portal),
  DeleteCandidateOtherIndentityDetails: classic<
    { IdentityProofId: string; DeletedBy?: string; Number: 0; UploadedDocument: '' },
    Outcome[]
  >(portal),
  GetCityLocation: classic<object, { CityLocationID: string; Description: string }[]>(portal, {
    identity: company,
  }),
  GetLockedFieldValue: classic<LockedField, never, { Code?: number; Value?: string; Message?: string }>(
    '_server',
    { identity: company },
  ),
};
