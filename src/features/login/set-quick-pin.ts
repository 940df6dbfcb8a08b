// Sets this device's quick PIN: candidates verify their identity with a one-time password, then enter the PIN twice.
import { html } from 'lit-html';
import { App, app } from '../../app/app';
import { closePopup } from '../../app/events';
import { moveFocus } from '../../app/focus';
import { showAlert, toastAlert } from '../../app/notices';
import { showPopup } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { device } from '../../device/device';
import { setVisible } from '../../screen/dom';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import { Region } from '../../screen/region';
import { type Markup, View } from '../../screen/view';
import { endPreviousSession } from '../../service/session/changeover';
import { micro } from '../../service/wire/frames';
import { isRefusal, type RequestError } from '../../service/wire/http';
import { setServerUrl } from '../../service/wire/servers';
import { ContentLayout } from '../../shell/content-layout';
import logo from '../../shell/logo.svg?raw';
import { codeRequest, codeVerification, otpFlows, startResendOtpTimer } from '../../shell/read-otp';
import { field, fieldValue, markEmptyFields } from './fields';
import { acceptKeyboard, PinChoice, pinDots, pinPad, pressedKey, showDots } from './pin-entry';
import { pinDevice } from './quick-pin';

/** The applicant, with the one-time password that verified them. */
interface Proof {
  subscriptionName: string;
  obApplicantId: string;
  verificationCode: string;
}

/** The service cannot be asked whether the PIN was set, and the one-time password cannot be used again. */
function alertLostReply(): void {
  const text = translateText(
    'The connection was lost. Your quick PIN may have been set, so please try to log in with it.',
  );
  showAlert({ text }, { callBack: redirectBackToLogin });
}

const redirectBackToLogin = () => navigate('user_login');

const page = (content: Markup) => html`<div class="login">
  <header class="login_brand">${icon(logo)}</header>
  <section class="login_card card">
    ${content}
    <button type="button" class="link-button" id="backToLogin" @click=${redirectBackToLogin}>
      ${translateText('Back to login')}
    </button>
  </section>
</div>`;

/**
 * Leads through two steps in two regions: the credentials in `content`, then the PIN in
 * `content0`, which stays hidden until the one-time password is verified.
 */
export class SetQuickPinLayout extends PageLayout {
  readonly content0 = new Region(() => this.find('.content_wrapper_enter_quick_pin_h'));

  constructor() {
    super();
    // Runs when the page is created, before `init` shows the view that sends the first request.
    endPreviousSession();
  }

  override template(): Markup {
    return html`<div class="content_wrapper_h content_wrapper_set_quick_pin_h"></div>
      <div class="content_wrapper_enter_quick_pin_h" hidden></div>`;
  }

  protected override regions(): Region[] {
    return [this.content, this.content0];
  }

  override init(): void {
    const credentials = new SetQuickPinView({ onVerified: (proof) => this.#choosePin(proof) });
    App.views.setQuickPinView = credentials;
    this.content.show(credentials);
  }

  /**
   * The proof reaches the PIN view only through its options. That view sends it again together
   * with the PIN.
   */
  #choosePin(proof: Proof): void {
    const pinView = new QuickPinView(proof);
    App.views.quickPinView = pinView;
    setVisible('.content_wrapper_set_quick_pin_h', false, this.el);
    this.content0.show(pinView);
    setVisible('.content_wrapper_enter_quick_pin_h', true, this.el);
    // Comes last because a hidden element cannot take the focus, and the button exists only once
    // the view is shown.
    moveFocus(pinView.find('.pin_pad button'));
  }
}

/**
 * The first step. Submitting the form requests a one-time password and opens the popup for it. The
 * popup comes back to this view through `otpFlows`, and a verified password is passed on to
 * `onVerified`.
 */
export class SetQuickPinView extends View<{ onVerified?: (proof: Proof) => void }> {
  /**
   * The IDs for which the latest password was requested. Verification uses these and not the
   * fields, whose content may have changed since.
   */
  #applicant = { subscriptionName: '', obApplicantId: '' };
  /**
   * Field initialisers run before the constructor's statements after `super`, so this is read
   * before the constructor deletes the original.
   */
  readonly #knownIds = sessionVars.knownIds;

  constructor(options: { onVerified?: (proof: Proof) => void } = {}) {
    super(options);
    // The IDs prefill one form only. `generateQpOtp` later stores new ones for the login screen.
    delete sessionVars.knownIds;
    // Each new view replaces this entry, so the popup works with the latest one. The arrow
    // functions keep `this` bound to the view.
    otpFlows.setQuickPinLayout = {
      submit: (popup, code) => this.submitOtp(popup, code),
      // Sends the whole request again with the current content of the fields. There is no event
      // then, which is why that parameter is optional.
      resend: () => this.generateQpOtp(),
    };
  }

  override template(): Markup {
    // Without a configuration, or with any mode other than 'reset', the heading says 'set'.
    const purpose = sessionVars.qpConfig?.mode === 'reset' ? 'reset' : 'set';
    return page(html`<h1>${translateText(`Please enter your credentials to ${purpose} Quick PIN`)}</h1>
      <form class="form" novalidate @submit=${this.generateQpOtp}>
        ${field({ id: 'subscriptioncode', label: 'Subscription ID', value: sessionVars.subsCode })}
        ${field({ id: 'applicantcode', label: 'Applicant ID', value: this.#knownIds?.applicant })}
        <button class="button wide" id="generateQp">${translateText('OTP')}</button>
      </form>`);
  }

  async generateQpOtp(event?: Event): Promise<void> {
    event?.preventDefault();
    const subscriptionName = fieldValue(this, 'subscriptioncode');
    const obApplicantId = fieldValue(this, 'applicantcode');
    // One alert at a time: if both fields are empty, it asks for the subscription first.
    if (!subscriptionName || !obApplicantId) {
      showAlert(subscriptionName ? 'enterApplicantCode' : 'enterSubscriptionCode');
      return markEmptyFields(this);
    }
    sessionVars.SubscriptionName = subscriptionName;
    // Prefills the login. Without the applicant ID, because somebody else may set the next PIN.
    sessionVars.knownIds = { subscription: subscriptionName, applicant: '' };
    // Takes no argument: the company just stored in `sessionVars` selects the server. It therefore
    // has to run after that assignment and before the request.
    setServerUrl();
    this.#applicant = { subscriptionName, obApplicantId };
    const request = { ...this.#applicant, ...pinDevice() };
    // Without a reply the popup stays closed and no resend timer starts.
    if (!(await micro('GenerateQuickPinOTP', request, { view: this, ...codeRequest }))) return;
    showPopup('readOtpView');
    startResendOtpTimer();
    if (device.kind === 'iOS') device.keyboard?.shrinkView(true);
  }

  async submitOtp(popup: View, verificationCode: string): Promise<void> {
    // The password is kept with the IDs because `SetQuickPin` has to send it once more.
    const proof = { ...this.#applicant, verificationCode };
    const request = { ...proof, ...pinDevice(), source: 'mobile' as const };
    if (!(await micro('VerifyQuickPinOTP', request, codeVerification(popup)))) return;
    closePopup();
    toastAlert(translateText('OTP verified successfully.'), 4000);
    this.options.onVerified?.(proof);
  }
}

/**
 * The second step. Each key changes `#choice`, from which the dots are drawn anew, and the PIN is
 * sent as soon as its confirmation is complete. The options are partial because the view can be
 * created without a proof. Missing values are then sent as empty strings.
 */
export class QuickPinView extends View<Partial<Proof>> {
  #choice = new PinChoice();

  constructor(options: Partial<Proof> = {}) {
    super(options);
    acceptKeyboard(this);
  }

  override template(): Markup {
    return page(html`<h1>${translateText('Set your quick pin')}</h1>
      <div class="pin_entry">
        ${pinDots('qp_container_h')}
        <div id="confirmQPSection" hidden>
          <p role="status">${translateText('Verify pin')}</p>
          ${pinDots('qp_v_container_h')}
        </div>
        ${pinPad(this, translateText('Save'))}
      </div>`);
  }

  /**
   * Each render starts with an empty choice. `#tellFailure` relies on this to have the PIN entered
   * afresh.
   */
  protected override onRender(): void {
    this.#choice = new PinChoice();
  }

  qpAction(event: Event): void {
    const key = pressedKey(event);
    // Submits without changing the entry. `setQuickPin` itself checks whether the PIN is
    // confirmed.
    if (key === 'login') return void this.setQuickPin();
    // Only adding a digit can complete the entry, so removing one never sends anything.
    let complete = false;
    if (key === 'back_space') this.#choice.remove();
    else if (key) complete = this.#choice.add(key);
    const { pin, confirmation } = this.#choice;
    showDots(this, 'qp_container_h', pin.value);
    showDots(this, 'qp_v_container_h', confirmation.value, pin.value);
    // Appears once the first entry is complete, and disappears again if it no longer is.
    setVisible('#confirmQPSection', pin.complete, this.el);
    if (complete) void this.setQuickPin();
  }

  async setQuickPin(): Promise<void> {
    const { pin, confirmation, confirmed } = this.#choice;
    // An unconfirmed PIN is not sent. Only the confirmation is rejected here, not the first entry.
    if (!confirmed) {
      confirmation.reject();
      return void showAlert('matchPin');
    }
    const { subscriptionName = '', obApplicantId = '', verificationCode = '' } = this.options;
    const reply = await micro(
      'SetQuickPin',
      {
        subscriptionName,
        obApplicantId,
        ...pinDevice(),
        source: 'mobile',
        verificationCode,
        quickPin: pin.value,
        confirmQuickPin: confirmation.value,
      },
      {
        view: this,
        ...codeRequest,
        // Has to follow the spread, because it replaces the `failed` of `codeRequest`.
        failed: (error) => this.#tellFailure(error),
      },
    );
    // `#tellFailure` has already dealt with a failed request.
    if (!reply) return;
    const text = reply.message || settings.messageSubject.qpSetSuccess;
    showAlert({ text }, { callBack: redirectBackToLogin });
  }

  /**
   * Tells three cases apart. Without a status no answer has arrived, so the PIN may or may not be
   * set, and the user is sent to the login to try it. An error that is not a refusal is handled as
   * for any other code request. After a refusal, both entries start again.
   */
  #tellFailure(error: RequestError): void {
    if (!error.status) return alertLostReply();
    if (!isRefusal(error)) return codeRequest.failed(error);
    // Clears the choice through `onRender`, before the alert appears.
    this.render();
    showAlert(error.reason ? { text: error.reason } : 'qpSetFail');
  }
}

// Importing this module registers its pages and views, so it has to be loaded before they are
// looked up by name.
app.pages.setQuickPinLayout = SetQuickPinLayout;
app.views.setQuickPinView = SetQuickPinView;
app.views.quickPinView = QuickPinView;
app.pages.devLayout = class extends ContentLayout {
  override view = 'quickPinView';
};
