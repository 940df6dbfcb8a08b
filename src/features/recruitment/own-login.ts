// The IDs with which applicants can log in later to see the status of their application.
import { html, nothing } from 'lit-html';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { Markup } from '../../screen/view';
import { inBackground, micro } from '../../service/wire/frames';
import { currentJob } from '../../service/wire/recruitment';
import { rememberApplied } from './saved-progress';

/** Loads the ID for the login, which differs from the application's. Not needed by applicants who have logged in. */
export async function findLoginId(): Promise<string | undefined> {
  const { AuthToken = '', mRecruitment } = sessionVars;
  if (!mRecruitment?.applied) return undefined;
  const reply = await micro('GetApplicantInfoMser', { AuthToken }, inBackground);
  const id = reply?.data?.userId;
  if (id) rememberApplied(id);
  return id;
}

export const loginCard = (id: string | undefined): Markup =>
  id
    ? html`<section class="card">
        <h2>${translateText('Your login')}</h2>
        <p>${translateText('You can log in with these IDs to see the status of your application. Please note them down.')}</p>
        ${loginIds(id)}
      </section>`
    : nothing;

export const loginIds = (id: string | undefined): Markup =>
  id
    ? html`<dl class="facts own-login">
        <div><dt>${translateText('Subscription ID')}</dt><dd>${currentJob().subscriptionName}</dd></div>
        <div><dt>${translateText('Applicant ID')}</dt><dd>${id}</dd></div>
      </dl>`
    : nothing;
