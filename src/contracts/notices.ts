// Messages from HR to candidates, by SMS and as push notifications. Ids are separated by commas.
import { anyReply, classic, hrIdentity } from './operation';

export const noticeOperations = {
  /** Any row means that it was sent. */
  SendSMSToCandidate: classic<{ CandidateID: string; MsgBody: string }, { Status: string }[]>(
    (row, _request, { DataList, Message }) =>
      Object.keys(row).length > 0 || (!DataList && Message === 'Success'),
    '_server',
    hrIdentity,
  ),
  SendPushNotoficationToCandidate: classic<
    { DeviceIDList: string; NotificationMessage: string },
    { Status: string }[]
  >(anyReply, '_server', { ...hrIdentity, plain: true }),
};
