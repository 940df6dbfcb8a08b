// Operations that only the screens in `src/superseded/` ask for.
import type { OtpVerification } from './login';
import { classic } from './operation';

export interface AadhaarVerification extends OtpVerification {
  PinCode: string;
}

const previewDocument = () =>
  classic<
    { DocumentID: string; StageName: string; StageID: string },
    { FileDownloadURL?: string; FileName?: string }[]
  >('_server', { reads: true });

const ids = { identity: ['SubscriptionName', 'ApplicantID'] } as const;

export const supersededOperations = {
  GenerateAadharOtp: classic<object, { success?: string }[]>('_server', ids),
  VerifyAadharOTP: classic<AadhaarVerification, { success?: string; AuthToken?: string }[]>('_server', ids),
  SaveAuthenticationDetails: classic<object, { SaveAuthenticationDetailsSaveStatus: string }[]>('_server', {
    plain: true,
  }),

  PreviewChecklistDocumentDetails: previewDocument(),
  PreviewChecklistDocumentDetailsEmployee: previewDocument(),
};
