// The base of everything drawn: an element, a template, and a life between render and close.
import { nothing, render, type TemplateResult } from 'lit-html';
import { find, findAll } from './dom';
import type { DataCollection, DataModel } from './model';

export type Markup = TemplateResult | typeof nothing;
// biome-ignore lint/suspicious/noExplicitAny: each view names the options that it reads
export type ViewOptions = Record<string, any>;

export class View<Options extends object = ViewOptions> {
  readonly el: HTMLElement = document.createElement('div');
  readonly options: Options;
  model?: DataModel;
  collection?: DataCollection;
  /** When set, every change of the model draws the view again. */
  follow_model_changes = false;
  closed = false;
  #stops: (() => void)[] = [];
  #following = false;

  /** What a view does when it is created belongs into its constructor, after `super(options)`. */
  constructor(options: Options = {} as Options) {
    this.options = options;
  }

  template(): Markup {
    return nothing;
  }

  /** Draws from the template's state: whatever was shown, hidden or typed since the last drawing is gone. */
  render(): this {
    this.closed = false;
    const fresh = document.createDocumentFragment();
    render(this.template(), fresh, { host: this });
    this.el.replaceChildren(fresh);
    if (this.model && this.follow_model_changes && !this.#following) {
      this.#following = true;
      this.onceClosed(this.model.on('change', () => this.render()));
    }
    this.onRender();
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

  /** Runs after every drawing, while the view is not yet part of the page. */
  protected onRender(): void {}
  protected onClose(): void {}

  find<E extends HTMLElement = HTMLElement>(selector: string): E | undefined {
    return find<E>(selector, this.el);
  }

  findAll<E extends HTMLElement = HTMLElement>(selector: string): E[] {
    return findAll<E>(selector, this.el);
  }

  /** Runs `stop` when the view closes: unbinding, stopping a timer. */
  onceClosed(stop: () => void): void {
    this.#stops.push(stop);
  }

  /** A timer that ends with the view. */
  later(milliseconds: number, run: () => void): void {
    const timer = setTimeout(run, milliseconds);
    this.onceClosed(() => clearTimeout(timer));
  }
}
