// All identity proofs come in one reply.
import { shareRequest } from '../../kit/replies';
import { classic } from '../../service/wire/frames';

export const loadProofs = shareRequest((call) => classic('GetCandidateIndentityProofsDetails', {}, call));
