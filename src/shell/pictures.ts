// Pictures of people and companies, which come from outside: their place is kept, and a missing one replaced.
import { html, nothing, type TemplateResult } from 'lit-html';
import { translateText } from '../app/translation';

const nobody = 'img/no-user-home.svg';

export function portrait(address: string | undefined): TemplateResult {
  return html`<img
    id="userimg"
    class="portrait"
    src=${address || nobody}
    width="112"
    height="112"
    alt=""
    @error=${(event: Event) => replace(event, nobody)}
  />`;
}

/** Beside a name in a list. */
export function smallPortrait(address: string | undefined): TemplateResult {
  return html`<img
    class="small-portrait"
    src=${address || nobody}
    width="44"
    height="44"
    alt=""
    decoding="async"
    @error=${(event: Event) => replace(event, nobody)}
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

function replace(event: Event, address: string): void {
  const picture = event.currentTarget as HTMLImageElement;
  if (!picture.src.endsWith(address)) picture.src = address;
}
