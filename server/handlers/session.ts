// Server time, tokens, logout, offer letters, and the applicant info that determines a candidate's first page.
import type { ApplicantInfo, sessionOperations } from '../../src/contracts/session';
import { type Call, type Handlers, Refusal } from '../call';
import { hasId } from '../data/applications';
import { fullName } from '../data/names';
import { findCandidate, findCompany } from '../data/store';
import { publish } from '../documents';
import { photoOf } from '../photos';
import { closeSession, findSession, issueBearer } from '../sessions';
import { appointmentLetters } from './hr-kit';
import { joiningDate, offerLetter } from './offer-letter';
import { offerTerm } from './offer-term';

/**
 * Answers requests about the current session and gathers what the client needs to know about its
 * candidate. GetOfferLetter publishes a letter on request, and RefreshToken issues a new bearer
 * after matching the session with the company, role and applicant named in the request.
 * GetApplicantInfoMser hands over to applicantInfo, which combines the candidate, the company and
 * the offer term into one flat reply. LogOutFromOnBoarding and sign_in both close the session.
 */
export const sessionHandlers = {
  GetServerTimeStamp(_request, { now }) {
    return { DataList: [{ StrTimeStamp: String(now) }] };
  },

  LogOutFromOnBoarding(_request, { store, session }) {
    closeSession(store, session);
    return { DataList: [{ LogOutFromOnBoardingStatus: 'Success' }] };
  },

  GetOfferLetter({ StageName }, call) {
    const { candidate } = call;
    // Candidates in Sourcing get an empty list instead of a letter.
    if (candidate.stageName === 'Sourcing') return { DataList: [] };
    // This is false for other stages and undefined where no appointment letter exists. Both cases
    // fall through to the offer letter, which is created anew for each request.
    const appointment = StageName === 'OnBoarding' && appointmentLetters(call.store).get(candidate);
    const letter = appointment || {
      name: `Offer letter ${fullName(candidate)}.pdf`,
      type: 'application/pdf',
      content: offerLetter(candidate, call.now),
    };
    return { DataList: [{ OfferLetterURL: publish(call, letter), OfferLetterName: letter.name }] };
  },

  RefreshToken({ authToken, subscriptionName, obapplicantId, roleDescription }, { store, now }) {
    // The session comes from the token in the request, not from the call.
    const session = findSession(store, now, authToken);
    // A candidate's session must also match the applicant id, whereas an employee's session skips
    // that test. Without a session, an unknown company would make undefined equal undefined here,
    // which is why the session is tested again below.
    const own =
      session?.company === findCompany(store, subscriptionName) &&
      (roleDescription === 'employer') === !!session?.employee &&
      (!session?.candidate || hasId(store, session.candidate, obapplicantId));
    if (!session || !own)
      return { code: 0, data: { errorMessge: 'Provided Auth Token does not exists or expired' } };
    // For an employee the applicant id names the candidate under review, and the new bearer is
    // issued for that candidate as well. For a candidate's session this stays undefined.
    const reviewed = session.employee && findCandidate(store, session.company, obapplicantId);
    return { code: 1, data: { refreshToken: issueBearer(store, now, session, reviewed) } };
  },

  GetApplicantInfoMser({ AuthToken }, call) {
    // The token in the body has to be that of the session which makes the call.
    if (AuthToken !== call.session.token) throw new Refusal('Invalid Token');
    return { code: 1, data: applicantInfo(call) };
  },

  // Ends the session just as the logout does, but replies with an empty object.
  sign_in(_request, { store, session }) {
    closeSession(store, session);
    return {};
  },
} satisfies Handlers<typeof sessionOperations>;

function applicantInfo(call: Call): ApplicantInfo {
  const { candidate, origin, now } = call;
  const { company } = candidate;
  // Undefined when the candidate has no offer term. The extension then counts as disabled, and its
  // dates and status are undefined too.
  const term = offerTerm(candidate, now);
  // Rejecting is possible for everyone outside training, and for trainees only where
  // traineeMayReject is set. The names of the checklist stages are filled in for staged candidates
  // only.
  return {
    userId: candidate.id,
    candidateFirstName: candidate.firstName,
    candidateLastName: candidate.lastName,
    designation: candidate.designation,
    dateOfJoining: joiningDate(candidate),
    jobRole: candidate.jobRole,
    location: candidate.location,
    applicantPhoto: photoOf(call).path,
    companyName: company.name,
    companyLogo: origin + company.logo,
    welcomeMessage: company.welcome,
    applicationStageStatus: candidate.stageStatus,
    offerStatus: candidate.offerStatus,
    stageId: candidate.stageId,
    stageName: candidate.stageName,
    isStagingFlag: candidate.staged,
    checkListStage: candidate.staged
      ? [
          { checkListStage: 'Before the offer' },
          { checkListStage: 'With the offer' },
          { checkListStage: 'Joining' },
        ]
      : [],
    showStatusScreen: candidate.statusScreen,
    isLandingPage: candidate.applicationPage,
    isTraining: candidate.training,
    trainingClassification: candidate.trainingClassification,
    vertical: candidate.vertical,
    isSalaryBreakupVisible: candidate.stageName === 'OnBoarding',
    isUploadAvailable: true,
    isOCREnabled: company.readsDocuments,
    isGlobalClient: false,
    isDynamicForm: company.dynamicForm,
    isAcceptanceFlow: candidate.acceptanceFlow,
    isCompareFace: candidate.acceptanceVideo,
    offerAcceptanceMessage:
      'That is wonderful! What are you looking forward to? Is there anything we should know?',
    isRejectActionAvailable: !candidate.training || candidate.traineeMayReject,
    isOfferExtensionEnabled: term !== undefined,
    offerExpiryDateTimestamp: term?.OfferExpiryDateTimestamp,
    offerExtensionDateTimestamp: term?.OfferExtensionDateTimestamp,
    offerExtensionStatus: term?.OfferExtensionStatus,
    requestedOfferExtension: term?.RequestedOfferExtension,
  };
}
