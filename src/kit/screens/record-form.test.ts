import { beforeEach, describe, expect, test, vi } from 'vitest';
import { App, app } from '../../app/app';
import { vent } from '../../app/events';
import { secondPopupsClose } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { messages } from '../../config/messages';
import type { KitField, Outcome } from '../../contracts/kit';
import type { ClassicReply } from '../../contracts/operation';
import { View } from '../../screen/view';
import { alertShown, startService } from '../../service/wire/fixture';
import type { CallOptions } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { rule } from '../checks';
import { type Choice, listed } from '../choices';
import type { Fields } from '../field';
import { specsOf } from '../form/form';
import { type Kind, kindIn } from '../kind';
import { ofDeletion } from '../outcome';
import { RecordForm } from './record-form';
import { RecordList } from './record-list';

const states = {
  from: ['CountryID'],
  ask: () => new Promise<Choice[] | undefined>((resolve) => lists.push(resolve)),
};
const fields: Fields = [
  { send: 'Name' },
  { send: 'CountryID', id: 'Country', choices: listed('Country') },
  { send: 'StateID', text: 'StateName', id: 'State', choices: states },
  { send: 'Note' },
];

const row = (
  Control: string,
  RecFieldName = '',
  MandatoryFlag = 'False',
  more: Partial<KitField> = {},
): KitField => ({
  TabID: '1',
  SectionID: '1',
  Control,
  RecFieldName,
  FieldName: RecFieldName,
  ViewFlag: 'True',
  EditFlag: 'True',
  MandatoryFlag,
  ...more,
});
const configuration = [row('sec'), row('txt', 'Name', 'True'), row('ddl', 'Country'), row('ddl', 'State')];

type Stored = Record<string, string>;

/** A server that answers when the test says so. */
let stored: Stored[];
let answers: ((reply?: ClassicReply<Outcome[]>) => void)[];
let lists: ((choices?: Choice[]) => void)[];
let failing: boolean;
const saves = vi.fn();
const loads = vi.fn(async (): Promise<ClassicReply<Stored[]> | undefined> => ({ DataList: stored }));

const countries = {
  Country: [
    { ID: '1', Description: 'India' },
    { ID: '2', Description: 'Portugal' },
  ],
};

const kind: Kind = {
  code: 'Test',
  name: 'test',
  id: { send: 'ID' },
  hooks: { save: 'save_h', cancel: 'cancel_h' },
  fields,
  verdict: ofDeletion,
  load: loads,
  masters: [async () => ({ DataList: countries })],
  save: (update, call) => {
    saves(update);
    if (failing) call.failed?.({ status: 0 } as RequestError);
    if (failing) return Promise.resolve(undefined);
    return new Promise((resolve) => answers.push(resolve));
  },
};

const people: Kind = {
  ...kind,
  title: 'People',
  hooks: { ...kind.hooks, add: 'add_h', edit: 'edit_h', remove: 'remove_h' },
  list: { invitation: 'Nobody yet', heading: ({ Name }) => Name, lines: () => [] },
};

const settle = () => new Promise((resolve) => setTimeout(resolve));

function put<Shown extends View>(view: Shown): Shown {
  App.regions.popupSecond?.el?.after(view.render().el);
  return view;
}

async function openForm(own: Partial<Kind> = {}, rows = configuration): Promise<RecordForm> {
  const inHand = kindIn({ ...kind, ...own }, 'configured');
  const form = put(new RecordForm({ kind: inHand, specs: specsOf(inHand, rows), cancelled: () => {} }));
  await settle();
  return form;
}

async function openList(own: Partial<Kind> = {}): Promise<RecordList> {
  const inHand = kindIn({ ...people, ...own }, 'configured') as RecordList['options']['kind'];
  const list = put(new RecordList({ kind: inHand, specs: specsOf(inHand, configuration) }));
  await settle();
  return list;
}

function type(form: View, id: string, value: string): void {
  const control = form.find<HTMLInputElement>(`#${id}`);
  if (!control) throw new Error(`There is no ${id}`);
  control.value = value;
  for (const event of ['input', 'change']) control.dispatchEvent(new Event(event, { bubbles: true }));
}

function confirmAtOnce(): void {
  app.views.confirm = class extends View {
    constructor(options: { callBack(): void }) {
      super(options);
      setTimeout(() => {
        secondPopupsClose();
        options.callBack();
      });
    }
  };
}

const shown = (form: View, id: string) => form.find<HTMLInputElement>(`#${id}`)?.value;

beforeEach(() => {
  startService(() => new Response('{}'));
  vent.trigger('session:reset');
  vi.clearAllMocks();
  stored = [{ ID: '7', Name: 'Maya', CountryID: '1', StateID: '12', StateName: 'Kerala', Note: 'kept' }];
  [answers, lists] = [[], []];
  failing = false;
});

test('a save runs once however often it is asked for, and sends back what the form does not show', async () => {
  const form = await openForm();
  type(form, 'Name', 'Maya F');
  void form.save();
  void form.save();
  expect(saves).toHaveBeenCalledTimes(1);
  expect(saves).toHaveBeenCalledWith({
    ID: '7',
    Name: 'Maya F',
    CountryID: '1',
    StateID: '12',
    Note: 'kept',
  });
  answers[0]?.({ DataList: [{ FLAG: 0, Msg: 'HR has <b>locked</b> it' }] });
  await settle();
  expect(alertShown()?.message).toBe('HR has <b>locked</b> it');
  expect(shown(form, 'Name')).toBe('Maya F');
  void form.save();
  expect(saves).toHaveBeenCalledTimes(2);
});

test('what somebody else has changed meanwhile is shown, not undone', async () => {
  const form = await openForm();
  type(form, 'Name', 'Maya F');
  stored = [{ ...stored[0], CountryID: '2' }];
  const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  await form.save();
  expect(saves).not.toHaveBeenCalled();
  expect(alertShown()?.message).toContain('Somebody else has changed this');
  expect([shown(form, 'Name'), shown(form, 'Country')]).toEqual(['Maya F', '2']);
  void form.save();
  expect(saves).toHaveBeenCalledWith(expect.objectContaining({ Name: 'Maya F', CountryID: '2' }));
  later.mockRestore();
});

test('a stored choice outlives the late list that lacks it; a new country resets the state at once', async () => {
  const form = await openForm();
  lists[0]?.([{ value: '11', text: 'Goa' }]);
  await settle();
  expect(shown(form, 'State')).toBe('12');
  type(form, 'Country', '2');
  expect(shown(form, 'State')).toBe('0');
  type(form, 'Country', '1');
  lists[1]?.([{ value: '21', text: 'Porto' }]);
  await settle();
  expect(form.find('#State')?.textContent).not.toContain('Porto');
});

test('a section can take over another record, and reset what hangs on it', async () => {
  const form = await openForm(
    {
      changed: (id, open) => {
        if (id === 'SameAs') open.fill({ CountryID: '2', StateID: '21', StateName: 'Porto', Note: '' });
      },
    },
    [...configuration, row('chk', 'SameAs')],
  );
  lists[0]?.([{ value: '11', text: 'Goa' }]);
  await settle();
  type(form, 'SameAs', 'on');
  const states = () => [...(form.find<HTMLSelectElement>('#State')?.options ?? [])].map(({ text }) => text);
  expect(states()).toEqual(['Select', 'Porto']);
  void form.save();
  expect(saves).toHaveBeenCalledWith({ ID: '7', Name: 'Maya', CountryID: '2', StateID: '21', Note: '' });
});

test('a locked answer goes back masked as it came, also when it is revealed; an empty one can be given', async () => {
  const noMask = rule<Stored>('validIfsc', 'Name', ({ Name = '' }) => Name.includes('*'));
  const locked = [row('sec'), row('txt', 'Name', 'True', { IsLockedField: true }), row('ddl', 'Country')];
  stored = [{ ID: '7', Name: 'M***', CountryID: '1' }];
  const arrange: Kind['arrange'] = (form) => form.reveal('Name', 'Maya');
  const form = await openForm({ checks: [noMask], arrange }, locked);
  expect(form.find<HTMLInputElement>('#Name')?.disabled).toBe(true);
  expect(shown(form, 'Name')).toBe('Maya');
  void form.save();
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ Name: 'M***' });

  stored = [];
  const empty = await openForm({ checks: [noMask] }, locked);
  type(empty, 'Name', 'M***');
  void empty.save();
  expect(saves).toHaveBeenCalledTimes(1);
  expect(empty.find('.field-error')?.textContent).toBeTruthy();
});

test('an answer that the form does not show is no fault either', async () => {
  const short = rule<Stored>('validIfsc', 'Note', ({ Note = '' }) => Note.length < 9);
  const form = await openForm({ checks: [short] });
  void form.save();
  expect(saves).toHaveBeenCalledTimes(1);
});

test('a message goes when another answer has mended what it says', async () => {
  const inPortugal = rule<Stored>('validIfsc', 'Name', (update) => update.CountryID === '1');
  const form = await openForm({ checks: [inPortugal] });
  const message = () => !!form.find('#Name-error')?.textContent;
  type(form, 'Name', 'Maya F');
  expect(message()).toBe(true);
  type(form, 'Country', '2');
  expect(message()).toBe(false);
});

test('nothing can be saved until the record has been loaded, and loading can be tried again', async () => {
  loads.mockResolvedValueOnce(undefined);
  const form = await openForm();
  await form.save();
  expect(form.find('.save_h')).toBeUndefined();
  expect(saves).not.toHaveBeenCalled();
  form.find('button')?.click();
  await settle();
  expect(shown(form, 'Name')).toBe('Maya');
});

test('a new record whose answer was lost is found by the next save, and changed if there is anything new', async () => {
  stored = [];
  const form = await openForm();
  type(form, 'Name', 'Arjun');
  void form.save();
  stored = [{ ID: '9', Name: 'Arjun' }];
  answers[0]?.(undefined);
  await settle();
  form.close();
  stored = [];
  const again = await openForm();
  expect(shown(again, 'Name')).toBe('Arjun');
  stored = [{ ID: '9', Name: 'Arjun' }];
  void again.save();
  await settle();
  expect(alertShown()?.title).toBe('Success');
  expect(saves).toHaveBeenCalledTimes(1);
  type(again, 'Name', 'Arjun N');
  void again.save();
  await settle();
  expect(saves.mock.calls.map(([update]) => update.ID)).toEqual(['0', '9']);
});

test('what was typed for a record that is gone since becomes a new one', async () => {
  type(await openForm(), 'Name', 'Maya F');
  stored = [{ ID: '8', Name: 'Someone else' }];
  const list = await openList();
  expect(list.form && shown(list.form, 'Name')).toBe('Maya F');
  void list.form?.save();
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ ID: '0' });
});

test('what was typed waits for the same person and record only', async () => {
  const form = await openForm();
  type(form, 'Name', 'Half a na');
  form.close();
  const again = await openForm();
  expect(shown(again, 'Name')).toBe('Half a na');
  expect(again.find('.draft-note')?.hidden).toBe(false);
  sessionVars.ApplicantId = '1002';
  expect(shown(await openForm(), 'Name')).toBe('Maya');

  sessionVars.ApplicantId = '1001';
  vent.trigger('session:expired');
  vent.trigger('session:reset');
  expect(shown(await openForm(), 'Name')).toBe('Half a na');
  vent.trigger('session:reset');
  expect(shown(await openForm(), 'Name')).toBe('Maya');
});

test('a list is read again after a delete, also when it was refused for a reason', async () => {
  confirmAtOnce();
  const remove = vi.fn(async () => ({ DataList: [{ FLAG: 0, Msg: 'Verified by HR' }] }));
  const list = await openList({ remove });
  stored = [...stored, { ID: '8', Name: 'Someone new' }];
  list.find('.remove_h')?.click();
  await settle();
  await settle();
  expect(remove).toHaveBeenCalledWith('7', expect.anything(), stored[0]);
  expect(alertShown()?.message).toBe('Verified by HR');
  expect(list.findAll('h3').map((heading) => heading.textContent)).toEqual(['Maya', 'Someone new']);
});

test('what is not changed goes back as it came, and what is typed as people write it', async () => {
  const numbers: Fields = [
    { send: 'Salary', kind: 'amount' },
    { send: 'Account', kind: 'number' },
    { send: 'Since', kind: 'date' },
    { send: 'Until', kind: 'date' },
  ];
  const dated = { IsDateControl: 'True' };
  const rows = [
    row('sec'),
    row('number', 'Salary'),
    row('number', 'Account'),
    row('txt', 'Since', 'False', dated),
    row('txt', 'Until', 'False', dated),
  ];
  stored = [{ ID: '7', Salary: '7,20,000', Account: 'XXXX1776', Since: '5/3/2024 00:00:00', Until: '' }];
  const form = await openForm({ fields: numbers }, rows);
  void form.save();
  expect(saves).toHaveBeenLastCalledWith({
    ID: '7',
    Salary: '7,20,000',
    Account: 'XXXX1776',
    Since: '2024-03-05',
    Until: '',
  });
  answers[0]?.({ DataList: [{ FLAG: 1 }] });
  await settle();
  type(form, 'Account', 'XXXX17761');
  void form.save();
  expect(saves).toHaveBeenCalledTimes(1);
  expect(form.find('#Account-error')?.hidden).toBe(false);
  type(form, 'Account', '0040 2200');
  type(form, 'Salary', '5,40,000.50');
  type(form, 'Until', '6.4.2024');
  void form.save();
  await settle();
  expect(saves).toHaveBeenLastCalledWith({
    ID: '7',
    Salary: '540000.50',
    Account: '00402200',
    Since: '2024-03-05',
    Until: '2024-04-06',
  });
});

test('a reply that brings a message in place of records is a failure, and no empty list', async () => {
  loads.mockResolvedValueOnce({ Message: 'The records are being moved' });
  const form = await openForm();
  expect(form.find('.save_h')).toBeUndefined();
  expect(form.find('button')?.textContent).toContain('Try again');
});

test('a hidden state is not kept for another country', async () => {
  const form = await openForm({}, [row('sec'), row('txt', 'Name'), row('ddl', 'Country')]);
  type(form, 'Country', '2');
  void form.save();
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ CountryID: '2', StateID: '0' });
});

test('no rule of the section unlocks a locked answer, and a hidden one is not asked for', async () => {
  const locked = [
    row('sec'),
    row('txt', 'Name', 'True', { IsLockedField: true }),
    row('txt', 'Note', 'True'),
  ];
  stored = [{ ID: '7', Name: 'M***' }];
  const arrange: Kind['arrange'] = (form) => {
    form.skip('Name', false);
    form.set('Name', 'Somebody else');
    form.show('Note', false);
  };
  const form = await openForm({ arrange }, locked);
  expect(form.find<HTMLInputElement>('#Name')?.disabled).toBe(true);
  void form.save();
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ Name: 'M***' });
});

test('cards show without the lists of their form, which offers to load them again', async () => {
  const masters = vi.fn(async (): Promise<ClassicReply<object> | undefined> => undefined);
  const list = await openList({ masters: [masters] });
  expect(list.findAll('h3').map((heading) => heading.textContent)).toEqual(['Maya']);
  list.find('.edit_h')?.click();
  expect(list.form?.find('.save_h')).toBeUndefined();
  masters.mockResolvedValueOnce({ DataList: countries });
  list.form?.find('button')?.click();
  await settle();
  expect(list.form && shown(list.form, 'Country')).toBe('1');
});

describe('when the answer is lost on its way', () => {
  const lose = (stores: () => void) => async (_update: unknown, call: CallOptions) => {
    stores();
    call.failed?.({ status: 0 } as RequestError);
    return undefined;
  };
  const names = (list: RecordList) => list.findAll('h3').map((heading) => heading.textContent);

  test('a new record that the server has reworded is known again, and stored once', async () => {
    const save = lose(() => stored.push({ ID: '8', Name: 'ARJUN N.' }));
    const list = await openList({ save });
    list.find('.add_h')?.click();
    if (list.form) type(list.form, 'Name', 'Arjun N');
    await list.form?.save();
    await settle();
    expect(alertShown()?.message).toBe(messages.subject.saveInformation);
    expect(names(list)).toEqual(['Maya', 'ARJUN N.']);
  });

  test('an earlier save is not taken for this one', async () => {
    const form = await openForm();
    type(form, 'Name', 'Maya F');
    void form.save();
    stored = [{ ...stored[0], Name: 'Maya F' }];
    answers[0]?.({ DataList: [{ FLAG: 1 }] });
    await settle();
    alertShown()?.okay();
    type(form, 'Name', 'Maya Fernandes');
    failing = true;
    await form.save();
    expect(alertShown()?.message).toBe(messages.subject.techError);
  });

  test('what has not arrived is told, and stays in the form', async () => {
    const list = await openList({ save: lose(() => {}) });
    list.find('.edit_h')?.click();
    if (list.form) type(list.form, 'Name', 'Maya F');
    await list.form?.save();
    expect(alertShown()?.message).toBe(messages.subject.techError);
    expect(list.form && shown(list.form, 'Name')).toBe('Maya F');
  });

  test('who has left in the meantime finds the record, and no draft of it', async () => {
    const list = await openList();
    list.find('.add_h')?.click();
    if (list.form) type(list.form, 'Name', 'Arjun');
    void list.form?.save();
    list.close();
    stored.push({ ID: '8', Name: 'Arjun' });
    expect(names(await openList())).toEqual(['Maya', 'Arjun']);
  });

  test('a deleted card does not stay', async () => {
    confirmAtOnce();
    const list = await openList({ remove: lose(() => stored.pop()) });
    list.find('.remove_h')?.click();
    await settle();
    await settle();
    expect(names(list)).toEqual([]);
    expect(alertShown()).toBeUndefined();
  });
});
