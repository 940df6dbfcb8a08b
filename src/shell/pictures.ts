// Photos and logos from external URLs, with a fixed size and a fallback.
import { html, nothing, type TemplateResult } from 'lit-html';
import { translateText } from '../app/translation';

export const nobody = 'img/no-user-home.svg';

export function portrait(address: string | undefined): TemplateResult {
  return html`<img
    id="userimg"
    class="portrait"
    src=${address || nobody}
    width="112"
    height="112"
    alt=""
    @error=${showNobody}
  />`;
}

/** For lists. */
export function smallPortrait(address: string | undefined): TemplateResult {
  return html`<img
    class="small-portrait"
    src=${address || nobody}
    width="44"
    height="44"
    alt=""
    decoding="async"
    @error=${showNobody}
  />`;
}

export function companyLogo(address: string | undefined): TemplateResult | typeof nothing {
  if (!address) return nothing;
  return html`<img
    class="company-logo"
    src=${address}
    height="44"
    alt=${translateText('Your company')}
    @error=${(event: Event) => (event.currentTarget as HTMLElement).remove()}
  />`;
}

/** Replaces a picture that failed to load. */
export function showNobody({ currentTarget }: Event): void {
  const picture = currentTarget as HTMLImageElement;
  if (!picture.src.endsWith(nobody)) picture.src = nobody;
}
