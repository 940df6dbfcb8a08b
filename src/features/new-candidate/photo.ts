// The new candidate's photo. It can only be sent after the import, which returns the candidate's ID.
import { html } from 'lit-html';
import { askYesOrNo } from '../../app/notices';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { choosePicture } from '../../capture/choose';
import { KeptFiles } from '../../capture/kept-files';
import { objectUrl, photoButton } from '../../capture/photo-button';
import { isPhone } from '../../device/device';
import { base64ToBytes } from '../../lib/base64';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { attemptSilently } from '../../service/wire/attempt';
import { storeFile } from '../../service/wire/store-file';
import type { KycRecord } from './kyc-record';

/** By form name. The photo is kept as long as the form's typed answers are. */
const unsentPhotos = new KeptFiles<File>('new candidate');

export const forgetPhoto = (form: string): void => unsentPhotos.drop(form);

export class NewPhoto extends LiveView<{ form: string; kyc?: KycRecord }> {
  readonly #videoPhoto = this.options.kyc && videoPhoto(this.options.kyc);

  constructor(options: { form: string; kyc?: KycRecord }) {
    super(options);
    if (!options.kyc) void unsentPhotos.restore(options.form).then(() => this.closed || this.render());
  }

  get file(): File | undefined {
    const { form, kyc } = this.options;
    return kyc ? (kyc.chosenPhoto ?? this.#videoPhoto) : unsentPhotos.get(form);
  }

  override template(): Markup {
    const { source, photo } = this.options.kyc ?? {};
    // The photo from the Aadhaar register is only displayed, never stored.
    const shown = source === 'aadhaar' && photo ? `data:image/jpeg;base64,${photo}` : '';
    const { file } = this;
    return html`<div class="photo">
      ${photoButton(file ? objectUrl(file) : shown, () => this.#choose())}
      <p>
        ${translateText(
          !file && shown
            ? 'The photo from Aadhaar is not stored. Choose one to keep.'
            : 'A clear picture of the face',
        )}
      </p>
    </div>`;
  }

  async #choose(): Promise<void> {
    const file = await choosePicture({ maxSide: 840, quality: 0.7 });
    if (!file || this.closed) return;
    const { form, kyc } = this.options;
    if (kyc) kyc.chosenPhoto = file;
    else unsentPhotos.keep(form, file);
    this.render();
  }

  /** The candidate already exists, so if sending fails HR can retry the photo alone or leave it out. */
  async send(ApplicantID: string): Promise<void> {
    const { file } = this;
    if (!file) return;
    const request = {
      FileType: 'IMAGE',
      FileFor: 'CandidatePhoto',
      IsManual: 'true',
      ApplicantID,
      TokenValue: sessionVars.companyCode,
      file,
    } as const;
    const part = file === this.#videoPhoto ? 'FileUploaded' : partOf(file);
    const { failed } = await attemptSilently((silent) =>
      storeFile('CandidateFileHandler', request, { ...silent, part, namesCandidate: true }),
    );
    if (failed && (await confirmRetry())) return this.send(ApplicantID);
  }
}

/** Pictures from a phone have a fixed name. */
const partOf = ({ name }: File): string | undefined =>
  isPhone() ? undefined : name.replace(/[^a-z\d ]/gi, '');

/** Returns `undefined` if the text cannot be decoded; the form opens without a photo then. */
function videoPhoto({ source, photo }: KycRecord): File | undefined {
  if (source !== 'video' || !photo) return undefined;
  try {
    return new File([base64ToBytes(photo)], `image${Date.now()}.jpg`, { type: 'image/jpeg' });
  } catch {
    return undefined;
  }
}

const confirmRetry = (): Promise<boolean> =>
  askYesOrNo({
    title: translateText('The candidate has been added, but the photo could not be sent.'),
    message: translateText('Would you like to send it again?'),
  });
