// Applicants verify their mobile number or e-mail address with a one-time password. This protects the data
// of an earlier application with the same contact.
import './recruitment.css';
import { html, nothing } from 'lit-html';
import shield from 'lucide-static/icons/shield-check.svg?raw';
import { app } from '../../app/app';
import { closePopup } from '../../app/events';
import { showAlert } from '../../app/notices';
import { isApplicant, isLoggedIn } from '../../app/person';
import { showPopup } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { Contact } from '../../contracts/recruitment';
import { device } from '../../device/device';
import { scrollToTop } from '../../screen/dom';
import { icon } from '../../screen/icon';
import { PageLayout } from '../../screen/layout';
import type { Markup, View } from '../../screen/view';
import { playerId } from '../../service/phone/push';
import { isCodeValid, saveApplication } from '../../service/session/saved-application';
import { isRefusal, type RequestError } from '../../service/wire/http';
import { applicantId, currentJob, recruitmentCall } from '../../service/wire/recruitment';
import {
  codeRequest,
  codeVerification,
  markNotSent,
  otpFlows,
  startResendOtpTimer,
} from '../../shell/read-otp';
import { beginApplicant, checkContact, hasApplied, hasJob, leaveWithoutJob, logInAgain } from './applicant';
import { contactFault, contactOf } from './contact';
import { ContactFields } from './contact-fields';
import { loginIds } from './own-login';
import { savedProgress, saveProgress } from './saved-progress';
import { isSubmitted } from './submission';

const sessionEnded = 'Your session has ended. Enter the same contact to continue where you left off.';

/**
 * The form leads to a code in submitHandler, which keeps the contact and the token. The popup
 * passes the entered code to submitOtp, and after that showCandidateForm loads the job's questions
 * and opens the application. Applicants who have already applied stay here and see their current
 * application.
 */
export class CandidateVerificationLayout extends PageLayout {
  readonly #fields = new ContactFields();
  /**
   * The contact for which a code was last requested, which may differ from what is in the fields
   * now. While it is undefined, submitOtp and generateOtp do nothing.
   */
  #contact?: Contact;
  #otpToken = '';

  constructor(options = {}) {
    super(options);
    if (!hasJob()) this.later(0, leaveWithoutJob);
    // Phones may reload the page at any time.
    saveApplication();
    this.#restoreSentCode();
    // Each new page replaces these handlers, so the popup reaches the latest one. The arrow
    // functions keep `this` bound to it.
    otpFlows.candidateVerificationLayout = {
      submit: (popup, code) => this.submitOtp(popup, code),
      resend: (popup) => this.generateOtp(popup),
    };
  }

  /** Phones may reload the page while the applicant looks up the code in another app. */
  #restoreSentCode(): void {
    // The saved code is taken out of the session as it is read, so it reopens the popup once at
    // most. Verified applicants and codes that are no longer valid get the plain form.
    const { codeSent } = sessionVars.mRecruitment ?? {};
    delete sessionVars.mRecruitment?.codeSent;
    if (isApplicant() || !isCodeValid(codeSent)) return;
    // Contact and token are restored together, because submitOtp sends both with the code.
    this.#contact = codeSent.to;
    this.#otpToken = codeSent.token;
    this.later(0, openCodePopup);
  }

  override template(): Markup {
    const { config: { jobTitle } = {}, hasEnded } = sessionVars.mRecruitment ?? {};
    return html`<div class="page narrow">
      ${isApplicant() ? this.#currentApplication() : nothing}
      <form class="card form" novalidate @submit=${this.submit}>
        <span class="emblem large">${icon(shield)}</span>
        <div>
          <h2>${translateText('How can we reach you?')}</h2>
          ${jobTitle ? html`<p class="soft">${jobTitle}</p>` : nothing}
        </div>
        ${hasEnded ? html`<p><b>${translateText(sessionEnded)}</b></p>` : nothing}
        <p>${translateText('Enter your mobile number or your email. We will send you a one-time password.')}</p>
        ${this.#fields.show(this.#contact)}
        <button class="button wide ${isApplicant() ? 'quiet' : ''}">${translateText('Submit')}</button>
      </form>
    </div>`;
  }

  /** For applicants who come back here after verifying their contact. */
  #currentApplication(): Markup {
    const { mobile, email, countryCode } = currentUser()?.attributes ?? {};
    const applied = hasApplied();
    // Only shown if the applicant has not applied. It separates a submission without a reply from
    // an application that is still being filled in.
    const state = isSubmitted()
      ? 'Your application may not have been received yet'
      : 'Your application is not complete yet';
    // The number stays left to right, so that its plus sign remains in front in languages written
    // from right to left.
    return html`<div class="verification_under_way">
      <section class="card">
        <h2>${translateText(applied ? 'You have applied' : state)}</h2>
        <p dir="ltr">${mobile ? `+${countryCode} ${mobile}` : email}</p>
        ${loginIds(savedProgress().applied)}
        <button type="button" class="button wide" @click=${this.continueApplication}>
          ${translateText(applied ? 'Application Status' : 'Go on')}
        </button>
      </section>
      <p class="verification_or">${translateText('Or apply with another contact')}</p>
    </div>`;
  }

  override init(): void {
    if (device.kind === 'iOS') device.keyboard?.shrinkView(true);
  }

  /**
   * Whoever has applied does not get back into the form, but goes to the status, or to the login
   * if there is no session. For others, questions that are already loaded open at once, and only
   * missing ones are requested.
   */
  continueApplication(): void {
    if (hasApplied() && isLoggedIn()) navigate('candidateStageStatus');
    else if (hasApplied()) logInAgain();
    else if (sessionVars.mRecruitment?.candidateApplicationData) openApplication();
    else void this.showCandidateForm(applicantId());
  }

  submit(event: Event): void {
    // Otherwise the browser would submit the form itself and reload the page.
    event.preventDefault();
    void this.submitHandler();
  }

  async submitHandler(): Promise<void> {
    const entry = this.#fields.read();
    const fault = contactFault(entry);
    if (fault) {
      this.#fields.showFault(fault);
      return void showAlert({ text: fault.text });
    }
    const contact = contactOf(entry);
    // Comparing as text needs the same order of keys, which holds because contactOf has built
    // both, also the one restored from a sent code. Equality does not prove that the contact is
    // verified, so isApplicant is asked too.
    const isVerified = JSON.stringify(contact) === JSON.stringify(this.#contact);
    // The contact is verified and only the job's questions could not be loaded, so skip the one-time password.
    if (isVerified && isApplicant()) return this.showCandidateForm(applicantId());
    beginApplicant(contact);
    // The card belongs to the previous contact. It is removed by hand because nothing is rendered
    // at this point.
    this.find('.verification_under_way')?.remove();
    this.#contact = contact;
    const reply = await checkContact(contact, { view: this });
    if (!reply) return;
    // A reply without an ID gives an empty string instead of the text "undefined", and one without
    // a token keeps the previous token.
    const { obApplicantId = '', oTPToken = this.#otpToken } = reply.data ?? {};
    currentUser()?.set({ obApplicantId: String(obApplicantId) });
    this.#otpToken = oTPToken;
    // Saved before the popup opens, so that a reload can bring it back. The time is needed to
    // judge later whether the code is still valid.
    saveApplication({ codeSent: { to: contact, token: oTPToken, at: Date.now() } });
    openCodePopup();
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
      codeVerification(popup),
    );
    if (!reply) return;
    // Set before the session is saved and before the progress is read, which is only possible for
    // a verified contact.
    if (sessionVars.mRecruitment) sessionVars.mRecruitment.contactVerified = true;
    closePopup();
    // The code cannot be used again after a reload.
    saveApplication();
    if (!hasApplied()) {
      // An empty ID becomes undefined, which JSON leaves out, so it removes an older ID from the
      // progress.
      saveProgress({ latestId: applicantId() || undefined });
      return this.showCandidateForm(applicantId());
    }
    // For those who have applied, the form is emptied and the card with their application appears
    // above it, hence the scrolling.
    this.#contact = undefined;
    this.render();
    scrollToTop();
  }

  /** Resends the code. The token of the first request stays valid. */
  async generateOtp(popup: View): Promise<void> {
    if (!this.#contact) return;
    // `failed` has to follow the spread to replace the handler in codeRequest, which tellNotSent
    // still calls for errors other than refusals.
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
      { view: popup, ...codeRequest, failed: (error) => tellNotSent(popup, error) },
    );
    if (reply) openCodePopup();
  }

  /** Loads the job's questions and opens the application. */
  async showCandidateForm(obApplicantId: string): Promise<void> {
    const reply = await recruitmentCall(
      'AttributesByRequisitionId',
      { ...currentJob(), obApplicantId },
      { view: this },
    );
    if (!reply) return;
    const { data } = reply;
    // An empty object counts as no questions. Nothing is stored and the page stays open, so the
    // applicant can try again.
    if (!data || !Object.keys(data).length) {
      return void showAlert({ text: translateText('Attributes not found for this job description.') });
    }
    // Stored before navigating, because openApplication passes no data along.
    if (sessionVars.mRecruitment) sessionVars.mRecruitment.candidateApplicationData = data;
    saveApplication();
    openApplication();
  }
}

/** Replaces this page in the history, so that going back leads to the job. */
const openApplication = () => navigate('candidateApplication', { replace: true });

function tellNotSent(popup: View, error: RequestError): void {
  if (isRefusal(error)) markNotSent(popup, error.reason);
  else codeRequest.failed(error);
}

/**
 * The first code, a resent one and a restored one all come through here, so the timer for
 * resending starts anew each time.
 */
function openCodePopup(): void {
  showPopup('readOtpView');
  startResendOtpTimer();
}

app.pages.candidateVerificationLayout = CandidateVerificationLayout;
