// Small operations of the main controller that screens look up by name.
import { App } from '../app/app';
import { changeMenu } from '../app/menu';
import { showSecondPopup } from '../app/popups';
import { sessionVars } from '../app/session';

export { hideMenu } from './menu';

export const hideWebMenu = () => changeMenu({ region: false });
export const showWebMenu = () => changeMenu({ region: true });
export const showMobileMenu = showWebMenu;

export function checkNetwork(): void {
  showSecondPopup('alert');
}

/** Camera, microphone and storage have been granted: the video call can open. */
export function permissionCallback(): void {
  const chat = App.chat as { renderVideoCall?(room?: number): void } | undefined;
  if (sessionVars.mediaCount === 3) chat?.renderVideoCall?.(sessionVars.randomRoomLink);
}
