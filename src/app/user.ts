// The user record: who is logged in, as the service describes them.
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

/** A new, empty record takes the place of the last person's. */
export function newUser(): User {
  const user = new User();
  App.models.user = user as unknown as DataModel;
  return user;
}
