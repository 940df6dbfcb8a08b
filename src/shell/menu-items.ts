// The items of the side menu.
import company from 'lucide-static/icons/building-2.svg?raw';
import date from 'lucide-static/icons/calendar-check.svg?raw';
import chart from 'lucide-static/icons/chart-no-axes-column.svg?raw';
import person from 'lucide-static/icons/circle-user-round.svg?raw';
import offer from 'lucide-static/icons/file-text.svg?raw';
import files from 'lucide-static/icons/files.svg?raw';
import house from 'lucide-static/icons/house.svg?raw';
import leave from 'lucide-static/icons/log-out.svg?raw';
import chat from 'lucide-static/icons/messages-square.svg?raw';
import newPerson from 'lucide-static/icons/user-plus.svg?raw';
import people from 'lucide-static/icons/users.svg?raw';
import type { MenuItem } from '../app/menu';
import { isEmployer } from '../app/person';
import {
  acceptanceGate,
  collectsDocuments,
  decisionGate,
  documentsGate,
  hasHome,
  hasProfile,
  homeFragment,
  isCandidate,
  isTrainee,
  type Refusal,
  salaryGate,
} from './menu-gates';
import { openMyProfile } from './open-my-profile';

export interface MenuRow {
  /** Only needed if other code disables the item or looks it up. */
  item?: MenuItem;
  label: string;
  picture: string;
  /** Shows the user's photo instead of the icon. */
  photo?: boolean;
  /** Without it, everybody sees the item. */
  shown?: () => boolean;
  /** The fragment that the item opens. Without one, it logs out. */
  to?: string | (() => string | undefined);
  gate?: () => Refusal;
  /** Called instead of opening `to`. */
  open?: () => void;
  /** Disabled while a candidate in the staging workflow still has to submit documents. */
  staging?: boolean;
  /** Its position in the bar on phones. The panel has the other items. */
  bar?: 1 | 2 | 3 | 4;
}

const staging = true;

// biome-ignore format: a table, one row an item
export const menuRows: readonly MenuRow[] = [
  { item: 'home_h', label: 'Home', picture: house, shown: hasHome, to: homeFragment, staging, bar: 1 },
  { item: 'offer_details_h', label: 'offer details', picture: offer, shown: isCandidate, to: 'offer', gate: salaryGate, staging },
  { item: 'todo_h', label: 'Documents', picture: files, shown: collectsDocuments, to: 'document_upload', gate: documentsGate, bar: 2 },
  { item: 'connect_h', label: 'Connect', picture: chat, shown: isCandidate, to: 'connect', gate: decisionGate, staging, bar: 3 },
  { item: 'company_info_h', label: 'Company Info', picture: company, shown: isCandidate, to: 'company_info' },
  { item: 'user_profile_h', label: 'My Profile', picture: person, photo: true, shown: hasProfile, to: 'myprofile', gate: decisionGate, open: openMyProfile, staging, bar: 4 },
  { item: 'candidate_upload_h', label: 'Add new candidate', picture: newPerson, shown: isEmployer, to: 'addCandidateOptions', bar: 3 },
  { item: 'statistics_h', label: 'Statistics', picture: chart, shown: isEmployer, to: 'statistics', bar: 4 },
  { item: 'training_details_h', label: 'Joining Details', picture: date, shown: isTrainee, to: 'trainingDetails', gate: acceptanceGate, staging, bar: 4 },
  { item: 'show_canidate_list_h', label: 'Candidate Upload', picture: people, shown: isEmployer, to: 'addtoCandidateList', staging, bar: 2 },
  { item: 'logout_h', label: 'Log Out', picture: leave },
];
