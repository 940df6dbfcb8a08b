// The base class of all views: an element with a template, which can be rendered and closed.
import { nothing, render, type TemplateResult } from 'lit-html';
import { find, findAll, keepingFocus } from './dom';
import type { DataCollection, DataModel } from './model';

export type Markup = TemplateResult | typeof nothing;
// biome-ignore lint/suspicious/noExplicitAny: each view names the options that it reads
export type ViewOptions = Record<string, any>;

export class View<Options extends object = ViewOptions> {
  readonly el: HTMLElement = document.createElement('div');
  readonly options: Options;
  model?: DataModel;
  collection?: DataCollection;
  /** Whether every change of the model redraws the view. */
  follow_model_changes = false;
  /** Updates the elements in place, so that typed text and the focus survive a render. */
  protected readonly isLive: boolean = false;
  closed = false;
  #stops: (() => void)[] = [];
  #following = false;

  constructor(options: Options = {} as Options) {
    this.options = options;
  }

  template(): Markup {
    return nothing;
  }

  /** Replaces all elements: what was shown, hidden or typed since the last render is lost. See `isLive`. */
  render(): this {
    this.closed = false;
    const place = this.isLive ? this.el : document.createDocumentFragment();
    keepingFocus(this.el, () => {
      render(this.template(), place, { host: this });
      if (place !== this.el) this.el.replaceChildren(place);
      if (this.model && this.follow_model_changes && !this.#following) {
        this.#following = true;
        this.onceClosed(this.model.on('change', () => this.render()));
      }
      // Included, because setting the focus forces a layout: the page would jump if a part was still missing.
      this.onRender();
    });
    return this;
  }

  close(): void {
    if (this.closed) return;
    this.closed = true;
    for (const stop of this.#stops.splice(0)) stop();
    this.#following = false;
    this.onClose();
    this.el.remove();
  }

  /** Runs after every render, when the view may not be part of the page yet. */
  protected onRender(): void {}
  protected onClose(): void {}

  find<E extends HTMLElement = HTMLElement>(selector: string): E | undefined {
    return find<E>(selector, this.el);
  }

  findAll<E extends HTMLElement = HTMLElement>(selector: string): E[] {
    return findAll<E>(selector, this.el);
  }

  /** Runs `stop` when the view closes, for instance to remove a listener. */
  onceClosed(stop: () => void): void {
    this.#stops.push(stop);
  }

  /** A timeout that is cancelled when the view closes. Does nothing if it has been closed already, during a request. */
  later(milliseconds: number, run: () => void): void {
    if (this.closed) return;
    const timer = setTimeout(run, milliseconds);
    this.onceClosed(() => clearTimeout(timer));
  }
}
