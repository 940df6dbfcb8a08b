// The dashboard: the days left until joining, and links to everything the candidate can do before.
import './dashboard.css';
import { app } from '../../app/app';
import { changeMenu } from '../../app/menu';
import { showAlert } from '../../app/notices';
import { redrawWhenChanged } from '../../app/returning';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { View } from '../../screen/view';
import { storeRecord } from '../../service/candidate/applicant-info';
import { dashboardLanding, land } from '../../service/candidate/landing';
import { refreshRecord, watchRecord } from '../../service/candidate/live-record';
import { candidate } from '../../service/candidate/record';
import { classic } from '../../service/wire/frames';
import { isAllowed } from '../../service/wire/is-allowed';
import { ContentLayout } from '../../shell/content-layout';
import { decisionGate } from '../../shell/menu-gates';
import { openMyProfile } from '../../shell/open-my-profile';
import { dashboardTemplate } from './dashboard-template';
import { daysLeft } from './days-to-join';

class DashboardLayout extends ContentLayout {
  override view = 'dashboard';

  override init(): void {
    super.init();
    changeMenu({ greyStaging: () => false });
  }
}

export class DashboardView extends View {
  constructor(options = {}) {
    super(options);
    watchRecord(this);
    // The count moves on with the server's time even if the record stays the same, for example
    // from 3 to 2 days overnight, so watching the record is not enough.
    redrawWhenChanged(this, () => daysLeft().days);
    // A constructor cannot wait for the reply, so the view has to cope with being drawn before the
    // record is stored.
    if (!currentUser()) void this.getApplicantInfo();
  }

  override template() {
    return dashboardTemplate(this);
  }

  async showMyProfile(): Promise<void> {
    const refuse = () => showAlert('AcceptOfferToAccess', {}, 'sorry');
    // The profile opens only if the check ends in true. The check also receives a way to refresh
    // the record and the alert to show on refusal.
    if (await isAllowed(decisionGate, () => refreshRecord({ view: this }), refuse)) await openMyProfile();
  }

  async showDocumentUpload(): Promise<void> {
    // A function instead of a value, so that a check made after the refresh reads the new record
    // and not the one from the time of the tap.
    const isClosed = () => !candidate().isUploadAvailable;
    const refuse = () => showAlert('documentUploadNotAllowed');
    if (await isAllowed(isClosed, () => refreshRecord({ view: this }), refuse)) navigate('document_upload');
  }

  showConnect(): void {
    navigate('connect');
  }

  showCompanyInfo(): void {
    navigate('company_info');
  }

  showApplicationStatus(): void {
    // Set before navigating, so that the next page already finds it when it starts.
    sessionVars.fromPage = 'dashboard';
    navigate('candidateStageStatus');
  }

  async getApplicantInfo(): Promise<void> {
    // Both a missing reply and an empty list end in no row. Then nothing is stored and the user
    // stays on this page.
    const row = (await classic('GetApplicantInfo', {}, { view: this }))?.DataList?.[0];
    if (!row) return;
    // Has to come before landing, so that anything decided there from the record is based on this
    // row.
    storeRecord(row);
    land(dashboardLanding);
  }
}

app.pages.dashboard = DashboardLayout;
app.views.dashboard = DashboardView;
