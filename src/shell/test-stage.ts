// The application as start-up leaves it, for tests: its frame, and nobody logged in yet.
import { App } from '../app/app';
import { HashHistory } from '../screen/history';
import { drawFrame, showHeader, showMenu } from './frame';
import './index';
import './menu';

export function setStage(): void {
  drawFrame();
  App.routers.mainRouter = new HashHistory();
  showHeader();
  showMenu();
}
