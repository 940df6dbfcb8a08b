// A view that updates its elements in place, so that typed text and the focus survive a render.
import { render } from 'lit-html';
import { keepingFocus } from './dom';
import { View, type ViewOptions } from './view';

export class LiveView<Options extends object = ViewOptions> extends View<Options> {
  override render(): this {
    this.closed = false;
    // An element also loses the focus when it is moved, as in a list whose order has changed.
    keepingFocus(this.el, () => render(this.template(), this.el, { host: this }));
    this.onRender();
    return this;
  }
}
