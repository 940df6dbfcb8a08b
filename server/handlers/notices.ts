// Messages from HR to candidates. They are not delivered but shown on the "Sent messages" page.
import type { noticeOperations } from '../../src/contracts/notices';
import type { Call, Handlers } from '../call';
import type { Candidate } from '../data/candidates';
import { type SentNotice, sentNotices } from '../data/notices';
import { deviceOf, idsOf } from '../data/roster';

export const noticeHandlers = {
  // People without a mobile number are dropped before delivery. If nobody remains, the reply is an
  // empty DataList.
  SendSMSToCandidate({ CandidateID, MsgBody }, call) {
    const people = findRecipients(call, CandidateID, (candidate) => idsOf(candidate).CandidateID);
    return deliver(call, { way: 'SMS', text: MsgBody, people: people.filter(({ mobile }) => mobile) });
  },

  // The reply is an empty object whether or not anything was recorded, so the result of deliver is
  // ignored.
  SendPushNotoficationToCandidate({ DeviceIDList, NotificationMessage }, call) {
    const people = findRecipients(call, DeviceIDList, deviceOf);
    deliver(call, { way: 'Notification', text: NotificationMessage, people });
    return {};
  },
} satisfies Handlers<typeof noticeOperations>;

function findRecipients(
  { store, employer: { company } }: Call,
  ids: string,
  idOf: (candidate: Candidate) => string,
): Candidate[] {
  // The ids arrive as one text: "12,,15" gives 12 and 15, and repeated ids count once. Recipients
  // come back in the order of the store, and ids that are unknown or belong to another company are
  // silently left out.
  const wanted = new Set(String(ids).split(',').filter(Boolean));
  return store.candidates.filter((candidate) => candidate.company === company && wanted.has(idOf(candidate)));
}

function deliver({ store, now }: Call, notice: Omit<SentNotice, 'at'>) {
  if (!notice.people.length || !notice.text) return { DataList: [] };
  // The newest notice goes to the front of the list.
  sentNotices(store).unshift({ ...notice, at: now });
  return { DataList: [{ Status: 'SUCCESS' }] };
}
