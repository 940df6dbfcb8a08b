// The application: a strip of tabs, each of which opens the next one when it is complete.
import './recruitment.css';
import { html } from 'lit-html';
import { App, app } from '../../app/app';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import type { ApplicationFrame } from './tab';
import { tabs } from './tabs';

export class CandidateApplicationLayout extends PageLayout implements ApplicationFrame {
  readonly #tabs = tabs.filter(({ isShown }) => isShown?.() ?? true);
  #open = 0;
  /** The furthest one that has been opened. */
  #reached = 0;

  override template(): Markup {
    return html`<div class="page application">
      <nav class="tabs" role="tablist">
        ${this.#tabs.map(({ id, caption }, index) => {
          const isOpen = index === this.#open;
          const reached = index <= this.#reached;
          return html`<button
            type="button"
            role="tab"
            id=${id}
            class="${isOpen ? 'active-tab' : ''} ${reached ? 'switch_tab_h' : ''}"
            aria-selected=${isOpen}
            ?disabled=${!reached}
            @click=${() => this.#show(index)}
          >
            ${translateText(caption)}
          </button>`;
        })}
      </nav>
      <div class="content_wrapper_h"></div>
    </div>`;
  }

  override init(): void {
    if (!sessionVars.mRecruitment?.contactVerified) {
      return this.later(0, () => navigate('candidateVerification', { replace: true }));
    }
    const tab = this.#tabs[this.#open];
    if (!tab) return;
    const view = tab.open(this);
    App.views[tab.view] = view;
    this.content.show(view);
  }

  goToNextTab(): void {
    if (this.#open < this.#tabs.length - 1) this.#show(this.#open + 1);
  }

  #show(index: number): void {
    this.#open = index;
    this.#reached = Math.max(this.#reached, index);
    this.render();
    const tab = this.find('.active-tab');
    tab?.focus({ preventScroll: true });
    tab?.scrollIntoView({ block: 'nearest', inline: 'center' });
    scrollTo(0, 0);
  }
}

app.pages.candidateApplicationLayout = CandidateApplicationLayout;
