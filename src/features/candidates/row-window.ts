// A list of any length of which only the rows near the screen are drawn. All rows are equally high, and it scrolls
// with the page.
import { render, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { afterFrame } from '../../screen/dom';

export interface RowPlace {
  /** The topmost row on the screen, and how far it stands above its upper edge. */
  key: string;
  hidden: number;
}

export interface RowWindowOptions<Row> {
  key(row: Row): string;
  /** One `li`; `count` rows are in the list. */
  draw(row: Row, index: number, count: number): TemplateResult;
  /** What lies over the upper edge of the screen. */
  covered(): number;
}

/** Rows are drawn in steps, so that most scrolling redraws nothing. */
const step = 8;

const nowhere: readonly [first: number, last: number] = [Infinity, 0];

export class RowWindow<Row> {
  #rows: readonly Row[] = [];
  #height = 0;
  #width = 0;
  /** The first row that is drawn, and the first behind them that is not. */
  #drawn = nowhere;

  constructor(
    private readonly list: HTMLElement,
    private readonly options: RowWindowOptions<Row>,
  ) {}

  /** Goes to `place` at once: on a slow phone, rows that are drawn on the way there are felt. */
  show(rows: readonly Row[], place?: RowPlace): void {
    this.#rows = rows;
    this.#drawn = nowhere;
    if (!place) return this.follow();
    if (!this.#height) this.#measureRow();
    this.#draw(0, 0);
    this.goTo(place);
  }

  /** For a newer list of the same people: who is on the screen stays there, and the focus stays with who has it. */
  refresh(rows: readonly Row[]): void {
    const staying = new Set(rows.map(this.options.key));
    const place = this.place((key) => staying.has(key));
    const moved = place ? this.#indexOf(place, rows) - this.#indexOf(place) : 0;
    const within = (index: number) => Math.min(rows.length, Math.max(0, index + moved));
    const [first, last] = this.#drawn;
    this.#rows = rows;
    this.#draw(within(first), within(last));
    if (place) this.goTo(place);
    else this.follow();
  }

  /** With the width changes perhaps the height of a row. A keyboard that opens changes neither. */
  measure(): void {
    if (this.list.clientWidth === this.#width) return this.follow();
    const place = this.place();
    this.#height = 0;
    this.#drawn = nowhere;
    this.#measureRow();
    this.follow();
    if (place) this.goTo(place);
  }

  /** Draws what is on the screen, then a few rows at a time what is near it: a slow phone feels many at once. */
  follow(): void {
    if (!this.#height) return this.#begin();
    const count = this.#rows.length;
    const seen = Math.ceil(innerHeight / this.#height) + 1;
    const top = Math.min(count, Math.max(0, Math.floor(this.#above() / this.#height)));
    const bottom = Math.min(count, top + seen);
    const near = Math.max(0, Math.floor((top - seen) / step) * step);
    const far = Math.min(count, Math.ceil((bottom + seen) / step) * step);
    const [first, last] = this.#drawn;
    const isJump = top < first || bottom > last;
    const from = isJump ? top : Math.max(near, first - step);
    const to = isJump ? bottom : Math.min(far, last + step);
    if (from === first && to === last) return;
    this.#draw(from, to);
    this.#followSoon();
  }

  /** Some rows show before the first is measured. */
  #begin(): void {
    this.#draw(0, Math.min(this.#rows.length, step));
    if (this.#rows.length) this.#followSoon();
  }

  #followSoon(): void {
    afterFrame(() => {
      if (!this.list.isConnected) return;
      if (!this.#height) this.#measureRow();
      if (this.#height) this.follow();
    });
  }

  /** For what has changed in the rows themselves. */
  redraw(): void {
    this.#draw(...this.#drawn);
  }

  /** Nothing while the list's beginning is on the screen. */
  place(counts: (key: string) => boolean = () => true): RowPlace | undefined {
    const above = this.#above() + this.options.covered();
    if (!this.#height || above <= 0) return undefined;
    const first = Math.floor(above / this.#height);
    const keys = this.#rows.slice(first).map(this.options.key);
    const next = keys.findIndex(counts);
    const key = keys[next];
    return key === undefined ? undefined : { key, hidden: above - (first + next) * this.#height };
  }

  goTo(place: RowPlace): void {
    const index = this.#indexOf(place);
    const top = this.#top() + index * this.#height + place.hidden - this.options.covered();
    if (index >= 0) scrollTo({ top, behavior: 'instant' });
    this.follow();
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
    render(
      repeat(rows, key, (row, index) => draw(row, first + index, count)),
      this.list,
    );
  }

  #measureRow(): void {
    if (!this.#rows.length) return;
    if (!this.list.childElementCount) this.#draw(0, 1);
    this.#width = this.list.clientWidth;
    this.#height = this.list.firstElementChild?.getBoundingClientRect().height ?? 0;
  }

  /** From the top of the page. */
  #top(): number {
    return this.list.getBoundingClientRect().top + scrollY;
  }

  /** How much of the list has left the screen at its upper edge. */
  #above(): number {
    return -this.list.getBoundingClientRect().top;
  }
}
