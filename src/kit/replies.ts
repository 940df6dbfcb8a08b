// How the sections read the servers' replies.
import { currentRecord } from '../app/person';
import type { ClassicReply } from '../contracts/operation';
import type { CallOptions } from '../service/wire/frames';

type Ask<Reply> = (call: CallOptions) => Promise<Reply | undefined>;

/** Several kinds read one reply: this one reads the list of that name. */
export const listIn =
  <Data extends object, Name extends keyof Data>(ask: Ask<ClassicReply<Data>>, name: Name) =>
  async (call: CallOptions): Promise<ClassicReply<NonNullable<Data[Name]> | []> | undefined> => {
    const reply = await ask(call);
    return reply && { ...reply, DataList: reply.DataList && (reply.DataList[name] ?? []) };
  };

/** Asked for by several at the same moment, a reply comes once, for the person whose record is open then. */
export function shared<Reply>(ask: Ask<Reply>): Ask<Reply> {
  let waiting:
    | { record: string; views: CallOptions['view'][]; reply: Promise<Reply | undefined> }
    | undefined;
  return ({ view, ...call }) => {
    const record = currentRecord();
    if (waiting?.record === record) {
      waiting.views.push(view);
      return waiting.reply;
    }
    const views = [view];
    const everyone = {
      get closed() {
        return views.every((asking) => asking?.closed);
      },
    };
    const reply = ask({ ...call, view: everyone }).finally(() => {
      if (waiting?.views === views) waiting = undefined;
    });
    waiting = { record, views, reply };
    return reply;
  };
}
