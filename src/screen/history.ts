// The address behind "#" and the routes that it runs.

export interface Route {
  /** Literal text, `:name` for one part, `(/:name)` for an optional one. */
  pattern: string;
  run: (...parts: (string | null)[]) => void;
}

/** `:name` is one non-empty part without "/" and "?"; a missing optional part arrives as null. */
export function routePattern(pattern: string): RegExp {
  const source = pattern
    .replace(/[.*+?^${}|[\]\\]/g, '\\$&')
    .replace(/\(([^)]*)\)/g, '(?:$1)?')
    .replace(/:\w+/g, '([^/?]+)');
  return new RegExp(`^${source}$`);
}

export class HashHistory {
  #fragment = '';
  #previous = '';
  #routes: { test: RegExp; run: Route['run'] }[] = [];

  add({ pattern, run }: Route): void {
    this.#routes.push({ test: routePattern(pattern), run });
  }

  get fragment(): string {
    return this.#fragment;
  }

  /** Follows the browser's own steps from here on, and runs the route of the fragment now in the address. */
  start(): void {
    addEventListener('popstate', this.#follow);
    addEventListener('hashchange', this.#follow);
    this.#move(fragmentOfAddress());
    this.reload();
  }

  stop(): void {
    removeEventListener('popstate', this.#follow);
    removeEventListener('hashchange', this.#follow);
  }

  /** Does nothing when the fragment is already the current one. */
  navigate(fragment: string, { trigger = false, replace = false } = {}): void {
    if (fragment === this.#fragment) return;
    this.#move(fragment);
    const address = `#${encodeURI(fragment)}`;
    if (replace) history.replaceState(null, '', address);
    else history.pushState(null, '', address);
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

  back(): void {
    history.back();
  }

  /** Takes back a step whose screen could not be opened: the address names the screen that still shows. */
  stay(): void {
    this.navigate(this.#previous, { replace: true });
  }

  #move(fragment: string): void {
    this.#previous = this.#fragment;
    this.#fragment = fragment;
  }

  #follow = (): void => {
    const fragment = fragmentOfAddress();
    if (fragment === this.#fragment) return;
    this.#move(fragment);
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
