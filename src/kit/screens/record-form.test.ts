/*
 * Drives the record form through its DOM against a fake server. `server.stored` holds the records
 * that a load finds, `saves` records the updates that are sent, and `server.answers` and
 * `server.lists` collect callbacks with which a test answers a waiting save or list request. A
 * test opens the form, types, and then either awaits `save()`, where the save is expected to end
 * by itself, or uses `startSave` and `settle` around a reply that it gives later. Changing
 * `server.stored` between two steps plays the part of somebody else who edits the same record.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { vent } from '../../app/events';
import { openRecordOf } from '../../app/person';
import { sessionVars } from '../../app/session';
import { messages } from '../../config/messages';
import type { CandidateListRow } from '../../contracts/candidates';
import type { KitField } from '../../contracts/kit';
import type { View } from '../../screen/view';
import { deleteUnsent } from '../../service/session/unsent';
import { alertShown } from '../../service/wire/fixture';
import type { CallOptions } from '../../service/wire/frames';
import { rule } from '../checks';
import type { Fields } from '../field';
import type { OpenForm } from '../form/open-form';
import type { Kind } from '../kind';

import {
  configuration,
  countryMaster,
  loads,
  openForm,
  resetServer,
  row,
  type Stored,
  saves,
  server,
  settle,
  shown,
  startSave,
  type,
} from './fixture';

// The mocks and the `server` object are shared by the tests, so each one has to start from a fresh
// state. Tests that do not set `server.stored` rely on the record that this puts back: ID 7, Maya,
// country 1, state 12 and the note "kept".
beforeEach(resetServer);

test('saving twice sends one request, which includes the fields that the form does not show', async () => {
  const form = await openForm();
  type(form, 'Name', 'Maya F');
  await startSave(form);
  // The first request is still waiting, since no entry of `server.answers` has been called yet.
  // The second save must therefore be swallowed, not queued.
  await startSave(form);
  expect(saves).toHaveBeenCalledTimes(1);
  // The whole record is expected, not just the changed name. `Note` has no control in this form
  // and still goes back with the value that was loaded.
  expect(saves).toHaveBeenCalledWith({
    ID: '7',
    Name: 'Maya F',
    CountryID: '1',
    StateID: '12',
    Note: 'kept',
  });
  // A reply with FLAG 0 counts as a refusal. Its message has to appear literally, tags included,
  // and the typed name has to survive so that the user can try again.
  server.answers[0]?.({ DataList: [{ FLAG: 0, Msg: 'HR has <b>locked</b> it' }] });
  await settle();
  expect(alertShown()?.message).toBe('HR has <b>locked</b> it');
  expect(shown(form, 'Name')).toBe('Maya F');
  // A refusal must end the waiting state of the first save. If the form still believed that a
  // request was under way, this call would send nothing and the count would stay at 1.
  await startSave(form);
  await settle();
  expect(saves).toHaveBeenCalledTimes(2);
});

test('changes by somebody else are shown, not overwritten', async () => {
  const form = await openForm();
  type(form, 'Name', 'Maya F');
  // Two kinds of change at once: the name was changed on both sides, the country only on the
  // server. The form has to treat them differently.
  server.stored = [{ ...server.stored[0], Name: 'Maya Rao', CountryID: '2' }];
  await form.save();
  expect(saves).not.toHaveBeenCalled();
  expect(alertShown()?.message).toContain('Somebody else has changed this');
  expect(form.find('[data-field="Name"] .field-error')?.textContent).toBe('Now on file: Maya Rao');
  // The typed name stays in its control and the stored one is only mentioned next to it. The
  // country, which the user has not touched, silently takes over the new value 2.
  expect([shown(form, 'Name'), shown(form, 'Country')]).toEqual(['Maya F', '2']);
  // The user has seen the conflict by now, so the second save goes through. It carries the typed
  // name together with the country that was taken over.
  await startSave(form);
  expect(saves).toHaveBeenCalledWith(expect.objectContaining({ Name: 'Maya F', CountryID: '2' }));
  server.answers[0]?.({ DataList: [{ FLAG: 1 }] });
  await settle();
  expect(form.find('[data-field="Name"] .field-error')?.textContent).toBe('');
});

test('a change that HR was saving never ends up in the record of the next candidate', async () => {
  // The cast allows a row with just the two properties that matter here, the id and the name of
  // the candidate.
  const candidate = (ApplicantID: number, CandidateName: string) =>
    openRecordOf({ ApplicantID, CandidateName } as CandidateListRow);
  candidate(1, 'Maya');
  const form = await openForm();
  type(form, 'Name', 'Maya F');
  // The form loads the record again before it sends anything. Switching to another candidate
  // inside that very load hits the moment in which the change could end up with the wrong person.
  loads.mockImplementationOnce(async () => {
    candidate(2, 'Arjun');
    return undefined;
  });
  await form.save();
  expect(saves).not.toHaveBeenCalled();
  // Arjun is the open candidate by now, so the alert has to begin with the name of the person
  // whose change was not saved.
  expect(alertShown()?.message).toMatch(/^Maya: /);
});

test('a failed save is not reported as a success because somebody else changed the record', async () => {
  const form = await openForm();
  type(form, 'Name', 'Maya F');
  // Only `Note` differs from what was loaded. The stored record has changed, but it does not
  // contain the typed name, so it is no proof that the failed save arrived.
  server.stored = [{ ...server.stored[0], Note: 'by HR' }];
  server.failing = true;
  await form.save();
  expect(alertShown()?.message).toBe(messages.subject.techError);
  // Now the record on file does contain the typed name. The next save may report success from that
  // alone, although `server.failing` has not been switched off.
  server.stored = [{ ...server.stored[0], Name: 'Maya F' }];
  alertShown()?.okay();
  await form.save();
  expect(alertShown()?.title).toBe('Success');
});

test('a stored choice is kept although the list lacks it; choosing another country resets the state at once', async () => {
  const form = await openForm();
  // The answer to the first list request offers only state 11, while the record has 12. The stored
  // choice has to remain selected instead of falling back to an empty one.
  server.lists[0]?.([{ value: '11', text: 'Goa' }]);
  await settle();
  expect(shown(form, 'State')).toBe('12');
  // The state has to become "0" immediately, while the list for country 2 is still on its way.
  // Otherwise state 12 could be saved with a country to which it does not belong.
  type(form, 'Country', '2');
  expect(shown(form, 'State')).toBe('0');
  type(form, 'Country', '1');
  // This is the late answer for country 2, which arrives after the user has gone back to country
  // 1. It has to be ignored, or the states of the wrong country would be offered.
  server.lists[1]?.([{ value: '21', text: 'Porto' }]);
  await settle();
  expect(form.find('#State')?.textContent).not.toContain('Porto');
});

test('a rule can copy another record, which resets the dependent answers', async () => {
  const form = await openForm(
    {
      changed: (id, open) => {
        // Country and state are filled in one step. A change of country normally resets the state
        // to "0", so this also checks that a state given along with its country survives the
        // reset.
        if (id === 'SameAs') open.fill({ CountryID: '2', StateID: '21', StateName: 'Porto', Note: '' });
      },
    },
    [...configuration, row('chk', 'SameAs')],
  );
  server.lists[0]?.([{ value: '11', text: 'Goa' }]);
  await settle();
  type(form, 'SameAs', 'on');
  const states = () => [...(form.find<HTMLSelectElement>('#State')?.options ?? [])].map(({ text }) => text);
  // The states of country 2 have not arrived, so the select can only offer a loading text and the
  // copied choice. The label "Porto" comes from `StateName`.
  expect(states()).toEqual(['Loading the list …', 'Porto']);
  await startSave(form);
  // Neither `SameAs` nor `StateName` is part of the update: the one only triggers the rule, the
  // other only supplies a label.
  expect(saves).toHaveBeenCalledWith({ ID: '7', Name: 'Maya', CountryID: '2', StateID: '21', Note: '' });
});

test('a locked answer is only saved once it was revealed; a missing one can be given', async () => {
  // The function given to `rule` returns true when something is wrong. Here that is the case for a
  // name that contains an asterisk.
  const noMask = rule<Stored>('validIfsc', 'Name', ({ Name = '' }) => Name.includes('*'));
  const locked = [row('sec'), row('txt', 'Name', true, { IsLockedField: true }), row('ddl', 'Country')];
  server.stored = [{ ID: '7', Name: 'M***', CountryID: '1' }];
  let open: OpenForm | undefined;
  // `arrange` receives the open form, and keeping a reference to it lets the test reveal the
  // answer later, as a press on the lock would.
  const arrange: Kind['arrange'] = (opened) => {
    open = opened;
  };
  const form = await openForm({ checks: [noMask], arrange }, locked);
  // The first round reveals "Maya", which may be saved. The second passes undefined, which puts
  // the mask "M***" back, and that must not be sent. The control stays disabled in both rounds.
  for (const text of ['Maya', undefined]) {
    open?.reveal('Name', text);
    expect(form.find<HTMLInputElement>('#Name')?.disabled).toBe(true);
    expect(shown(form, 'Name')).toBe(text ?? 'M***');
    await startSave(form);
    // The first round gets a refusal, so the record is still unsaved when the second begins. In
    // the second round no request is waiting, `pop` returns undefined and the optional call does
    // nothing.
    server.answers.pop()?.({ DataList: [{ FLAG: 0, Msg: 'Not now' }] });
    await settle();
  }
  // One call for two rounds: the masked name of the second round was stopped in the form, which
  // asks the user to press the lock instead.
  expect(saves.mock.calls).toEqual([[expect.objectContaining({ Name: 'Maya' })]]);
  expect(alertShown()?.message).toContain('press the lock');

  // Without a record there is nothing to protect, so the same locked field accepts typing. What is
  // typed is still checked, and a name that looks like a mask is turned down.
  server.stored = [];
  saves.mockClear();
  const empty = await openForm({ checks: [noMask] }, locked);
  type(empty, 'Name', 'M***');
  await startSave(empty);
  expect(saves).not.toHaveBeenCalled();
  expect(empty.find('.field-error')?.textContent).toBeTruthy();
});

test('a number of which the service shows only a part has to be entered again', async () => {
  server.stored = [
    { ID: '7', Name: 'Hotel ***', Account: 'XXXX1776', Passport: 'T*****93', Visa: 'XX123456' },
  ];
  // `Hidden` gets a field but no row, so the form has no control for it and the record has no
  // value for it. It is expected to be sent as an empty string and never to be marked.
  const serial = ['Passport', 'Visa', 'Hidden'].map((send) => ({ send, content: 'serial' }) as const);
  const fields: Fields = [{ send: 'Name' }, { send: 'Account', kind: 'number' }, ...serial];
  // `name` is a constant from further down in the module. Using it here works because the body of
  // a test runs only after the whole module has been evaluated.
  const rows = [row('sec'), name, row('number', 'Account'), row('txt', 'Passport'), row('txt', 'Visa')];
  const form = await openForm({ fields }, rows);
  type(form, 'Account', '00401776');
  await startSave(form);
  expect(saves).not.toHaveBeenCalled();
  // Only the passport is marked. The account has been typed anew, "XX123456" passes as a complete
  // serial, and the asterisks in "Hotel ***" do not matter because `Name` is not declared as a
  // serial.
  expect(form.findAll('.field-error').flatMap(({ id, textContent }) => (textContent ? id : []))).toEqual([
    'Passport-error',
  ]);
  type(form, 'Passport', 'T4186093');
  await startSave(form);
  expect(saves.mock.calls).toEqual([[expect.objectContaining({ Visa: 'XX123456', Hidden: '' })]]);
});

test.each([
  ['somebody else has added it', false],
  ['it was corrected after a save whose reply was lost', true],
])('an answer that is locked by now is refused if %s', async (_, isLost) => {
  server.stored = [];
  const locked = row('txt', 'Name', true, { IsLockedField: true });
  const form = await openForm({}, [row('sec'), locked, row('txt', 'Note')]);
  type(form, 'Name', 'Maya');
  type(form, 'Note', 'typed');
  server.failing = true;
  // In the second case a save of "Maya" fails before the name is corrected to "Tara". The mask
  // "M***" that turns up later would fit the first name but not the second, so the correction must
  // not pass as already saved.
  if (isLost) await form.save();
  // Forgets the attempt made just before, so that the last expectation speaks only about the save
  // that has to be refused.
  saves.mockClear();
  type(form, 'Name', 'Tara');
  server.stored = [{ ID: '8', Name: 'M***', Note: 'typed' }];
  await form.save();
  expect(alertShown()?.message).toContain('already on file');
  // The form gives up the typed name and shows the mask from the server. The note is the same on
  // both sides, so no unsaved change is left and the form does not count as in use.
  expect(shown(form, 'Name')).toBe('M***');
  expect(form.isInUse).toBe(false);
  expect(saves).not.toHaveBeenCalled();
});

test('an answer that the form does not show is not checked', async () => {
  // The stored note "kept" has 4 characters and breaks this rule. The user could not correct it,
  // since the form has no control for it, so the save has to go through.
  const short = rule<Stored>('validIfsc', 'Note', ({ Note = '' }) => Note.length < 9);
  const form = await openForm({ checks: [short] });
  await startSave(form);
  expect(saves).toHaveBeenCalledTimes(1);
});

test('an error message disappears when another answer corrects it', async () => {
  // The rule is attached to the name but depends on the country. The message therefore has to be
  // checked again when the country changes, not only when the name does.
  const inPortugal = rule<Stored>('validIfsc', 'Name', (update) => update.CountryID === '1');
  const form = await openForm({ checks: [inPortugal] });
  const message = () => !!form.find('#Name-error')?.textContent;
  type(form, 'Name', 'Maya F');
  expect(message()).toBe(true);
  type(form, 'Country', '2');
  expect(message()).toBe(false);
});

test('nothing can be saved until the record is loaded, and loading can be retried', async () => {
  // Undefined stands for a load that failed. It differs from a reply without rows, which would
  // give an empty form that can be saved.
  loads.mockResolvedValueOnce(undefined);
  const form = await openForm();
  // Calls `save` directly, because there is no button to press. The method itself has to refuse
  // while no record is loaded.
  await form.save();
  expect(form.find('.save_h')).toBeUndefined();
  expect(saves).not.toHaveBeenCalled();
  // With the record missing, the first button in the form is the one that loads again. The mock
  // failed only once, so this attempt succeeds.
  form.find('button')?.click();
  await settle();
  expect(shown(form, 'Name')).toBe('Maya');
});

test('if the reply to a new record is lost, the next save finds the record and updates it if needed', async () => {
  server.stored = [];
  const form = await openForm();
  type(form, 'Name', 'Arjun');
  await startSave(form);
  // The server has stored the record as ID 9, but the reply is lost: the callback gets undefined.
  // The form cannot know yet whether the save worked.
  server.stored = [{ ID: '9', Name: 'Arjun' }];
  server.answers[0]?.(undefined);
  await settle();
  form.close();
  // Hides the record again while the form is opened, so that "Arjun" can only come from the draft.
  server.stored = [];
  const again = await openForm();
  expect(shown(again, 'Name')).toBe('Arjun');
  // The record reappears before the next save. It matches the draft, so success is reported
  // without a second request, and the count stays at 1.
  server.stored = [{ ID: '9', Name: 'Arjun' }];
  await startSave(again);
  await settle();
  expect(alertShown()?.title).toBe('Success');
  expect(saves).toHaveBeenCalledTimes(1);
  type(again, 'Name', 'Arjun N');
  await startSave(again);
  await settle();
  // "0" is the ID of a new record. The later change of the name goes to ID 9, which shows that the
  // form has adopted the record it found instead of adding another.
  expect(saves.mock.calls.map(([update]) => update.ID)).toEqual(['0', '9']);
});

test('a draft is restored only for the same person and record', async () => {
  sessionVars.EmployerLoginRole = true;
  const form = await openForm();
  type(form, 'Name', 'Half a na');
  form.close();
  const again = await openForm();
  expect(shown(again, 'Name')).toBe('Half a na');
  expect(again.find('.draft-note')?.hidden).toBe(false);
  // Typing the stored name again leaves nothing unsaved, so the note about a draft has to
  // disappear.
  type(again, 'Name', 'Maya');
  expect(again.find('.draft-note')?.hidden).toBe(true);
  type(again, 'Name', 'Half a na');
  // Another applicant must get the stored name and not the draft that belongs to 1001.
  sessionVars.ApplicantId = '1002';
  expect(shown(await openForm(), 'Name')).toBe('Maya');

  sessionVars.ApplicantId = '1001';
  // The draft outlives this event and is there again for the same applicant. Only `deleteUnsent`
  // removes it.
  vent.trigger('session:reset');
  expect(shown(await openForm(), 'Name')).toBe('Half a na');
  deleteUnsent();
  expect(shown(await openForm(), 'Name')).toBe('Maya');
});

test('unchanged answers are sent back as they were loaded, and typed ones are normalised', async () => {
  const numbers: Fields = [
    { send: 'Salary', kind: 'amount' },
    { send: 'Account', kind: 'number' },
    { send: 'Since', kind: 'date' },
    { send: 'Until', kind: 'date' },
  ];
  const dated = { IsDateControl: true };
  const rows = [
    row('sec'),
    row('number', 'Salary'),
    row('number', 'Account'),
    row('txt', 'Since', false, dated),
    row('txt', 'Until', false, dated),
  ];
  server.stored = [
    { ID: '7', Salary: '7,20,000', Account: '0040/1776', Since: '5/3/2024 00:00:00', Until: '' },
  ];
  const form = await openForm({ fields: numbers }, rows);
  await startSave(form);
  // The salary keeps its commas and the account its slash, since neither was touched. The date is
  // the exception: "5/3/2024 00:00:00" is read with the day first and sent as 2024-03-05.
  expect(saves).toHaveBeenLastCalledWith({
    ID: '7',
    Salary: '7,20,000',
    Account: '0040/1776',
    Since: '2024-03-05',
    Until: '',
  });
  server.answers[0]?.({ DataList: [{ FLAG: 1 }] });
  await settle();
  // Letters are not accepted in a typed number. The save stops at the message, so the count
  // remains 1.
  type(form, 'Account', 'XXXX17761');
  await form.save();
  expect(saves).toHaveBeenCalledTimes(1);
  expect(form.find('#Account-error')?.hidden).toBe(false);
  // Typed values lose their separators but not their meaning: "0040 2200" keeps its leading zeros
  // as "00402200", "5,40,000.50" becomes "540000.50", and "6.4.2024" becomes 2024-04-06.
  type(form, 'Account', '0040 2200');
  type(form, 'Salary', '5,40,000.50');
  type(form, 'Until', '6.4.2024');
  await startSave(form);
  await settle();
  expect(saves).toHaveBeenLastCalledWith({
    ID: '7',
    Salary: '540000.50',
    Account: '00402200',
    Since: '2024-03-05',
    Until: '2024-04-06',
  });
});

test('a reply without rows gives an empty form, whatever its message says', async () => {
  loads.mockResolvedValueOnce({ Message: 'No Record Found' });
  const form = await openForm();
  expect(form.find('.save_h')).toBeDefined();
});

test('a hidden state is reset when the country changes', async () => {
  const form = await openForm({}, [row('sec'), row('txt', 'Name'), row('ddl', 'Country')]);
  type(form, 'Country', '2');
  await startSave(form);
  // The form has no row for the state, yet the stored 12 must not stay with the new country. It is
  // reset to "0" without any control being involved.
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ CountryID: '2', StateID: '0' });
});

test('a rule cannot unlock a locked answer, and hidden mandatory fields may be empty', async () => {
  const locked = [row('sec'), row('txt', 'Name', true, { IsLockedField: true }), row('txt', 'Note', true)];
  server.stored = [{ ID: '7', Name: 'M***' }];
  // Tries everything a rule might do to a locked answer. Revealing works, but `set` afterwards
  // must have no effect, so "Maya" is sent and not "Somebody else". Hiding the mandatory `Note`
  // means that nobody is asked for it.
  const arrange: Kind['arrange'] = (form) => {
    form.reveal('Name', 'Maya');
    form.skip('Name', false);
    form.set('Name', 'Somebody else');
    form.show('Note', false);
  };
  const form = await openForm({ arrange }, locked);
  expect(form.find<HTMLInputElement>('#Name')?.disabled).toBe(true);
  await startSave(form);
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ Name: 'Maya' });
});

test('changing the country empties all that depends on it before any list is loaded', async () => {
  const requests: string[] = [];
  const lookup = (...dependsOn: string[]) => ({
    dependsOn,
    // Records the answers with which a list is requested, joined by commas, and returns undefined,
    // as if the list had not been loaded.
    load: async (_call: object, ...answers: string[]) => void requests.push(answers.join()),
  });
  const fields: Fields = [
    { send: 'Name' },
    { send: 'CityID', id: 'City', choices: lookup('CountryID', 'StateID') },
    { send: 'CountryID', id: 'Country', choices: [{ value: '2', text: 'Portugal' }] },
    { send: 'StateID', id: 'State', choices: lookup('CountryID') },
  ];
  const form = await openForm({ fields }, [...configuration, row('ddl', 'City')]);
  requests.length = 0;
  type(form, 'Country', '2');
  // Only the states are requested. If the state were not emptied first, the city would be
  // requested with the old one and "2,12" would show up here as well.
  expect(requests).toEqual(['2']);
});

/**
 * These constants have to stand before the table, because `test.each` reads its rows while the
 * module is being evaluated. In the table, a mandatory answer is waived only if the user has no
 * way to give it: a list that arrived empty, or a field that cannot be edited. A list that failed
 * to load waives nothing.
 */
const mandatory = true;
const readOnly = { EditFlag: false };
const hidden = { ViewFlag: false };
const name = row('txt', 'Name');
const country = row('ddl', 'Country');
const state = row('ddl', 'State', mandatory);

// biome-ignore format: a table, one row a case
test.each<[string, KitField[], Record<string, string>, states: number | undefined, isSaved: boolean]>([
  ['a state that has not been chosen', [name, country, state], { Country: '2' }, 1, false],
  ['no state, because the country has none', [name, country, state], { Country: '2' }, 0, true],
  ['no state, because the list could not be loaded', [name, country, state], { Country: '2' }, undefined, false],
  ['no state, because nobody can enter the country', [name, row('ddl', 'Country', mandatory, readOnly), state], { Name: 'Maya' }, 0, true],
  ['a state whose hidden country is missing', [name, row('ddl', 'Country', false, hidden), state], { Name: 'Maya' }, 0, false],
  ['no name, because nobody can enter it', [row('txt', 'Name', mandatory, readOnly), country], { Country: '2' }, 0, true],
  ['nothing at all', [name, country], {}, 0, false],
])('a new record with %s', async (_, rows, answers, states, isSaved) => {
  server.stored = [];
  const form = await openForm({}, [row('sec'), ...rows]);
  for (const [id, answer] of Object.entries(answers)) type(form, id, answer);
  // Undefined plays a list that could not be loaded, 0 an empty list, and 1 a list with one state.
  // The first two have to lead to different results.
  const choices = states === undefined ? undefined : Array(states).fill({ value: '21', text: 'Porto' });
  for (const reply of server.lists) reply(choices);
  await settle();
  // The save is not awaited, because an accepted one stays open until somebody answers the
  // request, and nobody does here. `settle` gives it time to get as far as sending.
  void form.save();
  await settle();
  expect(saves).toHaveBeenCalledTimes(isSaved ? 1 : 0);
});

test('a save marks all answers that are missing or wrong, until they have been corrected', async () => {
  server.stored = [];
  const short = rule<Stored>('validIfsc', 'Note', ({ Note = '' }) => Note.length < 9);
  const rows = [row('sec'), row('txt', 'Name', mandatory), country, state, row('txt', 'Note')];
  const form = await openForm({ checks: [short] }, rows);
  const marked = () => form.findAll('[aria-invalid]').map(({ id }) => id);
  type(form, 'Note', 'short');
  await form.save();
  expect(alertShown()?.message).toBe(messages.subject.MandatoryField);
  // Missing and wrong answers are marked in one go: name and state are empty, and "short" has 5
  // characters where the rule wants at least 9.
  expect(marked()).toEqual(['Name', 'State', 'Note']);
  alertShown()?.okay();
  // Closing the alert moves the focus to the first marked field.
  expect(document.activeElement?.id).toBe('Name');
  type(form, 'Note', 'long enough');
  expect(marked()).toEqual(['Name', 'State']);
  type(form, 'Country', '2');
  // Country 2 turns out to have no states, so the mark on the state goes away although nothing was
  // chosen there.
  for (const reply of server.lists) reply([]);
  await settle();
  expect(marked()).toEqual(['Name']);
});

test.each([
  ['saved without', { DataList: [] }, 1],
  ['saved without', { Message: 'No Record Found' }, 1],
  ['not saved before', { Message: 'An error has occurred.' }, 0],
])('a new record is %s an answer from a mandatory list if that is %j', async (_, reply, times) => {
  server.stored = [];
  // An empty list and "No Record Found" both mean that there is nothing to choose, so the
  // mandatory country is waived. An error message says nothing about the choices, so the save is
  // held back.
  countryMaster.mockResolvedValueOnce(reply);
  const form = await openForm({}, [row('sec'), name, row('ddl', 'Country', mandatory)]);
  type(form, 'Name', 'Maya');
  await startSave(form);
  expect(saves).toHaveBeenCalledTimes(times);
});

test('a hidden country is shown until the record has one, and can then be chosen', async () => {
  const rows = [row('sec'), name, row('ddl', 'Country', false, { ...hidden, ...readOnly }), state];
  const isHidden = (form: View) => form.find('[data-field="Country"]')?.hidden;
  // The default record has a country, so the field stays hidden as configured. Without a record it
  // is shown, and the setting that makes it read-only is overruled too, since the country could
  // not be given otherwise.
  expect(isHidden(await openForm({}, rows))).toBe(true);
  server.stored = [];
  const form = await openForm({}, rows);
  expect(isHidden(form)).toBe(false);
  expect(form.find<HTMLSelectElement>('#Country')?.disabled).toBe(false);
});

test('a hidden state comes back with another country, because the city depends on it', async () => {
  const lookup = (...dependsOn: string[]) => ({
    dependsOn,
    load: async () => [{ value: '3', text: 'Porto' }],
  });
  const fields: Fields = [
    { send: 'CountryID', id: 'Country', choices: [{ value: '2', text: 'Portugal' }] },
    { send: 'StateID', id: 'State', choices: lookup('CountryID') },
    { send: 'CityID', id: 'City', choices: lookup('CountryID', 'StateID') },
  ];
  const rows = [row('sec'), country, row('ddl', 'State', false, hidden), row('ddl', 'City', mandatory)];
  const form = await openForm({ fields }, rows);
  const isHidden = () => form.find('[data-field="State"]')?.hidden;
  expect(isHidden()).toBe(true);
  // Another country resets the state, and the mandatory city cannot be listed without one. The
  // hidden state therefore has to appear, or the form could not be completed.
  type(form, 'Country', '2');
  await settle();
  expect(isHidden()).toBe(false);
  type(form, 'State', '3');
  await settle();
  type(form, 'City', '3');
  await startSave(form);
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ CountryID: '2', StateID: '3', CityID: '3' });
});

test('a rule never asks for an answer that the form does not have', async () => {
  // The rule objects to an empty note, and the new record has none. Since the form has no control
  // for it, the objection must not block the save.
  const noted = rule<Record<string, string>>('fromToMonValid', 'Note', ({ Note }) => !Note, ['Name', 'Note']);
  server.stored = [];
  const form = await openForm({ checks: [noted] });
  type(form, 'Name', 'Maya');
  await startSave(form);
  expect(saves).toHaveBeenCalledTimes(1);
});

test('"Save" waits for the states of a country, because it may have none', async () => {
  const form = await openForm({}, [row('sec'), name, country, state]);
  type(form, 'Country', '2');
  // The state is mandatory and empty, but its list is still loading. The save has to wait for it
  // instead of reporting a missing answer.
  await startSave(form);
  server.lists.at(-1)?.([]);
  // The save goes on only some steps after the list has arrived, so the test polls for the request
  // instead of expecting it at once.
  await expect.poll(() => saves.mock.calls).toHaveLength(1);
});

test('a list that keeps failing is loaded again without another alert', async () => {
  const load = vi.fn(async (_call: CallOptions): Promise<undefined> => undefined);
  const fields: Fields = [
    { send: 'Name' },
    { send: 'StateID', text: 'StateName', id: 'State', choices: { dependsOn: ['Name'], load } },
  ];
  server.stored = [{ ID: '7', Name: '1', StateID: '11' }];
  const form = await openForm({ fields }, [row('sec'), name, state]);
  // The record has a state ID but no `StateName`, and the list has failed. The bare number 11 must
  // not be offered as if it were a name.
  expect(form.find('#State')?.textContent).not.toContain('11');
  // Focusing the select triggers the retry. The event has to bubble to reach a listener on an
  // element above it.
  form.find('#State')?.dispatchEvent(new Event('focusin', { bubbles: true }));
  await settle();
  // Only the second call brings its own `failed` handler, which is how the retry avoids another
  // alert.
  expect(load.mock.calls.map(([{ failed }]) => !!failed)).toEqual([false, true]);
});

test('a field that the service cannot save shows what is on file, and is never demanded', async () => {
  server.stored = [{ ID: '7', Name: 'Maya', Grade: 'A3', Since: '05/03/2019 00:00:00' }];
  const dated = { IsDateControl: true };
  const form = await openForm({}, [
    ...configuration,
    row('txt', 'Grade'),
    row('txt', 'Since', false, dated),
    row('txt', 'Badge', true),
  ]);
  // These rows have no matching field, so they only display the record. The time is cut off the
  // date, and the mandatory `Badge`, which has no value, does not stop the save below.
  expect(['Grade', 'Since', 'Badge'].map((id) => shown(form, id))).toEqual(['A3', '05/03/2019', '']);
  expect(form.find<HTMLInputElement>('#Grade')?.disabled).toBe(true);
  await startSave(form);
  expect(saves).toHaveBeenCalledOnce();
});

test('if the record cannot be read before a save, nothing is sent, and the page says that there are changes', async () => {
  const form = await openForm();
  type(form, 'Name', 'Maya F');
  // This failure hits the load that precedes a save, not the opening of the form. Without the
  // current record a conflict could not be noticed, so nothing may be sent.
  loads.mockResolvedValueOnce(undefined);
  await form.save();
  expect(saves).not.toHaveBeenCalled();
  expect(form.find('.draft-note')?.hidden).toBe(false);
  await startSave(form);
  expect(saves).toHaveBeenCalledOnce();
});

test('after a conflict, the focus moves to the field', async () => {
  const form = await openForm();
  type(form, 'Name', 'Maya F');
  server.stored = [{ ...server.stored[0], Name: '' }];
  await form.save();
  alertShown()?.okay();
  expect(document.activeElement?.id).toBe('Name');
  // The name on file is empty now, and a dash takes its place so that the message does not end in
  // nothing.
  expect(form.find('[data-field="Name"] .field-error')?.textContent).toBe('Now on file: –');
});

test('after a conflict about a state, the form names the one on file, also with the states of another country', async () => {
  const form = await openForm();
  type(form, 'Country', '2');
  // State 13 does not belong to country 2, which the user has just chosen, so the current list
  // cannot name it. The label has to come from the `StateName` of the stored record.
  server.stored = [{ ...server.stored[0], StateID: '13', StateName: 'Goa' }];
  await form.save();
  expect(form.find('[data-field="State"] .field-error')?.textContent).toBe('Now on file: Goa');
});

test('after a save, the form goes on from the record as it was stored, without losing the focus', async () => {
  const form = await openForm();
  const focused = () => document.activeElement?.textContent?.trim();
  form.find('.save_h')?.focus();
  await startSave(form);
  // The server stores the name in capitals before it replies. The form has to load the record
  // again after the save instead of keeping its own spelling.
  server.stored = [{ ...server.stored[0], Name: 'MAYA' }];
  server.answers[0]?.({ DataList: [{ FLAG: 1 }] });
  await settle();
  expect(shown(form, 'Name')).toBe('MAYA');
  alertShown()?.okay();
  // The form is filled again after the save, and the focus still has to return to the button that
  // was pressed.
  expect(focused()).toBe('Save');
});

test('what a rule has emptied stays empty when the form is opened again', async () => {
  const changed: Kind['changed'] = (_field, open) => open.set('Note', '');
  type(await openForm({ changed }), 'Name', 'Maya F');
  // This form is opened without the rule, so the empty note can only come from the draft. If the
  // draft left out empty answers, the stored "kept" would come back.
  await startSave(await openForm());
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ Name: 'Maya F', Note: '' });
});
