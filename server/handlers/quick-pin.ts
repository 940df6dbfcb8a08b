// The quick PIN: one for each applicant and device, set after a one-time password, void after wrong attempts.
import type { loginOperations, PinApplicant, PinDevice } from '../../src/contracts/login';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate } from '../data/candidates';
import { keyOf } from '../data/names';
import { findCandidate, findCompany, perStore } from '../data/store';
import { requestCode, useCode } from '../one-time-codes';
import { issueBearer, openSession } from '../sessions';

/** What one company's applicants have set on a device. Whoever logs in names no applicant: the digits tell. */
interface Pins {
  owners: Map<string, Candidate>;
  attemptsLeft: number;
}

const wrongAttempts = 5;
const proofLife = 10 * 60_000;

const devices = perStore(() => ({
  pins: new Map<string, Pins>(),
  /** Who has shown on which device, until when, that the one-time password reached them. */
  proofs: new Map<string, { candidate: Candidate; code: string; expires: number; attemptsLeft: number }>(),
}));

export const quickPinHandlers = {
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
    const proof = { candidate, code, expires: call.now + proofLife, attemptsLeft: wrongAttempts };
    devices(call.store).proofs.set(deviceKey(request), proof);
    return { code: 1, message: 'OTP verified' };
  },

  SetQuickPin(request, call) {
    const { pins, proofs } = devices(call.store);
    const { quickPin, confirmQuickPin, verificationCode } = request;
    const device = deviceKey(request);
    const candidate = findApplicant(request, call);
    const proof = proofs.get(device);
    if (proof?.candidate !== candidate || proof.code !== verificationCode || proof.expires < call.now) {
      return { code: 0, message: 'Please request a new OTP and try again' };
    }
    if (!/^\d{4}$/.test(quickPin) || quickPin !== confirmQuickPin) {
      return { code: 0, message: 'The quick pin must have four digits, typed twice' };
    }
    const known = pins.get(device) ?? { owners: new Map<string, Candidate>(), attemptsLeft: wrongAttempts };
    const owner = known.owners.get(quickPin);
    if (owner && owner !== candidate) {
      // Nobody may find somebody else's digits by trying.
      proof.attemptsLeft -= 1;
      if (!proof.attemptsLeft) proofs.delete(device);
      return { code: 0, message: 'This quick pin cannot be used on this device. Please choose another one' };
    }
    proofs.delete(device);
    const others = [...known.owners].filter(([, person]) => person !== candidate);
    pins.set(device, {
      owners: new Map([...others, [quickPin, candidate]]),
      attemptsLeft: wrongAttempts,
    });
    return { code: 1, message: 'Quick pin has been set successfully' };
  },

  LoginWithQuickPin(request, { store, now }) {
    const pins = devices(store).pins.get(deviceKey(request));
    if (pins && pins.attemptsLeft <= 0) {
      return { code: 0, message: 'Too many wrong attempts. Please set a new quick pin' };
    }
    const candidate = pins?.owners.get(request.quickPin);
    if (!pins || !candidate) {
      if (pins) pins.attemptsLeft -= 1;
      return { code: 0, message: 'The quick pin is wrong, or none has been set on this device' };
    }
    pins.attemptsLeft = wrongAttempts;
    const session = openSession(store, now, { company: candidate.company, candidate });
    const refreshToken = issueBearer(store, now, session);
    return { code: 1, data: { refreshToken, authToken: session.token, obApplicantId: candidate.id } };
  },
} satisfies Partial<Handlers<typeof loginOperations>>;

const codeOwner = (candidate: Candidate) => `${keyOf(candidate)} quick pin`;

/** Devices that give no id would all share one PIN. */
function deviceKey(device: PinDevice & { subscriptionName: string }): string {
  const { subscriptionName, deviceId, deviceManufacturerName, deviceOS } = device;
  if (!deviceId || deviceId === 'none') throw new Refusal('This device gives no id to keep a quick pin for');
  return JSON.stringify([String(subscriptionName).toUpperCase(), deviceId, deviceManufacturerName, deviceOS]);
}

function findApplicant({ subscriptionName, obApplicantId }: PinApplicant, { store }: Call): Candidate {
  const candidate = findCandidate(store, findCompany(store, subscriptionName), obApplicantId);
  if (!candidate || candidate.deactivated) {
    throw new Refusal('Please check the Subscription ID and the Applicant ID');
  }
  return candidate;
}
