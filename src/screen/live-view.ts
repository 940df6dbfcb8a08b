// A view that updates its elements in place, so that typed text and the focus survive a render.
import { render } from 'lit-html';
import { View, type ViewOptions } from './view';

export class LiveView<Options extends object = ViewOptions> extends View<Options> {
  override render(): this {
    this.closed = false;
    const { activeElement } = document;
    render(this.template(), this.el, { host: this });
    // An element loses the focus when it is moved, as in a list whose order has changed.
    if (this.el.contains(activeElement)) (activeElement as HTMLElement).focus({ preventScroll: true });
    this.onRender();
    return this;
  }
}
