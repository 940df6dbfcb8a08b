// Helpers for replies that several kinds of records share.
import { vent } from '../app/events';
import { currentRecord } from '../app/person';
import type { ClassicReply } from '../contracts/operation';
import type { CallOptions } from '../service/wire/frames';

type Load<Reply> = (call: CallOptions) => Promise<Reply | undefined>;

/** Reads one list of a reply that holds several. Some servers send an empty text for an empty list. */
export const listIn =
  <Data extends object, Name extends keyof Data>(load: Load<ClassicReply<Data>>, name: Name) =>
  async (call: CallOptions): Promise<ClassicReply<NonNullable<Data[Name]> | []> | undefined> => {
    const reply = await load(call);
    return reply && { ...reply, DataList: reply.DataList && (reply.DataList[name] || []) };
  };

/**
 * Callers that ask for the same record at the same time share one request. If the first one passes `failed`, each learns
 * of a failure in this way; otherwise, there is one alert for all. The reply is dropped only if all their views are
 * closed. Users who wait for the reply never share a request in the background, which shows no alerts. A reply from before
 * a change is not used after it, and a look-up after a change never joins a request that may be older or can be cancelled.
 */
export function shareRequest<Reply>(load: Load<Reply>): Load<Reply> {
  let pending:
    | { record: string; isSilent: boolean; callers: CallOptions[]; reply: Promise<Reply | undefined> }
    | undefined;
  vent.on('kit:changed', () => {
    pending = undefined;
  });
  return (call) => {
    const record = currentRecord();
    const isSilent = call.loader === false;
    if (pending?.record === record && !call.isLookUp && (isSilent || !pending.isSilent)) {
      pending.callers.push(call);
      return pending.reply;
    }
    const callers = [call];
    const view = {
      get closed() {
        return callers.every((caller) => caller.view?.closed);
      },
    };
    const failed: CallOptions['failed'] = (error) => {
      for (const caller of callers) caller.failed?.(error);
    };
    const reply = load({ ...call, view, ...(call.failed && { failed }) }).finally(() => {
      if (pending?.callers === callers) pending = undefined;
    });
    pending = { record, isSilent, callers, reply };
    return reply;
  };
}
