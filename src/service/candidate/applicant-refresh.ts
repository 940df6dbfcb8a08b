// The applicant's classic record, which home and dashboard fetch again after a decision.
import { sessionVars } from '../../app/session';
import { currentUser, newUser } from '../../app/user';
import type { ApplicantRow } from '../../contracts/home';
import type { ApplicantInfo } from '../../contracts/session';
import { encryptLocalStorage } from '../session/storage';
import { type CallOptions, classic, withoutAlerts } from '../wire/frames';
import { applyCandidateMenu, applyTrainingMenu } from './candidate-menu';

const storedKeys: Partial<Record<keyof ApplicantRow, string>> = {
  OfferStatus: 'OfferStatus',
  FirstName: 'name',
  LastName: 'lname',
  Designation: 'Designation',
  JoiningDate: 'joiningDate',
  IsTraining: 'IsTraining',
  StageID: 'StageID',
};

/** Fields that the user record keeps under another name. */
const userFields: Partial<Record<keyof ApplicantRow, string>> = {
  FirstName: 'name',
  WelcomeMessage: 'welcomeMessage',
  ProfilePic: 'userImg',
  CompanyLogo: 'companyLogo',
  JobRole: 'role',
  Location: 'location',
  JoiningDate: 'joiningDate',
};

/**
 * Resolves with what the landing rules ask for, or with nothing once a failure has been shown (or handed back).
 * The user record keeps what this answer does not carry: the bearer token, for one.
 */
export async function refreshApplicant(options: CallOptions = {}): Promise<ApplicantInfo | undefined> {
  sessionVars.AcceptNow = true;
  const reply = await classic('GetApplicantInfo', {}, options);
  const row = reply?.DataList?.[0];
  if (!row) return undefined;
  const values = Object.entries(row) as [keyof ApplicantRow, string | number | boolean][];
  for (const [field, value] of values) {
    const key = storedKeys[field];
    if (key) encryptLocalStorage(key, value);
  }
  const user = currentUser() ?? newUser();
  user.set(Object.fromEntries(values.map(([field, value]) => [userFields[field] ?? field, value])));
  applyCandidateMenu();
  applyTrainingMenu();
  return { offerStatus: row.OfferStatus, isStagingFlag: row.IsStagingFlag };
}

/** For an answer that was lost on its way: what is on record now, without a word when that is lost too. */
export function lookAtRecord(): Promise<ApplicantInfo | undefined> {
  return refreshApplicant(withoutAlerts);
}
