// The candidate's items in the side menu.
import { hideMenuItems, setMenuItems, showMenuItems } from '../../app/menu';
import { settings } from '../../config/settings';
import { isClientBank } from '../session/identity';
import { candidate } from './record';

export function applyCandidateMenu(): void {
  hideMenuItems('candidate_upload_h', 'statistics_h', 'user_profile_h');
  showMenuItems('home_h', 'connect_h', 'company_info_h');
  setMenuItems(collectsDocuments(), 'todo_h');
}

/** The client bank collects documents in another system. */
const collectsDocuments = (): boolean =>
  !isClientBank() && !settings.tarvBuild && candidate().isUploadAvailable !== false;

/** In the training workflow, joining details replace My Profile. */
export function applyTrainingMenu(): void {
  const { isTraining } = candidate();
  setMenuItems(isTraining, 'training_details_h');
  setMenuItems(!isTraining, 'user_profile_h');
}
