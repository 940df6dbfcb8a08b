// Marks on tabs and panels that show whether there are records, and whether there are unsaved changes.
import './marks.css';
import { html, nothing, render } from 'lit-html';
import check from 'lucide-static/icons/circle-check.svg?raw';
import dashed from 'lucide-static/icons/circle-dashed.svg?raw';
import { vent } from '../../app/events';
import { onReturn } from '../../app/returning';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import type { Markup, View } from '../../screen/view';
import { type CallOptions, inBackground } from '../../service/wire/frames';
import { hasDraft } from '../form/drafts';

export interface MarkedPart {
  /** The names of its kinds. */
  kinds: readonly string[];
  /** Whether there are records; undefined if the server did not say. Left out if the kit does not require any. */
  isFilled?(call: CallOptions): Promise<boolean | undefined>;
}

export class Marks {
  #filled: (boolean | undefined)[] = [];
  #loading = 0;

  /** `open` returns the index of the part that is open. */
  constructor(
    private readonly view: View,
    private readonly parts: () => readonly MarkedPart[],
    private readonly open: () => number,
  ) {
    view.onceClosed(vent.on('kit:typed', () => this.#draw()));
    view.onceClosed(vent.on('kit:changed', () => this.#load()));
    onReturn(view, () => this.#load());
    view.onceClosed(vent.on('kit:read', (kind, isFilled) => this.#onRead(kind, isFilled)));
  }

  /** Put this into each tab or panel. */
  readonly template = html`<span class="marks"></span>`;

  /**
   * Call this after every render of the view, once the screen in it has sent its requests, so that they can be shared.
   */
  show(): void {
    this.#draw();
    this.#loadMissing();
  }

  /** A list has just been loaded, which may be newer than what the marks show. */
  #onRead(kind: string, isFilled: boolean): void {
    for (const [index, part] of this.parts().entries()) {
      const isAll = part.kinds.length === 1 || isFilled;
      if (part.isFilled && part.kinds.includes(kind) && isAll) this.#filled[index] = isFilled;
    }
    this.#draw();
    this.#loadMissing();
  }

  /** The first attempt may have failed. */
  #loadMissing(): void {
    const isUnknown = ({ isFilled }: MarkedPart, index: number) =>
      isFilled && this.#filled[index] === undefined;
    if (!this.#loading && this.parts().some(isUnknown)) void this.#load();
  }

  async #load(): Promise<void> {
    this.#loading += 1;
    // Let the view that caused the change send its request first: the marks share it, and a failure is reported there.
    await Promise.resolve();
    const call = { view: this.view, ...inBackground };
    const filled = await Promise.all(this.parts().map(({ isFilled }) => isFilled?.(call)));
    this.#loading -= 1;
    if (this.view.closed) return;
    this.#filled = filled.map((known, index) => known ?? this.#filled[index]);
    this.#draw();
  }

  #draw(): void {
    // The view's own marks come first, then those of a screen in it.
    const places = this.view.findAll('.marks');
    for (const [index, { kinds, isFilled }] of this.parts().entries()) {
      const place = places[index];
      if (!place) continue;
      const typed = index !== this.open() && hasDraft(kinds);
      // Only reserves space for a mark that will appear.
      place.hidden = !isFilled && !typed;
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
