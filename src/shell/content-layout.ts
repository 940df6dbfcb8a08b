// A page that is one view: the layout creates it, keeps it where other screens look for it, and shows it.
//   class OfferLayout extends ContentLayout { override view = 'offer'; }
//   app.pages.offer = OfferLayout;
import { App, app } from '../app/app';
import { PageLayout } from '../screen/layout';
import type { ViewOptions } from '../screen/view';

export class ContentLayout<Options extends object = ViewOptions> extends PageLayout<Options> {
  /** The view's name in `app.views`; its instance becomes `App.views[name]`. */
  readonly view: string = '';

  /** False leaves the page empty, for instance while what it needs has not been loaded. */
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
