// What the screens in `src/superseded/` ask for, and no other.
import type { supersededOperations } from '../../src/contracts/superseded';
import type { Call, Handlers } from '../call';
import type { Candidate } from '../data/candidates';
import { findEntry } from './documents';
import { addressesOf } from './verification';

export const supersededHandlers = {
  PreviewChecklistDocumentDetails: ({ DocumentID }, call) => preview(call, call.applicant, DocumentID),
  PreviewChecklistDocumentDetailsEmployee: ({ DocumentID }, call) => preview(call, call.reviewed, DocumentID),
} satisfies Handlers<typeof supersededOperations>;

function preview(call: Call, owner: Candidate, documentId: string) {
  const entry = findEntry(call.store, owner, documentId);
  const [FileDownloadURL] = entry ? addressesOf(call, owner, entry) : [];
  return { DataList: [{ FileDownloadURL, FileName: entry?.files[0] }] };
}
