// Shown instead of something that could not be loaded.
import { html, type TemplateResult } from 'lit-html';
import refresh from 'lucide-static/icons/refresh-cw.svg?raw';
import { announce } from '../app/announce';
import { translateText } from '../app/translation';
import { icon } from '../screen/icon';

export function tryAgain(message: string, onRetry: () => void): TemplateResult {
  const text = translateText(message);
  // Runs after the current synchronous code, so the announcement does not happen while the
  // template is being built. Each call announces again, also when the message is the same as
  // before.
  queueMicrotask(() => announce(text));
  return html`<div class="empty">
    <p>${text}</p>
    <button type="button" class="button quiet" @click=${onRetry}>
      ${icon(refresh)} ${translateText('Try again')}
    </button>
  </div>`;
}
