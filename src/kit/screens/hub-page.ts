// The page of a hub whose tiles come from the company's configuration.
import { html } from 'lit-html';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { configurationFor } from '../configuration';

export abstract class ConfiguredHubPage extends PageLayout {
  readonly #configuration = configurationFor(this);

  /** The page to go back to if the company has not configured any tabs. */
  protected abstract readonly parent: string;
  protected abstract showHub(): void;

  override template(): Markup {
    return this.#configuration.failed
      ? html`<div class="page">${this.#configuration.orTryAgain('The form could not be loaded.')}</div>`
      : super.template();
  }

  override init(): void {
    const { data } = this.#configuration;
    if (data?.tabsConfig.length) this.showHub();
    else if (data) showAlert('noProfConf', { callBack: () => navigate(this.parent) });
  }
}
