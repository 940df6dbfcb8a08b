// The refresh that home and dashboard make after a decision: the onboarding service's own applicant row.
import { changeMenu, menuState } from '../app/menu';
import { sessionVars } from '../app/session';
import { currentUser, newUser } from '../app/user';
import type { ApplicantRow } from '../contracts/home';
import { applyCandidateMenu, applyTrainingMenu } from './candidate-menu';
import { classic } from './frames';
import { type LandingRules, land } from './landing';
import { encryptLocalStorage } from './storage';
import { fillWelcome } from './welcome';

const storedValues: Record<string, keyof ApplicantRow> = {
  OfferStatus: 'OfferStatus',
  name: 'FirstName',
  lname: 'LastName',
  Designation: 'Designation',
  joiningDate: 'JoiningDate',
  IsTraining: 'IsTraining',
};

/** Fields that the user record holds under another name. */
const renamed: Partial<Record<keyof ApplicantRow, string>> = {
  FirstName: 'name',
  WelcomeMessage: 'welcomeMessage',
  ProfilePic: 'userImg',
  CompanyLogo: 'companyLogo',
  JobRole: 'role',
  Location: 'location',
  JoiningDate: 'joiningDate',
};

/** `rearrange` runs between storing and landing, for what the screen itself shows by the new values. */
export async function refreshApplicantRow(rules: LandingRules, rearrange?: () => void): Promise<void> {
  applyCandidateMenu();
  sessionVars.AcceptNow = true;
  const reply = await classic('GetApplicantInfo', {});
  const row = reply?.DataList?.[0];
  if (!row) return;
  for (const [key, field] of Object.entries(storedValues)) encryptLocalStorage(key, String(row[field] ?? ''));
  if (row.StageID) encryptLocalStorage('StageID', String(row.StageID));
  // Merged, not replaced: the record also holds the bearer token.
  (currentUser() ?? newUser()).set(
    Object.fromEntries(
      Object.entries(row).map(([field, value]) => [renamed[field as keyof ApplicantRow] ?? field, value]),
    ),
  );
  changeMenu({ logo: row.CompanyLogo || menuState.logo });
  applyTrainingMenu();
  rearrange?.();
  land(rules, { offerStatus: row.OfferStatus, isStagingFlag: row.IsStagingFlag });
  fillWelcome();
}
