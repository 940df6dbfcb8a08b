// The page of a hub whose tiles come from the company's configuration.
import { html } from 'lit-html';
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { keepingFocus } from '../../screen/dom';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { configurationFor } from '../configuration';
import type { KitTile } from '../kit-tiles';

export abstract class ConfiguredHubPage extends PageLayout {
  readonly #configuration = configurationFor(this);

  /** The page to go back to if there are no tiles. */
  protected abstract readonly parent: string;
  protected abstract tiles(): readonly KitTile[];
  protected abstract showHub(): void;

  constructor(options = {}) {
    super(options);
    // The tiles come from the configuration, so its arrival redraws the page, and the user's focus
    // should survive that.
    const redraw = () => keepingFocus(this.el, () => this.render());
    this.onceClosed(vent.on('kit:configured', redraw));
  }

  override template(): Markup {
    // After a failure the retry notice takes the place of the whole layout, not just of the tiles.
    return this.#configuration.failed
      ? html`<div class="page">${this.#configuration.orTryAgain('The form could not be loaded.')}</div>`
      : super.template();
  }

  /**
   * With configured tabs and at least one tile, the hub opens. With data but no tabs or no tiles,
   * an alert leads back to the parent page. Without data, neither happens.
   */
  override init(): void {
    const { myProfileData: data } = sessionVars;
    if (data?.tabsConfig.length && this.tiles().length) this.showHub();
    else if (data) showAlert('noProfConf', { callBack: () => navigate(this.parent) });
  }
}
