// The frame around every screen: regions, popup backdrops, and the layouts that are created only once. Menu
// and header are created for the first page that needs them. The login does not, because it is shown before
// any script has loaded.
import { html, render } from 'lit-html';
import { App, app, type RegionName } from '../app/app';
import { Region } from '../screen/region';

const skeleton = html`
  <div class="page_holder">
    <p id="spoken" class="visually-hidden" role="status"></p>
    <div id="menuRegion" hidden></div>
    <div id="bodyHeightRegion">
      <div class="divOverlayScreen" hidden></div>
      <header id="headerRegion" hidden></header>
      <main id="bodyRegion"></main>
    </div>
    <div id="footerRegion"></div>
    <div id="popupRegion" hidden></div>
    <div id="popupRegionMask" hidden></div>
    <div id="popupRegionSecond" hidden></div>
    <div id="popupRegionMaskSecond" hidden></div>
    <div id="autocomplete_mask" hidden></div>
  </div>`;

const region = (id: string) => new Region(() => document.getElementById(id));

/** Replaces everything that the start page contained. */
export function drawFrame(): void {
  const fragment = document.createDocumentFragment();
  render(skeleton, fragment);
  document.body.replaceChildren(fragment);
  App.regions = {
    header: region('headerRegion'),
    body: region('bodyRegion'),
    popup: region('popupRegion'),
    footer: region('footerRegion'),
    menu: region('menuRegion'),
    popupSecond: region('popupRegionSecond'),
  };
}

const showPermanently = (name: RegionName) => (): void => {
  const Layout = app.pages[name];
  if (!Layout) return;
  const layout = new Layout();
  App.pages[name] = layout;
  App.regions[name]?.show(layout);
};

export const showHeader = showPermanently('header');
export const showMenu = showPermanently('menu');
export const showFooter = showPermanently('footer');
