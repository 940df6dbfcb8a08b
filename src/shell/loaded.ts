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

  async load(): Promise<void> {
    const data = await this.ask({ view: this.view });
    if (this.view.closed) return;
    this.data = data ?? this.data;
    this.failed = !this.data;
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
