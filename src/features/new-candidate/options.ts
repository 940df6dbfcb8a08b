// How somebody new is to be added: by hand, or by a video e-KYC where the phone has one.
import '../../shell/employer-tiles.css';
import { html } from 'lit-html';
import pen from 'lucide-static/icons/square-pen.svg?raw';
import { app } from '../../app/app';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import { openForm } from './kyc-record';

class AddCandidateOptions extends View {
  constructor() {
    super();
    checkSessionActiveOrNot();
  }

  override template(): Markup {
    return html`<div class="page">
      <nav class="employer_tiles" aria-label=${translateText('Add new candidate')}>
        <button type="button" class="card manual_h" @click=${() => openForm()}>
          ${icon(pen)}
          <strong>${translateText('Manual')}</strong>
          <span class="soft small">${translateText('You type in the details')}</span>
        </button>
      </nav>
    </div>`;
  }
}

app.views.addCandidateOptions = AddCandidateOptions;
app.pages.addCandidateOptions = class extends ContentLayout {
  override readonly view = 'addCandidateOptions';
};
