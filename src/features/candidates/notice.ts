// A message to candidates, sent as a push notification and by SMS, each only once.
import type { CandidateListRow } from '../../contracts/candidates';
import { attempt } from '../../service/wire/attempt';
import { type CallOptions, classic } from '../../service/wire/frames';

export type Channel = 'push' | 'sms';

export interface Notice {
  text: string;
  sms: boolean;
  people: readonly CandidateListRow[];
  /** The ids of those for whom the text was written. */
  writtenFor: readonly string[];
  /** Were among them, until somebody moved them to another stage. */
  left: readonly CandidateListRow[];
  /** Who has already been sent this text, and by which channel. */
  sent: { text: string; to: readonly string[] };
}

export const newNotice = (): Notice => ({
  text: '',
  sms: true,
  people: [],
  writtenFor: [],
  left: [],
  sent: { text: '', to: [] },
});

export const idOf = ({ CandidateID }: CandidateListRow): string => String(CandidateID);

/**
 * Takes the people's latest rows from the list, because somebody may have a new phone, and leaves out everybody who is
 * not on it any more. Returns false if nobody is missing.
 */
export function follow(notice: Notice, list: ReadonlyMap<string, CandidateListRow>): boolean {
  const left = notice.people.filter((person) => !list.has(idOf(person)));
  notice.people = notice.people.flatMap((person) => list.get(idOf(person)) ?? []);
  if (!left.length) return false;
  notice.left = [...notice.left, ...left];
  return true;
}

const channelsOf = ({ sms }: Pick<Notice, 'sms'>): readonly Channel[] => (sms ? ['push', 'sms'] : ['push']);

/** Not everybody has the app on a phone, or a mobile number. */
const isReachable = ({ DeviceID, Mobile }: CandidateListRow, channel: Channel): boolean =>
  !!(channel === 'push' ? DeviceID : Mobile);

export function countUnreachable(notice: Pick<Notice, 'people' | 'sms'>): number {
  const channels = channelsOf(notice);
  return notice.people.filter((person) => !channels.some((channel) => isReachable(person, channel))).length;
}

type Send = (people: Notice['people'], text: string, options: CallOptions) => Promise<object | undefined>;

const senders: Record<Channel, Send> = {
  push(people, NotificationMessage, options) {
    const DeviceIDList = people.map(({ DeviceID }) => DeviceID).join();
    return classic('SendPushNotoficationToCandidate', { DeviceIDList, NotificationMessage }, options);
  },
  sms(people, MsgBody, options) {
    const CandidateID = people.map(idOf).join();
    return classic('SendSMSToCandidate', { CandidateID, MsgBody }, options);
  },
};

/** Returns the channels that failed and why, or `undefined` if the user has already seen another error. */
export async function send(
  notice: Notice,
): Promise<{ unconfirmed: readonly Channel[]; reason?: string } | undefined> {
  const { text, people } = notice;
  if (notice.sent.text !== text) notice.sent = { text, to: [] };
  const unconfirmed: Channel[] = [];
  let reason: string | undefined;
  for (const channel of channelsOf(notice)) {
    const done = new Set(notice.sent.to);
    const keyOf = (person: CandidateListRow) => `${channel} ${idOf(person)}`;
    const to = people.filter((person) => isReachable(person, channel) && !done.has(keyOf(person)));
    if (!to.length) continue;
    const { reply, error } = await attempt((failed) => senders[channel](to, text, { failed }));
    if (reply) notice.sent = { text, to: [...done, ...to.map(keyOf)] };
    else if (!error) return undefined;
    else {
      unconfirmed.push(channel);
      reason ||= error.reason;
    }
  }
  return { unconfirmed, reason };
}
