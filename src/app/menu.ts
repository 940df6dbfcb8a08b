// The state of the side menu. It is separate from the view, because other modules change it and it has to survive a
// redraw.
import { vent } from './events';

/** Items that other code shows, hides or disables. */
export type MenuItem =
  | 'home_h'
  | 'offer_details_h'
  | 'todo_h'
  | 'connect_h'
  | 'company_info_h'
  | 'user_profile_h'
  | 'candidate_profile_h'
  | 'candidate_upload_h'
  | 'statistics_h'
  | 'training_details_h'
  | 'show_canidate_list_h'
  | 'logout_h';

export interface MenuState {
  visible: Partial<Record<MenuItem, boolean>>;
  /** Greyed-out items. */
  disabled: Partial<Record<MenuItem, boolean>>;
  /** Whether the candidate's items are greyed out until documents have been sent. The record may change at any time. */
  greyStaging: () => boolean;
  region: boolean;
}

const initialState = (): MenuState => ({ visible: {}, disabled: {}, greyStaging: () => false, region: true });

export const menuState = initialState();

export function showMenuItems(...items: MenuItem[]): void {
  setMenuItems(true, ...items);
}

export function hideMenuItems(...items: MenuItem[]): void {
  setMenuItems(false, ...items);
}

export function changeMenu(change: Partial<MenuState>): void {
  Object.assign(menuState, change);
  vent.trigger('menu:changed');
}

/** Resets the menu to its state before a login. */
export function resetMenu(): void {
  changeMenu(initialState());
}

export function setMenuItems(visible: boolean, ...items: MenuItem[]): void {
  if (items.every((item) => menuState.visible[item] === visible)) return;
  changeMenu({
    visible: { ...menuState.visible, ...Object.fromEntries(items.map((item) => [item, visible])) },
  });
}
