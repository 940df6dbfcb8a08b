// Data that a screen loads before it can show it. If reloading fails, the old `data` is kept.
import { nothing } from 'lit-html';
import type { Markup, View } from '../screen/view';
import type { CallOptions } from '../service/wire/frames';
import { tryAgain } from './try-again';

export class Loaded<Data> {
  data?: Data;
  failed = false;

  /** `ask` resolves to undefined if it failed, which has already been reported. */
  constructor(
    private readonly view: View,
    private readonly ask: (how: CallOptions) => Promise<Data | undefined>,
  ) {}

  async load(how: CallOptions = {}): Promise<void> {
    const data = (await this.ask({ view: this.view, ...how })) ?? this.data;
    if (this.view.closed) return;
    // Unchanged data is not redrawn, so that a video keeps playing and the focus stays.
    if (data && data === this.data) return;
    this.data = data;
    this.failed = !data;
    this.view.render();
  }

  /** Shown instead of data that could not be loaded. Nothing while it is still loading. */
  orTryAgain(missing: string): Markup {
    if (!this.failed) return nothing;
    return tryAgain(missing, () => {
      this.failed = false;
      this.view.render();
      void this.load();
    });
  }
}
