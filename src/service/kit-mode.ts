// Which of the joining kit's screens this session uses.
import { App, type KitMode } from '../app/app';
import { loadScreens } from '../app/template-loader';
import { settings } from '../config/settings';

/** Every login and every refresh of the applicant info settles it; the screens arrive behind the one that shows. */
export function setKitMode(mode: KitMode): void {
  App.kitMode = mode;
  settings.isDynamicProfileEnabled = mode === 'dynamic';
  loadScreens();
}
