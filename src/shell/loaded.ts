// What a screen has to ask the servers for before it can show it. `data` stays when a later look fails.
import { nothing } from 'lit-html';
import type { Markup, View } from '../screen/view';
import type { CallOptions } from '../service/wire/frames';
import { tryAgain } from './try-again';

export class Loaded<Data> {
  data?: Data;
  failed = false;

  /** `ask` resolves with nothing once a failure has been told. */
  constructor(
    private readonly view: View,
    private readonly ask: (how: CallOptions) => Promise<Data | undefined>,
  ) {}

  async load(how: CallOptions = {}): Promise<void> {
    const data = (await this.ask({ view: this.view, ...how })) ?? this.data;
    if (this.view.closed) return;
    // What is there already is not drawn anew: a video goes on, and the focus stays.
    if (data && data === this.data) return;
    this.data = data;
    this.failed = !data;
    this.view.render();
  }

  /** In the place of what did not come; nothing while it may still. */
  orTryAgain(missing: string): Markup {
    if (!this.failed) return nothing;
    return tryAgain(missing, () => {
      this.failed = false;
      this.view.render();
      void this.load();
    });
  }
}
