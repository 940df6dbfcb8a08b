// The interfaces between the application and its tabs.
import type { View } from '../../screen/view';

export interface ApplicationFrame {
  /** Called by a tab when it is complete. This unlocks the next one. */
  goToNextTab(): void;
  /** Opens another tab, and returns to the current one once that is complete. */
  openTab(id: string): void;
  /** The tabs where the applicant has added something that is not sent yet. */
  unsentTabs(): Promise<ApplicationTab[]>;
}

export interface ApplicationTab {
  id: string;
  caption: string;
  /** The view's name in `App.views`. */
  view: string;
  /** Creates a new view each time the tab is opened, after the previous one has released its camera and timers. */
  open(frame: ApplicationFrame): View;
  /** True for tabs before the applicant's details are saved, which opens the session that the others need. */
  withoutSession?: boolean;
  hasUnsent?(): Promise<boolean>;
  /** If missing, the tab is shown for every job. */
  isShown?(): boolean;
}
