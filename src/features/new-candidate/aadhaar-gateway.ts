// Aadhaar e-KYC by one-time password. The gateway asks for the password on its own page in a new window, which then
// redirects to a URL of ours. After that the gateway hands out the person's data.
import { isOnline, showAlert } from '../../app/notices';
import { showLoader } from '../../app/popups';
import { translateText } from '../../app/translation';
import { urls } from '../../config/urls';
import type { AadhaarKycReply } from '../../contracts/kyc';
import { type BrowserWindow, device } from '../../device/device';
import { type FormPost, openForm } from '../../device/form-window';
import { sha256Hex } from '../../lib/ciphers';
import type { View } from '../../screen/view';
import { outside } from '../../service/wire/outside';
import { readGatewayKyc } from './aadhaar-record';
import { openCandidateForm } from './kyc-record';

const { aadhaarConfig } = urls;
const { saCode, salt } = aadhaarConfig;

const hashOf = (...parts: string[]): Promise<string> => sha256Hex([...parts, salt].join('|'));
const absolute = (address: string): string => new URL(address, location.href).href;

/** A browser tells the address of a window only if its page is on our own host. Phones tell every address. */
function returnPage(address: string): string {
  const { href, pathname, hash } = new URL(address, location.href);
  return device.openWindow ? href : location.origin + pathname + hash;
}

export async function generateAadhaarOtp(aadhaarId: string, view: View): Promise<void> {
  if (!isOnline()) return void showAlert('netErr');
  let leave = () => {};
  const left = new Promise<undefined>((resolve) => {
    leave = () => resolve(undefined);
  });
  const loader = showLoader(leave);
  const opened = await openForm(gatewayForm(aadhaarId));
  const answer = opened && (await Promise.race([waitForReturn(opened), left]));
  opened?.close();
  loader.close();
  if (!opened)
    showAlert({ text: translateText('Please allow this page to open another window, and try again.') });
  if (!answer || view.closed) return;
  const { uuid, requestId } = answer;
  if (answer.aadhaarId !== aadhaarId || !uuid || !requestId) return void showAlert('enterValidOTP');
  await getAadhaarKYC(aadhaarId, uuid, requestId, view);
}

async function gatewayForm(aadhaarId: string): Promise<FormPost> {
  const requestId = String(Math.floor(Math.random() * 1e16));
  const returnUrl = (address: string) => `${returnPage(address)}?aadhaarId=${aadhaarId}&`;
  return {
    name: 'eKYCForm',
    address: absolute(aadhaarConfig.init_url),
    fields: {
      saCode,
      aadhaarId,
      requestId,
      purpose: 'Candidate eKYC',
      modality: 'otp',
      channel: 'BOTH',
      successUrl: returnUrl(aadhaarConfig.redirect_success_url),
      failureUrl: returnUrl(aadhaarConfig.redirect_failure_url),
      hash: await hashOf(saCode, aadhaarId, requestId),
    },
  };
}

type ReturnParameters = Partial<Record<string, string>>;

/** Returns the parameters of the URL that the gateway redirects to, or `undefined` after a failure. */
function waitForReturn(opened: BrowserWindow): Promise<ReturnParameters | undefined> {
  return new Promise((resolve) => {
    opened.on('exit', () => resolve(undefined));
    const checkUrl = ({ url }: { url: string }) => {
      const answer = returnParameters(url, returnPage(aadhaarConfig.redirect_success_url));
      if (answer || returnParameters(url, returnPage(aadhaarConfig.redirect_failure_url))) resolve(answer);
    };
    // Some phones only report a page once it has loaded.
    opened.on('loadstart', checkUrl);
    opened.on('loadstop', checkUrl);
  });
}

/**
 * Ignores other pages, even if their URL contains ours. The gateway may add its parameters before the fragment or after
 * it. If one occurs twice, the first one counts.
 */
export function returnParameters(url: string, address: string): ReturnParameters | undefined {
  const [ours, { origin, pathname, search, hash }] = [new URL(address), new URL(url)];
  if (origin + pathname !== ours.origin + ours.pathname || !hash.startsWith(ours.hash)) return undefined;
  const pairs = new URLSearchParams((search + hash.slice(ours.hash.length)).replaceAll('?', '&'));
  return Object.fromEntries([...pairs].reverse());
}

async function getAadhaarKYC(aadhaarId: string, uuid: string, requestId: string, view: View): Promise<void> {
  const hash = await hashOf(uuid, saCode, aadhaarId, requestId);
  const request = { saCode, uuid, requestId, aadhaarId, hash };
  const reply = await outside('FetchAadhaarKyc', request, {
    view,
    address: aadhaarConfig.fetch_ekyc,
    isLookUp: true,
    timeout: 60_000,
    offline: () => showAlert('netErr'),
  });
  if (!reply) return;
  const refusal = refusalOf(reply);
  if (refusal) showAlert(refusal);
  else openCandidateForm(readGatewayKyc(aadhaarId, reply.kyc ?? {}));
}

function refusalOf({ success, 'aadhaar-status-code': status, kyc }: AadhaarKycReply) {
  if (success === false) return 'invalidOtpPincode';
  return String(status) === '0' && kyc ? undefined : 'AadhaarKycFailed';
}
