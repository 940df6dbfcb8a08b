// What somebody has typed and not saved yet. It waits in memory until the form is opened again by the same person
// for the same record: after a look at another screen, without a network, or when the session has ended by itself.
import { vent } from '../../app/events';
import { getCompanyCode, getUniqueCode, identityValue } from '../../service/session/identity';
import type { Typed } from './form-draft';
import type { Sent } from './lost-answer';

export interface Draft {
  /** The record that was edited; "0" is a new one. */
  recordId: string;
  typed: Typed;
  sent?: Sent;
}

/** One form's place for a draft. */
export interface DraftPlace {
  find(): Draft | undefined;
  /** A draft without anything typed is none. */
  keep(draft: Draft): void;
  /** Only what this form has kept: it may have been opened again, and typed into, since. */
  drop(): void;
}

const drafts = new Map<string, Draft>();
let owner = '';
let sessionExpired = false;

/** Settled when the form opens: HR's typing for one candidate never shows with the next. */
export function draftPlace(form: string): DraftPlace {
  const user = `${getCompanyCode()}/${getUniqueCode()}`.toLowerCase();
  if (user !== owner) drafts.clear();
  owner = user;
  sessionExpired = false;
  const person = `${identityValue('SubscriptionName')}/${identityValue('ApplicantID')}`;
  const key = `${person}/${form}`.toLowerCase();
  let own: Draft | undefined;
  return {
    find: () => drafts.get(key),
    keep: (draft) => {
      own = draft;
      if (draft.typed.size) drafts.set(key, draft);
      else drafts.delete(key);
      vent.trigger('kit:typed');
    },
    drop: () => {
      if (drafts.get(key) === own) drafts.delete(key);
      vent.trigger('kit:typed');
    },
  };
}

vent.on('session:expired', () => {
  sessionExpired = true;
});
vent.on('session:reset', () => {
  if (!sessionExpired) drafts.clear();
});

/** Whether something waits in one of these forms of the record that is open. */
export const isTyped = (forms: readonly string[]): boolean =>
  forms.some((form) => !!draftPlace(form).find()?.typed.size);

addEventListener('beforeunload', (event) => {
  if (drafts.size) event.preventDefault();
});
