// HR's overview of one candidate: which sections are complete, which are missing, and links to each of them.
import './candidate-profile.css';
import { html } from 'lit-html';
import letter from 'lucide-static/icons/file-signature.svg?raw';
import files from 'lucide-static/icons/files.svg?raw';
import badge from 'lucide-static/icons/id-card-lanyard.svg?raw';
import printer from 'lucide-static/icons/printer.svg?raw';
import send from 'lucide-static/icons/send.svg?raw';
import salary from 'lucide-static/icons/wallet.svg?raw';
import { App, app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { dayText } from '../../app/on-screen';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { StageMove } from '../../contracts/hr-kit';
import { openTab } from '../../kit/configuration';
import { isKitReady } from '../../kit/kit-status';
import { configuredTiles, fixedTiles, type KitTile } from '../../kit/kit-tiles';
import { hasStatus } from '../../kit/profile-status';
import { type HubOptions, KitHub } from '../../kit/screens/hub';
import { ConfiguredHubPage } from '../../kit/screens/hub-page';
import { noCandidateChosen } from '../../kit/screens/record-owner';
import { isDate } from '../../lib/dates';
import { afterFrame } from '../../screen/dom';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import { type Markup, View } from '../../screen/view';
import { asOneChange, attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic, inBackground } from '../../service/wire/frames';
import { isAllowed } from '../../service/wire/is-allowed';
import { rememberRecord } from '../../service/wire/remember-record';
import { stageRules } from './stage';

/** Tiles that only HR has, besides the kit's sections. */
const papers: Record<string, Partial<KitTile>> = {
  generate_emp_code: {
    code: 'employee code',
    picture: badge,
    route: 'generateEmpCode',
    flags: ['EmployeeCodeGenerated'],
  },
  appointment_letter: {
    code: 'appointment letter',
    picture: letter,
    route: 'appointmentLetter',
    flags: ['AppointmentLetterGenerated'],
  },
  compensation_benefits: { code: 'salary', picture: salary, route: 'compensationBenefits' },
};

/**
 * Both option sets build their tile here with different routes but the same key, and
 * navigateToForms relies on that key for its stage check.
 */
const documents = (route: string): KitTile => ({
  key: 'documents',
  caption: 'Documents',
  box: 'documents',
  hook: 'documents',
  picture: files,
  route,
  flags: ['DocumentsSubmitted'],
  pendingUntilKnown: true,
});

interface ProfileOptions extends HubOptions {
  tiles(): readonly KitTile[];
}

/**
 * Draws the candidate's details, the tiles and the two stage buttons, and carries out the move to
 * salary fitment. Its checks go by the stage in sessionVars, which statusLoaded copies from the
 * loaded status.
 */
class CandidateProfileView extends KitHub<ProfileOptions> {
  /** A candidate who is opened for the first time shows at once, and the tiles a frame later. */
  #hasTiles = !!this.status;

  protected tiles = () => (this.#hasTiles ? this.options.tiles() : []);

  /**
   * The flag is set before the frame is requested, so a later render returns at the first line and
   * no second redraw is scheduled.
   */
  protected override onRender(): void {
    if (this.#hasTiles) return;
    this.#hasTiles = true;
    // The view may be closed before the frame comes, and must not be drawn then.
    afterFrame(() => !this.closed && this.render());
  }

  override template(): Markup {
    const { ApplicantId, CandidateName, RequisitionTitle, SourcedOn = '' } = sessionVars;
    // Text that isDate rejects leaves the date blank instead of reaching dayText.
    const day = isDate(SourcedOn) ? dayText(SourcedOn) : '';
    // At stage '139' the forward button is visible but disabled. At '140' it is hidden and
    // printing appears.
    const rules = stageRules(sessionVars.ApplicationStageId);
    // The stage decides which of the two buttons is shown. Until it is loaded, both are.
    const isLoaded = hasStatus(this.status);
    // Until the status is loaded the forward button can also be clicked, so updateApplicantStage
    // has to check the stage itself.
    return html`<div class="page kit-hub candidate-profile">
      <header>
        <h2>${CandidateName}</h2>
        <p class="soft">${translateText('Requisition - ')}<bdi>${RequisitionTitle}</bdi></p>
        <p class="soft">${translateText('Sourced On - ')}<bdi>${day}</bdi></p>
        <p class="soft">${translateText('Applicant ID - ')}<bdi>${ApplicantId}</bdi></p>
      </header>
      ${this.statusNote()}
      <p class="soft">${translateText('Please fill following forms before proceeding.')}</p>
      <ul id="cpMyProfileSection" class="ways">${this.tileList()}</ul>
      <div class="actions">
        <button
          type="button"
          class="button forward_to_salaryfitment_h"
          ?hidden=${isLoaded && !rules.forwardVisible}
          ?disabled=${isLoaded && !rules.forwardEnabled}
          @click=${this.updateApplicantStage}
        >
          ${icon(send)} ${translateText('Forward to Salary Fitment')}
        </button>
        <button
          type="button"
          class="button quiet print_joining_kit_h"
          ?hidden=${isLoaded && !rules.printVisible}
          @click=${this.printJoiningKit}
        >
          ${icon(printer)} ${translateText('Print Joining Kit')}
        </button>
      </div>
    </div>`;
  }

  protected override statusLoaded(): void {
    // A status without a stage is stored as '', which stageRules parses to NaN. Each comparison is
    // then false, so forwarding is disabled and documents stay closed. Without a usable status the
    // session keeps its previous stage.
    if (hasStatus(this.status)) sessionVars.ApplicationStageId = String(this.status.ApplicationStageID ?? '');
  }

  navigateToForms = async ({ key, route, tabId }: KitTile): Promise<void> => {
    if (tabId) openTab(tabId);
    // A function rather than a value, so that a check made after the status is read sees the new
    // stage: true at '109', false once the session holds '110'. Tiles with another key are not
    // restricted.
    const isClosed = () => key === 'documents' && !stageRules(sessionVars.ApplicationStageId).documentsOpen;
    const refuse = () => showAlert('documentsUploadDisabled');
    // The candidate may have just accepted the offer.
    if ((await isAllowed(isClosed, () => this.readStatus(), refuse)) && route) navigate(route);
  };

  /**
   * Reads the status before checking, so that the decision does not rest on the stage that was on
   * screen. If the read fails, nothing is sent.
   */
  updateApplicantStage(): Promise<void> {
    return asOneChange(async () => {
      if ((await this.readStatus()) && this.#canForward()) await this.#forward();
    });
  }

  /**
   * The stage is checked before the forms, so that a candidate who is past this step gets one
   * alert and not a second one about unfilled forms. Each refusal shows its own alert, so the
   * caller just stops.
   */
  #canForward(): boolean {
    if (this.#isForwarded()) return false;
    const isReady = !!this.status && isKitReady(this.status);
    if (!isReady) showAlert('FillMandatoryFormsForSalaryFitment');
    return isReady;
  }

  async #forward(): Promise<void> {
    const { RequisitionId = '', employeeCode = '' } = sessionVars;
    const move: StageMove = {
      RequisitionID: RequisitionId,
      ActionID: '1',
      ActionCode: '0',
      ApplicationStageID: '60',
      UpdatedBy: employeeCode,
    };
    // Taken before the request, because it is needed after the view has closed, when the session
    // may already hold another candidate.
    const record = rememberRecord();
    const { reply, error } = await attempt((failed) => classic('UpdateApplicantStage', move, { failed }));
    if (reply) {
      // Not awaited: the confirmation need not wait for the refreshed tiles.
      void this.getCandidateProfileStatus(inBackground);
      return void showAlert('stageMovedSuccessfully');
    }
    if (!error) return;
    // If the reply was lost, the candidate's stage shows whether the move was saved.
    const now = this.closed ? undefined : await lookUp(error, (call) => this.readStatus(call));
    // Stage 70 alone proves nothing if the service clearly refused the move, so the error must
    // also be uncertain. Without a status from the lookup, the stage is undefined and this is
    // false.
    const isMoved = error.isUncertain && stageRules(now?.ApplicationStageID).inSalaryFitment;
    // The view may also have closed during the lookup, in which case the failure is only recorded.
    // Otherwise #isForwarded explains a changed stage with its own alert, and the original error
    // appears only if the lookup failed or the stage still permits forwarding.
    if (this.closed) record.warn(error.reason);
    else if (isMoved) showAlert('stageMovedSuccessfully');
    else if (!now || !this.#isForwarded()) ajaxErrorCall(error);
  }

  /** A colleague may have been faster, in which case this shows an alert. */
  #isForwarded(): boolean {
    // True for whatever stage does not permit forwarding, not just for salary fitment. '69'
    // returns false silently, '70' shows the salary fitment alert, and '139' or an unreadable
    // stage shows the other text.
    const { forwardEnabled, inSalaryFitment } = stageRules(sessionVars.ApplicationStageId);
    const other = { text: translateText('This candidate cannot be forwarded at the current stage.') };
    if (!forwardEnabled) showAlert(inSalaryFitment ? 'candidateInSalaryFitment' : other);
    return !forwardEnabled;
  }
}

/**
 * The documents tile is appended only if no configured tile has its key, so HR gets it either way
 * without a duplicate.
 */
const configured: ProfileOptions = {
  tiles() {
    const tile = documents('document_upload');
    const tiles = configuredTiles({ ...papers, documents: tile });
    // Some companies configure this tile, for their candidates.
    return tiles.some(({ key }) => key === tile.key) ? tiles : [...tiles, tile];
  },
  loader: true,
};

/**
 * The tiles must be built inside a function: hiddenPaper is a const declared further down, and
 * calling it while this object is created would throw.
 */
const fixed: ProfileOptions = {
  tiles: () => [
    ...fixedTiles(true),
    documents('cp_documents'),
    hiddenPaper('generate_emp_code', 'Generate Employee Code'),
    hiddenPaper('appointment_letter', 'Appointment Letter'),
  ],
  loader: false,
};

/** Companies with fixed forms create these papers elsewhere. */
const hiddenPaper = (key: string, caption: string): KitTile => ({
  ...papers[key],
  key,
  caption,
  box: key,
  hook: key,
  pendingUntilKnown: true,
  hidden: true,
});

class NobodyView extends View {
  override template = noCandidateChosen;
}

/**
 * Without an applicant the page says so, and App.views.candidateProfile keeps its earlier value.
 */
function showProfile(page: PageLayout, options: ProfileOptions): void {
  if (!sessionVars.ApplicantId) return page.content.show(new NobodyView());
  const view = new CandidateProfileView(options);
  App.views.candidateProfile = view;
  page.content.show(view);
}

app.kitScreens.configured.candidateProfile = class extends ConfiguredHubPage {
  protected readonly parent = 'addtoCandidateList';
  protected tiles = configured.tiles;

  protected showHub(): void {
    showProfile(this, configured);
  }
};

app.kitScreens.fixedForHr.candidateProfile = class extends PageLayout {
  override init(): void {
    showProfile(this, fixed);
  }
};
