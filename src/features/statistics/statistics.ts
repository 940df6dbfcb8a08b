// How many candidates are at each stage; a tap on a number shows who they are.
import './statistics.css';
import { html } from 'lit-html';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { onReturn } from '../../app/returning';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { type Stage, stages } from '../../contracts/stages';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { type CallOptions, classic, inBackground } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { tryAgain } from '../../shell/try-again';

class StatisticsView extends LiveView {
  #counts?: Partial<Record<string, string | number>>;
  #failed = false;

  constructor(options = {}) {
    super(options);
    if (!checkSessionActiveOrNot()) return;
    void this.#load();
    onReturn(this, () => this.#load(inBackground));
  }

  override template(): Markup {
    if (this.#failed) return tryAgain('The numbers could not be loaded.', () => void this.#load());
    return html`<ul class="page stage-counts" aria-label=${translateText('Candidates by stage')}>
      ${stages.map((stage) => html`<li>${this.#tile(stage)}</li>`)}
    </ul>`;
  }

  #tile({ id, key, title, count }: Stage): Markup {
    const number = String(this.#counts?.[count] ?? 0);
    const content = html`<strong>${number}</strong> <span>${translateText(title)}</span>`;
    // Everybody is in the roster; of nobody there is nothing to see.
    if (!id || number === '0') return html`<div class="card resting">${content}</div>`;
    return html`<button type="button" class="card statistics_click_h"
      @click=${() => navigate(`sendNotification/${key}`)}>${content}</button>`;
  }

  async #load(how: CallOptions = { offline: () => showAlert('netErr'), failed: () => {} }): Promise<void> {
    const reply = await classic('GetStatisticsEmployeeWise', {}, { view: this, ...how });
    if (this.closed) return;
    this.#failed = !reply && !this.#counts;
    const counts = reply?.DataList?.[0];
    if (counts) this.#counts = counts;
    else if (reply) showAlert('noRecordsFound', {}, 'sorry');
    this.render();
  }
}

app.views.statistics = StatisticsView;
app.pages.statistics = class extends ContentLayout {
  override view = 'statistics';
};
