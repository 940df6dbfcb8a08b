// The frame of an application for a job: requests and files of somebody who has no login. Like the other frames both
// resolve with what came of it, or with nothing once the failure has been shown.
//
//   const reply = await recruitmentCall('AttributesByRequisitionId', { ...currentJob(), obApplicantId }, { view });
//   const sent = await uploadToRecruitment('CandidateFile', { UploadType: 'CandidateResume', FileObject });
import { showAlert } from '../../app/notices';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import type { JobDescription } from '../../contracts/login';
import type { MicroServiceReply } from '../../contracts/operation';
import type { MicroName, Reply, Request } from '../../contracts/operations';
import type { recruitmentOperations } from '../../contracts/recruitment';
import type { recruitmentFileOperations } from '../../contracts/recruitment-files';
import { type CallOptions, micro } from './frames';
import type { RequestError } from './http';
import { outcomeOf, type Sent, type UploadOptions, upload } from './upload';

type RecruitmentName = keyof typeof recruitmentOperations | keyof typeof recruitmentFileOperations;

/** The job that somebody applies for. A deployment's test values stand in outside production only. */
export function currentJob(): { subscriptionName: string; requisitionId: string } {
  const { subscriptionName, requisitionID } = sessionVars.mRecruitment?.params ?? {};
  const test = settings.production_mode ? undefined : deployment.testValues;
  return {
    subscriptionName: subscriptionName || test?.subscriptionName || '',
    requisitionId: requisitionID || test?.requisitionId || '',
  };
}

/** What the job's company wants of its applicants. */
export const jobSettings = (): JobDescription => sessionVars.mRecruitment?.config ?? {};

/** As the recruitment service knows the applicant. */
export function applicantId(): string {
  return currentUser()?.get('obApplicantId') || '';
}

export function recruitmentCall<Name extends RecruitmentName & MicroName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  return micro(name, request, {
    offline: () => showAlert('netErr'),
    failed: tellFailure,
    ...options,
  });
}

/** A refusal comes with its reason. */
function tellFailure({ status, responseJSON }: RequestError): void {
  const { message = '' } = (status === 200 && (responseJSON as MicroServiceReply)) || {};
  showAlert(message ? { text: message } : 'somethingwentwrong');
}

export async function uploadToRecruitment<
  Name extends 'CandidateFile' | 'CandidateVideoResume' | 'UploadCheckList',
>(name: Name, parts: Request<Name>, options: UploadOptions = {}): Promise<Sent | undefined> {
  const reply = await upload(name, parts, options);
  return reply && outcomeOf(reply);
}
