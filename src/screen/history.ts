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
export interface Keeper {
  owner(): number;
  /** Whether a step back that would lead out of the owner's entries is to be taken back. */
  holds(): boolean;
}

const noKeeper: Keeper = { owner: () => 0, holds: () => false };

export class HashHistory {
  #fragment = '';
  #previous = '';
  #pushed = false;
  /** What the browser has been asked for and not done yet. */
  #awaited?: 'step back' | 'undo';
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
    this.#fragment = fragmentOfAddress();
    history.replaceState(this.keeper.owner(), '');
    if (!this.reload()) this.navigate('', { trigger: true, replace: true });
  }

  /** Does nothing when the fragment is already the current one. */
  navigate(fragment: string, { trigger = false, replace = false } = {}): void {
    if (fragment === this.#fragment) return;
    this.#move(fragment, !replace);
    if (replace) this.#rewrite();
    else history.pushState(this.keeper.owner(), '', this.#address());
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
    if (this.#awaited) return;
    this.#awaited = 'step back';
    history.back();
  }

  /** Takes back a step whose screen could not be opened: the address names the screen that still shows. */
  stay(): void {
    const pushed = this.#pushed;
    this.#move(this.#previous, false);
    if (!pushed) return this.#rewrite();
    this.#awaited = 'undo';
    history.back();
  }

  #move(fragment: string, pushed: boolean): void {
    this.#previous = this.#fragment;
    this.#fragment = fragment;
    this.#pushed = pushed;
    this.#awaited = undefined;
  }

  #address(): string {
    return `#${encodeURI(this.#fragment)}`;
  }

  #rewrite(): void {
    history.replaceState(this.keeper.owner(), '', this.#address());
  }

  #follow = ({ state }: PopStateEvent): void => {
    const undone = this.#awaited === 'undo';
    this.#awaited = undefined;
    if (undone) return;
    const typed = state === null;
    // The browser has stepped already, the screen has not: the address follows the screen.
    if (!typed && state !== this.keeper.owner() && this.keeper.holds()) return history.forward();
    const fragment = fragmentOfAddress();
    if (fragment === this.#fragment) return;
    this.#move(fragment, false);
    if (typed) this.#rewrite();
    this.reload();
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
