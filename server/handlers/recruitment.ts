// Applications for open positions: verification of the contact, personal details, acknowledgment and status.
import type {
  Contact,
  FieldValue,
  recruitmentOperations,
  StageStatus,
} from '../../src/contracts/recruitment';
import { type Call, type Handlers, Refusal } from '../call';
import {
  applicationForm,
  attributes,
  fitAttributes,
  fitsForm,
  hasSecondLanguage,
  masters,
} from '../data/application-form';
import {
  applicationOf,
  contactOf,
  findVisit,
  openVisit,
  saveApplication,
  visitsOf,
} from '../data/applications';
import { fullName } from '../data/names';
import { requisitions } from '../data/requisitions';
import { findCompany } from '../data/store';
import { requestCode, useCode } from '../one-time-codes';
import { photoOf } from '../photos';
import { issueBearer, openSession } from '../sessions';
import { isDocumentMissing } from './documents';
import { prefillPersonalDetails } from './kit-about-me';

/**
 * Leads a person from an advertised job to a submitted application. CheckCandidateDetails requests
 * a code and opens a visit, VerifyOTP marks that visit as verified, and SaveCandidatePersonalInfo
 * turns it into an application with a candidate and a session. The acknowledgment and status
 * handlers then work with the applicant of the call instead of a visit. Company and job id are
 * looked up together here, so an id that belongs to another company's job is refused.
 */
function findRequisition(subscription: unknown, requisitionId: unknown) {
  const code = String(subscription).toUpperCase();
  const found = requisitions.find(({ company, id }) => company === code && id === String(requisitionId));
  if (!found) throw new Refusal('Job description not found.');
  return found;
}

/**
 * An unknown company is refused here, but an unusable contact is not: CheckCandidateDetails tests
 * for it itself.
 */
function personOf({ store }: Call, subscription: string, contact: Pick<Contact, 'mobileNumber' | 'emailId'>) {
  const company = findCompany(store, subscription);
  if (!company) throw new Refusal('Subscription Name Not Found');
  return { company, contact: contactOf(contact) };
}

/**
 * Codes are requested and used under this key, so both sides must build it in the same way. It
 * includes the company, which keeps codes for one contact at two companies apart.
 */
const codeOwner = ({ company, contact }: ReturnType<typeof personOf>) =>
  `${company.code}/${contact} application`;

/** Personal details are only available after the one-time password has been verified. */
function verifiedVisit({ store, now }: Call, id: string) {
  const visit = findVisit(store, now, id);
  // A visit that is not found and one that is not verified get the same refusal.
  if (!visit?.verified) throw new Refusal('Invalid Token');
  return visit;
}

/** New applicants have no id yet, but their details contain the contact that they have verified. */
function newVisit(call: Call, subscription: string, fields: readonly FieldValue[]) {
  const contacts = fields.filter(({ fieldName }) => ['Mobile', 'EmailId'].includes(fieldName));
  // Each value is passed as both number and address, because the field name is dropped by now. All
  // visits of the matching contacts are gathered before one is chosen.
  const visits = contacts.flatMap(({ value }) =>
    visitsOf(call.store, personOf(call, subscription, { mobileNumber: value, emailId: value })),
  );
  // A visit with an id belongs to an applicant who is already known and has to come through
  // verifiedVisit with that id.
  const visit = visits.find(({ verified, id }) => verified && !id);
  if (!visit) throw new Refusal('Invalid Token');
  return visit;
}

export const recruitmentHandlers = {
  CheckCandidateDetails({ subscriptionName, requisitionId, mobileNumber, emailId }, call) {
    // The id is taken from the requisition found, not from the request, so the visit refers to the
    // stored form.
    const { id: requisition } = findRequisition(subscriptionName, requisitionId);
    const person = personOf(call, subscriptionName, { mobileNumber, emailId });
    // The code comes before the visit: if it is not granted, no visit is opened.
    if (!person.contact || !requestCode(call, codeOwner(person))) return { code: 0 };
    const { id, token } = openVisit(call.store, call.now, person, requisition);
    // Spreading an empty id adds nothing, so obApplicantId is absent from the reply for new
    // applicants.
    return { code: 1, data: { ...(id && { obApplicantId: id }), oTPToken: token } };
  },

  GenerateOTP({ subscriptionName, mobileNumber, emailId }, call) {
    const person = personOf(call, subscriptionName, { mobileNumber, emailId });
    // Another code is requested only for a contact that has a visit, thus after
    // CheckCandidateDetails. With no visits the length 0 stops the expression before requestCode.
    const isSent = visitsOf(call.store, person).length && requestCode(call, codeOwner(person));
    return { code: isSent ? 1 : 0 };
  },

  VerifyOTP({ subscriptionName, obApplicantId, mobileNumber, emailId, otpToken, verificationCode }, call) {
    const person = personOf(call, subscriptionName, { mobileNumber, emailId });
    // One person can have several visits, so both the id and the token must match.
    const visit = visitsOf(call.store, person).find(
      ({ id, token }) => id === obApplicantId && token === otpToken,
    );
    // The code is tried only after a visit has matched; a wrong token never reaches useCode.
    if (!visit || !useCode(call, codeOwner(person), verificationCode)) return { code: 0 };
    // verifiedVisit and newVisit depend on this flag later, so it is set on the visit itself.
    visit.verified = true;
    return { code: 1 };
  },

  AttributesByRequisitionId({ subscriptionName, requisitionId, obApplicantId }, call) {
    // Called for its refusal only; the attributes are the same for each job.
    findRequisition(subscriptionName, requisitionId);
    if (obApplicantId) verifiedVisit(call, obApplicantId);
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
    data: masters as Record<string, []>,
  }),

  // A visit without a saved application gives an empty list. The fields are copied, so the reply
  // does not share the stored array.
  CandidatePersonalInfo: ({ obApplicantId }, call) => ({
    code: 1,
    data: [...(verifiedVisit(call, obApplicantId).application?.fields ?? [])],
  }),

  SaveCandidatePersonalInfo({ subscriptionName, requisitionId, obApplicantId, ...details }, call) {
    const { store, now } = call;
    const { fieldData: fields, candidateAttributes: attributes } = details;
    const position = findRequisition(subscriptionName, requisitionId);
    // Both checks come before the visit is looked up, so incomplete details change nothing.
    if (!fitsForm(subscriptionName, fields) || !fitAttributes(attributes))
      throw new Refusal('These details are not complete');
    // Known applicants are found by their id, new ones by the verified contact among their fields.
    const visit = obApplicantId
      ? verifiedVisit(call, obApplicantId)
      : newVisit(call, subscriptionName, fields);
    const { id, company, application } = saveApplication(store, now, visit, position, { fields, attributes });
    const { candidate } = application;
    // Uses the candidate that saveApplication has just returned, so it cannot move above that
    // call.
    prefillPersonalDetails({ store, candidate }, fields);
    // Ties the session to this candidate and company. The refresh token is then issued for the
    // same session whose token is returned as authToken.
    const session = openSession(store, now, { company, candidate });
    return {
      code: 1,
      data: {
        obApplicantId: id,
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

  SubmitAcknowledgment(_request, call) {
    const { store, applicant } = call;
    const application = applicationOf(store, applicant);
    // The acknowledgment is accepted once, which also keeps the stage from being touched by a
    // second submission.
    if (application.acknowledged) throw new Refusal('You have already applied');
    // A resume, a photo and the required documents must all be there before the application counts
    // as submitted.
    if (!application.resume || !photoOf(call).name || isDocumentMissing(store, applicant))
      throw new Refusal('Your application is not complete');
    application.acknowledged = true;
    // The stage is only ever raised: 50 becomes 60, while 70 stays 70.
    if (applicant.stageId < 60) applicant.stageId = 60;
    return { code: 1, message: `Thank you! ${applicant.company.name} has received your application.` };
  },

  ApplicationStageStatus: (_request, call) => ({ code: 1, data: applicationStatus(call) }),
} satisfies Handlers<typeof recruitmentOperations>;

/**
 * Each stage counts as reached from its number upwards. A stageId of 80 marks Application,
 * Interview and Selection as true and Offer as false.
 */
const stages: readonly [name: string, from: number][] = [
  ['Application', 60],
  ['Interview', 70],
  ['Selection', 80],
  ['Offer', 90],
];

function applicationStatus({ store, applicant }: Call): StageStatus {
  const { designation, stageId, offerStatus, company } = applicant;
  const { requisition } = applicationOf(store, applicant);
  // The requisition may not be found, so the fields below fall back to the applicant's designation
  // and full-time work, and the experience range stays undefined.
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
