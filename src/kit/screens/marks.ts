// What a tab or a panel tells without being opened: whether anything is on file there, and whether typing waits.
import './marks.css';
import { html, nothing, render } from 'lit-html';
import check from 'lucide-static/icons/circle-check.svg?raw';
import dashed from 'lucide-static/icons/circle-dashed.svg?raw';
import { vent } from '../../app/events';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import type { Markup, View } from '../../screen/view';
import { type CallOptions, inBackground } from '../../service/wire/frames';
import { hasDraft } from '../form/drafts';

export interface Marked {
  /** The names of its kinds. */
  kinds: readonly string[];
  /** Whether there is a record, where the section tells it; nothing when the servers did not say. */
  isFilled?(call: CallOptions): Promise<boolean | undefined>;
}

export class Marks {
  #filled: (boolean | undefined)[] = [];
  #loading = 0;

  /** `open` is the place of the one whose screen shows. */
  constructor(
    private readonly view: View,
    private readonly parts: () => readonly Marked[],
    private readonly open: () => number,
  ) {
    view.onceClosed(vent.on('kit:typed', () => this.#draw()));
    view.onceClosed(vent.on('kit:changed', () => this.#load()));
    view.onceClosed(vent.on('kit:read', (kind, isFilled) => this.#onRead(kind, isFilled)));
  }

  /** One stands in each tab or panel. */
  readonly template = html`<span class="marks"></span>`;

  /** After every drawing of the view, and of the screen in it, which may ask for the same reply. */
  show(): void {
    this.#draw();
    this.#loadMissing();
  }

  /** What a list has just read may be newer. */
  #onRead(kind: string, isFilled: boolean): void {
    for (const [index, part] of this.parts().entries()) {
      const isAll = part.kinds.length === 1 || isFilled;
      if (part.isFilled && part.kinds.includes(kind) && isAll) this.#filled[index] = isFilled;
    }
    this.#draw();
    this.#loadMissing();
  }

  /** The first look may have failed. */
  #loadMissing(): void {
    const isUnknown = ({ isFilled }: Marked, index: number) => isFilled && this.#filled[index] === undefined;
    if (!this.#loading && this.parts().some(isUnknown)) void this.#load();
  }

  async #load(): Promise<void> {
    this.#loading += 1;
    // Who has brought the change reads the records first, and tells a failure.
    await Promise.resolve();
    const call = { view: this.view, ...inBackground };
    const filled = await Promise.all(this.parts().map(({ isFilled }) => isFilled?.(call)));
    this.#loading -= 1;
    if (this.view.closed) return;
    this.#filled = filled.map((known, index) => known ?? this.#filled[index]);
    this.#draw();
  }

  #draw(): void {
    // Behind its own, the view may hold those of a screen in it.
    const places = this.view.findAll('.marks');
    for (const [index, { kinds }] of this.parts().entries()) {
      const place = places[index];
      if (!place) continue;
      const typed = index !== this.open() && hasDraft(kinds);
      render([filledMark(this.#filled[index]), typed ? typedMark() : nothing], place);
    }
  }
}

function filledMark(filled: boolean | undefined): Markup {
  if (filled === undefined) return nothing;
  return html`<span class="filled-mark" ?data-filled=${filled}>
    ${icon(filled ? check : dashed)}
    <span class="visually-hidden">${translateText(filled ? 'On file' : 'Not on file')}</span>
  </span>`;
}

const typedMark = () =>
  html`<span class="typed-mark"><span class="visually-hidden">${translateText('Not saved yet')}</span></span>`;
