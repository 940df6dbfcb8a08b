// What is being accepted, by whom, and from which day on: on top of the page, and once more before the last step.
import { html, type TemplateResult } from 'lit-html';
import { askConfirmation } from '../../app/notices';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { downloadOfferLetter } from '../../service/candidate/offer-letter';
import { candidate } from '../../service/candidate/record';
import { getEmployeeName } from '../../service/session/identity';

function facts(): [label: string, value: string][] {
  const { companyName, joining, location } = candidate();
  const all: [string, string | undefined][] = [
    ['Company', companyName],
    ['Name', getEmployeeName()],
    ['Joining date', joining?.text],
    ['Place of work', location],
  ];
  return all.flatMap(([label, value]) => (value ? [[label, value]] : []));
}

export function offerSummary(): TemplateResult {
  return html`<section class="card agreement" aria-labelledby="agreement">
    <p class="soft small">${translateText('You are accepting this offer')}</p>
    <h2 id="agreement">${candidate().designation}</h2>
    <dl>
      ${facts().map(([label, value]) => html`<div><dt>${translateText(label)}</dt><dd>${value}</dd></div>`)}
    </dl>
    <p class="small">
      ${translateText('Nothing is accepted before the last step. You can leave at any time, and the offer stays open.')}
    </p>
    <button type="button" class="link-button" @click=${() => void downloadOfferLetter()}>
      ${translateText('Read the offer letter')}
    </button>
  </section>`;
}

/** For a last step whose button does not say that it is the last one. */
export function askToAccept(callBack: () => void): void {
  const lines = [
    translateText('With "Yes" you accept this offer:'),
    candidate().designation ?? '',
    ...facts().map(([label, value]) => `${translateText(label)}: ${value}`),
  ];
  askConfirmation({ title: translateText(messages.title.confirmation), message: lines.join('\n'), callBack });
}
