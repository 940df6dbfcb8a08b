// For tests of forms and lists: a kind of record, a server that stores it, and helpers that act as the user.
import { vi } from 'vitest';
import { App, app } from '../../app/app';
import { vent } from '../../app/events';
import { secondPopupsClose } from '../../app/popups';
import type { KitField, Outcome } from '../../contracts/kit';
import type { ClassicReply } from '../../contracts/operation';
import { View } from '../../screen/view';
import { deleteUnsent } from '../../service/session/unsent';
import { startService } from '../../service/wire/fixture';
import type { CallOptions } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { refusal } from '../../service/wire/run-request';
import { type Choice, masterList } from '../choices';
import type { Fields } from '../field';
import { specsOf } from '../form/form';
import { type Kind, kindIn } from '../kind';
import type { EditForm } from './edit-form';
import { RecordForm } from './record-form';
import { RecordList } from './record-list';

const countries = [
  { ID: '1', Description: 'India' },
  { ID: '2', Description: 'Portugal' },
];
export const countryMaster = vi.fn(
  async (): Promise<ClassicReply<typeof countries> | undefined> => ({ DataList: countries }),
);
const states = {
  dependsOn: ['CountryID'],
  // Each request leaves its resolver in server.lists and stays pending until a test calls it, so
  // the test decides when and in which order lists arrive.
  load: () => new Promise<Choice[] | undefined>((resolve) => server.lists.push(resolve)),
};
const fields: Fields = [
  { send: 'Name', locked: 'ifConfigured' },
  { send: 'CountryID', id: 'Country', choices: masterList(countryMaster, 'ID', 'Description') },
  { send: 'StateID', text: 'StateName', id: 'State', choices: states },
  { send: 'Note' },
];

/**
 * The last argument is spread last, so it overrides the defaults, for example { EditFlag: false }.
 */
export const row = (
  Control: string,
  RecFieldName = '',
  MandatoryFlag = false,
  more: Partial<KitField> = {},
): KitField => ({
  TabID: '1',
  SectionID: '1',
  Control,
  RecFieldName,
  FieldName: RecFieldName,
  ViewFlag: true,
  EditFlag: true,
  MandatoryFlag,
  ...more,
});
export const configuration = [
  row('sec'),
  row('txt', 'Name', true),
  row('ddl', 'Country'),
  row('ddl', 'State'),
];

export type Stored = Record<string, string>;

/** It replies when the test calls one of `answers`. */
export const server = {
  stored: [] as Stored[],
  answers: [] as ((reply?: ClassicReply<Outcome[]>) => void)[],
  lists: [] as ((choices?: Choice[]) => void)[],
  failing: false,
};
export const saves = vi.fn();
/**
 * Replies with a copy of the array, so adding to server.stored later does not alter an earlier
 * reply. The rows themselves are shared.
 */
export const loads = vi.fn(
  async (): Promise<ClassicReply<Stored[]> | undefined> => ({ DataList: [...server.stored] }),
);

export const noAnswer = { status: 0, isUncertain: true } as RequestError;

/** Refusals go to the `failed` callback. */
export function confirmed(reply: ClassicReply<Outcome[]> | undefined, { failed }: CallOptions) {
  const { FLAG, Msg = '' } = reply?.DataList?.[0] ?? {};
  // Flag 1 is the success here. A missing reply passes through without calling failed, while an
  // empty DataList counts as a refusal with an empty message.
  if (!reply || FLAG === 1) return reply;
  return void failed?.(refusal(Msg));
}

const kind: Kind = {
  code: 'Test',
  name: 'test',
  id: { send: 'ID' },
  hooks: { save: 'save_h', cancel: 'cancel_h' },
  fields,
  load: loads,
  // Saving never touches server.stored: a test that wants the record on file must put it there
  // itself. When failing is set, failed gets noAnswer before the promise resolves to undefined;
  // otherwise the promise waits until the test calls its entry in server.answers.
  save: (update, call) => {
    saves(update);
    if (server.failing) call.failed?.(noAnswer);
    if (server.failing) return Promise.resolve(undefined);
    return new Promise((resolve) => {
      server.answers.push((reply) => resolve(confirmed(reply, call)));
    });
  },
};

const people: Kind = {
  ...kind,
  title: 'People',
  hooks: { ...kind.hooks, add: 'add_h', edit: 'edit_h', remove: 'remove_h' },
  list: { emptyText: 'Nobody yet', heading: ({ Name }) => Name, lines: () => [] },
};

/**
 * The timer fires after the promise callbacks already queued, and those they queue in turn, so
 * chains of resolved promises have finished by then.
 */
export const settle = () => new Promise((resolve) => setTimeout(resolve));

/** Taps "Save". The request is sent once the record has been read again. */
export async function startSave(form?: EditForm): Promise<void> {
  // Not awaited, because save() can stay pending until the test answers the request, and waiting
  // here would then hang.
  void form?.save();
  await settle();
}

function put<Shown extends View>(view: Shown): Shown {
  // If the region or its element is missing, the optional chaining skips render() as well.
  App.regions.popupSecond?.el?.after(view.render().el);
  return view;
}

/**
 * The first argument replaces parts of the kind, such as its load. No records are passed, so the
 * form loads by itself, and settle() gives that load time to finish.
 */
export async function openForm(own: Partial<Kind> = {}, rows = configuration): Promise<RecordForm> {
  const kindInMode = kindIn({ ...kind, ...own }, 'configured');
  const form = put(
    new RecordForm({ kind: kindInMode, specs: specsOf(kindInMode, rows), cancelled: () => {} }),
  );
  await settle();
  return form;
}

export async function openList(own: Partial<Kind> = {}): Promise<RecordList> {
  const kindInMode = kindIn({ ...people, ...own }, 'configured') as RecordList['options']['kind'];
  const list = put(new RecordList({ kind: kindInMode, specs: specsOf(kindInMode, configuration) }));
  await settle();
  return list;
}

export function type(form: View, id: string, value: string): void {
  const control = form.find<HTMLInputElement>(`#${id}`);
  if (!control) throw new Error(`There is no ${id}`);
  control.value = value;
  // The form listens on its root element, so the events must bubble. The input event comes first,
  // as in a browser, and keeps the draft before the change event is handled.
  for (const event of ['input', 'change']) control.dispatchEvent(new Event(event, { bubbles: true }));
}

export function confirmImmediately(): void {
  app.views.confirm = class extends View {
    constructor(options: { callBack(): void }) {
      super(options);
      // Deferred so that the constructor and its caller finish first. Closing comes before the
      // callback, so it cannot close what the callback opens.
      setTimeout(() => {
        secondPopupsClose();
        options.callBack();
      });
    }
  };
}

export const shown = (form: View, id: string) => form.find<HTMLInputElement>(`#${id}`)?.value;

export function resetServer(): void {
  startService(() => new Response('{}'));
  deleteUnsent();
  vent.trigger('session:reset');
  vi.clearAllMocks();
  server.stored = [
    { ID: '7', Name: 'Maya', CountryID: '1', StateID: '12', StateName: 'Kerala', Note: 'kept' },
  ];
  // Changes the shared object in place, since tests and the mocks above refer to it. Resolvers
  // left from an earlier test are dropped uncalled.
  Object.assign(server, { answers: [], lists: [], failing: false });
}
