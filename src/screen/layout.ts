// A page: a template with regions, which `init` fills after every render.
import { html } from 'lit-html';
import { Region } from './region';
import { type Markup, View, type ViewOptions } from './view';

export class PageLayout<Options extends object = ViewOptions> extends View<Options> {
  readonly content = new Region(() => this.find('.content_wrapper_h'));

  override template(): Markup {
    return html`<div class="content_wrapper_h"></div>`;
  }

  /** Builds the layout's content. */
  init(): void {}
  onCloseLayout(): void {}

  /** The regions to close together with the layout. */
  protected regions(): Region[] {
    return [this.content];
  }

  override render(): this {
    for (const region of this.regions()) region.close();
    return super.render();
  }

  protected override onRender(): void {
    this.init();
  }

  protected override onClose(): void {
    for (const region of this.regions()) region.close();
    this.onCloseLayout();
  }
}
