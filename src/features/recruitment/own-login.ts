// How an applicant comes back to see how the application stands: by a login like every candidate's.
import { html, nothing } from 'lit-html';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { Markup } from '../../screen/view';
import { inBackground, micro } from '../../service/wire/frames';
import { currentJob } from '../../service/wire/recruitment';
import { rememberApplied } from './waiting';

/** The id that the login asks for: an application goes by another one. Nothing for whoever came by the login. */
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
        <p>${translateText('To see later how your application stands, log in with these. Please note them down.')}</p>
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
