// The quick PIN for the login. Each applicant can set one per device, after entering a one-time password. It becomes
// invalid after too many wrong attempts.
import type { loginOperations, PinApplicant, PinDevice } from '../../src/contracts/login';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate } from '../data/candidates';
import { keyOf } from '../data/names';
import { findCandidate, findCompany, perStore } from '../data/store';
import { requestCode, useCode } from '../one-time-codes';
import { issueBearer, openSession } from '../sessions';

/**
 * The PINs of a company's applicants on one device. The login only sends the PIN, so it also identifies the applicant.
 */
interface Pins {
  /**
   * Keyed by the PIN, so two applicants cannot hold the same PIN on one device.
   */
  owners: Map<string, Candidate>;
  /**
   * Shared by the applicants of the company on this device, because a wrong PIN does not tell who
   * entered it.
   */
  attemptsLeft: number;
}

const wrongAttempts = 5;
const verificationLife = 10 * 60_000;

const devices = perStore(() => ({
  pins: new Map<string, Pins>(),
  /** Applicants who have entered a one-time password and can now set a PIN. */
  verifications: new Map<
    string,
    { candidate: Candidate; code: string; expires: number; attemptsLeft: number }
  >(),
}));

export const quickPinHandlers = {
  // First of three steps. VerifyQuickPinOTP has to accept the code before SetQuickPin can store a
  // PIN.
  GenerateQuickPinOTP(request, call) {
    const candidate = findApplicant(request, call);
    return requestCode(call, codeOwner(candidate))
      ? { code: 1, message: 'OTP has been sent' }
      : {
          code: 0,
          message: 'You have tried generating OTP more than 3 times. Please try again after 1 minute',
        };
  },

  VerifyQuickPinOTP(request, call) {
    const candidate = findApplicant(request, call);
    const code = request.verificationCode;
    if (!useCode(call, codeOwner(candidate), code)) return { code: 0, message: 'Entered OTP is invalid' };
    const verification = {
      candidate,
      code,
      expires: call.now + verificationLife,
      attemptsLeft: wrongAttempts,
    };
    // There is one pending verification per device and company, so a later one replaces that of
    // another applicant.
    devices(call.store).verifications.set(deviceKey(request), verification);
    return { code: 1, message: 'OTP verified' };
  },

  SetQuickPin(request, call) {
    const { pins, verifications } = devices(call.store);
    const { quickPin, confirmQuickPin, verificationCode } = request;
    const device = deviceKey(request);
    const candidate = findApplicant(request, call);
    const verification = verifications.get(device);
    // A missing verification also fails the first comparison, because undefined is not a
    // candidate, and the later reads are then skipped. The code must be sent again with the PIN
    // and is accepted for up to ten minutes after the verification.
    if (
      verification?.candidate !== candidate ||
      verification.code !== verificationCode ||
      verification.expires < call.now
    ) {
      return { code: 0, message: 'Please request a new OTP and try again' };
    }
    // Returns without touching the verification, so a typing mistake does not require a new
    // one-time password.
    if (!/^\d{4}$/.test(quickPin) || quickPin !== confirmQuickPin) {
      return { code: 0, message: 'Please enter the same four digits twice' };
    }
    const known = pins.get(device) ?? { owners: new Map<string, Candidate>(), attemptsLeft: wrongAttempts };
    const owner = known.owners.get(quickPin);
    if (owner && owner !== candidate) {
      // This reveals that another applicant uses the PIN, so limit the attempts.
      verification.attemptsLeft -= 1;
      // The fifth collision removes the verification, and the applicant needs a new one-time
      // password to go on.
      if (!verification.attemptsLeft) verifications.delete(device);
      return { code: 0, message: 'This quick pin cannot be used on this device. Please choose another one' };
    }
    // A verification is good for one PIN.
    verifications.delete(device);
    // Drops the applicant's previous PIN and keeps the others. If A has 1234 and B has 5678, then
    // after A chooses 4321 the map holds 5678 for B and 4321 for A, and 1234 no longer works.
    const others = [...known.owners].filter(([, person]) => person !== candidate);
    pins.set(device, {
      owners: new Map([...others, [quickPin, candidate]]),
      attemptsLeft: wrongAttempts,
    });
    return { code: 1, message: 'Quick pin has been set successfully' };
  },

  LoginWithQuickPin(request, { store, now }) {
    const pins = devices(store).pins.get(deviceKey(request));
    // Tested before the PIN is looked up, so after five wrong attempts in a row even a correct PIN
    // is refused. Setting a new PIN on the device restores the counter.
    if (pins && pins.attemptsLeft <= 0) {
      return { code: 0, message: 'Too many wrong attempts. Please set a new quick pin' };
    }
    const candidate = pins?.owners.get(request.quickPin);
    if (!pins || !candidate) {
      // A device without stored PINs has no counter, but gets the same message.
      if (pins) pins.attemptsLeft -= 1;
      return { code: 0, message: 'The quick pin is wrong or has not been set on this device' };
    }
    pins.attemptsLeft = wrongAttempts;
    // The PIN has identified the applicant, so company and candidate come from the map and not
    // from the request.
    const session = openSession(store, now, { company: candidate.company, candidate });
    const refreshToken = issueBearer(store, now, session);
    return { code: 1, data: { refreshToken, authToken: session.token, obApplicantId: candidate.id } };
  },
} satisfies Partial<Handlers<typeof loginOperations>>;

/**
 * The suffix keeps these codes apart from those of the normal login, which are filed under
 * keyOf(candidate) alone. A code requested for one purpose is therefore not filed under the other.
 */
const codeOwner = (candidate: Candidate) => `${keyOf(candidate)} quick pin`;

/** Devices without an id would share their PINs, so reject them. */
function deviceKey(device: PinDevice & { subscriptionName: string }): string {
  const { subscriptionName, deviceId, deviceManufacturerName, deviceOS } = device;
  if (!deviceId || deviceId === 'none') throw new Refusal('This device has no id, which a quick pin needs');
  // JSON keeps the four parts distinct even if one contains a separator character. The
  // subscription name is put in upper case, so its spelling does not lead to a second set of PINs,
  // whereas a different OS value does.
  return JSON.stringify([String(subscriptionName).toUpperCase(), deviceId, deviceManufacturerName, deviceOS]);
}

/**
 * An unknown company, an unknown applicant and a deactivated one get the same refusal. It is
 * thrown, so callers can rely on getting a candidate.
 */
function findApplicant({ subscriptionName, obApplicantId }: PinApplicant, { store }: Call): Candidate {
  const candidate = findCandidate(store, findCompany(store, subscriptionName), obApplicantId);
  if (!candidate || candidate.deactivated) {
    throw new Refusal('Please check the Subscription ID and the Applicant ID');
  }
  return candidate;
}
