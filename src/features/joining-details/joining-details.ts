// Joining details: the dates and the training batch of a candidate in the training workflow.
import './joining-details.css';
import { html, nothing } from 'lit-html';
import { app } from '../../app/app';
import { statusText, translateDate } from '../../app/on-screen';
import { showPopup } from '../../app/popups';
import { translateText } from '../../app/translation';
import { withNarrowSpace } from '../../lib/texts';
import { View } from '../../screen/view';
import { watchRecord } from '../../service/candidate/live-record';
import { candidate, learn } from '../../service/candidate/record';
import { showMarkup } from '../../service/markup';
import { classic, inBackground } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { Loaded } from '../../shell/loaded';
import { portrait } from '../../shell/pictures';

/**
 * Only the frame; the name in "view" is the key under which the view is registered at the end.
 */
class JoiningDetailsLayout extends ContentLayout {
  override view = 'trainingDetails';
}

/**
 * Loads the details of the candidate and draws them. Until they are there, the facts, the batch
 * and the button are hidden or disabled, while the greeting already uses the name from the
 * candidate's record.
 */
class JoiningDetailsView extends View {
  /**
   * A reply without a row becomes an empty object, which counts as loaded: the page then shows the
   * greeting without dates. A missing reply is passed on as it is.
   */
  readonly #details = new Loaded(this, async (options) => {
    const reply = await classic('GetApplicantInfoWithResignation', {}, { ...options, loader: false });
    const details = reply?.DataList?.[0];
    // Learned only if the service has sent it, so that a reply without this field does not
    // overwrite what the record knows.
    if (details?.IsResigned !== undefined) learn({ isResigned: details.IsResigned });
    return details ?? (reply && {});
  });

  constructor(options = {}) {
    super(options);
    this.#details.keepUpToDate();
    watchRecord(this, {
      stays: true,
      // Before the first reply there is nothing to refresh, so a change of the record starts no
      // second load. Afterwards it fetches the details again in the background.
      draw: () => this.#details.data && this.#details.load(inBackground),
    });
  }

  override template() {
    const { data, failed } = this.#details;
    const { FirstName = '', LastName = '', JoiningDate, AppointmentLetterDate, OfferStatus } = data ?? {};
    // Trimmed, because two missing names still leave the space between them, which would keep the
    // fallback from being used.
    const name = `${FirstName} ${LastName}`.trim() || candidate().candidateFirstName;
    // Lines with an empty value are skipped in the template, so a missing date leaves no bare
    // label.
    const lines: [string, string | null | undefined][] = [
      ['Name :', name],
      ['Joining Date :', translateDate(JoiningDate ?? '')],
      ['Appoint Letter Date :', translateDate(AppointmentLetterDate ?? '')],
      ['Offer Status :', statusText(OfferStatus ?? '')],
    ];
    return html`<div class="page narrow joining-details">
      <section class="card">
        ${portrait(undefined)}
        <p class="soft">${translateText('Welcome')} ${name}&#8239;!</p>
        <h2 class="hero">${translateText('Congratulations!')}</h2>
        <dl class="facts" ?hidden=${!data}>
          ${lines.map(([label, value]) => (value ? html`<div><dt>${withNarrowSpace(translateText(label))}</dt><dd>${value}</dd></div>` : nothing))}
        </dl>
        ${data || failed ? nothing : html`<p class="soft" role="status">${translateText('Loading your dates…')}</p>`}
        ${this.#details.orTryAgain('Your joining details could not be loaded.')}
      </section>
      <section class="card company-text batch" dir="auto" ?hidden=${!data}></section>
      <button type="button" class="button wide update_offer_details_h" ?disabled=${!data} @click=${this.updateOfferDetails}>
        ${translateText('Update tentative joining date')}
      </button>
    </div>`;
  }

  protected override onRender(): void {
    // The welcome message from the reply wins; the training details from the record stand in if it
    // is empty.
    const text = this.#details.data?.WelcomeMessage || candidate().trainingDetails;
    const batch = this.find('.batch');
    if (!batch) return;
    // Done after each rendering, since the template draws the section empty. Without any text the
    // section is hidden, or an empty card would remain.
    if (text) void showMarkup(batch, text);
    else batch.hidden = true;
  }

  /**
   * Changes nothing here; the popup takes over, and its target tells it which action is meant.
   */
  updateOfferDetails(): void {
    showPopup('acceptRejectPopupView', { target: 'acceptUpdate' });
  }
}

// The layout and the view share one name but go into two registries.
app.pages.trainingDetails = JoiningDetailsLayout;
app.views.trainingDetails = JoiningDetailsView;
