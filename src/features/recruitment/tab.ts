// What a tab of the application and its frame know of each other.
import type { View } from '../../screen/view';

export interface ApplicationFrame {
  /** A tab calls it once it is complete; before that the next one cannot be opened. */
  goToNextTab(): void;
}

export interface ApplicationTab {
  id: string;
  caption: string;
  /** The name under which its view is found in `App.views`. */
  view: string;
  /** A new view each time the tab opens; the one before has been closed by then, and let go of camera and timers. */
  open(frame: ApplicationFrame): View;
  /** It comes before the service knows the applicant; the others need a session. */
  withoutSession?: boolean;
  /** Without it the tab is there for every job. */
  isShown?(): boolean;
}
