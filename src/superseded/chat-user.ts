// HR's user account in the chat service, which the dashboard used to look up or create. The current chat does
// not need one.
import { app } from '../app/app';
import { showAlert } from '../app/notices';
import { sessionVars } from '../app/session';
import { settings } from '../config/settings';
import {
  EmployerDashboardLayout,
  EmployerDashboardView,
} from '../features/employer-dashboard/employer-dashboard';
import { classic } from '../service/wire/frames';

declare module '../app/session' {
  interface SessionVars {
    EmployerChatUserId?: string;
    EmployerChatDisplayName?: string;
  }
}

const name = 'earlier/employerDashboard';
const offline = () => showAlert('netErr');

class EarlierDashboardView extends EmployerDashboardView {
  async getEmployeeChatUserDetails(): Promise<void> {
    // Creates the account only if it does not exist, and only once.
    if ((await this.#find()) === false && (await this.createEmployeeChatUser())) await this.#find();
  }

  /** Undefined if the request failed, which has already been reported. */
  async #find(): Promise<boolean | undefined> {
    const reply = await classic('GetEmployeeChatUserDetails', {}, { view: this, offline });
    if (!reply) return undefined;
    const { UserId = '', DisplayName = '' } = reply.DataList?.[0] ?? {};
    if (!UserId && !DisplayName) return false;
    Object.assign(sessionVars, { EmployerChatUserId: UserId, EmployerChatDisplayName: DisplayName });
    return true;
  }

  async createEmployeeChatUser(): Promise<boolean> {
    const request = {
      UserId: sessionVars.employeeCode ?? '',
      ApplicationId: settings.chatApplicationId,
      Password: settings.chatUserPassword,
      DisplayName: sessionVars.EmployerName ?? '',
    };
    return !!(await classic('CreateEmployeeChatUser', request, { view: this, offline }));
  }
}

app.views[name] = EarlierDashboardView;
app.pages[name] = class extends EmployerDashboardLayout {
  override readonly view = name;
};
