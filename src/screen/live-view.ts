// A view that is drawn in place, however often: what is typed, and where the focus is, stay.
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
