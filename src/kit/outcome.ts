// What the server made of a save or a delete.
import { messages } from '../config/messages';
import type { Outcome } from '../contracts/kit';

export interface Verdict {
  done: boolean;
  /** The server's own words for a refusal. */
  reason?: string;
}

const isRefusal = ({ FLAG }: Outcome): boolean => Number(FLAG) === -1;

/** Most operations answer "Success", and a refusal with the flag -1 and its reason. */
export function byMessage(row: Outcome = {}): Verdict {
  if (isRefusal(row)) return { done: false, reason: row.Msg };
  return { done: row.Msg === 'Success' };
}

/** Whatever is no success is the reason for the refusal; without one the save has failed all the same. */
export const byReason = ({ Msg }: Outcome = {}): Verdict =>
  Msg === 'Success' ? { done: true } : { done: false, reason: Msg || messages.subject.failedSaveInformation };

/** Some answer with a flag alone. */
export function byFlag(row: Outcome = {}): Verdict {
  const done = !!row.FLAG && !['-1', '0', 'false'].includes(String(row.FLAG));
  return done ? { done } : { done, reason: row.Msg };
}

export function ofDeletion(row: Outcome = {}): Verdict {
  return Number(row.FLAG) === 1 ? { done: true } : { done: false, reason: row.Msg };
}
