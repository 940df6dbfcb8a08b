// A job requisition's QR code contains a URL: the one of the job in this application, or one that a hidden browser window
// has to open. The page that it leads to tells the company and the requisition.
import { askConfirmation, isOnline, showAlert } from '../../app/notices';
import { showLoader } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { type BrowserWindow, device } from '../../device/device';
import { isWebAddress } from '../../lib/texts';
import { setVisible } from '../../screen/dom';
import type { View } from '../../screen/view';
import { explainIfDenied } from '../../service/phone/permissions';
import type { RequestError } from '../../service/wire/http';
import { chooseServer, openJobDescription, type Requisition } from './requisition';

/**
 * In milliseconds, for the whole search: loading, redirects and reading the page share this one
 * limit.
 */
const timeout = 40_000;

const windowFeatures = 'hidden=yes,location=no,toolbar=no,enableViewportScale=yes';

const scannerOptions = {
  preferFrontCamera: false,
  showFlipCameraButton: false,
  showTorchButton: true,
  torchOn: false,
  saveHistory: true,
  prompt: 'Place a barcode inside the scan area',
  resultDisplayDuration: 500,
  formats: 'QR_CODE,PDF_417',
  orientation: 'portrait',
  disableAnimations: true,
  disableSuccessBeep: false,
};

/** The link to a job, and the job's page, for which browsers offer a QR code. */
const jobAddress = /#(?:user_login\/qrcoderequisition|jobDescription)\/([^/?#]+)\/([^/?#]+)/i;

/** Runs inside the service's recruitment page. */
const readRequisitionScript = `({
  subscriptionName: getCookie("SubscriptionName"),
  requisitionID: (document.getElementById("lblRequisitionIDBasic") || {}).value
})`;

/**
 * Scans a code and hands its text to `openScannedJob`. Cancelling the scanner ends it silently,
 * whereas a scan without text gets an alert.
 */
export async function scanRequisition(view: View): Promise<void> {
  if (!settings.isDeviceReady || !device.scan) return void showAlert({ text: 'Device is offline.' });
  // The login template reads this flag, so a render during the scan keeps the spinner visible.
  sessionVars.isQrScanActive = true;
  const result = await explainIfDenied(device.scan(scannerOptions));
  if (result?.text) await openScannedJob(result.text, view);
  else if (result && !result.cancelled) showAlert({ text: 'Job description not found.' });
  sessionVars.isQrScanActive = false;
  // The template reads the flag only when it renders, so the elements already on screen are
  // switched here by their IDs.
  setVisible('#regBtnContainer', true, view.el);
  setVisible('#qrspinnercontainer', false, view.el);
}

/**
 * Looks up the requisition and opens its page. The three results of `findRequisition` are treated
 * differently: 'unreachable' offers another attempt, `undefined` means that the code is of no use,
 * and a requisition is loaded.
 */
async function openScannedJob(address: string, view: View): Promise<void> {
  if (!isOnline()) return void showAlert('netErr');
  const offerRetry = (problem: string) =>
    void askConfirmation({
      title: translateText(problem),
      message: translateText('Do you want to try again?'),
      // Starts again from the address, including the check for a connection and, if needed, a new
      // window.
      callBack: () => void openScannedJob(address, view),
    });
  const loader = showLoader();
  const requisition = await findRequisition(address);
  loader.close();
  if (requisition === 'unreachable') return offerRetry(connectionFailed);
  if (!requisition)
    return void showAlert({ text: 'It seems your QR code is not valid, please try again later.' });
  // An error with a status means that a server has answered, so the connection is blamed only if
  // there is none.
  const failed = (error: RequestError) =>
    offerRetry(error.status ? 'This could not be loaded.' : connectionFailed);
  // Request failures go to `failed`, which offers a retry, so only a job that is gone needs an
  // alert below. `openJobDescription` replaces `mRecruitment` at its start, so `isGone` cannot
  // stem from an earlier job.
  if (await openJobDescription(requisition, view, { failed })) navigate('jobDescription');
  else if (sessionVars.mRecruitment?.isGone)
    showAlert({ text: sessionVars.mRecruitment.reason || 'Job description not found.' });
}

const connectionFailed = 'The connection has failed.';

/** Returns `undefined` if the URL does not lead to a requisition. */
export async function findRequisition(address: string): Promise<Requisition | 'unreachable' | undefined> {
  // The text of a code can be anything. One such as `javascript:alert(1)` ends here, before a
  // window could open it.
  if (!device.openWindow || !isWebAddress(address)) return undefined;
  const [, company, job] = jobAddress.exec(address) ?? [];
  if (company && job) {
    chooseServer(company);
    return { subscriptionName: company, requisitionID: job };
  }
  const browser = device.openWindow(address, '_blank', windowFeatures);
  let timer: ReturnType<typeof setTimeout> | undefined;
  // Only the first call of `resolve` counts, so a late timeout or event changes nothing. Failures
  // resolve the promise too, so the clean-up after it also runs for them.
  const requisition = await new Promise<Requisition | 'unreachable' | undefined>((resolve) => {
    const fail = () => resolve(undefined);
    const giveUp = () => resolve('unreachable');
    // Set once a page is recognised, so that later page events are ignored while the script runs.
    // The timer still applies: a script that does not answer in time ends as 'unreachable'.
    let captured = false;
    timer = setTimeout(giveUp, timeout);
    browser.on('loaderror', () => captured || giveUp());
    browser.on('loadstop', ({ url }) => {
      if (captured) return;
      // The first page that finishes loading decides: if its URL has neither word, the search ends
      // with `undefined`.
      captured = /preonboarding|recruitment/i.test(url);
      if (captured) readRequisition(browser, url).then(resolve, fail);
      else fail();
    });
  });
  clearTimeout(timer);
  browser.close();
  return requisition;
}

async function readRequisition(browser: BrowserWindow, url: string): Promise<Requisition | undefined> {
  if (/preonboarding/i.test(url)) {
    // Links on posters may have a tracking parameter, such as ?source=station.
    const path = url.replace(/\?.*|#[^/]*$/g, '').replace(/\/$/, '');
    const [subscriptionName = '', requisitionID] = path.split('/').slice(-2);
    chooseServer(subscriptionName);
    return { subscriptionName, requisitionID };
  }
  const [found] = await browser.executeScript(readRequisitionScript);
  const requisition = (found as Requisition | null) ?? undefined;
  // Choosing a server also ends the previous session, so this waits until the page has named a
  // company.
  if (requisition?.subscriptionName) chooseServer(requisition.subscriptionName);
  return requisition;
}
