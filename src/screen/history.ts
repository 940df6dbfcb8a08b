// The address behind "#" and the routes that it runs.

export interface Route {
  /** Literal text, `:name` for one part, `(/:name)` for an optional one. */
  pattern: string;
  run: (...parts: (string | null)[]) => void;
}

/** `:name` is one non-empty part without "/" and "?"; a missing optional part arrives as null. */
function routePattern(pattern: string): RegExp {
  const source = pattern
    .replace(/[.*+?^${}|[\]\\]/g, '\\$&')
    .replace(/\(([^)]*)\)/g, '(?:$1)?')
    .replace(/:\w+/g, '([^/?]+)');
  return new RegExp(`^${source}$`);
}

/** Whose entries the browser's history holds: one person after another uses the same window. */
interface Keeper {
  owner(): number;
  /** Whether a step of the browser is to be taken back; `out` says that it would leave the owner's entries. */
  holds(out: boolean): boolean;
}

const noKeeper: Keeper = { owner: () => 0, holds: () => false };

/** What the browser keeps with an entry of its history. */
interface Entry {
  owner: number;
  /** Counts the entries, so that a step can be undone whichever way it went. */
  position: number;
  /** Stands before the first screen, and shows the same. */
  spare?: boolean;
}

export class HashHistory {
  #fragment = '';
  #previous = '';
  #pushed = false;
  #position = 0;
  #stepping = false;
  #routes: { test: RegExp; run: Route['run'] }[] = [];

  constructor(private readonly keeper = noKeeper) {}

  add({ pattern, run }: Route): void {
    this.#routes.push({ test: routePattern(pattern), run });
  }

  get fragment(): string {
    return this.#fragment;
  }

  /** Follows the browser's own steps from here on, and runs the route of the fragment now in the address. */
  start(): void {
    addEventListener('popstate', this.#follow);
    addEventListener('click', this.#makeRoom, true);
    this.#fragment = fragmentOfAddress();
    // After a reload the entries from before are still there.
    this.#position = (history.state as Entry | null)?.position ?? 0;
    history.replaceState(this.#entry(), '');
    if (!this.reload()) this.navigate('', { trigger: true, replace: true });
  }

  /**
   * A step back from the first entry leaves the site, and nothing can hold it: from the first tap on there is another
   * one before it. Browsers pass over entries that are made earlier.
   */
  #makeRoom = (): void => {
    if (this.#position > 0) return;
    history.replaceState({ ...this.#entry(), spare: true }, '');
    this.#position = 1;
    history.pushState(this.#entry(), '');
  };

  /** Does nothing when the fragment is already the current one. */
  navigate(fragment: string, { trigger = false, replace = false } = {}): void {
    if (fragment === this.#fragment) return;
    this.#move(fragment, !replace);
    if (replace) this.#rewrite();
    else history.pushState(this.#entry(), '', this.#address());
    if (trigger) this.reload();
  }

  /** Runs the current fragment's route again; false when no route matches. */
  reload(): boolean {
    for (const { test, run } of this.#routes) {
      const match = test.exec(this.#fragment);
      if (!match) continue;
      run(...match.slice(1).map((part) => part ?? null));
      return true;
    }
    return false;
  }

  /** Once at a time: a double tap is one step. */
  back(): void {
    if (this.#stepping) return;
    this.#stepping = true;
    history.back();
  }

  /** Takes back a step whose screen could not be opened: the address names the screen that still shows. */
  stay(): void {
    const pushed = this.#pushed;
    this.#move(this.#previous, false);
    if (!pushed) return this.#rewrite();
    this.#position -= 1;
    history.back();
  }

  #move(fragment: string, pushed: boolean): void {
    this.#previous = this.#fragment;
    this.#fragment = fragment;
    this.#pushed = pushed;
    if (pushed) this.#position += 1;
    this.#stepping = false;
  }

  #entry(): Entry {
    return { owner: this.keeper.owner(), position: this.#position };
  }

  #address(): string {
    return `#${encodeURI(this.#fragment)}`;
  }

  #rewrite(): void {
    history.replaceState(this.#entry(), '', this.#address());
  }

  #follow = ({ state }: PopStateEvent): void => {
    const entry = state as Entry | null;
    this.#stepping = false;
    const steps = entry ? this.#position - entry.position : 0;
    // A step that was taken back ends where the screen has been all the time.
    if (entry && !steps) return;
    // The browser has stepped already, the screen has not: the address follows the screen.
    if (entry && this.keeper.holds(entry.owner !== this.keeper.owner())) return history.go(steps);
    this.#position = entry?.position ?? this.#position + 1;
    const fragment = fragmentOfAddress();
    const elsewhere = fragment !== this.#fragment;
    if (elsewhere) this.#move(fragment, false);
    if (!entry) this.#rewrite();
    if (elsewhere) this.reload();
    else if (entry?.spare) history.back();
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
