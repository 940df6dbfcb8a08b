/*
 * Checks when callers of shareRequest join a pending request and when they start their own, and
 * that listIn and loadRows clean up what a reply holds. The loaders are mocks whose promises stay
 * open until a test settles them, if it does at all, so requests overlap for sure and the number
 * of calls shows what was shared.
 */
import { expect, test, vi } from 'vitest';
import { vent } from '../app/events';
import { sessionVars } from '../app/session';
import { View } from '../screen/view';
import type { CallOptions } from '../service/wire/frames';
import type { RequestError } from '../service/wire/http';
import type { KindInMode } from './kind';
import { loadRows } from './records';
import { listIn, shareRequest } from './replies';

test('kinds that share a reply request it once for each record', async () => {
  const data = { VISA: [{ VisaID: '1' }], VOTERSID: '' };
  const answers: (() => void)[] = [];
  const asked = vi.fn(
    (_call: CallOptions) =>
      new Promise<{ DataList: typeof data }>((resolve) => answers.push(() => resolve({ DataList: data }))),
  );
  const proofs = shareRequest(asked);
  const [first, second] = [new View(), new View()];
  // Both calls reach the loader before their first await, so the count can be checked at once,
  // without waiting.
  const [visas, votersIds] = [
    listIn(proofs, 'VISA')({ view: first }),
    listIn(proofs, 'VOTERSID')({ view: second }),
  ];
  // One of two callers has closed its view. The shared view must still count as open, or the
  // second caller would lose the reply.
  first.close();
  expect(asked).toHaveBeenCalledTimes(1);
  expect(asked.mock.calls[0]?.[0].view?.closed).toBe(false);
  // Another record is open from here on, so the next call must not join the pending request.
  sessionVars.ApplicantId = 'next';
  void proofs({});
  expect(asked).toHaveBeenCalledTimes(2);
  // Answers the first request after a second has replaced it as the pending one; its callers must
  // get their reply all the same.
  for (const answer of answers) answer();
  expect((await visas)?.DataList).toEqual([{ VisaID: '1' }]);
  expect((await votersIds)?.DataList).toEqual([]);
});

const silent: CallOptions = { loader: false };

test.each<[string, first: CallOptions, next: CallOptions, requests: number]>([
  ['a request in the background shares one that a user waits for', {}, silent, 1],
  ['a user who waits never shares a request in the background', silent, {}, 2],
  ['a look-up after a change never shares a request from before it', {}, { isLookUp: true }, 2],
])('%s', (_, first, next, requests) => {
  const asked = vi.fn((_call: CallOptions) => new Promise<undefined>(() => {}));
  const proofs = shareRequest(asked);
  void proofs(first);
  void proofs(next);
  expect(asked).toHaveBeenCalledTimes(requests);
  // A change ends the sharing even though the earlier request is still open, hence one more call.
  vent.trigger('kit:changed');
  void proofs(next);
  expect(asked).toHaveBeenCalledTimes(requests + 1);
});

test('everybody who shares a request learns of its failure', () => {
  const asked = vi.fn((_call: CallOptions) => new Promise<undefined>(() => {}));
  const proofs = shareRequest(asked);
  const [first, next] = [vi.fn(), vi.fn()];
  void proofs({ failed: first });
  void proofs({ ...silent, failed: next });
  asked.mock.calls[0]?.[0].failed?.({ status: 0 } as RequestError);
  expect([first.mock.calls.length, next.mock.calls.length]).toEqual([1, 1]);
});

test('a row without any content is not a record', async () => {
  // Undefined, 0 and false all count as no content, so the first row must be left out.
  const rows = [{ Name: undefined, CountryID: 0, IsPermanent: false }, { Name: 'Maya' }];
  const kind = { load: async () => ({ DataList: rows }) } as Partial<KindInMode> as KindInMode;
  expect(await loadRows(kind, {})).toEqual([{ Name: 'Maya' }]);
});
