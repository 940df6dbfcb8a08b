// The candidate's photo at the top of the personal details. It is sent as soon as it is chosen, while the form can
// be filled in; if that fails, the one before stays and the new one waits for another try.
import './photo.css';
import { html, nothing, render } from 'lit-html';
import camera from 'lucide-static/icons/camera.svg?raw';
import { vent } from '../../app/events';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import { choosePicture } from '../../capture/choose';
import { messages } from '../../config/messages';
import type { PersonalDetails, PersonalUpdate } from '../../contracts/kit-about-me';
import type { OpenForm } from '../../kit/form/form';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { isEmployer } from '../../service/session/identity';
import { upload } from '../../service/wire/upload';

type Form = OpenForm<PersonalUpdate, PersonalDetails>;

const nobody = 'img/no-user-home.svg';

class Photo extends View<{ form: Form; stored: string }> {
  #shown = this.options.stored;
  /** Chosen, and not stored yet. */
  #chosen?: { file: File; address: string };
  /** The part that has been sent. */
  #share?: number;
  #note = 'A clear picture of your face';

  override template(): Markup {
    const sending = this.#share !== undefined;
    const address = (sending && this.#chosen?.address) || this.#shown;
    return html`<div class="photo" aria-busy=${sending}>
      <button type="button" class="upload_pic_cand_h" @click=${this.addProfilePic}>
        <img
          id="ApplicantPhotoPath"
          class="personal_profile_pic_h"
          src=${address || nobody}
          width="128"
          height="128"
          alt=""
          @error=${showNobody}
        />
        <span class="photo-camera">${icon(camera)}</span>
        <span>${translateText(address ? 'Change photo' : 'Add a photo')}</span>
      </button>
      <p role="status">
        ${
          sending
            ? html`<progress max="1" .value=${this.#share ?? 0} aria-label=${translateText('Sending your photo')}></progress>`
            : translateText(this.#note)
        }
      </p>
      ${
        this.#chosen && !sending
          ? html`<button type="button" class="link-button" @click=${this.uploadImage}>${translateText('Try again')}</button>`
          : nothing
      }
    </div>`;
  }

  /** In place: the button keeps the focus, and the picture does not flicker. */
  override render(): this {
    render(this.template(), this.el, { host: this });
    return this;
  }

  async addProfilePic(): Promise<void> {
    if (this.#share !== undefined) return;
    const file = await choosePicture({ longest: 840, quality: 0.7, front: !isEmployer() });
    if (!file) return;
    this.#chosen = { file, address: URL.createObjectURL(file) };
    await this.uploadImage();
  }

  async uploadImage(): Promise<void> {
    const chosen = this.#chosen;
    if (!chosen || this.#share !== undefined) return;
    this.#show(0);
    const name = await upload(
      'CandidateFileHandler',
      { FileType: 'IMAGE', FileFor: 'CandidatePhoto', file: chosen.file },
      { progress: (share) => this.#show(share) },
    );
    if (name) {
      this.options.form.set('ApplicantPhoto', name);
      this.#shown = chosen.address;
      this.#chosen = undefined;
      if (!isEmployer()) showEverywhere(chosen.address);
    }
    this.#show(undefined, name ? messages.subject.fileUploadSucc : 'The new photo has not been sent.');
  }

  #show(share?: number, note = ''): void {
    this.#share = share;
    this.#note = note;
    this.render();
  }
}

function showEverywhere(address: string): void {
  currentUser()?.set('applicantPhoto', address);
  vent.trigger('menu:changed');
}

function showNobody({ currentTarget }: Event): void {
  const picture = currentTarget as HTMLImageElement;
  if (!picture.src.endsWith(nobody)) picture.src = nobody;
}

const photos = new WeakMap<Form, Photo>();

export function photo(form: Form, { ApplicantPhotoPath = '' }: Partial<PersonalDetails>): Markup {
  const view = photos.get(form) ?? new Photo({ form, stored: ApplicantPhotoPath }).render();
  photos.set(form, view);
  return html`${view.el}`;
}
