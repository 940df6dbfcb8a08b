// Unsent files that are not uploaded in the background, for instance a video that its user still has to watch. They are in
// memory, and on the device in case the page is closed.
import { ownerKey } from '../service/session/identity';
import { unsentStore } from '../service/session/unsent';
import { loadFromDevice, saveOnDevice } from './device-store';

export class KeptFiles<Value> {
  readonly #memory: () => Map<string, Value>;

  /** `counts` says whether a value is worth keeping. */
  constructor(
    private readonly subject: string,
    private readonly counts: (value: Value) => boolean = () => true,
  ) {
    this.#memory = unsentStore<Value>({ kind: 'files', counts });
  }

  get(name: string): Value | undefined {
    return this.#memory().get(name);
  }

  keep(name: string, value: Value): void {
    this.#memory().set(name, value);
    if (this.counts(value)) void saveOnDevice(this.#keyOf(name), value, ownerKey());
  }

  drop(name: string): void {
    this.#memory().delete(name);
    void saveOnDevice(this.#keyOf(name), undefined, ownerKey());
  }

  /** Call this before the value is needed for the first time. */
  async restore(name: string): Promise<void> {
    const owner = ownerKey();
    const saved = this.get(name) ? undefined : await loadFromDevice<Value>(this.#keyOf(name), owner);
    if (saved && owner === ownerKey() && !this.get(name)) this.#memory().set(name, saved);
  }

  #keyOf(name: string): string {
    return [ownerKey(), this.subject, name].join('/');
  }
}
