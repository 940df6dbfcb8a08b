// Data that a screen loads before it can show it. If reloading fails, the old `data` is kept.
import { nothing } from 'lit-html';
import type { Markup, View } from '../screen/view';
import type { CallOptions } from '../service/wire/frames';
import { tryAgain } from './try-again';

export class Loaded<Data> {
  data?: Data;
  failed = false;

  /** `request` resolves to undefined if it failed, which has already been reported. */
  constructor(
    private readonly view: View,
    private readonly request: (options: CallOptions) => Promise<Data | undefined>,
  ) {}

  async load(options: CallOptions = {}): Promise<void> {
    const data = (await this.request({ view: this.view, ...options })) ?? this.data;
    if (this.view.closed) return;
    // Unchanged data is not redrawn, so that a video keeps playing and the focus stays.
    if (data && data === this.data) return;
    this.data = data;
    this.failed = !data;
    this.view.render();
  }

  /** Shown instead of data that could not be loaded. Nothing while it is still loading. */
  orTryAgain(message: string): Markup {
    if (!this.failed) return nothing;
    return tryAgain(message, () => {
      this.failed = false;
      this.view.render();
      void this.load();
    });
  }
}
