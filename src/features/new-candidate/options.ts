// How somebody new is to be added: by hand, or by a video e-KYC, where the phone has the component for it.
import '../../shell/employer-tiles.css';
import { html, nothing } from 'lit-html';
import video from 'lucide-static/icons/scan-face.svg?raw';
import pen from 'lucide-static/icons/square-pen.svg?raw';
import { app } from '../../app/app';
import { translateText } from '../../app/translation';
import { device } from '../../device/device';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import { openForm } from './kyc-record';
import { startVideoKyc } from './video-kyc';

class AddCandidateOptions extends View {
  constructor() {
    super();
    checkSessionActiveOrNot();
  }

  override template(): Markup {
    return html`<div class="page">
      <nav class="employer_tiles" aria-label=${translateText('Add new candidate')}>
        ${
          device.videoKyc
            ? html`<button type="button" class="card video_kyc_h" @click=${() => startVideoKyc(this)}>
                ${icon(video)}
                <strong>${translateText('Aadhaar video eKYC')}</strong>
                <span class="soft small">${translateText('The camera reads a document and looks at the person')}</span>
              </button>`
            : nothing
        }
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
