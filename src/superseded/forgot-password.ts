// HR's form for a forgotten password. The service sends an e-mail to the address on record.
import { html } from 'lit-html';
import { app } from '../app/app';
import { showAlert } from '../app/notices';
import { translateText } from '../app/translation';
import { field, fieldValue, markEmptyFields } from '../features/login/fields';
import { type Markup, View } from '../screen/view';
import { showLogin } from '../service/session/logout';
import { tracker } from '../service/wire/analytics';
import { ajaxErrorCall } from '../service/wire/errors';
import { hr } from '../service/wire/frames';
import { isRefusal, type RequestError } from '../service/wire/http';
import { ContentLayout } from '../shell/content-layout';

class ForgotPasswordView extends View {
  override template(): Markup {
    return html`<div class="page">
      <form class="form card" novalidate @submit=${this.submitForgotPassword}>
        <h1>${translateText('Forgot your password?')}</h1>
        ${field({ id: 'companyCode', label: 'Company Code', autocomplete: 'organization' })}
        ${field({ id: 'employeeCode', label: 'Employee Code', autocomplete: 'username' })}
        <button class="button wide send_forgot_password_request_h">${translateText('Send')}</button>
        <button type="button" class="link-button back_h" @click=${showLogin}>${translateText('Back to login')}</button>
      </form>
    </div>`;
  }

  async submitForgotPassword(event: Event): Promise<void> {
    event.preventDefault();
    const SubscriptionName = fieldValue(this, 'companyCode');
    const EmpCode = fieldValue(this, 'employeeCode');
    if (!SubscriptionName || !EmpCode) {
      showAlert(SubscriptionName ? 'employeeCodeBlank' : 'companyCodeBlank');
      return markEmptyFields(this);
    }
    const options = { view: this, failed: tellFailure };
    const reply = await hr('forgot_password_mobile', { SubscriptionName, EmpCode }, options);
    if (!reply) return;
    showAlert({ text: reply.Message ?? '' }, {}, 'success');
  }
}

function tellFailure(error: RequestError): void {
  const { status, textStatus, reason } = error;
  const noData = 'No data found. Please contact with administrator.';
  if (isRefusal(error)) showAlert({ text: reason || noData }, {}, reason ? 'sorry' : 'alert');
  else if (status === 404 || status === 500) ajaxErrorCall();
  else showAlert(status === 408 || textStatus === 'timeout' ? 'reqTimedOut' : 'servicefail');
}

app.views.forgotPassword = ForgotPasswordView;
app.pages.forgotPassword = class extends ContentLayout {
  override readonly view = 'forgotPassword';

  override init(): void {
    super.init();
    tracker.pageView('Forgot_password', 'Forgot_password_page');
  }
};
