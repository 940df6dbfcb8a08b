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
  /** What it is for: a row of a checklist. */
  readonly row: string;
  /** The document that it belongs to, as the list had it then: files go on without the list. */
  readonly about?: ChecklistDocEntry;
  state: 'waiting' | 'sending' | 'stored' | 'failed';
  /** The part that has been sent, from 0 to 1. */
  share: number;
  /** The name under which the service has stored it. */
  name?: string;
  /** Why it has failed; who stores it may know better. */
  fault?: string;
  /** The fault is a question: the file waits for a "Yes". */
  asks?: boolean;
  /** What the sender wants to remember of it. */
  note?: unknown;
}

const unsent = { state: 'waiting', share: 0, note: undefined } as const;

/** What has to be known of a file when the page has ended. */
type Waiting = Pick<Parcel, 'file' | 'row' | 'about' | 'name' | 'note'>;

/** The stored name, or nothing when the file was not stored. */
type Store = (parcel: Parcel, way: UploadOptions) => Promise<string | undefined>;

export class Outbox {
  #parcels: Parcel[] = [];
  #sending?: AbortController;
  #listener = () => {};
  #screen?: View;
  readonly missed = new Missed();
  readonly #onceStill: (() => void)[] = [];
  /** Rows that the user has sent: they are recorded as soon as the last of their files is through. */
  readonly leaving = new Set<string>();
  /** While that happens. */
  recording?: Promise<void>;
  /** Resolves when what waited on the device has been taken up. */
  readonly takenUp?: Promise<void>;
  /** Whether all of it can be found again when the page ends. */
  isSafe = false;

  constructor(
    private readonly store: Store,
    /** While this is false, files wait. */
    readonly isOpen: () => boolean,
    /** The name under which they also wait on the device. */
    private place?: string,
    private readonly waits: Waits = 'until logout',
    /** What its files are, where no document says so. */
    private readonly title = '',
  ) {
    if (place) this.takenUp = this.#takeUp(place);
  }

  /** Nothing of it stays here. On the device it goes by what outlives the session. */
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

  /** Runs at every change, for the screen that shows the files now, and after it until another one does. */
  listen(screen: View, listener: () => void): void {
    this.#screen = screen;
    this.#listener = listener;
    this.missed.clear();
  }

  /** Once nothing is on its way any more. */
  tellMissed(): void {
    if (!this.isMoving() && !this.recording) this.missed.tell();
  }

  of(row?: string): readonly Parcel[] {
    return row === undefined ? this.#parcels : this.#parcels.filter((parcel) => parcel.row === row);
  }

  isMoving(row?: string): boolean {
    return this.of(row).some(({ state }) => state === 'waiting' || state === 'sending');
  }

  /** Those of the leaving rows that can be recorded now. */
  get through(): readonly string[] {
    if (!this.isOpen()) return [];
    return [...this.leaving].filter((row) => this.of(row).every(({ state }) => state === 'stored'));
  }

  add(row: string, files: readonly File[], about?: ChecklistDocEntry): void {
    this.#parcels.push(...files.map((file): Parcel => ({ file, row, about, ...unsent })));
    void this.#keep();
    this.resume();
  }

  /** One tap sends whatever did not get through, and of the files with a question those that are `agreed`. */
  sendAgain(agreed: readonly Parcel[] = []): void {
    this.missed.clear();
    for (const parcel of this.#parcels)
      if (parcel.state === 'failed' && (!parcel.asks || agreed.includes(parcel))) parcel.state = 'waiting';
    this.resume();
  }

  /** The same, until nothing is on its way any more. Resolves with whether all of it is stored. */
  async finish(): Promise<boolean> {
    this.sendAgain();
    while (this.isMoving()) await new Promise<void>((still) => this.#onceStill.push(still));
    return this.#parcels.every(({ state }) => state === 'stored');
  }

  /** Who takes a file back decides anew when the rest of its row goes. */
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
 * The one of the record that is open now: what HR picks for one candidate never goes to the next. While another record
 * is open it waits, unless `names` says that `store` names the record for which it stores.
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
