// A message to candidates, sent as a push notification and by SMS, each only once.
import type { CandidateListRow } from '../../contracts/candidates';
import { attemptSilently } from '../../service/wire/attempt';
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

/** Any reply confirms that the message was sent, except for an empty list of SMS recipients. */
const senders: Record<Channel, (notice: Notice, options: CallOptions) => Promise<boolean | undefined>> = {
  async push(notice, options) {
    const request = { DeviceIDList: devicesOf(notice).join(), NotificationMessage: notice.text };
    return (await classic('SendPushNotoficationToCandidate', request, options)) && true;
  },
  async sms({ people, text }, options) {
    const request = { CandidateID: people.map(({ CandidateID }) => CandidateID).join(), MsgBody: text };
    const reply = await classic('SendSMSToCandidate', request, options);
    return reply && reply.DataList?.length !== 0;
  },
};

/** Returns the channels that were not confirmed, or `undefined` if the user has already seen another error. */
export async function send(notice: Notice): Promise<readonly Channel[] | undefined> {
  const message = JSON.stringify([notice.text, notice.people.map(({ CandidateID }) => CandidateID)]);
  if (notice.sent.message !== message) notice.sent = { message, channels: [] };
  const wanted = { push: devicesOf(notice).length > 0, sms: notice.sms };
  const unconfirmed: Channel[] = [];
  for (const channel of ['push', 'sms'] as const) {
    if (!wanted[channel] || notice.sent.channels.includes(channel)) continue;
    const sent = await sendBy(senders[channel], notice);
    if (sent === undefined) return undefined;
    if (sent) notice.sent = { message, channels: [...notice.sent.channels, channel] };
    else unconfirmed.push(channel);
  }
  return unconfirmed;
}

/** Returns false if the request failed. */
async function sendBy(sender: (typeof senders)[Channel], notice: Notice): Promise<boolean | undefined> {
  const { reply: sent, failed } = await attemptSilently((silent) => sender(notice, silent));
  return failed ? false : sent;
}
