// A person's photo as a round button that changes it.
import './photo-button.css';
import { html } from 'lit-html';
import camera from 'lucide-static/icons/camera.svg?raw';
import { translateText } from '../app/translation';
import { icon } from '../screen/icon';
import type { Markup } from '../screen/view';
import { fallbackPhoto, showFallbackPhoto } from '../shell/pictures';

/** An empty URL shows a placeholder. */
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

const urls = new WeakMap<File, string>();

/** Reuses the URL, so that a redraw does not load the picture again. */
export function objectUrl(file: File): string {
  const address = urls.get(file) ?? URL.createObjectURL(file);
  urls.set(file, address);
  return address;
}
