import { beforeEach, describe, expect, test, vi } from 'vitest';
import { messages } from '../../config/messages';
import type { ClassicReply } from '../../contracts/operation';
import { alertShown } from '../../service/wire/fixture';
import type { CallOptions } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import {
  confirmAtOnce,
  countries,
  openForm,
  openList,
  saves,
  server,
  settle,
  shown,
  startAnew,
  type,
} from './fixture';
import type { RecordList } from './record-list';

beforeEach(startAnew);

test('what was typed for a record that is gone since becomes a new one', async () => {
  type(await openForm(), 'Name', 'Maya F');
  server.stored = [{ ID: '8', Name: 'Someone else' }];
  const list = await openList();
  expect(list.form && shown(list.form, 'Name')).toBe('Maya F');
  void list.form?.save();
  expect(saves.mock.calls[0]?.[0]).toMatchObject({ ID: '0' });
});

test('a list is read again after a delete, also when it was refused for a reason', async () => {
  confirmAtOnce();
  const remove = vi.fn(async () => ({ DataList: [{ FLAG: 0, Msg: 'Verified by HR' }] }));
  const list = await openList({ remove });
  server.stored = [...server.stored, { ID: '8', Name: 'Someone new' }];
  list.find('.remove_h')?.click();
  await settle();
  await settle();
  expect(remove).toHaveBeenCalledWith('7', expect.anything(), server.stored[0]);
  expect(alertShown()?.message).toBe('Verified by HR');
  expect(list.findAll('h3').map((heading) => heading.textContent)).toEqual(['Maya', 'Someone new']);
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

  test('a new record that the server has reworded is known again, and server.stored once', async () => {
    const save = lose(() => server.stored.push({ ID: '8', Name: 'ARJUN N.' }));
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
    server.stored = [{ ...server.stored[0], Name: 'Maya F' }];
    server.answers[0]?.({ DataList: [{ FLAG: 1 }] });
    await settle();
    alertShown()?.okay();
    type(form, 'Name', 'Maya Fernandes');
    server.failing = true;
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
    server.stored.push({ ID: '8', Name: 'Arjun' });
    expect(names(await openList())).toEqual(['Maya', 'Arjun']);
  });

  test('a deleted card does not stay', async () => {
    confirmAtOnce();
    const list = await openList({ remove: lose(() => server.stored.pop()) });
    list.find('.remove_h')?.click();
    await settle();
    await settle();
    expect(names(list)).toEqual([]);
    expect(alertShown()).toBeUndefined();
  });
});
