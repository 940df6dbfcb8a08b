// The login page. In the browser build its address can carry a job requisition, which then opens by itself.
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { endSessionBehind } from '../../service/session/changeover';
import { tracker } from '../../service/wire/analytics';
import { withoutAlerts } from '../../service/wire/frames';
import { ContentLayout } from '../../shell/content-layout';
import { onDemand } from './login-view';

/** The parts of the address, where it has them. */
interface LoginOptions {
  type?: string | null;
  subscriptioname?: string | null;
  id?: string | null;
}

export class LoginLayout extends ContentLayout<LoginOptions> {
  override readonly view: string = 'userLogin';

  constructor(options: LoginOptions = {}) {
    super(options);
    endSessionBehind();
    sessionVars.mRecruitment ??= { params: {} };
    const { type, subscriptioname, id } = options;
    if (settings.webApp && type?.toLowerCase() === 'qrcoderequisition' && subscriptioname && id) {
      this.getJobDescriptionDetails({ subscriptionName: subscriptioname, requisitionID: id });
    }
  }

  override init(): void {
    super.init();
    tracker.pageView('Login', 'login_page');
  }

  getJobDescriptionDetails(params: { subscriptionName: string; requisitionID: string }): void {
    const { subscriptionName, requisitionID } = params;
    void onDemand(import('./requisition'), async ({ chooseServer, openJobDescription }) => {
      chooseServer(subscriptionName);
      // The job's page says it when there is none.
      await openJobDescription(params, this, withoutAlerts);
      if (this.closed) return;
      // In place of the link, which would lead here again from every step back. Where there is no description, that
      // page offers another try: whoever applies has nothing to log in with.
      navigate(`jobDescription/${subscriptionName}/${requisitionID}`, { replace: true });
    });
  }
}
