// Events by name, delivered at once and in the order of binding.

export type Listener = (...args: never[]) => void;

export class Emitter {
  #listeners = new Map<string, Listener[]>();

  /** Binds a listener; the result unbinds it. */
  on(event: string, listener: Listener): () => void {
    this.#listeners.set(event, [...(this.#listeners.get(event) ?? []), listener]);
    return () => this.off(event, listener);
  }

  off(event: string, listener?: Listener): void {
    const left = listener ? (this.#listeners.get(event) ?? []).filter((bound) => bound !== listener) : [];
    this.#listeners.set(event, left);
  }

  trigger(event: string, ...args: unknown[]): void {
    for (const listener of this.#listeners.get(event) ?? []) listener(...(args as never[]));
  }
}
