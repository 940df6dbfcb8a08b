// The login screen with its two role tabs. This class only connects the controls to the modules that do the work; those
// that few candidates need are loaded on demand.
import { loadPage } from '../../app/pages';
import { showLoader } from '../../app/popups';
import { type Role, sessionVars } from '../../app/session';
import { newUser } from '../../app/user';
import { settings } from '../../config/settings';
import { device } from '../../device/device';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { showMissingFileAlert } from '../../service/new-release';
import { chooseRole } from '../../service/session/identity';
import { tracker } from '../../service/wire/analytics';
import { otpFlows } from '../../shell/read-otp';
import { generateOtp, submitOtp } from './otp';
import { acceptKeyboard, PinEntry } from './pin-entry';
import { loginWithQP, openSetQpForm, pressKey } from './quick-pin';
import { loginTemplate } from './templates';

export class LoginView extends LiveView {
  /**
   * Field initialisers run before the rest of the constructor, so the IDs are saved here before
   * sessionVars loses them.
   */
  readonly knownIds = sessionVars.knownIds;
  #pin = new PinEntry();
  #role: Role = sessionVars.returning ?? 'candidate';

  constructor() {
    super();
    sessionVars.userLogout = true;
    delete sessionVars.knownIds;
    sessionVars.qpConfig = {};
    newUser();
    tracker.pageView(sessionVars.currentPage ?? '', 'OnBoarding Login Screen', 'Mobile');
    acceptKeyboard(this);
    // The flow is registered under this page's name and bound to this view. Resending goes through
    // generateOtp again, so it reads and checks the IDs in the form once more.
    otpFlows.userLogin = {
      submit: submitOtp,
      resend: () => generateOtp(this),
      cancelled: () => this.#reset(),
    };
  }

  override template(): Markup {
    return loginTemplate(this);
  }

  /**
   * A render discards the digits typed so far, while the role is kept in #role and applied again
   * to the new tabs and forms.
   */
  protected override onRender(): void {
    this.#pin = new PinEntry();
    this.#showRole(this.#role);
    if (settings.isMultilingual) void import('./language').then(({ showLanguages }) => showLanguages(this));
    if (device.kind === 'iOS') device.keyboard?.shrinkView(true);
  }

  /**
   * Once somebody picks a tab, the role remembered in the session no longer decides which tab a
   * later login screen opens with.
   */
  ChangeRoleBasedLoginScreen(event: Event): void {
    delete sessionVars.returning;
    this.#showRole((event.currentTarget as HTMLElement).dataset.role ?? '');
  }

  /**
   * Anything other than 'employer' counts as the candidate, including the empty text of a tab
   * without a role. Tabs and forms are paired by name: the role 'employer' shows #employerForm and
   * hides the other tab's form.
   */
  #showRole(role: string): void {
    const chosen: Role = role === 'employer' ? role : 'candidate';
    this.#role = chosen;
    chooseRole(chosen);
    for (const tab of this.findAll('[role=tab]')) {
      const active = tab.dataset.role === chosen;
      tab.setAttribute('aria-selected', String(active));
      const form = this.find(`#${tab.dataset.role}Form`);
      if (form) form.hidden = !active;
    }
  }

  showHidePassword(event: Event): void {
    const input = this.find<HTMLInputElement>('#employeepassword');
    if (input) this.showPassword(input.type === 'password', event.currentTarget as HTMLElement);
  }

  /**
   * Sets the field's type and the button's pressed state together so that they cannot disagree.
   * Callers without a click event can leave out the button, which is then looked up.
   */
  showPassword(shown: boolean, button = this.find('.show_password_h')): void {
    this.find('#employeepassword')?.setAttribute('type', shown ? 'text' : 'password');
    button?.setAttribute('aria-pressed', String(shown));
  }

  GenerateOtp(event: Event): void {
    event.preventDefault();
    void generateOtp(this);
  }

  loginWithQP(event: Event): void {
    event.preventDefault();
    // Hides a phone's keyboard, since the PIN is typed on the pad.
    this.find('.pin_pad button')?.focus();
    // Submitting the form without a PIN only moves the focus to the pad. The tick goes through
    // pressKey instead, which does show an alert for an empty PIN.
    if (this.#pin.value) void loginWithQP(this, this.#pin);
  }

  qpAction(event: Event): void {
    pressKey(this, this.#pin, event);
  }

  /** Empties the form, but for what the application has filled in. */
  #reset(): void {
    // The constructor removed the IDs from the session, so they are put back for the LoginView
    // that loadPage creates next.
    sessionVars.knownIds = this.knownIds;
    loadPage('userLogin');
  }

  /**
   * The known IDs go back into the session so that the form can be filled in again on return. Any
   * button other than the one with the ID setQpId means a reset.
   */
  openSetQpForm(event: Event): void {
    sessionVars.knownIds = this.knownIds;
    openSetQpForm(this, (event.currentTarget as HTMLElement).id === 'setQpId' ? 'set' : 'reset');
  }

  doLogin(event: Event): void {
    event.preventDefault();
    void onDemand(import('./employer'), ({ doLogin }) => doLogin(this));
  }

  doUserRegistration(): void {
    void onDemand(import('./scan'), ({ scanRequisition }) => scanRequisition(this));
  }
}

/** Runs a module that is loaded on demand, or tells the user that it could not be loaded. */
export async function onDemand<Module>(
  file: Promise<Module>,
  run: (module: Module) => unknown,
): Promise<void> {
  // The catch covers only the loading, so an error inside the module is not reported as a missing
  // file. The loader closes before the module runs, and its work is not awaited here.
  const loader = showLoader();
  const module = await file.catch(() => undefined);
  loader.close();
  if (module) run(module);
  else void showMissingFileAlert();
}
