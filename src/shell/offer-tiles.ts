// The tiles that open or download the offer, on home and dashboard.
import { html, type TemplateResult } from 'lit-html';
import download from 'lucide-static/icons/download.svg?raw';
import fileText from 'lucide-static/icons/file-text.svg?raw';
import { navigate } from '../app/router';
import { translateText } from '../app/translation';
import { icon } from '../screen/icon';
import { downloadOfferLetter } from '../service/candidate/offer-letter';
import { candidate } from '../service/candidate/record';

/** Candidates in the training workflow get the letter on paper. */
export function downloadTile(): TemplateResult {
  const { isTraining } = candidate();
  return html`<button type="button" class="tile download_offer_h" ?disabled=${isTraining} @click=${() => void downloadOfferLetter()}>
    <span class="tile-icon download_btn_h ${isTraining ? 'disabled_btn' : ''}">${icon(download)}</span>
    ${translateText('Download')}
  </button>`;
}

/** The company decides whether candidates can see their salary. */
export function viewOfferTile(): TemplateResult {
  const { isSalaryBreakupVisible: visible } = candidate();
  const open = () => {
    if (visible) navigate('offer');
  };
  return html`<button
    type="button"
    class="tile view_offer_h ${visible === false ? 'disabled_offer' : ''}"
    ?disabled=${visible === false}
    @click=${open}
  >
    <span class="tile-icon">${icon(fileText)}</span>
    ${translateText('View Offer')}
  </button>`;
}
