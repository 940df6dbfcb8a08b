// What comes with an offer: its salary, the training batches, the acceptance by signature and video, and the client
// bank's own systems.
import type { Acceptance, offerOperations } from '../../src/contracts/offer';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate } from '../data/candidates';
import { salaryOf } from '../data/salary';
import { perStore } from '../data/store';
import { batchesBetween } from '../data/training-batches';
import { publish } from '../documents';
import { findFile, keepFile } from '../files';
import { offerHandlers } from './offer';

/** Addresses behind the server's own. */
const signatures = perStore(() => new Map<Candidate, string>());

const asked: Acceptance = {
  questions: [
    { question: 'Please say your full name, and the position that you accept.', questionTimer: 30 },
    { question: 'Please read these digits aloud.', questionType: 'number', number: '4-7-1-9' },
  ],
  instructions: {
    instructions:
      '<p>Two short questions, and you answer them aloud. <strong>There are no wrong answers.</strong></p>' +
      '<ul><li>Find a quiet place with some light on your face.</li><li>You can watch the video before you send it, ' +
      'and record it again.</li></ul>',
  },
};

function trainingDates({ FromDate, ToDate }: { FromDate: string; ToDate: string }) {
  const [from, to] = [Date.parse(FromDate), Date.parse(ToDate)];
  if (!(to - from < 400 * 86_400_000)) throw new Refusal('The dates cannot be read');
  return { DataList: batchesBetween(from, to) };
}

// No mail leaves the demonstration.
const mail = () => ({ DataList: [{ Status: 'SUCCESS' }] });

export const acceptanceHandlers = {
  getSalaryBreakup: (_request, { store, candidate }) => ({ DataList: salaryOf(store, candidate) }),

  GetTrainingDatesForLocation: trainingDates,
  GetTrainingDatesForLocationNew: trainingDates,
  SaveOfferedWithTrainingDetailsNew: offerHandlers.SaveOfferedWithTrainingDetails,
  SendEmailUpdateResignationDetailsCandidate: mail,
  SendEmailConfirmResignationDetailsCandidate: mail,

  GetCustomAPI: (_request, { origin }) => ({
    DataList: [{ APIToken: 'demo-release', BaseRequestUrl: `${origin}/tarv/offer-release-status` }],
  }),
  OfferReleaseStatus: () => ({ status: 'received' }),

  GetAcceptanceDetails(_request, { store, origin, applicant }) {
    const path = signatures(store).get(applicant);
    return {
      code: 1,
      data: {
        acceptanceDetails: { isSignature: !!path, signatureURL: path && origin + path },
        ...(applicant.acceptanceVideo ? asked : { questions: [] }),
      },
    };
  },

  async CandidateSignature({ FileObject }, call) {
    const { store, origin, applicant } = call;
    const fileName = await keepFile(call, applicant, FileObject, { accepts: ['png'] });
    const path = publishOwn(call, fileName);
    signatures(store).set(applicant, path);
    return { code: 1, data: { blobPath: origin + path, fileName } };
  },

  async AcceptanceVideo({ FileObject }, call) {
    const limits = { accepts: ['webm', 'mp4'], largest: 60 * 2 ** 20 };
    return { code: 1, data: { isUploaded: !!(await keepFile(call, call.applicant, FileObject, limits)) } };
  },

  // It knows a picture when it sees one; every face is the right one.
  CompareFace({ fileObject1, fileObject2 }) {
    const seen = [fileObject1, fileObject2].every((file) => file?.size && file.type.startsWith('image/'));
    return seen ? { code: 1, data: { comparison: 0.18 } } : { code: 0 };
  },
} satisfies Handlers<typeof offerOperations>;

function publishOwn({ store, applicant }: Call, name: string): string {
  const file = findFile(store, applicant, name);
  if (!file) throw new Refusal('File Uploaded Failed');
  return publish({ store, origin: '' }, file);
}
