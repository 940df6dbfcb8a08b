// Job applications from a link or QR code: verified contact, the requisition's questions, the applicant's
// details and the status. Files are in `recruitment-files.ts`.
import type { Id } from '../lib/ids';
import { accepted, micro, open, reads } from './operation';

/** Either a mobile number with its country code or an e-mail address. The other fields are empty. */
export interface Contact {
  mobileNumber: string;
  emailId: string;
  countryCode: string;
  isMobile: boolean;
}

interface Applicant {
  subscriptionName: string;
  /** Empty for new applicants, until their details have been saved. */
  obApplicantId: string;
}

export interface AttributeRow {
  attrId: Id;
  attrCode: string;
  attrDesc: string;
  isVisible: boolean;
  isEditable: boolean;
  isMandatory: boolean;
}

interface AttributeUnit {
  attrId: Id;
  attrUnitId: Id;
  attrUnitDesc: string;
}

export interface RequisitionAttributes {
  attributeDetails?: AttributeRow[];
  attributeUnits?: AttributeUnit[];
  /** `attrValue` is the unit's name, not its id. */
  attributeDefaultValues?: { attrCode: string; attrValue: string }[];
}

export interface ApplicationField {
  tabId: Id;
  sectionId: Id;
  control: string;
  /** The field's name in requests, and its id on the screen. */
  recFieldName: string;
  /** The label. */
  fieldName: string;
  fieldCode?: string;
  viewFlag?: boolean;
  editFlag?: boolean;
  mandatoryFlag?: boolean;
  isDateControl?: boolean;
  /** The field can also be filled in in the company's second language. */
  isMultilingual?: boolean;
  multilingualMandatoryFlag?: boolean;
  /** The master list with the options of a select. */
  masterColumn?: string | null;
}

export interface ApplicationForm {
  tabsConfigurationList?: { tabId: Id }[];
  fieldsConfigurationList?: ApplicationField[];
}

/** In each row, the first value is the id and the second one the text. */
export type ApplicationMasters = Record<string, Record<string, string | number>[]>;

export interface FieldValue {
  fieldName: string;
  /** Dates are yyyy-mm-dd. */
  value: string;
  /** The answer in the company's second language. */
  secondaryValue: string;
}

export interface ChosenAttribute {
  attrId: Id;
  /** 0 if nothing was selected. */
  attrUnitId: Id;
  primaryUnit: false;
  approvalRequired: false;
}

export interface SavedApplicant {
  obApplicantId?: Id;
  requisitionId?: string;
  /** The bearer token for the requests that follow. */
  refreshToken?: string;
  /** Some services leave out one of the tokens. */
  authToken?: string;
  message?: string;
}

export interface StageStatus {
  candidateDetails?: {
    candidateFullName?: string;
    employmentType?: string;
    requisitionTitle?: string;
    designation?: string;
    minExperience?: string | number;
    maxExperience?: string | number;
    isSelected?: boolean;
  };
  applicationStageDetails?: ({ applicationStageName?: string; status?: boolean | string } | null)[];
}

export const recruitmentOperations = {
  /** Also sends the one-time password. */
  CheckCandidateDetails: micro<
    Contact & { subscriptionName: string; requisitionId: string; velkId: string },
    { obApplicantId?: Id; oTPToken?: string }
  >(accepted, 'GET', '/api/v1/Authentication/', open),
  GenerateOTP: micro<
    Applicant & Contact & { deviceId: string; applicationVersion: string; deviceType: string },
    unknown
  >(accepted, 'POST', '/api/v1/Authentication/', open),
  VerifyOTP: micro<
    Applicant &
      Contact & {
        verificationCode: string;
        deviceId: string;
        applicationVersion: string;
        velkId: string;
        otpToken: string;
      },
    unknown
  >(accepted, 'POST', '/api/v1/Authentication/', open),
  AttributesByRequisitionId: micro<Applicant & { requisitionId: string }, RequisitionAttributes>(
    reads,
    'GET',
    '/api/v1/Requisition/',
    open,
  ),
  /** `languageFileURL` is a file that translates the English texts into the second language. */
  GetSecondaryLanguage: micro<
    { subscriptionName: string },
    { languageFileURL?: string; appLanguageId?: string; shortName?: string }
  >(reads, 'GET', '/api/v1/Language/', open),
  GetProfileFieldConfigNew: micro<{ subscriptionName: string }, ApplicationForm>(
    reads,
    'GET',
    '/api/v1/Configuration/GetProfileFieldConfig',
    open,
  ),
  GetCommonMasterm: micro<{ subscriptionName: string }, ApplicationMasters>(
    reads,
    'GET',
    '/api/v1/Master/GetCommonMaster',
    { ...open, hasOwnColumns: true },
  ),
  CandidatePersonalInfo: micro<Applicant, FieldValue[]>(reads, 'GET', '/api/v1/AboutMe/', open),
  SaveCandidatePersonalInfo: micro<
    Applicant & {
      requisitionId: string;
      fieldData: FieldValue[];
      candidateAttributes: ChosenAttribute[];
    },
    SavedApplicant
  >(({ code }, _request, { data }) => !!code && !!data, 'POST', '/api/v1/AboutMe/', open),
  AcknowledgmentDetails: micro<object, { acknowledgmentText?: string }>(
    reads,
    'GET',
    '/api/v1/Acknowledgment/',
  ),
  SubmitAcknowledgment: micro<object, unknown>(accepted, 'POST', '/api/v1/Acknowledgment/'),
  ApplicationStageStatus: micro<object, StageStatus>(reads, 'GET', '/api/v1/Home/'),
};
