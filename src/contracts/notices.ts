// A message from HR to candidates, by SMS and to the application on their phones. Ids are joined by commas.
import { classic, hrIdentity } from './operation';

export const noticeOperations = {
  /** A row says that it has been sent. */
  SendSMSToCandidate: classic<{ CandidateID: string; MsgBody: string }, { Status: string }[]>(
    '_server',
    hrIdentity,
  ),
  SendPushNotoficationToCandidate: classic<
    { DeviceIDList: string; NotificationMessage: string },
    { Status: string }[]
  >('_server', { ...hrIdentity, plain: true }),
};
