// Offer details: the position, the joining date, the salary components and the offer letter.
import '../../styles/amounts.css';
import { html, nothing, type TemplateResult } from 'lit-html';
import download from 'lucide-static/icons/download.svg?raw';
import { app } from '../../app/app';
import { translateDate } from '../../app/on-screen';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { watchRecord } from '../../service/candidate/live-record';
import { downloadOfferLetter } from '../../service/candidate/offer-letter';
import { candidate } from '../../service/candidate/record';
import { loadSalary } from '../../service/candidate/shown-offer';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import { Loaded } from '../../shell/loaded';

/**
 * Names the view by the key under which it is registered at the end.
 */
class OfferLayout extends ContentLayout {
  override view = 'offer';
}

/**
 * Draws the page from two sources, the candidate's record and the salary, and the salary also
 * decides whether the joining date and the letter are offered. The particulars do not wait for it.
 */
class OfferView extends View {
  /**
   * `loader: false` comes after the spread, so it wins over the options passed in. The page has
   * its own text for the time of loading.
   */
  readonly #salary = new Loaded(this, (options) => loadSalary({ ...options, loader: false }));

  constructor(options = {}) {
    super(options);
    checkSessionActiveOrNot();
    this.#salary.keepUpToDate();
    watchRecord(this, { stays: true });
  }

  /**
   * An empty list of components also counts as loaded, because an empty array is truthy. The
   * joining date and the letter are then still offered, whereas they are left out as long as there
   * is no data.
   */
  override template(): TemplateResult {
    // In the training workflow, the joining date depends on the batch, and the offer letter is handed out on paper.
    const hasLetter = !!this.#salary.data && !candidate().isTraining;
    return html`<div class="page narrow offer-details">
      <section class="card">
        <h2>${translateText('offer details')}</h2>
        <dl class="facts">
          ${particulars().map(([label, value]) => line(label, value))}
          ${hasLetter ? line('Joining Date', translateDate(candidate().joining?.text), 'offer_joiningdate_h') : nothing}
        </dl>
      </section>
      <section class="card">
        <h2>${translateText('compensation')}</h2>
        ${this.#compensation()}
      </section>
      ${hasLetter ? letterButton() : nothing}
    </div>`;
  }

  /**
   * The order of the checks matters. A failure comes first, because without data it would
   * otherwise look like loading. Then `undefined` means that the salary is still on its way, and
   * an empty list that there are no components. The names of the components are translated, the
   * amounts shown as they come.
   */
  #compensation(): Markup {
    const { data: salary, failed } = this.#salary;
    if (failed) return this.#salary.orTryAgain('Your salary could not be loaded.');
    if (!salary) return html`<p class="soft" role="status">${translateText('Loading your salary…')}</p>`;
    if (!salary.length) return html`<p class="soft">${translateText('No records found')}</p>`;
    return html`<table class="amounts">
      <thead>
        <tr>
          <th scope="col">${translateText('Particulars')}</th>
          <th scope="col">${translateText('Annual Amount')}</th>
        </tr>
      </thead>
      <tbody>
        ${salary.map(
          ({ Name, Amount }) => html`<tr>
            <th scope="row">${translateText(Name)}</th>
            <td>${Amount}</td>
          </tr>`,
        )}
      </tbody>
    </table>`;
  }
}

/**
 * Pairs of an untranslated label and a value, which `line` turns into rows. A value may be
 * missing, and its row then appears with an empty value. The designation is in both variants, but
 * under the label 'Grade' if `tarvBuild` is set.
 */
function particulars(): [string, string | undefined][] {
  const { designation, jobRole, location } = candidate();
  if (!settings.tarvBuild) return [['Designation', designation]];
  return [
    ['Grade', designation],
    ['Job Role', jobRole],
    ['Offered Location', location],
  ];
}

/**
 * Translates the label but not the value, so callers pass a value that is ready to show, as the
 * joining date is. The defaults also replace an `undefined` that is passed explicitly.
 */
const line = (label: string, value = '', hook = ''): TemplateResult =>
  html`<div class=${hook}><dt>${translateText(label)}</dt><dd>${value}</dd></div>`;

function letterButton(): TemplateResult {
  // Both conditions are needed for the other caption. The click calls the same function either
  // way.
  const appointed = settings.webApp && sessionVars.FromStage === 'OnBoarding';
  return html`<button type="button" class="button wide download_offer_h" @click=${() => void downloadOfferLetter()}>
    ${icon(download)} ${translateText(appointed ? 'Download appointment letter' : 'Download offer letter')}
  </button>`;
}

// Importing this module is what registers the page and its view. Both use the key 'offer', which
// must agree with the name in the layout.
app.pages.offer = OfferLayout;
app.views.offer = OfferView;
