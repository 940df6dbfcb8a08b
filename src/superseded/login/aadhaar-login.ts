// The former login with a one-time password from the Aadhaar service and a PIN code (postcode). It uses the
// current login screen. Other operations of the former login are attached to its view.
import { html } from 'lit-html';
import { app } from '../../app/app';
import { closePopup } from '../../app/events';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { device, isPhone } from '../../device/device';
import { LoginLayout } from '../../features/login/login-layout';
import { LoginView } from '../../features/login/login-view';
import { openCodePopup, storeIds } from '../../features/login/otp';
import { beginCandidateSession } from '../../features/login/session-set-up';
import { normaliseCode } from '../../lib/texts';
import { inputValue } from '../../screen/dom';
import type { Markup, View } from '../../screen/view';
import { playerId } from '../../service/phone/push';
import { encryptLocalStorage } from '../../service/session/storage';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic } from '../../service/wire/frames';
import { isRefusal, type RequestError } from '../../service/wire/http';
import { codeRequest, codeVerification, otpFlows, ReadOtpView } from '../../shell/read-otp';
import { getApplicantInfo, getApplicantInfoWithOtp, SaveAuthenticationDetails } from './applicant-info';
import { setServerUrl, setServerUrl_EmployerLogin } from './servers';

const name = 'earlier/userLogin';

export class EarlierLoginView extends LoginView {
  readonly getApplicantInfo = getApplicantInfo;
  readonly getApplicantInfoWithOtp = getApplicantInfoWithOtp;
  readonly SaveAuthenticationDetails = SaveAuthenticationDetails;
  readonly setServerUrl = setServerUrl;
  readonly setServerUrl_EmployerLogin = setServerUrl_EmployerLogin;

  constructor() {
    super();
    otpFlows[name] = { submit: verifyAadhaarOtp, resend: () => this.generateAadhaarOtp() };
  }

  override GenerateOtp(event: Event): void {
    event.preventDefault();
    void this.generateAadhaarOtp();
  }

  async generateAadhaarOtp(): Promise<void> {
    if (!storeIds(this)) return;
    const failed = (error: RequestError) => ajaxErrorCall(error, {}, 'AadhaarOTPFailed');
    if (await classic('GenerateAadharOtp', {}, { view: this, ...codeRequest, failed }))
      openCodePopup('readAadhaarOtpView');
  }
}

async function verifyAadhaarOtp(popup: View, VerificationCode: string): Promise<void> {
  const { SubscriptionName = '', ApplicantId = '' } = sessionVars;
  const reply = await classic(
    'VerifyAadharOTP',
    {
      VerificationCode,
      PinCode: normaliseCode(inputValue('.readAadhaar_pincode_val_h', popup.el)),
      DeviceID: playerId(),
      DeviceType: isPhone() ? (device.information?.uuid ?? '') : '',
      ApplicationVersion: '',
    },
    {
      view: popup,
      ...codeRequest,
      failed(error) {
        if (isRefusal(error) && !error.isUncertain) ajaxErrorCall(error, {}, 'OTPNotValid');
        else codeVerification(popup).failed(error);
      },
    },
  );
  if (!reply) return;
  const { AuthToken } = reply.DataList?.[0] ?? {};
  closePopup();
  beginCandidateSession({ SubscriptionName, ApplicantId, AuthToken });
  // The menu shows it until the logout.
  encryptLocalStorage('AadhharLogin', true);
  await getApplicantInfo();
}

class ReadAadhaarOtpView extends ReadOtpView {
  protected override readonly codeLength = 6;

  protected override extraFields(): Markup {
    const label = translateText('Pin Code');
    return html`<input
      class="readAadhaar_pincode_val_h"
      aria-label=${label}
      placeholder=${label}
      inputmode="numeric"
      autocomplete="postal-code"
    />`;
  }
}

app.views.readAadhaarOtpView = ReadAadhaarOtpView;
app.views[name] = EarlierLoginView;
app.pages[name] = class extends LoginLayout {
  override readonly view = name;
};
