// Sends the requests and files of job applicants, who have no login. Like the other frames, both functions resolve with
// the result, or with nothing once the failure has been shown.
//
//   const reply = await recruitmentCall('AttributesByRequisitionId', { ...currentJob(), obApplicantId }, { view });
//   const fileName = await uploadToRecruitment('CandidateVideoResume', { FileObject });
import { showAlert } from '../../app/notices';
import type { PopupOptions } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import type { JobDescription } from '../../contracts/login';
import type { MicroName, Reply, Request } from '../../contracts/operations';
import { ajaxErrorCall } from './errors';
import { type CallOptions, micro } from './frames';
import type { RequestError } from './http';
import { type UploadOptions, upload } from './upload';

/** The job that the applicant applies for. Outside production, a deployment's test values are the default. */
export function currentJob(): { subscriptionName: string; requisitionId: string } {
  const { subscriptionName, requisitionID } = sessionVars.mRecruitment?.params ?? {};
  const test = settings.production_mode ? undefined : deployment.testValues;
  return {
    subscriptionName: subscriptionName || test?.subscriptionName || '',
    requisitionId: requisitionID || test?.requisitionId || '',
  };
}

/** The company's settings for applications for this job. */
export const jobSettings = (): JobDescription => sessionVars.mRecruitment?.config ?? {};

/** The applicant's id at the recruitment service. */
export function applicantId(): string {
  return currentUser()?.get('obApplicantId') || '';
}

/** For applicants, there is one text for all failures without a reason. */
export const showFailure = (error: RequestError, options?: PopupOptions): void =>
  ajaxErrorCall({ ...error, reason: error.reason ?? '' }, options);

export function recruitmentCall<Name extends MicroName>(
  name: Name,
  request: Request<Name>,
  options: CallOptions = {},
): Promise<Reply<Name> | undefined> {
  return micro(name, request, {
    offline: () => showAlert('netErr'),
    failed: (error) => showFailure(error),
    ...options,
  });
}

/** Returns the name under which the file is stored. */
export async function uploadToRecruitment<Name extends 'CandidateVideoResume' | 'UploadCheckList'>(
  name: Name,
  parts: Request<Name>,
  options: UploadOptions = {},
): Promise<string | undefined> {
  return (await upload(name, parts, options))?.data?.fileName;
}
