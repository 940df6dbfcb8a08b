// Data that a screen loads before it can show it. If reloading fails, the old `data` is kept.
import { nothing } from 'lit-html';
import { onReturn } from '../app/returning';
import type { Markup, View } from '../screen/view';
import { type CallOptions, inBackground } from '../service/wire/frames';
import { tryAgain } from './try-again';

export class Loaded<Data> {
  data?: Data;
  failed = false;
  /** Why the service has refused the data. Some servers refuse if there is none, so users may go on without it. */
  reason = '';
  /** Orders the requests: on a slow line, the reply to the last one may not be the last to arrive. */
  #asked = 0;
  #answered = 0;

  /** `request` resolves to undefined if it failed, which has already been reported. */
  constructor(
    private readonly view: View,
    private readonly request: (options: CallOptions) => Promise<Data | undefined>,
  ) {}

  /** Loads the data now, and again whenever the user returns. Forms only `load`: a new version would disturb them. */
  keepUpToDate(): void {
    void this.load();
    onReturn(this.view, () => (this.data || this.failed) && this.load(inBackground));
  }

  async load(options: CallOptions = {}): Promise<void> {
    const asked = ++this.#asked;
    let reason = '';
    const refused = (text: string) => {
      reason = text;
    };
    const data = await this.request({ view: this.view, refused, ...options });
    if (this.view.closed || asked < this.#answered) return;
    if (data) this.#answered = asked;
    this.reason = reason;
    const failed = !data && !this.data;
    // Unchanged data is not redrawn, so that a video keeps playing and the focus stays.
    if (failed === this.failed && (!data || isSame(data, this.data))) return;
    this.data = data ?? this.data;
    this.failed = failed;
    this.view.render();
  }

  /** Shown instead of data that could not be loaded: the service's reason, or else `message`. */
  orTryAgain(message: string): Markup {
    if (!this.failed) return nothing;
    return tryAgain(this.reason || message, () => {
      this.failed = false;
      this.view.render();
      void this.load();
    });
  }
}

const isSame = (one: unknown, other: unknown): boolean =>
  one === other || JSON.stringify(one) === JSON.stringify(other);
