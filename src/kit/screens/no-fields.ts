// Shown for a section in which the company asks for nothing.
import { html } from 'lit-html';
import inbox from 'lucide-static/icons/inbox.svg?raw';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';

export const noFields = () => html`<div id="noData" class="empty">
  ${icon(inbox)}
  <h2>${translateText("Ouhh... it's empty in here.")}</h2>
</div>`;
