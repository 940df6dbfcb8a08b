// The ways to add a candidate: by hand or, on phones that support it, by video e-KYC.
import { html, nothing } from 'lit-html';
import person from 'lucide-static/icons/id-card.svg?raw';
import video from 'lucide-static/icons/scan-face.svg?raw';
import pen from 'lucide-static/icons/square-pen.svg?raw';
import { app } from '../../app/app';
import { translateText } from '../../app/translation';
import { device } from '../../device/device';
import { type Markup, View } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import { linkCard } from '../../shell/link-card';
import { openCandidateForm, unsavedKycs } from './kyc-record';
import { startVideoKyc } from './video-kyc';

/**
 * The cards are built anew at each render: one per e-KYC result still in the unsaved store, then
 * the ways to start a new entry. An unsaved record skips `option` because its label is a person's
 * name, which must not be translated. Opening it passes the record back to `openCandidateForm`,
 * which merges it with the stored one, so the draft and the chosen photo stay.
 */
class AddCandidateOptions extends View {
  constructor() {
    super();
    checkSessionActiveOrNot();
  }

  override template(): Markup {
    return html`<div class="page wide">
      <nav class="ways employer_tiles" aria-label=${translateText('Add new candidate')}>
        ${unsavedKycs().map((record) =>
          linkCard({
            picture: person,
            label: record.name,
            hint: translateText('Not saved yet'),
            open: () => openCandidateForm(record),
          }),
        )}
        ${
          device.videoKyc
            ? option(
                'video_kyc_h',
                video,
                'Aadhaar video eKYC',
                'Identify the person by camera, with a document',
                () => startVideoKyc(this),
              )
            : nothing
        }
        ${option('manual_h', pen, 'Manual', 'Type in the details yourself', () => openCandidateForm())}
      </nav>
    </div>`;
  }
}

/**
 * Translates label and hint here, so callers pass the untranslated texts. As a `const` it does not
 * exist until the module has run this far; that is early enough because `template` is called
 * later.
 */
const option = (hook: string, picture: string, label: string, hint: string, open: () => void): Markup =>
  linkCard({ hook, picture, label: translateText(label), hint: translateText(hint), open });

app.views.addCandidateOptions = AddCandidateOptions;
app.pages.addCandidateOptions = class extends ContentLayout {
  /**
   * Has to equal the key under which the view is registered in `app.views`.
   */
  override readonly view = 'addCandidateOptions';
};
