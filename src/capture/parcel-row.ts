// A row that shows the state of an upload, with buttons to remove or repeat it.
import './parcel-row.css';
import { html, nothing, type TemplateResult } from 'lit-html';
import cross from 'lucide-static/icons/x.svg?raw';
import { translateText } from '../app/translation';
import { icon } from '../screen/icon';
import type { Outbox, Parcel } from './outbox';

/**
 * Has no entry for failed or sending, which `standing` handles before it looks up a word here.
 */
const words = { waiting: 'Waiting', stored: 'Ready to be sent' } as const;

/** `fixed` hides the remove button. */
export function parcelRow(outbox: Outbox, parcel: Parcel, { fixed = false } = {}): TemplateResult {
  const { name } = parcel.file;
  // A parcel that asks a question gets no remove button, because its "No" already removes it.
  return html`<li class="parcel ${parcel.state}">
    <span class="name">${name}</span>
    ${standing(parcel)}
    ${parcel.state === 'failed' ? nextStep(outbox, parcel) : nothing}
    ${fixed || parcel.asks ? nothing : takeBack(outbox, parcel)}
  </li>`;
}

function nextStep(outbox: Outbox, parcel: Parcel): TemplateResult {
  const link = (label: string, act: () => void) =>
    html`<button type="button" class="link-button" @click=${act}>${translateText(label)}</button>`;
  // Without a question, no parcel is passed on. "Yes" below names its parcel, so that agreeing to
  // one question does not answer those of other rows.
  if (!parcel.asks) return link('Send again', () => outbox.sendAgain());
  return html`<span class="answers">
    ${link('Yes', () => outbox.sendAgain([parcel]))} ${link('No', () => outbox.remove(parcel))}
  </span>`;
}

const takeBack = (outbox: Outbox, parcel: Parcel) => html`<button
  type="button"
  class="icon-button take_back_h"
  aria-label="${translateText('Take back')}: ${parcel.file.name}"
  @click=${() => outbox.remove(parcel)}
>
  ${icon(cross)}
</button>`;

/**
 * The order of the checks matters: once failed and sending are ruled out, `state` can only be a
 * key of `words`. A failed parcel without a message shows an empty alert.
 */
function standing({ state, share, fault = '', file }: Parcel): TemplateResult {
  if (state === 'failed') return html`<span class="small fault" role="alert">${fault}</span>`;
  if (state !== 'sending')
    return html`<span class="small soft" role="status">${translateText(words[state])}</span>`;
  // Rounds down, so that 100% appears only when the share is complete: 0.996 shows as 99%.
  const percentage = `${Math.floor(share * 100)}%`;
  return html`<span class="small status_prog">
    <progress .value=${share} aria-label=${file.name}></progress> ${percentage}
  </span>`;
}
