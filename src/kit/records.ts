// Loads what a screen of the kit shows: the records of one kind, and the lists that its fields choose from.
import type { ClassicReply } from '../contracts/operation';
import { hasContent } from '../lib/has-content';
import { meansNone } from '../service/wire/check-reply';
import { type CallOptions, dataOf } from '../service/wire/frames';
import type { Lists } from './choices';
import type { AnyRecord } from './field';
import { settle } from './form/compare';
import { draftSlot } from './form/drafts';
import type { KindInMode } from './kind';

export interface Records<Row extends object = AnyRecord> {
  /** Every save reads them again. */
  rows: readonly Row[];
  /** False if the reply has no list of records, not even an empty one. */
  hasList?: boolean;
  /** Left out if they could not be loaded: the records are shown anyway, but not the form. */
  lists?: Lists;
}

/** Resolves to undefined if it failed, which has been reported. `known` lists are not loaded again. */
export async function loadRecords<Row extends object>(
  kind: KindInMode<AnyRecord, Row>,
  call: CallOptions,
  known?: Lists,
): Promise<Records<Row> | undefined> {
  const [reply, lists] = await Promise.all([
    kind.load(call),
    known?.isComplete ? known : loadLists(kind, call),
  ]);
  const rows = rowsIn(reply);
  if (!rows) return undefined;
  const slot = draftSlot(kind.name);
  const draft = slot.find();
  if (draft?.sent) slot.keep(settle(kind, draft, rows));
  return { rows, hasList: !!reply?.DataList, lists };
}

export const loadRows = async <Row extends object>(
  kind: KindInMode<AnyRecord, Row>,
  call: CallOptions,
): Promise<readonly Row[] | undefined> => rowsIn(await kind.load(call));

function rowsIn<Row>(reply?: ClassicReply<readonly Row[]>): readonly Row[] | undefined {
  const rows = dataOf(reply, []);
  return rows && (Array.isArray(rows) ? rows.filter(hasContent) : []);
}

export async function loadLists({ fields }: KindInMode, call: CallOptions): Promise<Lists | undefined> {
  const needed = fields.flatMap(({ choices }) => (choices && 'master' in choices && choices.master) || []);
  const masters = [...new Set(needed)];
  const replies = await Promise.all(
    masters.map(async (load) => {
      const reply = await load(call);
      return dataOf(reply, meansNone(reply?.Message) ? [] : {});
    }),
  );
  if (replies.includes(undefined)) return undefined;
  const lists: Lists = ({ master, list }) => {
    const reply = master && replies[masters.indexOf(master)];
    const rows = list ? reply?.[list] : reply;
    return Array.isArray(rows) ? rows : [];
  };
  const isComplete = replies.every((reply) => Array.isArray(reply) || Object.keys(reply ?? {}).length > 0);
  return Object.assign(lists, { isComplete });
}
