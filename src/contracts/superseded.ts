// Operations that are only used in `src/superseded/`.
import type { NewChatUser, OtpVerification } from './login';
import { classic, hr, hrIdentityInCapitals, reads } from './operation';

export interface AadhaarVerification extends OtpVerification {
  PinCode: string;
}

const previewDocument = () =>
  classic<
    { DocumentID: string; StageName: string; StageID: string },
    { FileDownloadURL?: string; FileName?: string }[]
  >(reads, '_server');

/** Numbered tables, each with its rows as JSON text. */
export interface TableReply {
  Code?: number;
  Message?: string;
  Table1?: string;
  Table2?: string;
  Table3?: string;
  Table4?: string;
}

type Id = number | string;

/** Each operation of employee self-service uses some of the fields. */
export interface SelfServiceRequest {
  EmployeeCode: string;
  Token: string;
  /** The company code. */
  TokenValue: string;
  [field: string]: Id | undefined;
}

/** The paths vary between servers. */
const table = (path: string, envelope = false) =>
  hr<SelfServiceRequest, TableReply>(reads, path, { envelope });

const selfServiceOperations = {
  get_outdoor_details: table('/SelfService/Outdoor'),
  getApproverList: table('/SelfService/Approvers'),
  get_employee_summary_with_balance: table('/SelfService/LeaveBalance'),
  leave_transaction_details: table('/SelfService/Leave'),
  leave_type_change: table('/SelfService/LeaveReasons'),
  getAppliedRegularisationData: table('/SelfService/Regularisation'),
  downloadAttachment: table('/SelfService/Attachment'),
  anniversary_notification: table('/SelfService/Anniversaries', true),
};

export type SelfServiceName = keyof typeof selfServiceOperations;

const ids = { identity: ['SubscriptionName', 'ApplicantID'] } as const;

export const supersededOperations = {
  GenerateAadharOtp: classic<object, { success?: boolean }[]>(({ success }) => !!success, '_server', ids),
  VerifyAadharOTP: classic<AadhaarVerification, { success?: boolean; AuthToken?: string }[]>(
    ({ success, AuthToken }) => !!success && !!AuthToken,
    '_server',
    ids,
  ),
  ...selfServiceOperations,
  forgot_password_mobile: hr<{ SubscriptionName: string; EmpCode: string }, TableReply>(
    ({ Code }) => Code === 1,
    '/Auth/ForgotPassword',
  ),

  GetEmployeeChatUserDetails: classic<object, { UserId?: string; DisplayName?: string }[]>(
    reads,
    '_server',
    hrIdentityInCapitals,
  ),
  CreateEmployeeChatUser: classic<NewChatUser, { Response: string }[]>(
    ({ Response = '' }) => ['INSERT', 'UPDATE'].includes(Response),
    '_server',
    hrIdentityInCapitals,
  ),

  SaveAuthenticationDetails: classic<object, { SaveAuthenticationDetailsSaveStatus: string }[]>(
    (row) => row.SaveAuthenticationDetailsSaveStatus === 'success',
    '_server',
    { plain: true },
  ),

  PreviewChecklistDocumentDetails: previewDocument(),
  PreviewChecklistDocumentDetailsEmployee: previewDocument(),
};
