import { loadStatus } from '../../kit/profile-status';
import { shareRequest } from '../../kit/replies';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic } from '../../service/wire/frames';
import { refusal } from '../../service/wire/run-request';

/**
 * All identity proofs come in one reply. An empty one does not mean that there are none if the kit's status says that
 * there are: the candidate would enter them twice.
 */
export const loadProofs = shareRequest(async (call) => {
  const reply = await classic('GetCandidateIndentityProofsDetails', {}, call);
  if (!reply || reply.Message || Object.keys(reply.DataList ?? {}).length) return reply;
  const status = await loadStatus(call);
  if (!status?.IsCandidateIdentityProofDetails) return status && reply;
  (call.failed ?? ajaxErrorCall)(refusal(''));
  return undefined;
});
