// Operations that are only used in `src/superseded/`.
import type { NewChatUser, OtpVerification } from './login';
import { classic, hr, hrIdentityInCapitals } from './operation';

export interface AadhaarVerification extends OtpVerification {
  PinCode: string;
}

const previewDocument = () =>
  classic<
    { DocumentID: string; StageName: string; StageID: string },
    { FileDownloadURL?: string; FileName?: string }[]
  >('_server', { readOnly: true });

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
  hr<SelfServiceRequest, TableReply>(path, { envelope, readOnly: true });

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
  GenerateAadharOtp: classic<object, { success?: boolean }[]>('_server', ids),
  VerifyAadharOTP: classic<AadhaarVerification, { success?: boolean; AuthToken?: string }[]>('_server', ids),
  ...selfServiceOperations,
  forgot_password_mobile: hr<{ SubscriptionName: string; EmpCode: string }, TableReply>(
    '/Auth/ForgotPassword',
  ),

  GetEmployeeChatUserDetails: classic<object, { UserId?: string; DisplayName?: string }[]>(
    '_server',
    hrIdentityInCapitals,
  ),
  CreateEmployeeChatUser: classic<NewChatUser, { Response: string }[]>('_server', hrIdentityInCapitals),

  SaveAuthenticationDetails: classic<object, { SaveAuthenticationDetailsSaveStatus: string }[]>('_server', {
    plain: true,
  }),

  PreviewChecklistDocumentDetails: previewDocument(),
  PreviewChecklistDocumentDetailsEmployee: previewDocument(),
};
