// The state of the side menu. It is separate from the view, because other modules change it and it has to survive a
// redraw.
import { vent } from './events';

/** Items that other code disables or looks up. */
export type MenuItem =
  | 'home_h'
  | 'offer_details_h'
  | 'todo_h'
  | 'connect_h'
  | 'company_info_h'
  | 'user_profile_h'
  | 'candidate_upload_h'
  | 'statistics_h'
  | 'training_details_h'
  | 'show_canidate_list_h'
  | 'logout_h';

export interface MenuState {
  /** Greyed-out items. */
  disabled: Partial<Record<MenuItem, boolean>>;
  /** Whether the candidate's items are greyed out until documents have been sent. The record may change at any time. */
  greyStaging: () => boolean;
  /** The company has turned out to have no list of documents. */
  hasNoChecklist: boolean;
  region: boolean;
}

const initialState = (): MenuState => ({
  disabled: {},
  greyStaging: () => false,
  hasNoChecklist: false,
  region: true,
});

export const menuState = initialState();

export function changeMenu(change: Partial<MenuState>): void {
  Object.assign(menuState, change);
  vent.trigger('menu:changed');
}

/** Resets the menu to its state before a login. */
export function resetMenu(): void {
  changeMenu(initialState());
}
