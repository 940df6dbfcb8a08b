// Test set-up: the application's frame after start-up, before any login.
import { App } from '../app/app';
import { popups } from '../app/popup-layers';
import { HashHistory } from '../screen/history';
import { drawFrame, showHeader, showMenu } from './frame';
import './index';
import './menu';

export function setUpFrame(): void {
  for (const { close } of [...popups]) close();
  drawFrame();
  App.routers.mainRouter = new HashHistory();
  showHeader();
  showMenu();
}
