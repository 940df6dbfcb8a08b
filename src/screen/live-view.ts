// A view that updates its elements in place, so that typed text and the focus survive a render.
import { View, type ViewOptions } from './view';

export class LiveView<Options extends object = ViewOptions> extends View<Options> {
  protected override readonly isLive = true;
}
