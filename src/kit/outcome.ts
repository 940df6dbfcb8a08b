// What the server made of a save or a delete.
import { messages } from '../config/messages';
import type { Outcome } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';

export interface SaveResult {
  done: boolean;
  /** The server's own words for a refusal. */
  reason?: string;
}

/** Why a reply is a refusal, for who hears of it late; nothing where all went well. */
export const refusalReason =
  (judge: (row?: Outcome) => SaveResult) =>
  (reply: unknown): string | undefined => {
    const { done, reason } = judge((reply as ClassicReply<Outcome[]>).DataList?.[0]);
    return done ? undefined : reason || messages.subject.saveInformationFail;
  };

/** Most operations answer "Success", and a refusal with the flag -1 and its reason. */
export function byMessage(row: Outcome = {}): SaveResult {
  if (row.FLAG === -1) return { done: false, reason: row.Msg };
  return { done: row.Msg === 'Success' };
}

/** Whatever is no success is the reason for the refusal; without one the save has failed all the same. */
export const byReason = ({ Msg }: Outcome = {}): SaveResult =>
  Msg === 'Success' ? { done: true } : { done: false, reason: Msg || messages.subject.failedSaveInformation };

/** Some answer with a flag alone. */
export const byFlag = ({ FLAG = 0, Msg }: Outcome = {}): SaveResult =>
  FLAG > 0 ? { done: true } : { done: false, reason: Msg };

export const byDeletionFlag = ({ FLAG, Msg }: Outcome = {}): SaveResult =>
  FLAG === 1 ? { done: true } : { done: false, reason: Msg };
