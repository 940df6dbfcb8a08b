// A row that shows the state of an upload, with buttons to remove or repeat it.
import './outbox-row.css';
import { html, nothing, type TemplateResult } from 'lit-html';
import cross from 'lucide-static/icons/x.svg?raw';
import { blockSecondTap } from '../app/second-tap';
import { translateText } from '../app/translation';
import { icon } from '../screen/icon';
import type { Outbox, OutboxFile } from './outbox';

/**
 * Has no texts for "failed" and "sending", which stateMarkup handles before and after its lookup
 * here.
 */
const stateTexts = { waiting: 'Waiting', stored: 'Ready to be sent' } as const;

/** `fixed` hides the remove button. */
export function outboxRow(outbox: Outbox, item: OutboxFile, { fixed = false } = {}): TemplateResult {
  const { name } = item.file;
  // The state is also a class name, so renaming a state affects the stylesheet too.
  return html`<li class="parcel ${item.state}">
    <span class="name">${name}</span>
    ${stateMarkup(item)}
    ${item.state === 'failed' ? actions(outbox, item) : nothing}
    ${fixed || item.needsConfirmation ? nothing : removeButton(outbox, item)}
  </li>`;
}

/**
 * Offers a plain repeat, or a Yes and No if the item needs confirmation. "No" removes the item, so
 * outboxRow leaves out the remove button for such items.
 */
function actions(outbox: Outbox, item: OutboxFile): TemplateResult {
  const link = (label: string, act: () => void) =>
    html`<button type="button" class="link-button" @click=${act}>${translateText(label)}</button>`;
  // Calls retry without naming an item, whereas "Yes" below passes just the one that was
  // confirmed.
  if (!item.needsConfirmation) return link('Send again', () => outbox.retry());
  return html`<span class="answers">
    ${link('Yes', () => outbox.retry([item]))} ${link('No', () => outbox.remove(item))}
  </span>`;
}

const removeButton = (outbox: Outbox, item: OutboxFile) => html`<button
  type="button"
  class="icon-button take_back_h"
  aria-label="${translateText('Remove')}: ${item.file.name}"
  @click=${() => {
    // The next file moves to the same place.
    blockSecondTap();
    outbox.remove(item);
  }}
>
  ${icon(cross)}
</button>`;

function stateMarkup({ state, progress, error = '', file }: OutboxFile): TemplateResult {
  if (state === 'failed') return html`<span class="small fault" role="alert">${error}</span>`;
  // The order of the checks matters: "failed" is already handled, so what passes this line is
  // "sending", the one state that shows progress.
  if (state !== 'sending')
    return html`<span class="small soft" role="status">${translateText(stateTexts[state])}</span>`;
  // Progress runs from 0 to 1. Rounding down keeps 100% from showing early: 0.996 gives 99%.
  const percentage = `${Math.floor(progress * 100)}%`;
  return html`<span class="small status_prog">
    <progress .value=${progress} aria-label=${file.name}></progress> ${percentage}
  </span>`;
}
