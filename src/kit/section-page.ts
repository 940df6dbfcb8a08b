// The screen of a section: a strip of tabs, and the view of the one that is open.
import './kit.css';
import { html } from 'lit-html';
import { navigate } from '../app/router';
import { sessionVars } from '../app/session';
import { translateText } from '../app/translation';
import type { KitField } from '../contracts/kit';
import { PageLayout } from '../screen/layout';
import { type Markup, View } from '../screen/view';
import { checkSessionActiveOrNot, isEmployer } from '../service/session/identity';
import { loadMyProfileConfig, type Section, sectionsOf } from './configuration';
import { noFields } from './no-fields';

export interface SectionTab {
  caption: string;
  /** Its `data-for`, by which the tab is known outside. */
  key?: string;
  /** Nothing where this application has no form for what the configuration names. */
  open(): View | undefined;
  /** The configuration's row behind the tab. */
  header?: KitField;
}

export abstract class SectionPage extends PageLayout {
  #open = 0;

  protected abstract tabs(): readonly SectionTab[];

  override template(): Markup {
    const tabs = this.tabs();
    return html`<div class="page kit-page">
      <nav class="top_form_tabs" ?hidden=${tabs.length < 2}>
        <div id="navigationMenuId" class="tabs" role="tablist">
          ${tabs.map(({ caption, key, header }, index) => {
            const open = index === this.#open;
            return html`<button
              type="button"
              role="tab"
              class="change_tab_h ${open ? 'active_tab' : ''}"
              aria-selected=${open}
              data-for=${key ?? ''}
              data-secid=${header?.SectionID ?? ''}
              data-view=${header?.ViewFlag ?? ''}
              data-edit=${header?.EditFlag ?? ''}
              data-tabid=${header?.TabID ?? ''}
              @click=${() => this.openTab(index)}
            >
              <span class="subtitle_form">${translateText(caption)}</span>
            </button>`;
          })}
        </div>
      </nav>
      <div class="content_wrapper_h"></div>
    </div>`;
  }

  override init(): void {
    if (checkSessionActiveOrNot()) this.content.show(this.tabs()[this.#open]?.open() ?? new EmptySection());
  }

  openTab(index: number): void {
    this.#open = index;
    this.render();
  }
}

class EmptySection extends View {
  override template = noFields;
}

/** Back to the hub of whoever fills in the kit. */
export function leaveSection(): void {
  navigate(isEmployer() ? 'candidateProfile' : 'myprofile');
}

type PageClass = new (options?: object) => SectionPage;

/** A section with forms of its own. */
export function fixedSection(...tabs: readonly SectionTab[]): PageClass {
  return class extends SectionPage {
    protected tabs = () => tabs;
  };
}

/** A section drawn from the configuration's tab of this code, with a view for each of its sections. */
export function configuredSection(tabCode: string, open: (section: Section) => View | undefined): PageClass {
  return class extends SectionPage {
    protected tabs(): SectionTab[] {
      return sectionsOf(tabCode).map((section) => ({
        caption: section.header.FieldName?.split(' ')[0] ?? '',
        key: section.header.FieldCode,
        header: section.header,
        open: () => open(section),
      }));
    }

    /** A step through the history can lead here before any hub has loaded the configuration. */
    override init(): void {
      if (sessionVars.myProfileData) super.init();
      else void loadMyProfileConfig(() => this.closed || this.render());
    }
  };
}
