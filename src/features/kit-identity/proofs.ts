// Everything that a candidate has on file comes in one reply.
import { shared } from '../../kit/replies';
import { classic } from '../../service/wire/frames';

export const proofs = shared((call) => classic('GetCandidateIndentityProofsDetails', {}, call));
