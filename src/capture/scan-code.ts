// Scans a QR code, with the phone's scanner or the browser's camera.
import './scan-code.css';
import { html } from 'lit-html';
import { app } from '../app/app';
import { showAlert } from '../app/notices';
import { closePopupView, type PopupOptions, showPopup } from '../app/popups';
import { translateText } from '../app/translation';
import { device } from '../device/device';
import { type Markup, View } from '../screen/view';
import { explainDenial, isDenied } from '../service/phone/permissions';
import { card } from '../shell/popups/card';
import { openStream, releaseStream, showStream } from './stream';

/**
 * The phone's scanner gets these options as they stand, except for the prompt, which is translated
 * at each call. `formats` has a second use: the format of the result is compared with it.
 */
const scanner = {
  preferFrontCamera: false,
  showFlipCameraButton: true,
  showTorchButton: true,
  orientation: 'portrait',
  formats: 'QR_CODE',
  resultDisplayDuration: 500,
  prompt: 'Place a barcode inside the scan area',
};

/** Returns the text of the code, or undefined if the user cancels. */
export async function scanCode(caller: View): Promise<string | undefined> {
  if (!device.scan) return scanWithCamera(caller);
  try {
    const { cancelled, format, text } = await device.scan({
      ...scanner,
      prompt: translateText(scanner.prompt),
    });
    // A code of another format ends like a cancelled scan, with undefined and no alert. The
    // comparison is with the whole `formats` string, so listing a second format there would make
    // it reject every result that names a single one.
    return cancelled || format !== scanner.formats ? undefined : text;
  } catch (reason) {
    if (isDenied(reason)) explainDenial();
    else showAlert('qrCodeScanFailed');
    return undefined;
  }
}

/**
 * The promise settles when the popup closes, not when a code is found: `onClose` calls `found`
 * with the text, or with undefined if there is none yet.
 */
async function scanWithCamera(caller: View): Promise<string | undefined> {
  const stream = await openStream({ video: { facingMode: 'environment', width: { ideal: 1280 } } });
  if (!stream) return explainDenial();
  // The caller may have closed while the user was being asked for permission. No popup exists yet
  // whose `onClose` would release the camera, so it is done here.
  if (caller.closed) return void releaseStream(stream);
  return new Promise((found) => {
    showPopup('codeScanner', { stream, found } satisfies ScannerOptions);
  });
}

interface ScannerOptions extends PopupOptions {
  stream: MediaStream;
  found(text: string | undefined): void;
}

/** Milliseconds between two scans. */
const scanInterval = 150;

/**
 * Owns the stream that it is given, from the first render until `onClose` releases it.
 */
class CodeScanner extends View<ScannerOptions> {
  #text?: string;

  override template(): Markup {
    return card(
      { title: translateText('Scan the QR code'), closes: this },
      html`<video class="code-scanner"></video>
        <p class="soft">${translateText('Point the camera at the code, so that it fills most of the picture.')}</p>`,
    );
  }

  protected override onRender(): void {
    const video = this.find<HTMLVideoElement>('video');
    if (!video) return;
    showStream(this.options.stream, video);
    // Closes when a phone call takes over the camera, or the page is in the background.
    const close = () => closePopupView(this);
    const closeWhenHidden = () => document.hidden && close();
    document.addEventListener('visibilitychange', closeWhenHidden);
    this.onceClosed(() => document.removeEventListener('visibilitychange', closeWhenHidden));
    // Stopping a track from code fires no `ended` event, so the release in `onClose` does not lead
    // back to `close`.
    for (const track of this.options.stream.getTracks()) track.addEventListener('ended', close);
    void this.#scan(video);
  }

  async #scan(video: HTMLVideoElement): Promise<void> {
    const detector = await codeDetector();
    // Looks at one frame at a time, and pauses only after a frame without a code. Closing the
    // popup ends the loop once the pending detection or pause is over.
    while (!this.closed && !this.#text) {
      // Throws until the video has started.
      const [code] = await detector.detect(video).catch(() => []);
      this.#text = code?.rawValue;
      if (!code) await new Promise((resolve) => setTimeout(resolve, scanInterval));
    }
    // After a find the popup is still open and is closed here, which delivers the text. If the
    // user closed it first, `found` has already been called.
    if (!this.closed) closePopupView(this);
  }

  protected override onClose(): void {
    releaseStream(this.options.stream);
    this.options.found(this.#text);
  }
}

app.views.codeScanner = CodeScanner;

type Detector = Pick<import('qr/decode.js').BarcodeDetector, 'detect'>;

declare global {
  interface Window {
    /** Not available in all browsers. */
    BarcodeDetector?: typeof import('qr/decode.js').BarcodeDetector;
  }
}

/**
 * A browser may have a detector that cannot read QR codes, so its formats are checked first.
 * Without a detector, or if the query fails, the list is undefined or empty and the library is
 * loaded instead.
 */
async function codeDetector(): Promise<Detector> {
  const native = window.BarcodeDetector;
  const formats = await native?.getSupportedFormats().catch((): readonly string[] => []);
  const { BarcodeDetector } =
    native && formats?.includes('qr_code') ? { BarcodeDetector: native } : await import('qr/decode.js');
  return new BarcodeDetector({ formats: ['qr_code'] });
}
