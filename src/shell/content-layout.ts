// Base class for a page that consists of a single view:
//
//   class OfferLayout extends ContentLayout { override view = 'offer'; }
//   app.pages.offer = OfferLayout;
import { App, app } from '../app/app';
import { PageLayout } from '../screen/layout';
import type { ViewOptions } from '../screen/view';

export class ContentLayout<Options extends object = ViewOptions> extends PageLayout<Options> {
  /** The view's name in `app.views`. The instance is stored in `App.views` under the same name. */
  readonly view: string = '';

  /** If false, the page stays empty, for example because its data has not been loaded. */
  protected mayShow(): boolean {
    return true;
  }

  override init(): void {
    const Content = app.views[this.view];
    if (!Content || !this.mayShow()) return;
    const view = new Content(this.options);
    App.views[this.view] = view;
    this.content.show(view);
  }
}
