// Messages from HR to candidates, by SMS and as push notifications. Ids are separated by commas.
import { classic, hrIdentity } from './operation';

export const noticeOperations = {
  /** A row in the reply means that it was sent. */
  SendSMSToCandidate: classic<{ CandidateID: string; MsgBody: string }, { Status: string }[]>(
    '_server',
    hrIdentity,
  ),
  SendPushNotoficationToCandidate: classic<
    { DeviceIDList: string; NotificationMessage: string },
    { Status: string }[]
  >('_server', { ...hrIdentity, plain: true }),
};
