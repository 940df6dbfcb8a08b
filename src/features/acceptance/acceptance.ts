// Accepting an offer by signature and video. The offer stays unanswered until the last step, so candidates can leave
// this page at any time before.
import './acceptance.css';
import { html, render, type TemplateResult } from 'lit-html';
import { App, app } from '../../app/app';
import { moveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { Acceptance } from '../../contracts/acceptance';
import { device } from '../../device/device';
import { setVisible } from '../../screen/dom';
import { PageLayout } from '../../screen/layout';
import { Region } from '../../screen/region';
import { watchRecord } from '../../service/candidate/live-record';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { type CallOptions, micro } from '../../service/wire/frames';
import { Loaded } from '../../shell/loaded';
import { lastStepName } from './accept-offer';
import { offerSummary } from './offer-summary';
import { restoreRecording } from './recording';
import { isSigned, SignatureView } from './signature';
import { VideoView } from './video';

/**
 * Adds the page's own entry to the shared session type. `acceptOffer`, the signature and the video
 * read it from there instead of getting it passed.
 */
declare module '../../app/session' {
  interface SessionVars {
    /** The acceptance's settings and questions, and what has been uploaded so far. */
    appointment?: Acceptance;
  }
}

type TabName = 'touchpad' | 'video_verification';

/**
 * The order matters, because `#tabs` cuts the list by position. Panel ids are derived from `id`:
 * "touchpadtab" gives "touchpadtab_body", which the regions look up. `label` is a function because
 * the second name depends on the questions, which are not loaded yet when this list is built.
 */
const tabs = [
  { id: 'touchpadtab', name: 'touchpad', label: () => 'E-Signature Pad', body: 'content' },
  { id: 'videotab', name: 'video_verification', label: lastStepName, body: 'content1' },
] as const;

class AcceptanceLayout extends PageLayout {
  readonly content1 = new Region(() => this.find('#videotab_body'));
  override readonly content = new Region(() => this.find('#touchpadtab_body'));
  /**
   * Stays without data until `getAcceptanceDetails` has answered. The template and `init` both
   * test for that.
   */
  readonly #appointment = new Loaded(this, (options) => this.getAcceptanceDetails(options));

  constructor(options = {}) {
    super(options);
    checkSessionActiveOrNot();
    // Otherwise `needsVideo` and `isSigned` could answer from an earlier visit while the new
    // details are loading.
    sessionVars.appointment = undefined;
    // Without prepared request data there is nothing to accept, so nothing is loaded or watched,
    // and the template shows the way home instead.
    if (!sessionVars.acceptanceData) return;
    void this.#appointment.load();
    watchRecord(this, { draw: () => this.#drawSummary() });
  }

  protected override regions(): Region[] {
    return [this.content, this.content1];
  }

  /**
   * Steps are hidden rather than left out until the details have arrived. The summary's element
   * stays empty here, because `#drawSummary` fills it.
   */
  override template(): TemplateResult {
    if (!sessionVars.acceptanceData) return nothingToAccept();
    return html`<div class="page narrow acceptance">
      <div class="summary"></div>
      ${this.#appointment.orTryAgain('The next steps could not be loaded.')}
      <div class="steps" ?hidden=${!this.#appointment.data}>
        <div class="tabs pair" role="tablist" aria-label=${translateText('Acceptance')}>
          ${this.#tabs.map(
            ({ id, label }) => html`<button
              type="button"
              role="tab"
              id=${id}
              aria-controls="${id}_body"
              aria-selected="false"
              @click=${this.changeTab}
            >
              ${translateText(label())}
            </button>`,
          )}
        </div>
        ${this.#tabs.map(
          ({ id }) =>
            html`<div class="card step" id="${id}_body" role="tabpanel" aria-labelledby=${id} hidden></div>`,
        )}
      </div>
    </div>`;
  }

  protected override onRender(): void {
    this.#drawSummary();
    super.onRender();
  }

  /**
   * Renders into the summary's own element, so that a change of the record can update the offer
   * without rendering the steps, where a signature or a recording may be in progress.
   */
  #drawSummary(): void {
    const place = this.find('.summary');
    if (place) render(offerSummary(), place);
  }

  /** The iOS app has no video, only the signature. */
  get #tabs() {
    // On iOS the cut leaves the signature tab alone, elsewhere both.
    return tabs.slice(0, device.kind === 'iOS' ? 1 : 2);
  }

  override init(): void {
    // Views must not be created before the details are there: `VideoView` reads the questions and
    // the kept recording in its constructor and picks its first screen from them.
    if (!this.#appointment.data) return;
    // A candidate who has signed already continues with the video. On iOS there is one tab, so the
    // signature opens even if it is signed.
    this.#open(isSigned() && this.#tabs.length > 1 ? 'video_verification' : 'touchpad');
  }

  /**
   * Waits for the reply and for the kept recording together, so that the steps do not appear
   * before `recorded()` can tell whether a video is waiting to be sent.
   */
  async getAcceptanceDetails(options: CallOptions): Promise<Acceptance | undefined> {
    const [reply] = await Promise.all([
      micro('GetAcceptanceDetails', { Type: 'OfferLetter' }, options),
      restoreRecording(),
    ]);
    sessionVars.appointment = reply?.data;
    return reply?.data;
  }

  changeTab(event: Event): void {
    // `currentTarget` is the tab button that has the listener, even if the click hit something
    // inside it.
    const { id } = event.currentTarget as HTMLElement;
    const tab = tabs.find((row) => row.id === id);
    const video = this.content1.current;
    // Leaving the video tab would hide the camera and the questions while the recording runs on.
    // `isRecording` already counts while the camera is being opened.
    if (video instanceof VideoView && video.isRecording) showAlert('videoInProgress');
    else if (tab) this.#open(tab.name);
  }

  goToNextTab(): void {
    this.#goTo('video_verification');
  }

  /**
   * For changes of tab that do not come from a click on the tab. The button pressed disappears
   * with its panel, so the focus moves to the tab that is now selected.
   */
  #goTo(name: TabName): void {
    this.#open(name);
    moveFocus(this.find('[aria-selected="true"]'));
  }

  #open(name: TabName): void {
    for (const tab of this.#tabs) {
      const isOpen = tab.name === name;
      this.find(`#${tab.id}`)?.setAttribute('aria-selected', String(isOpen));
      setVisible(`#${tab.id}_body`, isOpen, this.el);
    }
    this.loadViewAccordingToTabName(name);
  }

  /** Tabs keep their views, so that switching does not lose a signature or a video. */
  loadViewAccordingToTabName(name: TabName): void {
    const region = name === 'touchpad' ? this.content : this.content1;
    // Creates a view when its tab is first opened. Opening it again shows the same view in its
    // current state.
    if (region.current) return;
    // The two views do not know each other. The signature gets a callback that leads on to the
    // video, and the video gets one that leads back if the signature is missing.
    const view =
      name === 'touchpad'
        ? new SignatureView(() => this.goToNextTab())
        : new VideoView(() => this.#goTo('touchpad'));
    App.views[name === 'touchpad' ? 'touchPadView' : 'videoVerificationView'] = view;
    region.show(view);
  }
}

function nothingToAccept(): TemplateResult {
  return html`<div class="page narrow acceptance">
    <div class="empty">
      <p>${translateText('To accept your offer, open it first and choose "Accept".')}</p>
      <button type="button" class="button" @click=${() => navigate('home', { replace: true })}>
        ${translateText('Home')}
      </button>
    </div>
  </div>`;
}

app.pages.appointmentAcceptanceLayout = AcceptanceLayout;
