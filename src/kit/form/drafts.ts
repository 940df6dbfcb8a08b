// Keeps unsaved changes until the same person opens the form of the same record again: after visiting another screen,
// going offline, an expired session or a reload.
import { vent } from '../../app/events';
import { recordKey } from '../../service/session/identity';
import { unsentStore } from '../../service/session/unsent';
import type { AnyRecord } from '../field';
import type { Answers } from './open-form';

export interface Draft {
  /** The record as the user saw it; empty for a new one. Left out if the form was not open. */
  seen?: AnyRecord;
  /** The ids of the records that were on file then. */
  known?: readonly string[];
  typed: Answers;
  /** What a save without an answer has sent. */
  sent?: Answers;
}

/** Where one form keeps its draft. */
export interface DraftSlot {
  find(): Draft | undefined;
  /** Removes the draft if nothing was typed. */
  keep(draft: Draft): void;
  /** Removes only what this form has kept: a newer instance of the form may have replaced it. */
  drop(): void;
}

const ownDrafts = unsentStore<Draft>({ savedAs: 'drafts' });

/**
 * The record is fixed when the form opens, so that a draft never shows up with HR's next candidate. Forms that are not
 * about a record of the service pass a key of their own.
 */
export function draftSlot(form: string, record = recordKey()): DraftSlot {
  const key = `${record}/${form}`.toLowerCase();
  let own: Draft | undefined;
  return {
    find: () => ownDrafts().get(key),
    keep: (draft) => {
      own = draft;
      if (draft.typed.size) ownDrafts().set(key, draft);
      else ownDrafts().delete(key);
      vent.trigger('kit:typed');
    },
    drop: () => {
      if (ownDrafts().get(key) === own) ownDrafts().delete(key);
      vent.trigger('kit:typed');
    },
  };
}

/** Whether any of these forms has unsaved changes for the open record. */
export const hasDraft = (forms: readonly string[]): boolean =>
  forms.some((form) => !!draftSlot(form).find()?.typed.size);

/** The key under which the drafts of a form are kept. */
export const formKey = (section: string, kind: string): string => `${section}/${kind}`;

/** The same for a whole section, whose forms may not have been opened since the page was loaded. */
export function hasDraftInSection(section: string): boolean {
  const forms = `${recordKey()}/${formKey(section, '')}`.toLowerCase();
  return [...ownDrafts()].some(([form, { typed }]) => form.startsWith(forms) && typed.size > 0);
}
