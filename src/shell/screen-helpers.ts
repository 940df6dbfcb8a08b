// Small functions of the main controller that screens call by name.
import { changeMenu } from '../app/menu';
import { showSecondPopup } from '../app/popups';

export { hideMenu } from '../app/events';

export const hideWebMenu = () => changeMenu({ region: false });
export const showWebMenu = () => changeMenu({ region: true });
export const showMobileMenu = showWebMenu;

export function checkNetwork(): void {
  showSecondPopup('alert');
}
