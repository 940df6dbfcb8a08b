// The screen of a section: a row of tabs, and the view of the open one.
import '../kit.css';
import { html, nothing } from 'lit-html';
import { isEmployer } from '../../app/person';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { KitField } from '../../contracts/kit';
import { PageLayout } from '../../screen/layout';
import { type Markup, View } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { type MarkedPart, Marks } from './marks';
import { noFields } from './no-fields';
import { noCandidateChosen, recordOwner } from './record-owner';

export interface SectionTab extends MarkedPart {
  caption: string;
  /** The value of its `data-for`, which identifies the tab in the markup. */
  key?: string;
  /**
   * Called whenever init() shows the tab, so the view need not be kept between two visits.
   */
  open(): View;
  /** Its section header in the configuration. */
  header?: KitField;
}

/**
 * A subclass supplies the tabs; this class remembers which one is open, draws the strip and puts
 * the view of that tab below it. Both template() and init() first check that there is an
 * ApplicantId, as without one the page is only a request to choose a candidate.
 */
export abstract class SectionPage extends PageLayout {
  /**
   * A position in tabs(), not a key, so it points to another tab if their order changes.
   */
  #open = 0;
  /**
   * Marks gets functions because tabs() belongs to the subclass, whose own fields are not set yet
   * at this point, and because the open index changes later.
   */
  readonly #marks = new Marks(
    this,
    () => this.tabs(),
    () => this.#open,
  );

  protected abstract tabs(): readonly SectionTab[];

  override template(): Markup {
    if (!sessionVars.ApplicantId) return noCandidateChosen();
    // With a single tab the strip is hidden, and the content then loses its tabpanel role and
    // label too.
    const tabs = this.tabs();
    return html`<div class="page kit-page">
      ${recordOwner()}
      <div class="top_form_tabs" ?hidden=${tabs.length < 2}>
        <div id="navigationMenuId" class="tabs all-in-sight" role="tablist">
          ${tabs.map(({ caption, key, header }, index) => {
            const open = index === this.#open;
            return html`<button
              type="button"
              role="tab"
              class="change_tab_h ${open ? 'active_tab' : ''}"
              aria-selected=${open}
              data-for=${key ?? ''}
              data-secid=${header?.SectionID ?? nothing}
              data-view=${header?.ViewFlag ?? nothing}
              data-edit=${header?.EditFlag ?? nothing}
              data-tabid=${header?.TabID ?? nothing}
              @click=${() => this.openTab(index)}
            >
              <span class="subtitle_form">${translateText(caption)}</span>
              ${this.#marks.template}
            </button>`;
          })}
        </div>
      </div>
      <div
        class="content_wrapper_h"
        role=${tabs.length > 1 ? 'tabpanel' : nothing}
        aria-label=${tabs.length > 1 ? translateText(tabs[this.#open]?.caption ?? '') : nothing}
      ></div>
    </div>`;
  }

  override init(): void {
    if (!sessionVars.ApplicantId || !checkSessionActiveOrNot()) return;
    // If there is no tab at this index, as in a section without any, EmptySection takes its place.
    this.content.show(this.tabs()[this.#open]?.open() ?? new EmptySection());
    this.#marks.show();
  }

  openTab(index: number): void {
    // Has to change before render(), which marks the active tab by it.
    this.#open = index;
    this.render();
    // Looked up after the render, when the class has moved to the new tab. Focus and scrolling
    // then follow it along the strip.
    const tab = this.find('.active_tab');
    tab?.focus();
    tab?.scrollIntoView({ block: 'nearest', inline: 'center' });
  }
}

class EmptySection extends View {
  override template = noFields;
}

/** Back to the hub. */
export function leaveSection(): void {
  navigate(isEmployer() ? 'candidateProfile' : 'myprofile');
}
