// A view that updates its elements in place, so that typed text and the focus survive a render.
import { render } from 'lit-html';
import { View, type ViewOptions } from './view';

export class LiveView<Options extends object = ViewOptions> extends View<Options> {
  override render(): this {
    this.closed = false;
    render(this.template(), this.el, { host: this });
    this.onRender();
    return this;
  }
}
