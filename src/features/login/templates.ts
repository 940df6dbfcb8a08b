// The markup of the login screen.
import { html, nothing, type TemplateResult } from 'lit-html';
import eye from 'lucide-static/icons/eye.svg?raw';
import eyeOff from 'lucide-static/icons/eye-off.svg?raw';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { icon } from '../../screen/icon';
import { decryptLocalStorage } from '../../service/session/storage';
import logo from '../../shell/logo.svg?raw';
import { loadingIndicator } from '../../shell/popups/loader';
import { field } from './fields';
import type { LoginView } from './login-view';
import { pinDots, pinPad } from './pin-entry';

/**
 * Renders the forms of both roles at once. Neither tabs nor panels get a selected or hidden state
 * here, so that has to be set on the rendered elements.
 */
export function loginTemplate(view: LoginView): TemplateResult {
  // A web app uses the one-time password even if quick PINs are enabled. Only one of the two
  // candidate forms may be rendered, since both use the ID `candidateForm`.
  const quickPin = settings.enableQuickPin && !settings.webApp;
  return html`<div class="login">
    <header class="login_brand">
      ${icon(logo)}
      <p>${translateText('A good start begins here.')}</p>
      ${settings.isMultilingual ? html`<div class="login_language"></div>` : nothing}
    </header>
    <section class="login_card card">
      <h1>${translateText('Login')}</h1>
      <div class="tabs pair" role="tablist">
        ${tab(view, 'candidate', 'Candidate')} ${tab(view, 'employer', 'Employer')}
      </div>
      ${quickPin ? quickPinForm(view) : otpForm(view)} ${employerForm(view)}
      ${settings.webApp ? nothing : scanLink(view)}
    </section>
    <p class="login_version small">${translateText('Version')} ${settings.applicationVersion}</p>
  </div>`;
}

/**
 * The IDs have to match those in `panel`: the role 'candidate' gives `candidateTab`, which
 * controls `candidateForm`. The handler is the same for both tabs, and `data-role` tells them
 * apart.
 */
function tab(view: LoginView, role: string, label: string): TemplateResult {
  return html`<button type="button" role="tab" id="${role}Tab" data-role=${role} aria-controls="${role}Form"
    @click=${view.ChangeRoleBasedLoginScreen}>${translateText(label)}</button>`;
}

/** With any other method, submitting a form before the scripts have loaded would navigate away and abort them. */
function panel(role: string, submit: (event: Event) => void, content: TemplateResult): TemplateResult {
  // `novalidate` turns off the browser's own checks, so an empty field does not stop the submit
  // handler from being called.
  return html`<div role="tabpanel" id="${role}Form" aria-labelledby="${role}Tab">
    <form class="form" method="dialog" novalidate @submit=${submit}>${content}</form>
  </div>`;
}

function otpForm(view: LoginView): TemplateResult {
  return panel(
    'candidate',
    view.GenerateOtp,
    html`
    <p class="small soft">${translateText('You received both IDs from HR. The one-time password is sent to your registered mobile number.')}</p>
    ${field({ id: 'subscriptionid', label: 'Subscription ID', value: view.knownIds?.subscription })}
    ${field({ id: 'applicantid', label: 'Applicant ID', value: view.knownIds?.applicant })}
    <button class="button wide generate_otp_h">${translateText('OTP')}</button>`,
  );
}

/**
 * A function, so that each render reads what is stored at that time.
 */
const lastCompany = () => decryptLocalStorage('SubscriptionName') ?? '';

/**
 * Asks for no applicant ID, only for the company and the PIN. The company known from this session
 * comes first, then the stored one. `||` lets an empty ID fall back as well, which `??` would not.
 * The two links below share one handler, so only the clicked button tells setting from resetting.
 */
function quickPinForm(view: LoginView): TemplateResult {
  return panel(
    'candidate',
    view.loginWithQP,
    html`
    ${field({ id: 'subscriptioncode', label: 'Subscription ID', value: view.knownIds?.subscription || lastCompany() })}
    <div class="pin_entry">
      <p>${translateText('Enter your quick pin')}</p>
      ${pinDots('qp_container_h')} ${pinPad(view, translateText('Login'))}
    </div>
    <div class="login_links">
      <button type="button" class="link-button" id="setQpId" @click=${view.openSetQpForm}>
        ${translateText('Set Quick PIN')}
      </button>
      <button type="button" class="link-button" id="resQpId" @click=${view.openSetQpForm}>
        ${translateText('Forgot Quick PIN?')}
      </button>
    </div>`,
  );
}

/**
 * Unlike the candidate forms, this one prefills nothing itself. The `autocomplete` values let the
 * browser or a password manager do so.
 */
function employerForm(view: LoginView): TemplateResult {
  // Being of type `button`, it does not submit the form when clicked. Both icons are in the
  // markup, and a render describes the password as hidden, so the handler has to update the
  // button.
  const showPassword = html`<button type="button" class="icon-button show_password_h" aria-label=${translateText('Show password')}
    aria-pressed="false" @click=${view.showHidePassword}>
    <span class="eye">${icon(eye)}</span><span class="eye_off">${icon(eyeOff)}</span>
  </button>`;
  return panel(
    'employer',
    view.doLogin,
    html`
    ${field({ id: 'companyCode', label: 'Company Code', autocomplete: 'organization' })}
    ${field({ id: 'employeeCode', label: 'Employee Code', autocomplete: 'username' })}
    ${field({
      id: 'employeepassword',
      label: 'Password',
      type: 'password',
      autocomplete: 'current-password',
      control: showPassword,
    })}
    <button class="button wide">${translateText('Login')}</button>`,
  );
}

/** While a scan runs, a spinner replaces the link. */
function scanLink(view: LoginView): TemplateResult {
  // `scanRequisition` finds both elements by their IDs to bring back the link and hide the
  // spinner, so the IDs must stay the same in both places. The flag keeps the spinner visible if
  // the screen is rendered during a scan.
  return html`<p class="login_scan" id="regBtnContainer">
      ${translateText('New user?')}
      <button type="button" class="link-button" id="userRegistration" @click=${view.doUserRegistration}>
        ${translateText('Click here to scan QR code')}
      </button>
    </p>
    <div class="login_scan" id="qrspinnercontainer" ?hidden=${!sessionVars.isQrScanActive}>${loadingIndicator()}</div>`;
}
