// What a job is, for somebody who came by a link or a scanned code. Applying starts here.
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
import { tryAgain } from '../../shell/try-again';
import './job-description.css';

const rows: readonly [field: keyof JobDescription, label: string][] = [
  ['employementType', 'Employement Type'],
  ['designation', 'Designation'],
  ['location', 'Location'],
  ['department', 'Department'],
  ['gender', 'Gender'],
];

/** The parts of the address, where a link led here. */
interface JobOptions {
  company?: string | null;
  requisition?: string | null;
}

export class JobDescriptionLayout extends PageLayout<JobOptions> {
  readonly #job = jobOf(this.options);
  readonly #tried = wasFetched(this.options);

  override template(): Markup {
    const job = this.#job;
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

  /** Nothing while the description is still to be fetched, after a reload. */
  #notLoaded(): Markup {
    if (this.#tried && sessionVars.mRecruitment?.isGone) return goneJob();
    return this.#tried ? tryAgain('This job could not be opened.', this.#fetch) : nothing;
  }

  #fetch = (): void => {
    const link = this.#link;
    if (link) navigate(link, { replace: true });
  };

  /** By the link: it leads back here, with the description or without. */
  get #link(): string | undefined {
    const { company, requisition } = this.options;
    return company && requisition ? `user_login/qrcoderequisition/${company}/${requisition}` : undefined;
  }

  override init(): void {
    if (!this.#job && !this.#tried) this.later(0, this.#fetch);
    const place = this.find('.job_description');
    if (place) void showMarkup(place, this.#job?.jobDescription ?? '');
  }

  showCandidateVerification(): void {
    navigate('candidateVerification');
  }

  goBack(): void {
    navigate('user_login');
  }
}

function wasFetched({ company, requisition }: JobOptions): boolean {
  const { params } = sessionVars.mRecruitment ?? {};
  return params?.subscriptionName === company && params?.requisitionID === requisition;
}

/** What the link or the scan has fetched, unless the address names another job. */
function jobOf(options: JobOptions): JobDescription | undefined {
  return wasFetched(options) || !options.requisition ? sessionVars.mRecruitment?.config : undefined;
}

const goneJob = () => html`<div class="page empty">
  <span class="emblem large">${icon(briefcase)}</span>
  <h2>${translateText('This job is no longer open')}</h2>
  <p>${translateText('It has been filled or withdrawn, or a part of its address is missing.')}</p>
</div>`;

/** The page was opened afresh: the description came with the link or the scan. */
const noJob = (goBack: () => void) => html`<div class="page empty">
  <h2>${translateText('No job description here')}</h2>
  <p>${translateText("Please open the job's link again, or scan its QR code on the login screen.")}</p>
  <button type="button" class="button" @click=${goBack}>${translateText('Back to login')}</button>
</div>`;

app.pages.jobDescriptionLayout = JobDescriptionLayout;
