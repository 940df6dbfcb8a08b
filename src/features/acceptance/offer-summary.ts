// The summary of the offer at the top of the acceptance.
import { html, type TemplateResult } from 'lit-html';
import { dayText, translateDate } from '../../app/on-screen';
import { translateText } from '../../app/translation';
import { getDateTime } from '../../lib/dates';
import { offerFacts } from '../../service/candidate/ask-to-accept';
import { downloadOfferLetter } from '../../service/candidate/offer-letter';
import { currentStrip } from '../../service/candidate/offer-strip';
import { candidate } from '../../service/candidate/record';
import { expiredNotice } from '../../service/candidate/shown-offer';

/** 5 Mar, 2021, 04:05 PM */
function deadline(): string | undefined {
  // There may be no strip. The empty object then leads to an undefined deadline, and the summary
  // has no "Accept by" row.
  const { acceptUntil } = currentStrip() ?? {};
  if (!acceptUntil) return undefined;
  const { time } = getDateTime(acceptUntil, { time: true, seconds: false });
  return `${dayText(acceptUntil)}, ${translateDate(time)}`;
}

/**
 * Reads the record anew at each call and keeps nothing, so the page can call it again whenever the
 * record changes.
 */
export function offerSummary(): TemplateResult {
  const acceptBy = deadline();
  // `as const` keeps the row a pair of label and value, as the destructuring below expects.
  // Without a deadline, an empty list is spread and no row is added.
  const facts = [...offerFacts(), ...(acceptBy ? [['Accept by', acceptBy] as const] : [])];
  // The notice of an expired offer needs `canAccept` to be exactly false. If there is no strip,
  // the value is undefined and the usual hint is shown.
  return html`<section class="card agreement" aria-labelledby="agreement">
    <p class="soft small">${translateText('You are accepting this offer')}</p>
    <h2 id="agreement">${candidate().designation}</h2>
    <dl>
      ${facts.map(([label, value]) => html`<div><dt>${translateText(label)}</dt><dd>${value}</dd></div>`)}
    </dl>
    ${
      currentStrip()?.canAccept === false
        ? html`<p class="field-error" role="alert">${translateText(expiredNotice)}</p>`
        : html`<p class="small">
            ${translateText('You only accept with the last step. You can leave at any time before, and continue later.')}
          </p>`
    }
    <button type="button" class="link-button" @click=${() => void downloadOfferLetter()}>
      ${translateText('Read the offer letter')}
    </button>
  </section>`;
}
