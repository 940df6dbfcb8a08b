// A page as start-up leaves it, for tests: the regions, and nobody logged in yet.
import { App, app, type RegionName } from '../app/app';
import { vent } from '../app/events';
import { popupsClose, secondPopupsClose } from '../app/popups';
import { HashHistory } from '../screen/history';
import { Region } from '../screen/region';
import './index';

export function setStage(): void {
  document.body.innerHTML = `
    <div id="menuRegion"></div>
    <div id="bodyHeightRegion">
      <div class="divOverlayScreen" hidden></div>
      <header id="headerRegion"></header><main id="bodyRegion"></main>
    </div>
    <div id="popupRegion" hidden></div><div id="popupRegionMask" hidden></div>
    <div id="popupRegionSecond" hidden></div><div id="popupRegionMaskSecond" hidden></div>`;
  const regions: RegionName[] = ['header', 'body', 'popup', 'menu', 'popupSecond'];
  for (const name of regions) {
    App.regions[name] = new Region(() => document.getElementById(`${name}Region`) ?? secondLayer());
  }
  App.routers.mainRouter = new HashHistory();
  for (const name of ['header', 'menu'] as const) {
    const Layout = app.pages[name];
    if (!Layout) continue;
    const layout = new Layout();
    App.pages[name] = layout;
    App.regions[name]?.show(layout);
  }
}

const secondLayer = () => document.getElementById('popupRegionSecond');

vent.on('closePopups', popupsClose);
vent.on('closeSecondPopups', secondPopupsClose);
