/*
 * Runs the reloading of a candidate's record against a fake service whose replies the tests hold
 * back, reorder, empty or fail. Each test first teaches the record with `learn`, since a refresh
 * compares what it knew when it asked with what is known when the reply arrives. Refreshes start
 * in three ways: by watching a view, by `refreshScreens`, or by a direct call whose result is
 * checked.
 */
import { expect, test, vi } from 'vitest';
import { resetSession } from '../../app/person';
import { refreshScreens } from '../../app/returning';
import { View } from '../../screen/view';
import { json, startService } from '../wire/fixture';
import { refreshRecord, watchRecord } from './live-record';
import { candidate, learn } from './record';

test('a stale reply does not overwrite an answer given meanwhile; the next refresh does', async () => {
  let arrive = (_reply: Response) => {};
  const { sent } = startService(
    () =>
      new Promise((resolve) => {
        // Keeps the request open, so that the test can change the record between request and
        // reply.
        arrive = resolve;
      }),
  );
  learn({ record: { candidateFirstName: 'Asha', mServiceJWT: 'bearer' } });
  const outcomes: string[] = [];
  const look = async (): Promise<void> => {
    await expect.poll(() => sent.length).toBe(outcomes.length + 1);
    // Only the first round answers the offer while its request is open. That reply says 'Accepted'
    // but is dropped, as the status is no longer the one the request started with. In the second
    // round, 'Discussed' is known before and after, so 'Accepted' is stored.
    if (!outcomes.length) learn({ offerStatus: 'Discussed' });
    arrive(json({ code: 1, data: { candidateFirstName: 'Asha', offerStatus: 'Accepted' } }));
    // A dropped reply leaves nothing to poll for, so a short wait gives it time to be handled.
    await new Promise((resolve) => setTimeout(resolve, 20));
    outcomes.push(candidate().offerStatus);
  };
  watchRecord(new View());
  await look();
  refreshScreens();
  await look();
  expect(outcomes).toEqual(['Discussed', 'Accepted']);
});

test('a record that was requested before the last one does not replace it', async () => {
  const waiting: ((reply: Response) => void)[] = [];
  startService(() => new Promise((resolve) => waiting.push(resolve)));
  learn({ record: { mServiceJWT: 'bearer' } });
  const refreshes = [refreshRecord(), refreshRecord({ isLookUp: true })];
  await expect.poll(() => waiting).toHaveLength(2);
  const answer = async (index: number, location: string) => {
    waiting[index]?.(json({ code: 1, data: { location } }));
    // Both refreshes resolve to 'Pune': the later request stores it, and the earlier one, answered
    // last, returns the known record instead of its own 'Kochi'.
    expect((await refreshes[index])?.location).toBe('Pune');
  };
  await answer(1, 'Pune');
  await answer(0, 'Kochi');
});

test('a candidate who chose to proceed learns of a new stage, and of an answer given elsewhere', async () => {
  const stage = { applicationStageStatus: 'checklistpostonboarding' };
  let data: object = { ...stage, offerStatus: '' };
  startService(() => json({ code: 1, data }));
  learn({ record: { isTraining: true, mServiceJWT: 'bearer' } });
  learn({ offerStatus: 'ConfirmLater', isProceedAccepted: true });
  refreshScreens();
  await expect.poll(() => candidate().stage).toBe(stage.applicationStageStatus);
  // The service's empty status would erase the choice, so the refresh keeps 'ConfirmLater' while
  // taking over the new stage.
  expect(candidate()).toMatchObject({ offerStatus: 'ConfirmLater', isProceedAccepted: true });
  // An answer without a record says nothing.
  const known = { ...candidate() };
  for (const empty of [{}, { offerStatus: null, isTraining: false, checkListStage: [] }]) {
    data = empty;
    expect(await refreshRecord()).toEqual(known);
  }
  data = { ...stage, offerStatus: 'Accepted' };
  refreshScreens();
  await expect.poll(() => candidate().offerStatus).toBe('Accepted');
  expect(candidate().isProceedAccepted).toBe(false);
});

test('a page that is left before the record has arrived does not ask for it again, not even for the next person', async () => {
  vi.useFakeTimers();
  // The last test has just fetched a record.
  vi.advanceTimersByTime(5000);
  const view = new View();
  // The view closes and the session ends while the request is still under way, so the failure is
  // only noticed afterwards.
  const { sent } = startService(() => {
    view.close();
    resetSession();
    return json({}, 500);
  });
  learn({ record: { mServiceJWT: 'bearer' } });
  watchRecord(view);
  // Covers several retry delays of 10 seconds; a retry that outlived its view would add a second
  // request.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(sent).toHaveLength(1);
  vi.useRealTimers();
});
