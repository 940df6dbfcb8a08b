// Uploads files one after the other and reports their progress. Uploads continue while the user is on other
// screens, where an alert lists those that failed. Failed files can be sent again. What has not been sent is
// also stored on the device, until its owner returns.
//
//   const outbox = outboxFor('documents', (item, options) => upload('FileHandler', { file: item.file }, options));
//   outbox.add('7', files, entry);
//   outbox.files('7').map(({ file, progress, state }) => ...);
import { isEmployer, isLoggedIn } from '../app/person';
import { translateText } from '../app/translation';
import { messages } from '../config/messages';
import type { View } from '../screen/view';
import type { ChecklistDocEntry } from '../service/candidate/checklist';
import { ownerKey, recordKey } from '../service/session/identity';
import { hasSessionExpired } from '../service/session/logout';
import { unsentStore } from '../service/session/unsent';
import { isLost, isRefusal, type RequestError } from '../service/wire/http';
import { noAnswerToUpload, type UploadOptions } from '../service/wire/upload';
import { loadFromDevice, saveOnDevice } from './device-store';
import { FailedUploads } from './failed-uploads';

export interface OutboxFile {
  readonly file: File;
  /** The row of the checklist that the file belongs to. */
  readonly row: string;
  /** A copy of the document's entry, because uploads continue without the list. */
  readonly about?: ChecklistDocEntry;
  state: 'waiting' | 'sending' | 'stored' | 'failed';
  /** Progress of the upload, from 0 to 1. */
  progress: number;
  /** The file's name in the service. */
  name?: string;
  /** The error message. The upload function may set a more specific one. */
  error?: string;
  /** The error message is a question. The file is uploaded if the user answers "Yes". */
  needsConfirmation?: boolean;
  /** Sending the file again would not help. It is removed once the user has been told. */
  isRefused?: boolean;
  /** Data that the upload function wants to keep with the file. */
  note?: unknown;
}

/** Bank account proof (statement.pdf) */
export const nameOf = ({ about, file }: OutboxFile, title = ''): string =>
  `${about?.DocName ?? title} (${file.name})`;

const unsent = { state: 'waiting', progress: 0, note: undefined } as const;

/** The part that is stored on the device. */
type SavedFile = Pick<OutboxFile, 'file' | 'row' | 'about' | 'name' | 'note'>;

/** Uploads a file. Returns its name in the service, or undefined if it failed. */
type Upload = (item: OutboxFile, options: UploadOptions) => Promise<string | undefined>;

export class Outbox {
  #files: OutboxFile[] = [];
  #upload?: AbortController;
  #listener = () => {};
  #screen?: View;
  readonly failures = new FailedUploads();
  readonly #idleCallbacks: (() => void)[] = [];
  readonly #submitted = new Set<string>();
  /** Set while rows are being recorded. */
  savingRows?: Promise<void>;
  /** Resolves once the files stored on the device have been loaded. */
  readonly restored: Promise<void>;
  #isRestored = false;
  /** True if all files are stored on the device. */
  isSaved = false;

  constructor(
    private readonly upload: Upload,
    /** Uploads are paused while this returns false. */
    readonly canUpload: () => boolean,
    private readonly owner: string,
    /** The key in the device store. */
    private storageKey?: string,
    /** Describes the files in error messages if they do not belong to a document. */
    private readonly title = '',
  ) {
    this.restored = this.#restore();
  }

  /** Removes all files from memory, but not from the device. */
  clear(): void {
    this.storageKey = undefined;
    this.#submitted.clear();
    this.remove(...this.#files);
  }

  async #restore(): Promise<void> {
    const { storageKey = '', owner } = this;
    const saved = (await loadFromDevice<SavedFile[]>(storageKey, owner)) ?? [];
    const submitted = (await loadFromDevice<string[]>(submittedKey(storageKey), owner)) ?? [];
    // The user has logged out or left meanwhile.
    if (!this.storageKey) return;
    this.#files.unshift(
      ...saved.map(
        (item): OutboxFile => ({ ...item, ...(item.name ? { state: 'stored', progress: 1 } : unsent) }),
      ),
    );
    // Without files, nobody knows any more what there was to submit.
    for (const row of submitted) if (saved.some((item) => item.row === row)) this.#submitted.add(row);
    this.#isRestored = true;
    this.isSaved = true;
    this.resume();
  }

  /** Otherwise nothing is lost with it. */
  get isInUse(): boolean {
    return !this.#isRestored || this.#files.length > 0 || this.#submitted.size > 0 || !!this.savingRows;
  }

  async #save(): Promise<void> {
    await this.restored;
    if (!this.storageKey) return;
    const waiting = this.#files.map(
      ({ file, row, about, name, note }): SavedFile => ({ file, row, about, name, note }),
    );
    this.isSaved = await saveOnDevice(this.storageKey, waiting, this.owner);
  }

  async #saveSubmitted(): Promise<void> {
    await this.restored;
    const { storageKey, owner } = this;
    if (storageKey) await saveOnDevice(submittedKey(storageKey), [...this.#submitted], owner);
  }

  /** Rows that the user has submitted. They are recorded once all of their files are uploaded. */
  get submitted(): ReadonlySet<string> {
    return this.#submitted;
  }

  submit(...rows: readonly string[]): void {
    for (const row of rows) this.#submitted.add(row);
    void this.#saveSubmitted();
  }

  /** After a row has been recorded, or if the user has to decide again. */
  withdraw(...rows: readonly string[]): void {
    const wasSubmitted = rows.filter((row) => this.#submitted.delete(row)).length > 0;
    if (wasSubmitted) void this.#saveSubmitted();
  }

  /** The listener is called on every change, until another screen replaces it. */
  listen(screen: View, listener: () => void): void {
    this.#screen = screen;
    this.#listener = listener;
    this.failures.clear();
  }

  /** Whether the user sees the files. */
  get isShown(): boolean {
    return !!this.#screen?.el.isConnected;
  }

  /** Does nothing while uploads are still running. */
  reportFailures(): void {
    if (!this.isUploading() && !this.savingRows) this.failures.report();
  }

  files(row?: string): readonly OutboxFile[] {
    return row === undefined ? this.#files : this.#files.filter((item) => item.row === row);
  }

  /** How many bytes have not been uploaded yet. */
  get remaining(): number {
    return this.#files.reduce((sum, { file, progress }) => sum + file.size * (1 - progress), 0);
  }

  isUploading(row?: string): boolean {
    return this.files(row).some(({ state }) => state === 'waiting' || state === 'sending');
  }

  /** Submitted rows that can be recorded now. */
  get readyRows(): readonly string[] {
    if (!this.canUpload()) return [];
    return [...this.#submitted].filter((row) => this.files(row).every(({ state }) => state === 'stored'));
  }

  add(row: string, files: readonly File[], about?: ChecklistDocEntry): void {
    this.#files.push(...files.map((file): OutboxFile => ({ file, row, about, ...unsent })));
    void this.#save();
    this.resume();
  }

  /** Repeats all failed uploads. Files with a question are included only if they are in `agreed`. */
  retry(agreed: readonly OutboxFile[] = []): void {
    this.failures.clear();
    for (const item of this.#files)
      if (item.state === 'failed' && (!item.needsConfirmation || agreed.includes(item)))
        item.state = 'waiting';
    this.resume();
  }

  /** Repeats failed uploads and waits for all of them. Returns true if every file has been uploaded. */
  async retryAndWait(): Promise<boolean> {
    this.retry();
    while (this.isUploading()) await new Promise<void>((resolve) => this.#idleCallbacks.push(resolve));
    return this.#files.every(({ state }) => state === 'stored');
  }

  /** Also cancels the submission of the row, so that the user can decide again. */
  remove(...removed: readonly OutboxFile[]): void {
    this.withdraw(...removed.map(({ row }) => row));
    if (removed.some(({ state }) => state === 'sending')) this.#upload?.abort();
    this.#files = this.#files.filter((item) => !removed.includes(item));
    void this.#save();
    this.#listener();
  }

  resume(): void {
    const free = !this.#upload && this.canUpload();
    const item = free ? this.#files.find(({ state }) => state === 'waiting') : undefined;
    if (item) return void this.#send(item);
    this.#listener();
    if (this.isUploading()) return;
    this.reportFailures();
    for (const callback of this.#idleCallbacks.splice(0)) callback();
  }

  async #send(item: OutboxFile): Promise<void> {
    const controller = new AbortController();
    this.#upload = controller;
    const fresh = { progress: 0, error: undefined, needsConfirmation: false, isRefused: false };
    Object.assign(item, { state: 'sending', ...fresh });
    this.#listener();
    const { subject } = messages;
    let error = translateText(subject.fileUploadErr);
    let failure: RequestError | undefined;
    const options: UploadOptions = {
      signal: controller.signal,
      loader: false,
      progress: (progress) => {
        item.progress = progress;
        this.#listener();
      },
      offline: () => {
        error = translateText(subject.networkError);
      },
      failed: (given: RequestError) => {
        failure = given;
        if (isRefusal(given)) error = translateText(given.reason || subject.fileUploadFailedOfInt);
        else if (!given.status) error = noAnswerToUpload();
        item.isRefused = !!given.reason;
      },
    };
    const first = await this.upload(item, options);
    const name = isLost(failure) && this.canUpload() ? await this.upload(item, options) : first;
    if (name) Object.assign(item, { state: 'stored', progress: 1, name });
    else if (this.canUpload()) {
      Object.assign(item, { state: 'failed', error: item.error ? translateText(item.error) : error });
      if (!this.isShown) this.failures.add(nameOf(item, this.title));
    } else item.state = 'waiting';
    // Its row may be recorded next. If the phone then closed the application, a file without a name would be sent twice.
    if (name) await this.#save();
    this.#upload = undefined;
    this.resume();
  }
}

const submittedKey = (storageKey: string) => `${storageKey}/submitted`;

const outboxes = unsentStore<Outbox>({
  drop: (outbox) => outbox.clear(),
  kind: 'files',
  counts: (outbox) => outbox.files().length > 0,
  // HR has to open the same record again before the upload continues.
  isSafe: (outbox) => outbox.isSaved && !isEmployer(),
});

const loggedInRecord = () => (isLoggedIn() ? recordKey() : '');

const keyOf = (subject: string) => `${loggedInRecord()}/${subject}`;

/** Whether rows had been submitted when the page was closed. Unlike their outbox, this sends nothing yet. */
export const wasInterrupted = async (subject: string): Promise<boolean> =>
  !!(await loadFromDevice(submittedKey(keyOf(subject)), ownerKey()));

/**
 * Returns the outbox for the open record, so that HR never uploads a file for the wrong candidate. It pauses
 * while another record is open, unless `sendsRecordId` says that the requests contain the record's id.
 */
export function outboxFor(
  subject: string,
  upload: Upload,
  { sendsRecordId = false, title = '' } = {},
): Outbox {
  const userOutboxes = outboxes();
  const record = loggedInRecord();
  const user = ownerKey();
  const key = keyOf(subject);
  const isOwner = () => (sendsRecordId ? isLoggedIn() && ownerKey() === user : loggedInRecord() === record);
  const canUpload = () => isOwner() && !hasSessionExpired();
  const outbox = userOutboxes.get(key) ?? new Outbox(upload, canUpload, user, key, translateText(title));
  // HR opens many records in a day, and the outbox of each keeps its last screen in memory.
  for (const [other, { isInUse }] of userOutboxes) {
    if (!isInUse && !other.startsWith(`${record}/`)) userOutboxes.delete(other);
  }
  userOutboxes.set(key, outbox);
  outbox.resume();
  return outbox;
}
