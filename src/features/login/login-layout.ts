// The login page. In the browser build its URL can name a job requisition, whose description then opens.
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { endPreviousSession } from '../../service/session/changeover';
import { closeSavedApplication } from '../../service/session/saved-application';
import { tracker } from '../../service/wire/analytics';
import { withoutAlerts } from '../../service/wire/frames';
import { setServerUrl } from '../../service/wire/servers';
import { ContentLayout } from '../../shell/content-layout';
import { onDemand } from './login-view';
import type { Requisition } from './requisition';

/** The parts of the URL, if present. */
interface LoginOptions {
  type?: string | null;
  subscriptioname?: string | null;
  id?: string | null;
}

export class LoginLayout extends ContentLayout<LoginOptions> {
  override readonly view: string = 'userLogin';
  readonly #job = jobOf(this.options);

  constructor(options: LoginOptions = {}) {
    super(options);
    endPreviousSession();
    closeSavedApplication();
    // The languages are requested before anybody has logged in. On phones, the company's code selects the servers.
    if (settings.webApp) setServerUrl();
    sessionVars.mRecruitment ??= { params: {} };
    if (this.#job) this.getJobDescriptionDetails(this.#job);
  }

  /** Applicants have no credentials for the login form. */
  protected override mayShow(): boolean {
    return !this.#job;
  }

  override init(): void {
    super.init();
    tracker.pageView('Login', 'login_page');
  }

  getJobDescriptionDetails(params: Required<Requisition>): void {
    const { subscriptionName, requisitionID } = params;
    void onDemand(import('./requisition'), async ({ chooseServer, openJobDescription }) => {
      chooseServer(subscriptionName);
      // The job's page shows the outcome, so no alerts are needed here.
      await openJobDescription(params, this, withoutAlerts);
      if (this.closed) return;
      // Replaces the link in the history, because going back to it would open the job again. If loading has failed, the
      // job's page offers a retry.
      navigate(`jobDescription/${subscriptionName}/${requisitionID}`, { replace: true });
    });
  }
}

function jobOf({ type, subscriptioname, id }: LoginOptions): Required<Requisition> | undefined {
  if (!settings.webApp || type?.toLowerCase() !== 'qrcoderequisition') return undefined;
  // In a message, a full stop may follow the link.
  const requisitionID = id?.replace(/\.+$/, '');
  return subscriptioname && requisitionID ? { subscriptionName: subscriptioname, requisitionID } : undefined;
}
