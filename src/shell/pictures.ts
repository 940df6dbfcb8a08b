// Photos and logos from external URLs, with a fixed size and a fallback.
import { html, nothing, type TemplateResult } from 'lit-html';
import { translateText } from '../app/translation';

export const fallbackPhoto = 'img/no-user-home.svg';

export function portrait(address: string | undefined): TemplateResult {
  return html`<img
    id="userimg"
    class="portrait"
    src=${address || fallbackPhoto}
    width="112"
    height="112"
    alt=""
    @error=${showFallbackPhoto}
  />`;
}

/** For lists. */
export function smallPortrait(address: string | undefined): TemplateResult {
  return html`<img
    class="small-portrait"
    src=${address || fallbackPhoto}
    width="44"
    height="44"
    alt=""
    decoding="async"
    @error=${showFallbackPhoto}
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
export function showFallbackPhoto({ currentTarget }: Event): void {
  const picture = currentTarget as HTMLImageElement;
  if (!picture.src.endsWith(fallbackPhoto)) picture.src = fallbackPhoto;
}
