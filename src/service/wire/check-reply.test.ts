/*
 * Checks how `refusalIn` judges replies: undefined means accepted, a text is the reason for a
 * refusal, and an empty text is a refusal without a reason. Each operation marked `confirms` needs
 * a sample of its successful reply, or a place among the unspecified ones. From each sample the
 * tests derive a failed reply and expect it to be refused. A table at the end adds cases that
 * depend on the request, the spelling or the message, also for operations that only read.
 */
import { expect, test } from 'vitest';
import { type OperationName, operations } from '../../contracts/operations';
import { invalidToken } from '../session/logout';
import { refusalIn } from './check-reply';
import { normaliseReply } from './normalise-reply';

/**
 * The classic form of a reply: a list with one row, whose fields tell the outcome.
 */
const rows = (row: object) => ({ DataList: [row] });
/**
 * Wraps a record in a reply whose own code is 1, so a test can have the outer code report success
 * while the record inside says otherwise, as in the `SaveQuizDetails` case below.
 */
const data = (record: object) => ({ code: 1, data: record });
const saved = rows({ FLAG: 1, Msg: 'Success' });
/**
 * Deletions are confirmed by the flag alone, without the message that `saved` has.
 */
const deleted = rows({ FLAG: 1 });
const accepted = { code: 1 };
const stored = { data: { blobPath: 'https://files.example/1.png' } };

/** The reply that confirms each change, by operation. */
const confirmations: Partial<Record<OperationName, unknown>> = {
  AddEditCandidateQualification: saved,
  AddUpdateCandidateBankDetails: rows({ FLAG: 7 }),
  AddUpdateCandidateESICDetails: saved,
  AddUpdateCandidateFamilyMemberDetails: saved,
  AddUpdateCandidateMedicalInsuranceDetails: saved,
  AddUpdateCandidateNominationDetails: saved,
  AddUpdateCandidateOtherIndentityDetails: saved,
  AddUpdateCandidateReferralDetails: saved,
  AddUpdateCandidateVisaDetails: saved,
  AddUpdateEmploymentHistory: saved,
  AddUpdateLanguagesDetails: saved,
  AddUpdateSkillsDetails: saved,
  AddUpdateTrainingAndCertificationDetails: saved,
  UpdateCandidateContactInfo: saved,
  UpdateCandidateEmergencyInfo: saved,
  UpdateCandidateEmploymentInfo: saved,
  UpdateCandidatePersonalInfo: saved,
  UpdateCandidatePostalInfo: saved,
  UpdateCandidateResidentialInfo: saved,
  UpdateCandidateSocialInfo: saved,
  DeleteCandidateFamilyMemberDetails: deleted,
  DeleteCandidateMedicalInsuranceDetails: deleted,
  DeleteCandidateNominationDetails: deleted,
  DeleteCandidateOtherIndentityDetails: deleted,
  DeleteCandidateQualification: deleted,
  DeleteCandidateVisaDetails: deleted,
  DeleteEmploymentHistory: deleted,
  DeleteLanguagesDetails: deleted,
  DeleteSkillsDetails: deleted,
  DeleteTrainingAndCertificationDetails: deleted,
  SaveCandidateNominationDetails: accepted,
  DeleteCandidateNominationDetailsById: accepted,

  SaveOfferedDetails: rows({ Status: 'UPDATEACCEPT' }),
  SaveOfferedWithTrainingDetails: rows({ Status: 'UPDATEACCEPT' }),
  SaveOfferedWithTrainingDetailsNew: rows({ Status: 'UPDATEACCEPT' }),
  RequestForOfferExtension: { DataList: { RequestedOfferExtension: true } },
  CandidateSignature: stored,
  AcceptanceVideo: data({ isUploaded: true }),

  FileHandler: '"scan.pdf"',
  CandidateFileHandler: 'photo.jpg',
  UploadChecklistDocument: rows({ Status: 'INSERTED' }),
  UploadChecklistDocumentEmployee: rows({ Status: 'inserted' }),
  DeleteCheckListDocument: rows({ DeleteStatus: 'Deleted' }),
  DeleteCheckListDocumentEmployee: rows({ DeleteStatus: 'deleted' }),
  SaveDocumentsDetails: rows({ Status: 'SUCCESS' }),
  SaveDocumentsDetailsEmployee: rows({ Status: 'SUCCESS' }),

  UpdateApplicantStage: rows({ UpdateStatus: 'SUCCESS' }),
  SaveSalaryBreakUpStructure: rows({ PayHeadDescription: 'Basic', ComponentAmount: '100' }),
  AppointmentLetterForOnBoarding: rows({ AppointmentLetterUrl: 'https://files.example/1.pdf||x' }),
  CreateJoiningConfirmation: rows({ Message: 'Success' }),
  SaveVerificationForDocuments: rows({ VerificationStatus: 'VERIFIED' }),
  RejectVerificationForDocuments: rows({ VerificationStatus: 'REJECTED' }),
  ImportCandidateData: { Code: 1, JobData: '[{"candidatecode":4711}]' },
  SendSMSToCandidate: { DataList: undefined, Message: 'Success' },

  generate_OTP: rows({ type: 'SMS sent by fallback' }),
  verify_OTP: rows({ type: 'success' }),
  CreateCandidateChatUser: rows({ Response: 'INSERT' }),
  CreateEmployeeChatUser: rows({ Response: 'INSERT' }),
  EmployerLogin: { Code: 1, Table6: '[{"Token":"T"}]' },
  LoginWithQuickPin: data({ authToken: 'T', obApplicantId: '7' }),
  GenerateQuickPinOTP: accepted,
  VerifyQuickPinOTP: accepted,
  SetQuickPin: accepted,
  RefreshToken: data({ refreshToken: 'T' }),
  LogOutFromOnBoarding: rows({ LogOutFromOnBoardingStatus: 'Success' }),
  forgot_password_mobile: { Code: 1, Message: 'Sent' },
  GenerateAadharOtp: rows({ success: true }),
  VerifyAadharOTP: rows({ success: true, AuthToken: 'T' }),
  SaveAuthenticationDetails: rows({ SaveAuthenticationDetailsSaveStatus: 'success' }),

  CheckCandidateDetails: accepted,
  GenerateOTP: accepted,
  VerifyOTP: accepted,
  SaveCandidatePersonalInfo: data({ obApplicantId: 7 }),
  CandidateFile: stored,
  CandidateVideoResume: stored,
  SaveQuizDetails: data({ code: 1 }),
  UploadCheckList: accepted,
  UploadCheckListDocumentMrec: data({ status: 'Inserted' }),
  DeleteCheckListDocumentMrec: data({ status: 'deleted' }),
  SubmitAcknowledgment: accepted,
};

/** The services do not say what they reply to these. */
const unspecified = [
  'sign_in',
  'SendPushNotoficationToCandidate',
  'SendEmailOfferAcceptanceToCandidate',
  'SendEmailUpdateResignationDetailsCandidate',
  'SendEmailConfirmResignationDetailsCandidate',
  'OfferReleaseStatus',
];

/**
 * The samples are checked against this list, which comes from the contracts, so a change that is
 * added there cannot be overlooked here.
 */
const changes = (Object.keys(operations) as OperationName[]).filter((name) => operations[name].confirms);

test('the confirmation of every change is known', () => {
  // Fails in both directions: for a change without a sample, and for a sample whose operation is
  // no longer a change. A name in both lists fails too, because the arrays keep duplicates.
  // Sorting makes the order of the lists irrelevant.
  expect([...Object.keys(confirmations), ...unspecified].sort()).toEqual([...changes].sort());
});

/**
 * None of these confirms anything, so every change must treat them as refused. As they carry no
 * message either, the expected reason is the empty text.
 */
const emptyReplies = [undefined, {}, { DataList: [] }, { DataList: [{}] }, { code: 0 }, { data: {} }];
const reason = 'Try tomorrow';
/**
 * Where each kind of service puts its reason, by the operation's `frame`. `outside` has none, so
 * an operation with that frame cannot have a sample above: the test would expect both an empty
 * text and the reason for the same empty reply.
 */
const refusals = {
  classic: { DataList: undefined, Message: reason },
  hr: { Code: 0, Message: reason },
  micro: { code: 0, message: reason },
  upload: { code: 0, data: [{ errorMessage: reason }] },
  handler: { Message: reason },
  outside: {},
};

/** The same reply if the change has failed. Some replies have no status, so they do not change. */
const failed = (reply: unknown): unknown =>
  JSON.parse(
    JSON.stringify(reply, (field, value) => {
      // The three rules turn a success into a failure by type first, then by field name. `FLAG: 1,
      // Msg: "Success"` becomes `FLAG: 0, Msg: "Failed"`, and `isUploaded: true` becomes false.
      if (value === true) return false;
      // Hits every number, ids included: the reply of `SaveCandidatePersonalInfo` ends up with
      // both its code and its `obApplicantId` as 0.
      if (typeof value === 'number') return 0;
      // Texts change only in fields whose names hint at an outcome. A file name, a `blobPath` or
      // the JSON text in `JobData` stays as it is. A reply that is a bare text has an empty field
      // name at this point, so it does not change either.
      return /status|response|type|msg|message/i.test(field) ? 'Failed' : value;
    }),
  );

test.each(Object.entries(confirmations) as [OperationName, unknown][])('%s', (name, confirmation) => {
  // The request is empty here. Cases in which its fields decide the outcome are in the table
  // below.
  const refusal = (reply: unknown) => refusalIn(name, {}, reply);
  expect(refusal(confirmation)).toBeUndefined();
  expect(emptyReplies.map(refusal)).toEqual(emptyReplies.map(() => ''));
  const failure = failed(confirmation);
  // Works both ways: a reply that `failed` has altered must be refused, and one that it could not
  // alter must still be accepted. The letter from `AppointmentLetterForOnBoarding` is such a case,
  // as its only field is an address.
  expect(refusal(failure) === undefined).toBe(JSON.stringify(failure) === JSON.stringify(confirmation));
  expect(refusal(refusals[operations[name].frame])).toBe(reason);
  // The text for an invalid token must come through unchanged whatever the frame, even for
  // services that normally put their reason elsewhere.
  expect(refusal({ Message: invalidToken })).toBe(invalidToken);
});

// Columns are the operation, its request, the reply and the expected result. The same status can
// be right or wrong depending on the request: "UPDATEACCEPT" confirms an acceptance but not a
// request with `IsReject`. A flag of -1 outweighs the message "Success", which is then not shown
// as a reason. Bank details are also accepted with a text as their flag, or with no flag beside
// "Success".
test.each<[OperationName, object, unknown, string | undefined]>([
  ['SaveOfferedDetails', { IsReject: 1 }, rows({ Status: 'UPDATEACCEPT' }), ''],
  ['SaveOfferedDetails', { IsReject: 1 }, rows({ Status: 'ALREADYUPDATED' }), ''],
  ['SaveOfferedDetails', { IsDiscuss: 1 }, rows({ Status: 'UPDATEDISCUSS' }), undefined],
  ['RequestForOfferExtension', {}, { DataList: { RequestedOfferExtension: false } }, ''],
  ['CreateJoiningConfirmation', {}, { DataList: [], Message: 'Success' }, ''],
  ['SendSMSToCandidate', {}, { Message: 'SMS balance exhausted' }, 'SMS balance exhausted'],
  ['SendSMSToCandidate', {}, normaliseReply({ DataList: ['Sent'] }), undefined],
  ['SendSMSToCandidate', {}, normaliseReply({ DataList: 'Sent' }), undefined],
  ['SendSMSToCandidate', {}, normaliseReply({ DataList: '' }), ''],
  ['SaveSalaryBreakUpStructure', {}, { DataList: [], Message: 'No grade' }, 'No grade'],
  ['SaveQuizDetails', {}, data({ code: 0, message: 'Closed' }), 'Closed'],
  ['SaveCandidatePersonalInfo', {}, { code: 1, message: 'Saved' }, ''],
  ['ImportCandidateData', {}, { Code: 0, JobData: '[{"Message":"Known"}]', Message: 'No' }, 'Known'],
  ['ImportCandidateData', {}, { Code: 0, JobData: 'no JSON', Message: 'Closed' }, 'Closed'],
  ['AddUpdateSkillsDetails', {}, rows({ FLAG: -1, Msg: 'Success' }), ''],
  ['AddUpdateSkillsDetails', {}, rows({ FLAG: 1, Msg: 'SUCCESS' }), undefined],
  ['AddUpdateCandidateBankDetails', {}, rows({ Msg: 'Success' }), undefined],
  ['AddUpdateCandidateBankDetails', {}, rows({ FLAG: 'Updated' }), undefined],
  ['AddUpdateCandidateBankDetails', {}, rows({ FLAG: -1, Msg: 'Success' }), ''],
  ['AddUpdateCandidateOtherIndentityDetails', {}, { Message: 'In use' }, 'In use'],
  ['AddUpdateCandidateReferralDetails', { TransType: 'GetDetails' }, { DataList: [] }, undefined],
  ['AddUpdateCandidateReferralDetails', { TransType: 'GetDetails' }, { Message: 'GetReferral Errors' }, ''],
  ['GetBasicDetails', {}, { Message: 'GetBasicDetails Errors' }, ''],
  ['GetBasicDetails', {}, { Message: 'No Record Found' }, undefined],
  ['GetCheckListm', {}, { code: 0, message: 'Database is busy' }, 'Database is busy'],
  ['GetCheckListm', {}, { code: 0, message: 'No Record Found' }, undefined],
  ['GetStatem', {}, { code: 0, message: 'States not found' }, undefined],
  ['GetStatem', {}, { code: 0, message: 'Service not available' }, 'Service not available'],
  ['GetCheckListm', {}, { code: 0, data: [{ documentId: 7 }], message: 'Old' }, undefined],
  ['GetApplicantInfoMser', {}, { code: 0, data: { errorMessge: 'Locked' } }, 'Locked'],
  ['GetAcceptanceDetails', {}, { code: 0, data: {} }, ''],
  ['FileHandler', {}, 'Invalid file type', ''],
  ['FileHandler', {}, '"File Uploaded FAILED"', ''],
  ['FileHandler', {}, invalidToken, invalidToken],
  ['GetAllCandidateDetails', {}, 'Service is busy', ''],
])('%s %o: %o is refused because "%s"', (name, request, reply, expected) => {
  // For operations that read, "No Record Found" or "States not found" is an empty result and thus
  // accepted, while "Database is busy" is a refusal. Code 0 does no harm if the list has rows.
  // Bare texts such as "Invalid file type" are refused without being passed on as a reason, except
  // the one for an invalid token.
  expect(refusalIn(name, request, reply)).toBe(expected);
});
