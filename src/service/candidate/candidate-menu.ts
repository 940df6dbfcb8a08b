// The candidate's items in the side menu.
import { hideMenuItems, setMenuItems, showMenuItems } from '../../app/menu';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { isClientBank } from '../session/identity';
import { candidate } from './record';

export function applyCandidateMenu(): void {
  const { candidateLogin } = sessionVars;
  hideMenuItems('candidate_upload_h', 'statistics_h', 'user_profile_h');
  showMenuItems('home_h', 'connect_h', 'company_info_h');
  // The client bank collects documents in another system.
  setMenuItems(!isClientBank(), 'todo_h');
  if (settings.tarvBuild || candidateLogin === undefined) return;
  setMenuItems(!candidateLogin, 'candidate_profile_h', 'show_canidate_list_h');
}

/** In the training workflow, joining details replace My Profile. */
export function applyTrainingMenu(): void {
  const { isTraining } = candidate();
  setMenuItems(isTraining, 'training_details_h');
  setMenuItems(!isTraining, 'user_profile_h');
}
