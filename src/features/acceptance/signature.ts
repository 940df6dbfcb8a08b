// The signature pad: the candidate signs, checks the preview and sends the signature.
import { html, nothing, type TemplateResult } from 'lit-html';
import { askConfirmation, toast } from '../../app/notices';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { openSignature, type SignatureSheet } from '../../capture/signature';
import { messages } from '../../config/messages';
import { device } from '../../device/device';
import { setVisible } from '../../screen/dom';
import { View } from '../../screen/view';
import { askToAccept } from '../../service/candidate/ask-to-accept';
import { type CallOptions, micro } from '../../service/wire/frames';
import { uploadToRecord } from '../../service/wire/upload';
import { tryAgain } from '../../shell/try-again';
import { acceptOffer } from './accept-offer';

declare module '../../app/session' {
  interface SessionVars {
    /** The URL of the signature that was sent last. */
    signatureData?: string;
  }
}

/**
 * A signature sent in this session comes first. Otherwise the service's URL counts, but not unless
 * `isSignature` is set as well: a URL with `isSignature` false gives undefined, and the pad is
 * shown.
 */
const storedSignature = (): string | undefined => {
  const { signatureData, appointment } = sessionVars;
  const { isSignature, signatureURL } = appointment?.acceptanceDetails ?? {};
  return signatureData || (isSignature ? signatureURL : undefined);
};

export class SignatureView extends View {
  /**
   * Belongs to the canvas of the current rendering. It is undefined while the pad is loading.
   */
  #sheet?: SignatureSheet;
  /** The picture in the preview, which is the one that is sent. */
  #picture?: Blob;
  /**
   * Object URL of the last preview. It is replaced by the next one and released when the view
   * closes.
   */
  #previewUrl = '';
  /**
   * Decides between the two screens: with a URL the saved signature is shown, without one the pad.
   * It is read once, when the view is created, and later changed by `#send` and `resetSignPad`.
   */
  #storedUrl = storedSignature();
  #failed = false;

  constructor(private readonly next: () => void) {
    super();
    this.onceClosed(() => URL.revokeObjectURL(this.#previewUrl));
  }

  override template(): TemplateResult {
    return html`<h2 class="visually-hidden">${translateText('E-Signature Pad')}</h2>
      ${this.#storedUrl ? this.#signed(this.#storedUrl) : this.#drawing()}`;
  }

  /**
   * Pad and preview start hidden. `setupSignaturePad` reveals the pad once it can be used, and
   * `previewSign` reveals the preview. After a failure, an offer to try again takes their place.
   */
  #drawing(): TemplateResult {
    if (this.#failed) return tryAgain('The signature pad could not be loaded.', () => this.resetSignPad());
    return html`<p class="soft waiting" role="status">${translateText('Loading the signature pad…')}</p>
      <div class="pad" hidden>
      <div class="sheet">
        <canvas id="signPad" role="img" aria-label=${translateText('Sign here')} aria-describedby="signPad_hint signPad_error"></canvas>
      </div>
      <div class="field">
        <label for="signName">${translateText('Or type your name')}</label>
        <input id="signName" autocomplete="name" dir="auto" @input=${this.typeSign} />
      </div>
      <p class="field-error" id="signPad_error" role="alert" hidden>
        ${translateText('Please sign in the field first.')}
      </p>
      <div class="actions">
        <button type="button" class="button quiet" @click=${this.clearSign}>${translateText('Clear')}</button>
        <button type="button" class="button" @click=${this.previewSign}>${translateText('Preview')}</button>
      </div>
      <p class="soft" id="signPad_hint">
        ${translateText(
          'E-Sign into the below panel for Acceptance the Offer. Tap "Preview" to Verify and "Clear" to E-Sign again and Proceed.',
        )}
      </p>
      </div>
      <section class="preview" aria-label=${translateText('Preview')} hidden>
        <h3>${translateText('Preview')}</h3>
        <img id="preview" alt=${translateText('Your signature')} />
        ${this.#saveButton()}
      </section>`;
  }

  /**
   * On iOS the button to accept stays next to a saved signature, because there is no video step
   * that could accept, and a failed acceptance must be possible to repeat.
   */
  #signed(address: string): TemplateResult {
    return html`<section class="preview" aria-label=${translateText('Preview')}>
      <p class="badge done">${translateText('Your signature has been saved')}</p>
      <img id="preview" src=${address} alt=${translateText('Your signature')} />
      <div class="actions">
        <button type="button" class="button quiet" @click=${this.signRetake}>${translateText('Retake')}</button>
      </div>
      ${device.kind === 'iOS' ? this.#saveButton() : nothing}
    </section>`;
  }

  #saveButton(): TemplateResult {
    return html`<button type="button" class="button wide" @click=${this.uploadSignature}>
      ${translateText(device.kind === 'iOS' ? 'Accept Offer' : 'Save and Go next')}
    </button>`;
  }

  /**
   * The former sheet is dropped, because its canvas may be gone after rendering. The test of
   * `#failed` matters: `setupSignaturePad` renders again after a failure, and would otherwise be
   * started again without end.
   */
  protected override onRender(): void {
    this.#sheet = undefined;
    if (!this.#storedUrl && !this.#failed) void this.setupSignaturePad();
  }

  async setupSignaturePad(): Promise<void> {
    const canvas = this.find<HTMLCanvasElement>('#signPad');
    if (!canvas) return;
    const sheet = await openSignature(canvas, { view: this, onStroke: () => this.#clearName() });
    // While the pad was loading, the view may have been closed or rendered anew. A canvas that has
    // left the page must not set `#sheet` or `#failed` for its successor.
    if (this.closed || !canvas.isConnected) return;
    this.#sheet = sheet;
    this.#failed = !sheet;
    // Renders again with `#failed` set, which shows the button to try again.
    if (!sheet) return void this.render();
    setVisible('.waiting', false, this.el);
    setVisible('.pad', true, this.el);
  }

  /** For people who cannot draw a signature. */
  typeSign({ currentTarget }: Event): void {
    // Each input writes the whole text again, not just the new letter. The preview is dropped,
    // since it no longer shows what is on the sheet.
    this.#sheet?.write((currentTarget as HTMLInputElement).value);
    this.#clearPreview();
  }

  /**
   * Without a picture `#send` refuses, so after any change the candidate has to look at a new
   * preview before sending.
   */
  #clearPreview(): void {
    this.#picture = undefined;
    setVisible('.preview, #signPad_error', false, this.el);
  }

  clearSign(): void {
    this.#sheet?.clear();
    this.#clearName();
  }

  /**
   * Also runs when a stroke is drawn, so that a typed name does not stay in the field beside a
   * drawn signature. Setting `value` in code fires no input event, so `typeSign` is not called.
   */
  #clearName(): void {
    const name = this.find<HTMLInputElement>('#signName');
    if (name) name.value = '';
    this.#clearPreview();
  }

  async previewSign(): Promise<void> {
    // An empty sheet shows the error and gets no picture, so the method ends before the preview
    // changes.
    const signed = !!this.#sheet?.isSigned();
    setVisible('#signPad_error', !signed, this.el);
    const picture = signed ? await this.#sheet?.picture() : undefined;
    const image = this.find<HTMLImageElement>('#preview');
    if (!picture || !image) return;
    // Releases the picture of the former preview, which would otherwise stay in memory until the
    // page is left.
    URL.revokeObjectURL(this.#previewUrl);
    this.#previewUrl = URL.createObjectURL(picture);
    this.#picture = picture;
    image.src = this.#previewUrl;
    setVisible('.preview', true, this.el);
    // Waits until the image has its size, so that scrolling reaches the whole preview. An image
    // that fails to decode does not stop the steps after it. The focus must not scroll again,
    // which would undo the position.
    await image.decode().catch(() => {});
    this.find('.preview')?.scrollIntoView({ block: 'nearest' });
    this.find('.preview .button')?.focus({ preventScroll: true });
  }

  signRetake(): void {
    askConfirmation({
      title: translateText(messages.title.confirmation),
      message: translateText(messages.subject.signConfirmation),
      callBack: () => this.resetSignPad(),
    });
  }

  /**
   * Clears the three places that say a signature exists: this view's URL, the session's URL and
   * the service's details. If one of the session's two remained, `isSigned` would still let the
   * video step accept. Also used to try again after the pad failed to load.
   */
  resetSignPad(): void {
    this.#storedUrl = undefined;
    // The old signature must not count as signed any more.
    sessionVars.signatureData = undefined;
    if (sessionVars.appointment) sessionVars.appointment.acceptanceDetails = undefined;
    this.#failed = false;
    this.render();
  }

  /**
   * On iOS this button accepts the offer, so the candidate is asked first. Elsewhere it leads to
   * the video step, which asks for itself.
   */
  uploadSignature(): void {
    if (device.kind === 'iOS') askToAccept(() => void this.#save());
    else void this.#save();
  }

  /**
   * Sends a signature that is not stored yet, then goes on. If accepting fails on iOS, the next
   * attempt finds `#storedUrl` set and does not send the signature twice.
   */
  async #save(): Promise<void> {
    if (!this.#storedUrl && !(await this.#send())) return;
    if (device.kind === 'iOS') await acceptOffer();
    else this.next();
  }

  async #send(): Promise<boolean> {
    if (!this.#picture) return false;
    // For applicant 1014 the name is "onboarding_doc_signature_1014_" followed by the current time
    // in milliseconds and ".png".
    const name = `onboarding_doc_signature_${sessionVars.ApplicantId}_${Date.now()}.png`;
    const FileObject = new File([this.#picture], name, { type: 'image/png' });
    const request = { UploadType: 'OfferLetter', FileObject } as const;
    if (!(await uploadToRecord('CandidateSignature', request, { view: this }, findSignature))) return false;
    // Not the stored picture, which would have to be downloaded.
    this.#storedUrl = URL.createObjectURL(this.#picture);
    // This URL is separate from the preview's and is not released with the view, because the
    // session uses it after the view has closed.
    sessionVars.signatureData = this.#storedUrl;
    this.render();
    toast(translateText('File uploaded successfully.'), 4000);
    return true;
  }
}

/**
 * Asks the service for the stored signature. The result is undefined if there is no reply or no
 * URL in it.
 */
async function findSignature(options: CallOptions): Promise<string | undefined> {
  const reply = await micro('GetAcceptanceDetails', { Type: 'OfferLetter' }, options);
  return reply?.data?.acceptanceDetails?.signatureURL;
}

/**
 * Works without the view, so the page and the video step can ask too. It reads the session at each
 * call and therefore notices a new or a withdrawn signature at once.
 */
export const isSigned = (): boolean =>
  !!sessionVars.signatureData || !!sessionVars.appointment?.acceptanceDetails?.isSignature;
