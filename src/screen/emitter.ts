// A synchronous event emitter. Listeners run in the order in which they were added.

export type Listener = (...args: never[]) => void;

export class Emitter {
  #listeners = new Map<string, Listener[]>();

  /** Adds a listener, and returns a function that removes it. */
  on(event: string, listener: Listener): () => void {
    this.#listeners.set(event, [...(this.#listeners.get(event) ?? []), listener]);
    return () => this.off(event, listener);
  }

  off(event: string, listener?: Listener): void {
    const left = listener ? (this.#listeners.get(event) ?? []).filter((other) => other !== listener) : [];
    this.#listeners.set(event, left);
  }

  trigger(event: string, ...args: unknown[]): void {
    for (const listener of this.#listeners.get(event) ?? []) listener(...(args as never[]));
  }
}
