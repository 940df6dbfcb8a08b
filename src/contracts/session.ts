// Operations of the session: server time, token, applicant info, offer letter and logout.
import { anyReply, classic, hr, isSuccess, micro, open, reads } from './operation';

export interface ApplicantInfo {
  applicationStageStatus?: string;
  offerStatus?: string;
  candidateFirstName?: string;
  candidateLastName?: string;
  designation?: string;
  dateOfJoining?: string;
  jobRole?: string;
  location?: string;
  companyName?: string;
  isTraining?: boolean;
  isSalaryBreakupVisible?: boolean;
  isUploadAvailable?: boolean;
  isStagingFlag?: boolean | null;
  stageId?: number;
  stageName?: string;
  isOCREnabled?: boolean;
  isGlobalClient?: boolean;
  isDynamicForm?: boolean;
  showStatusScreen?: boolean;
  isLandingPage?: boolean;
  trainingClassification?: string;
  companyLogo?: string;
  /** HTML written by the company. */
  welcomeMessage?: string;
  applicantPhoto?: string;
  mServiceJWT?: string;
  checkListStage?: { checkListStage: string }[];
  isAcceptanceFlow?: boolean;
  isCompareFace?: boolean;
  offerAcceptanceMessage?: string;
  vertical?: string;
  isOfferExtensionEnabled?: boolean;
  /** Unix timestamps in seconds. */
  offerExpiryDateTimestamp?: number;
  offerExtensionDateTimestamp?: number;
  offerExtensionStatus?: string;
  requestedOfferExtension?: boolean;
  isRejectActionAvailable?: boolean;
  statusScreenMessage?: string;
  userId?: string;
}

export interface TokenRefreshRequest {
  authToken: string;
  subscriptionName: string;
  obapplicantId: string;
  roleDescription: 'employer' | 'applicant';
}

export const sessionOperations = {
  /** A plain GET request, because it is called before the login. */
  GetServerTimeStamp: classic<object, { StrTimeStamp: string }[]>(reads, '_server', {
    identity: [],
    plain: true,
  }),
  LogOutFromOnBoarding: classic<{ ErrorDesc: string }, { LogOutFromOnBoardingStatus: string }[]>(
    ({ LogOutFromOnBoardingStatus }) => isSuccess(LogOutFromOnBoardingStatus),
  ),
  GetOfferLetter: classic<{ StageName: string }, { OfferLetterURL: string; OfferLetterName?: string }[]>(
    reads,
  ),
  RefreshToken: micro<TokenRefreshRequest, { refreshToken?: string; errorMessge?: string }>(
    ({ code, refreshToken }) => !!code && !!refreshToken,
    'POST',
    '/api/v1/Authentication/',
    open,
  ),
  GetApplicantInfoMser: micro<{ AuthToken: string }, ApplicantInfo>(
    reads,
    'GET',
    '/api/v1/ApplicantInfo/GetApplicantInfo',
  ),
  sign_in: hr<{ Method: string; Module: string; Token: string }, unknown>(anyReply, '/api/CallAPI'),
};
