// The summary of the offer at the top of the acceptance.
import { html, type TemplateResult } from 'lit-html';
import { translateText } from '../../app/translation';
import { offerFacts } from '../../service/candidate/ask-to-accept';
import { downloadOfferLetter } from '../../service/candidate/offer-letter';
import { candidate } from '../../service/candidate/record';

export function offerSummary(): TemplateResult {
  return html`<section class="card agreement" aria-labelledby="agreement">
    <p class="soft small">${translateText('You are accepting this offer')}</p>
    <h2 id="agreement">${candidate().designation}</h2>
    <dl>
      ${offerFacts().map(([label, value]) => html`<div><dt>${translateText(label)}</dt><dd>${value}</dd></div>`)}
    </dl>
    <p class="small">
      ${translateText('You only accept with the last step. You can leave at any time before, and the offer stays open.')}
    </p>
    <button type="button" class="link-button" @click=${() => void downloadOfferLetter()}>
      ${translateText('Read the offer letter')}
    </button>
  </section>`;
}
