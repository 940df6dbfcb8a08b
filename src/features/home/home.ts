// Home, the candidate's start page until the offer is accepted.
import './home.css';
import { app } from '../../app/app';
import { changeMenu } from '../../app/menu';
import { showAlert } from '../../app/notices';
import { showPopup } from '../../app/popups';
import { redrawWhenChanged } from '../../app/returning';
import { settings } from '../../config/settings';
import { LiveView } from '../../screen/live-view';
import { fetchChecklist } from '../../service/candidate/checklist';
import { refreshRecord, watchRecord } from '../../service/candidate/live-record';
import { currentStrip, hasExpiryStrip, type OfferStrip } from '../../service/candidate/offer-strip';
import { candidate } from '../../service/candidate/record';
import { noteFirstSight } from '../../service/candidate/shown-offer';
import { companyMarkup, showMarkup } from '../../service/markup';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import { acceptOfferForTrainingEnabled, SaveOfferedDetailsAcceptUpdate } from './confirm-later';
import { requestOfferExtension, setTimer } from './extension';
import { greysMenuOnHome, reopenOffer } from './facts';
import { homeTemplate } from './home-template';

class HomeLayout extends ContentLayout {
  override view = 'home';

  override init(): void {
    super.init();
    if (candidate().isStagingFlag) changeMenu({ greyStaging: greysMenuOnHome });
  }
}

export class HomeView extends LiveView {
  strip?: OfferStrip;
  /** The last deadline after which the record was loaded again. It is 0 if the record itself says that it has passed. */
  passedDeadline = 0;

  constructor(options = {}) {
    super(options);
    checkSessionActiveOrNot();
    if (settings.webApp && candidate().offerStatus === 'Accepted') void this.#checkDocumentList();
    reopenOffer();
    noteFirstSight();
    watchRecord(this);
    redrawWhenChanged(this, () => JSON.stringify(currentStrip()));
  }

  override render(): this {
    this.strip = hasExpiryStrip() ? (currentStrip() ?? this.strip) : undefined;
    return super.render();
  }

  override template() {
    return homeTemplate(this);
  }

  protected override onRender(): void {
    const message = this.find('#welcomemsg');
    if (message) void showMarkup(message, candidate().welcomeMessage ?? '');
    setTimer(this);
  }

  /**
   * Called once the deadline has passed, even if that was before this page was opened. From then on, the record says
   * whether the candidate may request an extension.
   */
  onExpired(deadline: number): void {
    if (this.passedDeadline === deadline) return;
    this.passedDeadline = deadline;
    this.later(1000, () => void refreshRecord());
  }

  acceptOffer(): void {
    showPopup('acceptRejectPopupView', { target: 'accept' });
  }

  rejectOffer(): void {
    showPopup('acceptRejectPopupView', { target: 'reject' });
  }

  /** Not linked from the page; some companies add a button for it. */
  discussOffer(): void {
    showPopup('acceptRejectPopupView', { target: 'discuss' });
  }

  confirmJoining(): void {
    showPopup('acceptRejectPopupView', { target: 'accept' });
  }

  acceptOfferForTrainingEnabled(): Promise<void> {
    return acceptOfferForTrainingEnabled(this);
  }

  SaveOfferedDetailsAcceptUpdate(): Promise<void> {
    return SaveOfferedDetailsAcceptUpdate();
  }

  requestOfferExtension(): Promise<void> {
    return requestOfferExtension(this);
  }

  /** Documents come next after the acceptance, so this warns early if the company has not set up its checklist. */
  async #checkDocumentList(): Promise<void> {
    const checklist = await fetchChecklist({}, { view: this });
    if (checklist && !checklist.get('CheckList')) showAlert('DataListEmpty');
  }
}

// Preloads the sanitiser, so that the company's message appears with the first rendering.
void companyMarkup('');

app.pages.home = HomeLayout;
app.views.home = HomeView;
