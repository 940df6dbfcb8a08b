// The IDs with which applicants can log in later to see the status of their application.
import { html, nothing } from 'lit-html';
import { translateText } from '../../app/translation';
import type { ApplicantInfo } from '../../contracts/session';
import type { Markup } from '../../screen/view';
import { requestRecord } from '../../service/candidate/record-request';
import type { CallOptions } from '../../service/wire/frames';
import { currentJob } from '../../service/wire/recruitment';
import type { Loaded } from '../../shell/loaded';
import { rememberApplied, savedProgress } from './saved-progress';

/** Some services have no ID for applicants. */
type Login = Pick<ApplicantInfo, 'userId'>;

/**
 * Loads the ID for the login, which differs from the application's. The card tells of a failure. If the service has sent no
 * token for this with the details, it refuses, but the session has not ended.
 */
export async function findLogin(options: CallOptions): Promise<Login | undefined> {
  const { applied } = savedProgress();
  if (applied) return { userId: applied };
  const login = await requestRecord({ ...options, refused: undefined, failed: () => {}, isOptional: true });
  if (login?.userId) rememberApplied(login.userId);
  return login;
}

/** Without the ID, an applicant could never see the status again. */
export const loginCard = (login: Loaded<Login>): Markup =>
  login.data?.userId || login.failed
    ? html`<section class="card">
        <h2>${translateText('Your login')}</h2>
        ${
          login.data?.userId &&
          html`<p>${translateText('You can log in with these IDs to see the status of your application. Please note them down.')}</p>`
        }
        ${loginIds(login.data?.userId)} ${login.orTryAgain('This could not be loaded.')}
      </section>`
    : nothing;

export const loginIds = (id: string | undefined): Markup =>
  id
    ? html`<dl class="facts own-login">
        <div><dt>${translateText('Subscription ID')}</dt><dd>${currentJob().subscriptionName}</dd></div>
        <div><dt>${translateText('Applicant ID')}</dt><dd>${id}</dd></div>
      </dl>`
    : nothing;
