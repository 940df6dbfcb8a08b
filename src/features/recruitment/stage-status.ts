// The status of an application: the applicant, the job, and the stages that are complete.
import './stage-status.css';
import { html, nothing } from 'lit-html';
import done from 'lucide-static/icons/circle-check.svg?raw';
import open from 'lucide-static/icons/circle-dashed.svg?raw';
import person from 'lucide-static/icons/user-round.svg?raw';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { embed } from '../../app/on-screen';
import { isLoggedIn } from '../../app/person';
import { navigate, startAgain } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateKnown, translateText } from '../../app/translation';
import type { StageStatus } from '../../contracts/recruitment';
import { isYes } from '../../lib/flags';
import { setVisible } from '../../screen/dom';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { land, refreshLanding } from '../../service/candidate/landing';
import { candidate, onCandidateChange } from '../../service/candidate/record';
import { askToLogOut, fillInLogin } from '../../service/session/logout';
import { restoreApplication } from '../../service/session/saved-application';
import type { CallOptions } from '../../service/wire/frames';
import { recruitmentCall } from '../../service/wire/recruitment';
import { Loaded } from '../../shell/loaded';
import { findLogin, loginCard } from './own-login';

/**
 * Hands the recruitment session to the login before starting again. The message is left out if
 * that has already led to a logged-in session.
 */
function askToLogIn(): void {
  fillInLogin(sessionVars.mRecruitment);
  startAgain();
  // Phones restore the session.
  if (isLoggedIn()) return;
  showAlert({ text: translateText('Please log in to see the status of your application.') });
}

type Details = NonNullable<StageStatus['candidateDetails']>;
/**
 * The list and its entries may both be null in the contract. The inner NonNullable removes the
 * first case and the outer one the second, so the template has to check each entry before it calls
 * stageRow.
 */
type Stage = NonNullable<NonNullable<StageStatus['applicationStageDetails']>[number]>;
/**
 * Undefined stands for no button at all.
 */
type Button = 'okay' | 'logout' | undefined;

/** Applicants who logged in at an early stage can only log out. From the dashboard, the header has a back button. */
export function buttonFor(fromPage: string | undefined, stageId = 0): Button {
  // The dashboard comes before any stage: even at stage 90, there is no button.
  if (fromPage === 'dashboard') return undefined;
  // The range is 1 to 90. A missing stage counts as 0 and falls outside it, so a login at 0 gets
  // 'okay', just as one at 91 does.
  return fromPage === 'login' && stageId > 0 && stageId <= 90 ? 'logout' : 'okay';
}

export function experience({ minExperience, maxExperience }: Details): string {
  // Zero years is a real value although it is falsy, so it is kept explicitly, while missing
  // bounds drop out: 0 and 3 become "0 - 3", and a minimum of 5 alone becomes "5".
  const years = [minExperience, maxExperience].filter((year) => year || year === 0);
  return years.map((year) => embed(String(year))).join(' - ') || '-';
}

/**
 * Two independent loads feed this page: the stages, and the ID for the login once the application
 * is complete. Both start only with a session; without one, the applicant is taken to the login
 * instead.
 */
class CandidateStageStatusLayout extends PageLayout {
  readonly #status = new Loaded(this, (options) => this.fetchStagesData(options));
  readonly #login = new Loaded(this, findLogin);

  constructor(options = {}) {
    super(options);
    // There may be no session after a reload or when a saved link is opened.
    if (!isLoggedIn()) restoreApplication();
    // Asked a second time because the restore above may have changed the answer. The way to the
    // login is put off until the constructor has returned.
    if (isLoggedIn()) {
      this.#status.keepUpToDate();
      // Others have logged in with it.
      if (sessionVars.mRecruitment?.applied) this.#login.keepUpToDate();
      // HR may send an offer.
      onCandidateChange(this, () => sessionVars.fromPage === 'login' && land(refreshLanding));
    } else this.later(0, askToLogIn);
  }

  override template(): Markup {
    // The login card and the button stay on the page after a failure, so that the applicant can
    // still leave it.
    if (this.#status.failed)
      return html`<div class="page">
        ${this.#status.orTryAgain('This could not be loaded.')} ${loginCard(this.#login)} ${this.#button()}
      </div>`;
    // Until the first reply, data is undefined and neither cards nor the empty message appear. The
    // message needs a reply without stages, so it is not shown while loading.
    const { data } = this.#status;
    const { candidateDetails: details, applicationStageDetails: stages } = data ?? {};
    return html`<div class="page narrow stage-status">
      ${details && Object.keys(details).length ? card(details) : nothing}
      ${
        stages?.length
          ? html`<ol class="card stages">
              ${stages.map((stage) => (stage && Object.keys(stage).length ? stageRow(stage) : nothing))}
            </ol>`
          : data && html`<p class="empty">${translateText('There is nothing here yet.')}</p>`
      }
      ${loginCard(this.#login)} ${this.#button()}
    </div>`;
  }

  #button(): Markup {
    // The stage comes from the candidate's record, not from the status loaded here, so the button
    // does not wait for that reply.
    const button = buttonFor(sessionVars.fromPage, candidate().stageId);
    if (!button) return nothing;
    const [label, act] =
      button === 'okay' ? ['Okay', this.okayHandler] : ['Logout', this.doLogoutConfirmation];
    return html`<button type="button" class="button wide" @click=${act}>${translateText(label)}</button>`;
  }

  override init(): void {
    // Follows the same rule as the button: where logging out is the only way on, the header offers
    // no way back. From the dashboard the result is undefined, so the back button is visible.
    const mayLeave = buttonFor(sessionVars.fromPage, candidate().stageId) !== 'logout';
    setVisible('.back_button_h', mayLeave);
  }

  async fetchStagesData(options: CallOptions): Promise<StageStatus | undefined> {
    const reply = await recruitmentCall('ApplicationStageStatus', {}, options);
    // Spreading turns a reply without data into an empty object, which the template treats as
    // loaded and empty. A missing reply stays undefined.
    return reply && { ...reply.data };
  }

  /** Replaces this page in the history, because it needs the session that the login page ends. */
  okayHandler(): void {
    navigate('user_login', { replace: true });
  }

  doLogoutConfirmation(): void {
    askToLogOut();
  }
}

function card(details: Details): Markup {
  const { designation, isSelected, candidateFullName, employmentType, requisitionTitle } = details;
  const rows = [
    ['Name', candidateFullName],
    ['Employement Type', translateKnown(employmentType ?? '')],
    ['Experience', experience(details)],
  ];
  // The badge needs a real boolean. If isSelected is missing, there is no badge, because a plain
  // truth test would show the applicant as rejected.
  return html`<section class="card">
    <header class="applicant">
      <span class="emblem">${icon(person)}</span>
      <h2>${designation || '-'}</h2>
      ${typeof isSelected === 'boolean' ? badge(isSelected) : nothing}
    </header>
    <dl class="facts">
      ${rows.map(([label = '', value]) => html`<div><dt>${translateText(label)}</dt><dd>${value || '-'}</dd></div>`)}
    </dl>
    <p class="soft small">${requisitionTitle || '-'}</p>
  </section>`;
}

const badge = (isSelected: boolean): Markup =>
  isSelected
    ? html`<span class="badge done">${translateText('Applied')}</span>`
    : html`<span class="badge bad">${translateText('Rejected')}</span>`;

/**
 * The icon tells sighted users whether the stage is complete; the hidden text tells screen readers
 * the same.
 */
function stageRow({ applicationStageName = '', status }: Stage): Markup {
  const isDone = isYes(status);
  return html`<li class=${isDone ? 'done' : ''}>
    ${icon(isDone ? done : open)} <span>${translateKnown(applicationStageName)}</span>
    <span class="visually-hidden">${translateText(isDone ? 'Done' : 'Still to come')}</span>
  </li>`;
}

app.pages.candidateStageStatusLayout = CandidateStageStatusLayout;
