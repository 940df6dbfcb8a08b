// The new candidate's photo. It is sent once the service has made the candidate, whose it is from then on.
import { html } from 'lit-html';
import { askConfirmation } from '../../app/notices';
import { translateText } from '../../app/translation';
import { choosePicture } from '../../capture/choose';
import { objectUrl, photoButton } from '../../capture/photo-button';
import { base64ToBytes } from '../../lib/base64';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { unsentStore } from '../../service/session/unsent';
import { storeFile } from '../../service/wire/store-file';
import type { KycRecord } from './kyc-record';

/** By the name of the form: it waits together with what was typed there by hand. */
const waiting = unsentStore<File>({ kind: 'files' });

export const forgetPhoto = (form: string): void => void waiting().delete(form);

export class NewPhoto extends LiveView<{ form: string; kyc?: KycRecord }> {
  /** Instead of one that waits. */
  #own = this.options.kyc && videoPhoto(this.options.kyc);

  get file(): File | undefined {
    return this.options.kyc ? this.#own : waiting().get(this.options.form);
  }

  override template(): Markup {
    const { source, photo } = this.options.kyc ?? {};
    // What the Aadhaar register shows of somebody stays there.
    const shown = source === 'aadhaar' && photo ? `data:image/jpeg;base64,${photo}` : '';
    const { file } = this;
    return html`<div class="photo">
      ${photoButton(file ? objectUrl(file) : shown, () => this.#choose())}
      <p>
        ${translateText(
          !file && shown
            ? 'From Aadhaar, and only shown here: choose one to keep.'
            : 'A clear picture of the face',
        )}
      </p>
    </div>`;
  }

  async #choose(): Promise<void> {
    const file = await choosePicture({ maxSide: 840, quality: 0.7 });
    if (!file || this.closed) return;
    if (this.options.kyc) this.#own = file;
    else waiting().set(this.options.form, file);
    this.render();
  }
}

/** Nothing when the text is no picture: the form opens all the same. */
function videoPhoto({ source, photo }: KycRecord): File | undefined {
  if (source !== 'video' || !photo) return undefined;
  try {
    return new File([new Uint8Array(base64ToBytes(photo))], `image${Date.now()}.jpg`, { type: 'image/jpeg' });
  } catch {
    return undefined;
  }
}

/** The candidate is there by now, so a photo that does not get through is sent again by itself, or left out. */
export async function sendPhoto(ApplicantID: string, file: File): Promise<void> {
  let failed = false;
  const note = () => {
    failed = true;
  };
  const request = {
    FileType: 'IMAGE',
    FileFor: 'CandidatePhoto',
    IsManual: 'true',
    ApplicantID,
    file,
  } as const;
  await storeFile('CandidateFileHandler', request, { failed: note, offline: note });
  if (failed && (await wantsAgain())) return sendPhoto(ApplicantID, file);
}

function wantsAgain(): Promise<boolean> {
  return new Promise((answer) =>
    askConfirmation({
      title: translateText('The candidate has been added, but the photo could not be sent.'),
      message: translateText('Would you like to send it again?'),
      callBack: () => answer(true),
      closePopup: () => answer(false),
    }),
  );
}
