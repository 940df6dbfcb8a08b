// What the side menu offers a candidate.
import { changeMenu, hideMenuItems, menuState, showMenuItems } from '../../app/menu';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import { decryptLocalStorage } from '../session/storage';

/** The client bank's companies collect documents elsewhere. */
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

/** Joining details take the place of My Profile in the training workflow. */
export function applyTrainingMenu(): void {
  const training = decryptLocalStorage('IsTraining') === 'true';
  showMenuItems(training ? 'training_details_h' : 'user_profile_h');
  hideMenuItems(training ? 'user_profile_h' : 'training_details_h');
}

/** What the user record says about the menu. */
export function applyUserToMenu(): void {
  const user = currentUser();
  changeMenu({
    dimOffer: !user?.get('isSalaryBreakupVisible'),
    logo: user?.get('companyLogo') || menuState.logo,
  });
}
