// Tells candidates the status of their application before the page that the login has chosen for them.
import './status.css';
import { html } from 'lit-html';
import { app } from '../../app/app';
import { changeMenu } from '../../app/menu';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { View } from '../../screen/view';
import { land, refreshLanding } from '../../service/candidate/landing';
import { watchRecord } from '../../service/candidate/live-record';
import { candidate } from '../../service/candidate/record';
import { ContentLayout } from '../../shell/content-layout';

/**
 * Shown only while the record has no message of its own. The joined text goes to `translateText`
 * as one string, so any edit changes what is looked up.
 */
const defaultMessage =
  'It is our good pleasure to inform you that your Resume has been selected and you have been shortlisted for ' +
  'the further rounds. Please click on proceed to upload the documents required.';

/** Other stages have the default title and picture. */
const stages: Record<string, { title: string; picture?: string }> = {
  pre: { title: 'Welcome' },
  soft: { title: 'Congratulations', picture: 'img/offerletter.svg' },
};

class StatusLayout extends ContentLayout {
  override view = 'showStatusScreenItemView';

  override init(): void {
    super.init();
    if (!settings.webApp) return;
    // A function, so the stage is read when the menu asks for it and not once during `init`.
    changeMenu({ greyStaging: () => candidate().stage === 'sourcing' });
  }
}

class StatusView extends View {
  constructor(options = {}) {
    super(options);
    // HR may move the candidate to another stage.
    watchRecord(this, { stays: true, draw: () => land(refreshLanding) });
  }

  override template() {
    const { stage: name, candidateFirstName = '', statusScreenMessage } = candidate();
    // The stage 'soft' gets its own title and picture, 'pre' its title with the default picture.
    // Any other stage, such as 'sourcing', finds no entry here: the heading is then "Welcome" with
    // the first name, and the picture is shortlist.svg.
    const stage = stages[name];
    return html`<section class="page status">
      <img src=${stage?.picture ?? 'img/shortlist.svg'} width="260" height="182" alt="" />
      <h2 class="hero">${stage ? translateText(stage.title) : `${translateText('Welcome')} ${candidateFirstName}\u202f!`}</h2>
      <p>${statusScreenMessage || translateText(defaultMessage)}</p>
      <button type="button" id="proceedBtn" class="button" @click=${this.goToNextScr}>${translateText('Proceed')}</button>
    </section>`;
  }

  /**
   * The template passes this method to the listener unbound, so it must not come to rely on `this`
   * without a check of how it is called. With no next screen set it leads to the dashboard.
   */
  goToNextScr(): void {
    navigate(sessionVars.nextScreen || 'dashboard');
  }
}

app.pages.showStatusScreenLayout = StatusLayout;
// `StatusLayout` finds the view by this key, so the two names have to change together.
app.views.showStatusScreenItemView = StatusView;
