// The buttons that download or open the offer, on home and dashboard.
import { html, type TemplateResult } from 'lit-html';
import download from 'lucide-static/icons/download.svg?raw';
import fileText from 'lucide-static/icons/file-text.svg?raw';
import { navigate } from '../app/router';
import { translateText } from '../app/translation';
import { icon } from '../screen/icon';
import { downloadOfferLetter } from '../service/candidate/offer-letter';
import { candidate } from '../service/candidate/record';

/** Candidates in the training workflow get the letter on paper. The company decides whether they can see their salary. */
export function offerButtons(): TemplateResult {
  const { isTraining, isSalaryBreakupVisible: isVisible } = candidate();
  const open = () => {
    if (isVisible) navigate('offer');
  };
  return html`<div class="actions">
    <button type="button" class="button quiet download_offer_h" ?disabled=${isTraining} @click=${() => void downloadOfferLetter()}>
      <span class="download_btn_h ${isTraining ? 'disabled_btn' : ''}">${icon(download)}</span>
      ${translateText('Download')}
    </button>
    <button
      type="button"
      class="button view_offer_h ${isVisible === false ? 'disabled_offer' : ''}"
      ?disabled=${isVisible === false}
      @click=${open}
    >
      ${icon(fileText)} ${translateText('View Offer')}
    </button>
  </div>`;
}
