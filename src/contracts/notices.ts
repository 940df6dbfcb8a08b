// Messages from HR to candidates, by SMS and as push notifications. Ids are separated by commas.
import { anyReply, type ClassicReply, classic, hrIdentity, isSuccess } from './operation';

interface SentMessage {
  Status: string;
}

/** Any content of `DataList` means that it was sent. Texts are undefined by now, see `normaliseReply`. */
function isSent(_row: object, _request: object, reply: ClassicReply<(SentMessage | undefined)[]>): boolean {
  const { DataList, Message = 'DataList' in reply ? 'Success' : '' } = reply;
  return DataList ? DataList.some((row) => !row || Object.keys(row).length > 0) : isSuccess(Message);
}

export const noticeOperations = {
  SendSMSToCandidate: classic<{ CandidateID: string; MsgBody: string }, SentMessage[]>(
    isSent,
    '_server',
    hrIdentity,
  ),
  SendPushNotoficationToCandidate: classic<
    { DeviceIDList: string; NotificationMessage: string },
    { Status: string }[]
  >(anyReply, '_server', { ...hrIdentity, plain: true }),
};
