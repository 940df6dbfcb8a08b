// Applications for open positions: verification of the contact, personal details, acknowledgment and status.
import type { Contact, recruitmentOperations, StageStatus } from '../../src/contracts/recruitment';
import { type Call, type Handlers, Refusal } from '../call';
import { applicationForm, attributes, crews, hasSecondLanguage } from '../data/application-form';
import { applicationOf, findVisit, openVisit, saveApplication, type Visit } from '../data/applications';
import { commonMaster } from '../data/common-master';
import { fullName } from '../data/names';
import { requisitions } from '../data/requisitions';
import { findCompany } from '../data/store';
import { requestCode, useCode } from '../one-time-codes';
import { issueBearer, openSession } from '../sessions';
import { prefillPersonalDetails } from './kit-about-me';

function findRequisition(subscription: unknown, requisitionId: unknown) {
  const code = String(subscription).toUpperCase();
  const found = requisitions.find(({ company, id }) => company === code && id === String(requisitionId));
  if (!found) throw new Refusal('Job description not found.');
  return found;
}

const codeOwner = ({ company, contact }: Visit) => `${company.code}/${contact} application`;

/** Personal details are only available after the one-time password has been verified. */
function verifiedVisit({ store, now }: Call, id: unknown): Visit {
  const visit = findVisit(store, now, id);
  if (!visit?.verified) throw new Refusal('Invalid Token');
  return visit;
}

export const recruitmentHandlers = {
  CheckCandidateDetails({ subscriptionName, requisitionId, ...contact }, call) {
    const { id: requisition } = findRequisition(subscriptionName, requisitionId);
    const company = findCompany(call.store, subscriptionName);
    const given: Contact = { ...contact, isMobile: !!contact.mobileNumber };
    if (!company || !(given.mobileNumber || given.emailId))
      throw new Refusal('Please enter a mobile number or email address');
    const visit = openVisit(call.store, call.now, { company, requisition, contact: given });
    if (!requestCode(call, codeOwner(visit))) throw new Refusal('You have exceeded limit for otp.');
    return { code: 1, data: { obApplicantId: visit.id, oTPToken: visit.token } };
  },

  GenerateOTP({ obApplicantId }, call) {
    const visit = findVisit(call.store, call.now, obApplicantId);
    if (!visit || !requestCode(call, codeOwner(visit)))
      return { code: 0, message: 'The one-time password could not be sent' };
    return { code: 1, message: 'OTP has been sent' };
  },

  VerifyOTP({ obApplicantId, otpToken, verificationCode }, call) {
    const visit = findVisit(call.store, call.now, obApplicantId);
    // The client repeats the request if the reply was lost, so a verified visit needs no new code.
    const isVerified =
      visit &&
      visit.token === otpToken &&
      (visit.verified || useCode(call, codeOwner(visit), verificationCode));
    if (!isVerified) return { code: 0, message: 'Entered OTP is invalid' };
    visit.verified = true;
    return { code: 1, message: 'OTP verified' };
  },

  AttributesByRequisitionId({ subscriptionName, requisitionId, obApplicantId }, call) {
    findRequisition(subscriptionName, requisitionId);
    verifiedVisit(call, obApplicantId);
    return { code: 1, data: attributes };
  },

  GetSecondaryLanguage: ({ subscriptionName }, { origin }) => ({
    code: 1,
    data: hasSecondLanguage(subscriptionName)
      ? { languageFileURL: `${origin}/languages/hindi.json`, appLanguageId: '3', shortName: 'hindi' }
      : {},
  }),

  GetProfileFieldConfigNew: ({ subscriptionName }) => ({ code: 1, data: applicationForm(subscriptionName) }),

  GetCommonMasterm: () => ({
    code: 1,
    data: { ...commonMaster, Crew: crews } as object as Record<string, []>,
  }),

  CandidatePersonalInfo: ({ obApplicantId }, call) => ({
    code: 1,
    data: [...(verifiedVisit(call, obApplicantId).application?.fields ?? [])],
  }),

  SaveCandidatePersonalInfo(request, call) {
    const { store, now } = call;
    const visit = verifiedVisit(call, request.obApplicantId);
    const position = findRequisition(request.subscriptionName, request.requisitionId);
    const { candidate } = saveApplication(store, now, visit, position, {
      fields: request.fieldData,
      attributes: request.candidateAttributes,
    });
    prefillPersonalDetails({ store, candidate }, request.fieldData);
    const session = openSession(store, now, { company: visit.company, candidate });
    return {
      code: 1,
      data: {
        obApplicantId: visit.id,
        requisitionId: position.id,
        refreshToken: issueBearer(store, now, session),
        authToken: session.token,
      },
    };
  },

  AcknowledgmentDetails: (_request, { applicant: { company } }) => ({
    code: 1,
    data: {
      acknowledgmentText:
        `The information that I have given to ${company.name} is true and complete. ${company.name} may store it until ` +
        'one year after the end of this application.',
    },
  }),

  SubmitAcknowledgment(_request, { store, applicant }) {
    applicationOf(store, applicant).acknowledged = true;
    if (applicant.stageId < 60) applicant.stageId = 60;
    const { company, id } = applicant;
    const message = `Thank you! ${company.name} has received your application. To check its status, log in with ${company.code} and ${id}.`;
    return { code: 1, message };
  },

  ApplicationStageStatus: (_request, call) => ({ code: 1, data: applicationStatus(call) }),
} satisfies Handlers<typeof recruitmentOperations>;

const stages: readonly [name: string, from: number][] = [
  ['Application', 60],
  ['Interview', 70],
  ['Selection', 80],
  ['Offer', 90],
];

function applicationStatus({ store, applicant }: Call): StageStatus {
  const { designation, stageId, offerStatus, company } = applicant;
  const { requisition } = applicationOf(store, applicant);
  const position = requisitions.find(({ company: code, id }) => code === company.code && id === requisition);
  return {
    candidateDetails: {
      candidateFullName: fullName(applicant),
      designation,
      employmentType: position?.employementType ?? 'Full time',
      requisitionTitle: position?.requisitionTitle ?? designation,
      minExperience: position?.experience[0],
      maxExperience: position?.experience[1],
      isSelected: offerStatus !== 'Rejected',
    },
    applicationStageDetails: stages.map(([applicationStageName, from]) => ({
      applicationStageName,
      status: stageId >= from,
    })),
  };
}
