/*
 * Drives the list of records, and the form that opens inside it, against the fake server of the
 * fixture. The tests change `server.stored` between two steps to play somebody else, then return,
 * save or delete, and compare the cards, the alert and the updates sent. `list.form` exists only
 * while a form is open, which is why it is guarded wherever it is used. Drafts outlive a closed
 * list, so several tests open a second one to see what is restored.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { refreshScreens } from '../../app/returning';
import { messages } from '../../config/messages';
import { alertShown } from '../../service/wire/fixture';
import type { CallOptions } from '../../service/wire/frames';
import {
  confirmed,
  confirmImmediately,
  countryMaster,
  loads,
  noAnswer,
  openForm,
  openList,
  resetServer,
  type Stored,
  saves,
  server,
  settle,
  shown,
  startSave,
  type,
} from './fixture';
import type { RecordList } from './record-list';

beforeEach(resetServer);

test('on a return, the list and its form show what others have changed, but never replace what was typed', async () => {
  const comeBack = async () => {
    refreshScreens();
    await settle();
  };
  const maya = { ID: '7', Name: 'Maya' };
  const tara = { ID: '8', Name: 'Tara' };
  const list = await openList();
  const names = () => list.findAll('h3').map((heading) => heading.textContent);
  // Focuses the button of record 7, which is first now and second after the reload. The focus has
  // to follow the record and not the position.
  list.find('.edit_h')?.focus();
  server.stored = [tara, maya];
  await comeBack();
  expect(names()).toEqual(['Tara', 'Maya']);
  expect(document.activeElement?.getAttribute('data-for')).toBe('7');

  list.find('[data-type="add"]')?.click();
  server.stored = [maya];
  await comeBack();
  // An open form for a new record stays empty and keeps the focus while the list behind it is
  // loaded again. The removed card is gone once the form is cancelled.
  expect([list.form && shown(list.form, 'Name'), document.activeElement?.id]).toEqual(['', 'Name']);
  list.form?.cancel();
  expect(names()).toEqual(['Maya']);

  list.find('.edit_h')?.click();
  server.stored = [{ ...maya, Name: 'Maya F' }];
  await comeBack();
  // Nothing has been typed yet, so the form may take over the new name. After the next input it
  // must not, even though the stored record changes again.
  expect([list.form && shown(list.form, 'Name'), document.activeElement?.id]).toEqual(['Maya F', 'Name']);
  if (list.form) type(list.form, 'Name', 'Maya G');
  server.stored = [maya];
  await comeBack();
  expect(list.form && shown(list.form, 'Name')).toBe('Maya G');
});

test('unsaved changes to a record that somebody has deleted become a new record, with its other answers', async () => {
  // Leaves a draft for record 7, which is then replaced by an unrelated record 8. The draft must
  // not be applied to that one.
  type(await openForm(), 'Name', 'Maya F');
  server.stored = [{ ID: '8', Name: 'Someone else' }];
  const list = await openList();
  expect(list.form && shown(list.form, 'Name')).toBe('Maya F');
  // The first save only tells the user about the deletion. The second adds the record under ID
  // "0", including the country and the note, which the server no longer has.
  await list.form?.save();
  expect(alertShown()?.message).toContain('Somebody else has deleted this');
  await startSave(list.form);
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ ID: '0', Name: 'Maya F', CountryID: '1', Note: 'kept' });
});

test('if somebody deletes a record while it is being edited, the user is told, and saving adds it again', async () => {
  const list = await openList();
  list.find('.edit_h')?.click();
  server.stored = [];
  // Nothing was typed here. The deletion is still noticed, because the form looks for the record
  // before it sends.
  await list.form?.save();
  expect(alertShown()?.message).toContain('Somebody else has deleted this');
  expect(list.form && [shown(list.form, 'Name'), shown(list.form, 'Country')]).toEqual(['Maya', '1']);
  await startSave(list.form);
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ ID: '0', Name: 'Maya', Note: 'kept' });
});

test('if a save is refused because somebody has just deleted the record, the next one tells the user', async () => {
  const list = await openList();
  list.find('.edit_h')?.click();
  await startSave(list.form);
  // The record disappears after the request was sent, so the check before the save could not see
  // it. The refusal shows the server's own message, and only the check of the next save finds out
  // about the deletion.
  server.stored = [];
  server.answers.shift()?.({ DataList: [{ FLAG: -1, Msg: 'Not on file' }] });
  await settle();
  expect(alertShown()?.message).toContain('Not on file');
  alertShown()?.okay();
  await list.form?.save();
  expect(alertShown()?.message).toContain('Somebody else has deleted this');
  await startSave(list.form);
  expect(saves.mock.calls.at(-1)?.[0]).toMatchObject({ ID: '0', Name: 'Maya' });
});

test('a new record that is not saved yet opens again, even if somebody else has added one meanwhile', async () => {
  const list = await openList();
  list.find('[data-type="add"]')?.click();
  if (list.form) type(list.form, 'Name', 'Tara');
  list.close();
  const again = await openList();
  expect(again.form && shown(again.form, 'Name')).toBe('Tara');
  again.close();
  // The draft belongs to a new record and not to any stored one. A record that has appeared since
  // must neither absorb it nor keep the form from opening.
  server.stored = [...server.stored, { ID: '8', Name: 'Uma' }];
  const last = await openList();
  expect(last.form && shown(last.form, 'Name')).toBe('Tara');
});

test('a first record that somebody else has added meanwhile is not added again', async () => {
  server.stored = [];
  const list = await openList();
  list.find('[data-type="add"]')?.click();
  if (list.form) type(list.form, 'Name', 'Tara');
  // One of the two new records has just the typed name. It counts as the record that was to be
  // added, so success is reported without a request.
  server.stored = [
    { ID: '8', Name: 'Maya' },
    { ID: '9', Name: 'Tara' },
  ];
  await list.form?.save();
  expect(saves).not.toHaveBeenCalled();
  expect(alertShown()?.title).toBe('Success');
});

describe('where a person has one record at most', () => {
  const single = { hooks: { save: 'save_h', cancel: 'cancel_h', edit: 'edit_h' } };
  // With this setting an empty list shows its form at once, so the tests below type without
  // pressing a button to add.
  const opensFormWhenEmpty = {
    emptyText: '',
    heading: ({ Name = '' }: Stored) => Name,
    lines: () => [],
    opensFormWhenEmpty: true,
  };

  test('unsaved changes apply to the record that HR has stored meanwhile', async () => {
    server.stored = [];
    const list = await openList({ ...single, list: opensFormWhenEmpty });
    if (list.form) type(list.form, 'Name', 'Maya F');
    list.close();
    // Where only one record can exist, a draft of a new one has to become a change to the record
    // stored meanwhile. The first save reports the conflict, and the second updates ID 8 instead
    // of adding another.
    server.stored = [{ ID: '8', Name: 'Maya', CountryID: '1' }];
    const again = await openList({ ...single, list: opensFormWhenEmpty });
    expect(again.form && shown(again.form, 'Name')).toBe('Maya F');
    await again.form?.save();
    expect(again.find('[data-field="Name"] .field-error')?.textContent).toBe('Now on file: Maya');
    await startSave(again.form);
    expect(saves.mock.calls[0]?.[0]).toMatchObject({ ID: '8', Name: 'Maya F', CountryID: '1' });
  });

  test('a new one is saved only after checking that there is none yet', async () => {
    server.stored = [];
    const list = await openList({ ...single, list: opensFormWhenEmpty });
    if (list.form) type(list.form, 'Name', 'Maya F');
    // The record turns up while the form is already open. The first save stops with a message, and
    // the only request goes to ID 8.
    server.stored = [{ ID: '8', Name: 'Maya' }];
    await list.form?.save();
    expect(alertShown()?.message).toContain('Somebody else has changed this');
    await startSave(list.form);
    expect(saves.mock.calls.map(([update]) => update.ID)).toEqual(['8']);
  });
});

test.each([
  ['says why', ['Maya', 'Someone new'], 'Verified by HR'],
  ['says nothing if somebody else has deleted the record', ['Someone new'], undefined],
])('after a refused delete, the list is loaded again and %s', async (_, names, message) => {
  confirmImmediately();
  const remove = vi.fn(async (_id: string, call: CallOptions) =>
    confirmed({ DataList: [{ FLAG: 0, Msg: 'Verified by HR' }] }, call),
  );
  const list = await openList({ remove });
  const [maya] = server.stored;
  // Maya is replaced by an equal copy, as a fresh load would do. Comparing object identity would
  // take that for a change by somebody else.
  server.stored = names.map((Name) => (Name === 'Maya' ? { ...maya } : { ID: '8', Name }));
  list.find('.remove_h')?.click();
  // Deleting takes several requests in a row: the look at the current record, the deletion itself
  // and the loading of the list. Settling once more lets the last of them finish.
  await settle();
  await settle();
  expect(remove).toHaveBeenCalledWith('7', expect.anything(), maya);
  expect(alertShown()?.message).toBe(message);
  expect(list.findAll('h3').map((heading) => heading.textContent)).toEqual(names);
});

test('a record that somebody else has changed is only deleted once the user has seen it', async () => {
  confirmImmediately();
  const remove = vi.fn(async () => void server.stored.pop());
  const list = await openList({ remove });
  server.stored = [{ ...server.stored[0], Name: 'Maya F' }];
  const names = async () => {
    list.find('.remove_h')?.click();
    await settle();
    await settle();
    return list.findAll('h3').map((heading) => heading.textContent);
  };
  // The first click only brings the card up to date and explains why. The second one deletes,
  // since the user has now seen the record as it is.
  expect(await names()).toEqual(['Maya F']);
  expect(alertShown()?.message).toContain('Somebody else has changed this');
  expect(remove).not.toHaveBeenCalled();
  alertShown()?.okay();
  await names();
  expect(remove).toHaveBeenCalled();
});

test('a record that has only an id gets a card as well', async () => {
  server.stored.push({ ID: '8' });
  // The second record has no name, so its card falls back to the heading "People" instead of being
  // left out.
  expect((await openList()).findAll('h3').map((heading) => heading.textContent)).toEqual(['Maya', 'People']);
});

test('cards are shown even if the lists of the form could not be loaded, and the form offers to retry', async () => {
  // Only the first request for the countries fails. The cards do not need them, but the form does,
  // so it offers a button to load again instead of "Save".
  countryMaster.mockResolvedValueOnce(undefined);
  const list = await openList();
  expect(list.findAll('h3').map((heading) => heading.textContent)).toEqual(['Maya']);
  list.find('.edit_h')?.click();
  expect(list.form?.find('.save_h')).toBeUndefined();
  list.form?.find('button')?.click();
  await settle();
  expect(list.form && shown(list.form, 'Country')).toBe('1');
});

describe('when the answer is lost on its way', () => {
  // Builds a save or a delete whose effect on the server is up to `stores`, while the caller only
  // learns that no answer came. This way a test decides whether the lost request has worked.
  const lose = (stores: () => void) => async (_update: unknown, call: CallOptions) => {
    stores();
    call.failed?.(noAnswer);
    return undefined;
  };
  const names = (list: RecordList) => list.findAll('h3').map((heading) => heading.textContent);

  test('a new record is recognised although the server has reworded it, and is stored once', async () => {
    // The server stores "ARJUN N." for the typed "Arjun N". An exact comparison would miss it and
    // report a failure, and the user would add the record twice.
    const save = lose(() => server.stored.push({ ID: '8', Name: 'ARJUN N.' }));
    const list = await openList({ save });
    list.find('.add_h')?.click();
    if (list.form) type(list.form, 'Name', 'Arjun N');
    await list.form?.save();
    await settle();
    expect(alertShown()?.message).toBe(messages.subject.saveInformation);
    expect(names(list)).toEqual(['Maya', 'ARJUN N.']);
  });

  test('an earlier save is not mistaken for this one', async () => {
    const form = await openForm();
    type(form, 'Name', 'Maya F');
    await startSave(form);
    // "Maya F" is on file from the first save. The second one, for "Maya Fernandes", fails, and
    // finding the older name must not be taken as proof that it arrived.
    server.stored = [{ ...server.stored[0], Name: 'Maya F' }];
    server.answers[0]?.({ DataList: [{ FLAG: 1 }] });
    await settle();
    alertShown()?.okay();
    type(form, 'Name', 'Maya Fernandes');
    server.failing = true;
    await form.save();
    expect(alertShown()?.message).toBe(messages.subject.techError);
  });

  test('a failure is reported, and the form keeps what was typed', async () => {
    const list = await openList({ save: lose(() => {}) });
    list.find('.edit_h')?.click();
    if (list.form) type(list.form, 'Name', 'Maya F');
    await list.form?.save();
    expect(alertShown()?.message).toBe(messages.subject.techError);
    expect(list.form && shown(list.form, 'Name')).toBe('Maya F');
  });

  test('a record saved after the user has left shows up without a draft', async () => {
    const list = await openList();
    list.find('.add_h')?.click();
    if (list.form) type(list.form, 'Name', 'Arjun');
    await startSave(list.form);
    // The list is closed while the request is still waiting, which leaves a draft. The stored
    // record matches it, so the next list shows two cards and does not open a form.
    list.close();
    server.stored.push({ ID: '8', Name: 'Arjun' });
    expect(names(await openList())).toEqual(['Maya', 'Arjun']);
  });

  test.each([
    ['a deleted card disappears', undefined],
    [
      'if the list is lost too, the user is told that the card may not be deleted',
      'Your last change may not have been saved. Please check before you send it again.',
    ],
  ])('%s', async (_, message) => {
    confirmImmediately();
    const remove = lose(() => {
      server.stored.pop();
      // Set up during the deletion, so that it is the load after it that fails. Set up any
      // earlier, it would hit a load that comes before the deletion.
      if (message) loads.mockResolvedValueOnce(undefined);
    });
    const list = await openList({ remove });
    list.find('.remove_h')?.click();
    await settle();
    await settle();
    expect(names(list)).toEqual([]);
    expect(alertShown()?.message).toBe(message);
  });
});
