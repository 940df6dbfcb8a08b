// The description of a job, for applicants who have followed a link or scanned a QR code. They apply from here.
import { html, nothing } from 'lit-html';
import briefcase from 'lucide-static/icons/briefcase-business.svg?raw';
import { app } from '../../app/app';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateKnown, translateText } from '../../app/translation';
import type { JobDescription } from '../../contracts/login';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { showMarkup } from '../../service/markup';
import { restoreApplication } from '../../service/session/saved-application';
import { tryAgain } from '../../shell/try-again';
import './job-description.css';

/**
 * The order here is the order on the page. A field that is empty in the loaded job is left out
 * together with its label.
 */
const rows: readonly [field: keyof JobDescription, label: string][] = [
  ['employementType', 'Employement Type'],
  ['designation', 'Designation'],
  ['location', 'Location'],
  ['department', 'Department'],
  ['gender', 'Gender'],
];

/** The parts of the URL, if a link led here. */
interface JobOptions {
  /**
   * Compared with subscriptionName in the parameters of the fetched job.
   */
  company?: string | null;
  /**
   * Compared with requisitionID. If it is missing, the page takes whatever job the session holds.
   */
  requisition?: string | null;
}

/**
 * The page does not fetch anything itself. It shows the job that sessionVars.mRecruitment holds,
 * and if the URL names another one, it sends the user through the login page, which comes back
 * here with the result. The session is read when the page is built, so a new result needs a new
 * page.
 */
export class JobDescriptionLayout extends PageLayout<JobOptions> {
  /**
   * Must come before #hasLoaded: jobOf may restore the saved application into the session, and
   * wasFetched then reads from there.
   */
  readonly #job = jobOf(this.options);
  readonly #hasLoaded = wasFetched(this.options);

  override template(): Markup {
    const job = this.#job;
    // A link can still be loaded or tried again; without one, the user can only be sent back to
    // the login.
    if (!job) return this.#link ? this.#notLoaded() : noJob(this.goBack);
    return html`<div class="page narrow job">
      <section class="card">
        <span class="emblem large">${icon(briefcase)}</span>
        <h2 class="job_title">${job.jobTitle || job.requisitionTitle}</h2>
        <dl class="job_facts">
          ${rows.map(([field, label]) =>
            job[field]
              ? html`<div><dt>${translateText(label)}</dt><dd>${translateKnown(String(job[field]))}</dd></div>`
              : nothing,
          )}
        </dl>
        ${job.requisitionTitle ? html`<p class="soft small">${job.requisitionTitle}</p>` : nothing}
      </section>
      ${
        job.rulesAndResponsibility
          ? html`<section class="card">
            <h2>${translateText('Roles and responsibilities')}</h2>
            <p class="job_text">${job.rulesAndResponsibility}</p>
          </section>`
          : nothing
      }
      ${
        job.jobDescription
          ? html`<section class="card">
            <h2>${translateText('Job Description')}</h2>
            <div class="company-text job_description" dir="auto"></div>
          </section>`
          : nothing
      }
      <div class="actions job_actions">
        <button type="button" class="button quiet" @click=${this.goBack}>${translateText('Cancel')}</button>
        <button type="button" class="button" @click=${this.showCandidateVerification}>${translateText('Apply')}</button>
      </div>
    </div>`;
  }

  /** Empty after a reload, until the description is loaded. */
  #notLoaded(): Markup {
    // The login page has not been asked yet. init is about to do so, so nothing is drawn that
    // would only flash up.
    if (!this.#hasLoaded) return nothing;
    const { isGone, reason } = sessionVars.mRecruitment ?? {};
    // A job that is gone gets a final message without a button. Any reason given by the service is
    // shown instead, with the chance to try again.
    return isGone && !reason ? goneJob() : tryAgain(reason || 'This job could not be opened.', this.#load);
  }

  #load = (): void => {
    const link = this.#link;
    // Replaces the current history entry, so that the detour through the login page does not add
    // another one for the Back button.
    if (link) navigate(link, { replace: true });
  };

  /** The login page loads the description and then returns here, whether it has found one or not. */
  get #link(): string | undefined {
    // Both parts are needed: DEMO and 7 give "user_login/qrcoderequisition/DEMO/7", while one of
    // them alone gives no link.
    const { company, requisition } = this.options;
    return company && requisition ? `user_login/qrcoderequisition/${company}/${requisition}` : undefined;
  }

  override init(): void {
    // The check of #hasLoaded prevents an endless loop: a job that was looked up and not found
    // would otherwise send the user to the login page and back again and again.
    if (!this.#job && !this.#hasLoaded) this.later(0, this.#load);
    const place = this.find('.job_description');
    // The template leaves this element empty because the description is markup from the company,
    // which showMarkup puts in afterwards.
    if (place) void showMarkup(place, this.#job?.jobDescription ?? '');
  }

  /**
   * Handed to the template unbound, like goBack, so neither of them may rely on "this".
   */
  showCandidateVerification(): void {
    navigate('candidateVerification');
  }

  goBack(): void {
    navigate('user_login');
  }
}

/**
 * The number alone is not enough, as two companies can both have a job 7. With neither a fetched
 * job nor URL parts, undefined equals undefined and the result is true, so init does not try to
 * load a job that nobody has named.
 */
function wasFetched({ company, requisition }: JobOptions): boolean {
  const { params } = sessionVars.mRecruitment ?? {};
  return params?.subscriptionName === company && params?.requisitionID === requisition;
}

/** The job that was loaded by link or scan, unless the URL names another one. */
function jobOf(options: JobOptions): JobDescription | undefined {
  // After a reload, the tab still knows the job.
  if (!options.requisition && !sessionVars.mRecruitment) restoreApplication();
  // A job left in the session from another link is not shown under this URL: job 7 is held back if
  // the URL asks for 8.
  return wasFetched(options) || !options.requisition ? sessionVars.mRecruitment?.config : undefined;
}

/**
 * Has no button, because loading the same link again would not bring the job back.
 */
const goneJob = () => html`<div class="page empty">
  <span class="emblem large">${icon(briefcase)}</span>
  <h2>${translateText('This job is no longer open')}</h2>
  <p>${translateText('It has been filled or withdrawn, or its link is incomplete.')}</p>
</div>`;

/** For a reload of a page whose URL does not name the job. */
const noJob = (goBack: () => void) => html`<div class="page empty">
  <h2>${translateText('No job description here')}</h2>
  <p>${translateText("Please open the job's link again, or scan its QR code on the login screen.")}</p>
  <button type="button" class="button" @click=${goBack}>${translateText('Back to login')}</button>
</div>`;

// The key by which the app finds this page.
app.pages.jobDescriptionLayout = JobDescriptionLayout;
