// What somebody has typed and not saved yet. It waits until the form is opened again by the same person for the same
// record: after a look at another screen, without a network, when the session or the page has ended by itself.
import { vent } from '../../app/events';
import { identityValue } from '../../service/session/identity';
import { unsentStore } from '../../service/session/unsent';
import type { AnyRecord } from '../field';
import type { Typed } from './form-draft';
import type { PendingSave } from './lost-reply';

export interface Draft {
  /** The record that was edited; "0" is a new one. */
  recordId: string;
  /** As the form was filled with it: should it be deleted meanwhile, all of it becomes a new one. */
  row?: AnyRecord;
  typed: Typed;
  /** How many records of the kind were stored when it was typed. */
  recordCount?: number;
  pendingSave?: PendingSave;
}

/** One form's place for a draft. */
export interface DraftSlot {
  find(): Draft | undefined;
  /** A draft without anything typed is none. */
  keep(draft: Draft): void;
  /** Only what this form has kept: it may have been opened again, and typed into, since. */
  drop(): void;
}

const ownDrafts = unsentStore<Draft>({ aside: 'drafts' });

const recordKey = () => `${identityValue('SubscriptionName')}/${identityValue('ApplicantID')}`;

/**
 * Settled when the form opens: HR's typing for one candidate never shows with the next. A form that is about no record
 * of the service names another one.
 */
export function draftSlot(form: string, record = recordKey()): DraftSlot {
  const drafts = ownDrafts();
  const key = `${record}/${form}`.toLowerCase();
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

/** Whether something waits in one of these forms of the record that is open. */
export const hasDraft = (forms: readonly string[]): boolean =>
  forms.some((form) => !!draftSlot(form).find()?.typed.size);

/** The form of a kind of record, as the drafts know it. */
export const formKey = (section: string, kind: string): string => `${section}/${kind}`;

/** The same of a whole section, whose forms may not have been opened since the page was loaded. */
export function hasDraftInSection(section: string): boolean {
  const forms = `${recordKey()}/${formKey(section, '')}`.toLowerCase();
  return [...ownDrafts()].some(([form, { typed }]) => form.startsWith(forms) && typed.size > 0);
}
