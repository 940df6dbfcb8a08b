// The page that every screen is shown in: the regions, and the masks of the two popup layers. Menu and header
// come with the first page that has them; the login, which is there before any script, has none.
import { html, render } from 'lit-html';

const skeleton = html`
  <div class="page_holder">
    <div id="menuRegion" hidden></div>
    <div id="bodyHeightRegion">
      <div class="divOverlayScreen" hidden></div>
      <header id="headerRegion" hidden></header>
      <main id="bodyRegion"></main>
    </div>
    <footer id="footerRegion"></footer>
    <div id="popupRegion" hidden></div>
    <div id="popupRegionMask" hidden></div>
    <div id="popupRegionSecond" hidden></div>
    <div id="popupRegionMaskSecond" hidden></div>
    <div id="autocomplete_mask" hidden></div>
  </div>`;

/** In place of whatever the start page showed until now. */
export function drawSkeleton(): void {
  document.body.replaceChildren();
  render(skeleton, document.body);
}
