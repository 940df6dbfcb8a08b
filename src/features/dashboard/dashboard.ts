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
import { refreshApplicant } from '../../service/candidate/applicant-refresh';
import { dashboardLanding, land } from '../../service/candidate/landing';
import { stillRefused, watchRecord } from '../../service/candidate/live-record';
import { candidate } from '../../service/candidate/record';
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
    redrawWhenChanged(this, () => daysLeft().days);
    if (!currentUser()) void this.getApplicantInfo();
  }

  override template() {
    return dashboardTemplate(this);
  }

  async showMyProfile(): Promise<void> {
    if (await stillRefused(decisionGate)) showAlert('AcceptOfferToAccess', {}, 'sorry');
    else await openMyProfile();
  }

  async showDocumentUpload(): Promise<void> {
    if (await stillRefused(() => !candidate().isUploadAvailable)) showAlert('documentUploadNotAllowed');
    else navigate('document_upload');
  }

  showConnect(): void {
    navigate('connect');
  }

  showCompanyInfo(): void {
    navigate('company_info');
  }

  showApplicationStatus(): void {
    sessionVars.fromPage = 'dashboard';
    navigate('candidateStageStatus');
  }

  async getApplicantInfo(): Promise<void> {
    if (await refreshApplicant()) land(dashboardLanding);
  }
}

app.pages.dashboard = DashboardLayout;
app.views.dashboard = DashboardView;
