// The footer, which is empty so far.
import { html } from 'lit-html';
import { app } from '../app/app';
import { PageLayout } from '../screen/layout';
import type { Markup } from '../screen/view';

class FooterLayout extends PageLayout {
  override template(): Markup {
    return html`<div class="main_footer_h"></div>`;
  }
}

app.pages.footer = FooterLayout;
