// The number of candidates at each stage. A tap on a number lists them.
import './statistics.css';
import { html } from 'lit-html';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { type Stage, stages } from '../../contracts/stages';
import { groupThousands } from '../../lib/texts';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { classic } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { Loaded } from '../../shell/loaded';

/** The page itself shows that loading has failed, so no alert is needed. */
const alertOptions = { offline: () => showAlert('netErr'), failed: () => {} };

class StatisticsView extends LiveView {
  /**
   * Gives the first row of `DataList`, or `{}` when a reply has no row, so that the page then
   * shows zeros. A missing reply is handed on as it is, which keeps it apart from an empty one.
   * The caller's options are spread last and win over `alertOptions`.
   */
  readonly #counts = new Loaded(this, async (options) => {
    const reply = await classic('GetStatisticsEmployeeWise', {}, { ...alertOptions, ...options });
    const counts = reply?.DataList?.[0];
    // A load with `loader: false` finds no rows without interrupting anybody.
    if (reply && !counts && options.loader !== false) showAlert('noRecordsFound', {}, 'sorry');
    return counts ?? (reply && {});
  });

  constructor(options = {}) {
    super(options);
    // Without an active session the constructor stops here and does not start the updates.
    if (!checkSessionActiveOrNot()) return;
    this.#counts.keepUpToDate();
  }

  override template(): Markup {
    if (this.#counts.failed) return this.#counts.orTryAgain('The numbers could not be loaded.');
    // The order of `stages` matters: its first entry becomes the line above the list, the others
    // become tiles.
    const [everybody, ...others] = stages;
    return html`<div class="page wide stage-counts">
      ${everybody && html`<p>${this.#count(everybody)}</p>`}
      <ul aria-label=${translateText('Candidates by stage')}>
        ${others.map((stage) => html`<li>${this.#tile(stage)}</li>`)}
      </ul>
    </div>`;
  }

  /**
   * `stage.count` is the name of a field in the loaded row, not a number. A field holding 12 gives
   * '12'; a missing or null field, or no data yet, gives '0'. The result is a string in every
   * case, so `#tile` can compare it with '0' whether the service sent 0 or '0'.
   */
  #number({ count }: Stage): string {
    const counts: Partial<Record<string, string | number>> = this.#counts.data ?? {};
    return String(counts[count] ?? 0);
  }

  #count(stage: Stage): Markup {
    return html`<strong>${groupThousands(this.#number(stage))}</strong> <span>${translateText(stage.title)}</span>`;
  }

  #tile(stage: Stage): Markup {
    // An empty stage has nobody to list.
    if (this.#number(stage) === '0') return html`<div class="card resting">${this.#count(stage)}</div>`;
    return html`<button type="button" class="card statistics_click_h" data-card=${stage.key}
      @click=${() => navigate(`sendNotification/${stage.key}`)}>${this.#count(stage)}</button>`;
  }
}

app.views.statistics = StatisticsView;
// `view` has to equal the key under which the view is registered.
app.pages.statistics = class extends ContentLayout {
  override view = 'statistics';
};
