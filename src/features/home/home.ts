// Home: the candidate's page while the offer waits for an answer.
import './home.css';
import { app } from '../../app/app';
import { changeMenu } from '../../app/menu';
import { showAlert } from '../../app/notices';
import { showPopup } from '../../app/popups';
import { settings } from '../../config/settings';
import { View } from '../../screen/view';
import { refreshApplicant } from '../../service/candidate/applicant-refresh';
import { applyCandidateMenu, applyTrainingMenu } from '../../service/candidate/candidate-menu';
import { fetchChecklist } from '../../service/candidate/checklist';
import { homeLanding, land } from '../../service/candidate/landing';
import { followRecord } from '../../service/candidate/live-record';
import { candidate } from '../../service/candidate/record';
import { companyMarkup, showMarkup } from '../../service/markup';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import { acceptOfferForTrainingEnabled, SaveOfferedDetailsAcceptUpdate } from './confirm-later';
import { askWhatFollows, currentStrip, requestOfferExtension, setTimer } from './extension';
import { hasExpiryStrip, isWaitingForDocuments, reopenOffer } from './facts';
import { homeTemplate } from './home-template';
import type { OfferStrip } from './offer-strip';

class HomeLayout extends ContentLayout {
  override view = 'home';

  override init(): void {
    super.init();
    if (candidate().isStagingFlag) changeMenu({ greyStaging: isWaitingForDocuments() });
  }
}

export class HomeView extends View {
  strip?: OfferStrip;
  #askedWhatFollows = false;

  constructor(options = {}) {
    super(options);
    checkSessionActiveOrNot();
    if (settings.webApp && candidate().offerStatus === 'Accepted') void this.#checkDocumentList();
    reopenOffer();
    followRecord(this, homeLanding);
  }

  override render(): this {
    if (hasExpiryStrip()) this.strip = currentStrip() ?? this.strip;
    return super.render();
  }

  override template() {
    return homeTemplate(this);
  }

  protected override onRender(): void {
    applyCandidateMenu();
    applyTrainingMenu();
    const message = this.find('#welcomemsg');
    if (message) void showMarkup(message, candidate().welcomeMessage ?? '');
    setTimer(this);
  }

  /** A deadline has run out: before the candidate's eyes, or earlier without the service having said so yet. */
  onExpired(): void {
    if (this.#askedWhatFollows) return;
    this.#askedWhatFollows = true;
    this.later(1000, () => void askWhatFollows(this));
  }

  acceptOffer(): void {
    showPopup('acceptRejectPopupView', { target: 'accept' });
  }

  rejectOffer(): void {
    showPopup('acceptRejectPopupView', { target: 'reject' });
  }

  /** No control of the page leads here; a company may ask for one. */
  discussOffer(): void {
    showPopup('acceptRejectPopupView', { target: 'discuss' });
  }

  confirmJoining(): void {
    showPopup('acceptRejectPopupView', { target: 'accept' });
  }

  acceptOfferForTrainingEnabled(): void {
    acceptOfferForTrainingEnabled(this);
  }

  SaveOfferedDetailsAcceptUpdate(): Promise<void> {
    return SaveOfferedDetailsAcceptUpdate(this);
  }

  requestOfferExtension(): Promise<void> {
    return requestOfferExtension(this);
  }

  /** Also called after a decision that another screen has taken. */
  async getApplicantInfo(): Promise<void> {
    if (await refreshApplicant()) land(homeLanding);
  }

  /** Documents follow the acceptance: a company that has not set up its list should hear of it now. */
  async #checkDocumentList(): Promise<void> {
    const checklist = await fetchChecklist({}, { view: this });
    if (checklist && !checklist.get('CheckList')) showAlert('DataListEmpty');
  }
}

// Fetches the sanitiser now, so that the company's words stand there with the first drawing.
void companyMarkup('');

app.pages.home = HomeLayout;
app.views.home = HomeView;
