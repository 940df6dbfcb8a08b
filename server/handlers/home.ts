// Data for the home page, dashboard, joining details and company page.
import type { homeOperations } from '../../src/contracts/home';
import type { Handlers } from '../call';
import { checklistOf } from '../data/checklist';
import { photoOf } from '../photos';
import { appointmentLetters } from './hr-kit';
import { joiningDate, readableDate } from './offer-letter';

export const homeHandlers = {
  GetCheckList: (_request, { store, applicant }) => ({ DataList: checklistOf(store, applicant) }),

  // Collects what the home page shows about the candidate, with some settings of the company.
  GetApplicantInfo(_request, call) {
    const { candidate, origin } = call;
    const { company } = candidate;
    // Some flags are derived. A candidate who is not in training may reject the offer, a trainee
    // only if traineeMayReject is set. The salary break-up is visible only while the stage name is
    // "OnBoarding".
    const row = {
      OfferStatus: candidate.offerStatus,
      FirstName: candidate.firstName,
      LastName: candidate.lastName,
      Designation: candidate.designation,
      JoiningDate: joiningDate(candidate),
      IsTraining: candidate.training,
      WelcomeMessage: company.welcome,
      ProfilePic: photoOf(call).path,
      CompanyLogo: origin + company.logo,
      OfferLetterURL: '',
      StageName: candidate.stageName,
      IsSalaryBreakupVisible: candidate.stageName === 'OnBoarding',
      IsUploadAvailable: true,
      IsRejectActionAvailable: !candidate.training || candidate.traineeMayReject,
      IsResignationAvailable: candidate.training,
      StageID: candidate.stageId,
      JobRole: candidate.jobRole,
      Location: candidate.location,
      TrainingClassification: candidate.trainingClassification,
      Vertical: candidate.vertical,
      IsStagingFlag: candidate.staged,
      ApplicationStageStatus: candidate.stageStatus,
      IsOCREnabled: company.readsDocuments,
      IsDynamicForm: company.dynamicForm,
    };
    return { DataList: [row] };
  },

  // Needs no change to the candidate: whether an appointment letter exists is read from the map
  // that AppointmentLetterForOnBoarding fills in hr-kit.ts. Until then the letter's date is blank.
  GetApplicantInfoWithResignation(_request, { store, applicant: candidate, now }) {
    // A trainee classified as "NA" has no calendar, and so gets a blank welcome message, as do
    // candidates who are not in training.
    const hasCalendar = candidate.training && candidate.trainingClassification !== 'NA';
    const row = {
      FirstName: candidate.firstName,
      LastName: candidate.lastName,
      JoiningDate: readableDate(candidate.joining),
      AppointmentLetterDate: appointmentLetters(store).has(candidate) ? readableDate(now) : '',
      OfferStatus: candidate.offerStatus,
      WelcomeMessage: hasCalendar
        ? `<p>Your training <strong>${candidate.trainingClassification}</strong> begins on your first day. ` +
          'Please bring a warm jacket: the first lesson is on the water.</p>'
        : '',
      IsResigned: candidate.resigned,
    };
    return { DataList: [row] };
  },

  // Uses only the session's company, so the reply is the same for everyone in it who asks through
  // the same address. If there is no video, the && keeps the bare origin from being sent as if it
  // were a video address.
  GetCompanyInfo(_request, { session: { company }, origin }) {
    return {
      DataList: [{ CompanyInfo: company.about, CompanyVideo: company.video && origin + company.video }],
    };
  },
} satisfies Handlers<typeof homeOperations>;
