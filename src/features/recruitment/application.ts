// The application for a job: a row of tabs, each of which unlocks the next one when it is complete. Applicants who come
// back continue at the tab where they stopped.
import './recruitment.css';
import { html, nothing } from 'lit-html';
import { App, app } from '../../app/app';
import { isLoggedIn } from '../../app/person';
import { onReturn } from '../../app/returning';
import { navigate } from '../../app/router';
import { protectUnread } from '../../app/second-tap';
import { sessionVars } from '../../app/session';
import { translateCount, translateText } from '../../app/translation';
import { scrollToTop } from '../../screen/dom';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { hasApplied, hasJob, leaveWithoutJob } from './applicant';
import { savedProgress, saveProgress } from './saved-progress';
import { loadSecondLanguage } from './second-language';
import type { ApplicationFrame, ApplicationTab } from './tab';
import { tabs } from './tabs';

export class CandidateApplicationLayout extends PageLayout implements ApplicationFrame {
  readonly #tabs: readonly ApplicationTab[];
  #open = 0;
  /** The furthest tab that has ever been opened. */
  #reached = 0;
  /** The tab to return to once an earlier one is complete. */
  #returnTab?: number;

  constructor(options = {}) {
    super(options);
    const found = hasJob();
    // Only loaded for a verified contact.
    const { candidateApplicationData: data } = sessionVars.mRecruitment ?? {};
    if (!found || !data || hasApplied()) {
      this.#tabs = [];
      this.later(0, found ? openVerification : leaveWithoutJob);
      return;
    }
    this.#closeOnceApplied();
    const { tab, openTab = tab } = savedProgress();
    void loadSecondLanguage();
    this.#tabs = tabs.filter(({ isShown }) => isShown?.() ?? true);
    this.#reached = this.#indexOf(tab);
    const open = this.#indexOf(openTab);
    const canOpen = this.#canOpen(open);
    this.#open = canOpen ? open : this.#tabs.findLastIndex((_, index) => this.#canOpen(index));
    // Saving the details opens a new session.
    const returnTab = canOpen ? this.#reached : open;
    if (!isLoggedIn() && this.#open < returnTab) this.#returnTab = returnTab;
  }

  /** The applicant may complete the application in another tab. */
  #closeOnceApplied(): void {
    const check = () => {
      if (hasApplied() && !sessionVars.mRecruitment?.applied) openVerification();
    };
    addEventListener('storage', check);
    // Browsers tell nothing to tabs that they have put to sleep.
    onReturn(this, check);
    this.onceClosed(() => removeEventListener('storage', check));
  }

  #indexOf(tab?: string): number {
    return Math.max(
      0,
      this.#tabs.findIndex(({ id }) => id === tab),
    );
  }

  #canOpen(index: number): boolean {
    return index <= this.#reached && (!!this.#tabs[index]?.withoutSession || isLoggedIn());
  }

  override template(): Markup {
    if (!this.#tabs.length) return nothing;
    return html`<div class="page application">
      <div class="application_steps">
        <p class="soft small">${translateCount(`Step ${this.#open + 1} of ${this.#tabs.length}`)}</p>
        <nav class="tabs" role="tablist" @focusin=${centreFocused}>
          ${this.#tabs.map(({ id, caption }, index) => {
            const isOpen = index === this.#open;
            const canOpen = this.#canOpen(index);
            return html`<button
              type="button"
              role="tab"
              id=${id}
              class="${isOpen ? 'active-tab' : ''} ${canOpen ? 'switch_tab_h' : ''}"
              aria-selected=${isOpen}
              ?disabled=${!canOpen}
              @click=${() => isOpen || this.#show(index)}
            >
              ${translateText(caption)}
            </button>`;
          })}
        </nav>
      </div>
      <div
        class="content_wrapper_h"
        role="tabpanel"
        aria-labelledby=${this.#tabs[this.#open]?.id ?? nothing}
      ></div>
    </div>`;
  }

  override init(): void {
    const tab = this.#tabs[this.#open];
    if (!tab) return;
    const { candidateApplicationData: data } = sessionVars.mRecruitment ?? {};
    // For code outside this application, which itself reads the saved progress.
    if (data) data.prevSelectedValues = savedProgress().attributes;
    const view = tab.open(this);
    App.views[tab.view] = view;
    this.content.show(view);
    this.#keepTabInSight();
  }

  /** Also when the phone is turned, or the browser translates the tabs. */
  #keepTabInSight(): void {
    const row = this.find('.tabs');
    const tab = this.find('.active-tab');
    if (!row || !tab) return;
    const observer = new ResizeObserver(() => centre(tab, row));
    observer.observe(row);
    observer.observe(tab);
    this.onceClosed(() => observer.disconnect());
  }

  goToNextTab(): void {
    const next = (isLoggedIn() && this.#returnTab) || this.#open + 1;
    if (next < this.#tabs.length) this.#show(next);
  }

  openTab(id: string): void {
    const returnTab = this.#open;
    this.#show(this.#indexOf(id));
    this.#returnTab = returnTab;
  }

  async unsentTabs(): Promise<ApplicationTab[]> {
    const unsent = await Promise.all(this.#tabs.map(({ hasUnsent }) => hasUnsent?.()));
    return this.#tabs.filter((_, index) => unsent[index]);
  }

  #show(index: number): void {
    this.#open = index;
    if (isLoggedIn()) this.#returnTab = undefined;
    this.#reached = Math.max(this.#reached, index);
    saveProgress({ tab: this.#tabs[this.#reached]?.id, openTab: this.#tabs[index]?.id });
    this.render();
    const { el: place } = this.content;
    if (place) protectUnread(place);
    this.find('.active-tab')?.focus({ preventScroll: true });
    scrollToTop();
  }

  override onCloseLayout(): void {
    delete sessionVars.mRecruitment?.candidateApplicationData?.prevSelectedValues;
  }
}

/** Unlike `scrollIntoView`, does not move the page. */
function centre(tab: HTMLElement, row: HTMLElement): void {
  row.scrollLeft = tab.offsetLeft - (row.clientWidth - tab.offsetWidth) / 2;
}

/** Browsers leave half of a tab hidden. Not for a mouse, because the tab would move away under its click. */
function centreFocused({ target, currentTarget }: Event): void {
  const tab = target as HTMLElement;
  if (tab.matches(':focus-visible')) centre(tab, currentTarget as HTMLElement);
}

const openVerification = () => navigate('candidateVerification', { replace: true });

app.pages.candidateApplicationLayout = CandidateApplicationLayout;
