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
import {
  acceptanceGate,
  decisionGate,
  documentsGate,
  homeFragment,
  type Refusal,
  salaryGate,
} from './menu-gates';
import { openMyProfile } from './open-my-profile';

export interface MenuRow {
  /** Only needed if other code shows, hides or disables the item. */
  item?: MenuItem;
  /** Until other code shows the item. */
  hidden?: boolean;
  label: string;
  picture: string;
  /** Shows the user's photo instead of the icon. */
  photo?: boolean;
  /** The fragment that the item opens. Without one, it logs out. */
  to?: string | (() => string | undefined);
  gate?: () => Refusal;
  /** Called instead of opening `to`. */
  open?: () => void;
  /** Disabled while a candidate in the staging workflow still has to submit documents. */
  staging?: boolean;
}

const staging = true;
const hidden = true;

export const menuRows: readonly MenuRow[] = [
  { item: 'home_h', label: 'Home', picture: house, to: homeFragment, staging },
  {
    item: 'offer_details_h',
    label: 'offer details',
    picture: offer,
    to: 'offer',
    gate: salaryGate,
    staging,
  },
  { item: 'todo_h', label: 'Documents', picture: files, to: 'document_upload', gate: documentsGate },
  { item: 'connect_h', label: 'Connect', picture: chat, to: 'connect', gate: decisionGate, staging },
  { item: 'company_info_h', label: 'Company Info', picture: company, to: 'company_info' },
  {
    item: 'user_profile_h',
    hidden,
    label: 'My Profile',
    picture: person,
    photo: true,
    to: 'myprofile',
    gate: decisionGate,
    open: openMyProfile,
    staging,
  },
  {
    item: 'candidate_profile_h',
    hidden,
    label: 'Candidate Profile',
    picture: person,
    to: 'candidateProfile',
    staging,
  },
  {
    item: 'candidate_upload_h',
    hidden,
    label: 'Add new candidate',
    picture: newPerson,
    to: 'addCandidateOptions',
  },
  { item: 'statistics_h', hidden, label: 'Statistics', picture: chart, to: 'statistics' },
  {
    item: 'training_details_h',
    hidden,
    label: 'Joining Details',
    picture: date,
    to: 'trainingDetails',
    gate: acceptanceGate,
    staging,
  },
  {
    item: 'show_canidate_list_h',
    hidden,
    label: 'Candidate Upload',
    picture: people,
    to: 'addtoCandidateList',
    staging,
  },
  { item: 'logout_h', label: 'Log Out', picture: leave },
];
