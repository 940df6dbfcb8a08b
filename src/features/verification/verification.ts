// The documents that a candidate has submitted. HR views them, adds remarks, and accepts or rejects each.
import './verification.css';
import { html, nothing } from 'lit-html';
import eye from 'lucide-static/icons/eye.svg?raw';
import { app } from '../../app/app';
import { showPopup } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { CandidateListRow } from '../../contracts/candidates';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { Loaded } from '../../shell/loaded';
import { mandatoryMark } from '../../shell/mandatory-mark';
import { smallPortrait } from '../../shell/pictures';
import { decisionButtons } from './decisions';
import './document-viewer';
import { remarksOn } from './remark-box';
import { Review, type ReviewedDocument } from './review';

/**
 * The keys also decide which statuses appear under their own name: #card shows 'Not Submitted' for
 * a status that is missing here, so a new entry changes both the class and the text of its badge.
 */
const badgeClasses: Partial<Record<string, string>> = { Verified: 'done', Rejected: 'bad', Submitted: '' };

class VerificationView extends LiveView<{ candidate: CandidateListRow }> {
  /**
   * Initialisers run as soon as super(options) returns, so `this.options` has to be set by then.
   * The view and its popup work on this one Review.
   */
  readonly #review = new Review(this.options.candidate, this);
  readonly #documents = new Loaded(this, (options) => this.#review.load(options));

  constructor(options: { candidate: CandidateListRow }) {
    super(options);
    // Subscribed before loading starts, so that no change raised by the first load is missed.
    this.onceClosed(this.#review.on('change', () => this.render()));
    // Without an active session the view still exists and can render, but it never asks for the
    // documents.
    if (!checkSessionActiveOrNot()) return;
    this.#documents.keepUpToDate();
  }

  /**
   * Until the documents are known, `documents` is undefined, which differs from an empty list:
   * only the empty list gives 'No records found'.
   */
  override template(): Markup {
    const { candidate, documents } = this.#review;
    // One document that still waits is enough: with Verified, Submitted and Rejected the header
    // shows the pending badge, and it goes once no status is 'Submitted'.
    const isPending = documents?.some(({ status }) => status === 'Submitted');
    return html`<div class="page verification">
      <header class="card">
        ${smallPortrait(candidate.ApplicantPhoto)}
        <div>
          <h2 class="candidate_name_h">${candidate.CandidateName}</h2>
          <p class="soft">${translateText('Candidate ID - ')}<span class="candidate_id_h">${candidate.CandidateID}</span></p>
        </div>
        ${isPending ? html`<span class="badge">${translateText('Verification Pending')}</span>` : nothing}
      </header>
      <p class="soft">${translateText('List of documents submitted and their status')}</p>
      ${this.#documents.orTryAgain('The documents could not be loaded.')}
      ${documents?.length === 0 ? html`<p class="empty">${translateText('No records found')}</p>` : nothing}
      ${this.#section(
        'Document section',
        documents?.filter(({ isUpload }) => isUpload),
      )}
      ${this.#section(
        'Non Document section',
        documents?.filter(({ isUpload }) => !isUpload),
      )}
    </div>`;
  }

  /**
   * The two callers filter on opposite values of `isUpload`, so each document lands in exactly one
   * section. An undefined or empty list gives no heading either.
   */
  #section(title: string, documents: readonly ReviewedDocument[] | undefined): Markup {
    if (!documents?.length) return nothing;
    return html`<section>
      <h3>${translateText(title)}</h3>
      <ul>${documents.map((document) => this.#card(document))}</ul>
    </section>`;
  }

  /**
   * Remarks and decisions get the shared Review together with the document. The View button is
   * left out if there are no files, so the viewer is not opened from a card without any.
   */
  #card(document: ReviewedDocument): Markup {
    const { name, status, isMandatory, files } = document;
    const known = status in badgeClasses;
    return html`<li class="card document-card">
      <strong>${name} ${isMandatory ? mandatoryMark() : nothing}</strong>
      <span class="badge ${badgeClasses[status] ?? 'none'}">${translateText(known ? status : 'Not Submitted')}</span>
      ${remarksOn(this.#review, document)}
      <div class="document-actions">
        ${
          files.length
            ? html`<button type="button" class="button quiet view_doc_h" aria-label="${translateText('View')}: ${name}"
                @click=${() => this.#view(document)}>${icon(eye)} <span>${translateText('View')}</span></button>`
            : nothing
        }
        ${decisionButtons(this.#review, document)}
      </div>
    </li>`;
  }

  /**
   * Hands over the Review itself, not a copy, so a 'change' that it raises while the popup is open
   * redraws this list too.
   */
  #view(document: ReviewedDocument): void {
    showPopup('documentViewer', { review: this.#review, first: document.id });
  }
}

app.views.documentVerification = VerificationView;
app.pages.documentVerification = class extends PageLayout {
  override init(): void {
    const candidate = sessionVars.candidateToVerify;
    // The redirect waits for a microtask, so that init and its callers finish first.
    if (candidate) this.content.show(new VerificationView({ candidate }));
    // After a reload no candidate is selected.
    else queueMicrotask(() => navigate('candidateList', { replace: true }));
  }
};
