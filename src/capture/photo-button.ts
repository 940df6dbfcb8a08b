// A person's photo as a large round button: a tap chooses another one.
import './photo-button.css';
import { html } from 'lit-html';
import camera from 'lucide-static/icons/camera.svg?raw';
import { translateText } from '../app/translation';
import { icon } from '../screen/icon';
import type { Markup } from '../screen/view';
import { fallbackPhoto, showFallbackPhoto } from '../shell/pictures';

/** With the empty address it shows that there is no photo yet. */
export function photoButton(address: string, choose: () => void): Markup {
  return html`<button type="button" class="upload_pic_cand_h" @click=${choose}>
    <img
      id="ApplicantPhotoPath"
      class="personal_profile_pic_h"
      src=${address || fallbackPhoto}
      width="128"
      height="128"
      alt=""
      @error=${showFallbackPhoto}
    />
    <span class="photo-camera">${icon(camera)}</span>
    <span>${translateText(address ? 'Change photo' : 'Add a photo')}</span>
  </button>`;
}

const addresses = new WeakMap<File, string>();

/** The same one each time, so that a redraw does not load the picture again. */
export function addressOf(file: File): string {
  const address = addresses.get(file) ?? URL.createObjectURL(file);
  addresses.set(file, address);
  return address;
}
