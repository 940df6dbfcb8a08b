// Before applying, somebody proves a mobile number or an e-mail address with a one-time password. Without that nobody
// sees, or changes, what is known of an applicant.
import './recruitment.css';
import { html, nothing } from 'lit-html';
import shield from 'lucide-static/icons/shield-check.svg?raw';
import { app } from '../../app/app';
import { closePopup } from '../../app/events';
import { showAlert } from '../../app/notices';
import { showPopup } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { Contact } from '../../contracts/recruitment';
import { device } from '../../device/device';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import type { Markup, View } from '../../screen/view';
import { playerId } from '../../service/phone/push';
import { isOnItsWay, keepApplication } from '../../service/session/application';
import { applicantId, currentJob, recruitmentCall } from '../../service/wire/recruitment';
import {
  markCodeRejected,
  markNotSent,
  markReplyLost,
  otpFlows,
  startResendOtpTimer,
} from '../../shell/read-otp';
import { beginApplicant, hasApplied, hasJob, leaveWithoutJob, logInAgain } from './applicant';
import { contactFault, contactOf } from './contact';
import { ContactFields } from './contact-fields';
import { loginIds } from './own-login';
import { waiting } from './waiting';

const again = 'Your session has ended. With the same contact you go on where you were.';

/** A code that has arrived still counts when something else fails. */
const keepCode = { keepPopup: true };

export class CandidateVerificationLayout extends PageLayout {
  readonly #fields = new ContactFields();
  #contact?: Contact;
  #otpToken = '';

  constructor(options = {}) {
    super(options);
    if (!hasJob()) this.later(0, leaveWithoutJob);
    // The page may be loaded again.
    keepApplication();
    this.#takeUpCode();
    otpFlows.candidateVerificationLayout = {
      submit: (popup, code) => this.submitOtp(popup, code),
      resend: (popup) => this.generateOtp(popup),
    };
  }

  /** Whoever looks a code up in another application may find this page loaded again. */
  #takeUpCode(): void {
    const { codeSent, contactVerified } = sessionVars.mRecruitment ?? {};
    delete sessionVars.mRecruitment?.codeSent;
    if (contactVerified || !isOnItsWay(codeSent)) return;
    this.#contact = codeSent.to;
    this.#otpToken = codeSent.token;
    this.later(0, askForCode);
  }

  override template(): Markup {
    const { config: { jobTitle } = {}, contactVerified, hasEnded } = sessionVars.mRecruitment ?? {};
    return html`<div class="page narrow">
      ${contactVerified ? this.#underWay() : nothing}
      <form class="card form" novalidate @submit=${this.submit}>
        <span class="emblem large">${icon(shield)}</span>
        <div>
          <h2>${translateText('How can we reach you?')}</h2>
          ${jobTitle ? html`<p class="soft">${jobTitle}</p>` : nothing}
        </div>
        ${hasEnded ? html`<p><b>${translateText(again)}</b></p>` : nothing}
        <p>${translateText('Enter your mobile number or your email. We send you a one-time password.')}</p>
        ${this.#fields.show(this.#contact)}
        <button class="button wide ${contactVerified ? 'quiet' : ''}">${translateText('Submit')}</button>
      </form>
    </div>`;
  }

  /** For somebody who looked at the job again. */
  #underWay(): Markup {
    const { mobile, email, countryCode } = currentUser()?.attributes ?? {};
    const applied = hasApplied();
    return html`<div class="verification_under_way">
      <section class="card">
        <h2>${translateText(applied ? 'You have applied' : 'Your application is under way')}</h2>
        <p dir="ltr">${mobile ? `+${countryCode} ${mobile}` : email}</p>
        ${loginIds(waiting().applied)}
        <button type="button" class="button wide" @click=${this.goOn}>
          ${translateText(applied ? 'Application Status' : 'Go on')}
        </button>
      </section>
      <p class="verification_or">${translateText('Or apply with another contact')}</p>
    </div>`;
  }

  override init(): void {
    if (device.kind === 'iOS') device.keyboard?.shrinkView(true);
  }

  goOn(): void {
    const { applied, candidateApplicationData } = sessionVars.mRecruitment ?? {};
    if (applied) navigate('candidateStageStatus');
    else if (hasApplied()) logInAgain();
    else if (candidateApplicationData) openApplication();
    else void this.showCandidateForm(applicantId());
  }

  submit(event: Event): void {
    event.preventDefault();
    void this.submitHandler();
  }

  async submitHandler(): Promise<void> {
    const entry = this.#fields.read();
    const fault = contactFault(entry);
    if (fault) {
      this.#fields.tell(fault);
      return void showAlert({ text: fault.text });
    }
    const contact = contactOf(entry);
    const isProved = JSON.stringify(contact) === JSON.stringify(this.#contact);
    // Only what the job asks could not be fetched: no other password is needed for that.
    if (isProved && sessionVars.mRecruitment?.contactVerified) return this.showCandidateForm(applicantId());
    beginApplicant(contact);
    this.find('.verification_under_way')?.remove();
    this.#contact = contact;
    const { mobileNumber, emailId, countryCode, isMobile } = contact;
    const reply = await recruitmentCall(
      'CheckCandidateDetails',
      { ...currentJob(), mobileNumber, emailId, velkId: '', countryCode, isMobile },
      { view: this },
    );
    if (!reply) return;
    const { obApplicantId = '', oTPToken = this.#otpToken } = reply.data ?? {};
    currentUser()?.set({ obApplicantId });
    this.#otpToken = oTPToken;
    if (!reply.code) return void showAlert('somethingwentwrong');
    keepApplication({ codeSent: { to: contact, token: oTPToken, at: Date.now() } });
    askForCode();
  }

  async submitOtp(popup: View, verificationCode: string): Promise<void> {
    if (!this.#contact) return;
    const reply = await recruitmentCall(
      'VerifyOTP',
      {
        subscriptionName: currentJob().subscriptionName,
        obApplicantId: applicantId(),
        verificationCode,
        deviceId: playerId(),
        applicationVersion: settings.applicationVersion,
        ...this.#contact,
        velkId: '',
        otpToken: this.#otpToken,
      },
      {
        view: popup,
        ...inPopup,
        failed: ({ status }) => (status ? inPopup.failed() : markReplyLost(popup)),
        keepRefusal: true,
      },
    );
    if (!reply) return;
    if (!reply.code) return markCodeRejected(popup);
    if (sessionVars.mRecruitment) sessionVars.mRecruitment.contactVerified = true;
    closePopup();
    if (!hasApplied()) return this.showCandidateForm(applicantId());
    keepApplication();
    this.#contact = undefined;
    this.render();
    scrollTo(0, 0);
  }

  /** The token of the first check stays good. */
  async generateOtp(popup: View): Promise<void> {
    if (!this.#contact) return;
    const reply = await recruitmentCall(
      'GenerateOTP',
      {
        subscriptionName: currentJob().subscriptionName,
        obApplicantId: applicantId(),
        deviceId: playerId(),
        applicationVersion: settings.applicationVersion,
        deviceType: '',
        ...this.#contact,
      },
      { view: popup, ...inPopup, keepRefusal: true },
    );
    if (reply?.code) askForCode();
    else if (reply) markNotSent(popup, reply.message);
  }

  /** What the job asks; with it the application opens. */
  async showCandidateForm(obApplicantId: string): Promise<void> {
    const reply = await recruitmentCall(
      'AttributesByRequisitionId',
      { ...currentJob(), obApplicantId },
      { view: this },
    );
    if (!reply) return;
    const { data } = reply;
    if (!data || !Object.keys(data).length) {
      return void showAlert({ text: translateText('Attributes not found for this job description.') });
    }
    if (sessionVars.mRecruitment) sessionVars.mRecruitment.candidateApplicationData = data;
    keepApplication();
    openApplication();
  }
}

/** A step back from there leads to the job, not to another one-time password. */
const openApplication = () => navigate('candidateApplication', { replace: true });

/** The popup shows that it waits, and stays whatever comes. */
const inPopup = {
  loader: false,
  offline: () => showAlert('netErr', keepCode),
  failed: () => showAlert('somethingwentwrong', keepCode),
};

function askForCode(): void {
  showPopup('readOtpView');
  startResendOtpTimer();
}

app.pages.candidateVerificationLayout = CandidateVerificationLayout;
