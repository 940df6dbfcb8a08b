// A synchronous event emitter. Listeners run in the order in which they were added.

type Listener<Args extends unknown[]> = (...args: Args) => void;

/** `Events` lists the arguments of each event. */
export class Emitter<Events extends { [Name in keyof Events]: unknown[] } = Record<string, unknown[]>> {
  #listeners: { [Name in keyof Events]?: Listener<Events[Name]>[] } = {};

  /** Adds a listener, and returns a function that removes it. */
  on<Name extends keyof Events>(event: Name, listener: Listener<Events[Name]>): () => void {
    this.#listeners[event] = [...(this.#listeners[event] ?? []), listener];
    return () => {
      this.#listeners[event] = this.#listeners[event]?.filter((other) => other !== listener);
    };
  }

  trigger<Name extends keyof Events>(event: Name, ...args: Events[Name]): void {
    for (const listener of this.#listeners[event] ?? []) listener(...args);
  }
}
