// A message to candidates, sent as a push notification and by SMS, each only once.
import type { CandidateListRow } from '../../contracts/candidates';
import { attempt } from '../../service/wire/attempt';
import { type CallOptions, classic } from '../../service/wire/frames';

export type Channel = 'push' | 'sms';

export interface Notice {
  text: string;
  sms: boolean;
  people: readonly CandidateListRow[];
  /** Were among them, until somebody moved them to another stage. */
  left: readonly CandidateListRow[];
  /** The channels by which this text has already been sent to these people. */
  sent: { text: string; to: readonly string[]; channels: readonly Channel[] };
}

export const newNotice = (): Notice => ({
  text: '',
  sms: true,
  people: [],
  left: [],
  sent: { text: '', to: [], channels: [] },
});

const idOf = ({ CandidateID }: CandidateListRow): string => String(CandidateID);

/** Leaves out everybody who is not on the list any more. Returns false if nobody is missing. */
export function follow(notice: Notice, list: ReadonlyMap<string, CandidateListRow>): boolean {
  const left = notice.people.filter((person) => !list.has(idOf(person)));
  if (!left.length) return false;
  notice.people = notice.people.filter((person) => list.has(idOf(person)));
  notice.left = [...notice.left, ...left];
  return true;
}

/** Counts the people without the app on a phone and, if an SMS is sent too, without a mobile number. */
export function countUnreachable({ people, sms }: Pick<Notice, 'people' | 'sms'>): number {
  return people.filter(({ DeviceID, Mobile }) => !DeviceID && !(sms && Mobile)).length;
}

const devicesOf = ({ people }: Notice): string[] => people.map(({ DeviceID }) => DeviceID).filter(Boolean);

const senders: Record<Channel, (notice: Notice, options: CallOptions) => Promise<object | undefined>> = {
  push(notice, options) {
    const request = { DeviceIDList: devicesOf(notice).join(), NotificationMessage: notice.text };
    return classic('SendPushNotoficationToCandidate', request, options);
  },
  sms({ people, text }, options) {
    const request = { CandidateID: people.map(({ CandidateID }) => CandidateID).join(), MsgBody: text };
    return classic('SendSMSToCandidate', request, options);
  },
};

/** Returns the channels that failed and why, or `undefined` if the user has already seen another error. */
export async function send(
  notice: Notice,
): Promise<{ unconfirmed: readonly Channel[]; reason?: string } | undefined> {
  const { text, sent } = notice;
  const to = notice.people.map(idOf);
  if (sent.text !== text || to.some((id) => !sent.to.includes(id))) notice.sent = { text, to, channels: [] };
  const wanted = { push: devicesOf(notice).length > 0, sms: notice.sms };
  const unconfirmed: Channel[] = [];
  let reason: string | undefined;
  for (const channel of ['push', 'sms'] as const) {
    if (!wanted[channel] || notice.sent.channels.includes(channel)) continue;
    const { reply, error } = await attempt((failed) => senders[channel](notice, { failed }));
    if (reply) notice.sent = { ...notice.sent, channels: [...notice.sent.channels, channel] };
    else if (!error) return undefined;
    else {
      unconfirmed.push(channel);
      reason ||= error.reason;
    }
  }
  return { unconfirmed, reason };
}
