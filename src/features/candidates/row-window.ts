// A virtual list: it scrolls with the page and draws only the rows near the screen. All rows have the same height.
import { render, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { afterFrame, keepingFocus } from '../../screen/dom';

export interface RowPlace {
  /** The topmost row on the screen, and how many pixels of it are scrolled out of view. */
  key: string;
  hidden: number;
}

export interface RowWindowOptions<Row> {
  key(row: Row): string;
  /** Returns an `li`; `count` is the length of the whole list. */
  draw(row: Row, index: number, count: number): TemplateResult;
  /** The height of what covers the top of the screen. */
  coveredHeight(): number;
}

/** Rows are drawn in steps, so that most scrolling redraws nothing. */
const stepSize = 8;

const maxPrinted = 200;

const nothingDrawn: readonly [first: number, last: number] = [Infinity, 0];

export class RowWindow<Row> {
  #rows: readonly Row[] = [];
  #height = 0;
  #width = 0;
  /** The drawn rows, as start and end indexes; the end is exclusive. */
  #drawn = nothingDrawn;
  /** Where to return to after printing, which scrolls a long list. */
  #beforePrint?: { place?: RowPlace };

  constructor(
    private readonly list: HTMLElement,
    private readonly options: RowWindowOptions<Row>,
  ) {}

  /** Jumps straight to `place`, because drawing the rows on the way there would slow down a slow phone. */
  show(rows: readonly Row[], place?: RowPlace): void {
    this.#rows = rows;
    this.#drawn = nothingDrawn;
    if (!place) return this.update();
    if (!this.#height) this.#measureRow();
    this.#draw(0, 0);
    this.goTo(place);
  }

  /** Takes a newer version of the same list. The rows on the screen stay in place, and so does the focus. */
  refresh(rows: readonly Row[]): void {
    const staying = new Set(rows.map(this.options.key));
    const place = this.place((key) => staying.has(key));
    const moved = place ? this.#indexOf(place, rows) - this.#indexOf(place) : 0;
    const clamp = (index: number) => Math.min(rows.length, Math.max(0, index + moved));
    const [first, last] = this.#drawn;
    this.#rows = rows;
    this.#draw(clamp(first), clamp(last));
    if (place) this.goTo(place);
    else this.update();
  }

  /** A new width may change the rows' height. A keyboard that opens changes neither. */
  onResize(): void {
    if (this.list.clientWidth === this.#width) return this.update();
    const place = this.place();
    this.#height = 0;
    this.#drawn = nothingDrawn;
    this.#measureRow();
    this.update();
    if (place) this.goTo(place);
  }

  /** Draws the rows on the screen, then those near it a few at a time: many at once would block a slow phone. */
  update(): void {
    if (this.#beforePrint) return;
    if (!this.#height) return this.#drawFirstRows();
    const count = this.#rows.length;
    const seen = Math.ceil(innerHeight / this.#height) + 1;
    const top = Math.min(count, Math.max(0, Math.floor(this.#scrolledOut() / this.#height)));
    const bottom = Math.min(count, top + seen);
    const near = Math.max(0, Math.floor((top - seen) / stepSize) * stepSize);
    const far = Math.min(count, Math.ceil((bottom + seen) / stepSize) * stepSize);
    const [first, last] = this.#drawn;
    const isJump = top < first || bottom > last;
    const from = isJump ? top : Math.max(near, first - stepSize);
    const to = isJump ? bottom : Math.min(far, last + stepSize);
    if (from === first && to === last) return;
    this.#draw(from, to);
    this.#updateSoon();
  }

  /** Draws some rows before the row height is known. */
  #drawFirstRows(): void {
    this.#draw(0, Math.min(this.#rows.length, stepSize));
    if (this.#rows.length) this.#updateSoon();
  }

  #updateSoon(): void {
    afterFrame(() => {
      if (!this.list.isConnected) return;
      if (!this.#height) this.#measureRow();
      if (this.#height) this.update();
    });
  }

  /** For paper. Thousands of rows would keep the browser busy for minutes. */
  drawForPrint(): void {
    this.#beforePrint = { place: this.place() };
    this.#draw(0, Math.min(this.#rows.length, maxPrinted));
  }

  afterPrint(): void {
    const { place } = this.#beforePrint ?? {};
    this.#beforePrint = undefined;
    if (place) this.goTo(place);
    else this.update();
  }

  /** Call this when the content of rows has changed. */
  redraw(): void {
    this.#draw(...this.#drawn);
  }

  /** The topmost visible row that `accepts`, or `undefined` while the start of the list is on the screen. */
  place(accepts: (key: string) => boolean = () => true): RowPlace | undefined {
    const above = this.#scrolledOut() + this.options.coveredHeight();
    if (!this.#height || above <= 0) return undefined;
    const first = Math.floor(above / this.#height);
    const keys = this.#rows.slice(first).map(this.options.key);
    const next = keys.findIndex(accepts);
    const key = keys[next];
    return key === undefined ? undefined : { key, hidden: above - (first + next) * this.#height };
  }

  goTo(place: RowPlace): void {
    const index = this.#indexOf(place);
    const top = this.#top() + index * this.#height + place.hidden - this.options.coveredHeight();
    if (index >= 0) scrollTo({ top, behavior: 'instant' });
    this.update();
  }

  #indexOf({ key }: RowPlace, rows = this.#rows): number {
    return rows.findIndex((row) => this.options.key(row) === key);
  }

  #draw(first: number, last: number): void {
    this.#drawn = [first, last];
    const { key, draw } = this.options;
    const count = this.#rows.length;
    this.list.style.paddingBlock = `${first * this.#height}px ${(count - last) * this.#height}px`;
    const rows = this.#rows.slice(first, last);
    const drawn = repeat(rows, key, (row, index) => draw(row, first + index, count));
    keepingFocus(this.list, () => render(drawn, this.list));
  }

  #measureRow(): void {
    if (!this.#rows.length) return;
    if (!this.list.childElementCount) this.#draw(0, 1);
    this.#width = this.list.clientWidth;
    this.#height = this.list.firstElementChild?.getBoundingClientRect().height ?? 0;
  }

  /** The list's distance from the top of the page. */
  #top(): number {
    return this.list.getBoundingClientRect().top + scrollY;
  }

  /** How much of the list is scrolled out of view at the top. */
  #scrolledOut(): number {
    return -this.list.getBoundingClientRect().top;
  }
}
