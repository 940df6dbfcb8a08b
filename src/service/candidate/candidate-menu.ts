// The candidate's items in the side menu.
import { hideMenuItems, showMenuItems } from '../../app/menu';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { candidate } from './record';

/** These companies of the client bank do not collect documents here. */
const withoutDocuments = ['TARV', 'DIVUDID'];

export function applyCandidateMenu(): void {
  const { SubscriptionName = '', candidateLogin } = sessionVars;
  hideMenuItems('candidate_upload_h', 'statistics_h', 'user_profile_h');
  showMenuItems('home_h', 'connect_h', 'company_info_h');
  const documents = withoutDocuments.includes(SubscriptionName.toUpperCase()) ? hideMenuItems : showMenuItems;
  documents('todo_h');
  if (settings.tarvBuild || candidateLogin === undefined) return;
  const employerItems = candidateLogin ? hideMenuItems : showMenuItems;
  employerItems('candidate_profile_h', 'show_canidate_list_h');
}

/** In the training workflow, joining details replace My Profile. */
export function applyTrainingMenu(): void {
  const { isTraining } = candidate();
  showMenuItems(isTraining ? 'training_details_h' : 'user_profile_h');
  hideMenuItems(isTraining ? 'user_profile_h' : 'training_details_h');
}
