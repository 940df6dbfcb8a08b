// What the screens in `src/superseded/` ask for, and no other.
import type { supersededOperations } from '../../src/contracts/superseded';
import type { Call, Handlers } from '../call';
import type { Candidate } from '../data/candidates';
import { findEntry } from './documents';
import { loginHandlers } from './login';
import { addressesOf } from './verification';

export const supersededHandlers = {
  GenerateAadharOtp(request, call) {
    const { DataList, Message } = loginHandlers.generate_OTP(request, call);
    return DataList
      ? { DataList: [{ success: DataList[0]?.type === 'success' ? 'True' : 'False' }] }
      : { Message };
  },

  VerifyAadharOTP(request, call) {
    const { AuthToken } = loginHandlers.verify_OTP(request, call).DataList?.[0] ?? {};
    return { DataList: [{ success: AuthToken ? 'True' : 'False', AuthToken }] };
  },

  SaveAuthenticationDetails: () => ({ DataList: [{ SaveAuthenticationDetailsSaveStatus: 'success' }] }),

  PreviewChecklistDocumentDetails: ({ DocumentID }, call) => preview(call, call.applicant, DocumentID),
  PreviewChecklistDocumentDetailsEmployee: ({ DocumentID }, call) => preview(call, call.reviewed, DocumentID),
} satisfies Handlers<typeof supersededOperations>;

function preview(call: Call, owner: Candidate, documentId: string) {
  const entry = findEntry(call.store, owner, documentId);
  const [FileDownloadURL] = entry ? addressesOf(call, owner, entry) : [];
  return { DataList: [{ FileDownloadURL, FileName: entry?.files[0] }] };
}
