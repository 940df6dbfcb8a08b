// The router: runs the route that matches the address's fragment, and manages the browser's history.

export interface Route {
  /** Literal text, `:name` for one part, `(/:name)` for an optional one. */
  pattern: string;
  run: (...parts: (string | null)[]) => void;
}

/**
 * `:name` matches a non-empty part without "/" and "?". Missing optional parts are passed as null. Ignores what other
 * applications add to shared links: a slash, or a query.
 */
function routePattern(pattern: string): RegExp {
  const source = pattern
    .replace(/[.*+?^${}|[\]\\]/g, '\\$&')
    .replace(/\(([^)]*)\)/g, '(?:$1)?')
    .replace(/:\w+/g, '([^/?]+)');
  return new RegExp(`^${source}/?(?:\\?.*)?$`);
}

/** Several people may use the same window one after another, so each history entry has an owner. */
interface Guard {
  owner(): number;
  /** Identifies the record that is open. An address alone does not say whose record its screen shows. */
  record(): number;
  /** Whether to undo a "back" or "forward". `leavesSession`: the target entry belongs to another owner. */
  blocks(leavesSession: boolean): boolean;
}

const noGuard: Guard = { owner: () => 0, record: () => 0, blocks: () => false };

/** The state of a history entry. */
interface Entry {
  owner: number;
  record: number;
  /** The entry's index, which shows the direction of a step that has to be undone. */
  position: number;
  /** The position of the first screen. */
  first: number;
  /** The extra entry before the first screen, see `#addSpareEntry`. */
  spare?: boolean;
}

export class HashHistory {
  #fragment = '';
  #previous = '';
  #pushed = false;
  #position = 0;
  /** How far the browser is from the screen's entry, while a step is being undone. */
  #offset = 0;
  /** The entry to which the browser then returns. */
  #returnsTo?: number;
  #first = 0;
  #record = 0;
  #stepping = false;
  #routes: { test: RegExp; run: Route['run'] }[] = [];

  constructor(private readonly guard = noGuard) {}

  add({ pattern, run }: Route): void {
    this.#routes.push({ test: routePattern(pattern), run });
  }

  get fragment(): string {
    return this.#fragment;
  }

  /** The record that the current entry's screen shows. */
  get record(): number {
    return this.#record;
  }

  /** False on the first screen, for example after a phone has closed the application. */
  get canGoBack(): boolean {
    return this.#position > this.#first;
  }

  /** Starts listening to the browser's history, and runs the route of the current address. */
  start(): void {
    addEventListener('popstate', this.#onPopState);
    addEventListener('click', this.#addSpareEntry, true);
    this.#fragment = fragmentOfAddress();
    // After a reload, the earlier entries still exist.
    const { position = 0, first = 0 }: Partial<Entry> = history.state ?? {};
    this.#position = position;
    this.#first = first;
    history.replaceState(this.#entry(), '');
    if (!this.reload()) this.navigate('', { trigger: true, replace: true });
  }

  /**
   * "Back" on the first entry would leave the site, which no script can prevent. So the first tap adds another entry
   * before it. Browsers skip entries that are added before the user has interacted with the page.
   */
  #addSpareEntry = (): void => {
    if (this.#position > 0) return;
    history.replaceState({ ...this.#entry(), spare: true }, '');
    this.#position = 1;
    this.#first = 1;
    history.pushState(this.#entry(), '');
  };

  /** Does nothing if the fragment is already the current one. */
  navigate(fragment: string, { trigger = false, replace = false } = {}): void {
    if (fragment === this.#fragment) return;
    this.#setFragment(fragment, !replace);
    if (replace) this.#replaceEntry();
    else history.pushState(this.#entry(), '', this.#address());
    if (trigger) this.reload();
  }

  /** Runs the current fragment's route again. Returns false if no route matches. */
  reload(): boolean {
    for (const { test, run } of this.#routes) {
      const match = test.exec(this.#fragment);
      if (!match) continue;
      run(...match.slice(1).map((part) => part ?? null));
      return true;
    }
    return false;
  }

  /** Ignores further calls until the step is done, so that a double tap goes back only once. */
  back(): void {
    if (this.#stepping) return;
    this.#stepping = true;
    history.back();
  }

  /** Undoes a navigation whose screen could not be opened, so that the address matches the current screen. */
  stay(): void {
    const pushed = this.#pushed;
    this.#setFragment(this.#previous, false);
    if (!pushed) return this.#replaceEntry();
    this.#position -= 1;
    history.back();
  }

  #setFragment(fragment: string, pushed: boolean): void {
    this.#previous = this.#fragment;
    this.#fragment = fragment;
    this.#pushed = pushed;
    // A popup that closes instead of the step may open a page.
    this.#stayHere();
    this.#stepping = false;
    if (!pushed) return;
    this.#position += 1;
    this.#returnsTo = undefined;
  }

  #entry(): Entry {
    this.#record = this.guard.record();
    return {
      owner: this.guard.owner(),
      record: this.#record,
      position: this.#position,
      first: this.#first,
    };
  }

  #address(): string {
    return `#${encodeURI(this.#fragment)}`;
  }

  #replaceEntry(): void {
    history.replaceState(this.#entry(), '', this.#address());
  }

  /** Makes the browser's entry that of the screen. */
  #stayHere(): void {
    this.#position += this.#offset;
    this.#offset = 0;
  }

  #onPopState = ({ state }: PopStateEvent): void => {
    const entry = state as Entry | null;
    this.#stepping = false;
    this.#offset = entry ? entry.position - this.#position : 1;
    if (entry && entry.position === this.#returnsTo) {
      this.#returnsTo = undefined;
      this.#stayHere();
      // Meanwhile, another page may have replaced the screen.
      return this.#replaceEntry();
    }
    if (!this.#offset) return;
    const shown = this.#fragment;
    if (entry && this.guard.blocks(entry.owner !== this.guard.owner())) {
      if (this.#fragment !== shown) return;
      // The browser has already changed the address, so this goes back to the screen's entry.
      this.#returnsTo = this.#position;
      return history.go(-this.#offset);
    }
    this.#stayHere();
    const fragment = fragmentOfAddress();
    const isSameAddress = fragment === this.#fragment;
    if (isSameAddress && entry?.spare) return history.back();
    const isSameRecord = !entry || entry.record === this.#record;
    if (!isSameAddress) this.#setFragment(fragment, false);
    if (entry) this.#record = entry.record;
    else this.#replaceEntry();
    if (!isSameAddress || !isSameRecord) this.reload();
  };
}

function fragmentOfAddress(): string {
  const fragment = location.hash.slice(1);
  try {
    return decodeURI(fragment);
  } catch {
    return fragment;
  }
}
