// A way on to another screen, as a card to tap: the same on every page that leads to others.
import './way.css';
import { html, nothing, type TemplateResult } from 'lit-html';
import next from 'lucide-static/icons/chevron-right.svg?raw';
import { icon } from '../screen/icon';

export interface Way {
  picture: string;
  label: string;
  hint?: string;
  badge?: TemplateResult;
  /** Hooks of the button. */
  hook?: string;
  /** Hooks of the picture's place. */
  box?: string;
  /** Without it the card is there, and rests. */
  open?: () => void;
}

export function way({ picture, label, hint, badge, hook = '', box = '', open }: Way): TemplateResult {
  return html`<button type="button" class="card way ${hook}" ?disabled=${!open} @click=${open}>
    <span class="emblem ${box}">${icon(picture)}</span>
    <span class="way-words">
      <strong>${label}</strong> ${badge} ${hint ? html`<span class="soft small">${hint}</span>` : nothing}
    </span>
    ${open ? icon(next) : nothing}
  </button>`;
}
