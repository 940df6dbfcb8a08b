// Accepting an offer by signature and video.
import type { Acceptance, acceptanceOperations } from '../../src/contracts/acceptance';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate } from '../data/candidates';
import { perStore } from '../data/store';
import { publish } from '../documents';
import { findFile, storeFile } from '../files';

/** Paths relative to the server's address. */
const signatures = perStore(() => new Map<Candidate, string>());

/**
 * The map is keyed by the candidate object, not by its id, so this works only with the same object
 * that CandidateSignature used when it stored the path.
 */
export const hasSigned = ({ store, applicant }: Call): boolean => signatures(store).has(applicant);

/**
 * Sent unchanged to each candidate whose acceptanceVideo is set. The others get an empty list of
 * questions and no instructions.
 */
const videoQuestions: Acceptance = {
  questions: [
    { question: 'Please say your full name and the position that you accept.', questionTimer: 30 },
    { question: 'Please read these digits aloud.', questionType: 'number', number: '4-7-1-9' },
  ],
  instructions: {
    instructions:
      '<p>Please answer two short questions aloud. <strong>There are no wrong answers.</strong></p>' +
      '<ul><li>Find a quiet place with good light on your face.</li><li>You can watch the video before you send it, ' +
      'and record it again.</li></ul>',
  },
};

export const acceptanceHandlers = {
  GetAcceptanceDetails(_request, { store, origin, applicant }) {
    // Undefined until CandidateSignature has stored a path. Then isSignature is false and
    // signatureURL is undefined, which JSON leaves out.
    const path = signatures(store).get(applicant);
    return {
      code: 1,
      data: {
        acceptanceDetails: { isSignature: !!path, signatureURL: path && origin + path },
        ...(applicant.acceptanceVideo ? videoQuestions : { questions: [] }),
      },
    };
  },

  async CandidateSignature({ FileObject }, call) {
    const { store, origin, applicant } = call;
    // Has to finish first, because publishOwn looks the file up by the name that this returns.
    const fileName = await storeFile(call, applicant, FileObject, { accepts: ['png'] });
    const path = publishOwn(call, fileName);
    // Stored without the origin, so that each reply can put the origin of its own request in
    // front. A second signature replaces the first.
    signatures(store).set(applicant, path);
    return { code: 1, data: { blobPath: origin + path, fileName } };
  },

  async AcceptanceVideo({ FileObject }, call) {
    // The limit is 60 * 1,048,576 = 62,914,560.
    const limits = { accepts: ['webm'], largest: 60 * 2 ** 20 };
    return { code: 1, data: { isUploaded: !!(await storeFile(call, call.applicant, FileObject, limits)) } };
  },

  // Accepts every face, as long as both files are images.
  CompareFace({ fileObject1, fileObject2 }) {
    // A missing file or one of size 0 also fails, and the reply is then code 0 without data.
    const areImages = [fileObject1, fileObject2].every(
      (file) => file?.size && file.type.startsWith('image/'),
    );
    return areImages ? { code: 1, data: { comparison: 0.18 } } : { code: 0 };
  },
} satisfies Handlers<typeof acceptanceOperations>;

/**
 * Publishes a file that the applicant has just stored. A name that cannot be found is refused with
 * a text that clients recognise.
 */
function publishOwn({ store, applicant }: Call, name: string): string {
  const file = findFile(store, applicant, name);
  if (!file) throw new Refusal('File Uploaded Failed');
  return publish({ store, origin: '' }, file);
}
