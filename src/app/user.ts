// The user record: the service's data about the logged-in user.
import type { ApplicantInfo } from '../contracts/session';
import { DataModel } from '../screen/model';
import { App } from './app';

export interface UserFields extends ApplicantInfo {
  AuthToken?: string;
  SignUpID?: string | number;
  obApplicantId?: string;
  mobile?: string;
  email?: string;
  countryCode?: string;
  Salutation?: string;
  OfferLetterURL?: string;
  EmployerName?: string;
}

export class User extends DataModel<UserFields> {}

export function currentUser(): User | undefined {
  return App.models.user as User | undefined;
}

/** Replaces the last user's record with an empty one. */
export function newUser(): User {
  const user = new User();
  App.models.user = user;
  return user;
}
