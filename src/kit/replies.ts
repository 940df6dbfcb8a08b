// How the sections read the servers' replies.
import { currentRecord } from '../app/person';
import type { ClassicReply } from '../contracts/operation';
import type { CallOptions } from '../service/wire/frames';

type Load<Reply> = (call: CallOptions) => Promise<Reply | undefined>;

/** Several kinds read one reply: this one reads the list of that name. */
export const listIn =
  <Data extends object, Name extends keyof Data>(load: Load<ClassicReply<Data>>, name: Name) =>
  async (call: CallOptions): Promise<ClassicReply<NonNullable<Data[Name]> | []> | undefined> => {
    const reply = await load(call);
    return reply && { ...reply, DataList: reply.DataList && (reply.DataList[name] ?? []) };
  };

/** Asked for by several at the same moment, a reply comes once, for the person whose record is open then. */
export function shareRequest<Reply>(load: Load<Reply>): Load<Reply> {
  let pending:
    | { record: string; views: CallOptions['view'][]; reply: Promise<Reply | undefined> }
    | undefined;
  return ({ view, ...call }) => {
    const record = currentRecord();
    if (pending?.record === record) {
      pending.views.push(view);
      return pending.reply;
    }
    const views = [view];
    const sharedView = {
      get closed() {
        return views.every((asking) => asking?.closed);
      },
    };
    const reply = load({ ...call, view: sharedView }).finally(() => {
      if (pending?.views === views) pending = undefined;
    });
    pending = { record, views, reply };
    return reply;
  };
}
