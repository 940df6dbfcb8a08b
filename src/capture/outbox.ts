// Files on their way, one after the other, each with its progress. They go on while the user looks at other screens,
// where an alert names those that did not get through. They stay when the line drops, and wait for the same person when
// a session has ended by itself.
//
//   const outbox = outboxFor('documents', (parcel, way) => upload('FileHandler', { file: parcel.file }, way));
//   outbox.add('7', files, entry);
//   outbox.of('7').map(({ file, share, state }) => ...);
//
// With `{ keeps: true }` files also wait on the device for when the page ends: those of an applicant until he comes back,
// those of anybody else until the logout.

import { isLoggedIn } from '../app/person';
import { translateText } from '../app/translation';
import { messages } from '../config/messages';
import type { View } from '../screen/view';
import type { ChecklistDocEntry } from '../service/candidate/checklist';
import { applicantKey, identityValue, ownerKey } from '../service/session/identity';
import { unsentStore } from '../service/session/unsent';
import type { RequestError } from '../service/wire/http';
import type { UploadOptions } from '../service/wire/upload';
import { keepOnDevice, keptOnDevice, type Waits } from './device-store';
import { Missed } from './missed';

export interface Parcel {
  readonly file: File;
  /** The row of the checklist that the file belongs to. */
  readonly row: string;
  /** A copy of the document's entry, because uploads continue without the list. */
  readonly about?: ChecklistDocEntry;
  state: 'waiting' | 'sending' | 'stored' | 'failed';
  /** Progress of the upload, from 0 to 1. */
  share: number;
  /** The file's name in the service. */
  name?: string;
  /** The error message. The `store` function may set a more specific one. */
  fault?: string;
  /** The error message is a question. The file is uploaded if the user answers "Yes". */
  asks?: boolean;
  /** Data that the `store` function wants to keep with the file. */
  note?: unknown;
}

const unsent = { state: 'waiting', share: 0, note: undefined } as const;

/** The part that is stored on the device. */
type Waiting = Pick<Parcel, 'file' | 'row' | 'about' | 'name' | 'note'>;

/** Uploads a file. Returns its name in the service, or undefined if it failed. */
type Store = (parcel: Parcel, way: UploadOptions) => Promise<string | undefined>;

export class Outbox {
  #parcels: Parcel[] = [];
  #sending?: AbortController;
  #listener = () => {};
  #screen?: View;
  readonly missed = new Missed();
  readonly #onceStill: (() => void)[] = [];
  /** Rows that the user has submitted. They are recorded once all of their files are uploaded. */
  readonly leaving = new Set<string>();
  /** Set while rows are being recorded. */
  recording?: Promise<void>;
  /** Resolves once the files stored on the device have been loaded. */
  readonly takenUp?: Promise<void>;
  /** True if all files are stored on the device. */
  isSafe = false;

  constructor(
    private readonly store: Store,
    /** Uploads are paused while this returns false. */
    readonly isOpen: () => boolean,
    /** The key in the device store. */
    private place?: string,
    private readonly waits: Waits = 'until logout',
    /** Describes the files in error messages if they do not belong to a document. */
    private readonly title = '',
  ) {
    if (place) this.takenUp = this.#takeUp(place);
  }

  /** Removes all files from memory, but not from the device. */
  end(): void {
    this.place = undefined;
    this.leaving.clear();
    this.remove(...this.#parcels);
  }

  async #takeUp(place: string): Promise<void> {
    const kept = (await keptOnDevice<Waiting[]>(place, this.waits)) ?? [];
    this.#parcels.unshift(
      ...kept.map(
        (parcel): Parcel => ({ ...parcel, ...(parcel.name ? { state: 'stored', share: 1 } : unsent) }),
      ),
    );
    this.resume();
  }

  async #keep(): Promise<void> {
    await this.takenUp;
    if (!this.place) return;
    const waiting = this.#parcels.map(
      ({ file, row, about, name, note }): Waiting => ({ file, row, about, name, note }),
    );
    this.isSafe = await keepOnDevice(this.place, waiting, this.waits);
  }

  /** The listener is called on every change, until another screen replaces it. */
  listen(screen: View, listener: () => void): void {
    this.#screen = screen;
    this.#listener = listener;
    this.missed.clear();
  }

  /** Does nothing while uploads are still running. */
  tellMissed(): void {
    if (!this.isMoving() && !this.recording) this.missed.tell();
  }

  of(row?: string): readonly Parcel[] {
    return row === undefined ? this.#parcels : this.#parcels.filter((parcel) => parcel.row === row);
  }

  isMoving(row?: string): boolean {
    return this.of(row).some(({ state }) => state === 'waiting' || state === 'sending');
  }

  /** Submitted rows that can be recorded now. */
  get through(): readonly string[] {
    if (!this.isOpen()) return [];
    return [...this.leaving].filter((row) => this.of(row).every(({ state }) => state === 'stored'));
  }

  add(row: string, files: readonly File[], about?: ChecklistDocEntry): void {
    this.#parcels.push(...files.map((file): Parcel => ({ file, row, about, ...unsent })));
    void this.#keep();
    this.resume();
  }

  /** Repeats all failed uploads. Files with a question are included only if they are in `agreed`. */
  sendAgain(agreed: readonly Parcel[] = []): void {
    this.missed.clear();
    for (const parcel of this.#parcels)
      if (parcel.state === 'failed' && (!parcel.asks || agreed.includes(parcel))) parcel.state = 'waiting';
    this.resume();
  }

  /** Repeats failed uploads and waits for all of them. Returns true if every file has been uploaded. */
  async finish(): Promise<boolean> {
    this.sendAgain();
    while (this.isMoving()) await new Promise<void>((still) => this.#onceStill.push(still));
    return this.#parcels.every(({ state }) => state === 'stored');
  }

  /** Also cancels the submission of the row, so that the user can decide again. */
  remove(...gone: readonly Parcel[]): void {
    for (const { row } of gone) this.leaving.delete(row);
    if (gone.some(({ state }) => state === 'sending')) this.#sending?.abort();
    this.#parcels = this.#parcels.filter((parcel) => !gone.includes(parcel));
    void this.#keep();
    this.#listener();
  }

  resume(): void {
    const free = !this.#sending && this.isOpen();
    const parcel = free ? this.#parcels.find(({ state }) => state === 'waiting') : undefined;
    if (parcel) return void this.#send(parcel);
    this.#listener();
    if (this.isMoving()) return;
    this.tellMissed();
    for (const still of this.#onceStill.splice(0)) still();
  }

  async #send(parcel: Parcel): Promise<void> {
    const sending = new AbortController();
    this.#sending = sending;
    Object.assign(parcel, { state: 'sending', share: 0, fault: undefined, asks: false });
    this.#listener();
    const { subject } = messages;
    let fault: string = subject.fileUploadErr;
    const name = await this.store(parcel, {
      signal: sending.signal,
      loader: false,
      progress: (share) => {
        parcel.share = share;
        this.#listener();
      },
      offline: () => {
        fault = subject.networkError;
      },
      failed: ({ status }: RequestError) => {
        if (status >= 200 && status < 300) fault = subject.fileUploadFailedOfInt;
      },
    });
    if (name) Object.assign(parcel, { state: 'stored', share: 1, name });
    else if (this.isOpen()) {
      Object.assign(parcel, { state: 'failed', fault: translateText(parcel.fault ?? fault) });
      const { about, file } = parcel;
      if (!this.#screen?.el.isConnected) this.missed.add(`${about?.DocName ?? this.title} (${file.name})`);
    } else parcel.state = 'waiting';
    if (name) void this.#keep();
    this.#sending = undefined;
    this.resume();
  }
}

const outboxes = unsentStore<Outbox>({
  drop: (outbox) => outbox.end(),
  kind: 'files',
  counts: (outbox) => outbox.of().length > 0,
  isSafe: (outbox) => outbox.isSafe,
});

const recordNow = () => (isLoggedIn() ? `${ownerKey()}/${identityValue('ApplicantID')}` : '');

/**
 * Returns the outbox for the open record, so that HR never uploads a file for the wrong candidate. It pauses while
 * another record is open, unless `names` says that the requests of `store` contain the record's id.
 */
export function outboxFor(
  subject: string,
  store: Store,
  { keeps = false, names = false, title = '' } = {},
): Outbox {
  const own = outboxes();
  const record = recordNow();
  const user = ownerKey();
  const key = `${record}/${subject}`;
  const applicant = applicantKey();
  const place = keeps ? `${applicant || record}/${subject}` : undefined;
  const isOpen = () => (names ? isLoggedIn() && ownerKey() === user : recordNow() === record);
  const waits = applicant ? 'beyond it' : 'until logout';
  const outbox = own.get(key) ?? new Outbox(store, isOpen, place, waits, translateText(title));
  own.set(key, outbox);
  outbox.resume();
  return outbox;
}
