// A card that leads to another screen.
import './link-card.css';
import { html, nothing, type TemplateResult } from 'lit-html';
import next from 'lucide-static/icons/chevron-right.svg?raw';
import { icon } from '../screen/icon';

export interface LinkCard {
  picture: string;
  label: string;
  hint?: string;
  badge?: TemplateResult;
  /** CSS classes of the button. */
  hook?: string;
  /** CSS classes of the icon's box. */
  box?: string;
  /** Without it, the card is disabled. */
  open?: () => void;
}

export function linkCard({
  picture,
  label,
  hint,
  badge,
  hook = '',
  box = '',
  open,
}: LinkCard): TemplateResult {
  return html`<button type="button" class="card way ${hook}" data-card=${label} ?disabled=${!open} @click=${open}>
    <span class="emblem ${box}">${icon(picture)}</span>
    <span class="way-words">
      <strong>${label}</strong> ${badge} ${hint ? html`<span class="soft small">${hint}</span>` : nothing}
    </span>
    ${open ? icon(next) : nothing}
  </button>`;
}
