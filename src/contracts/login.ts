// Operations of the login screen: one-time password, HR's password, quick PIN and scanned job codes.
import type { Id } from '../lib/ids';
import { firstJsonRow } from '../lib/texts';
import { accepted, classic, hr, isSuccess, micro, open, reads } from './operation';

export interface OtpVerification {
  VerificationCode: string;
  /**
   * May be left out, whereas `EmployerLoginRequest` must state its `DeviceID`, if only as null.
   */
  DeviceID?: string;
  ApplicationVersion: string;
  DeviceType: string;
}

export interface EmployerLoginRequest {
  SubscriptionName: string;
  Empcode: string;
  /** Encrypted. `SyncVal` is the key. */
  Password: string;
  Latitude: number;
  Longitude: number;
  SyncVal: string;
  formattedAddress: string;
  DeviceID: string | null;
  applicationVersion: string;
  TokenRequest: 'Y';
  Source: 'mobile';
}

/** The reply has either `Response`, or `Code` and `Table6` (rows as JSON text). */
export interface EmployerLoginReply {
  /**
   * If this is present, `tokenIn` ignores `Code` and `Table6`, even when the login failed.
   */
  Response?: { Code: number; key?: string; SignUpID?: string | number };
  Code?: number;
  /**
   * Only the first row is read, for its `Token`.
   */
  Table6?: string;
  Message?: string;
}

/** Some servers put the session's token into a table. */
export const tokenIn = ({ Response, Code, Table6 = '' }: EmployerLoginReply): string | undefined => {
  // `Response` decides alone: { Code: 1, key: 'abc' } gives 'abc', while any other code gives
  // undefined, without falling back to the table. `EmployerLogin` counts as successful only if the
  // result is not empty, so a code of 1 without a key is a failure too.
  if (Response) return Response.Code === 1 ? Response.key : undefined;
  // `Table6` defaults to an empty text, so `firstJsonRow` must return an object even for that,
  // because `Token` is read from it unchecked.
  return Code === 1 ? firstJsonRow<{ Token: string }>(Table6).Token : undefined;
};

export interface EmployerHeaderRequest {
  SubscriptionName: string;
  AccountName: string;
  Token: string;
  SignUpID: string | number;
  TokenValue: string;
  EmployeeCode: string;
  FromDate: string;
}

/**
 * Shared by all quick PIN requests. `LoginWithQuickPin` adds to it directly, since the applicant's
 * id is not sent there but comes back in the reply.
 */
export interface PinDevice {
  deviceId: string;
  deviceManufacturerName: string;
  deviceOS: string;
}

/**
 * The base for requesting a code, verifying it and setting the PIN, which all need to know the
 * applicant beforehand.
 */
export interface PinApplicant extends PinDevice {
  subscriptionName: string;
  obApplicantId: string;
}

/**
 * Every field is optional, so readers must cope with missing texts and flags.
 */
export interface JobDescription {
  jobTitle?: string;
  employementType?: string;
  requisitionTitle?: string;
  /** HTML written by the company. */
  jobDescription?: string;
  rulesAndResponsibility?: string;
  department?: string;
  gender?: string;
  location?: string;
  designation?: string;
  isGlobalClient?: boolean;
  isMultilingual?: boolean;
  isHijriCalender?: boolean;
  isVideoInterviewApplicable?: boolean;
  isVideoInterviewMandatory?: boolean;
}

export interface NewChatUser {
  UserId: string;
  ApplicationId: string;
  Password: string;
  DisplayName: string;
}

/** There is no token yet. */
const identity = ['SubscriptionName', 'ApplicantID'] as const;

/**
 * The first function given to an operation decides whether its reply is a success. `verify_OTP`
 * looks at `type` alone, so `AuthToken` may still be undefined afterwards.
 * `CreateCandidateChatUser` accepts exactly "INSERT" or "UPDATE", and a missing `Response` becomes
 * '' and fails. `LoginWithQuickPin` needs the code, the token and the applicant's id together, so
 * an empty one of them fails the login.
 */
export const loginOperations = {
  generate_OTP: classic<object, { type: string }[]>(
    ({ type }) => isSuccess(type) || type === 'SMS sent by fallback',
    '_server',
    { path: '/GenerateOTP', identity },
  ),
  verify_OTP: classic<OtpVerification, { type: string; AuthToken?: string; StageName?: string }[]>(
    ({ type }) => isSuccess(type),
    '_server',
    { path: '/VerifyOTP', identity },
  ),
  CreateCandidateChatUser: classic<NewChatUser, { Response: string }[]>(({ Response = '' }) =>
    ['INSERT', 'UPDATE'].includes(Response),
  ),
  EmployerLogin: hr<EmployerLoginRequest, EmployerLoginReply>((reply) => !!tokenIn(reply), '/Auth/Login'),
  GetHeaderParallel: hr<EmployerHeaderRequest, { EmployeeInfo?: string }>(reads, '/Home/', {
    envelope: true,
  }),
  LoginWithQuickPin: micro<
    PinDevice & { subscriptionName: string; deviceOSVersion: string; source: 'mobile'; quickPin: string },
    { refreshToken?: string; authToken?: string; obApplicantId?: Id }
  >(
    ({ code, authToken, obApplicantId }) => !!code && !!authToken && !!obApplicantId,
    'POST',
    '/api/v1/Authentication/',
    open,
  ),
  GenerateQuickPinOTP: micro<PinApplicant, unknown>(accepted, 'POST', '/api/v1/Authentication/', open),
  VerifyQuickPinOTP: micro<PinApplicant & { source: 'mobile'; verificationCode: string }, unknown>(
    accepted,
    'POST',
    '/api/v1/Authentication/',
    open,
  ),
  SetQuickPin: micro<
    PinApplicant & { source: 'mobile'; verificationCode: string; quickPin: string; confirmQuickPin: string },
    unknown
  >(accepted, 'POST', '/api/v1/Authentication/', open),
  JobDescriptionByRequisitionId: micro<{ subscriptionName: string; requisitionId: string }, JobDescription>(
    reads,
    'GET',
    '/api/v1/Requisition/',
    open,
  ),
};
