// A message to candidates: whom it reaches, and the ways that it takes, each only once.
import type { CandidateListRow } from '../../contracts/candidates';
import { type CallOptions, classic } from '../../service/wire/frames';

export type Way = 'push' | 'sms';

export interface Notice {
  text: string;
  sms: boolean;
  people: readonly CandidateListRow[];
  /** What has gone out already of the same message to the same people. */
  gone: { message: string; ways: readonly Way[] };
}

export const newNotice = (): Notice => ({
  text: '',
  sms: true,
  people: [],
  gone: { message: '', ways: [] },
});

/** Who has neither the application on a phone nor, where an SMS goes out too, a number. */
export function unreached({ people, sms }: Pick<Notice, 'people' | 'sms'>): number {
  return people.filter(({ DeviceID, Mobile }) => !DeviceID && !(sms && Mobile)).length;
}

const devicesOf = ({ people }: Notice): string[] => people.map(({ DeviceID }) => DeviceID).filter(Boolean);

/** Both are confirmed by any answer, but for an empty list of those who have been sent an SMS. */
const roads: Record<Way, (notice: Notice, options: CallOptions) => Promise<boolean | undefined>> = {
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

/** The ways that nobody has confirmed; nothing when the user has been told of another trouble. */
export async function send(notice: Notice): Promise<readonly Way[] | undefined> {
  const message = JSON.stringify([notice.text, notice.people.map(({ CandidateID }) => CandidateID)]);
  if (notice.gone.message !== message) notice.gone = { message, ways: [] };
  const wanted = { push: devicesOf(notice).length > 0, sms: notice.sms };
  const unconfirmed: Way[] = [];
  for (const way of ['push', 'sms'] as const) {
    if (!wanted[way] || notice.gone.ways.includes(way)) continue;
    const sent = await attempt(roads[way], notice);
    if (sent === undefined) return undefined;
    if (sent) notice.gone = { message, ways: [...notice.gone.ways, way] };
    else unconfirmed.push(way);
  }
  return unconfirmed;
}

async function attempt(road: (typeof roads)[Way], notice: Notice): Promise<boolean | undefined> {
  let failed = false;
  const note = () => {
    failed = true;
  };
  const sent = await road(notice, { failed: note, offline: note });
  return failed ? false : sent;
}
