/*
 * Drives an outbox through an upload function that only parks its calls: each lands in `sending`
 * and stays open until the test answers it. An answer with a name stores the file; one without
 * leaves it failed, or waiting if its record is not open. `device` outlives `resetSession`, so
 * logging in again afterwards acts like a reload. The outbox goes on asynchronously after an
 * answer, which is why the tests poll for states.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { resetSession } from '../app/person';
import { sessionVars } from '../app/session';
import { newUser } from '../app/user';
import { View } from '../screen/view';
import type { ChecklistDocEntry } from '../service/candidate/checklist';
import { chooseRole } from '../service/session/identity';
import { deleteUnsent, logoutWarning } from '../service/session/unsent';
import type { UploadOptions } from '../service/wire/upload';
import { type Outbox, type OutboxFile, outboxFor } from './outbox';

/** A fake device store that survives a page reload. */
const device = new Map<string, unknown>();
// `set` returns the map, so `!!` makes every save report success. The owner argument is ignored
// here, which leaves the key alone to keep applicants apart.
vi.mock('./device-store', () => ({
  saveOnDevice: async (key: string, value: unknown) => !!device.set(key, value),
  loadFromDevice: async (key: string) => device.get(key),
}));

const file = (name: string) => new File(['x'], name);
const states = (outbox: Outbox) => outbox.files().map(({ file: { name }, state }) => `${name} ${state}`);

/** Pending uploads, which the tests answer. */
let sending: { item: OutboxFile; options: UploadOptions; answer(name?: string): void }[];
/**
 * While an outbox for the same key is in memory, this returns that one and ignores the new upload
 * function.
 */
const open = () =>
  outboxFor('documents', (item, options) => new Promise((answer) => sending.push({ item, options, answer })));

const logIn = (ApplicantId: string) => {
  chooseRole('candidate');
  Object.assign(sessionVars, {
    SubscriptionName: 'DEMO',
    AuthToken: 'token',
    ApplicantId,
    userLogout: false,
  });
};

beforeEach(() => {
  deleteUnsent();
  device.clear();
  resetSession();
  sending = [];
  logIn('1001');
});

test('uploads one file at a time, and repeats failed uploads with one tap', async () => {
  const outbox = open();
  const screen = new View();
  document.body.append(screen.el);
  outbox.listen(screen, () => {});
  outbox.add('7', [file('a'), file('b')]);
  // `add` reaches the upload function before its first `await`, so the call for `a` is already
  // parked here.
  sending[0]?.options.progress?.(0.5);
  expect(outbox.files('7').map(({ progress }) => progress)).toEqual([0.5, 0]);
  sending[0]?.answer();
  await expect.poll(() => states(outbox)).toEqual(['a failed', 'b sending']);
  sending[1]?.answer('b_2');
  await expect.poll(() => states(outbox)).toEqual(['a failed', 'b stored']);
  // Only `a` goes back to waiting, because `b` is stored. Its upload is therefore the third call,
  // and the list keeps its order.
  outbox.retry();
  sending[2]?.answer('a');
  await expect.poll(() => outbox.files('7').map(({ name }) => name)).toEqual(['a', 'b_2']);
});

test('removing a file aborts its upload and starts the next one', async () => {
  const outbox = open();
  outbox.add('7', [file('a'), file('b')]);
  // `b` cannot start yet: the aborted upload keeps its place until its promise settles, which the
  // answer below brings about.
  outbox.remove(...outbox.files().slice(0, 1));
  expect(sending[0]?.options.signal?.aborted).toBe(true);
  sending[0]?.answer();
  await expect.poll(() => states(outbox)).toEqual(['b sending']);
});

test('rows are recorded once their device knows which files have been sent', async () => {
  const outbox = open();
  const knownNames: unknown[] = [];
  // Copies what the device holds whenever a row is ready. If the outbox moved on before saving, a
  // copy would contain `a` with an undefined name.
  outbox.listen(new View(), () => {
    if (outbox.readyRows.length) knownNames.push(...[...device.values()].flat());
  });
  outbox.add('7', [file('a')]);
  outbox.submit('7');
  sending[0]?.answer('a_2');
  await expect.poll(() => knownNames).toContainEqual(expect.objectContaining({ name: 'a_2' }));
  expect(knownNames).not.toContainEqual(expect.objectContaining({ name: undefined }));
});

test('keeps files until their owner returns', async () => {
  const comeBack = async (applicant: string) => {
    resetSession();
    logIn(applicant);
    // A new outbox starts empty and loads its files asynchronously, so its states mean nothing
    // before this resolves.
    await open().restored;
    return states(open());
  };
  open().add('7', [file('a')]);
  // Right after `add`, the save is still pending and `isSaved` is false, so the files count as
  // unsafe.
  expect(logoutWarning()).toBe('Files that have not been sent will be lost.');
  expect(await comeBack('1002')).toEqual([]);
  expect(await comeBack('1001')).toEqual(['a sending']);
  // The file has been sent in another tab.
  device.clear();
  expect(await comeBack('1001')).toEqual([]);
});

test('uploads nothing for a record that is no longer open', async () => {
  chooseRole('employer');
  Object.assign(sessionVars, { companyCode: 'DEMO', employeeCode: 'E100' });
  const outbox = open();
  outbox.add('7', [file('a'), file('b')]);
  sessionVars.ApplicantId = '1002';
  expect(open().files()).toEqual([]);
  sending[0]?.answer();
  // The record has changed, so the missing name puts `a` back to waiting instead of failed, and
  // `b` is not started.
  await expect.poll(() => states(outbox)).toEqual(['a waiting', 'b waiting']);
  expect(sending).toHaveLength(1);
  // Without files, nothing of a record stays in memory.
  const idle = open();
  sessionVars.ApplicantId = '1001';
  // Opening 1001 drops the empty outbox of 1002, but 1001's own was kept for its two files and now
  // resumes with `a`.
  open();
  sessionVars.ApplicantId = '1002';
  expect(open()).not.toBe(idle);
  sessionVars.ApplicantId = '1001';
  expect(states(open())).toEqual(['a sending', 'b waiting']);
});

test('restores the files of a returning applicant and uploads each only once', async () => {
  const apply = (mobile: string) => {
    resetSession();
    logIn('4001');
    sessionVars.mRecruitment = { params: { requisitionID: '7' }, contactVerified: true };
    newUser().set('mobile', mobile);
    return outboxFor(
      'papers',
      (item, options) => new Promise((answer) => sending.push({ item, options, answer })),
    );
  };
  const outbox = apply('981');
  const about = { DocName: 'Visa', ApplicationStage: '50' } as ChecklistDocEntry;
  outbox.add('7', [file('a'), file('b')], about);
  await expect.poll(() => outbox.isSaved).toBe(true);
  sending[0]?.answer('a');
  await expect.poll(() => states(outbox)).toEqual(['a stored', 'b sending']);
  const other = apply('982');
  await other.restored;
  expect(states(other)).toEqual([]);
  const again = apply('981');
  await expect.poll(() => states(again)).toEqual(['a stored', 'b sending']);
  // `a` was saved with its name and comes back as stored. `b` had no answer before the reload, so
  // it is sent again.
  expect(sending.map(({ item }) => item.file.name)).toEqual(['a', 'b', 'b']);
  expect(sending.at(-1)?.item.about).toEqual(about);
});
