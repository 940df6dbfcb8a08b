// A message to candidates, sent as a push notification and by SMS, each only once.
import type { CandidateListRow } from '../../contracts/candidates';
import { attempt } from '../../service/wire/attempt';
import { type CallOptions, classic } from '../../service/wire/frames';

export type Channel = 'push' | 'sms';

export interface Notice {
  text: string;
  sms: boolean;
  people: readonly CandidateListRow[];
  /** The channels by which this message has already been sent to these people. */
  sent: { message: string; channels: readonly Channel[] };
}

export const newNotice = (): Notice => ({
  text: '',
  sms: true,
  people: [],
  sent: { message: '', channels: [] },
});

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
  const message = JSON.stringify([notice.text, notice.people.map(({ CandidateID }) => CandidateID)]);
  if (notice.sent.message !== message) notice.sent = { message, channels: [] };
  const wanted = { push: devicesOf(notice).length > 0, sms: notice.sms };
  const unconfirmed: Channel[] = [];
  let reason: string | undefined;
  for (const channel of ['push', 'sms'] as const) {
    if (!wanted[channel] || notice.sent.channels.includes(channel)) continue;
    const { reply, error } = await attempt((failed) => senders[channel](notice, { failed }));
    if (reply) notice.sent = { message, channels: [...notice.sent.channels, channel] };
    else if (!error) return undefined;
    else {
      unconfirmed.push(channel);
      reason ||= error.reason;
    }
  }
  return { unconfirmed, reason };
}
