// Reads from a reply whether a save or a delete succeeded.
import { messages } from '../config/messages';
import type { Outcome } from '../contracts/kit';
import type { ClassicReply } from '../contracts/operation';

export interface SaveResult {
  done: boolean;
  /** The server's reason for refusing. */
  reason?: string;
}

/** The reason why a reply is a refusal; undefined if it is a success. */
export const refusalReason =
  (judge: (row?: Outcome) => SaveResult) =>
  (reply: unknown): string | undefined => {
    const { done, reason } = judge((reply as ClassicReply<Outcome[]>).DataList?.[0]);
    return done ? undefined : reason || messages.subject.saveInformationFail;
  };

/** Most operations reply "Success", or the flag -1 with a reason. */
export function byMessage(row: Outcome = {}): SaveResult {
  if (row.FLAG === -1) return { done: false, reason: row.Msg };
  return { done: row.Msg === 'Success' };
}

/** Any message but "Success" is the reason for a refusal. */
export const byReason = ({ Msg }: Outcome = {}): SaveResult =>
  Msg === 'Success' ? { done: true } : { done: false, reason: Msg || messages.subject.failedSaveInformation };

/** Some operations reply with a flag only. If it is a text instead of a number, the save succeeded. */
export const byFlag = ({ FLAG = 0, Msg }: Outcome = {}): SaveResult =>
  FLAG <= 0 ? { done: false, reason: Msg } : { done: true };

export const byDeletionFlag = ({ FLAG, Msg }: Outcome = {}): SaveResult =>
  FLAG === 1 ? { done: true } : { done: false, reason: Msg };
