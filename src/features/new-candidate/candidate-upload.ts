// Adds a candidate by Aadhaar, either by number and one-time password or by scanning the document's QR code.
import { html } from 'lit-html';
import qrCode from 'lucide-static/icons/scan-qr-code.svg?raw';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import { scanCode } from '../../capture/scan-code';
import { inputFault, parseInput } from '../../kit/controls/input-formats';
import { showFaults } from '../../kit/form/show-fault';
import { icon } from '../../screen/icon';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { ContentLayout } from '../../shell/content-layout';
import { showError } from '../../shell/field-error';
import { generateAadhaarOtp } from './aadhaar-gateway';
import { readAadhaarCode } from './aadhaar-record';
import { openCandidateForm } from './kyc-record';
import './candidate-upload.css';

/**
 * The first tab is the one open at the start, and the template compares with `tabs[0]` to choose
 * the panel, so the order matters.
 */
const tabs = [
  { hook: 'aadhaarNo_tab_h', caption: 'Aadhaar Number' },
  { hook: 'aadhaarQR_tab_h', caption: 'Scan QR' },
] as const;

/**
 * Shared by the check and the parsing of the input, so that both apply the same format.
 */
const aadhaar = { kind: 'txt', inputHints: { format: 'aadhaar' } } as const;

/**
 * Both ways of adding a candidate live in one view. A typed number is checked and handed to
 * `generateAadhaarOtp`; a scanned code is read here and opens the candidate form directly. Both
 * panels stay in the markup and are only hidden, so a typed number survives a change of tab.
 */
class CandidateUpload extends LiveView {
  #open: (typeof tabs)[number] = tabs[0];

  constructor() {
    super();
    checkSessionActiveOrNot();
  }

  override template(): Markup {
    return html`<div class="page narrow aadhaar">
      <nav class="tabs" role="tablist">
        ${tabs.map((tab) => {
          const open = tab === this.#open;
          return html`<button
            type="button"
            role="tab"
            class="${tab.hook} ${open ? 'active_role_tab' : ''}"
            aria-selected=${open}
            @click=${() => this.#show(tab)}
          >
            ${translateText(tab.caption)}
          </button>`;
        })}
      </nav>
      <form class="card form aadhaar_no_div_h" ?hidden=${this.#open !== tabs[0]} novalidate @submit=${this.#ask}>
        <h2>${translateText('Please enter the Aadhaar number below')}</h2>
        <div class="field">
          <label for="aadhaarid">${translateText('Aadhaar ID')}</label>
          <input
            id="aadhaarid"
            class="readAadhaar_id_h"
            type="text"
            inputmode="numeric"
            autocomplete="off"
            aria-describedby="aadhaarid_error"
          />
          <p class="field-error" id="aadhaarid_error" aria-live="polite"></p>
        </div>
        <button type="submit" class="button wide generateAadhaar_otp_h">${translateText('Generate OTP')}</button>
      </form>
      <div class="card QR_scan_div_h" ?hidden=${this.#open === tabs[0]}>
        <h2>${translateText('Scan the QR code')}</h2>
        <span class="scan-picture">${icon(qrCode)}</span>
        <p class="soft">${translateText('You will find it on the Aadhaar letter and on the card.')}</p>
        <button type="button" class="button wide scan_aadhaar_h" @click=${this.#scan}>
          ${translateText('Scan Aadhaar')}
        </button>
      </div>
    </div>`;
  }

  /**
   * Setting the private field redraws nothing by itself, hence the explicit render.
   */
  #show(tab: (typeof tabs)[number]): void {
    this.#open = tab;
    this.render();
  }

  /**
   * An arrow function, as the template passes it on as a listener and `this` must remain the view.
   * The browser's own submit is stopped because it would load a new page.
   */
  #ask = (event: Event): void => {
    event.preventDefault();
    const input = this.find<HTMLInputElement>('#aadhaarid');
    // An empty input only gets the focus, without a message.
    if (!input?.value.trim()) return input?.focus();
    const text = inputFault(input.value, aadhaar);
    // Clears the message of an earlier attempt first, so that none remains beside a number that
    // has since been corrected.
    showError(input, '');
    if (text) showFaults([{ control: input, text }]);
    else void generateAadhaarOtp(parseInput(input.value, aadhaar), this);
  };

  #scan = async (): Promise<void> => {
    const text = await scanCode(this);
    // The user may have left the page during the scan, and the form must not open then. A scan
    // without a result ends silently; only a code that was read but is not an Aadhaar code leads
    // to the alert.
    if (!text || this.closed) return;
    const record = readAadhaarCode(text);
    if (record) openCandidateForm(record);
    else showAlert('qrCodeScanFailed');
  };
}

// The page below refers to the view by this key, so the two strings must stay equal.
app.views.candidateUpload = CandidateUpload;
app.pages.candidateUpload = class extends ContentLayout {
  override readonly view = 'candidateUpload';
};
