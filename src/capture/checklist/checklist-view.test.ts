/*
 * Tests how a checklist view sends files and remarks when requests are lost, lists change and
 * uploads fail. A small subclass plays the service: it copies `rows` when the list is fetched, and
 * recording a row writes to both `recorded` and `rows`. It runs `nextRecord` first, so a test can
 * change the data in the middle of a submission. `beforeEach` resets these variables, and `open`
 * shows a view and waits for its first list. Tests that need other rows at the start assign `rows`
 * before `open`; a later assignment acts as a change by HR or another user.
 */
import { beforeEach, expect, test } from 'vitest';
import { app } from '../../app/app';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import type { ChecklistRow } from '../../contracts/home';
import { find } from '../../screen/dom';
import { View } from '../../screen/view';
import { type Checklist, type ChecklistDocEntry, newChecklist } from '../../service/candidate/checklist';
import { chooseRole } from '../../service/session/identity';
import { alertShown, startService } from '../../service/wire/fixture';
import type { CallOptions } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { refusal } from '../../service/wire/run-request';
import { type OutboxFile, outboxFor } from '../outbox';
import { ChecklistView } from './checklist-view';
import type { RowRecord } from './record-row';

/** What the service knows. */
let rows: ChecklistRow[];
/**
 * Only requests that got through are listed here, so a lost one leaves no entry.
 */
let recorded: { row: string; files: string; remark: string }[];
/** Changes what the next request to record a row does. */
let nextRecord: (() => 'lost' | 'done') | undefined;

class Documents extends ChecklistView {
  /**
   * Looks up `this.upload` on each call, so a test can replace `upload` after the view has been
   * created.
   */
  readonly outbox = outboxFor('test', async (item) => this.upload(item));
  readonly stage = { id: '50', name: 'Sourcing' } as const;
  /**
   * Returns the stored name, which ends up in the recorded file list. Returning undefined means
   * that the upload failed.
   */
  upload = (item: OutboxFile): string | undefined => item.file.name;
  /**
   * The copy keeps later changes of `rows` out of the view until it fetches the list again.
   */
  fetchList = async (): Promise<Checklist | undefined> => newChecklist(structuredClone(rows));
  /** HR has decided on the document. */
  deleteFile = async (row: string, _: string, { failed }: CallOptions) => {
    Object.assign(rows.find(({ DocumentID }) => DocumentID === row) ?? {}, { DocumentStatus: 'Verified' });
    // Follows the contract of `deleteFile`: the failure goes to the callback, and the result is
    // undefined.
    return void failed?.(refusal('Too late'));
  };

  async record({ DocId }: ChecklistDocEntry, record: RowRecord, { failed }: CallOptions) {
    const outcome = nextRecord?.();
    // Cleared before the outcome is used, so that the repeated request for the same row succeeds.
    nextRecord = undefined;
    // Leaves `rows` unchanged, as if the request had never arrived. `isUncertain` makes
    // `recordRow` fetch the list and compare before it repeats the request.
    if (outcome === 'lost') return void failed?.({ status: 0, isUncertain: true } as RequestError);
    const files = record.files.join();
    recorded.push({ row: DocId, files, remark: record.remark });
    Object.assign(rows.find(({ DocumentID }) => DocumentID === DocId) ?? {}, {
      DocumentStatus: 'Submitted',
      FileName: files,
      CheckListRemarks: record.remark,
    });
    // `recordRow` takes an object as success, even an empty one. Undefined would count as a
    // failure.
    return {};
  }

  /**
   * Makes the protected method public, so that the tests can add files without a file picker.
   */
  override add(entry: ChecklistDocEntry, files: File[]): void {
    super.add(entry, files);
  }
}

const row = (DocumentID: string, more: Partial<ChecklistRow> = {}): ChecklistRow => ({
  DocumentID,
  DocumentName: `Paper ${DocumentID}`,
  IsUpload: true,
  DocumentStatus: 'Not Submitted',
  ...more,
});

const file = (name: string) => new File(['x'], name);
const alertText = () => alertShown()?.message;

async function open(): Promise<Documents> {
  const view = new Documents();
  document.body.append(view.render().el);
  // The first render starts loading the list. Until it arrives, `entry` would find no rows and
  // throw.
  await expect.poll(() => view.checklist).toBeTruthy();
  return view;
}

beforeEach(() => {
  startService(() => new Response());
  chooseRole('candidate');
  settings.deviceOnline = true;
  // Remark drafts are stored outside the view under the applicant's id, so a new id keeps them
  // from reaching the next test.
  sessionVars.ApplicantId = String(Math.random());
  [rows, recorded, nextRecord] = [[row('1'), row('2'), row('3', { IsUpload: false })], [], undefined];
});

/**
 * Searches the lists that the view holds now, not `rows`. Call it again after a reload, because
 * the view then has new entries.
 */
const entry = (view: Documents, id: string): ChecklistDocEntry => {
  const found = [...view.pending, ...view.uploaded, ...view.verified].find(({ DocId }) => DocId === id);
  if (!found) throw new Error(`No row ${id}`);
  return found;
};

test('sends every file and remark, and records a row again if its request was lost', async () => {
  const view = await open();
  view.add(entry(view, '1'), [file('a.pdf')]);
  for (const [id, remark] of [
    ['2', 'Follows'],
    ['3', 'In May'],
  ] as const)
    view.remarkDrafts.set(id, remark);
  nextRecord = () => 'lost';
  expect(await view.submitAll()).toBe(true);
  // Sorted because the order in which rows are recorded is not what is tested.
  expect(recorded.sort((one, other) => one.row.localeCompare(other.row))).toEqual([
    { row: '1', files: 'a.pdf', remark: '' },
    { row: '2', files: '', remark: 'Follows' },
    { row: '3', files: '', remark: 'In May' },
  ]);
});

test('a repeated request keeps what somebody else has added meanwhile', async () => {
  const view = await open();
  view.add(entry(view, '1'), [file('a.pdf')]);
  nextRecord = () => {
    rows[0] = row('1', { DocumentStatus: 'Submitted', FileName: 'theirs.pdf' });
    return 'lost';
  };
  await view.submitAll();
  // The fetched row is already submitted but lacks a.pdf, so it is not up to date. The second
  // record is built from that row: its own theirs.pdf first, then the new a.pdf.
  expect(recorded).toEqual([{ row: '1', files: 'theirs.pdf,a.pdf', remark: '' }]);
});

test('stored files are not sent if HR has just rejected them', async () => {
  rows = [row('1', { FileName: 'old.pdf' }), row('2', { FileName: 'other.pdf' })];
  const view = await open();
  // The view still shows the old status. `#recordRows` fetches the list before sending, finds row
  // 1 rejected without new files or a remark, and skips it.
  rows[0] = row('1', { FileName: 'old.pdf', DocumentStatus: 'Rejected' });
  for (const id of ['1', '2']) view.uploadAllDocument(entry(view, id));
  await expect.poll(() => recorded.map(({ row }) => row)).toEqual(['2']);
  await expect.poll(() => entry(view, '1').DocumentStatus).toBe('Rejected');
});

test('says that a row may not have been saved if neither the reply nor the list arrives', async () => {
  const view = await open();
  view.add(entry(view, '1'), [file('a.pdf')]);
  nextRecord = () => {
    // Replaced only now, because `#recordRows` has already fetched its list. Without that list,
    // nothing would be sent and the message would be a different one.
    view.fetchList = async () => undefined;
    return 'lost';
  };
  expect(await view.submitAll()).toBe(false);
  expect(alertText()).toContain('Paper 1: Your last change may not have been saved.');
});

test('a remark that is changed while it is being sent is sent again', async () => {
  const view = await open();
  view.remarkDrafts.set('2', 'Follows');
  nextRecord = () => {
    // The request already holds the old text. Afterwards the draft differs from what was sent, so
    // it is kept, and the loop in `submitAll` sends the row again.
    view.remarkDrafts.set('2', 'Follows in May');
    return 'done';
  };
  await view.submitAll();
  expect(recorded.map(({ remark }) => remark)).toEqual(['Follows', 'Follows in May']);
});

test('a list that was requested earlier does not replace a newer one', async () => {
  const view = await open();
  const old = newChecklist(structuredClone(rows));
  let arrive = (_list: Checklist) => {};
  const { fetchList } = view;
  view.fetchList = () =>
    new Promise((resolve) => {
      arrive = resolve;
    });
  const reloading = view.reload();
  await expect.poll(() => arrive.length).toBe(1);
  // The submission needs lists that arrive at once; only the earlier request stays open.
  view.fetchList = fetchList;
  view.add(entry(view, '1'), [file('a.pdf')]);
  await view.submitAll();
  // This request got its number from the clock before the submission raised `#shownSince`, so its
  // list is ignored. Otherwise row 1 would return to the pending rows.
  arrive(old);
  await reloading;
  expect(view.uploaded.map(({ DocId }) => DocId)).toEqual(['1']);
});

test.each([
  [
    'a refused file',
    { error: 'Selected document is not valid', isRefused: true },
    'not valid',
    ['right.pdf'],
  ],
  [
    'a question',
    { error: 'Continue?', needsConfirmation: true },
    'answer the question',
    ['wrong.pdf', 'right.pdf'],
  ],
])('%s stops the submission with an explanation', async (_, fault, text, left) => {
  const view = await open();
  view.upload = (item) => {
    if (item.file.name !== 'wrong.pdf') return item.file.name;
    // The outbox item carries the reason for the failure, which `problemOf` turns into the
    // message.
    return void Object.assign(item, fault);
  };
  view.add(entry(view, '1'), [file('wrong.pdf'), file('right.pdf')]);
  expect(await view.submitAll()).toBe(false);
  expect(alertText()).toContain(`Paper 1 (wrong.pdf): `);
  expect(alertText()).toContain(text);
  // A refused file is removed so that it doesn't block the others. A file with an open question
  // stays until the user answers.
  expect(view.outbox.files().map((item) => item.file.name)).toEqual(left);
});

test.each([
  ['returns', (view: Documents) => view.reload()],
  ['sends them', (view: Documents) => view.submitAll()],
])(
  'removes files of documents that HR has verified or no longer wants before the user %s',
  async (_, act) => {
    const view = await open();
    for (const id of ['1', '2']) view.add(entry(view, id), [file('late.pdf')]);
    rows = [row('1', { DocumentStatus: 'Verified' }), row('3', { IsUpload: false })];
    await act(view);
    // Verified documents come first, with one line per document. Files of unlisted documents
    // follow, with one line per file, hence the file name only in the second line.
    expect(String(alertText()).split('\n')).toEqual([
      'Paper 1: HR has already verified this document, so nothing was sent.',
      'Paper 2 (late.pdf): This document is no longer on the list, so nothing was sent.',
    ]);
    expect(view.outbox.files()).toEqual([]);
  },
);

test('files are kept, and the submission stops, if the service has lost the whole list', async () => {
  const view = await open();
  view.add(entry(view, '1'), [file('a.pdf')]);
  rows = [];
  // With no rows listed at all, `#dropObsolete` does not treat the files as obsolete. The row is
  // reported as unanswered instead.
  expect(await view.submitAll()).toBe(false);
  expect(alertText()).toContain('Paper 1: ');
  expect(view.outbox.files()).toHaveLength(1);
});

test('a file that the service refuses to delete stays in the list', async () => {
  rows = [row('1', { DocumentStatus: 'Submitted', FileName: 'a.pdf' })];
  const view = await open();
  app.views.confirm = class extends View {
    protected override onRender(): void {
      // Confirms without a tap, once rendering has finished.
      setTimeout(this.options.callBack);
    }
  };
  view.deleteDoc(entry(view, '1'));
  await expect.poll(() => alertText()).toBe('Too late');
  // The row has moved to the verified ones with its file, because `removeFile` runs only if
  // `deleteStoredFile` reports success.
  expect(view.verified.map(({ FileName }) => FileName)).toEqual([['a.pdf']]);
});

test('stored files that were never submitted can be sent', async () => {
  rows = [row('1', { FileName: 'a.pdf,b.pdf' })];
  await open();
  find('.upload_all_h')?.click();
  // No new file and no remark means that the stored files are sent. They are all listed already,
  // but the status is not yet "Submitted", so the row is not up to date.
  await expect.poll(() => recorded).toEqual([{ row: '1', files: 'a.pdf,b.pdf', remark: '' }]);
});

test('a remark that cannot be sent can still be changed after somebody else has submitted the document', async () => {
  rows = [row('1', { DocumentStatus: 'Submitted' })];
  const view = await open();
  // Shadows the protected method on this one view. `hasNewRemark` is now false, while `hasRemark`
  // remains true for the draft.
  Object.assign(view, { refusal: () => 'NotAllowedtoSubmitRemarks' });
  view.remarkDrafts.set('1', 'Follows');
  view.render();
  expect(view.find('.enter_remarks_h')).toBeTruthy();
});
