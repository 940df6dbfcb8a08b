// The languages that a candidate knows. They can be added and deleted, but not changed.
import { translateKnown } from '../../app/translation';
import { spokenLanguages } from '../../config/spoken-languages';
import type { Language, LanguageUpdate } from '../../contracts/kit-skills';
import { deletedBy } from '../../kit/author';
import { yesOrNo } from '../../kit/cards';
import { lettersFirst } from '../../kit/checks';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { isYes } from '../../lib/flags';
import { classic } from '../../service/wire/frames';
import { loadStage, skillsMaster } from './records';

/** With the id of the list's rows, which the request does not have. */
interface LanguageForm extends LanguageUpdate {
  LanguageDetailID: string;
}

/**
 * Used twice in the row of `LanguageID`: for the field itself and again for its `configured` mode.
 * Change it here and both follow.
 */
const mandatory = 'always';
/**
 * Spread into the four tick rows, so that they agree on their kind and hidden value. Without `as
 * const`, 'tick' would widen to a plain string.
 */
const tick = { kind: 'tick', hiddenValue: '' } as const;

// biome-ignore format: a table, one row a field
const fields: Fields<LanguageForm, Language> = [
  { send: 'CandidateLanguageCountID', value: '1' },
  { send: 'LanguageID', text: 'LanguageDesc', id: 'LanguageDesc', hook: 'language_h', label: 'Languages', choices: skillsMaster('Language'), mandatory, modes: { configured: { mandatory }, fixedForHr: { choices: spokenLanguages } } },
  { send: 'CanWrite', hook: 'can_write_h', label: 'Can Write', ...tick },
  { send: 'CanSpeak', hook: 'can_speak_h', label: 'Can Speak', ...tick },
  { send: 'CanRead', hook: 'can_read_h', label: 'Can Read', ...tick, after: 'LanguageID' },
  { send: 'MotherTongue', hook: 'mother_tongue_h', label: 'Mother Tongue', ...tick },
];

/**
 * There is no `edit` hook here, unlike in qualifications and skills, because a language is deleted
 * and added again instead of changed.
 */
export const language: Kind<LanguageForm, Language> = {
  code: 'Languages',
  name: 'language',
  flag: 'IsCandidateLanguagesDetails',
  title: 'Languages:',
  id: { send: 'LanguageDetailID' },
  hooks: {
    list: 'languages_listing_h',
    form: 'languages_form_data_h',
    add: 'add_language_h',
    remove: 'delete_language_h',
    save: 'save_language_candidate_h',
    cancel: 'language_cancel_h',
  },
  fields,
  list: {
    emptyText: 'No languages yet. Add the mother tongue first.',
    heading: (row) => translateKnown(row.LanguageDesc),
    // Each flag goes through `isYes` first, so the card never prints the value as the service
    // wrote it.
    lines: (row) => [
      ['Can Write :', yesOrNo(isYes(row.CanWrite))],
      ['Can Speak :', yesOrNo(isYes(row.CanSpeak))],
      ['Can Read :', yesOrNo(isYes(row.CanRead))],
      ['Mother Tongue :', yesOrNo(isYes(row.MotherTongue))],
    ],
    opensFormWhenEmpty: true,
  },

  load: loadStage('LANGUAGES'),
  // Takes the row's id out of the form's values, because `LanguageUpdate` does not have it.
  // Everything else is sent unchanged.
  save: ({ LanguageDetailID, ...update }, call) => classic('AddUpdateLanguagesDetails', update, call),
  // The record is named by `LanguageDetailID` alone; `LanguageID` is sent as 0 whatever the
  // language is.
  remove: (LanguageDetailID, call) =>
    classic('DeleteLanguagesDetails', { LanguageDetailID, LanguageID: 0, DeletedBy: deletedBy() }, call),

  modes: { configured: { checks: [lettersFirst] } },
};
