// A place on the page that shows one view at a time.
import type { View } from './view';

export class Region {
  current?: View;

  constructor(private readonly element: () => HTMLElement | null | undefined) {}

  get el(): HTMLElement | undefined {
    return this.element() ?? undefined;
  }

  /** Closes the current view and shows the new one. */
  show(view: View): void {
    if (this.current !== view) this.close();
    this.place(view.render());
  }

  /** Shows the view as it is, or nothing, and leaves the one before it open. */
  place(view?: View): void {
    this.el?.replaceChildren(...(view ? [view.el] : []));
    this.current = view;
  }

  close(): void {
    const view = this.current;
    this.current = undefined;
    view?.close();
  }
}
