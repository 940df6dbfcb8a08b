// The number of candidates at each stage. A tap on a number lists them.
import './statistics.css';
import { html } from 'lit-html';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { type Stage, stages } from '../../contracts/stages';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { classic } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { Loaded } from '../../shell/loaded';

/** The page itself shows that loading has failed, so no alert is needed. */
const alertOptions = { offline: () => showAlert('netErr'), failed: () => {} };

class StatisticsView extends LiveView {
  readonly #counts = new Loaded(this, async (options) => {
    const reply = await classic('GetStatisticsEmployeeWise', {}, { ...alertOptions, ...options });
    const counts = reply?.DataList?.[0];
    if (reply && !counts && options.loader !== false) showAlert('noRecordsFound', {}, 'sorry');
    return counts ?? (reply && {});
  });

  constructor(options = {}) {
    super(options);
    if (!checkSessionActiveOrNot()) return;
    this.#counts.keepUpToDate();
  }

  override template(): Markup {
    if (this.#counts.failed) return this.#counts.orTryAgain('The numbers could not be loaded.');
    return html`<ul class="page stage-counts" aria-label=${translateText('Candidates by stage')}>
      ${stages.map((stage) => html`<li>${this.#tile(stage)}</li>`)}
    </ul>`;
  }

  #tile({ id, key, title, count }: Stage): Markup {
    const counts: Partial<Record<string, string | number>> = this.#counts.data ?? {};
    const number = String(counts[count] ?? 0);
    const content = html`<strong>${number}</strong> <span>${translateText(title)}</span>`;
    // The total has no list here, since the roster shows everybody. An empty stage has nobody to list.
    if (!id || number === '0') return html`<div class="card resting">${content}</div>`;
    return html`<button type="button" class="card statistics_click_h" data-card=${key}
      @click=${() => navigate(`sendNotification/${key}`)}>${content}</button>`;
  }
}

app.views.statistics = StatisticsView;
app.pages.statistics = class extends ContentLayout {
  override view = 'statistics';
};
